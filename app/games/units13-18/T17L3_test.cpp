/*
 * Plays T17L3 by finding the door named in the clue and looking one door's distance to the side it
 * gives. The test checks the number of enemies after a hit and after three misses.
 */
#include "app/gameshell/Child.h"

namespace app {

PLAYER(T17L3) {
  static const std::map<std::string, Vec> sides = {
      {"左边", {-234, 0}}, {"右边", {234, 0}}, {"上面", {0, 188}}, {"下面", {0, -188}}};
  child.pick([&](Node& door) {
    for (const Node* named : door.parent()->children())
      for (const auto& [words, way] : sides)
        if (child.reads(Child::text(*named) + "色门的" + words)) return named->position + way == door.position;
    return false;
  });
}

TEST(T17L3, AnEarlyAnswerEndsTheClueAndThreeMissesBeginTheLayerAnew) {
  GamePlayer play("T17L3");
  Child child(play);
  const auto enemies = [&] {
    return std::ranges::count_if(child.choices(), [](Ref<Node> door) { return door->child("baozi").active(); });
  };
  EXPECT_EQ(enemies(), 5);
  EXPECT_LT(play.game->timerCount, 7);  // the title is no play
  child.answer(true);
  EXPECT_EQ(enemies(), 4);
  // The side is spoken second, so an early answer must silence it before it begins.
  for (const char* side : {"t17l3shangfang", "t17l3xiafang", "t17l3zuobian", "t17l3youbian"})
    EXPECT_FALSE(play.heard(side));
  for (int miss = 0; miss < 3; ++miss) child.answer(false);
  EXPECT_EQ(enemies(), 5);
  EXPECT_EQ(play.game->errorCount, 3);
}

}  // namespace app
