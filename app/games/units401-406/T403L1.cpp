// Breaking meteors as a challenge: the last ones end as 64 pieces.
#include "app/games/units25-30/MeteorGame.h"
#include "app/gameshell/LevelData.h"

namespace app {

struct GamePrimaryT403L1 : MeteorGame, LevelData {
  static constexpr Shower showers[] = {{300, 2, 0.5f},  {350, 4, 0.7f},  {400, 8, 0.8f},  {500, 8, 0.8f},
                                       {400, 16, 0.9f}, {450, 16, 0.9f}, {400, 32, 1.1f}, {420, 32, 1.1f},
                                       {400, 64, 1.2f}, {420, 64, 1.2f}};
  Shower ShowerOf(int layer) const override { return showers[layer - 1]; }
  void SetLevelData(
      const std::vector<float>& row) override {  // the second tells the pieces, which follow from the size
    MeteorGame::SetLevelData({row[0], int(row[2]), row[3]});
  }
};
COMPONENT(GamePrimaryT403L1)

}  // namespace app
