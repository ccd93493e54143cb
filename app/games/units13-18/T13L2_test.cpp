/*
 * Plays the ice-cream game from what the screen shows. The player compares the wish in the bubble
 * with the cone, kind by kind, and makes the one press that brings the first difference closer, so
 * calling it again and again completes the order. The test checks that presses made too early
 * bring a spoken hint and no verdict.
 */
#include "app/games/units13-18/GuidedGame_test.h"

namespace app {

PLAYER(T13L2) {
  child.choices();
  for (const std::string kind : {"xuegao", "shuiguo", "tangguo", "zhuangshi"}) {
    const bool isBall = kind == "xuegao";
    const std::string group = isBall ? "xuegaoqiu" : kind;
    int number = std::stoi(shownIn(child.node("paopao_" + group)));
    // Turns to the next ball, 2 to 3 and 5 to 1, so it is one that exists and is not the wished
    // one.
    if (isBall && !child.rightly()) number = number % 5 + 1;
    if (shownIn(child.node("xuegaotong").child(group)) == std::to_string(number)) continue;
    if (!child.see(kind + "2_tubiao")) return child.press(child.node(kind + "Button"));
    Node& place = child.node("area" + std::to_string(number) + "button");
    return isBall ? bring(child, place, child.node("xuegaotong")) : child.press(place);
  }
  child.press(child.node("quedingButton"));
}

TEST(T13L2, WantsTheBallFirstAndAllFourKindsBeforeItJudges) {
  GamePlayer play("T13L2", {.pkIndex = 1});
  Child child(play);
  const auto press = [&](const char* control) {
    child.choices();
    child.press(child.node(control));
    play.run(0.7);
  };
  press("shuiguoButton");
  EXPECT_TRUE(play.heard("T13L2Xuegaoxianxuan"));
  EXPECT_TRUE(play.see("xuegao2_tubiao"));
  // Ball 1, then fruit 2 replaced by fruit 4; sweet and decoration are still lacking when the
  // confirm button is pressed.
  for (const char* control : {"area1button", "shuiguoButton", "area2button", "area4button", "quedingButton"})
    press(control);
  EXPECT_EQ(shownIn(child.node("xuegaotong").child("shuiguo")), "4");
  EXPECT_TRUE(play.heard("PrimaryIntroduceT13L2_HaimeiWancheng"));
  play.run(4);
  EXPECT_TRUE(play.battle.empty());
}

}  // namespace app
