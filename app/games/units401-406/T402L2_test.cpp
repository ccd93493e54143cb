/*
 * Checks that the practice leads into the first layer, and that each layer starts with its own
 * bullets and an empty sky.
 */
#include "app/games/units31-36/CannonGame_test.h"

namespace app {

PLAYER(T402L2, .battleRound = 0) { Gunner(child).turn(); }

TEST(T402L2, ThePracticeLeadsToTheFirstLayerAndEachLayerHasItsStock) {
  GamePlayer play("T402L2");
  Child child(play);
  play.run(5);
  EXPECT_TRUE(play.see("指导"));
  for (const double end = Time::now + 30; !play.see("第1关") && Time::now < end;) child.answer(true);
  EXPECT_FALSE(play.over());
  // Layer 4 has c = 1, so 40 + 4 = 44 bullets; layer 12 counts as the tenth, with c = 7 and 68.
  for (const auto& [layer, bullets] : {std::pair{0, "15"}, {4, "44"}, {12, "68"}}) {
    play.game->OnGameLayerChange(layer);
    EXPECT_EQ(Child::text(child.node("BulletNum")), bullets);
    EXPECT_TRUE(Child::shown(child.node("FeiLongGroup")).empty());
    child.wait(9);
    EXPECT_FALSE(Child::shown(child.node("FeiLongGroup")).empty());
  }
}

}  // namespace app
