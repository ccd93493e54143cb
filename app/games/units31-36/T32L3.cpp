// The battle on the river, in three fights.
#include "app/games/units31-36/RiverGame.h"

namespace app {

struct GamePrimaryT32L3 : RiverGame {
  Fight FightOf(int round) const override {
    static constexpr Fight fights[] = {{300, 0}, {400, 4}, {500, 3}};
    return fights[round - 1];
  }
  bool WipesAfter(bool isWon) const override { return !IsPk() && currentRound + isWon < roundCount; }
};
COMPONENT(GamePrimaryT32L3)

}  // namespace app
