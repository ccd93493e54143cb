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
  levels = isChallenge() ? PlayRounds() : PlayLevels();
}

Routine LevelGame::PlayLayer(int gameLayer) {
  gameIndex = gameLayer - 1;
  StopTipContent();
  co_await RefreshGame();
  isPass = passed;
  co_await seconds(passed ? pace.next : pace.again);
}
Routine LevelGame::PlayLevels() {
  while (gameIndex <= maxGameIndex) {
    StopTipContent();
    co_await RefreshGame();
    if (IsPk()) co_return;
    if (passed) ShowRounds(++gameIndex);
    if (gameIndex > maxGameIndex) break;
    co_await seconds(passed ? pace.next : pace.again);
    if (!passed && gameType == GamePrimaryType::PassLevel && gameIndex >= popPassPanelGameIndex) co_await OfferPass();
  }
  co_await seconds(pace.end);
  GameOverSendScore();
}

void LevelGame::OnGameLayerChange(int gameLayer) {
  if (isChallenge()) return LessonGame::OnGameLayerChange(gameLayer);
  stopAll();  // whatever the level had begun
  EnableQuitGame(true);
  title->setActive(false);
  gameContent->setActive(true);
  gameIndex = std::clamp(gameLayer, 1, maxGameIndex + 1) - 1;
  levels = PlayLevels();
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

void LevelGame::Judge(bool isRight) {
  if (battleOver) return;
  SetCanChoice(false);
  passed = isRight;
  if (!isRight) CountWrong();
  else if (gameIndex >= 0) CountRight();
  isRight ? SoundMgr::Instance()->PlayCorrect() : SoundMgr::Instance()->PlayError();
  ShowMark(isRight);
  if (gameType == GamePrimaryType::PassLevel) score = levelScore += isRight && gameIndex >= 0 ? pointsOfALevel : 0;
  battleOver = IsPk();
  if (IsPk()) PkResult(isRight);
}
Routine LevelGame::PkResult(bool isWin) {
  co_await seconds(isWin ? pace.win : pace.lose);
  PkOver(isWin);
}

// A child that is stuck may go on trying, or stop and keep what it has reached.
Routine LevelGame::OfferPass() {
  SetPause(true);
  asksToGoOn = true;
  const Handler<> goOn = [this] { SetPause(asksToGoOn = false); };
  const Handler<> stop = [this] { SetPause(false), GameOverSendScore(); };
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
