/*
 * Plays the clock game by reading the scene, choosing the rule by the button's parent: hands by
 * thickness, numbers by the ring's place, times by both hands' rotation.
 */
#include "app/gameshell/Child.h"

namespace app {

static bool isTheHandAskedFor(const Child& child, Node& button) {
  const auto thickness = [](Node& of) { return of.child("Icon").size.x * of.child("Icon").scale.x; };
  // Hands are ranked by drawn width: none thicker means the hour hand, one the minute hand, two
  // the second hand.
  const long thicker = std::ranges::count_if(child.node("ti1").children(),
                                             [&](Node* other) { return thickness(*other) > thickness(button); });
  return child.reads(thicker == 0 ? "时针" : thicker == 1 ? "分针" : "秒针");
}

// The 0.01 keeps 89.9 degrees at 3 instead of 2; the second % 12 lifts negatives, so -30 gives 11.
static int numberAt(float degreesClockwise) { return (int(std::floor(degreesClockwise / 30 + 0.01f)) % 12 + 12) % 12; }

PLAYER(T33L4) {
  child.pick([&](Node& button) {
    if (button.parent()->name() == "ti1") return isTheHandAskedFor(child, button);
    const std::string text = child.text(button);
    const Vec ring = child.node("yuan").position;
    // With x before y the angle runs clockwise from the top.
    if (button.parent()->name() == "ti2") return std::stoi(text) % 12 == numberAt(std::atan2(ring.x, ring.y) / degree);
    return std::stoi(text) % 12 == numberAt(-child.node("ShiZhen").rotation.z) &&
           std::stoi(text.substr(3)) == 5 * numberAt(-child.node("FenZhen").rotation.z);
  });
}

TEST(T33L4, TakesThreeHandsFiveNumbersAndOneTimeAndAUsedButtonIsWrong) {
  GamePlayer play("T33L4");
  Child child(play);
  child.choices();
  child.answer(true);
  const Ref<Node> used = Input::focus;
  play.run(2);  // before that it would belong to the first press
  child.press(*used);
  play.run(0.1);
  EXPECT_EQ(play.game->errorCount, 1);
  // Eight answers remain of nine, as the first is already given.
  for (int answer = 1; answer < 3 + 5 + 1; ++answer) {
    EXPECT_FALSE(play.over());
    child.answer(true);
  }
  EXPECT_TRUE(play.until(5, [&] { return play.over(); }));
  EXPECT_EQ(play.game->currectCount, 3);
  EXPECT_EQ(play.game->errorCount, 1);
}

}  // namespace app
