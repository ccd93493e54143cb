/*
 * Plays T30L4 automatically and tests it. The player remembers the picture in the hint panel while
 * the panel shows, then finds the one craft of the swarm that bears it and answers with the keys
 * or a tap. The tests check the point generator by itself, then the swarm's layout, early presses
 * and the blinking in a running game.
 */
#include "app/games/units25-30/PoissonDisk.h"
#include "app/gameshell/Child.h"

namespace app {
namespace {

// Each axis is held for its distance divided by the speed, so 200 to the right holds Right for
// half a second; offsets of up to 4 are left as they are.
void steerTo(Child& child, Vec place) {
  constexpr float speed = 400;
  const Vec way = place - child.node("cursor").position;
  if (std::abs(way.x) > 4) child.hold(way.x < 0 ? Key::Left : Key::Right, std::abs(way.x) / speed);
  if (std::abs(way.y) > 4) child.hold(way.y < 0 ? Key::Down : Key::Up, std::abs(way.y) / speed);
}

}  // namespace

PLAYER(T30L4) {
  std::string& sought = child.memory<std::string>();
  if (child.see("hintPanel")) sought = Child::picture(child.node("hintPanel/place/craft(Clone)"));
  if (child.node("hintPanel").active() || !child.see("cursor") || !child.hasControl()) return;
  const Node& swarm = child.node("enemyParent");
  const auto isSought = [&](Node* craft) { return Child::picture(*craft) == sought; };
  ASSERT_EQ(std::ranges::count_if(swarm.children(), isSought), 1);
  const Node& craft = **std::ranges::find_if(swarm.children(), isSought);
  // Craft positions are relative to the swarm, so its own is added. To answer wrongly it aims at
  // the origin instead of a craft.
  const Vec place = child.rightly() ? craft.position + swarm.position : Vec();
  child.beforeInput();
  if (child.byRemote) {
    steerTo(child, place);
    child.steer(Key::Enter);
  } else {
    child.player.tapAt(swarm.parent()->frame().out(place) * World::unit);
  }
  child.wait(1.6);
}

TEST(PoissonDiskGenerator, FillsItsSquareWithPointsThatKeepApart) {
  PoissonDiskGenerator generator;
  generator.minDist = 70;
  generator.sampleRange = 1280;
  const std::vector<Vec> points = generator.Generate();
  EXPECT_GT(points.size(), 100u);
  for (size_t i = 0; i < points.size(); ++i) {
    EXPECT_TRUE(points[i].x >= 0 && points[i].x <= 1280 && points[i].y >= 0 && points[i].y <= 1280);
    // Squared lengths are compared, and j < i takes each pair once. The bound of 49 is looser than
    // the minDist of 70.
    for (size_t j = 0; j < i; ++j) ASSERT_GT(squaredLength(points[i] - points[j]), 49 * 49);
  }
  generator.minDist = 1280;
  EXPECT_FALSE(generator.IsInputsValid());
}

TEST(T30L4, ScattersManyPlanesRoundTheShipAllHeadingForTheMiddle) {
  constexpr float near = 150;
  GamePlayer play("T30L4");
  play.run(12);
  EXPECT_FALSE(play.game->node("question").active());
  const Node& swarm = play.game->node("enemyParent");
  EXPECT_GT(swarm.children().size(), 50u);
  for (const Node* plane : swarm.children()) {
    // The 90 makes an unrotated plane point up. For a plane at (0, 300) turned by 180, the middle
    // lies 300 ahead and 0 beside its course.
    const Vec place = plane->position + swarm.position, nose = directionAt(plane->rotation.z + 90);
    const float ahead = -dot(place, nose), beside = place.x * nose.y - place.y * nose.x;
    EXPECT_GT(ahead, 0);
    EXPECT_LT(std::abs(beside), near);
    EXPECT_TRUE(lengthOf(place) > 160 && lengthOf(place) < 680 && std::abs(place.y) < 350);
  }
}

TEST(T30L4, WhoStillPressesThePlaneThatIsShownAsItGoesHasNotMissed) {
  for (const bool byRemote : {false, true}) {
    GamePlayer play("T30L4");
    ASSERT_TRUE(play.until(12, [&] { return bool(play.see("cursor")); }));
    // The press 0.4 seconds after the cursor appears must cost nothing; the one 0.8 seconds later
    // must count as a miss.
    for (const int misses : {0, 1}) {
      play.run(0.4);
      if (byRemote) play.press(Key::Enter);
      else play.tapAt({});
      play.run(0.4);
      EXPECT_EQ(play.game->errorCount, misses);
    }
  }
}

TEST(T30L4, LetsTheSoughtPlaneBlinkAfterThirtySecondsWhateverWasMissed) {
  GamePlayer play("T30L4");
  play.run(30);
  play.press(Key::Enter);
  const Node& sought = *play.game->node("enemyParent").children().front();
  ASSERT_TRUE(play.until(13, [&] { return sought.alpha < 1; }));
  EXPECT_NEAR(play.game->timerCount, 30, 0.2);
  EXPECT_EQ(play.game->errorCount, 1);
}

}  // namespace app
