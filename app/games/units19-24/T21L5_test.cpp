/*
 * Plays the prize cabinet by picking the card whose picture does not show in the lit row, and
 * checks that all the lessons' gaps take twelve right picks.
 */
#include "app/gameshell/Child.h"

namespace app {

PLAYER(T21L5) {
  child.pick([&](Node& button) {
    const float row = Child::placeOf(child.node("guangquan")).y;
    return std::ranges::none_of(child.node("cells").children(), [&](Node* cell) {
      const bool isInRow = std::abs(Child::placeOf(*cell).y - row) < 10;
      return isInRow && cell->child("picture").active() && Child::picture(*cell) == Child::picture(button);
    });
  });
}

TEST(T21L5, EachRowHidesAnotherKindAndTwelvePicksEndTheLesson) {
  GamePlayer play("T21L5");
  Child child(play);
  child.byRemote = true;
  std::set<std::string> picked;
  child.beforeInput = [&] { picked.insert(Child::picture(*Input::focus)); };
  for (int pick = 0; pick < 12; ++pick) child.answer(true);
  ASSERT_TRUE(play.until(4, [&] { return play.over(); }));
  // Three subjects with four kinds each, and no picture used twice.
  EXPECT_EQ(picked.size(), 12u);
  EXPECT_EQ(play.game->currectCount, 12);
}

}  // namespace app
