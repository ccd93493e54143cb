// For scripts: the course, the front page, extra lessons, entrances, battles, ranks and the weekly check-in.
#include "app/content/EntranceManager.h"
#include "app/content/PageManager.h"
#include "app/content/StageManager.h"
#include "app/pk/PKManager.h"
#include "app/pk/RankManager.h"
#include "app/script/Offer.h"
#include "app/script/ScriptRecords.h"
#include "app/share/SignManager.h"

namespace app {

SCRIPT_RECORD(QEMBOUnitScoreInfo, unit, totalTime, avgTime, correctCount, errorCount, correctPercent, totalScore,
              avgScore, levels, abilityScore)
SCRIPT_RECORD(QEMBOStageDetail, grade, stage, scoreType, name, bgABName, isMask, isLock, isFree, scoreInfo)
SCRIPT_RECORD(QEMBOUnitDetail, unit, title, bgABName, introduce, abilityDescs, stages, unitScoreInfo, prizeList)
SCRIPT_RECORD(GameUnitPlayLogInfo, logType, gameCode, unitCode, entryGameTime, extra, duration, level, pass, score)
SCRIPT_RECORD(QEMBOPageItem, type, name, image, url, code, unit, stage, freeCount, freeRate, targetPanel, panelParam)
SCRIPT_RECORD(QEMBOQuestionInfo, order, question, answer)
SCRIPT_RECORD(QEMBOKeFuInfo, gzhName, phone, qq, wx, reportPhone, questionImgUrl, questions)
SCRIPT_RECORD(QEMBOReportResDetail, name, url, id, typeEnum)
SCRIPT_RECORD(QEMBOPageExtraMenu, name, normalImage, selectedImage, code, subType)
SCRIPT_RECORD(QEMBOExtraPkgItem, subType, name, image, pkgCode, description, reviewImages, isFree, tags, flagType,
              liveTime, liveDuration, abilities, reason, perceptual, acharacter, feeling, habit, move)
SCRIPT_RECORD(QEMBOExtraPkgDetail, name, image, image0, image1, image2, image3, code, desc, freeType, freeCount,
              freeDuration, tags, reviewImages, contentList, reason, perceptual, acharacter, feeling, habit, move)
SCRIPT_RECORD(EntranceInfo::Episode, episodeCode, columnCode, videoType, videoIndex)
SCRIPT_RECORD(EntranceInfo::Level, unit, level)
SCRIPT_RECORD(EntranceInfo, type, unit, level, times, timesList, entry, backType, url, selectIndex, video, episode,
              challenge, indie)
SCRIPT_RECORD(QEMBOSignInfo, date, coin, state, gainCoin)

using Name = const std::string&;

// Of two operations with one name, scripts get the one that asks the server.
static constexpr void (StageManager::*latestScore)(Name, int, Handler<const QEMBOUnitScoreInfo&>) =
    &StageManager::GetUnitLatestScore;
static constexpr void (PageManager::*extraMenu)(Name, Handler<const PageManager::ExtraMenus&>) =
    &PageManager::GetExtraLessonMenu;
static constexpr void (PageManager::*videoProgress)(Name, Name, Handler<Name, int>) = &PageManager::GetVideoProgress;

ANNOUNCE(courseForScripts) {
  OFFER(StageManager, GetAllStageScore, UpdateStageScore, RecordUnitGamePlayInfo, GetSystemStageScore, GetUnitScore,
        GetSystemUnitScore, GetAllUnitAvgScore, GetAllStars, GetUnitStars, GetGameStars, UnitIsOpen, MaxOpenUnit,
        UnitIsFree, StageIsFree, GetSystemUnitList, GetFreeUnitList, IsFinishAllUnit, GetCurrentTaskUnit,
        IsDayTaskComplete, Initialize, GetAllFreeStageScore, UpdateFreeStageScore, GetFreeStageScore, GetFreeUnitScore,
        UpdateUnitMaxScore, GetAllFreeUnitAvgScore, GetConfigStars, NeedsStars, UnitAndStageIsFree,
        GetUnitConfigFreeCount, GetStageConfigFreeCount, UpdateUnitPlayCount, IsFinishAllFreeUnit)
      .Function("GetUnitLatestScore", latestScore);
  OFFER(StageManager, GetCurrentTaskUnitFree, SetDayTaskStart, SetDayTaskFinish, UpdateUnLockToday,
        UpdateUnLockTodayFree, GetUnLockUnitToday, GetUnLockUnitTodayFree, GetCurrentFreeUnit, GetTodaySScoreCount,
        UpdateTodaySScoreCount, GetTodayReviewUnitTimes, UpdateTodayReviewUnitTimes, GetReportDetails, GetDayReportInfo,
        GetReportPoorDetail, GetReportRecommendDetail, GetReportJson, GetReportAdviceJson, GetReportScoreLevelJson);
  Offer::Enum<QEMBOPkgFreeType>("QEMBOPkgFreeType", "None, Forever, Count, Duration, Unknown");
  OFFER(PageManager, GetPageItemList, EnterPageItem, GetKefuInfo, GetKefuPhone, GetFeeBackList, GetExtraPkgList,
        GetMyExtraLessionList, GetExtraPkgDetail, GetExtraLessonDetail, GetContentFreeStrategy, GetVideoUrlDecrption,
        EnterPkgItem, StudyLiveComplete, GetLiveStatus, SaveVideoProgress, SaveVideoProgressLocal,
        GetLastestVideoProgressLocal)
      .Function("GetExtraLessonMenu", extraMenu)
      .Function("GetVideoProgress", videoProgress);
  Offer::Enum<EntranceType>("EntranceType");
  OFFER(EntranceManager, IsEntrance, GetEntranceInfo, EnterEntrancePanel, ExitEntrancePanel, ResetToNormalEntrance,
        CheckTimesUsedUp, AddPlayTimes, GetEntryCode);
  OFFER(PKManager, GetWinRepeated, UpdateWinRepeated, LoadPkRemoveGames, LoadDefPKList, GetBackPanel, SetBackPanel);
  OFFER(RankManager, GetCountryRank, GetCityRank, GetSeasonRank, GetSeasonTop, GetCityTop, Like, GetSeasonGift,
        GetSelfPreSeasonRank, NeedShowSeasonPopUp, SetSeasonPopUpShow, GetSeasonPopUpShow, GetIndieLastRankInfo,
        GetPreSeasonTopThree);
  OFFER(SignManager, GetSignList, Sign);
}

}  // namespace app
