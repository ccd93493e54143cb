/*
 * Finds the right card by comparing it with the picture in the gear, then follows a miss and a hit
 * to their ends.
 */
#include "app/gameshell/Child.h"
#include "engine/sound.h"

namespace app {

PLAYER(T28L1) {
  child.pick([&](Node& card) { return Child::picture(card) == Child::picture(child.node("daanImage")); });
}

TEST(T28L1, ExplainsAMissAndUncoversThePictureAfterAHit) {
  GamePlayer play("T28L1");
  Child child(play);
  child.answer(false);
  const std::string hidden = Child::picture(child.node("daanImage"));
  const Vec place = Child::placeOf(child.node("daanImage"));
  play.run(4);
  EXPECT_EQ(child.node("jiqiren").position.x, 398);
  EXPECT_TRUE(play.heard("PrimaryIntroduceT28L1_2"));
  // While the robot explains, no card can be picked.
  EXPECT_TRUE(child.open().empty());
  child.answer(true);
  play.run(1.5);
  EXPECT_EQ(Child::picture(child.node("daanImage")), hidden);
  // The gear has gone up, yet the picture is where it was when hidden.
  EXPECT_NEAR(Child::placeOf(child.node("daanImage")).y, place.y, 1);
  EXPECT_EQ(child.node("chilun").position.y, 586);
  EXPECT_FALSE(Sound::playing("T28L1ChilunXuanzhuan"));
}

}  // namespace app
