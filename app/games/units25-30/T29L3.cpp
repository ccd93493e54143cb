// The shooter in three lanes, over three waves.
#include "app/games/units25-30/SaucerLanesGame.h"

namespace app {

struct GamePrimaryT29L3 : SaucerLanesGame {
  static constexpr Wave waves[] = {{3, 500, 1, 100, 50}, {3, 500, 1, 150, 100}, {5, 500, 0.6, 200, 150}};
  // Rounds count from 1 and the table from 0, so round 3 takes the last wave.
  Wave WaveOf(int round) const override { return waves[round - 1]; }
};
// These add nothing of their own; the shared classes do the work.
struct T29L3Player : ShooterPlayer {};
struct T29L3Jiguang : ShooterJiguang {};
struct T29L3EnemyBullet : ShooterEnemyBullet {};
COMPONENT(GamePrimaryT29L3)
COMPONENT(T29L3Player)
COMPONENT(T29L3Jiguang)
COMPONENT(T29L3EnemyBullet)

}  // namespace app
