/*
 * Crosses the grid by its pictures and checks two ways of turning round: going back to the first
 * star restores the lights without an error, and a dead end is told only on arrival, with a hint
 * that leads back to a useful star.
 */
#include "app/games/common/StarGridGame_test.h"
#include "app/gameshell/Hand_test.h"

namespace app {

PLAYER(T29L1, .loses = false) { crossStarGrid(child, "tu", "xiaoxing_spine"); }

TEST(T29L1, HopsBackAlongItsRouteAndPutsItsLightsOut) {
  GamePlayer play("T29L1");
  Child child(play);
  const Child::Nodes stars = child.choices();
  const auto lights = [&] {
    std::vector<std::string> all;
    for (const Ref<Node>& star : stars) all.push_back(Child::picture(star->child("liang")));
    return all;
  };
  const std::vector<std::string> atFirst = lights();
  for (int step = 0; step < 4; ++step) child.answer(true);
  child.choices();
  EXPECT_NE(lights(), atFirst);
  // One press on the first star takes back all four steps.
  child.press(*stars.front());
  child.choices();
  EXPECT_EQ(lights(), atFirst);
  // A squared distance under 100 means less than 10 units from the star.
  EXPECT_LT(squaredLength(Child::placeOf(child.node("xiaoxing_spine")) - Child::placeOf(*stars.front())), 100);
  EXPECT_EQ(play.game->errorCount, 0);
}

TEST(T29L1, ADeadEndIsToldAndTheHandLeadsBackToWhereAWayGoesOn) {
  GamePlayer play("T29L1");
  Child child(play);
  StarWay sky(child, "tu");
  ASSERT_TRUE(sky.getLost());
  for (size_t step = 1; step < sky.way.size(); ++step) {
    // Checked before every step, so a warning that came early would fail here.
    EXPECT_FALSE(play.heard("SoundDeadEnd"));
    child.choices();
    child.press(*sky.stars[sky.way[step]]);
  }
  child.choices();
  EXPECT_TRUE(play.heard("SoundDeadEnd"));
  EXPECT_TRUE(play.see("走不通啦，退一步！"));
  const Vec shown = Copycat(play).tip();
  const auto isShown = [&](size_t star) {
    return distanceBetween(Child::placeOf(*sky.stars[star]), shown) < sky.stars[star]->size.x / 2;
  };
  while (sky.way.size() > 1 && !isShown(sky.way.back())) sky.way.pop_back();
  // The loop has cut the way back to the hinted star; a search from there must still reach the
  // goal.
  EXPECT_TRUE(isShown(sky.way.back()));
  EXPECT_TRUE(sky.search());
}

}  // namespace app
