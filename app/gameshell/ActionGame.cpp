#include "app/gameshell/ActionGame.h"

#include "app/core/SoundMgr.h"

namespace app {

Routine ActionGame::Play() {
  co_await ShowTitle(titleTime);
  isGameStart = true;
  co_await Prologue();
  PlayRounds();
}

Routine ActionGame::PlayLayer(int round) {
  if (introduces) Say(asked);
  co_await StartGame(round);
  co_await Act();
  if (isPass) {
    CountRight();
    EndQuestion();
    ShowRounds(round, lastOutcome);
  } else {
    CountWrong();
    ShowWhatWasRight();
  }
  co_await ShowOutcome(isPass);
}

Routine ActionGame::ShowOutcome(bool isPassed) {
  Verdict(isPassed);
  co_await seconds(2);
}

}  // namespace app
