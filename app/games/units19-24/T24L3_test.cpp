/*
 * Plays the memory game by noting portraits while their shields are off, and checks the end of the
 * battle and the form with two frames. The player finds the framed place by its position on the
 * board; the second test also counts the answers and the lifted shields.
 */
#include "app/games/units19-24/Stopwatch_test.h"
#include "app/gameshell/Child.h"

namespace app {

PLAYER(T24L3) {
  auto& seen = child.memory<std::map<Node*, std::string>>();
  const std::vector<Node*> places = child.node("ps").children();
  // The map is refreshed while shields are off, so it follows the new order of a later board.
  child.waitUntil([&] {
    for (Node* place : places)
      if (!place->child("dangban").active()) seen[place] = Child::picture(*place);
    return child.reads("是谁");
  });
  // The frame is cloned last, so it is the board's last child, and the place nearest to it is the
  // framed one.
  Node* framed = *std::ranges::min_element(places, {}, [&](Node* place) {
    return squaredLength(place->worldPosition() - child.node("tiban").children().back()->worldPosition());
  });
  child.pick([&](Node& card) { return Child::picture(card) == seen[framed]; });
}

TEST(T24L3, ABattleIsWonWhenTheAttackIsFendedOff) { expectBattleEnds("T24L3", true, 4.5); }

TEST(T24L3, ThePairFormOffersTheTwoFramedPortraitsOnce) {
  GamePlayer play("T24L3");
  Child child(play);
  const double title = 6, opened = secondsUntilOpen(play);
  EXPECT_NEAR(play.game->timerCount, opened - title, aFewFrames);
  play.game->call("OnAnswerOverGame2");
  std::set<std::string> framed;
  for (Node* place : child.node("ps").children())
    for (const Node* part : child.node("tiban").children())
      if (part->name() == "outlineObj(Clone)" && place->active() &&
          squaredLength(part->worldPosition() - place->worldPosition()) < 0.01f)
        framed.insert(Child::picture(*place));
  ASSERT_EQ(framed.size(), 2u);
  child.pick([&](Node& pair) {
    return framed == std::set{Child::picture(pair.child("first")), Child::picture(pair.child("second"))};
  });
  // The shields fade for 1 second after the pick; then their alpha is exactly 0.
  play.run(1.1);
  EXPECT_EQ(play.game->currectCount, 1);
  EXPECT_EQ(std::ranges::count_if(child.node("ps").children(),
                                  [](Node* place) { return place->child("dangban").alpha == 0; }),
            2);
}

}  // namespace app
