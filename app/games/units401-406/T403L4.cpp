// The battle on the river as a challenge: the witch's balls and the water grow faster, and she retreats more often.
#include "app/games/units31-36/RiverGame.h"

namespace app {

struct GamePrimaryT403L4 : RiverGame {
  static constexpr Fight fights[] = {{300, 0, 50},   {350, 4.5, 50}, {400, 4.2, 55},  {420, 3.9, 60},  {450, 3.6, 70},
                                     {500, 3.4, 80}, {550, 2.8, 90}, {570, 2.3, 100}, {600, 1.9, 110}, {650, 1.5, 120}};

  Fight FightOf(int layer) const override { return fights[layer - 1]; }
  bool WipesAfter(bool) const override { return currentRound < int(std::size(fights)); }
};
COMPONENT(GamePrimaryT403L4)

}  // namespace app
