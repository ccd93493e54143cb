// Two animals side by side: which one is smaller, or bigger?
#include "app/games/units01-03/PairGame.h"

namespace app {

struct GamePrimaryT1L5 : PairGame {
  GamePrimaryT1L5()
      : PairGame({"谁更大？选一选！", "PrimaryIntroduceT1L5_2"}, {"谁更小？选一选！", "PrimaryIntroduceT1L5_1"},
                 {2, 2, 1}) {
    refusing = Loop;
    errorWaiting = 1.3;
  }

  Ref<Node> Figure(Ref<Node> option) const override { return option->child("animal"); }

  Routine ShowPair(int question) override {
    co_await seconds(question == 1 ? 0.5 : 1);
    Say("T1L5In");
    for (int i = 1; i <= 2; ++i) {
      const Ref<Node> animal = Figure(Option(question, i));
      animal->setActive(true);
      animal->anim().play("enter");
      animal->anim().queue("breathe", Loop).speed(0.1 * Random::between(6, 16));
    }
    NextQuestion();
    co_await seconds(1.5);
  }
};
COMPONENT(GamePrimaryT1L5)

}  // namespace app
