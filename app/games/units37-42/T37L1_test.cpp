/*
 * Plays the game as a child would and checks the skipping of the guide, the play time and the
 * verdict. The player notes who sits in each box while the countdown shows, then waits for the
 * animal it needs and presses the button.
 */
#include "app/gameshell/Child.h"

namespace app {
namespace {

using Seats = std::map<Ref<Node>, std::string>;

std::string animalIn(Node& box) {
  const Child::Nodes animals = Child::shown(box.child("animals"));
  return animals.empty() ? "" : animals[0]->name();
}

}  // namespace

PLAYER(T37L1, .longest = 900) {
  Seats& seats = child.memory<Seats>();
  child.waitUntil([&] {
    bool isTime = false;
    for (Node* box : child.node("boxes").children()) {
      if (child.node("tips").running()) seats[box] = animalIn(*box);
      // A right answer waits for the remembered animal, a wrong one for a different animal.
      if (box->child("asked").running()) isTime = (animalIn(*box) == seats[box]) == child.rightly();
    }
    return isTime && !child.open().empty();
  });
  child.press(child.node("btn"));
  child.wait(0.5);
}

TEST(T37L1, EscapeInTheGuidesCountdownLeadsToTheFirstLayer) {
  GamePlayer play("T37L1");
  play.run(6);
  EXPECT_TRUE(play.see("00 / 10"));
  play.press(Key::Escape);
  play.run(0.2);
  EXPECT_TRUE(play.see("01 / 10"));
  EXPECT_EQ(play.game->score, 0);
}

TEST(T37L1, PlayTimeRunsWhileTheChildRemembersTheBoxes) {
  GamePlayer play("T37L1");
  play.run(9);
  // Nine seconds less the title's four leave five.
  EXPECT_NEAR(play.game->timerCount, 5, 0.5);
}

TEST(T37L1, OneWrongBoxFailsTheLayerWhenAllFourWereAsked) {
  GamePlayer play("T37L1", {.pkIndex = 8});
  Child child(play);
  for (const bool isRight : {true, false, true, true}) {
    EXPECT_FALSE(play.over());
    child.answer(isRight);
  }
  play.run(2);
  EXPECT_EQ(play.battle, std::vector{PkResultTypeEnum::Lose});
}

}  // namespace app
