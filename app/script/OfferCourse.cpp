// For scripts: the course, the front page, entrances, battles, ranks and the weekly check-in.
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
              avgScore, abilityScore)
SCRIPT_RECORD(QEMBOStageDetail, grade, stage, scoreType, name, bgABName, isMask, isLock, isFree, scoreInfo)
SCRIPT_RECORD(QEMBOUnitDetail, unit, title, bgABName, introduce, abilityDescs, stages, unitScoreInfo, prizeList)
SCRIPT_RECORD(GameUnitPlayLogInfo, logType, gameCode, unitCode, entryGameTime, extra, duration, level, pass, score)
SCRIPT_RECORD(QEMBOPageItem, type, name, image, url, code, unit, stage, freeCount, freeRate, targetPanel, panelParam)
SCRIPT_RECORD(QEMBOQuestionInfo, order, question, answer)
SCRIPT_RECORD(QEMBOKeFuInfo, gzhName, phone, qq, wx, reportPhone, questionImgUrl, questions)
SCRIPT_RECORD(EntranceInfo::Level, unit, level)
SCRIPT_RECORD(EntranceInfo, type, unit, level, times, timesList, entry, backType, url, selectIndex, challenge, indie)
SCRIPT_RECORD(QEMBOSignInfo, date, coin, state, gainCoin)

ANNOUNCE(courseForScripts) {
  OFFER(StageManager, GetAllStageScore, UpdateStageScore, RecordUnitGamePlayInfo, GetSystemStageScore, GetUnitScore,
        GetSystemUnitScore, GetAllUnitAvgScore, GetAllStars, GetUnitStars, GetGameStars, UnitIsOpen, MaxOpenUnit,
        UnitIsFree, StageIsFree, GetSystemUnitList, GetFreeUnitList, IsFinishAllUnit, GetCurrentTaskUnit,
        IsDayTaskComplete);
  OFFER(PageManager, GetPageItemList, EnterPageItem, GetKefuInfo, GetKefuPhone);
  Offer::Enum<EntranceType>("EntranceType");
  OFFER(EntranceManager, IsEntrance, GetEntranceInfo, ExitEntrancePanel, ResetToNormalEntrance, CheckTimesUsedUp,
        AddPlayTimes, GetEntryCode);
  OFFER(PKManager, GetWinRepeated, UpdateWinRepeated, LoadPkRemoveGames, LoadDefPKList, GetBackPanel, SetBackPanel);
  OFFER(RankManager, GetCountryRank, GetCityRank, GetSeasonRank, GetSeasonTop, GetCityTop, Like, GetSeasonGift,
        GetSelfPreSeasonRank, NeedShowSeasonPopUp, SetSeasonPopUpShow, GetPreSeasonTopThree);
  OFFER(SignManager, GetSignList, Sign);
}

}  // namespace app
