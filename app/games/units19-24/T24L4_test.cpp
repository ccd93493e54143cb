#include "app/games/units19-24/Stopwatch_test.h"
#include "app/gameshell/Child.h"

namespace app {

// The heights of a figure's columns, from left to right as they are drawn.
static std::vector<int> outline(Node& figure) {
  std::map<float, int> columns;
  std::map<float, float> drawnAt;
  for (Node* cube : figure.child("turned").children()) {
    ++columns[cube->position.x];
    drawnAt[cube->position.x] = cube->worldPosition().x;
  }
  std::vector<int> heights;
  for (const auto& column : columns) heights.push_back(column.second);
  if (drawnAt.begin()->second > drawnAt.rbegin()->second) std::ranges::reverse(heights);
  return heights;
}

PLAYER(T24L4) {
  child.pick([&](Node& card) {
    std::vector<int> turned = outline(card);
    std::ranges::reverse(turned);
    return turned == outline(child.node("Left"));
  });
}

TEST(T24L4, AWrongFigureLosesABattleAfterTheMonstersAttack) { expectBattleEnds("T24L4", false, 10.7); }

TEST(T24L4, OnlyALessonBeginsWithTheIntroduction) {
  constexpr double withoutIt = 5.6 + 2 + 1.5 + 1.2 + 2.5, introduction = 3 + 9 + 4.8 + 1;
  for (const int pkIndex : {0, 1}) {
    GamePlayer play("T24L4", {.pkIndex = pkIndex});
    EXPECT_NEAR(secondsUntilOpen(play), withoutIt + (pkIndex ? 0 : introduction), 2 * aFewFrames);
  }
}

}  // namespace app
