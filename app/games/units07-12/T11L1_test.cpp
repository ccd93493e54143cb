#include "app/gameshell/Child.h"

namespace app {

static Child::Nodes inCabinet(Child& child) { return child.shown(*child.shown(child.node("shelves")).at(0)); }

PLAYER(T11L1) {
  child.pick([&](Node& card) {
    const std::string article = child.picture(card.child("article"));
    return std::ranges::none_of(inCabinet(child), [&](const Ref<Node>& it) { return child.picture(*it) == article; });
  });
}

TEST(T11L1, PutsTheMissingArticleBack) {
  GamePlayer play("T11L1");
  Child child(play);
  child.answer(true);
  play.run(0.9);
  EXPECT_EQ(inCabinet(child).size(), 2);
  play.run(0.4);
  EXPECT_EQ(inCabinet(child).size(), 3);
  EXPECT_TRUE(child.node("copies").children().empty());
}

TEST(T11L1, RestsWhileTheSceneForbidsItsCards) {
  GamePlayer play("T11L1");
  Child child(play);
  Node& last = *child.choices().back();
  child.moveFocusTo(last);
  play.game->node().call("ForbidBtn");
  EXPECT_TRUE(child.open().empty());
  play.run(1);
  play.game->node().call("ResetBtn");
  EXPECT_EQ(Input::focus, Ref<Node>(last));
}

}  // namespace app
