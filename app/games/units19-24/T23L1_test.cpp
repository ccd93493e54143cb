/*
 * Picks the young fish whose picture equals the mother's visible one, and times how a battle ends
 * after each outcome.
 */
#include "app/games/units19-24/Stopwatch_test.h"
#include "app/gameshell/Child.h"

namespace app {

PLAYER(T23L1) {
  child.pick([&](Node& fish) {
    const Node& mother = fish.parent()->parent()->child("mother");
    return Child::picture(fish) == Child::picture(*Child::shown(mother).at(0));
  });
}

TEST(T23L1, ABattleEndsWhenTheFishHaveSwum) {
  expectBattleEnds("T23L1", true, 7.5);
  expectBattleEnds("T23L1", false, 3.5);
}

}  // namespace app
