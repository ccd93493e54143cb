/*
 * Plays a game in which the card to press shows the same cube stack, seen from above, as the main
 * view. The player reduces a stack to a map from column to topmost colour and presses the card
 * whose map equals the main one. One test presses a card early; the other draws groups of cubes
 * directly and checks their heights, counts and holes.
 */
#include "app/games/common/CubeStack.h"
#include "app/games/units31-36/CubeViews.h"
#include "app/gameshell/Child.h"

namespace app {

static std::map<std::pair<long, long>, Color> topsOf(Node& view) {
  const CubeStack& stack = view.get<CubeStack>();
  std::map<std::pair<long, long>, Color> tops;
  for (int i = 0; i < stack.count(); ++i) {  // a higher cube comes later, and covers the one below
    // Scaling by the side turns positions into cell numbers, and rounding keeps float noise from
    // splitting one column into two keys.
    const Vec place = stack.cube(i).position * (1 / stack.side);
    tops[{std::lround(place.x), std::lround(place.z)}] = stack.cube(i).nth(0).get<Picture>().tint;
  }
  return tops;
}

PLAYER(T34L4) {
  child.pick([&](Node& card) { return topsOf(card.child("view")) == topsOf(child.node("mainView")); });
}

TEST(T34L4, ACardMayBePressedAsSoonAsItAppears) {
  GamePlayer play("T34L4");
  Node& card = play.game->node("tiban").nth(0);
  ASSERT_TRUE(play.until(10, [&] { return card.active() && card.pose.scale.x > 0; }));
  play.run(0.5);
  play.tap(card);
  EXPECT_TRUE(play.until(3, [&] { return play.game->errorCount + play.game->currectCount == 1; }));
}

TEST(T34L4, EveryDrawEndsWithThreeDifferentGroupsOfItsCount) {
  Random::seed(1);
  for (const auto& [count, holes] : {std::pair{8, 1}, {10, 1}, {11, 2}, {12, 2}, {15, 0}}) {
    for (int draw = 0; draw < 100; ++draw) {
      std::set<std::vector<int>> views;
      for (const CubeGroup& group : CubeGroup::CalculationCubePos(count, holes)) {
        views.insert(group.topView());
        int cubes = 0;
        for (int cell = 0; cell < 9; ++cell) {
          // Cell 5 gives x = 1, z = 2. The five cells with x == 0 or z == 2 may be four high, the
          // other four at most one.
          const int x = cell / 3, z = cell % 3, height = int(group.At(x, z).size());
          ASSERT_LE(height, x == 0 || z == 2 ? 4 : 1);
          cubes += height;
        }
        ASSERT_EQ(cubes, count);
        ASSERT_EQ(std::ranges::count(group.topView(), CubeGroup::none), holes);
      }
      // Equal top views would collapse in the set, so three entries prove three distinguishable
      // answers.
      ASSERT_EQ(views.size(), 3u);
    }
  }
}

}  // namespace app
