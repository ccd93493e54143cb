/*
 * Checks the shooter by remote, by finger and by its guiding lights. The tests work on the game's
 * nodes from outside, counting lasers, reading the ship's lane and looking at the lights, and the
 * last one plays by following the lights alone.
 */
#include "app/games/units25-30/SaucerLanesGame_test.h"
#include "app/gameshell/Skill_test.h"

namespace app {

PLAYER(T29L3) { shootSaucers(child); }

TEST(T29L3, FiresWithOkAndEndsOnlyWhenTheLastSaucerIsGone) {
  GamePlayer play("T29L3");
  Child child(play);
  child.byRemote = true;
  play.run(5.2);
  play.press(Key::Enter);
  EXPECT_EQ(child.node("bulletRoot").children().size(), 1u);
  while (play.game->currectCount + play.game->errorCount == 0) child.answer(true);
  EXPECT_EQ(play.game->errorCount, 0);
  EXPECT_GT(play.game->timerCount, 31.9);
  EXPECT_TRUE(child.node("enemyRoot").children().empty());
  EXPECT_EQ(Tween::globalSpeed, 3);
  play.run(4);
  EXPECT_LT(Tween::globalSpeed, 1.1);
}

TEST(T29L3, APressIsOneLaserAndATapOneLane) {
  constexpr Vec topLane = {0, 104};
  GamePlayer play("T29L3");
  const Node& ship = play.game->node("feichuan");
  play.run(5.2);
  Input::finger(1, true, Player::placeOf(play.game->node("Attack")));
  play.run(1);
  EXPECT_EQ(play.game->node("bulletRoot").children().size(), 1u);
  Input::finger(1, false, Player::placeOf(play.game->node("Attack")));
  play.press(Key::Down);
  // Down leads from the middle to the lowest lane; each tap at the top one then lifts the ship by
  // a single lane, and the loop checks before it taps.
  for (const float lane : {-252.f, -74.f, 104.f}) {
    play.run(0.5);
    EXPECT_EQ(ship.position.y, lane);
    play.tapAt(topLane);
  }
}

TEST(T29L3, ALaneLightsUpForTheNextSaucerAndNeverTowardsABullet) {
  GamePlayer play("T29L3", {.pkIndex = 2});
  int lit = 0;
  play.until(20, [&] {
    for (const Node* light : play.game->node("lights").children()) {
      if (light->alpha < 0.9f) continue;
      ++lit;
      for (const Node* bullet : play.game->node("enemyBullets").children()) {
        const float ahead = bullet->position.x - play.game->node("feichuan").position.x;
        EXPECT_FALSE(bullet->position.y == light->position.y && ahead > 0 && ahead < 550);
      }
    }
    return play.over();
  });
  // Without a light the loop would have checked nothing.
  EXPECT_GT(lit, 100);
}

TEST(T29L3, IsWonByFollowingTheLight) {
  expectWonByLooking("T29L3", [](Child& child) {
    int& lane = child.memory<int>();  // from 0, where the ship is or flies to
    if (!child.node("aixingRoot").running()) lane = 1;
    for (const Node* light : child.node("lights").children()) {
      if (light->alpha < 1) continue;
      // Two lanes take two moves: from lane 0 to a light at 2 the first is Up, to 1. The memory
      // changes here already, since the ship may still be flying.
      const int way = std::clamp(light->index() - lane, -1, 1);
      lane += way;
      return SlowMove{way > 0 ? Key::Up : way < 0 ? Key::Down : Key::Enter};
    }
    return SlowMove();
  });
}

}  // namespace app
