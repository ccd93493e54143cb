/*
 * Repeats the gate's code as a child would and checks the clock around it: when an answer is late,
 * how close two taps may be, when the first light may be entered and how long the door takes. The
 * tests read lamps and typed dots from the scene, so a code is learned by watching it or through
 * the child's helpers.
 */
#include "app/games/units19-24/DoorCodeGame_test.h"
#include "app/games/units19-24/Stopwatch_test.h"

namespace app {

PLAYER(T22L5) { repeatDoorCode(child); }

TEST(T22L5, ACodeIsLateTwentyFiveSecondsAfterItWasShown) {
  GamePlayer play("T22L5");
  secondsUntilOpen(play);
  // Half a second before the limit no error may count; the next second carries the clock past 25.
  play.run(24.5);
  EXPECT_EQ(play.game->errorCount, 0);
  play.run(1);
  EXPECT_EQ(play.game->errorCount, 1);
}

TEST(T22L5, TwoQuickTapsOnALampAreTwoLights) {
  GamePlayer play("T22L5");
  Child child(play);
  const Ref<Node> lamp = child.choices().front();
  play.tap(*lamp);
  // The second tap comes while the first may still be showing, and both must leave a typed dot at
  // full alpha.
  play.run(0.15);
  play.tap(*lamp);
  play.run(0.1);
  const auto isTyped = [](const Node* dot) { return dot->alpha == 1; };
  EXPECT_EQ(std::ranges::count_if(child.node("ti1/Content/liang/typed").children(), isTyped), 2);
}

TEST(T22L5, WhoKnowsTheCodeBeginsAsSoonAsItHasShown) {
  GamePlayer play("T22L5");
  const std::vector<Node*> lamps = play.game->node("ti1").child("nodes").children();
  // A change is noted, not a frame, so a lamp that stays lit counts once. The dark entries keep a
  // lamp that shines twice in a row apart: lamp, dark, lamp becomes two lights when the nulls are
  // erased.
  std::vector<Node*> code = {nullptr};  // and the dark between two lights
  while (!lessonOf(play).canChoice) {
    const auto lit = std::ranges::find_if(lamps, [](Node* lamp) { return lamp->child("Image").running(); });
    Node* const shines = lit == lamps.end() ? nullptr : *lit;
    if (shines != code.back()) code.push_back(shines);
    play.frame();
  }
  std::erase(code, nullptr);
  for (const Node* lamp : code) {
    play.tapAt(Child::placeOf(*lamp));
    play.run(0.5);
  }
  EXPECT_EQ(play.game->currectCount, 1);
}

TEST(T22L5, ARightCodeLeadsThroughTheDoorToTheNextOne) {
  GamePlayer play("T22L5");
  Child child(play);
  EXPECT_NEAR(secondsUntil(play, [&] { return play.heard("PrimaryIntroduceT22L5_1"); }), 7.4, aFewFrames);
  for (int light = 0; light < 3; ++light) child.answer(true);
  EXPECT_NEAR(secondsUntil(play, [&] { return child.node("ti2").active(); }), 1.8, aFewFrames);
  EXPECT_NEAR(secondsUntil(play, [&] { return !child.node("ti1").active(); }), 4, aFewFrames);
  // The next code has four lights, at 1.1 seconds for each.
  EXPECT_NEAR(secondsUntilOpen(play), 4 * 1.1, aFewFrames);
}

}  // namespace app
