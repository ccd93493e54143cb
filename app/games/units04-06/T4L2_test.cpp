/*
 * Plays T4L2 by working out what is still owed from the price boards and the sum laid so far. The
 * test checks that clearing costs nothing, that a wrong sum counts as an error and is taken back,
 * and that quick taps all count.
 */
#include "app/gameshell/Child.h"

namespace app {

// Rounds 1 and 2 show one board, round 3 two, which are added up.
static int priceSeen(const Child& child) {
  int price = 0;
  for (const char* board : {"jiagepai", "jiagepai1", "jiagepai2"})
    if (const Ref<Node> seen = child.see(board)) price += std::stoi(child.text(*seen));
  return price;
}

PLAYER(T4L2, .handTakes = "Button_3") {
  child.choices();
  // stoi stops at the dot, so "15.00" is 15.
  const int owed = priceSeen(child) - std::stoi(child.text(child.node("sum")));
  const bool pays = owed == 0 || !child.rightly();
  // Lays the largest note that fits: 17 owed takes 10, 5, 1, 1, then the tick. A wrong answer
  // presses the tick while something is still owed.
  child.press(child.node(pays ? "Button_4" : owed >= 10 ? "Button_1" : owed >= 5 ? "Button_2" : "Button_3"));
}

TEST(T4L2, TakesAnyNotesThatMakeThePriceButNotTooMuch) {
  GamePlayer play("T4L2");
  Child child(play);
  const auto press = [&](const char* key) {
    child.choices();
    child.press(child.node(key));
    play.run(0.1);
    return child.text(child.node("sum"));
  };
  EXPECT_EQ(press("Button_1"), "10.00");
  EXPECT_EQ(press("Button_2"), "15.00");
  EXPECT_EQ(press("Button_5"), "0.00");
  EXPECT_EQ(play.game->errorCount, 0);
  // The first price is at most 9 yuan, so a ten is too much.
  press("Button_1");
  EXPECT_EQ(press("Button_4"), "10.00");  // for a look at it beside the price
  EXPECT_EQ(play.game->errorCount, 1);
  child.choices();
  EXPECT_EQ(child.text(child.node("sum")), "0.00");
  for (int yuan = priceSeen(child); yuan > 0; --yuan) {  // quickly, and each tap counts
    play.tap(child.node("Button_3"));
    play.run(0.15);
  }
  EXPECT_EQ(child.node("till").children().size(), size_t(priceSeen(child)));
  press("Button_4");
  play.run(1);
  // A second tick must not sell the goods again.
  play.tap(child.node("Button_4"));
  play.run(1);
  EXPECT_EQ(play.game->currectCount, 1);
}

}  // namespace app
