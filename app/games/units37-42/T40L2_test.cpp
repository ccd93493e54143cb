/*
 * The scripted child picks the shape whose picture is not among the pieces of the figure on show,
 * and the test deals one layer until that shape has been on all five buttons.
 */
#include "app/gameshell/Child.h"

namespace app {

PLAYER(T40L2) {
  child.pick([&](Node& button) {
    const Child::Nodes pieces = child.shown(child.shown(child.node("panel")).at(0)->child("pieces"));
    return std::ranges::none_of(
        pieces, [&](Ref<Node> piece) { return child.picture(*piece) == child.picture(button.child("icon")); });
  });
}

TEST(T40L2, TheStrangerLandsOnEveryButton) {
  GamePlayer play("T40L2");
  Child child(play);
  child.answer(true);
  std::set<std::string> taken;
  // Forty deals are the limit if a button never gets its turn.
  for (int dealt = 0; dealt < 40 && taken.size() < 5; ++dealt) {
    play.game->OnGameLayerChange(3);
    child.answer(true);
    taken.insert(Input::focus->name());
  }
  EXPECT_EQ(taken.size(), 5u);
  EXPECT_EQ(play.game->errorCount, 0);
}

}  // namespace app
