/*
 * Plays the till game by reading its displays and pressing its controls. The player works out
 * afresh for each press what is still missing from the change, so it needs no plan of its own. The
 * tests check how the tray adds up under drops, quick taps and clearing, and that the hint shown
 * after two misses goes away as money is laid.
 */
#include "app/games/units13-18/GuidedGame_test.h"

namespace app {

static float amount(const Node& display) { return std::stof(Child::text(display)); }

PLAYER(T13L1) {
  child.choices();
  const float missing = amount(child.node("zhaoling")) - amount(child.node("shizhao"));
  // Halves are exact in a float, so the comparison with 0 holds. A wrong answer is given by
  // checking out while money is still missing.
  if (missing == 0 || !child.rightly()) return child.press(child.node("okbutton"));
  // Largest first: 6.5 missing gives yuan5, yuan1 and yuan0d5 over three presses, then the check
  // button.
  child.press(child.node(missing >= 10 ? "yuan10" : missing >= 5 ? "yuan5" : missing >= 1 ? "yuan1" : "yuan0d5"));
}

TEST(T13L1, AddsUpWhatTheCustomerOrTheTrayGetsUntilItIsCleared) {
  GamePlayer play("T13L1", {.pkIndex = 3});
  Child child(play);
  child.choices();
  EXPECT_EQ(amount(child.node("yinshou")) + amount(child.node("zhaoling")), 20);
  // The drop zone is at (360, 100) with radius 250: 112 is 248 away and counts, 108 is 252 away
  // and does not. The last drop is far outside and counts because it lies on the tray.
  const struct {
    const char* money;
    Vec drop;
    const char* given;
  } cases[] = {{"yuan5", {112, 100}, "5"},
               {"yuan10", {108, 100}, "5"},
               {"yuan0d5", {360, 100}, "5.5"},
               {"yuan5", {500, -300}, "10.5"}};
  for (const auto& [money, drop, given] : cases) {
    play.drag(Child::placeOf(child.node(money)), drop);
    play.run(0.6);
    EXPECT_EQ(Child::text(child.node("shizhao")), given);
  }
  for (const char* given : {"11.5", "12.5"}) {  // quickly, one after the other
    play.tap(child.node("yuan1"));
    play.run(0.2);
    EXPECT_EQ(Child::text(child.node("shizhao")), given);
  }
  child.press(child.node("clearButton"));
  play.run(0.1);
  EXPECT_EQ(Child::text(child.node("shizhao")), "0");
  play.press(Key::Up);  // to a note; nothing lies above that
  play.press(Key::Up);
  EXPECT_EQ(Input::focus->name(), "okbutton");
}

TEST(T13L1, AfterTwoMissesWhatIsDueLiesFaintlyOnTheTrayUntilItIsLaid) {
  GamePlayer play("T13L1");
  Child child(play);
  for (int misses = 0; misses < 2; ++misses) child.answer(false);
  child.choices();
  const std::vector<Node*>& tray = child.node("till").children();
  const auto isFaint = [](const Node* money) { return money->alpha < 1; };
  EXPECT_FALSE(tray.empty());
  EXPECT_TRUE(std::ranges::all_of(tray, isFaint));
  EXPECT_EQ(amount(child.node("shizhao")), 0);
  while (amount(child.node("shizhao")) < amount(child.node("zhaoling"))) child.answer(true);
  EXPECT_TRUE(std::ranges::none_of(tray, isFaint));
}

}  // namespace app
