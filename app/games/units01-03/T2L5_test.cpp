/*
 * Plays T2L5 by picking the card that holds the shape named in the question, and checks what is
 * heard and seen after three right answers.
 */
#include "app/gameshell/Child.h"

namespace app {

PLAYER(T2L5) {
  // 半圆形 ends in 圆形 too, so the circle's key takes in the 了 before it to keep the two apart.
  static const std::map<std::string, std::string> shapes = {
      {"了圆形", "circle"}, {"三角形", "triangle"}, {"半圆形", "half"}, {"正方形", "square"}, {"五角星", "star"}};
  child.pick([&](Node& card) {
    return std::ranges::any_of(shapes,
                               [&](auto& shape) { return child.reads(shape.first) && card.find(shape.second); });
  });
}

TEST(T2L5, MakesASaladOfThreeFruits) {
  GamePlayer play("T2L5");
  Child child(play);
  for (int fruit = 1; fruit <= 3; ++fruit) child.answer(true);
  play.run(3);
  EXPECT_TRUE(play.heard("PrimaryIntroduceT2L5_6"));
  EXPECT_TRUE(play.see("Image_2")) << "the bowl";
  EXPECT_FALSE(play.see("question"));
}

}  // namespace app
