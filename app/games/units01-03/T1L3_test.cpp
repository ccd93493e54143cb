#include "app/gameshell/Skill_test.h"

namespace app {

PLAYER(T1L3) {
  child.pick([](Node& cage) { return bool(cage.find("bird")); });  // it has followed that cage with its eyes
}

TEST(T1L3, BeginsInTheMiddleWhereverTheBirdIs) {
  GamePlayer play("T1L3", {.seed = 3});
  Child child(play);
  for (const bool isRight : {false, true, false, true, true}) {
    child.choices();
    EXPECT_EQ(Input::focus, child.node("Location_2").find("Cage"));
    child.answer(isRight);
  }
}

TEST(T1L3, IsFollowedSlowerAfterLosses) { expectFollowedSlower("T1L3"); }

TEST(T1L3, OpensHoweverOftenTheQuestionIsPressed) {
  GamePlayer play("T1L3");
  while (Time::now < 25 && Child(play).open().empty()) {
    play.tap("question");
    play.run(1);
  }
  EXPECT_LT(Time::now, 20);
}

}  // namespace app
