#include "app/pk/PkRules.h"

#include <algorithm>

#include "app/account/AccountManager.h"
#include "app/account/AuthManager.h"
#include "app/account/IntegralData.h"
#include "app/content/EntranceManager.h"
#include "app/data/FreePlay.h"
#include "app/data/SettingManager.h"
#include "app/net/ID.h"
#include "app/net/LogPnlName.h"
#include "app/net/Outbox.h"
#include "app/net/WebMgr.h"
#include "app/net/records/Users.h"
#include "app/pk/PKManager.h"
#include "app/ui/PanelMgr.h"

namespace app {

// ---- who may play ----

bool PkRules::TakeFreeMatch() {
  if (membership().isPayOrder()) return true;
  const int allowance = membership().MaxOrderType() == QEMBOVipType::Experience ? 2 : 1;
  if (!QB::Setting->GetDayFreePlay(SettingKey::TodayPKCount, allowance)) return false;
  FreePlay::Await(FreePlay::battle, [] { QB::Setting->SetDayFreePlay(SettingKey::TodayPKCount); });
  return true;
}

bool PkRules::TakeEntranceMatch() {
  if (!userIsMember() && QB::Entrance->CheckTimesUsedUp()) return false;
  QB::Entrance->AddPlayTimes();
  return true;
}

void PkRules::OfferMembership() {
  if (!QB::Entrance->IsEntrance()) FreePlay::UsedUp(1);
  PanelMgr::OpenOrderPanel(LogPnlName::order_source_pk, "order_PK", false, {});
}

// ---- the brain value ----

int PkRules::BrainChange(End end, int streak, bool isMember) {
  constexpr int forAWin = 20, forEachWinInARow = 5, mostForMembers = 100, mostForOthers = 50;
  constexpr int forALoss = -10, forEachLossInARow = 3, worstLoss = -50;
  if (end == End::Won) return std::min(forAWin + forEachWinInARow * streak, isMember ? mostForMembers : mostForOthers);
  const int loss = forALoss + forEachLossInARow * streak;
  return end == End::Left ? loss : std::max(loss, worstLoss);
}

void PkRules::Book(End end, Handler<int> booked) {
  const Handler<> streakIsKnown = [=] {
    const int due = BrainChange(end, PkDataMgr::Instance()->GetWinningStreakCache(), userIsMember());
    const int change = std::max(due, -QB::Account->GetUserInfo().brainScore);  // nobody loses more than there is
    BookBrain(change, [=](bool) { booked(change); });
  };
  QB::PK->UpdateWinRepeated(ID::usrId, end == End::Won,
                            [=] { PkDataMgr::Instance()->GetWinningStreakWeb(streakIsKnown); });
}

void PkRules::BookBrain(int change, Handler<bool> booked) {
  QB::Account->UpdateUserBrain(ID::usrId, change, booked);
  PkDataMgr::Instance()->SetBrainScore(QB::Account->GetUserInfo().brainScore);  // the next rival is chosen by it
}

bool PkRules::HasReported() { return Outbox::Waiting(WebMgr::UpdateBrain).empty(); }

// ---- five in a day ----

static void giveDailyReward(Handler<> rewarded) {
  constexpr int points = 3;
  QB::Account->AddUserCoinOrIntegral(ID::usrId, IntegralData::INTEGRAL_PK5, "今日对战达到5次", [=](bool isGiven) {
    if (!isGiven) return;  // the next match asks again
    PKDataCache::Instance()->SetPKRewardToday(points, {});
    rewarded();
  });
}

void PkRules::CountForDailyReward(Handler<> rewarded) {
  constexpr int matchesNeeded = 5;
  PKDataCache::Instance()->GetPKRewardToday([=](int reward) {
    if (reward > 0) return;
    PKDataCache::Instance()->AddPKCountToday([=](int count) {
      if (count >= matchesNeeded) giveDailyReward(rewarded);
    });
  });
}

}  // namespace app
