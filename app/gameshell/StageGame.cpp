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
  if (gameLayer == 1 && !IsPk()) co_await seconds(pace.prologue);
  co_await AskStage();
  while (answer == Wrong && !firstAnswerDecides()) {
    if (introducesAgain) Say(introduction());
    co_await AskStage();
  }
  isPass = answer == Right;
}

// One question, from asking it to the end of the feedback.
Routine StageGame::AskStage() {
  answer = None;
  DoGameProgress();
  co_await Choose();
  if (!Input::focusShows) co_await seconds(pace.tap);
  OnChoiceGame(chosen);
  while (answer == None) co_await nextFrame();
  SoundMgr::Instance()->StopClip(introduction());
  if (answer == Wrong) {
    CountWrong();
    SoundMgr::Instance()->PlayError();
    ShowMark(false);
    co_await seconds(IsPk() ? pace.lost : pace.again);
    co_return;
  }
  CountRight();
  co_await seconds(pace.mark);
  SoundMgr::Instance()->PlayCorrect();
  ShowMark(true);
  ShowRounds(gameLayer);
  co_await seconds(pace.fadeOut - pace.mark);
  if (gameLayer < lastRound()) DoGameFadeOut();
  co_await seconds(pace.next - pace.fadeOut);
}

}  // namespace app
