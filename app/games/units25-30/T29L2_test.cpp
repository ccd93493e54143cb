/*
 * Plays the sums as a child would. readSum takes the numbers and the sign from the robot's frame,
 * type presses the digits one by one, and the player and the tests are built on these two. The
 * tests cover the hint, the wipe key and a lost fight with its new start.
 */
#include "app/gameshell/Child.h"

namespace app {
namespace {

int readSum(Child& child) {
  child.waitUntil([&] { return child.see("kuang") && !child.open().empty(); });
  child.wait(0.5);
  Node& frame = *child.see("kuang");
  const int first = std::stoi(Child::text(frame.child("Text1")));
  const int second = std::stoi(Child::text(frame.child("Text2")));
  return Child::text(frame.child("jiajian")) == "+" ? first + second : first - second;
}

void type(Child& child, const std::string& digits) {
  for (const char digit : digits) {
    // A digit has to wait until the game has dealt with the one before and offers a choice again.
    child.waitUntil([&] { return !child.open().empty(); });
    child.press(child.node(std::string("button") + digit));
    child.wait(0.1);
  }
}

}  // namespace

PLAYER(T29L2) {
  const int answer = readSum(child);
  // Flipping the lowest bit gives a wrong answer with as many digits, such as 15 for 14 or 8 for
  // 9, so typing still comes to an end.
  type(child, std::to_string(child.rightly() ? answer : answer ^ 1));
}

TEST(T29L2, HintsAtTheDigitThatComesNext) {
  GamePlayer play("T29L2");
  Child child(play);
  while (readSum(child) < 10) child.answer(true);
  const std::string answer = std::to_string(readSum(child));
  type(child, answer.substr(0, 1));
  play.run(10.4);
  EXPECT_LT(child.node("button" + answer.substr(1)).scale.x, 0.9);
}

TEST(T29L2, TheOrangeKeyWipesWhatWasTyped) {
  GamePlayer play("T29L2");
  Child child(play);
  while (readSum(child) < 10) child.answer(true);
  type(child, "0");
  EXPECT_EQ(Child::text(child.node("answerLine2")), "0");
  child.press(child.node("qingchuButton"));
  child.wait(0.1);
  EXPECT_EQ(Child::text(child.node("answerLine2")), "");
  EXPECT_EQ(play.game->errorCount, 0);
}

TEST(T29L2, BeginsTheFightAnewAfterTwentyTwoHitsAndSoonShowsTheDigits) {
  GamePlayer play("T29L2", {.remind = false});
  const auto lives = [&] {
    return std::ranges::count_if(play.game->node("cells").children(),
                                 [](Node* cell) { return cell->child("full").active(); });
  };
  ASSERT_TRUE(play.until(60, [&] { return lives() == 0; }));
  // The first friend is shot at every 1.4 seconds, so 22 lives last about 30.8; one shot more or
  // less is allowed for.
  EXPECT_NEAR(Time::now, 9 + 22 * 1.4 + 0.8, 1.4);
  play.run(3);
  EXPECT_EQ(play.game->errorCount, 1);
  EXPECT_EQ(lives(), 22);
  Child child(play);
  const std::string digit = std::to_string(readSum(child)).substr(0, 1);
  play.run(2.4);
  EXPECT_LT(child.node("button" + digit).scale.x, 0.9);
  type(child, digit);
  EXPECT_EQ(Child::text(child.node("answerLine1")) + Child::text(child.node("answerLine2")), digit);
}

}  // namespace app
