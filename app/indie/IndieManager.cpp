/*
 * Fetches what the stand-alone games need from the web service and turns the replies into the
 * app's own structures: game list, scores, rankings, prizes, page pictures, quiz questions and
 * picture sets. A method builds a request, and its callback converts the reply and passes it to
 * `complete`, with a failure usually showing as null or an empty list. The game list and the page
 * pictures are kept and reused; quiz and picture sets are fetched anew on each call. Callbacks
 * that store into the manager hold a Ref to it and, once it is gone, return without calling
 * `complete`.
 */
#include "app/indie/IndieManager.h"

#include <algorithm>

#include "app/account/AccountManager.h"
#include "app/core/ImageMgr.h"
#include "app/core/Log.h"
#include "app/core/StageUtility.h"
#include "app/core/StringHelper.h"
#include "app/data/ConfigManager.h"
#include "app/data/Numbers.h"
#include "app/net/Outbox.h"
#include "app/net/PathUtility.h"
#include "app/net/QEMBOParseHelper.h"
#include "app/net/WebMgr.h"
#include "app/ui/UIPanelType.h"

namespace app {

// A missing path gives an empty address, not the bare prefix, which would look like a real one.
static std::string addressOf(const Value& path) { return path ? WebMgr::imageUrlPrefix + path.text() : ""; }
// Also keeps a path that is present but has no text from becoming the bare prefix.
static std::string addressUnlessEmpty(const Value& path) { return path.text().empty() ? "" : addressOf(path); }

static void getColumn(const char* code, Handler<const PageDetailsResponse&> complete) {
  WebMgr::GetPageDetails({.code = code, .showExtra = true}, complete);
}

// Serves the request types that name their game by rankingCode; grade and month list are left to
// the callers that need them.
template <class Request> static Request requestFor(int unit, int level) {
  Request request;
  request.rankingCode = IndieManager::GetGameCode(unit, level);
  return request;
}

std::string IndieManager::GetGameCode(int unit, int level) { return StageUtility::GetGameCode(unit, level); }

// ---- the games ----

IndieGameInfo IndieManager::ParseGameInfo(const PageDetailResponseMaterial& material) {
  const Value images = jsonOf(material.imageUrl), extra = jsonOf(material.extra);
  // Only the word "true" counts, in whatever case: "True" is set, "1" is not.
  const auto isSet = [&](const char* key) { return StringHelper::Lower(textOf(extra[key])) == "true"; };
  return {.gameCode = material.objectCode,
          .name = material.name,
          .desc = material.description,
          .bannerUrl = addressOf(images["img0"]),
          .hallBannerUrl = addressOf(images["img1"]),
          .rankTitleUrl = addressOf(images["img2"]),
          .homepageTitleUrl = addressOf(images["img3"]),
          .rule = textOf(extra["rule"]),
          .freeCount = numberOr(textOf(extra["free_count"]), 0),
          .hasRank = isSet("has_indie_rank"),
          .hasActivity = isSet("activity_info"),
          .freeLevel = numberOr(textOf(extra["level"]), 0),
          .notes = textOf(extra["notes"])};
}

void IndieManager::LoadGameInfo(Handler<> complete) {
  // With the list at hand, `complete` runs at once, before this method returns; otherwise it runs
  // when the reply comes. An empty list does not count as loaded, so the next call asks again.
  if (!m_gameInfoList.empty()) return complete();
  getColumn("QB_indie_column", [self = Ref(*this), complete](const PageDetailsResponse& reply) {
    if (!self) return;
    // Two callers may both have asked while the list was still empty. The later reply then
    // replaces the list instead of adding to it.
    self->m_gameInfoList.clear();
    // When a code occurs twice, the first material is kept and the later one passed over.
    for (const PageDetailResponseMaterial& material : QEMBOParseHelper::MaterialsOf(reply.data))
      if (!self->FindGame(material.objectCode)) self->m_gameInfoList.push_back(ParseGameInfo(material));
    complete();
  });
}

// The pointer leads into m_gameInfoList and holds only until that list is filled again, so callers
// should use it at once and not store it.
const IndieGameInfo* IndieManager::FindGame(const std::string& gameCode) const {
  const auto found = std::ranges::find(m_gameInfoList, gameCode, &IndieGameInfo::gameCode);
  return found == m_gameInfoList.end() ? nullptr : &*found;
}

void IndieManager::GetGameListInfo(Handler<const std::vector<IndieGameInfo>&> complete) {
  // Capturing plain `this` is enough, because LoadGameInfo() runs this handler either at once or
  // after checking that the manager still exists.
  LoadGameInfo([=, this] { complete(m_gameInfoList); });
}
void IndieManager::GetGameInfo(const std::string& gameCode, Handler<const IndieGameInfo*> complete) {
  LoadGameInfo([=, this] { complete(FindGame(gameCode)); });
}
void IndieManager::GetGameInfo(int unit, int level, Handler<const IndieGameInfo*> complete) {
  GetGameInfo(GetGameCode(unit, level), complete);
}
// Looks only at the list already loaded and asks for nothing: until LoadGameInfo() has been
// answered, the result is false for every game.
bool IndieManager::IsRankGame(int unit, int level) const {
  const IndieGameInfo* game = FindGame(GetGameCode(unit, level));
  return game && game->hasRank;
}

// ---- the child's records ----

void IndieManager::UpdateGameScore(int unit, int level, const IndieScoreInfo& scoreInfo,
                                   Handler<const IndieUpdateScoreInfo*> complete) {
  auto request = requestFor<AddRankDataRequest>(unit, level);
  request.gradeCode = scoreInfo.GradeCode();
  request.notOnList = scoreInfo.IsNotOnList();
  request.monthList = true;
  // Chooses the record for each of the three lists. A game for which IsComsumGame() is false sends
  // its plain record to the total list only; the others send what GetScoreInfo() holds for that
  // list, or nothing where it holds none.
  const auto sentIn = [&](IndieRankScoreType list) -> IndieScoreInfo::Shared {
    if (!scoreInfo.IsComsumGame()) return list == IndieRankScoreType::Total ? scoreInfo.Alone() : nullptr;
    const IndieScoreInfo::Shared history = scoreInfo.GetScoreInfo(list);
    return history ? history->Alone() : nullptr;
  };
  const auto put = [&](IndieRankScoreType list, RequestText& extra, int64_t& score) {
    const IndieScoreInfo::Shared record = sentIn(list);
    // Without a record the request keeps its default text and score for this list.
    if (!record) return;
    extra = record->Extra();
    score = record->CompositeScore(DateTimeTool::ServerNow());  // without asking: an answer might never come
  };
  put(IndieRankScoreType::Total, request.extra, request.compositeScore);
  put(IndieRankScoreType::Month, request.monthExtra, request.monthScore);
  put(IndieRankScoreType::Activity, request.activityExtra, request.activityScore);
  // Until it is delivered, the request can be found in Outbox::Waiting(), where addWaitingLevels()
  // looks for levels the service does not know yet.
  Outbox::Send(IndieWebMgr::AddRankData, request, [complete](const AddRankDataResponse& reply) {
    const IndieUpdateScoreInfo update = {reply.data.extra, reply.data.ranking, reply.data.newRecord};
    // `update` lives only during this call, so a receiver that needs it longer has to copy it. A
    // nonzero code arrives as null.
    complete(reply.code ? nullptr : &update);
  });
}

void IndieManager::GetGameBestScore(int unit, int level, const RequestText& gradeCode,
                                    Handler<IndieScoreInfo::Shared> complete) {
  auto request = requestFor<GetBestScoreRequest>(unit, level);
  request.gradeCode = gradeCode;
  IndieWebMgr::GetBestScore.Quietly(request, [complete](const GetBestScoreResponse& reply) {
    const IndieScoreInfo::Shared best = reply.code ? nullptr : IndieScoreInfo::Parse(reply.data.extra);
    // The ranking comes beside the record in the reply, not within its text, and is added after
    // parsing. If nothing could be parsed, there is no record to add it to and `complete` gets
    // null.
    if (best) best->ranking = reply.data.ranking;
    complete(best);
  });
}

// Levels that a child has opened stay open, also while the service has yet to hear of them.
static void addWaitingLevels(IndieScoreInfo::Shared& total, const std::string& rankingCode) {
  for (const AddRankDataRequest& waiting : Outbox::Waiting(IndieWebMgr::AddRankData)) {
    // Requests of other games wait in the same outbox; they become null here and are skipped
    // below.
    const IndieScoreInfo::Shared record =
        waiting.rankingCode == rankingCode ? IndieScoreInfo::Parse(waiting.extra) : nullptr;
    if (!record || record->unlockLevel == 0) continue;
    // If the service gave no record, the first waiting one becomes the total, which is why `total`
    // is passed by reference. The highest level then wins: 5 from the service with 7 and 6 waiting
    // gives 7.
    if (!total) total = record;
    total->unlockLevel = std::max(total->unlockLevel, record->unlockLevel);
  }
}

void IndieManager::GetGameAllRankScore(int unit, int level, const RequestText& gradeCode,
                                       Handler<IndieScoreInfo::Shared> complete) {
  auto request = requestFor<GetAllRankScoreRequest>(unit, level);
  request.gradeCode = gradeCode;
  request.monthList = true;
  IndieWebMgr::GetGameAllRankScore(
      request, [complete, game = GetGameCode(unit, level)](const GetAllRankScoreResponse& reply) {
        GetAllRankScoreResponseData data = reply.data;
        // A failed request may still end with a record, taken from the outbox below. Its ranks are
        // then marked as not ranked rather than left to whatever the failed reply holds.
        if (reply.code) data.ranking = data.monthRanking = data.activityRanking = IndieScoreInfo::notRanked;
        IndieScoreInfo::Shared total = reply.code ? nullptr : IndieScoreInfo::Parse(data.extra);
        addWaitingLevels(total, game);
        // Null means that neither the service nor the outbox has a record of this game.
        if (!total) return complete(nullptr);
        // The ranks are written before Alone() is called below, so it works on a record that
        // already has them.
        total->ranking = data.ranking;
        total->activityRanking = data.activityRanking;
        total->monthRanking = data.monthRanking;
        total->SetHistoricalScore(total->Alone(), IndieScoreInfo::Parse(data.monthExtra),
                                  IndieScoreInfo::Parse(data.activityExtra));
        complete(total);
      });
}

// ---- rankings and prizes ----

static IndieRankInfo createNormalRankInfo(const GetRankItem& item) {
  // The picture field holds either a full address or a code. Text that does not begin with "http"
  // is looked up through the config; an empty one stays empty and is not looked up.
  const bool isCode = !item.headImage.empty() && !item.headImage.starts_with("http");
  return {item.nickname, item.rank, isCode ? QB::Config->GetHeadImageUrl(item.headImage) : item.headImage,
          IndieScoreInfo::Parse(item.extra)};
}
static IndieManager::Ranking entriesOf(const std::vector<GetRankItem>& items) {
  IndieManager::Ranking entries;
  for (const GetRankItem& item : items) entries.push_back(createNormalRankInfo(item));
  return entries;
}
static IndieRankInfo createSelfRankInfo(const GetRankItem& item) {
  // A child without a place has a rank of 0 or less. Name and picture then come from the account
  // and the score is null, so whoever shows this entry must expect that.
  if (item.rank > 0) return createNormalRankInfo(item);
  const QEMBOUserInfo& user = QB::Account->GetUserInfo();
  return {user.nickname, IndieScoreInfo::notRanked, user.headImageUrl(), nullptr};
}

void IndieManager::GetGameRank(int unit, int level, Handler<const Ranking&, const IndieRankInfo&> complete) {
  IndieWebMgr::GetRankList(requestFor<GetRankListRequest>(unit, level), [complete](const GetRankListResponse& reply) {
    // A failed reply is replaced by default data, so the conversion below needs no branch of its
    // own and `complete` is still called.
    const GetRankListResponseData data = reply.code ? GetRankListResponseData() : reply.data;
    complete(entriesOf(data.rankingList), createSelfRankInfo(data.currentUserRanking));
  });
}

void IndieManager::GetRankListByActivity(int unit, int level, Handler<const IndieActivityRankInfo&> complete) {
  auto request = requestFor<GetRankListByActivityRequest>(unit, level);
  request.monthList = true;
  IndieWebMgr::GetRankListByActivity(request, [complete](const GetRankListByActivityResponse& reply) {
    if (reply.code) return complete({});
    const GetRankListByActivityData& data = reply.data;
    IndieActivityRankInfo info = {
        entriesOf(data.rankingList), createSelfRankInfo(data.currentUserRanking), {}, data.haveWinnerList};
    // The config is filled in only if the reply names an activity; otherwise it stays as empty as
    // it was built above.
    if (!data.activityConfig.activityCode.empty()) info.activityConfigInfo = data.activityConfig;
    complete(info);
  });
}

void IndieManager::GetActivityConfig(int unit, int level, Handler<const IndieActivityConfigInfo*> complete) {
  IndieWebMgr::GetActivityConfig(requestFor<GetRankActivityConfigRequest>(unit, level),
                                 [complete](const GetRankActivityConfigResponse& reply) {
                                   // A reply without an activity code counts as no activity, the
                                   // same as a failure. The pointer leads into the reply and holds
                                   // only during this call.
                                   complete(reply.code || reply.data.activityCode.empty() ? nullptr : &reply.data);
                                 });
}

void IndieManager::GetGameReward(int unit, int level, Handler<const Ranking&, int, int> complete) {
  IndieWebMgr::GetRewardList(
      requestFor<GetRewardListRequest>(unit, level), [complete](const GetRewardListResponse& reply) {
        // A failure gives an empty ranking and zeros, so it looks the same as a game without
        // prizes.
        if (reply.code) complete({}, 0, 0);
        else complete(entriesOf(reply.data.rankingList), reply.data.winningRank, reply.data.awardSize);
      });
}

void IndieManager::GetGameSeasonRewardList(int unit, int level,
                                           Handler<const std::vector<IndieSeasonRewardInfo>&> complete) {
  const auto request = requestFor<GetRewardListRequest>(unit, level);
  IndieWebMgr::GetSeasonRewardList(request, [complete](const GetSeasonRewardListResponse& reply) {
    if (reply.code) return complete({});
    std::vector<IndieSeasonRewardInfo> seasons;
    for (const auto& season : reply.data)
      seasons.push_back({season.season, entriesOf(season.rankList), season.keepsake});
    complete(seasons);
  });
}

// ---- pictures of the pages ----

void IndieManager::GetAllPanelConfig(Handler<> complete) {
  getColumn("QB_Indie_Rank_Column", [self = Ref(*this), complete](const PageDetailsResponse& reply) {
    if (!self) return;
    // A failed reply leaves the earlier pictures in place. After a good one the map is built anew,
    // since emplace() below would not replace an entry of the same name; for the same reason the
    // first of two equal names wins.
    if (reply.code == 0) self->panelConfigDic.clear();
    for (const PageDetailResponseMaterial& material : QEMBOParseHelper::MaterialsOf(reply.data)) {
      IndiePanelConfig config = {.panelName = material.text};
      const Value images = jsonOf(material.imageUrl);
      // Empty addresses are left out, so an index counts the pictures that exist and not the
      // fields: if the first of three is empty, the second gets index 0.
      for (const Value::Member& image : images.members())
        if (!image.value.text().empty()) config.imgUrlList.push_back(image.value.text());
      self->panelConfigDic.emplace(material.text, config);
    }
    complete();
  });
}

void IndieManager::GetPanelConfig(const std::string& panelName, Handler<const IndiePanelConfig*> complete) {
  // The name is captured by value, as the answer may come long after the caller's string is gone.
  // The map is searched when this runs, so a reply that has just filled it is taken into account.
  const auto answer = [=, this] {
    complete(panelConfigDic.contains(panelName) ? &panelConfigDic[panelName] : nullptr);
  };
  // Only an empty map leads to a request. Once something is loaded, an unknown name is logged and
  // answered with null without asking again.
  if (panelConfigDic.empty()) return GetAllPanelConfig(answer);
  if (!panelConfigDic.contains(panelName)) Log::Error("没有查询到" + panelName + "相关的配置");
  answer();
}

void IndieManager::ShowPanelConfigImage(const std::string& panleName, Ref<Picture> image, int imgIndex) {
  GetPanelConfig(panleName, [=](const IndiePanelConfig* config) {
    // The picture may have been destroyed during the request. The index has to lie within the
    // list: with two addresses, 0 and 1 pass, while 2 and -1 show nothing.
    if (!image || !config || imgIndex < 0 || imgIndex >= int(config->imgUrlList.size())) return;
    const std::string address = WebMgr::imageUrlPrefix + config->imgUrlList[size_t(imgIndex)];
    ImageMgr::Instance()->Show(address, image, int(UIPanelType::QBIndie), [image](bool shows) {
      // The picture is switched on only once the image shows; if loading fails, it stays as it
      // was.
      if (shows) image->setEnabled(true);
    });
  });
}

// ---- the quiz ----

static QEMBOExamType examTypeOf(const std::string& category) {
  if (category == "quiz") return QEMBOExamType::Knowledge;
  if (category == "pk_level2") return QEMBOExamType::Observer;
  // A category that is not listed here becomes Unknown instead of being refused, so the question
  // still reaches the list.
  return category == "pk_level3" ? QEMBOExamType::Listen : QEMBOExamType::Unknown;
}

QEMBOExamInfo IndieManager::PraseExamData(const ExamRandInfoData& data) {
  constexpr int mostOptions = 4;
  const Value extra = jsonOf(data.extra), options = jsonOf(data.optionInfo);
  QEMBOExamInfo exam = {.type = examTypeOf(data.category),
                        .code = data.code,
                        .name = data.name,
                        .broadcastExam = addressOf(extra["broadcast_exam"]),
                        .openingSpeech = addressUnlessEmpty(extra["opening_speech"]),
                        .openingPicture = addressUnlessEmpty(extra["opening_picture"]),
                        .captionImage = addressUnlessEmpty(extra["caption_image"]),
                        .answerAnalysis = textOf(extra["answer_analysis"])};
  for (int number = 1; number <= mostOptions; ++number) {
    // Options are keyed by the question's code followed by a number: for a code "A7" they are
    // "A71" to "A74". A missing number is skipped, so a question may have fewer than four options.
    const Value& option = options[data.code + std::to_string(number)];
    if (!option) continue;
    // The voice is found by the option's number, not by its place in optionInfos. After a gap the
    // two differ: if option 2 is missing, option 3 stands at index 1 and still gets
    // option_voice_3.
    exam.optionInfos.push_back({.optionVoices = addressOf(extra["option_voice_" + std::to_string(number)]),
                                .optionImage = addressUnlessEmpty(option[size_t(1)]),
                                .optionText = textOf(option[size_t(0)]),
                                .optionAnswer = textOf(option[size_t(2)]) == "true"});
  }
  return exam;
}

void IndieManager::GetExamListData(Handler<const std::vector<QEMBOExamInfo>&> complete) {
  GetExamRandListRequest request;
  // The counts stand in the same order as the categories below, so the two lists have to be
  // changed together.
  request.count = "4,2,2";
  request.category = "quiz,pk_level2,pk_level3";
  IndieWebMgr::GetExamList(request, [self = Ref(*this), complete](const GetExamRandListResponse& reply) {
    if (!self) return;
    // Cleared before the code is checked, so a failure hands out an empty list and not the
    // questions of the last round.
    self->m_examInfos.clear();
    if (reply.code == 0) std::ranges::transform(reply.data, std::back_inserter(self->m_examInfos), PraseExamData);
    complete(self->m_examInfos);
  });
}

// ---- spotting the difference ----

QEMBOGameT603L2Info IndieManager::ParsePictureSet(const PageDetailResponseGroup& group) {
  QEMBOGameT603L2Info set;
  for (const PageDetailResponseMaterial& material : group.materials) {
    const std::string picture = PathUtility::UnitImagePrefix() + material.Image0Url();
    // Compares addresses, not contents, so only the first material becomes the banner even if a
    // later one is equal to it. In an empty group the loop never runs, and front() is not called.
    if (&material == &group.materials.front()) {
      set.bannner = picture;
      continue;
    }
    std::string coordinate = textOf(jsonOf(material.extra)["coordinate"]);
    // "120, 45" becomes "120,45" and is split into 120 and 45. With fewer than two parts the
    // question keeps the default position; a part that is not a number counts as 0.
    std::erase(coordinate, ' ');
    const std::vector<std::string> parts = StringHelper::Split(coordinate, ',');
    if (parts.size() < 2) set.quesInfos.push_back({picture});
    else set.quesInfos.push_back({picture, numberOr(parts[0], 0), numberOr(parts[1], 0)});
  }
  return set;
}

void IndieManager::GetGameT603L2Data(Handler<const std::vector<QEMBOGameT603L2Info>&> complete) {
  getColumn("QB_game_find_different_column", [self = Ref(*this), complete](const PageDetailsResponse& reply) {
    if (!self) return;
    // As with the quiz, the old sets go first, so a failure ends in an empty list.
    self->m_gameT603L2Infos.clear();
    if (reply.code == 0)
      std::ranges::transform(reply.data.groups, std::back_inserter(self->m_gameT603L2Infos), ParsePictureSet);
    complete(self->m_gameT603L2Infos);
  });
}

APP_PART(IndieManager)

}  // namespace app
