#include "app/gameshell/Child.h"

namespace app {

static Child::Nodes peeking(Child& child) {
  const Child::Nodes pictures = child.shown(child.node("choice"));
  return pictures.empty() ? pictures : child.shown(pictures[0]->child("hiding"));
}

PLAYER(T10L2) {
  child.choices();
  child.waitUntil([&] { return !peeking(child).empty(); });
  const std::string seen = peeking(child)[0]->name();
  child.pick([&](Node& card) { return card.name() == seen; });
}

TEST(T10L2, PeeksOnAfterAMissAndComesOutWhenFound) {
  GamePlayer play("T10L2");
  Child child(play);
  child.answer(false);
  for (const bool shows : {false, true, false})
    EXPECT_TRUE(play.until(2.4, [&] { return peeking(child).empty() != shows; }));
  child.answer(true);
  play.run(1.1);
  EXPECT_FALSE(play.until(4, [&] { return peeking(child).empty(); }));
}

}  // namespace app
