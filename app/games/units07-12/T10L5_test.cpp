#include "app/gameshell/Child.h"

namespace app {

static Node& food(Child& child) { return *child.shown(*child.shown(child.node("showPic")).at(0)).at(0); }

PLAYER(T10L5) {
  child.pick([&](Node& animal) { return animal.name() == food(child).name(); });
}

TEST(T10L5, ThrowsTheFoodToWhereItsEaterStands) {
  for (uint64_t seed = 1; seed <= 6; ++seed) {
    GamePlayer play("T10L5", {.seed = seed});
    Child child(play);
    child.answer(true);
    play.run(1.3);
    const Node& eater = child.node("animals").child(food(child).name());
    EXPECT_TRUE(eater.contains(food(child).worldPosition()));
  }
}

}  // namespace app
