#include "app/games/units13-18/GuidedGame_test.h"

namespace app {

PLAYER(T14L2) {
  const Child::Nodes hollows = child.choices();
  Node& held = *Child::shown(child.node("jiqishouFollow")).at(0);
  const auto fits = [&](Node& hollow) { return hollow.name() == held.name() + "Button"; };
  if (child.byRemote || !child.rightly() || hollows.size() % 2 == 0) return child.pick(fits);
  child.carry(held, child.node(held.name() + "Button"));
}

TEST(T14L2, EmptiesTheUpperRowFirstAndCountsEveryPlacement) {
  GamePlayer play("T14L2");
  Child child(play);
  child.choices();
  const std::string first = shownIn(child.node("jiqishouFollow"));
  child.answer(true);
  child.choices();
  play.tap(child.node(first + "Button"));  // it is filled
  child.answer(true);
  EXPECT_EQ(play.game->errorCount, 1);
  child.choices();
  EXPECT_EQ(child.node("tray1/layer1").children().size(), 0);
  EXPECT_EQ(child.node("tray1/layer2").children().size(), 2);
  while (!play.game->isOverGame) child.answer(true);
  EXPECT_EQ(play.game->currectCount, 15);
}

TEST(T14L2, APressThatComesBeforeTheClawHoldsAToolIsMeantForNoOther) {
  GamePlayer play("T14L2");
  Child child(play);
  const Child::Nodes hollows = child.choices();
  const std::string held = shownIn(child.node("jiqishouFollow")) + "Button";
  child.answer(false);
  play.run(2);
  play.tap(child.node(held));
  child.choices();
  play.run(0.5);
  EXPECT_EQ(play.game->errorCount, 1);
}

TEST(T14L2, OnlyTheHollowsOfTheSetInTheBoxTakeATap) {
  GamePlayer play("T14L2", {.pkIndex = 2});
  Child child(play);
  const Child::Nodes hollows = child.choices();
  EXPECT_EQ(hollows.size(), 5);
  for (const Ref<Node>& hollow : hollows) EXPECT_EQ(hollow->parent()->name(), "set2");
}

}  // namespace app
