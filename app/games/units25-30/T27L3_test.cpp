/*
 * Shoots the meteors by its player, and checks steering and firing together, by touch and by
 * remote.
 */
#include "app/games/units25-30/MeteorGame_test.h"

namespace app {

PLAYER(T27L3) { shootMeteors(child); }

TEST(T27L3, SteersAndFiresWithTwoFingersAtOnceAndOnlyTheRemoteFiresOn) {
  GamePlayer play("T27L3");
  play.run(6.3);
  const Vec stick = Child::placeOf(play.game->node("roundArea"));
  Input::finger(0, true, stick);
  // Finger 0 stays down, pulled to the right, while finger 1 holds the attack button.
  Input::finger(0, true, stick + Vec{60, 0});
  Input::finger(1, true, Child::placeOf(play.game->node("Attack")));
  play.run(0.5);
  EXPECT_NEAR(play.game->node("feichuan").position.x, 250, 20);
  EXPECT_EQ(play.game->node("lasers").children().size(), 1u);
  play.run(1);
  EXPECT_EQ(play.game->node("feichuan").position.x, 550);
  Input::key(Key::Enter, true);
  play.run(0.5);
  // A held key goes on firing, where the held finger gave a single laser.
  EXPECT_EQ(play.game->node("lasers").children().size(), 3u);
  Input::key(Key::Enter, false);
}

}  // namespace app
