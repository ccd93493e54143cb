// Games in which the child steers, shoots or plays on a board until a round is passed or lost. A lost round is played
// again; a battle or a challenge plays one round, once.
//
//   Routine StartGame(int round) override { ...; co_await seconds(1); }     // then the input opens
//   void GameUpdate() override {
//     if (hit) Decide(false);
//     if (arrived) Decide(true);
//   }
#pragma once
#include "app/gameshell/LessonGame.h"

namespace app {

class ActionGame : public LessonGame {
 protected:
  ActionGame() { isGameStart = false; }

  // What the game fills in.
  virtual Routine Prologue() { co_return; }    // once, after the title
  virtual Routine StartGame(int round) = 0;    // sets the round up, also anew after it was lost
  virtual Routine ShowOutcome(bool isPassed);  // until what follows; unless told otherwise, praise and the mark

  double titleTime = 4;    // seconds
  double lastOutcome = 2;  // so long ShowOutcome takes when the last round is won
  bool introduces = true;  // the task is spoken as each round is set up

 private:
  Routine Play() override;
  Routine PlayLayer(int round) override;
};

}  // namespace app
