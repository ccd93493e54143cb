/*
 * Decides whether a match may start, what its end does to the brain value, and how a tool is
 * spent. A counted match leaves a mark in the device's preferences, kept per user; while it
 * stands, the next start is granted without another count, and Book clears it. Book first moves
 * the streak, then derives the change from it, and hands both to their managers.
 */
#include "app/pk/PkRules.h"

#include <algorithm>

#include "app/account/AccountManager.h"
#include "app/account/AuthManager.h"
#include "app/content/EntranceManager.h"
#include "app/data/FreePlay.h"
#include "app/data/SettingManager.h"
#include "app/net/ID.h"
#include "app/net/LogPnlName.h"
#include "app/net/Outbox.h"
#include "app/net/OwnService.h"
#include "app/net/WebMgr.h"
#include "app/net/records/Props.h"
#include "app/pk/PKManager.h"
#include "app/pk/PkMatch.h"
#include "app/ui/PanelMgr.h"
#include "engine/files.h"
#include "service/Streak.h"

namespace app {

// ---- who may play ----

static std::string debt() { return ID::usrId + "OwedBattle"; }
bool PkRules::IsOwed() { return Preferences::truth(debt()); }
void PkRules::Owe() {
  FreePlay::Await(FreePlay::battle, {});  // the free one is not spent on it, too
  Preferences::set(debt(), true);
}

bool PkRules::TakeFreeMatch() {
  // Neither case counts anything: a paid member has no daily allowance to use up, and an owed
  // match was counted before.
  if (membership().isPayOrder() || IsOwed()) return true;
  const int allowance = membership().MaxOrderType() == QEMBOVipType::Experience ? 2 : 1;
  if (!QB::Setting->GetDayFreePlay(SettingKey::TodayPKCount, allowance)) return false;
  // Count and mark belong in the same handler: a count without the mark would cost the child the
  // free match if it broke off.
  FreePlay::Await(FreePlay::battle, [] {
    QB::Setting->SetDayFreePlay(SettingKey::TodayPKCount);
    Owe();
  });
  return true;
}

bool PkRules::TakeEntranceMatch() {
  if (IsOwed()) return true;
  // Members pass the limit, but their matches are counted below all the same.
  if (!userIsMember() && QB::Entrance->CheckTimesUsedUp()) return false;
  QB::Entrance->AddPlayTimes();
  Owe();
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
  // Others reach their limit of 50 at a streak of 6, members theirs of 100 at 16.
  if (end == End::Won) return std::min(forAWin + forEachWinInARow * streak, isMember ? mostForMembers : mostForOthers);
  // A losing streak is negative, so it deepens the loss: -13 gives -49, and -14 gives -52, which
  // is held at -50 unless the child left.
  const int loss = forALoss + forEachLossInARow * streak;
  return end == End::Left ? loss : std::max(loss, worstLoss);
}

// The device has known the streak since the login.
int PkRules::Book(End end) {
  // A match left before it began stays owed.
  if (PkMatch::Instance()->HasBegun()) Preferences::remove(debt());
  PkDataMgr& figures = *PkDataMgr::Instance();
  const bool isWon = end == End::Won;
  const int before = figures.GetWinningStreakCache();
  // The cache takes a difference, not a new value, hence the subtraction; the result already
  // includes this match.
  const int streak = figures.AddWinningStreakCache(streakAfter(before, isWon) - before);
  const int due = BrainChange(end, streak, userIsMember());
  // With 30 points in hand, a due change of -52 becomes -30.
  const int change = std::max(due, -QB::Account->GetUserInfo().brainScore);  // nobody loses more than there is
  QB::PK->UpdateWinRepeated(ID::usrId, isWon, {});
  QB::Account->UpdateUserBrain(ID::usrId, change, {});
  return change;
}

bool PkRules::HasReported() { return Outbox::Waiting(WebMgr::PkOver).empty(); }

struct UseToolRequest : UF_PropUseRequest {
  int brainChange = 0, brainScore = 0;  // that follow from it
  void fields(FieldList& list) {
    UF_PropUseRequest::fields(list);
    OwnService::Add(list, "brainChange, brainScore", {brainChange, brainScore});
  }
};
void PkRules::UseTool(const std::string& code, int change, Handler<bool> used) {
  UseToolRequest request;
  request.userId = ID::usrId;
  request.propCode = code;
  request.brainChange = change;
  // The total is worked out before sending, so the service can store it together with the use of
  // the tool.
  request.brainScore = QB::Account->GetUserInfo().brainScore + change;
  constexpr Endpoint<UseToolRequest, UF_PropUseResponse> useTool{WebMgr::PropUse.server, WebMgr::PropUse.path};
  useTool(request, [=](const UF_PropUseResponse& reply) {
    // Another user may have logged in while the request was out; that user's score must not
    // change, though the caller still hears how the request went.
    const bool isUsed = !reply.code && request.userId == ID::usrId;
    if (isUsed && OwnService::IsHere()) QB::Account->SetUserBrain(request.brainScore);
    else if (isUsed) QB::Account->UpdateUserBrain(ID::usrId, change, {});  // by a request of its own
    used(!reply.code);
  });
}

}  // namespace app
