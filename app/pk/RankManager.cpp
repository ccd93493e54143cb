/*
 * Turns the servers' replies about ranks, likes and seasons into the app's own records. A getter
 * builds a request and wraps its callback in withData, which moves the work to the main thread and
 * hands over null for a refusal; GetIndieLastRankInfo alone reads its reply directly. Rows then
 * pass through entryOf, and through likeable where likes matter. Two things outlast a call: the
 * season pop-up with its top rows in RankManager, and the child's own last result in
 * RankPlayerMgr. Both are guarded by the same rule of user and age, so that a reply without news
 * does not disturb them within a day.
 */
#include "app/pk/RankManager.h"

#include "app/core/GlobalConfig.h"
#include "app/core/Loom.h"
#include "app/data/BuiltinTables.h"
#include "app/data/ConfigManager.h"
#include "app/net/ID.h"
#include "app/net/WebMgr.h"
#include "app/net/records/IndieRanks.h"
#include "engine/lists.h"
#include "engine/random.h"

namespace app {

APP_PART(RankManager)

static constexpr int lastExactPlace = 9999;
static constexpr double aDay = 86400;  // seconds

// An empty picture is no code, so head() and photoFrame() return it unchanged instead of looking
// up an address for nothing.
static bool isCode(const std::string& picture) { return !picture.empty() && !picture.starts_with("http"); }
std::string QEMBORankedChild::head() const { return isCode(_head) ? QB::Config->GetHeadImageUrl(_head) : _head; }
std::string QEMBORankedChild::photoFrame() const {
  return isCode(_photo) ? QB::Config->GetPhotoFrameUrl(_photo) : _photo;
}

// ---- the servers' rows: each list has a record of its own, with the same names ----

template <class Entry, class Row> static Entry entryOf(const Row& row, int order) {
  Entry entry;
  entry.order = order;
  entry._head = row.headImage;
  entry.sex = row.gender == "M" ? QEMBOSex::Boy : QEMBOSex::Girl;
  entry.name = row.nickname;
  entry.zone = row.cityName;
  entry.brain = row.brainScore;
  // Not every row type has these two fields. Where one is missing the line is dropped at compile
  // time, and the entry keeps its default: no frame, or 0 likes.
  if constexpr (requires { row.photoFrame; }) entry._photo = row.photoFrame;
  if constexpr (requires { row.likeCount; }) entry.like = row.likeCount;
  return entry;
}

using Ids = std::vector<std::string>;
// The id is passed apart from the row, because for the child's own entry the callers give the id
// that asked. The liked ids are those of the asking child, so liked tells what that child did, not
// how popular the row is.
template <class Entry, class Row>
static Entry likeable(const Row& row, int order, const std::string& userId, const Ids& liked) {
  Entry entry = entryOf<Entry>(row, order);
  entry.userId = userId;
  entry.liked = isAmong(liked, userId);
  return entry;
}
// Places are counted by position: the first row finds an empty list and gets 0 + 1 = 1. The
// server's order is therefore the ranking, and no row may be skipped here without shifting the
// places after it.
template <class Row> static RankManager::List listOf(const std::vector<Row>& rows, const Ids& liked) {
  RankManager::List list;
  for (const Row& row : rows) list.push_back(likeable<QEMBORankUserInfo>(row, int(list.size()) + 1, row.userId, liked));
  return list;
}

// Hands on a reply's data in the next frame; none when the server refused.
template <class Reply, class Then> static Handler<const Reply&> withData(Then then) {
  // The inner lambda holds its own copy of the reply, since the reference may be gone by the next
  // frame. The pointer given to then points into that copy, so it must not be kept after the call.
  return [=](const Reply& reply) { Loom::QueueOnMainThread([=] { then(reply.code ? nullptr : &reply.data); }); };
}

static int listLength() { return isChannel(ChannelEnum::zuvire_mobile) ? 50 : 100; }

// ---- country and city ----

enum class RankArea { Country, City };
static UF_RankGetRequest rankRequest(const std::string& userId, RankArea area, int length) {
  UF_RankGetRequest request;
  request.userId = userId;
  // The enumerator's number goes over the wire, Country as 0 and City as 1, so their order must
  // not change.
  request.type = int(area);
  request.current = 1;
  request.pageSize = length;
  request.topNum = lastExactPlace;
  return request;
}

static void getRank(const std::string& userId, RankArea area, RankManager::Ranked complete) {
  const auto take = [=](const UF_RankGetResponseData* data) {
    if (!data) return complete({}, {});
    // The user's record carries both places, whichever list was asked for; the area picks the one
    // that belongs to the list.
    const int order = area == RankArea::Country ? data->qemboUser.countryNum : data->qemboUser.regionNum;
    auto self = likeable<QEMBOSelfUserInfo>(data->qemboUser, order, userId, data->userList);
    self.topNum = data->topNum;
    complete(self, listOf(data->pb.dataList, data->userList));
  };
  WebMgr::RankGet(rankRequest(userId, area, listLength()), withData<UF_RankGetResponse>(take));
}
void RankManager::GetCountryRank(const std::string& userId, Ranked complete) {
  getRank(userId, RankArea::Country, complete);
}
void RankManager::GetCityRank(const std::string& userId, Ranked complete) { getRank(userId, RankArea::City, complete); }

void RankManager::GetCityTop(const std::string& userId, int top, Handler<const List&> complete) {
  const auto take = [=](const UF_RankGetResponseData* data) {
    List list = data ? listOf(data->pb.dataList, data->userList) : List();
    // Overwrites the city name from the row with the one looked up by its code. listOf makes
    // exactly one entry per row, so i fits both lists; after a refusal the list is empty and data,
    // then null, is never touched.
    for (size_t i = 0; i < list.size(); ++i)
      list[i].zone = CityJsonMgr::Instance()->GetCityName(data->pb.dataList[i].cityCode);
    complete(list);
  };
  WebMgr::RankGet(rankRequest(userId, RankArea::City, top), withData<UF_RankGetResponse>(take));
}

void RankManager::Like(const std::string& fromUserId, const std::string& toUserId, Handler<bool> complete) {
  UF_LikeRequest request;
  request.userId = fromUserId;
  request.code = toUserId;
  request.actionType = "like";
  request.type = "user";
  // The pointer turns into the bool: true for a reply with code 0, whatever its text says.
  WebMgr::Like(request, withData<UF_LikeResponse>([=](const std::string* accepted) { complete(accepted); }));
}

// ---- this season ----

static UF_SeasonRankListRequest seasonRequest(const std::string& userId, int length) {
  UF_SeasonRankListRequest request;
  request.userId = userId;
  // Here topNum is the length of the list, while in rankRequest pageSize is the length and topNum
  // the last exact place.
  request.topNum = length;
  request.personalTopPlus = lastExactPlace;
  return request;
}

void RankManager::GetSeasonRank(const std::string& userId,
                                Handler<const QEMBOSeasonInfo&, const QEMBOSelfUserInfo&, const List&> complete) {
  const auto take = [=](const UF_SeasonRankListResponseData* data) {
    if (!data) return complete({}, {}, {});
    auto self = likeable<QEMBOSelfUserInfo>(data->userRank, data->userRank.rank, userId, data->likeUserIdList);
    self.topPlus = data->personalTopPlus;
    complete({data->period, data->season}, self, listOf(data->rankList, data->likeUserIdList));
  };
  WebMgr::SeasonRankGet(seasonRequest(userId, listLength()), withData<UF_SeasonRankListResponse>(take));
}

void RankManager::GetSeasonTop(const std::string& userId, int top, Handler<const List&> complete) {
  const auto take = [=](const UF_SeasonRankListResponseData* data) {
    complete(data ? listOf(data->rankList, data->likeUserIdList) : List());
  };
  WebMgr::SeasonRankGet(seasonRequest(userId, top), withData<UF_SeasonRankListResponse>(take));
}

// ---- earlier seasons ----

static QEMBOGiftMonthInfo winnersOf(const UF_SeasonGiftListResponseData& month) {
  QEMBOGiftMonthInfo winners{month.month};
  for (const UF_SeasonGiftListResponseUserData& row : month.rankList) {
    winners.rankList.push_back(entryOf<QEMBOGiftUserInfo>(row, int(winners.rankList.size()) + 1));
    // Set after the push, because entryOf fills only what all ranked children share.
    winners.rankList.back().gift = row.awardName;
  }
  return winners;
}

void RankManager::GetSeasonGift(const std::string& userId,
                                Handler<const std::vector<int>&, const std::vector<QEMBOGiftMonthInfo>&> complete) {
  UF_SeasonGiftListRequest request;
  request.userId = userId;
  const auto take = [=](const std::vector<UF_SeasonGiftListResponseData>* data) {
    if (!data) return complete({}, {});
    std::vector<int> months;
    std::vector<QEMBOGiftMonthInfo> winners;
    for (const UF_SeasonGiftListResponseData& month : *data) {
      // Both vectors grow together, so months[i] is the month of winners[i].
      months.push_back(month.month);
      winners.push_back(winnersOf(month));
    }
    complete(months, winners);
  };
  WebMgr::SeasonGiftGet(request, withData<UF_SeasonGiftListResponse>(take));
}

void RankManager::GetSelfPreSeasonRank(const std::string& userId, Handler<const QEMBOGainGiftInfo&> complete) {
  UF_SeasonPreUserRankRequest request;
  request.userId = userId;
  const auto take = [=](const UF_SeasonPreUserRankResponseData* data) {
    if (!data) return complete({});
    const UF_SeasonPreUserRankResponseUserData& own = data->userRank;
    // Places 1 to 10 win; 0 and 11 do not.
    const bool isGain = own.rank >= 1 && own.rank <= prizePlaces;
    complete({own.expired, isGain, own.rank, own.brainScore, own.awardName, own.awardImage, own.keepsake});
  };
  WebMgr::SeasonPreUserRank(request, withData<UF_SeasonPreUserRankResponse>(take));
}

void RankManager::GetIndieLastRankInfo(const std::string& userId, const std::string& rankingCode,
                                       Handler<const QEMBOGainGiftInfo&> complete) {
  constexpr int notRanked = -1;
  IndieLastRankInfoRequest request;
  request.userId = userId;
  request.rankingCode = rankingCode;
  // Without withData the callback runs straight from the reply, not in the next frame. Any place
  // other than notRanked counts as a gain, with no limit such as prizePlaces, and brainScore stays
  // 0.
  WebMgr::IndieLastRankInfo(request, [=](const IndieLastRankInfoResponse& reply) {
    if (reply.code) return;
    if (reply.data.rank == notRanked) return complete({});
    // awardImage is itself JSON text, and img0 in it is the part behind the prefix. If that is
    // empty the address stays empty too, so that nobody loads the bare prefix.
    const std::string image = jsonOf(reply.data.awardImage)["img0"].text();
    complete({.expired = reply.data.expired,
              .isGain = true,
              .rank = reply.data.rank,
              .awardName = reply.data.awardName,
              .awardImage = image.empty() ? "" : WebMgr::imageUrlPrefix + image,
              .keepsake = reply.data.keepsake});
  });
}

// ---- their pop-ups ----

void RankManager::NeedShowSeasonPopUp(const std::string& userId, Handler<bool> complete) {
  UF_BaseRequest request;
  request.userId = userId;
  const auto take = [=](const UF_SeasonRankResponseData* data) {
    if (data) QB::Rank->TakePopUp(userId, *data);
    // After a refusal this answers with the flag as it was kept before.
    complete(QB::Rank->m_seasonPopUpFlag.flag);
  };
  WebMgr::SeasonUserRank(request, withData<UF_SeasonRankResponse>(take));
}

void RankManager::TakePopUp(const std::string& userId, const UF_SeasonRankResponseData& last) {
  // A reply that is not due replaces the flag only when the kept one is a day old or another
  // user's. A flag stored at second 1000 is stale from second 87400 on. Until then a flag that
  // SetSeasonPopUpShow has switched off stays off, unless the server says show again.
  const bool isStale = Time::now - m_seasonPopUpFlag.lastUpdateTime >= aDay || last.userId != m_seasonPopUpFlag.userId;
  if (last.show || isStale) m_seasonPopUpFlag = {userId, Time::now, last.show};
  if (!last.show) return;
  // Only a pop-up that is due replaces the season and its top rows; otherwise the earlier ones
  // stay readable. The period is left empty.
  m_popUpSeasonInfo = {.season = last.season};
  m_seasonTopUserInfos.clear();
  for (const UF_SeasonRankResponseUserData& row : last.rankList) {
    // The place comes from the row's own rank, not from its position as in listOf. With no liked
    // ids given, every entry starts as not liked.
    m_seasonTopUserInfos.push_back(likeable<QEMBORankUserInfo>(row, row.rank, row.userId, {}));
    m_seasonTopUserInfos.back().zone = row.cityCode;
  }
}

void RankPlayerMgr::SeasonPreRankPop(Handler<bool> callBack) {
  UF_SeasonPreUserRankRequest request;
  request.popup = true;
  const auto take = [=](const Result* data) {
    if (!data) return callBack(false);
    Result own = *data;
    // The request names no user, so the result is stamped with the current one; the setter
    // compares this id to tell whether the kept result is another child's.
    own.userId = ID::usrId;
    Instance()->seasonPreUserRankInfoPop(own);
    callBack(true);
  };
  WebMgr::SeasonPreUserRank(request, withData<UF_SeasonPreUserRankResponse>(take));
}

void RankPlayerMgr::seasonPreUserRankInfoPop(const Result& result) {
  const std::optional<Result>& kept = m_seasonPreUserRankInfoPop;
  // The test for an empty optional must come first, as the next one reads through it. With a
  // result of the same user kept, one that is not due is dropped until 86400 seconds have passed.
  const bool isStale = !kept || kept->userId != result.userId || Time::now - lastUpdatePreUserRankInfoPopTime >= aDay;
  if (!result.show && !isStale) return;
  m_seasonPreUserRankInfoPop = result;
  lastUpdatePreUserRankInfoPopTime = Time::now;
}

void RankPlayerMgr::ShowSeasonGiftPop() {
  // Only show is cleared. The result stays readable and its time unchanged, so the day is not
  // prolonged.
  if (m_seasonPreUserRankInfoPop) m_seasonPreUserRankInfoPop->show = false;
}

// The user id stays empty and isLike false; everything else is drawn at random.
RankPlayer::RankPlayer()
    : nickName("用户" + std::to_string(Random::between(1000, 9999))),
      phoId(Random::between(1, 11)),
      isBoyGender(Random::between(0, 1)),
      score(Random::between(500, 4999)),
      likeCount(Random::between(200, 999)),
      rankCountry(Random::between(200, 999)),
      rankRegion(Random::between(50, 299)) {}

}  // namespace app
