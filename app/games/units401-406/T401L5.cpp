// The flight into the depth as a challenge: things come ever faster and closer together.
#include "app/games/units31-36/SpaceLanesGame.h"
#include "app/gameshell/LevelData.h"

namespace app {

struct GamePrimaryT401L5 : SpaceLanesGame, LevelData {
  GamePrimaryT401L5() { resultType = ChuangGuan; }
  void SetLevelData(const std::vector<float>& row) override { SpaceLanesGame::SetLevelData({row[0], row[1], row[2]}); }

  Flight FlightOf(int layer) const override {
    static constexpr Flight flights[] = {{8, 1.5, 35},   {6.5, 1, 40},   {5, 0.9, 50}, {4.5, 0.8, 55}, {4.9, 0.8, 55},
                                         {3.2, 0.7, 60}, {2.6, 0.6, 60}, {2, 0.5, 60}, {1.5, 0.4, 60}, {1, 0.2, 50}};
    return flights[layer - 1];
  }
};
COMPONENT(GamePrimaryT401L5)

}  // namespace app
