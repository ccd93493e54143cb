/*
 * Plays the equation from what is on the screen: the numbers are read from the boxes, and the
 * fitting signs are found by trying the four pairs. The player answers sign by sign, while the
 * tests drag signs out of order, drag them before the question is open, or let a wrong pair fall.
 * They share fittingSigns, which must be asked once the numbers are written, since it parses their
 * text.
 */
#include "app/games/units19-24/Stopwatch_test.h"
#include "app/gameshell/Child.h"

namespace app {

// Boxes carry the names number1, number3, number5 and number7, so the argument is the position in
// the equation and not a count of numbers. Text that is no number makes stoi throw.
static int shown(Child& child, int box) { return std::stoi(Child::text(child.node("number" + std::to_string(box)))); }

// The signs that fit what is on the screen, "0" for plus and "1" for minus.
static std::pair<std::string, std::string> fittingSigns(Child& child) {
  // Plus is tried before minus, as in the game's own search, so an equation with two solutions
  // such as 5 _ 2 _ 2 = 5 gives plus, minus.
  for (const int first : {1, -1})
    for (const int second : {1, -1})
      if (shown(child, 1) + first * shown(child, 3) + second * shown(child, 5) == shown(child, 7))
        return {first > 0 ? "0" : "1", second > 0 ? "0" : "1"};
  throw std::runtime_error("no signs fit");
}

PLAYER(T22L3) {
  child.choices();
  const auto [first, second] = fittingSigns(child);
  // It errs only with the second sign: two wrong ones may make a right pair, as in 5 - 2 + 2.
  if (child.see("slot1/cursor")) return child.press(child.node("simbolBoard/" + first));
  const std::string wanted = second;
  child.pick([&](Node& sign) { return sign.name() == wanted; });
}

TEST(T22L3, TakesDraggedSignsInAnyOrderAndReplacesThem) {
  GamePlayer play("T22L3");
  Child child(play);
  child.choices();
  const auto [first, second] = fittingSigns(child);
  // The first drag puts the wrong sign in the second gap, the next one replaces it, and the last
  // fills the first gap. A pair is judged only when both gaps are full, so the replaced sign costs
  // no error.
  for (const auto& [sign, slot] :
       {std::pair{std::string(second == "0" ? "1" : "0"), "slot2"}, {second, "slot2"}, {first, "slot1"}}) {
    child.carry(child.node("simbolBoard/" + sign), child.node(slot));
    child.wait(0.5);
  }
  EXPECT_EQ(play.game->currectCount, 1);
  EXPECT_EQ(play.game->errorCount, 0);
}

TEST(T22L3, TwoSignsThatAreDraggedTooEarlyFillBothGaps) {
  GamePlayer play("T22L3");
  Child child(play);
  ASSERT_TRUE(play.until(20, [&] { return bool(child.see("simbolBoard")); }));
  // The board takes half a second to come down, and a drag has to start from where its signs come
  // to rest.
  play.run(0.6);
  const auto [first, second] = fittingSigns(child);
  play.drag(child.node("simbolBoard/" + first), child.node("slot1"));
  play.drag(child.node("simbolBoard/" + second), child.node("slot2"));
  // FillSlots lights a cursor while it waits for a choice. None at the first gap shows that this
  // gap is not being asked for, although both drags have been made.
  ASSERT_FALSE(child.see("slot1/cursor"));
  ASSERT_TRUE(play.until(8, [&] { return play.game->currectCount == 1; }));
}

TEST(T22L3, AWrongPairFallsAndLeavesTheSameEquation) {
  GamePlayer play("T22L3");
  Child child(play);
  child.choices();
  const auto fitting = fittingSigns(child);
  const int result = shown(child, 7);
  child.answer(true);
  child.answer(false);
  secondsUntil(play, [&] { return play.game->errorCount == 1; });
  // The made result stands for 1.5 seconds, then two signs fall for 1.5 seconds each: 1.5 + 2 *
  // 1.5 = 4.5.
  EXPECT_NEAR(secondsUntilOpen(play), 4.5, aFewFrames);
  EXPECT_TRUE(play.see("slot1/cursor"));
  EXPECT_EQ(fittingSigns(child), fitting);
  EXPECT_EQ(shown(child, 7), result);
}

}  // namespace app
