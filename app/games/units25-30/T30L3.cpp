// Pairs of cards charge the laser, in three waves. Each pair is decided before the next is turned.
#include "app/games/units25-30/LaserCardsGame.h"

namespace app {

class GamePrimaryT30L3 : public LaserCardsGame {
  static constexpr double turnTime = 0.3;

  Routine PickCards() override {
    for (int energyCount = 0; energyCount < pairs();) {
      co_await Choose();
      const Ref<Node> first = chosen;
      TurnUp(first, turnTime);
      while (chosen == first) co_await Choose();
      const Ref<Node> second = chosen;
      TurnUp(second, turnTime);
      if (energyCount == pairs() - 1) isEnemyMove = false;
      co_await seconds(0.8);
      if (AreAlike(first, second)) {
        ++energyCount;
        co_await FlyToEnergy(first, second);
        if (Input::focus == second) FocusAfter(second);  // else the child has led it on
      } else {
        for (const Ref<Node>& one : {first, second}) turnCard(*this, one, false, turnTime);
        SoundMgr::Instance()->PlayError();
      }
    }
  }
};
COMPONENT(GamePrimaryT30L3)

}  // namespace app
