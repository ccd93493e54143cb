/*
 * Packs whatever is not one of three named wrong items, and checks that after the first item is
 * packed the tips repeat and point at the second.
 */
#include "app/gameshell/Child.h"

namespace app {

PLAYER(T7L1) {
  child.pickAny(
      [](Node& item) { return !item.find("lollipop") && !item.find("soccer-ball") && !item.find("running-shoe"); });
}

TEST(T7L1, HintsAgainAndAgainAtWhatIsStillToPack) {
  GamePlayer play("T7L1");
  Child child(play);
  child.choices();
  play.tap("stethoscope");
  child.choices();
  play.run(20.5);
  EXPECT_EQ(std::ranges::count(play.sounds, "soundtips"), 2);
  EXPECT_GT(child.node("level1/btn2").scale.x, 1);
  EXPECT_EQ(child.node("level1/btn1").scale.x, 1);
}

}  // namespace app
