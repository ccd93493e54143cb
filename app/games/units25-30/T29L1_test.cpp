#include "app/games/common/StarGridGame_test.h"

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
  child.press(*stars.front());
  child.choices();
  EXPECT_EQ(lights(), atFirst);
  EXPECT_LT(squaredLength(Child::placeOf(child.node("xiaoxing_spine")) - Child::placeOf(*stars.front())), 100);
  EXPECT_EQ(play.game->errorCount, 0);
}

}  // namespace app
