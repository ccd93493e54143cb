#include "app/games/units25-30/SaucerLanesGame_test.h"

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

// With one thumb on the fire key a child leaves the lane of a shot, and else taps that of the nearest saucer.
TEST(T29L3, AChildThatHoldsTheFireKeyAndTapsTheLanesWinsTwoRounds) {
  constexpr float laneHeight = 190, middle = -50, inReach = 560;
  GamePlayer play("T29L3");
  const Node& ship = play.game->node("feichuan");
  const auto isUnderFire = [&](float lane) {
    return std::ranges::any_of(play.game->node("enemyBullets").children(), [&](const Node* shot) {
      return std::abs(shot->position.y - lane) < laneHeight / 2 && shot->position.x > -560 && shot->position.x < middle;
    });
  };
  play.finger = 2;
  while (play.game->currectCount < 2 && play.game->errorCount <= 1) {
    for (const bool isDown : {false, true}) {
      Input::finger(1, isDown, Player::placeOf(play.game->node("Attack")));
      play.frame();
    }
    const float own = std::round((ship.position.y - middle) / laneHeight) * laneHeight + middle;
    float goal = own, nearest = inReach;
    for (const Node* saucer : play.game->node("enemyRoot").children()) {
      if (saucer->position.x < ship.position.x || saucer->position.x > nearest) continue;
      nearest = saucer->position.x;
      goal = saucer->position.y;
    }
    const bool goesDown = own > middle || (own == middle && isUnderFire(middle + laneHeight));
    if (isUnderFire(goal)) goal = isUnderFire(own) ? own + (goesDown ? -laneHeight : laneHeight) : own;
    if (std::abs(goal - own) > laneHeight / 2) play.tapAt({0, goal});
    play.run(0.3);
  }
  EXPECT_EQ(play.game->currectCount, 2);
}

}  // namespace app
