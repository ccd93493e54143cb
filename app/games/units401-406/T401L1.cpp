// The shooter in three lanes as a challenge: no two enemies in a row share a lane, and a clock tells how long they
// come.
#include "app/games/units25-30/SaucerLanesGame.h"
#include "app/gameshell/LevelData.h"

namespace app {

class GamePrimaryT401L1 : public SaucerLanesGame, public LevelData {
 public:
  GamePrimaryT401L1() { waitsForHost = true; }
  void SetLevelData(const std::vector<float>& row) override {
    SaucerLanesGame::SetLevelData({row[0], row[1], row[2], row[3], row[4]});
  }

 private:
  static constexpr Wave waves[] = {{3, 500, 1, 100, 50},      {3, 500, 1, 150, 50},      {3, 500, 0.9, 200, 100},
                                   {2.5, 550, 0.9, 220, 100}, {2.5, 600, 0.8, 220, 100}, {2, 650, 0.8, 250, 150},
                                   {2, 700, 0.7, 280, 150},   {1.5, 750, 0.5, 280, 150}, {1.4, 750, 0.5, 280, 150},
                                   {1.3, 800, 0.5, 280, 150}};
  int currentPosId = 0;

  Wave WaveOf(int layer) const override { return waves[layer - 1]; }
  int NextLane() override { return currentPosId = (currentPosId + Random::between(1, 2)) % 3; }
  void ShowTimeLeft(double seconds) override {
    node("Tips/gameTime").get<Text>().text = std::to_string(int(std::ceil(seconds))) + " s";
  }
};
struct T401L1Player : ShooterPlayer {};
struct T401L1Jiguang : ShooterJiguang {};
struct T401L1EnemyBullet : ShooterEnemyBullet {};
COMPONENT(GamePrimaryT401L1)
COMPONENT(T401L1Player)
COMPONENT(T401L1Jiguang)
COMPONENT(T401L1EnemyBullet)

}  // namespace app
