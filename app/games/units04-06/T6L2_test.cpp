/*
 * Plays T6L2 with a scripted child that compares the open road ends under the ring with the ends
 * each piece joins, then checks where the car stops and when the hint comes.
 */
#include "app/gameshell/Child.h"

namespace app {

PLAYER(T6L2) {
  // Indexed by a card's place in `pieces`, so the order has to stay that of Piece, from LeftUp to
  // Hor.
  static const std::set<std::string> joins[] = {{"left", "up"},    {"left", "down"}, {"right", "up"},
                                                {"right", "down"}, {"up", "down"},   {"left", "right"}};
  child.pick([&](Node& card) {
    std::set<std::string> ends;
    for (Node* tile : child.node("map").children())
      if (squaredLength(child.placeOf(*tile) - child.placeOf(child.node("ring"))) < 1)
        for (const Ref<Node>& end : child.shown(tile->child("ends"))) ends.insert(end->name());
    return joins[child.kindOf(card, "pieces")] == ends;
  });
}

TEST(T6L2, StopsRightBeforeEachGapWhereExactlyOnePieceFits) {
  for (uint64_t seed = 1; seed <= 6; ++seed) {
    GamePlayer play("T6L2", {.seed = seed});
    Child child(play);
    for (int gap = 0; gap < 1 + 2 + 3; ++gap) {
      child.choices();
      const float away = distanceBetween(child.placeOf(child.node("car")), child.placeOf(child.node("ring")));
      // With cells of 150, the last waypoint of a straight cell leaves the car about 123 from the
      // next centre, that of a corner about 116.
      EXPECT_NEAR(away, 125, 25);
      child.answer(true);
    }
    ASSERT_TRUE(play.until(30, [&] { return play.over(); }));
    EXPECT_EQ(play.game->errorCount, 0);
  }
}

TEST(T6L2, TheTimeUntilAHintRunsOnWhileTheCarDrives) {
  constexpr double untilHint = 11, begins = 8, aMoment = 0.1;  // seconds
  for (uint64_t seed = 1; seed <= 6; ++seed) {
    GamePlayer play("T6L2", {.pkIndex = 1, .seed = seed});
    Child child(play);
    const double due = Time::now + begins + untilHint;
    child.choices();
    const double stands = Time::now;
    ASSERT_TRUE(play.until(untilHint, [&] { return play.heard("T6L2TipAnswer"); }));
    // If the drive outlasts the 11 seconds, the hint comes as soon as the car stands, hence the
    // later of the two.
    EXPECT_NEAR(Time::now, std::max(due, stands), aMoment) << seed;
  }
}

}  // namespace app
