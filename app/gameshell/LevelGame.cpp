#include "app/gameshell/LevelGame.h"

#include <algorithm>

#include "app/core/SoundMgr.h"
#include "app/ui/QBPassGamePopPanel.h"
#include "app/ui/UIManager.h"

namespace app {

static constexpr int pointsOfALevel = 10;

Routine LevelGame::Play() {
  if (IsPk()) gameIndex = GetSubjectIndex(maxGameIndex + 1) - 1;
  co_await ShowTitle(pace.title);
  co_await GameStart();
  if (isChallenge()) PlayRounds();
  else PlayLevels();
}

Routine LevelGame::PlayLevel() {
  BeginRound(gameIndex + 1);
  verdict = {};
  StopTipContent();
  return RefreshGame();
}
Routine LevelGame::PlayLayer(int gameLayer) {
  gameIndex = gameLayer - 1;
  co_await PlayLevel();
  isPass = IsPassed();
}
Routine LevelGame::PlayLevels() {
  BeginLayers();
  while (gameIndex <= maxGameIndex) {
    co_await PlayLevel();
    if (IsPk()) co_return;
    subjectIndex = std::max(gameIndex, 0) + 1;
    isPass = IsPassed();
    if (isPass) ShowRounds(++gameIndex, pace.end);
    if (gameIndex > maxGameIndex) break;
    co_await seconds(isPass ? pace.next : pace.again);
    if (!isPass && gameType == GamePrimaryType::PassLevel && gameIndex >= popPassPanelGameIndex) co_await OfferPass();
  }
  co_await seconds(pace.end);
  GameOverSendScore();
}

void LevelGame::OnGameLayerChange(int gameLayer) {
  if (isChallenge()) return LessonGame::OnGameLayerChange(gameLayer);
  gameIndex = std::clamp(gameLayer, 1, maxGameIndex + 1) - 1;
  if (!LayersHaveBegun()) return;
  ClearLayer();
  PlayLevels();
}

// ---- answers ----

Routine LevelGame::ChooseRight() {
  while (true) {
    co_await Choose();
    if (chosen == right) break;
    co_await Refuse(chosen);
    Error();
    co_await seconds(refuseTime);
  }
}

// After a miss the child may answer again as soon as the input opens; a level that is passed stays so.
void LevelGame::SetCanChoice(bool can) {
  if (can && !IsPassed()) verdict = {};
  LessonGame::SetCanChoice(can);
}
void LevelGame::OpenCtrl() {
  if (!IsPassed()) verdict = {};
  LessonGame::OpenCtrl();
}

void LevelGame::Answer(bool isRight) {
  if (verdict || IsSettled()) return;
  const bool byLevels = gameType == GamePrimaryType::PassLevel;
  if (!isRight && errorLeavesOpen && IsControl() && !byLevels && !firstAnswerDecides()) return Miss();
  verdict = isRight;
  Decide(isRight);
  SetCanChoice(false);
  if (isRight) EndQuestion();
  Verdict(isRight);
  const bool earns = isRight && gameIndex >= 0;
  if (earns) CountRight();
  if (!isRight) {
    CountWrong();
    ShowWhatWasRight();
  }
  if (earns && byLevels) levelScore += pointsOfALevel;
  if (byLevels) score = levelScore;
  if (IsPk()) Settle(isRight, isRight ? pace.win : pace.lose);
  else if (isChallenge()) Settle(isRight, isRight ? pace.next : pace.again);
}

// A child that is stuck may go on trying, or stop and keep what it has reached.
Routine LevelGame::OfferPass() {
  SetPause(true);
  asksToGoOn = true;
  const Handler<> goOn = [this] { SetPause(asksToGoOn = false); };
  const Handler<> stop = [this] {
    SetPause(false);
    GameOverSendScore();
  };
  UIManager::Instance()->PushPanel(UIPanelType::QBPassGamePop, false,
                                   {QBPassGamePopPanel::Param::Create(float(score), goOn, stop)});
  while (asksToGoOn) co_await nextFrame();
}

// ---- while the child plays ----

void LevelGame::PlayBlink() {
  const Ref<Node> blink = node("blink");
  blink->alpha = 0;
  blink->setActive(true);
  tween(blink, 0.8).fadeTo(1).then([=, this] { tween(blink, 1).fadeTo(0).delay(0.2); });
}

}  // namespace app
