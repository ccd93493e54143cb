/*
 * Plays a race by picking an animal and pressing while the lit key is in view. The tests measure
 * the rivals from where the lanes stand, check that a flash counts once and that the result is not
 * play time, and follow the hand shown to a beaten child.
 */
#include "app/gameshell/Hand_test.h"
#include "app/gameshell/Skill_test.h"

namespace app {

static bool isInRing(Child& child, const char* kind) {
  return std::ranges::any_of(Child::shown(child.node("energyObjParent")), [&](const Ref<Node>& pickUp) {
    // 45 is well within the 80 that the game accepts, so a press a few frames later still lands.
    return pickUp->name().starts_with(kind) &&
           std::abs(pickUp->position.x - child.node("enerageControl").position.x) < 45;
  });
}

PLAYER(T21L2, .stumbles = true, .longest = 900) {
  if (!child.open().empty()) return child.pickAny([](Node&) { return true; });
  if (child.see("now") && child.rightly()) child.steer(Key::Enter);  // the key is lit
}

TEST(T21L2, TheOthersRunAtTheirOwnSpeedWhateverTheChildDoes) {
  for (const int race : {1, 2, 3}) {
    GamePlayer play("T21L2", {.pkIndex = race});
    Child child(play);
    child.press(*child.choices().front());
    child.waitUntil([&] { return bool(child.see("Attack")); });
    // Lanes run towards smaller x, so this is the lead of the other over the child's runner.
    const auto gone = [&](const char* lane) { return child.node("lane2").position.x - child.node(lane).position.x; };
    play.run(3);
    for (const char* lane : {"lane1", "lane3"}) {
      // Without a press the child's runner stays at 20, and each point of speed is worth 7.2 units
      // a second: a lead of 216 after 3 seconds means 10 more, so 30.
      const float speed = 20 + gone(lane) / (3 * 7.2f);
      EXPECT_GE(speed, 29.5) << race;
      EXPECT_LE(speed, 59.5) << race;
    }
  }
}

TEST(T21L2, ThePickedAnimalRunsInTheMiddleAndAFlashCountsOnce) {
  GamePlayer play("T21L2");
  Child child(play);
  Node& last = *child.choices().back();
  const std::string picked = Child::picture(last);
  child.press(last);
  child.waitUntil([&] { return isInRing(child, "jiasu"); });
  EXPECT_EQ(Child::picture(child.node("lane2")), picked);
  child.steer(Key::Enter);
  // The flash is already used up, so this press must not sound again.
  child.steer(Key::Enter);
  EXPECT_EQ(std::ranges::count(play.sounds, "t21l2clickright"), 1);
  child.waitUntil([&] { return isInRing(child, "jiansu"); });
  play.tap("enerageControl");
  play.frame();
  EXPECT_TRUE(play.heard("t21l2clickwrong"));
  child.waitUntil([&] { return play.game->errorCount + play.game->currectCount == 1; });
  const float played = play.game->timerCount;
  play.run(2);
  EXPECT_EQ(play.game->timerCount, played) << "the result of a race counts as play time";
}

TEST(T21L2, WhoIsBeatenIsShownOnceMoreWhenToPress) {
  GamePlayer play("T21L2");
  Child child(play);
  child.press(*child.choices().front());
  child.waitUntil([&] { return play.heard("它们先到啦，你也跑到终点吧！"); });
  Copycat copycat(play);
  copycat.watch([](bool) {});  // it may be there already, for a child that does nothing
  ASSERT_TRUE(copycat.waitForHand(8));
  bool hasPressed = false;
  copycat.watch([&](bool isDown) {
    // Only the first press is checked.
    if (!isDown || std::exchange(hasPressed, true)) return;
    EXPECT_TRUE(child.node("Attack/now").active());
  });
  EXPECT_TRUE(hasPressed);
}

TEST(T21L2, IsWonByLooking) {
  expectWonByLooking("T21L2", [](Child& child) {
    if (!child.open().empty()) child.press(*child.choices().front());
    return SlowMove{child.see("now") ? Key::Enter : Key::Count};
  });
}

}  // namespace app
