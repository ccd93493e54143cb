/*
 * Plays the digit game from what is shown: the player remembers the digits while they are visible
 * and presses the key for the place that blinks. The tests check that six questions ask for six
 * different digits, and what a miss shows and when it ends the game.
 */
#include "app/gameshell/Child.h"

namespace app {

using SeenDigits = std::map<Ref<Node>, std::string>;  // by place

static Ref<Node> awaitBlink(Child& child, SeenDigits& seen) {
  Ref<Node> blinking;
  child.waitUntil([&] {
    const Ref<Node> places = child.node("levelParent").find("places");
    if (!places) return false;
    for (Node* place : places->children()) {
      if (Input::shows(place->child("digit"))) seen[place] = Child::text(*place);
      // A marker can be lit while the keys are still shut, so both are asked.
      if (Input::shows(place->child("marker")) && !child.open().empty()) blinking = place;
    }
    return bool(blinking);
  });
  return blinking;
}

PLAYER(T36L2) {
  // Kept from turn to turn, since the digits are hidden before the first question.
  SeenDigits& seen = child.memory<SeenDigits>();
  const std::string digit = seen[awaitBlink(child, seen)];
  child.pick([&](Node& key) { return Child::text(key) == digit; });
}

TEST(T36L2, AsksEachOfSixDifferentDigitsOnce) {
  GamePlayer play("T36L2", {.pkIndex = 3});
  Child child(play);
  SeenDigits& seen = child.memory<SeenDigits>();
  std::set<std::string> asked;
  for (int i = 0; i < 6; ++i) {
    asked.insert(seen[awaitBlink(child, seen)]);
    child.answer(true);
  }
  EXPECT_EQ(asked.size(), 6u);
  play.run(3.1);
  EXPECT_EQ(play.battle, std::vector{PkResultTypeEnum::Win});
}

TEST(T36L2, AMissShutsTheKeysAndShowsTheWholeRow) {
  GamePlayer play("T36L2", {.pkIndex = 1});
  Child child(play);
  child.answer(false);
  play.run(1.2);
  EXPECT_TRUE(child.open().empty());
  for (Node* place : child.node("levelParent").child("places").children()) EXPECT_TRUE(place->child("digit").running());
  // The game ends 7.3 seconds after the miss: 1.2 + 5.9 = 7.1 is just before that, and 0.4 more is
  // past it.
  play.run(5.9);
  EXPECT_FALSE(play.over());
  play.run(0.4);
  EXPECT_EQ(play.battle, std::vector{PkResultTypeEnum::Lose});
}

}  // namespace app
