// A child who waits until all crocodiles are in sight, and tries their numbers in the equation.
#pragma once
#include "app/games/units19-24/Equation_test.h"
#include "app/games/units19-24/Stopwatch_test.h"

namespace app {

inline void pickCrocodile(Child& child) {
  constexpr float inSight = 570;
  child.waitUntil([&] {
    const Child::Nodes open = child.open();
    return !open.empty() && std::ranges::all_of(child.node("eyus").children(), [](Node* eyu) {
      return !eyu->interactable || eyu->position.x < inSight;
    });
  });
  child.pick([&](Node& eyu) { return equationHolds(child.node("timu"), std::stoi(Child::text(eyu))); });
}

inline bool fitsEquation(GamePlayer& play, const Node& eyu) {
  return equationHolds(play.game->node("timu"), std::stoi(Child::text(eyu)));
}

// Three right picks, with keys and taps on the others throughout each attack.
inline void expectAttacksKeepTheirCrocodiles(GamePlayer& play) {
  secondsUntilOpen(play);
  play.run(10);
  const std::vector<Node*> eyus = play.game->node("eyus").children();
  for (int standing = 5; standing >= 3; --standing) {
    secondsUntilOpen(play);
    EXPECT_EQ(play.game->node("guozai_spine").position.x, -526);
    play.run(0.7);  // nobody sees the next sum at once
    Node& picked =
        **std::ranges::find_if(eyus, [&](Node* eyu) { return eyu->interactable && fitsEquation(play, *eyu); });
    play.tap(picked);
    for (size_t other = 0; picked.interactable && other < 100; ++other) {
      play.press(other % 2 ? Key::Down : Key::Right);
      if (!lessonOf(play).canChoice) play.tapAt(Child::placeOf(*eyus[other % eyus.size()]));
    }
    EXPECT_EQ(std::ranges::count(eyus, true, &Node::interactable), standing);
    EXPECT_FALSE(picked.interactable);
  }
  EXPECT_FALSE(play.until(3, [&] { return lessonOf(play).canChoice; }));
  EXPECT_EQ(play.game->errorCount, 0);
  EXPECT_EQ(play.game->currectCount, 2);
}

// A wrong pick while a bite has begun: the end of that attack opens nothing. Answers how many friends fell.
inline long expectShutAfterABite(GamePlayer& play) {
  secondsUntil(play, [&] { return play.heard("T24L2EyuGongji"); });
  play.tap(
      **std::ranges::find_if(play.game->node("eyus").children(), [&](Node* eyu) { return !fitsEquation(play, *eyu); }));
  EXPECT_FALSE(play.until(2.5, [&] { return lessonOf(play).canChoice; }));
  const long fallen = std::ranges::count_if(play.game->node("heroes").children(),
                                            [](Node* one) { return one->child("dizzy").pose.alpha > 0; });
  EXPECT_FALSE(play.until(3, [&] { return lessonOf(play).canChoice; }));
  EXPECT_EQ(play.game->errorCount, 2);
  return fallen;
}

}  // namespace app
