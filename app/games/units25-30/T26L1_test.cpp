/*
 * Plays the lesson by watching: during the show the player notes each planet the saucer rests
 * above, then taps them in that order. The route is kept in the child's memory between answers.
 * The test taps a planet of the trail, which is no error, and then misses twice to see the route
 * again.
 */
#include <utility>

#include "app/gameshell/Child.h"
#include "engine/lists.h"

namespace app {

static Ref<Node> planetUnderSaucer(Child& child) {
  const Vec saucer = child.node("feidie").position;
  // A single middle offset stands in for the eight of the game, which all lie within 40 units of
  // it.
  for (const Ref<Node>& planet : Child::shown(child.node("stars")))
    if (squaredLength(planet->position + Vec{-18, 75} - saucer) < 40 * 40) return planet;
  return {};
}

PLAYER(T26L1) {
  auto& route = child.memory<Child::Nodes>();
  Vec before;
  child.waitUntil([&] {
    const Vec now = child.node("feidie").position;
    // Less than 5 units since the last look counts as resting, so planets merely flown over are
    // seldom noted.
    const bool rests = squaredLength(now - std::exchange(before, now)) < 25;
    const Ref<Node> planet = planetUnderSaucer(child);
    // `rivlo` shows after a finished round, so the old route is dropped before the next one is
    // shown.
    if (child.see("rivlo")) route.clear();
    else if (child.reads("仔细看") && rests && planet && !std::ranges::count(route, planet)) route.push_back(planet);
    return !child.open().empty();
  });
  child.wait(0.5);
  // The saucer waits above the last planet reached, and the one noted after it is the next to tap.
  const size_t next = size_t(indexIn(route, planetUnderSaucer(child))) + 1;
  child.press(*(child.rightly() ? route.at(next) : route.back()));
}

TEST(T26L1, IgnoresAPlanetOfTheTrailAndBeginsAnewAfterAMiss) {
  GamePlayer play("T26L1");
  Child child(play);
  child.answer(true);
  child.choices();
  const Ref<Node> first = child.memory<Child::Nodes>().front();
  child.press(*first);
  child.choices();
  EXPECT_EQ(play.game->errorCount, 0);
  child.answer(false);
  child.choices();
  EXPECT_EQ(play.game->errorCount, 1);
  EXPECT_EQ(planetUnderSaucer(child), first);
  EXPECT_TRUE(play.game->node("luxian").children().empty());
  EXPECT_FALSE(child.reads("仔细看"));
  child.answer(false);
  EXPECT_TRUE(play.until(5, [&] { return child.reads("仔细看"); })) << "who has forgotten the way is shown it again";
}

}  // namespace app
