/*
 * Moves the child between the menus, the play, the pause and the results of a game with levels.
 * PutInFront() sets the view in front together with the input and the offer to quit, and
 * CheckViewEsc() reads that view to decide what the back key closes. StartGame() begins a level,
 * the view answers through ShowLevelResult(), and from there a loss or a pass takes its own way to
 * a panel or to the host's report. Progress is kept a moment after a pass, so the delayed steps
 * look at the state again before they act.
 */
#include "app/indie/IndieLevelGame.h"

#include <algorithm>

#include "app/core/Voices.h"
#include "app/indie/IndieManager.h"
#include "app/ui/UIEventManager.h"
#include "engine/screen.h"

namespace app {

float IndieGameView::moreHeight() {
  constexpr float usual = 720;
  return Screen::size().y - usual;
}

void IndieLevelGame::InitGame() {
  // Reads gameIndex when it is pressed, not now, so it repeats the level that was begun last.
  const Handler<> restart = [this] { StartGame(gameIndex); };
  const Handler<> exit = {this, &IndieLevelGame::ExitGameView};
  levelResultView->Init({this, &IndieLevelGame::OnNextLevel}, exit);
  moduleView->Init({this, &IndieLevelGame::OnChallangeModule}, {this, &IndieLevelGame::OnLevelSelectMoudle},
                   {this, &IndieLevelGame::OnGuideBtnClick});
  levelSelectView->Init(levelCount, {this, &IndieLevelGame::StartGame});
  levelExitView->Init(restart, {this, &IndieLevelGame::OnLevelExitViewBack}, exit);
  faildView->Init(restart, exit);
  gameView = node("GameView").has<IndieGameView>();
  gameView->game = this;
  gameView->Init();
  GetHistoryGameRecord();

  // The game's way back and the host's stand in one place, and take turns. The remote has a key for both.
  UIEventManager::AddOnClickHandler(backBtn, {this, &IndieLevelGame::CheckViewEsc});
  backBtn->get<Button>().setSelectable(false);
  onEnableQuitGameChange.add([this](bool isOffered) { backBtn->setActive(!isOffered); });
}

void IndieLevelGame::GameStart() {
  isGameOver = false;
  ShowModuleView();
}

// ---- the history ----

void IndieLevelGame::GetHistoryGameRecord() {
  if (IsTestScene()) return;
  const Ref<IndieLevelGame> self = this;
  QB::Indie->GetGameAllRankScore(gameUnit, gameLevel, {}, [self](IndieScoreInfo::Shared history) {
    // The reply can come after the game has been closed; the reference is then empty and nothing
    // may be touched.
    if (!self) return;
    if (!history || history->unit != self->gameUnit || history->stage != self->gameLevel) return self->MissHistory();
    self->historicalScoreInfo = history;
    self->TakeHistory(*history);
  });
}

void IndieLevelGame::TakeHistory(const IndieScoreInfo& history) {
  // The larger number wins, because the child may have opened levels before the reply came: with 4
  // open here and 3 in the history, 4 stay open.
  curUnlockLevel = std::max(curUnlockLevel, history.totalScoreInfo->unlockLevel);
}

// ---- from view to view ----

void IndieLevelGame::PutInFront(ViewType type) {
  // Set before the calls below, so that whatever they set off already finds the new view in
  // curViewType(). Only the play itself has open input and an interactable view; only the module
  // menu offers the host's way out.
  viewType = type;
  EnableQuitGame(type == ViewType::ModuleView);
  gameView->node().interactable = type == ViewType::GameView;
  if (type == ViewType::GameView) OpenCtrl();
  else CloseCtrl();
}

void IndieLevelGame::ShowModuleView() {
  Music().PlayDefaultGameBGM();
  PutInFront(ViewType::ModuleView);
  moduleView->ShowView(isChallangeModule);
}

void IndieLevelGame::OnChallangeModule() {
  isChallangeModule = true;
  // challengeLevel counts from 1 and StartGame() from 0: a 3 starts index 2, while 0 means no
  // fixed level and starts at index 0.
  StartGame(challengeLevel ? challengeLevel - 1 : 0);
}

void IndieLevelGame::OnLevelSelectMoudle() {
  isChallangeModule = false;
  ShowLevelSelectView();
}

void IndieLevelGame::ShowLevelSelectView() {
  Music().PlayDefaultGameBGM();
  PutInFront(ViewType::LevelSelectView);
  levelSelectView->ShowView(GetProgress());
}

void IndieLevelGame::StartGame(int levelIndex) {
  isGameOver = isResultViewExit = false;
  gameIndex = levelIndex;
  // A fresh LevelEnd has isPass false and no clip, so nothing of the level before is left in it
  // while this one is played.
  lastEnd = {.level = levelIndex + 1};
  levelResultView->Hide();
  gameView->node().setActive(true);
  PutInFront(ViewType::GameView);
  gameView->ShowView(levelIndex + 1);
}

void IndieLevelGame::PauseGameView(ViewType inFront) {
  // The focus is saved only on the way out of play. When one panel follows another, as the result
  // follows the pause of a finished level, saving again would replace the focus of the game with
  // that of a panel.
  if (viewType == ViewType::GameView) focusInPlay = Input::focus;
  PutInFront(inFront);
  gameView->PauseView();
}

void IndieLevelGame::ResumeGameView() {
  PutInFront(ViewType::GameView);
  Input::focus = focusInPlay;
  gameView->ResumeView();
}

void IndieLevelGame::ShowLevelExitView() {
  Voices::Hush();
  levelExitView->ShowView(isChallangeModule);
}

void IndieLevelGame::OnLevelExitViewBack() {
  levelExitView->Hide();
  // The pause may have been opened over a result. Then the level is already over, and the result
  // comes back instead of the play.
  if (!levelResultView->IsShown()) return ResumeGameView();
  PutInFront(ViewType::LevelResultView);
  levelResultView->ReshowResult();
}

// When a panel of the app closes over the game's own pause, that pause goes on.
void IndieLevelGame::PauseAction(bool isPause) {
  if (!isPause && levelExitView->IsShown()) Time::scale = 0;
}

void IndieLevelGame::ExitGameView() {
  LevelEndSendScore(false);
  // From play this puts the exit view in front; from a panel it leaves viewType as it is. Either
  // way it is no longer GameView, so SendScore() below also stops the music.
  PauseGameView(viewType == ViewType::GameView ? ViewType::LevelExitView : viewType);
  if (isChallangeModule) SendScore(true, true);
  else LeaveLevel();
}

void IndieLevelGame::HideLevel() {
  levelResultView->Hide();
  faildView->Hide();
  gameView->node().setActive(false);
}

void IndieLevelGame::LeaveLevel() {
  HideLevel();
  ShowLevelSelectView();
}

void IndieLevelGame::CheckViewEsc() {
  // The order matters: a finished game ignores the key, and a guide that can be skipped takes it
  // before the view in front is asked.
  if (isOverGame) return;
  if (backSkipsGuide) return gameGuide->BreakGuide();
  switch (viewType) {
    case ViewType::GameView:
      if (!gameView->IsCanExit()) return;
      PauseGameView(ViewType::LevelExitView);
      return ShowLevelExitView();
    case ViewType::LevelExitView: return OnLevelExitViewBack();
    case ViewType::LevelResultView:
      if (!levelResultView->IsShown()) return;  // it is still to come
      isResultViewExit = true;
      if (!isChallangeModule) return LeaveLevel();
      levelResultView->PauseView();
      PutInFront(ViewType::LevelExitView);
      return ShowLevelExitView();
    case ViewType::LevelSelectView: levelSelectView->Hide(); return ShowModuleView();
    case ViewType::GameFaildView: return LeaveLevel();
    case ViewType::SignView: node("SignView").setActive(false); return ResumeGameView();
    case ViewType::ModuleView: return;
  }
}

// ---- the end of a level ----

void IndieLevelGame::ShowLevelResult(const LevelEnd& end) {
  if (isOverGame || !gameView->node().active()) return;  // the child has left the level meanwhile
  lastEnd = end;
  levelExitView->Hide();
  // On a pass the result view counts as in front from here on, though its panel may come only
  // after untilResult. In between the back key finds IsShown() false and does nothing.
  PauseGameView(end.isPass ? ViewType::LevelResultView : ViewType::GameFaildView);
  LevelEndSendScore(end.isPass);
  // A challenge ends here when it is lost or when it consists of one fixed level, and the host's
  // report takes the place of the game's own panels. A passed level of a longer challenge goes on
  // to the result below.
  if (isChallangeModule && (!end.isPass || challengeLevel)) {
    if (!end.isPass) SayWhyLost();
    return SendScore(true, true);
  }
  if (!end.isPass) return ShowFaildView();
  // The end is captured by value, since the caller's object may be gone when the delay is over.
  if (untilResult > 0) after(untilResult, [this, end] { ShowResultView(end); });
  else ShowResultView(end);
  SendScore(false, false);
  KeepProgress(end);
}

void IndieLevelGame::ShowResultView(const LevelEnd& end) {
  if (isOverGame) return;  // the challenge has ended meanwhile
  LevelResultView::Result result;
  result.level = "关卡: " + (end.level < 1 ? "指导关" : std::to_string(end.level));
  result.stars = end.levelStar;
  // A challenge goes on past the last level, while single levels stop there: with levelCount 30,
  // level 29 has a next one and level 30 has none.
  result.hasNext = isChallangeModule || end.level < levelCount;
  WriteResult(end, result);
  PutInFront(ViewType::LevelResultView);
  levelResultView->ShowView(result);
}

void IndieLevelGame::ShowFaildView() {
  if (faildView->stopsMusic) Music().StopCustomBGM();
  PutInFront(ViewType::GameFaildView);
  faildView->ShowView();
  if (!lastEnd.why.empty()) Say(lastEnd.why);
}

// The end of a challenge shows the host's report, which waits until this is said.
void IndieLevelGame::SayWhyLost() {
  constexpr double pause = 0.3;  // seconds
  std::vector<std::string> words = faildView->sounds;
  // The level's own reason replaces the general clips. Each voice that is said sets untilReport
  // anew, so the last one counts: a clip of 2 seconds makes the report wait 2.3.
  if (!lastEnd.why.empty()) words = {lastEnd.why};
  for (const std::string& clip : words) {
    if (!Voices::IsVoice(clip)) continue;
    Say(clip);
    untilReport = Sound::length(clip) + pause;
  }
}

void IndieLevelGame::KeepProgress(const LevelEnd& end) {
  if (isChallangeModule) return;
  // In real time: at the end of the free levels the host holds the clock, and may close the game.
  after(realSeconds(untilUnlock), [this, level = end.level] {
    // Only the highest open level opens another. With 3 open, passing level 3 makes it 4 and sends
    // a record; passing level 2 changes nothing and sends none. The level is captured, as
    // gameIndex may belong to the next one by now.
    if (level < curUnlockLevel) return;
    curUnlockLevel = level + 1;
    SendScore(false, true);
    if (viewType == ViewType::LevelSelectView) ShowLevelSelectView();  // the child was quicker
  });
}

// ---- records ----

void IndieLevelGame::SendScore(bool showReport, bool isUpdateScore) {
  if (showReport) isGameOver = true;
  if (viewType != ViewType::GameView) Music().StopCustomBGM();  // a level that has begun meanwhile keeps its music
  const IndieScoreInfo::Shared record = NewRecord(showReport, isUpdateScore);
  // gameIndex counts from 0, the record from 1. These fields are set before FillRecord(), so a
  // game can read or replace them there.
  record->level = gameIndex + 1;
  record->unlockLevel = curUnlockLevel;
  record->score = gameView->score;
  FillRecord(*record);
  if (record->IsComsumGame()) {
    record->SetHistoricalScore(historicalScoreInfo);
    record->RecalculateScore();
  }
  Send(record);
}

void IndieLevelGame::KeepRun() {
  const bool isKeptAnyway = !isChallangeModule || QuitGameSendScore;  // level by level, or as the child leaves
  if (!isKeptAnyway) SendScore(false, true);
}

bool IndieLevelGame::OnGameQuit() {
  SendScore(false, true);
  return false;
}

}  // namespace app
