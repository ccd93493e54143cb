/*
 * Solves the equation by trying dolls in order until the numbers already on the board can be
 * completed to a true one, or to a false one when a mistake is wanted. The tests check that a
 * wrong try brings the same dolls back and that the play clock stands still for the last number.
 */
#include "app/gameshell/Child.h"

namespace app {

// The first of the dolls with which the equation comes out true, or not.
static Ref<Node> dollFor(Child& child, std::vector<int> numbers, const Child::Nodes& dolls, bool isTrue) {
  const int sign = Child::text(child.node("secondSign")) == "-" ? -1 : 1;
  const int result = std::stoi(Child::text(child.node("result")));
  // Adds one place for the next number. Each doll is tried in it, and while fewer than three
  // numbers are known the search goes on with the other dolls. With 3 given and 12 wanted, a doll
  // of 4 fits if another carries 5.
  numbers.emplace_back();
  for (const Ref<Node>& doll : dolls) {
    numbers.back() = std::stoi(Child::text(*doll));
    Child::Nodes others = dolls;
    std::erase(others, doll);
    const bool fits = numbers.size() == 3 ? (numbers[0] + numbers[1] + sign * numbers[2] == result) == isTrue
                                          : bool(dollFor(child, numbers, others, isTrue));
    if (fits) return doll;
  }
  return {};
}

PLAYER(T21L1) {
  const Child::Nodes dolls = child.choices();
  std::vector<int> numbers;
  for (const char* slot : {"actionNum1", "actionNum2"})
    if (const std::string text = Child::text(child.node(slot)); text != "?") numbers.push_back(std::stoi(text));
  const Ref<Node> doll = dollFor(child, numbers, dolls, child.rightly());
  ASSERT_TRUE(doll) << child.player.screen();
  child.press(*doll);
}

TEST(T21L1, BringsTheSameDollsAndTheSightsBackAfterAWrongEquation) {
  GamePlayer play("T21L1");
  Child child(play);
  child.byRemote = Input::focusShows = true;  // a finger needs no sights
  const auto numbers = [&] {
    std::string all;
    for (const Ref<Node>& doll : child.choices()) all += Child::text(*doll) + " ";
    return all;
  };
  const std::string before = numbers();
  // The first slot is fixed at 3, so two hits fill the equation.
  for (int slot = 2; slot <= 3; ++slot) child.answer(false);
  EXPECT_EQ(numbers(), before);
  EXPECT_EQ(play.game->errorCount, 1);
  EXPECT_TRUE(play.see("bulleyeObj") && play.see("ring2"));
}

TEST(T21L1, PlayTimeRunsWhileANumberFallsButNotWhileTheEquationIsJudged) {
  GamePlayer play("T21L1");
  Child child(play);
  child.choices();
  for (const bool isLast : {false, true}) {
    child.press(*child.open().front());
    const float pressed = play.game->timerCount;
    play.run(0.4);
    EXPECT_NEAR(play.game->timerCount - pressed, isLast ? 0 : 0.4, 0.05);
    if (!isLast) child.choices();
  }
}

}  // namespace app
