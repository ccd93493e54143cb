/*
 * Runs the shared maze player on this level and tests two further things. The first test takes
 * each key that the helping hand presses and looks at the spot to which it leads. The second
 * drives the game by remote on one running clock, so its waits and presses build on each other and
 * must keep their order.
 */
#include "app/games/units25-30/MazeChaseGame_test.h"
#include "app/gameshell/Hand_test.h"

namespace app {

PLAYER(T29L5, .stumbles = true) { clearMaze(child, {"rocks", "enemyRoot", "feichuan", "correctArea", 0.1, 0.75}); }

TEST(T29L5, TheHandPressesAKeyThatLeadsBetweenTheRocks) {
  expectHandHelps("T29L5", [](Child& child, const HandMove& move) {
    static const std::map<std::string, Vec> ways = {
        {"Right", {1, 0}}, {"Left", {-1, 0}}, {"Up", {0, 1}}, {"Down", {0, -1}}, {"Attack", {}}};
    const Vec ahead = child.node("feichuan").position + ways.at(move.pressed) * 50;
    // The spot lies 50 units ahead, and each shown rock must be at least 40 away from it. Attack
    // has no direction, so there it is the craft's own place that is tested.
    return std::ranges::none_of(Child::shown(child.node("rocks")),
                                [&](Ref<Node> rock) { return distanceBetween(rock->position, ahead) < 40; });
  });
}

TEST(T29L5, StepsForAShortPressAndFiresTwiceASecondWhileOkIsHeld) {
  GamePlayer play("T29L5");
  Child child(play);
  child.byRemote = true;
  play.run(5.1);
  EXPECT_EQ(Child::text(child.node("timeText")), "39");
  const Vec start = child.node("feichuan").position;
  child.hold(Key::Left, 0.05);
  EXPECT_NEAR(child.node("feichuan").position.x, start.x - 16, 0.01);
  Input::key(Key::Enter, true);
  play.run(0.6);
  EXPECT_EQ(child.node("lasers").children().size(), 2u);  // out through the entrance
  EXPECT_FALSE(child.node("jiguang").active());
  Input::key(Key::Enter, false);
  child.hold(Key::Left, 0.5);
  EXPECT_EQ(child.node("feichuan").position.x, -350);
}

}  // namespace app
