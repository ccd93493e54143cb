// For scripts: the course, the front page, extra lessons, entrances, battles, ranks and the weekly check-in.
#include "app/content/EnterGameInfo.h"
#include "app/content/EntranceManager.h"
#include "app/content/PageManager.h"
#include "app/content/StageManager.h"
#include "app/data/BuiltinTables.h"
#include "app/data/GameTables.h"
#include "app/data/GradeTool.h"
#include "app/pk/PKManager.h"
#include "app/pk/RankManager.h"
#include "app/script/Offer.h"
#include "app/script/Reach.h"
#include "app/script/ScriptRecords.h"
#include "app/share/SignManager.h"

namespace app {

// Of the course's columns and the season's pop-up: scripts fill these themselves.
struct QEMBOUnitInfo : Record {
  int unit = 0;
  bool online = false;
  std::string code;
  FIELDS(Record, unit, online, code)
};
struct QEMBOUnitConfigInfo : QEMBOUnitInfo {
  bool isFree = false;
  int freeCount = 0;
  FIELDS(QEMBOUnitInfo, isFree, freeCount)
};
// Scripts store only the code. The unit and the stage are worked out from it at each call, so they
// follow a code that is changed later. An empty code gives 0 for both and is not passed to
// GradeTool.
struct QEMBOStageConfigInfo : Record {
  std::string code;
  bool isFree = false;
  int freeCount = 0;
  FIELDS(Record, code, isFree, freeCount)
  int unit() const { return code.empty() ? 0 : GradeTool::ToUnitByGrade(GradeTool::ToGameGrade(code)); }
  int stage() const { return code.empty() ? 0 : GradeTool::ToLevelByGrade(GradeTool::ToGameGrade(code)); }
};
struct SeasonPopUpFlag : Record {
  std::string userId;
  double lastUpdateTime = 0;
  bool flag = false;
  FIELDS(Record, userId, lastUpdateTime, flag)
};

SCRIPT_RECORD(QEMBOStageDetail, grade, stage, scoreType, name, bgABName, isMask, isLock, isFree, scoreInfo)
SCRIPT_RECORD(QEMBOUnitDetail, unit, title, bgABName, introduce, introduceVoiceABName, abilityDescs, stages,
              unitScoreInfo, prizeList)
SCRIPT_RECORD(GameUnitPlayLogInfo, logType, gameCode, unitCode, entryGameTime, extra, duration, level, pass, score)
SCRIPT_RECORD(QEMBOPageItem, type, name, image, url, code, activityCode, unit, stage, freeCount, freeRate, targetPanel,
              panelParam)
SCRIPT_RECORD(QEMBOQuestionInfo, order, question, answer)
SCRIPT_RECORD(QEMBOKeFuInfo, gzhName, phone, qq, wx, reportPhone, questionImgUrl, questions)
SCRIPT_RECORD(QEMBOReportResDetail, name, url, id, typeEnum)
SCRIPT_RECORD(QEMBOPageExtraMenu, name, normalImage, selectedImage, code, subType)
SCRIPT_RECORD(QEMBOExtraPkgDetail, name, image, image0, image1, image2, image3, code, desc, freeType, freeCount,
              freeDuration, tags, reviewImages, contentList, reason, perceptual, acharacter, feeling, habit, move)
SCRIPT_RECORD(QEMBOSignInfo, date, coin, state, gainCoin)

using Name = const std::string&;
using Menus = Handler<const PageManager::ExtraMenus&>;

// An operation that answers at once may be given a function that gets the answer.
template <class R, class... A, class F> static auto answering(F) {
  // The plus turns the lambda into a plain function pointer, which a lambda with captures could
  // not become. So F is not captured but made anew inside, and the function passed to answering
  // serves only to name its type. It must therefore be a lambda without captures. The handler has
  // already run when the call returns.
  return +[](StageManager& stage, A... arguments, Handler<const R&> complete) {
    complete(std::decay_t<F>()(stage, arguments...));
  };
}

// A tile of the front page has one address and one game or unit. Scripts know them by names that tell its type.
template <QEMBOPageItemType type> static std::optional<std::string> addressOf(const QEMBOPageItem& item) {
  // A tile of another type gives no value, not an empty string. For an Album tile albumUrl reads
  // as its url, while H5Url and activityUrl read as nothing.
  return item.type == type ? std::optional(item.url) : std::nullopt;
}
// A copy of the tile's numbers, not a view of them. A script that changes a field of what it read
// must assign the whole record back to reach the tile.
struct PageItemContent {
  std::string code;
  int freeCount = 0, freeRate = 0, unit = 0, stage = 0;
};
SCRIPT_RECORD(PageItemContent, code, freeCount, freeRate, unit, stage)
static void setAddress(QEMBOPageItem& item, Name url) { item.url = url; }
// The code goes through SetCode and not by plain assignment. The unit and stage in the given
// content are not copied, so a script's values for them have no effect here. The tile's type stays
// as it was, which means that content written under a name for another type is stored but reads
// back as nothing under that name.
static void setContent(QEMBOPageItem& item, const PageItemContent& content) {
  item.SetCode(content.code);
  item.freeCount = content.freeCount;
  item.freeRate = content.freeRate;
}
template <QEMBOPageItemType type> static std::optional<PageItemContent> contentOf(const QEMBOPageItem& item) {
  // The type decides alone. A tile of the right type gives a record even when its code is empty
  // and its counts are 0.
  if (item.type != type) return {};
  return PageItemContent{item.code, item.freeCount, item.freeRate, item.unit, item.stage};
}

// The entrance is one record for all: what a script writes there counts for the app.
template <class T> using Shared = std::shared_ptr<T>;
template <class T> static Shared<T> newShared() { return std::make_shared<T>(); }
template <auto part> static auto partOf(Shared<EntranceInfo> info) {
  auto& member = (*info).*part;
  // This form of shared_ptr points at the part but shares ownership of the whole entrance. A
  // script may keep the video part and let go of the entrance itself: the memory stays valid, and
  // what it writes to the part still lands in the one record.
  return Shared<std::remove_reference_t<decltype(member)>>(info, &member);
}
template <auto part> static void offerPart(Offer& info, Name name) {
  using Part = std::remove_cvref_t<decltype(EntranceInfo().*part)>;
  // The setter copies the given contents into the part's place and swaps no pointers. Parts that
  // scripts took earlier therefore still point into the entrance and show the new values, while
  // later changes to the given object do not reach it.
  info.Getter(name, partOf<part>).Setter(name, [](EntranceInfo& info, Shared<Part> given) { info.*part = *given; });
}
static void offerEntranceInfo() {
  Offer info =
      OFFER_MEMBERS(EntranceInfo, type, unit, level, times, timesList, entry, backType, url, selectIndex, mapIndex);
  // The url is named in the list above too, but it needs a setter of its own, so this comes after
  // the list. What a script writes passes through ownPage, and the result of that is what the
  // entrance stores.
  info.Function("New", newShared<EntranceInfo>).Setter("url", [](EntranceInfo& info, Name url) {
    info.url = ownPage(url);
  });
  offerPart<&EntranceInfo::video>(info, "video");
  offerPart<&EntranceInfo::episode>(info, "episode");
  offerPart<&EntranceInfo::challenge>(info, "challenge");
  offerPart<&EntranceInfo::indie>(info, "indie");
  using VideoEntranceInfo = EntranceInfo::Episode;
  OFFER_MEMBERS(VideoEntranceInfo, episodeCode, columnCode, videoType, videoIndex);
  using ChallengeEntranceInfo = EntranceInfo::Level;
  // A level made with New belongs to the script alone. Once it is assigned to a part of the
  // entrance it has been copied, and changing it afterwards alters nothing there.
  OFFER_MEMBERS(ChallengeEntranceInfo, unit, level).Function("New", newShared<ChallengeEntranceInfo>);
}

// The manager and the user are taken only to fit the way scripts call this. The detail depends on
// the unit alone and comes from a free function, so it is the same for each user.
static constexpr auto unitDetail = [](StageManager&, Name, int unit) { return GetUnitDetail(unit); };
static constexpr auto stageDetail = [](StageManager&, Name, int unit, int stage) {
  return GetStageDetail(unit, stage);
};
// One function serves both forms offered below: called with the user alone it returns the list,
// and wrapped by answering it passes the list to a handler.
static constexpr auto unitList = [](StageManager& stage, Name user) { return stage.GetSystemUnitList(user); };

ANNOUNCE(courseForScripts) {
  // Methods that can be offered as they stand go in the list. For an overloaded one, taking spells
  // out the parameters that select the overload, and two such entries under one name let a script
  // use either form. Entries built with answering have no handler in C++ and get one here.
  OFFER(StageManager, GetAllStageScore, UpdateStageScore, RecordUnitGamePlayInfo, GetAllUnitAvgScore, GetAllStars,
        GetUnitStars, GetGameStars, UnitIsOpen, MaxOpenUnit, UnitIsFree, StageIsFree, GetFreeUnitList, IsFinishAllUnit,
        GetCurrentTaskUnit, IsDayTaskComplete, Initialize, GetAllFreeStageScore, UpdateFreeStageScore,
        UpdateUnitMaxScore, GetAllFreeUnitAvgScore, GetConfigStars, NeedsStars, UnitAndStageIsFree,
        GetUnitConfigFreeCount, GetStageConfigFreeCount, UpdateUnitPlayCount, IsFinishAllFreeUnit)
      .OfUser("GetUnitScore", &StageManager::GetUnitScore)
      .OfUser("GetSystemUnitScore", &StageManager::GetSystemUnitScore)
      .OfUser("GetFreeUnitScore", &StageManager::GetFreeUnitScore)
      .OfUser("GetSystemStageScore", &StageManager::GetSystemStageScore)
      .OfUser("GetFreeStageScore", &StageManager::GetFreeStageScore)
      .OfUser("GetTodaySScoreCount", &StageManager::GetTodaySScoreCount)
      .OfUser("UpdateTodaySScoreCount", &StageManager::UpdateTodaySScoreCount)
      .Function("GetUnitLatestScore", taking<int>(&StageManager::GetUnitLatestScore),
                taking<Name, int, Handler<const QEMBOUnitScoreInfo&>>(&StageManager::GetUnitLatestScore))
      .Function("GetSystemUnitList", unitList, answering<std::vector<QEMBOUnitDetail>, Name>(unitList))
      .Function("GetUnitDetail", answering<QEMBOUnitDetail, Name, int>(unitDetail))
      .Function("GetStageDetail", answering<QEMBOStageDetail, Name, int, int>(stageDetail))
      .Function("GetUnitPrize",
                [](StageManager&, Name, int unit) { return UnitTaskJsonMgr::Instance()->GetUnitPrize(unit); })
      .Function("GetGameDetailInfo",
                [](StageManager&, int unit, int level) {
                  // The StageManager is only what scripts call this through. The answer comes from
                  // the game details' own manager.
                  return PrimaryGameDetailJsonMgr::Instance()->GetGameDetail(unit, level);
                })
      .Function("GetUnitConfigPrefixCode", [](StageManager&) { return std::string("QB_mobileUnit"); });
  // GetDayReportInfo is a getter in spite of its name: reading it already gives the method's
  // result, so scripts do not call it.
  OFFER(StageManager, GetCurrentTaskUnitFree, SetDayTaskStart, SetDayTaskFinish, UpdateUnLockToday,
        UpdateUnLockTodayFree, GetUnLockUnitToday, GetUnLockUnitTodayFree, GetCurrentFreeUnit, GetTodayReviewUnitTimes,
        UpdateTodayReviewUnitTimes, GetReportDetails, GetReportPoorDetail, GetReportRecommendDetail, GetReportJson,
        GetReportAdviceJson, GetReportScoreLevelJson)
      .Getter("GetDayReportInfo", &StageManager::GetDayReportInfo);
  OFFER_RECORD(QEMBOStageScoreInfo, star, scoreLevel);
  OFFER_RECORD(QEMBOUnitScoreInfo, star, scoreLevel, abilityScoreLevel)
      .Function("AddScore", &QEMBOUnitScoreInfo::AddScore);
  // These are the two methods of the struct and not stored fields, so a script reads them as
  // worked out from the present code.
  OFFER_RECORD(QEMBOStageConfigInfo, unit, stage);
  OFFER_RECORD(QEMBOStageDetail, unit);
  OFFER_RECORDS(QEMBOUnitDetail, QEMBOUnitInfo, QEMBOUnitConfigInfo, GameUnitPlayLogInfo)
  Offer::Enum<QEMBOPkgFreeType>("QEMBOPkgFreeType", "None, Forever, Count, Duration, Unknown");
  // The two forms of GetVideoProgress differ in their answers as well. With two strings the
  // handler gets a string and a number, with three it gets the number alone.
  OFFER(PageManager, GetPageItemList, EnterPageItem, GetKefuInfo, GetKefuPhone, GetFeeBackList, GetExtraPkgList,
        GetMyExtraLessionList, GetExtraPkgDetail, GetExtraLessonDetail, GetContentFreeStrategy, GetVideoUrlDecrption,
        EnterPkgItem, StudyLiveComplete, GetLiveStatus, SaveVideoProgress, SaveVideoProgressLocal,
        GetLastestVideoProgressLocal)
      .Function("GetExtraLessonMenu", taking<Menus>(&PageManager::GetExtraLessonMenu),
                taking<Name, Menus>(&PageManager::GetExtraLessonMenu))
      .Function("GetVideoProgress", taking<Name, Name, Handler<Name, int>>(&PageManager::GetVideoProgress),
                taking<Name, Name, Name, Handler<int>>(&PageManager::GetVideoProgress));
  // The three address names share one setter because they all write the same url, and likewise the
  // two content names. Setting albumUrl on an H5Page tile thus changes what H5Url gives, while
  // albumUrl itself still reads as nothing.
  Offer::Record<QEMBOPageItem>("QEMBOPageItem")
      .Getter("H5Url", addressOf<QEMBOPageItemType::H5Page>)
      .Getter("albumUrl", addressOf<QEMBOPageItemType::Album>)
      .Getter("activityUrl", addressOf<QEMBOPageItemType::Activity>)
      .Getter("gameInfo", contentOf<QEMBOPageItemType::Content>)
      .Getter("gameUnitInfo", contentOf<QEMBOPageItemType::ContentList>)
      .Setter("H5Url", setAddress)
      .Setter("albumUrl", setAddress)
      .Setter("activityUrl", setAddress)
      .Setter("gameInfo", setContent)
      .Setter("gameUnitInfo", setContent);
  Offer::Record<QEMBOEnterGameInfo>("QEMBOEnterGameInfo")
      .Function("AddCount", &QEMBOEnterGameInfo::AddCount)
      .Function("GetCount", &QEMBOEnterGameInfo::GetCount)
      .Getter("enterCountDic", [](const QEMBOEnterGameInfo& info) {
        // Built anew at each read from copies of the counts, so changes that a script makes to the
        // map do not reach the list. Use AddCount for that.
        std::map<std::string, QEMBOEnterGameCount> byCode;
        // emplace leaves an existing key alone, so the first entry of a code wins. A list of A
        // with 2, B with 1 and A with 5 gives A with 2 and B with 1.
        for (const QEMBOEnterGameCount& count : info.enterCountList) byCode.emplace(count.code, count);
        return byCode;
      });
  OFFER_RECORDS(QEMBOKeFuInfo, QEMBOPageExtraMenu, QEMBOExtraPkgDetail, QEMBOExtraLessonDetail, QEMBOLiveStatus)
  Offer::Record<QEMBOExtraPkgItem>("QEMBOExtraPkgItem").Function("CompareTo", &QEMBOExtraPkgItem::CompareTo);
  Offer::Enum<EntranceType>("EntranceType");
  offerEntranceInfo();
  // GetEntranceInfo hands out the shared record itself through SharedInfo, not a copy. This is
  // what lets the setters above act on the app's entrance.
  OFFER(EntranceManager, Init, IsEntrance, EnterEntrancePanel, ExitEntrancePanel, ResetToNormalEntrance,
        CheckTimesUsedUp, AddPlayTimes, GetEntryCode)
      .Function("GetEntranceInfo", &EntranceManager::SharedInfo);
  OFFER(PKManager, GetWinRepeated, UpdateWinRepeated, LoadPkRemoveGames, LoadDefPKList, GetBackPanel, SetBackPanel);
  OFFER(RankManager, GetCountryRank, GetCityRank, GetSeasonRank, GetSeasonTop, GetCityTop, Like, GetSeasonGift,
        GetSelfPreSeasonRank, NeedShowSeasonPopUp, SetSeasonPopUpShow, GetSeasonPopUpShow, GetIndieLastRankInfo,
        GetPreSeasonTopThree);
  OFFER_RECORD(QEMBORankUserInfo, head, photoFrame);
  OFFER_RECORD(QEMBOSelfUserInfo, head, photoFrame);
  OFFER_RECORD(QEMBOGiftUserInfo, head, photoFrame);
  OFFER_RECORDS(QEMBOPKGameInfo, QEMBOSeasonInfo, QEMBOGiftMonthInfo, QEMBOGainGiftInfo, SeasonPopUpFlag)
  OFFER(SignManager, GetSignList, Sign);
  OFFER_RECORDS(QEMBOSignInfo)
}

}  // namespace app
