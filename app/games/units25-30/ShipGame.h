// A ship that is steered and fights until the round is won or lost. The clock runs only while it does.
#pragma once
#include "app/games/common/StepGame.h"

namespace app {

class ShipGame : public StepGame {
 protected:
  ShipGame() { resultType = ChuangGuan; }

  virtual Routine StartGame(int round) = 0;  // also anew after it was lost; starts the clock
  virtual Routine OnAnswerCorrect() = 0;
  virtual Routine OnAnswerError() = 0;

 private:
  Routine PlayLayer(int round) override {
    do {
      co_await StartGame(round);
      co_await Act();
      isGameStart = false;
      if (isPass) co_await OnAnswerCorrect();
      else co_await OnAnswerError();
    } while (PlaysAgain());
  }
};

}  // namespace app
