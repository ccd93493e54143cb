#include "app/gameshell/Child.h"

namespace app {

PLAYER(T11L3) {
  child.pick([&](Node& figure) {
    const Node& photo = *child.shown(*child.shown(child.node("picture")).at(0)).at(0);
    return bool(figure.find(photo.nth(0).name()));
  });
}

TEST(T11L3, BeginsEveryBattleWithItsFirstScene) {
  GamePlayer play("T11L3", {.pkIndex = 3});
  EXPECT_TRUE(Child(play).choices().at(0)->find("yang"));
}

}  // namespace app
