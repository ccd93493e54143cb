// What a battle costs and what it brings, for all pages that start or end one.
#pragma once
#include <string>

#include "engine/handler.h"

namespace app {
using namespace eng;

struct PkRules {
  // ---- who may play. Each counts the match when it says yes. ----
  static bool TakeFreeMatch();      // paid members always; others once a day, twice during the trial
  static bool TakeEntranceMatch();  // the app was opened from outside for battles
  static void OfferMembership();
  // A match that was paid for, or was the free one of the day, is owed until it has ended: the app may close before, or
  // break it off for a rest. The next one is that match, and costs nothing.
  static bool IsOwed();
  static void Owe();

  // ---- the brain value ----
  enum class End { Won, Lost, Left };
  static int BrainChange(End end, int streak, bool isMember);  // the streak includes this match
  // Books the match when it ends, with what it changes, in one step: no page needs to be seen, and no answer to come.
  static int Book(End end);   // returns the change
  static bool HasReported();  // otherwise the service is away, and hears of the match later
  // The tool is used up and changes the brain value in one step.
  static void UseTool(const std::string& code, int change, Handler<bool> used);
};

}  // namespace app
