#include "app/gameshell/Child.h"

namespace app {

PLAYER(T17L5) {
  child.pick([&](Node& board) {
    const Vec top = child.reads("像时针") ? Vec{1, 0} : child.reads("反着转") ? Vec{-1, 0} : Vec{0, -1};
    const Vec seen = board.child("picture").frame().y;
    const bool isTheFigure = Child::picture(board) == Child::picture(child.node("showObj"));
    return isTheFigure && dot(top, seen) > 0.9f * lengthOf(seen);
  });
}

TEST(T17L5, TheFigureTurnsUntilItMatchesTheRightBoard) {
  for (const int layer : {1, 2, 3}) {
    GamePlayer play("T17L5", {.pkIndex = layer});
    Child(play).answer(true);
    play.run(1.5);
    const Node& answer = play.game->node(layer == 1 ? "ban3/picture" : layer == 2 ? "ban1/picture" : "ban2/picture");
    EXPECT_NEAR(std::remainder(play.game->node("showObj").rotation.z - answer.rotation.z, 360), 0, 0.1);
  }
}

}  // namespace app
