// PageManager's part in the extra lessons: their lists and details, their addresses, and what was watched of them.
#include <algorithm>
#include <utility>

#include "app/baselib/Json.h"
#include "app/content/PageManager.h"
#include "app/core/Announce.h"
#include "app/core/Log.h"
#include "app/core/StringHelper.h"
#include "app/data/Numbers.h"
#include "app/data/SettingManager.h"
#include "app/net/ID.h"
#include "app/net/QEMBOParseHelper.h"
#include "app/net/TrailManager.h"
#include "app/net/WebMgr.h"
#include "app/net/records/Contents.h"
#include "app/net/records/Videos.h"
#include "engine/files.h"
#include "service/ReplyCode.h"

namespace app {

// ---- what operators write ----

template <class T> static T numberOf(const Value& member, T otherwise = 0) {
  // Goes through text, so that a number and a number written as a string are read by the same
  // path; what cannot be read becomes otherwise.
  return numberOr(asText(member), otherwise);
}

// imageUrl is itself JSON, with one path for each picture. The prefix is added only to a path that
// exists, so callers can test the result with empty().
static std::string pictureOf(const std::string& imageUrl, const char* member = "img0") {  // empty: there is none
  const std::string path = jsonOf(imageUrl)[member].text();
  return path.empty() ? path : WebMgr::imageUrlPrefix + path;
}

// The no-network panel tells of such a request, and may send it again.
static bool wasLost(const UF_BaseResponse& reply) { return reply.code == WebConnector::Failed; }

// Assigns all six weights, and a missing member counts as 0. Nothing of an earlier package
// survives, which QEMBOExtraPkgDetail::Clear() relies on when it passes an empty value.
void AbilityWeights::ReadWeights(const Value& members) {
  reason = numberOf<double>(members["edu_pkg_reason"]);
  perceptual = numberOf<double>(members["edu_pkg_perceptual"]);
  acharacter = numberOf<double>(members["edu_pkg_acharacter"]);
  feeling = numberOf<double>(members["edu_pkg_feeling"]);
  habit = numberOf<double>(members["edu_pkg_habit"]);
  move = numberOf<double>(members["edu_pkg_move"]);
}

std::string Description(ShowFlagType flag) {
  if (flag == ShowFlagType::Select) return "select";
  return flag == ShowFlagType::Hot ? "hot" : "";
}

// ---- the menu and its packages ----

static std::string GetSubTypeByCode(const std::string& code) {
  // "QB_Extra_Live" becomes "live", the same spelling as QEMBOExtraPkgItem::live; the lower case
  // matters for that comparison.
  return StringHelper::Lower(StringHelper::Without(code, "QB_Extra_"));
}

// Anything but a column gives an empty menu, which still takes its place in the list.
static QEMBOPageExtraMenu menuOf(const PageDetailResponseMaterial& material) {
  if (material.type != "column") return {};
  return {material.name, pictureOf(material.imageUrl), pictureOf(material.imageUrl, "img1"), material.objectCode,
          GetSubTypeByCode(material.objectCode)};
}

// The menus stay in m_extraMenus, from which GetMyExtraLessionList takes its subtypes. This answer
// must therefore have arrived before the owned lessons are asked for.
void PageManager::GetExtraLessonMenu(const std::string& userId, Handler<const ExtraMenus&> complete) {
  constexpr size_t mostMenus = 5;
  WebMgr::GetPageDetails(detailsWithExtra(userId, "QB_Extra_Lesson"), [=, this](const PageDetailsResponse& reply) {
    m_extraMenus.clear();
    for (const PageDetailResponseMaterial& material : QEMBOParseHelper::MaterialsOf(reply))
      if (m_extraMenus.size() < mostMenus) m_extraMenus.push_back(menuOf(material));
    complete(m_extraMenus);
  });
}

static DateTime liveTimeOf(const std::string& text) {
  DateTime time;
  // Text counts only if the parsed time prints back exactly as it was written. Anything parsed in
  // part or written in another form is treated as not told.
  const bool isExact = DateTime::Parse(text, time) && time.Text() == text;
  return isExact ? time : DateTime();
}

static QEMBOExtraPkgItem packageOf(const PageDetailResponseMaterial& material) {
  QEMBOExtraPkgItem item;
  // Other kinds of material give an item with an empty pkgCode and default values; it is not
  // dropped from the list.
  if (material.type != "contentpkg" && material.type != "content") return item;
  item.name = material.name;
  item.description = material.description;
  item.image = pictureOf(material.imageUrl);
  item.pkgCode = material.objectCode;
  item.tags = material.tags;
  // Missing pictures are skipped, so the order decides the cover: without img1, img2 moves to the
  // front of reviewImages and becomes the one shown in lists.
  for (const char* member : {"img1", "img2", "img3", "img10"})
    if (const std::string image = pictureOf(material.imageUrl, member); !image.empty())
      item.reviewImages.push_back(image);

  // Two separate JSON texts: the weights and is_free stand in text, while the live time, length,
  // abilities and flag stand in extra.
  const Value text = jsonOf(material.text), extra = jsonOf(material.extra);
  item.ReadWeights(text);
  item.isFree = asText(text["is_free"]) == "1";
  item.liveTime = liveTimeOf(extra["live_time"].text());
  item.liveDuration = numberOf<int>(extra["live_duration"]);
  item.length = extra["length"].text();
  item.abilities = StringHelper::Split(extra["ability"].text(), ';');
  // 0 is Select and 1 is Hot; a missing tag becomes -1, Unknown. Other numbers are cast as they
  // are, and Description() gives an empty text for them.
  item.flagType = ShowFlagType(numberOf(extra["content_tag"], int(ShowFlagType::Unknown)));
  return item;
}

// Makes the list handed out last the one that LengthOf and GetExtraPkgDetail search. The index is
// rebuilt before complete runs, so the receiver can already look up lengths. Of two packages with
// the same code, emplace keeps the first.
void PageManager::HandOut(const ExtraPackages& packages, const Handler<const ExtraPackages&>& complete) {
  m_extraItemDic.clear();
  for (const QEMBOExtraPkgItem& item : packages) m_extraItemDic.emplace(item.pkgCode, item);
  complete(packages);
}

// Knows only the packages of the list handed out last; for a code from another column the answer
// is empty.
std::string PageManager::LengthOf(const std::string& pkgCode) const {
  const auto found = m_extraItemDic.find(pkgCode);
  return found == m_extraItemDic.end() ? "" : found->second.length;
}

void PageManager::GetExtraPkgList(const std::string& userId, const std::string& key,
                                  Handler<const ExtraPackages&> complete) {
  // A kept list is handed out before this method returns, whereas a fetched one comes later.
  // Callers must be ready for both. It still goes through HandOut, because the index has to follow
  // the column now shown.
  if (const auto kept = m_extraItemsDic.find(key); kept != m_extraItemsDic.end())
    return HandOut(kept->second, complete);
  PageDetailsRequest request = detailsWithExtra(userId, key);
  request.showTags = true;
  WebMgr::GetPageDetails(request, [=, this](const PageDetailsResponse& reply) {
    ExtraPackages packages;
    // The subtype comes from the column asked for, not from the material, so all packages of one
    // list share it.
    for (const PageDetailResponseMaterial& material : QEMBOParseHelper::MaterialsOf(reply))
      packages.emplace_back(packageOf(material)).subType = GetSubTypeByCode(key);
    // Only a good reply is kept, so a column that failed is asked for again next time. The
    // receiver is answered in either case.
    if (!reply.code) m_extraItemsDic.emplace(key, packages);
    HandOut(packages, complete);
  });
}

// The same item made from something the user owns. The subtype comes with the record here, and the
// weights are read for packages only; for single contents they stay 0.
static QEMBOExtraPkgItem packageOf(const UF_MyExtraLesson& owned) {
  QEMBOExtraPkgItem item;
  item.image = pictureOf(owned.imageUrl);
  item.name = owned.name;
  item.pkgCode = owned.rightCode;
  item.description = owned.description;
  item.tags = owned.tags;
  item.subType = owned.rightSubtype;
  if (owned.rightType == "contentpkg") item.ReadWeights(jsonOf(owned.extra));
  return item;
}

void PageManager::GetMyExtraLessionList(const std::string& userId, Handler<const ExtraPackages&> complete) {
  std::string subTypes;
  // Joins with commas and none at the front: menus "cartoon" and "live" give "cartoon,live".
  for (size_t i = 0; i < m_extraMenus.size(); ++i) subTypes += (i ? "," : "") + m_extraMenus[i].subType;
  Log::Debug(" GetMyExtraLessionList + subType : " + subTypes);
  UF_MyLessionRequest request;
  request.userId = userId;
  request.rightSubtype = subTypes;
  request.showTags = true;
  PageWebMgr::GetMyExtraLessionList(request, [=, this](const UF_MyLessionResponse& reply) {
    // Cleared before the code is looked at, so after a failed request the receiver gets an empty
    // list rather than the previous one.
    m_myExtraLessionItems.clear();
    if (!reply.code)
      for (const UF_MyExtraLesson& owned : reply.data) m_myExtraLessionItems.push_back(packageOf(owned));
    // CompareTo compares the other with this one, so subtypes run backwards through the alphabet:
    // "live" comes before "cartoon". The stable sort keeps the server's order within a subtype.
    std::ranges::stable_sort(m_myExtraLessionItems, [](auto& one, auto& other) { return one.CompareTo(other) < 0; });
    complete(m_myExtraLessionItems);
  });
}

// ---- views and live marks, kept on the device ----

static const std::string viewCountKey = "key_PkgViewCount", liveStatusKey = "key_LiveStatusInfo";

// A whole map lies under one key as JSON. Whoever changes an entry must read the map, change it
// and write all of it back.
template <class T> static std::map<std::string, T> storedMap(const std::string& key) {
  std::map<std::string, T> map;
  Json::DicFromJson(Preferences::text(key), map);
  return map;
}

// The count returned includes this view: the first gives 1. Views are counted by user and content;
// the package, the unnamed parameter, plays no part. readPackage reads the same counts to see
// whether free views are used up.
int PageManager::EnterPkgItem(const std::string& userId, const std::string&, const std::string& contentCode) {
  auto views = storedMap<int>(viewCountKey + userId);
  const int count = ++views[contentCode];
  Preferences::set(viewCountKey + userId, Json::DicToJson(views));
  return count;
}

std::optional<QEMBOLiveStatus> PageManager::GetLiveStatus(const std::string& userId, const std::string& pkgCode) const {
  const auto marks = storedMap<QEMBOLiveStatus>(liveStatusKey);
  // The marks of all users share one map, so the user is part of the entry's name.
  // StudyLiveComplete must build the name in the same way.
  const auto found = marks.find(userId + "-" + pkgCode);
  if (found == marks.end()) return {};
  return found->second;
}

void PageManager::StudyLiveComplete(const std::string& userId, const std::string& pkgCode) {
  auto marks = storedMap<QEMBOLiveStatus>(liveStatusKey);
  marks[userId + "-" + pkgCode] = {{}, pkgCode, true};
  Preferences::set(liveStatusKey, Json::DicToJson(marks));
}

// ---- details ----

void QEMBOExtraPkgDetail::Clear() {
  name = image = code = desc = "";
  // An empty value has none of the members, which sets each weight back to 0.
  ReadWeights({});
  reviewImages.clear();
  tags.clear();
  contentList.clear();
}

// Fills in what a content says of itself. The free rule is left at its default, since it depends
// on the package or on a request of its own.
static QEMBOExtraLessonDetail lessonOf(const UF_ContentPkgContentData& content) {
  QEMBOExtraLessonDetail lesson;
  lesson.name = content.name;
  lesson.code = content.code;
  lesson.image = pictureOf(content.imageUrl);
  lesson.contentUrl = jsonOf(content.contentUrl)["url0"].text();
  return lesson;
}

// The order decides: is_free wins over any free_type, then the content's own rule counts, and the
// package's rule is taken only where the content has no free_type. A free_type other than 1 or 2
// leaves the lesson's default.
static void readFreeRule(const Value& extra, const QEMBOExtraPkgDetail& package, QEMBOExtraLessonDetail& lesson) {
  const std::string rule = asText(extra["free_type"]);
  if (asText(extra["is_free"]) == "1") {
    lesson.freeType = QEMBOPkgFreeType::Forever;
  } else if (rule == "1") {
    lesson.freeType = QEMBOPkgFreeType::Duration;
    lesson.freeDuration = numberOf<int>(extra["free_duration"]);
  } else if (rule == "2") {
    lesson.freeType = QEMBOPkgFreeType::Count;
    lesson.freeCount = numberOf<int>(extra["free_count"]);
  } else if (!extra["free_type"]) {
    lesson.freeType = package.freeType;
    lesson.freeCount = package.freeCount;
    lesson.freeDuration = package.freeDuration;
  }
}

static void readPackage(const UF_ContentPkgDetailData& data, const std::string& userId, QEMBOExtraPkgDetail& package) {
  package.name = data.name;
  package.code = data.code;
  package.desc = data.description;
  package.tags = data.tags;
  package.image0 = pictureOf(data.imageUrl, "img0");
  package.image1 = pictureOf(data.imageUrl, "img1");
  package.image2 = pictureOf(data.imageUrl, "img2");
  package.image3 = pictureOf(data.imageUrl, "img3");
  package.ReadWeights(jsonOf(data.extra));

  // A copy read once for all contents. Looking up an unseen code below adds a 0 to this copy,
  // which is not written back.
  auto views = storedMap<int>(viewCountKey + userId);
  for (const UF_ContentPkgContentData& content : data.contents) {
    // The reference holds only until the next emplace_back, which may move the list, so the lesson
    // is finished within this round.
    QEMBOExtraLessonDetail& lesson = package.contentList.emplace_back(lessonOf(content));
    readFreeRule(jsonOf(content.extra), package, lesson);
    // With a freeCount of 3, two views leave the lesson free; once EnterPkgItem has counted the
    // third, it is free no longer.
    if (lesson.freeType == QEMBOPkgFreeType::Count && views[lesson.code] >= lesson.freeCount)
      lesson.freeType = QEMBOPkgFreeType::None;
  }
}

void PageManager::GetExtraPkgDetail(const std::string& userId, const std::string& pkgCode,
                                    Handler<const QEMBOExtraPkgDetail&> complete) {
  UF_ContentPkgDetailRequest request;
  request.userId = userId;
  request.code = pkgCode;
  PageWebMgr::GetContentPkgDetail(request, [=, this](const UF_ContentPkgDetailResponse& reply) {
    // Returns before Clear(), so a lost request leaves the details fetched earlier as they were,
    // and complete is not called.
    if (wasLost(reply)) return;
    m_extraPkgDetail.Clear();
    if (!reply.code && reply.hasData) readPackage(reply.data, userId, m_extraPkgDetail);
    // The reply's reading sets neither image nor reviewImages; they come from the list handed out
    // last. For a package not in that list both stay empty after Clear().
    if (const auto listed = m_extraItemDic.find(m_extraPkgDetail.code); listed != m_extraItemDic.end()) {
      m_extraPkgDetail.image = listed->second.image;
      m_extraPkgDetail.reviewImages = listed->second.reviewImages;
    }
    complete(m_extraPkgDetail);
  });
}

void PageManager::GetExtraLessonDetail(const std::string& userId, const std::string& lessonCode,
                                       Handler<const QEMBOExtraLessonDetail&> complete) {
  UF_ContentDetailRequest request;
  request.userId = userId;
  request.code = lessonCode;
  PageWebMgr::GetContentDetail(request, [=](const UF_ContentDetailResponse& reply) {
    if (wasLost(reply)) return;
    QEMBOExtraLessonDetail lesson;
    if (!reply.code && reply.hasData) lesson = lessonOf(reply.data);
    // Tells a withdrawn lesson from other errors: both arrive with empty fields, but only the
    // withdrawn one has offline set.
    lesson.offline = reply.code == ReplyCode::noLongerOffered;
    if (lesson.offline) Log::Warn(" 该视频已经下线 : " + lessonCode + " ");
    complete(lesson);
  });
}

void PageManager::GetContentFreeStrategy(const std::string& userId, const std::string& contentCode,
                                         Handler<const QEMBOExtraLessonDetail&> complete) {
  UF_GetFreeStrategyRequest request;
  request.userId = userId;
  request.contentCode = contentCode;
  request.userType = "free";
  PageWebMgr::GetContentFreeStrategy(request, [=](const UF_GetFreeStrategyResponse& reply) {
    if (wasLost(reply)) return;
    QEMBOExtraLessonDetail rule;
    rule.code = contentCode;
    // A duration of 0 on a playable content means no limit, so it becomes Forever. If the content
    // cannot be played or the request failed, the rule carries only its code and the default type.
    if (!reply.code && reply.data.canPlay) {
      rule.freeDuration = reply.data.duration;
      rule.freeType = rule.freeDuration ? QEMBOPkgFreeType::Duration : QEMBOPkgFreeType::Forever;
    }
    complete(rule);
  });
}

// ---- the address, and how far a video was watched ----

void PageManager::GetVideoUrlDecrption(const std::string& videoUrl, Handler<const std::string&> complete) {
  GetVideoUrlDecrptionRequest request;
  request.playUrl = videoUrl;
  WebMgr::GetVideoUrlDecrption(request, [=](const GetVideoUrlDecrptionResponse& reply) {
    // Only a good answer reaches the receiver; after an error complete is not called.
    if (!reply.code) complete(reply.data);
  });
}

void PageManager::SaveVideoProgress(const std::string& userId, const std::string& pkgCode,
                                    const std::string& contentCode, int seconds, Handler<bool> complete) {
  UF_UpdateVedioProgressRequest request;
  request.userId = userId;
  request.role = "";
  request.objectCodeType = "contentpkg";
  request.objectCode = pkgCode;
  request.contentCode = contentCode;
  request.duration = seconds;
  // Unlike the requests above, a lost one is reported too: complete gets false for every code but
  // 0.
  PageWebMgr::UpdateVedioProgress(request, [=](const UF_UpdateVedioProgressResponse& reply) { complete(!reply.code); });
}

void PageManager::GetVideoProgress(const std::string& userId, const std::string& pkgCode,
                                   Handler<const std::string&, int> complete) {
  UF_GetVedioProgressRequest request;
  request.userId = userId;
  request.objectCodeType = "contentpkg";
  request.objectCode = pkgCode;
  PageWebMgr::GetVedioProgress(request, [=](const UF_GetVedioProgressResponse& reply) {
    if (wasLost(reply)) return;
    // An error other than a lost request reads as nothing watched: an empty code and 0 seconds.
    if (reply.code) complete("", 0);
    else complete(reply.data.contentCode, int(reply.data.duration.integer()));
  });
}

// The reply names one content for the package, the one watched last. If that is "ep3" at 40
// seconds, asking for "ep3" gives 40 and asking for "ep2" gives 0.
void PageManager::GetVideoProgress(const std::string& userId, const std::string& pkgCode,
                                   const std::string& contentCode, Handler<int> complete) {
  GetVideoProgress(userId, pkgCode,
                   [=](const std::string& last, int seconds) { complete(last == contentCode ? seconds : 0); });
}

// The writer puts ID::usrId before this key, while the reader passes it bare to QB::Setting. Both
// must end at the same stored entry, so a change to one side needs the other.
static std::string KeyOfLocalVideoProgress(const std::string& userId) { return "videoProgress_" + userId; }

void PageManager::SaveVideoProgressLocal(const std::string& userId, const std::string& pkgCode,
                                         const std::string& contentCode, int seconds) {
  // exchange stores the new second and returns the old one, so repeated calls within the same
  // second write once.
  if (std::exchange(lastestSaveVideoSeconds, seconds) == seconds) return;
  // The user's setting, but written at the frame's end: to wait for the disk every second would make the video jerk.
  Preferences::set(ID::usrId + KeyOfLocalVideoProgress(userId),
                   toJson(QEMBOVideoProgressInfo{{}, pkgCode, contentCode, seconds}));
}

void PageManager::GetLastestVideoProgressLocal(const std::string& userId,
                                               Handler<const QEMBOVideoProgressInfo*> complete) const {
  // The receiver gets a pointer to this local, or null when nothing readable is stored. It is good
  // only during the call; what is needed later must be copied.
  QEMBOVideoProgressInfo progress;
  const bool isThere = fromJson(progress, QB::Setting->GetString(KeyOfLocalVideoProgress(userId)));
  complete(isThere ? &progress : nullptr);
}

// Lets TrailManager ask for the last video through a handler. Where none is stored, tell is not
// called, so the asker cannot count on an answer.
ANNOUNCE(videoTrail) {
  TrailManager::rooms.lastVideo = [](const std::string& userId, Handler<const std::string&, int> tell) {
    QB::Page->GetLastestVideoProgressLocal(userId, [=](const QEMBOVideoProgressInfo* progress) {
      if (progress) tell(progress->contentCode, progress->seconds);
    });
  };
}

}  // namespace app
