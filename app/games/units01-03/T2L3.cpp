// A balance shows which of two fruits is heavier. The child picks the heavier or the lighter one.
#include <cmath>

#include "app/games/units01-03/PairGame.h"

namespace app {

struct GamePrimaryT2L3 : PairGame {
  static constexpr float tilt = 12;  // degrees
  static constexpr int heavierSide[] = {2, 1, 1};

  GamePrimaryT2L3()
      : PairGame({"看看天平，哪个更重？", "PrimaryIntroduceT2L3"}, {"看看天平，哪个更轻？", "PrimaryIntroduceT2L3_1"},
                 {std::begin(heavierSide), std::end(heavierSide)}) {
    tipMaxTime = 8;
  }

  void start() override {
    for (int question = 1; question <= 3; ++question)
      for (int side = 1; side <= 2; ++side)
        AlsoChooses(Subject(question)->child("pan_" + std::to_string(side) + "/fruit"), Option(question, side));
    PairGame::start();
  }

  // The pans hang from the ends of the beam and stay upright. `side`: 1 the left one sinks, 2 the right one.
  Tween Sink(Ref<Node> balance, int side) {
    const Ref<Node> beam = balance->child("beam"), left = balance->child("pan_1"), right = balance->child("pan_2");
    Say("T2L3Sink");
    NextQuestion();  // nobody could know the answer before
    const float reach = std::abs(left->position.x);
    return tween(beam, 1.4).ease(Ease::OutElastic).vary(beam->rotation.z, side == 1 ? tilt : -tilt, [=](float degrees) {
      beam->rotation.z = degrees;
      const float rise = reach * std::sin(degrees * degree);
      left->position.y = -rise;
      right->position.y = rise;
    });
  }

  Routine Lay(Ref<Node> balance, int side) {
    const Ref<Node> fruit = balance->child("pan_" + std::to_string(side) + "/fruit");
    fruit->setActive(true);
    fruit->anim().play("drop");
    co_await seconds(0.4);
    Sink(balance, side);
  }

  Routine ShowPair(int question) override {
    const Ref<Node> balance = Subject(question)->child("balance");
    co_await seconds(1.5);
    if (question == 1) {  // one after the other, to show how a balance works
      Lay(balance, 1);
      co_await seconds(2);
      co_await Lay(balance, 2);  // only now it can be told
      co_await HearOut(2.6);
    } else {
      Sink(balance, heavierSide[question - 1]);
      co_await HearOut(1.5);
    }
  }
};
COMPONENT(GamePrimaryT2L3)

}  // namespace app
