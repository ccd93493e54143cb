// What the tower's pages hand each other.
#pragma once
#include "app/activity/PageParts.h"
#include "app/data/CacheManager.h"
#include "app/tower/DayDayUpManager.h"
#include "app/ui/Stars.h"
#include "engine/tween.h"

namespace app {

struct DayUpOutcome {  // of the last play; the host leaves it in the run's cache for the page beneath
  enum Kind { Lost, Won, Quit } kind = Quit;
  int score = 0;
  void Leave() const {
    QB::Cache->SetInt("DayUpGameSuccess", kind);
    QB::Cache->SetInt("DayUpGameScore", score);
  }
  static DayUpOutcome Last() {
    return {Kind(QB::Cache->GetInt("DayUpGameSuccess")), QB::Cache->GetInt("DayUpGameScore")};
  }
};

struct DayUpGameParam {
  int unit = 1, level = 1;
  float dayUpGameTime = 0;  // seconds
  int restartCoinCost = 0, challangeFloor = 1;
  bool isScoreRestart = false;  // a floor that is passed already
};

struct DayUpWinParam {
  int score = 0;
  int Coins() const { return score / 10 * 10; }
};

struct DayUpTipsParam {  // the first flag that is set chooses the form
  bool isTimesOut = false, isCoinNotEnough = false, isCoinNotEnoughPop = false;
  DayDayUpPanelConfig panelConfig;
};

struct DayUpScoreParam {
  std::vector<DayDayUpScoreInfo> scoreInfoList;
  DayDayUpConfig dayUpConfig;
  DayDayUpPanelConfig panelConfig;
};

// A play that is refused although the child has the coins for it: the service is out of order.
inline bool canPay(int coins) { return QB::Account->GetUserInfo().coinsNum >= coins; }
inline void tellNotNow() { PanelMgr::OpenPopUp("现在还不能开始，请再试一次"); }

inline std::string floorName(int floor) { return "第" + std::to_string(floor) + "层"; }

struct QEMBOTaskInfo;
// Claims the task's coins and shows them. `isInPlace`: instead of the page that is on top.
void GainCoins(const QEMBOTaskInfo& task, bool isInPlace);

}  // namespace app
