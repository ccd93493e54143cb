/*
 * Plays the crystal game by waiting for the last picture, and checks when each picture appears and
 * what a miss and a pick change.
 */
#include "app/gameshell/Child.h"

namespace app {

// It waits until the crystal is clear.
PLAYER(T31L2) {
  child.choices();
  child.waitUntil([&] { return bool(child.see("image5")); });
  child.pick([&](Node& cart) { return child.picture(cart) == child.picture(*child.see("image5")); });
}

TEST(T31L2, TheCrystalClearsInStepsAndAMissBringsAnother) {
  GamePlayer play("T31L2");
  Child child(play);
  child.waitUntil([&] { return !child.open().empty(); });
  // The clearing starts one second before the carts open, while the game still waits in
  // HearOut(1).
  const double began = Time::now - 1;
  for (const auto& [image, time] : {std::pair("image2", 3), {"image3", 6}, {"image4", 9}, {"image5", 18}}) {
    child.waitUntil([&] { return bool(play.see(image)); });
    EXPECT_NEAR(Time::now - began, time, 0.1);
  }
  child.answer(false);
  EXPECT_EQ(child.choices().size(), 3u);  // still the first stage
  EXPECT_TRUE(play.see("image1"));
  play.tap(*child.open().front());
  play.run(0.1);
  EXPECT_TRUE(play.see("image5") && !play.see("image1"));
}

}  // namespace app
