/*
 * A scripted child counts the segments from where the stars and lines stand, so the game's table
 * of answers is held against its pictures.
 */
#include "app/gameshell/Child.h"

namespace app {

static int segmentsInTheSky(Child& child) {
  Node& sky = *child.shown(child.node("timu")).at(0);
  int segments = 0;
  for (const Node* line : sky.child("lines").children()) {
    const auto liesOnIt = [&](const Node* star) {
      // In the line's own frame its length runs along x, so slanted lines need no extra care.
      const Vec place = line->frame().in(star->worldPosition());
      return std::abs(place.y) < 2 && std::abs(place.x) < line->size.x / 2 + 2;
    };
    const int stars = int(std::ranges::count_if(sky.child("stars").children(), liesOnIt));
    // Each pair of stars is one segment: four stars give 4 * 3 / 2 = 6, a single one gives 0.
    segments += stars * (stars - 1) / 2;
  }
  return segments;
}

PLAYER(T39L2) {
  child.pick([&](Node& button) { return std::stoi(child.text(button)) == segmentsInTheSky(child); });
}

TEST(T39L2, EverySecondLargeAnswerIsTheSmallestOfItsNumbers) {
  GamePlayer play("T39L2");
  Child child(play);
  child.answer(true);
  std::vector<bool> isSmallest;
  for (int dealt = 0; dealt < 20; ++dealt) {
    play.game->OnGameLayerChange(12);
    std::set<std::string> numbers;
    for (const Node* button : child.node("btns").children()) numbers.insert(child.text(*button));
    isSmallest.push_back(numbers == std::set<std::string>{"25", "26", "27"});
  }
  // Finding no two equal neighbours means that 25 is the smallest number in every other deal.
  EXPECT_EQ(std::ranges::adjacent_find(isSmallest), isSmallest.end());
}

TEST(T39L2, ABattleIsAboutTheFirstPicture) {
  GamePlayer play("T39L2", {.pkIndex = 7});
  Child child(play);
  child.choices();
  EXPECT_EQ(segmentsInTheSky(child), 1);
}

}  // namespace app
