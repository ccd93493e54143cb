/*
 * Plays the giant's battle by reading the shown sum back from its number and sign nodes, and
 * checks the rules behind it. One test draws sums directly and looks at their range and offered
 * answers. The other gives one right answer, then lets the giant arrive and follows the defeat
 * into the next battle.
 */
#include "app/games/units31-36/ChainSum.h"
#include "app/gameshell/Child.h"

namespace app {

PLAYER(T35L1) {
  child.pick([&](Node& option) {
    const auto number = [&](const char* name) { return std::stoi(child.text(child.node(name))); };
    // The plus node is off when the number is subtracted, so its state alone gives the sign.
    const auto sign = [&](const char* plus) { return child.node(plus).running() ? 1 : -1; };
    const int result = number("qnum1") + sign("fuhao1") * number("qnum2") + sign("fuhao2") * number("qnum3");
    return child.text(option) == std::to_string(result);
  });
}

TEST(T35L1, NoSumLeadsBelowZeroAndItsResultIsOfferedOnce) {
  Random::seed(1);
  bool hasLeftNothing = false;
  for (int draw = 0; draw < 3000; ++draw) {
    const ChainSum sum = ChainSum::CreateQuestion(1 + draw % 3);
    // The step in between counts too: 2 - 3 + 4 ends at 3, but would fail because 2 - 3 is below
    // zero.
    ASSERT_GE(std::min(sum.a + sum.b, sum.result()), 0) << sum.a << " " << sum.b << " " << sum.c;
    ASSERT_EQ(std::ranges::count(sum.createAnswer(4), sum.result()), 1);
    hasLeftNothing |= sum.a == 2 && sum.result() == 0;
  }
  EXPECT_TRUE(hasLeftNothing) << "2 - 1 - 1";
}

TEST(T35L1, AGiantWhoArrivesFellsAHeroAndTheBattleBeginsAgain) {
  GamePlayer play("T35L1");
  Child child(play);
  child.answer(true);
  const double answered = Time::now;
  child.waitUntil([&] { return play.heard("T35L1jurenAttack"); });
  EXPECT_NEAR(Time::now - answered, 30 - 0.5 + 5 + 0.6, 0.3) << "a hit costs him five seconds";
  child.waitUntil([&] { return bool(play.see("gameover")); });
  EXPECT_EQ(Child::shown(child.node("rote")).size(), 4u) << "whoever is beaten stays";
  child.choices();
  EXPECT_TRUE(play.see("fuhao1") && play.see("fuhao2")) << "the same set";
  EXPECT_EQ(play.game->errorCount, 0);
}

}  // namespace app
