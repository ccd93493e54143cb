/*
 * Takes a game through its stages: PlayLayer sets one up and repeats AskStage until it is done or
 * a first answer has decided. AskStage opens the input, waits for a decision from whatever side it
 * comes, and plays the feedback.
 */
#include "app/gameshell/StageGame.h"

#include "app/core/SoundMgr.h"

namespace app {

Routine StageGame::Play() {
  isGameStart = false;
  co_await ShowTitle(pace.title);
  isGameStart = true;
  PlayRounds();
}
Routine StageGame::PlayLayer(int layer) {
  gameLayer = layer;
  Say(introduction());
  co_await StartGame(gameLayer);
  // Only the first stage has a prologue, and the game counts as not started while it lasts.
  if (gameLayer == 1 && !IsPk()) {
    isGameStart = false;
    co_await seconds(pace.prologue);
    isGameStart = true;
  }
  co_await AskStage();
  // After a right answer the stage goes on until it is done; after a wrong one, unless the first
  // answer decides.
  while (isPass ? !IsStageDone() : !firstAnswerDecides()) {
    if (introducesAgain) Say(introduction());
    if (startsAgain && !isPass) {
      ++tries;
      NextQuestion();
      co_await StartGame(gameLayer);
    }
    co_await AskStage();
  }
}

Routine StageGame::AwaitAnswer() {
  co_await Choose();
  if (!ByRemote()) co_await seconds(pace.tap);
  OnChoiceGame(chosen);
}

// One question, from asking it to the end of the feedback.
Routine StageGame::AskStage() {
  DoGameProgress();
  // The decision may come from outside the awaited input, which is why isPass is read and not the
  // choice.
  co_await UntilDecided(AwaitAnswer());
  Hush(introduction());
  if (!isPass) {
    CountWrong();
    Verdict(false);
    if (startsAgain) ShowWhatWasRight();
    co_await seconds(IsPk() ? pace.lost : pace.again);
    if (HasForgotten() && !firstAnswerDecides()) co_await ShowAgain();
    co_return;
  }
  CountRight();
  if (!IsStageDone()) StandOn();
  EndQuestion();
  co_await seconds(pace.mark);
  Verdict(true);
  if (IsStageDone()) ShowRounds(gameLayer, pace.next - pace.mark);
  // The times count from the right answer, so each wait is a difference: 1, then 1.5, then 1,
  // which makes 3.5 in all.
  co_await seconds(pace.fadeOut - pace.mark);
  if (IsStageDone() && gameLayer < lastRound()) DoGameFadeOut();
  co_await seconds(pace.next - pace.fadeOut);
}

}  // namespace app
