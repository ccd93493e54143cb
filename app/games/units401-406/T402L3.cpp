// Pairs of cards charge the laser, as a challenge: the enemies grow faster, and the child need not wait for a pair to
// be decided before it turns the next.
#include "app/games/units25-30/LaserCardsGame.h"

namespace app {

class GamePrimaryT402L3 : public LaserCardsGame {
  static constexpr double turnTime = 0.2;
  std::map<Ref<Node>, int> timesTurned;

  float EnemySpeed() const override { return 12 * (1 + 0.35f * float(std::max(0, currentRound - 3))); }

  Routine PickCards() override {
    timesTurned.clear();
    for (int realEnergyCount = 0; realEnergyCount < pairs();) {
      co_await Choose();
      const Ref<Node> first = TakeChosen();
      while (chosen == first) co_await Choose();
      const Ref<Node> second = TakeChosen();
      if (AreAlike(first, second)) {
        ++realEnergyCount;
        first->interactable = second->interactable = false;
        FocusAfter(second);
      }
      CheckResult(first, second);
    }
    isEnemyMove = false;
  }

  Ref<Node> TakeChosen() {
    ++timesTurned[chosen];
    TurnUp(chosen, turnTime);
    return chosen;
  }

  // A card that was picked again meanwhile stays face up for its new pair.
  Routine CheckResult(Ref<Node> first, Ref<Node> second) {
    constexpr double judgedAfter = 0.6;  // seconds from the second card's pick
    std::map<Ref<Node>, int> before = timesTurned;
    co_await seconds(judgedAfter);
    if (AreAlike(first, second)) {
      FlyToEnergy(first, second);
      co_return;
    }
    for (const Ref<Node>& one : {first, second})
      if (timesTurned[one] == before[one]) turnCard(*this, one, false, turnTime);
    SoundMgr::Instance()->PlayError();
  }
};
COMPONENT(GamePrimaryT402L3)

}  // namespace app
