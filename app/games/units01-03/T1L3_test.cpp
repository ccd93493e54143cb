#include "app/gameshell/Child.h"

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

TEST(T1L3, TheCagesMoveSlowerForWhoHasLostTheBirdTwice) {
  GamePlayer play("T1L3");
  Child child(play);
  std::vector<double> follows;  // seconds
  for (int tries = 0; tries < 4; ++tries) {
    play.until(10, [&] { return child.reads("看好"); });
    const double began = Time::realNow;
    child.waitUntil([&] { return child.reads("哪个"); });
    follows.push_back(Time::realNow - began);
    child.answer(false);
  }
  EXPECT_NEAR(follows[1], follows[0], 0.1);
  EXPECT_GT(follows[2], follows[1] + 1);
  EXPECT_GT(follows[3], follows[2] + 1);
}

TEST(T1L3, OpensHoweverOftenTheQuestionIsPressed) {
  GamePlayer play("T1L3");
  while (Time::now < 25 && Child(play).open().empty()) {
    play.tap("question");
    play.run(1);
  }
  EXPECT_LT(Time::now, 20);
}

}  // namespace app
