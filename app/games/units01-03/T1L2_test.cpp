/*
 * Plays the shooting gallery with a player that counts the things on the panel, and checks what
 * stays after a miss, how the question is repeated, how a battle ends, and that blind pressing
 * does not pay.
 */
#include "app/gameshell/Child.h"
#include "engine/sound.h"

namespace app {

PLAYER(T1L2) {
  child.pick(
      [&](Node& target) { return child.text(target) == std::to_string(child.shown(child.node("panel")).size()); });
}

// Compares the nodes themselves, so things cloned anew would fail even in the same number.
TEST(T1L2, AsksForTheSameThingsAfterAMiss) {
  GamePlayer play("T1L2");
  Child child(play);
  child.choices();
  const Child::Nodes things = child.shown(child.node("panel"));
  child.answer(false);
  child.choices();
  EXPECT_EQ(child.shown(child.node("panel")), things);
  EXPECT_NEAR(play.game->timerCount, Time::now - 4, 0.1) << "all but the title counts";
}

// After 12 seconds the first asking is over, so what sounds next comes from the key or the finger.
// The key must not move the focus.
TEST(T1L2, RepeatsItsQuestionForTheKeyUpAndForAFinger) {
  const char* question = "有几只鸭子？打中那个数字！";
  GamePlayer play("T1L2");
  play.run(12);
  const Ref<Node> focus = Input::focus;
  ASSERT_FALSE(Sound::playing(question));
  play.press(Key::Up);
  EXPECT_TRUE(Sound::playing(question));
  EXPECT_EQ(Input::focus, focus);
  play.run(5);
  play.tap("question");
  EXPECT_TRUE(Sound::playing(question));
}

// The end must fall within 0.3 seconds after the first wait, which is longer for a hit.
TEST(T1L2, IsOneStageInABattle) {
  for (const bool isRight : {true, false}) {
    GamePlayer play("T1L2", {.pkIndex = 2});
    Child(play).answer(isRight);
    play.run(isRight ? 5 : 2.5);
    EXPECT_FALSE(play.over());
    play.run(0.3);
    EXPECT_TRUE(play.over());
  }
}

// Luck alone hits one target in four, three misses to a hit. Asking for more than two to one over
// six seeds leaves room for chance, at a hasty and at a slower pace.
TEST(T1L2, WhoPressesTheNumbersBlindlyInTurnIsSeldomRight) {
  for (const double apart : {0.3, 1.4}) {
    int rights = 0, misses = 0;
    for (uint64_t seed = 1; seed <= 6; ++seed) {
      GamePlayer play("T1L2", {.seed = seed});
      for (int press = 0; !play.over(); ++press) {
        play.tapAt(Player::placeOf(play.game->node("buttons").nth(press % 4)));
        play.run(apart);
      }
      rights += play.game->currectCount;
      misses += play.game->errorCount;
    }
    EXPECT_GT(misses, 2 * rights) << "with " << apart << " s between two presses";
  }
}

}  // namespace app
