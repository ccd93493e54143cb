/*
 * Follows the shuffled cages to find the animals, and checks slower shuffles after losses and how
 * a wrong pick ends a battle.
 */
#include "app/games/units31-36/CageGame_test.h"
#include "app/gameshell/Skill_test.h"

namespace app {

PLAYER(T34L2) { followCages(child); }

TEST(T34L2, IsFollowedSlowerAfterLosses) { expectFollowedSlower("T34L2"); }

TEST(T34L2, AWrongPickAfterAFindLosesAndOpensEveryCage) {
  GamePlayer play("T34L2", {.pkIndex = 2});
  Child child(play);
  child.answer(true);
  EXPECT_EQ(child.choices().size(), 5u);
  child.answer(false);
  play.run(1.5);
  // An open door is squeezed to almost no height, under a tenth.
  for (Node* cage : child.node("levelParent").nth(0).children())
    EXPECT_LT(cage->child("door").pose.scale.y, 0.1f) << cage->name();
  play.run(2);
  EXPECT_EQ(play.battle, std::vector{PkResultTypeEnum::Lose});
}

}  // namespace app
