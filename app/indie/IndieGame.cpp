/*
 * Takes a stand-alone game from its setup through a title of a few seconds to open input and play,
 * then passes its records on. While the game is paused, covered, over or still under its title,
 * update() stops before the arrow sound and the back key. Records are built from the running
 * counters by NewRecord() and leave through Send(), which drops whatever comes after the game is
 * over.
 */
#include "app/indie/IndieGame.h"

#include "app/core/SoundMgr.h"
#include "app/indie/IndieManager.h"
#include "app/ui/InputMgr.h"

namespace app {

void IndieGame::start() {
  showsHow = false;
  if (const Ref<Node> guide = node().find("GameGuide")) gameGuide = guide->has<GameGuide>();
  LessonGame::start();
  RegisterGetPauseEvent({this, &IndieGame::PauseAction});
  InitGame();
}

Routine IndieGame::Play() {
  constexpr double titleLasts = 4;  // seconds
  co_await ShowTitle(titleLasts);
  OpenCtrl();
  GameStart();
}

void IndieGame::update() {
  LessonGame::update();
  if (GetPause() || !JudgeInThisPanel() || isOverGame || title->active()) return;
  if (isPlayLeftRightSound) SoundMgr::Instance()->KeyArrowSound();
  if (!EnableQuitGame() && !backSkipsGuide && InputMgr::GetKeyDown(KeyCodeInput::Esc)) CheckViewEsc();
}

void IndieGame::ShowLoss() {
  untilReport = 1.5;
  ShowResultAni(false);
  SoundMgr::Instance()->PlayError();
}

bool IndieGame::IsTestScene() { return !QB::Indie; }

IndieScoreInfo::Shared IndieGame::NewRecord(bool showReport, bool isUpdateScore) const {
  IndieScoreInfo::Shared record = IndieScoreInfo::Create(gameUnit, gameLevel);
  record->errorCount = errorCount;
  record->correctCount = currectCount;
  record->time = int(timerCount);
  record->index = subjectIndex;
  record->showReport = showReport;
  record->isUpdateScore = isUpdateScore;
  return record;
}

void IndieGame::Send(IndieScoreInfo::Shared record) {
  if (isOverGame) return;
  indieScoreInfo = std::move(record);
  // Without a handler only a record with showReport ends the game; an interim one leaves
  // isOverGame false, so later records still pass the check above.
  if (OnGameOverHandler) GameOverSendScore();
  else isOverGame = indieScoreInfo->showReport;
}

void IndieGame::GameOver(bool isSuccess) {
  isPass = isSuccess;
  Send(NewRecord(true, true));
}

}  // namespace app
