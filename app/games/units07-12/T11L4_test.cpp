#include "app/gameshell/Child.h"

namespace app {

static std::string clue(Child& child) {
  return child.shown(child.shown(child.node("ditu")).at(0)->child("clues")).at(0)->name();
}

PLAYER(T11L4) {
  child.pick([&](Node& exit) { return exit.name() == clue(child); });
}

TEST(T11L4, PlaysAWrongWayOutAndKeepsTheClue) {
  GamePlayer play("T11L4");
  Child child(play);
  child.answer(false);
  play.run(3.6);
  EXPECT_EQ(play.game->errorCount, 0);
  child.choices();
  EXPECT_EQ(play.game->errorCount, 1);
  play.tap(child.node("to" + clue(child)));
  play.run(3.3);
  EXPECT_EQ(play.game->currectCount, 1);
}

}  // namespace app
