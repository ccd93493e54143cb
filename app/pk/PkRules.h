// What a battle costs and what it brings, for all pages that start or end one.
#pragma once
#include "engine/handler.h"

namespace app {
using namespace eng;

struct PkRules {
  // ---- who may play. Each counts the match when it says yes. ----
  static bool TakeFreeMatch();      // paid members always; others once a day, twice during the trial
  static bool TakeEntranceMatch();  // the app was opened from outside for battles
  static void OfferMembership();

  // ---- the brain value ----
  enum class End { Won, Lost, Left };
  static int BrainChange(End end, int streak, bool isMember);  // the streak includes this match
  // Reports the match and books its change. It goes on when the page that asked is gone.
  static void Book(End end, Handler<int /*change*/> booked);
  static void BookBrain(int change, Handler<bool> booked);
  static bool HasReported();  // otherwise the service is away, and hears of the match later

  // Counts a finished match; the fifth of a day earns points, once. `rewarded` comes when they were given.
  static void CountForDailyReward(Handler<> rewarded);
};

}  // namespace app
