// One try a layer: a ship that obeys the keys, or a stick on the screen, until it has won or is lost.
#pragma once
#include "app/games/common/Steering.h"
#include "app/gameshell/OtherEx.h"
#include "app/gameshell/StepGame.h"

namespace app {

class StickShipGame : public StepGame {
 public:
  Ref<Steering> steering;
  Ref<Node> feichuan, roundArea;  // the ship; the stick's dish
  FIELDS(StepGame, steering, feichuan, roundArea)

  void start() override {
    const Ref<RoundContent> stick = OtherEx::Add<RoundContent>(roundArea);
    stick->frontObject = roundArea->child("Direction");
    stick->maxDistance = 60;  // the knob's middle stays in its dish
    stick->onDirection = {this, &StickShipGame::ObeyStick};
    StepGame::start();
  }

 protected:
  StickShipGame() { resultType = ChuangGuan; }
  virtual void ObeyStick(Vec way, float strength) = 0;
  virtual Routine StartGame(int round) = 0;  // until the child has the ship
  virtual Routine OnAnswerCorrect() = 0;
  virtual Routine OnAnswerError() = 0;

 private:
  Routine PlayLayer(int round) override {
    co_await StartGame(round);
    co_await Act();
    isGameStart = false;
    if (isPass) co_await OnAnswerCorrect();
    else co_await OnAnswerError();
  }
};

}  // namespace app
