/*
 * Reads the code off the boards while it is shown, then types it on the keys. The player types it
 * backwards to lose, and the test checks repeated digits and the clearing key.
 */
#include "app/gameshell/Child.h"

namespace app {

static std::string digitsShown(Child& child) {
  std::string digits;
  for (int i = 1; i <= 5; ++i) {
    const Node& number = child.node("shuziban" + std::to_string(i) + "/number");
    // A number that is fading in or out does not count, only one at full strength.
    if (number.running() && number.alpha == 1) digits += Child::text(number);
  }
  return digits;
}
static std::string readCode(Child& child) {
  std::string code;
  child.waitUntil([&] {
    if (!child.open().empty()) return true;
    // The last full reading is kept, because the numbers begin to fade as the keys open.
    if (!digitsShown(child).empty()) code = digitsShown(child);
    return false;
  });
  return code;
}
static void type(Child& child, const std::string& digits) {
  for (const char digit : digits) {
    child.choices();
    child.press(child.node(std::string("shuzi") + digit));
  }
  child.wait(0.5);
}

PLAYER(T27L1) {
  std::string code = readCode(child);
  // The digits of a code all differ, so the reversed code is sure to be wrong.
  if (!child.rightly()) std::ranges::reverse(code);
  type(child, code);
}

TEST(T27L1, TakesEachDigitOnceUntilAllIsCleared) {
  GamePlayer play("T27L1");
  Child child(play);
  const std::string code = readCode(child);
  ASSERT_EQ(code.size(), 4u);
  // The second press finds its key already marked and must add nothing.
  type(child, std::string(2, code[1]));
  play.run(1);
  EXPECT_EQ(digitsShown(child), code.substr(1, 1));
  child.press(child.node("qingchu"));
  type(child, code);
  EXPECT_EQ(play.game->currectCount, 1);
  EXPECT_EQ(play.game->errorCount, 0);
}

}  // namespace app
