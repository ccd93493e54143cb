// For scripts: tasks, the lottery, the map's pop-ups, the tower, and the curtain between two of their pages.
#include "app/activity/LotteryManager.h"
#include "app/activity/PopUpManager.h"
#include "app/activity/QBExpCutToBlockPanel.h"
#include "app/activity/TaskManager.h"
#include "app/script/Offer.h"
#include "app/tower/DayDayUpManager.h"
#include "app/ui/UIManager.h"

namespace app {

// Opens the activity managers to scripts and says which fields of their records scripts see. Most
// calls go straight from a script to a method of the manager named in the list. Two take a detour
// through local functions: a task to be rewarded is rebuilt from the script's loose table before
// TaskManager gets it, and the curtain is pushed as a panel that carries two handlers. Nothing is
// kept here between calls, so all state lies with the managers.
SCRIPT_RECORD(TurntableItem, type, code, num)
SCRIPT_RECORD(TurntableConfigInfo, TurntableItemList, bgUrl, cost, actionCode)
SCRIPT_RECORD(TurntableResultInfo, selectIndex, awardType, awardName, awardNum, awardCode, isDrawn)
SCRIPT_RECORD(GiftBagConfigInfo, redirectUrl, giftBagImageUrl, confirmBtnImageUrl, cancleBtnImageUrl)
SCRIPT_RECORD(DayDayUpConfig, targetPass, targetProgress, progress, difficultyRank, unit, level, gameCode, gameTarget,
              name, gameABImg, userGoldCount, reStartCostGold, startCostGold, freeDayCount, freeMaxCount, timeLimit)
SCRIPT_RECORD(DayDayUpUserInfo, userCoins, integralCoin, canChallenge)
SCRIPT_RECORD(DayDayUpScoreInfo, contentCode, progress, score)
SCRIPT_RECORD(DayDayUpGift, name, imageUrl, userName, phone, address, status, keepsake)
SCRIPT_RECORD(DayUpNoticeConfig, noticeList, isShowNotice)
SCRIPT_RECORD(DayDayUpPanelConfig, awardPanelImg, rulePanelImg, orderUserPopType, freeUserPopType, noticeConfig,
              showBtnList)

// A task comes in the form of the page or in that of the lists, which alone has a `coinStrategy`.
static void getTaskReward(TaskManager& tasks, const std::string& userId, const Value& task, Handler<bool> complete) {
  // Only these four fields are carried over. Anything else in the script's table is dropped, and
  // the other fields of the record keep their defaults.
  QEMBOTaskInfo claimed;
  claimed.code = task["code"].text();
  claimed.type = task["type"].text();
  claimed.name = task["name"].text();
  // The inner lookup chooses the key and the outer one reads it. A task with description "Read"
  // and coinStrategy "5" gives "5", and so does one that has only a description of "5".
  claimed.coinStrategy = task[task["coinStrategy"] ? "coinStrategy" : "description"].text();
  tasks.GetTaskReward(userId, claimed, complete);
}

// Returns nothing to the script, which hears from the curtain only through the two handlers packed
// into the panel's parameter.
static void drawCurtain(Handler<> onFullScreen, Handler<> onComplete) {
  UIManager::Instance()->PushPanel(UIPanelType::QBExpCutToBlock, false,
                                   {QBExpCutToBlockPanel::Param::Create(onFullScreen, onComplete)});
}

ANNOUNCE(activitiesForScripts) {
  // GetTaskReward stands outside the list because scripts pass a plain table there, which
  // getTaskReward has to turn into a QEMBOTaskInfo.
  OFFER(TaskManager, IsDayTaskComplete, GetCurrentTaskUnitFree, GetCurrentTaskUnit, SetDayTaskStart, SetDayTaskFinish,
        CheckOnLineReward, IsOnLineRewardGained, SetOnLineRewardGained, GetAllTaskData, GetMainTasks, GetDailyTasks,
        GetTaskInfo)
      .Function("GetTaskReward", getTaskReward);
  OFFER(LotteryManager, GetTurntableResult, GetTurntableConfigInfo, GetRandomHead, GetGitBagConfigInfo);
  OFFER(PopUpManager, Initialize, IsNeedShowPopUp, ShowPopUp);
  OFFER(DayDayUpManager, GetDayDayUpGameConfig, GetDayDayUpStart, GetDayDayUpEnd, GetDayDayUpRestart,
        GetDayDayUpPanelConfig, GetDayDayUpPassGameScore, DayDayUpFloorRestart, DayDayUpEndFloorRestart, GetLatestGift);
  // Each name is paired with its value by hand, so a status added to the enum reaches scripts only
  // once it has a line here.
  Offer("GiftStatus")
      .Constant("None", GiftStatus::None)
      .Constant("NoAddress", GiftStatus::NoAddress)
      .Constant("WaitingSend", GiftStatus::WaitingSend)
      .Constant("Sended", GiftStatus::Sended)
      .Constant("Received", GiftStatus::Received);
  OFFER_RECORDS(TurntableConfigInfo, TurntableResultInfo, GiftBagConfigInfo, DayDayUpGift, QEMBOPopUpInfo)
  Offer("QBExpCutToBlockPanel").Function("Open", drawCurtain);
}

}  // namespace app
