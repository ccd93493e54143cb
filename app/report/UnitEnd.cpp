#include "app/report/UnitEnd.h"

#include <map>

#include "app/account/AccountManager.h"
#include "app/account/AuthManager.h"
#include "app/content/StageManager.h"
#include "app/core/Announce.h"
#include "app/data/DataMgr.h"
#include "app/gameshell/GameRooms.h"
#include "app/net/ID.h"
#include "app/report/QRMgr.h"
#include "app/report/UnitReport.h"
#include "app/ui/PanelMgr.h"
#include "app/ui/UIManager.h"

namespace app {

static std::map<int, int> unseenCoins;  // by unit

int UnitEnd::TakeCoins(int unit) { return std::exchange(unseenCoins[unit], 0); }

static void payCoins(int unit, bool isFree) {
  const int coins = unitCoins(isFree ? QB::Stage->GetFreeUnitScore(unit) : QB::Stage->GetUnitLatestScore(unit));
  unseenCoins[unit] = coins;
  QB::Account->AddUserCoins(ID::usrId, coins, "通关奖励", {});
}

// It was the last one for today.
static bool endsTheDay(int unit) {
  const int last = userIsMember() ? QB::Account->GetUserInfo().currentUnit() : QB::Stage->GetCurrentFreeUnit();
  return unit == last && QB::Stage->IsDayTaskComplete(ID::usrId);
}

static void tellParents(int unit, bool isFree) {
  const QEMBOUserInfo& user = QB::Account->GetUserInfo();
  DataMgr::Instance()->SetOpenId(user.wechatId);
  if (user.isBindWechat == "Y") QRMgr::SendReport(unit, reportOf(unit, isFree, true), QRMgr::ByItself);
}

static void unitIsOver(int unit, bool isFree) {
  QB::Stage->DrawReport(unit, isFree);
  payCoins(unit, isFree);
}

static std::pair<UIPanelType, Args> afterUnit(int unit, bool isFree, bool onlyScore) {
  if (endsTheDay(unit)) tellParents(unit, isFree);
  const bool isOffered = !membership().isPayOrder() && DataMgr::Instance()->ChannelConfig().IsPopupDisplay() &&
                         UIManager::Instance()->Has(UIPanelType::GuideOrder);
  return {isOffered ? UIPanelType::GuideOrder : UIPanelType::Report,
          {ReportPanel::Param{unit, isFree, true, onlyScore}}};
}

// A member's road may begin far below what it has tried as a guest: the units beyond it come last. What a member has
// learnt is still there to read once the membership has ended. Who never was one has its trial, not a road.
void UnitEnd::OpenLatestReport() {
  constexpr int all = StageManager::MAX_UNIT;
  const auto opens = [](bool isFree, int reached) {
    for (int back = 0; back < all; ++back) {
      const int unit = (reached - back + all - 1) % all + 1;
      const QEMBOUnitScoreInfo scores = isFree ? QB::Stage->GetFreeUnitScore(unit) : QB::Stage->GetUnitScore(unit);
      if (scores.abilityScore.empty()) continue;
      PanelMgr::OpenUnitReport(unit, isFree);
      return true;
    }
    return false;
  };
  const bool isMember = userIsMember(), hasRoad = isMember || QB::Account->GetUserInfo().grade > 0;
  if ((hasRoad && opens(false, QB::Stage->GetCurrentTaskUnit())) || (!isMember && opens(true, all))) return;
  PanelMgr::Open(UIPanelType::QBReportPop);
}

ANNOUNCE(reports) {
  GameRooms::unitIsOver = unitIsOver;
  GameRooms::afterUnit = afterUnit;
  PanelMgr::OpenUnitReport = [](int unit, bool isFree) {
    UIManager::Instance()->PushPanel(UIPanelType::Report, false, {ReportPanel::Param::Create(unit, isFree)});
  };
}

}  // namespace app
