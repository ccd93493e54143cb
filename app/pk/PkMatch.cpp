/*
 * Runs the child's half of a match as a chain of events. Init clears the counters and draws a list
 * of question codes; LoadGame has the host fetch a game, and OnGameMade or OnGameFailed takes over
 * from there. Answers arrive in NextGame, which moves the counters and goes on to the next game
 * until Decide books the result. Once isPKOver is set, NextGame and Decide return at once.
 * SetScenePnl must come before the first LoadGame, since the host and the scene are then used
 * unchecked.
 */
#include "app/pk/PkMatch.h"

#include <algorithm>

#include "app/account/PropManager.h"
#include "app/account/UsageLog.h"
#include "app/content/StageManager.h"
#include "app/core/AppConfig.h"
#include "app/core/GlobalConfig.h"
#include "app/core/Log.h"
#include "app/core/SoundMgr.h"
#include "app/data/FreePlay.h"
#include "app/data/GradeTool.h"
#include "app/net/ID.h"
#include "app/net/WebMgr.h"
#include "app/pk/PKOverPanel.h"
#include "app/pk/PKScenePanel.h"
#include "app/pk/PkQuestions.h"
#include "app/pk/PkRules.h"
#include "app/pk/PkToday.h"
#include "app/ui/UIManager.h"
#include "engine/input.h"

namespace app {

APP_PART(PkMatch)

static constexpr double playIntervalWaitingTime = 0.5, untilResult = 3, winKeyTime = 15;  // seconds
static constexpr int mostGamesPassedOver = 3;  // when so many fail in a row, the next would, too

void PkMatch::SetScenePnl(PKScenePanel& scene, GameHost& gameHost) {
  pnl = scene;
  host = gameHost;
  host->made = {this, &PkMatch::OnGameMade};
  host->failed = {this, &PkMatch::OnGameFailed};
  PkQuestionMgr::answered = {this, &PkMatch::NextGame};
}

void PkMatch::Register(Handler<> restart, Handler<int> climb) {
  restartGameEvent = std::move(restart);
  climbEvent = std::move(climb);
}

// ---- the questions ----

void PkMatch::Reset() {
  stopAll();
  isPKOver = isStartPk = isPlayIntervalWaiting = false;
  pkResult = PkResultTypeEnum::Null;
  currectCount = currentIndex = 1;
  brainChange = failuresInARow = 0;
}

void PkMatch::Init(Handler<> complete) {
  Reset();
  PkToday::Instance()->Learn();
  RandomQuestion(std::move(complete));
}

static std::vector<std::string> developersQuestions() {
  constexpr size_t length = 6;
  std::vector<PKIndex> wanted = GlobalConfig::Instance()->developerPk.pkIndexArray;
  // Cuts a longer list and pads a shorter one with default entries, whose fields are raised to at
  // least 1 below.
  wanted.resize(length);
  std::vector<std::string> list;
  for (const PKIndex& one : wanted)
    list.push_back(QEMBOPKGameInfo{std::max(one.unit, 1), std::max(one.level, 1), std::max(one.index, 1)}.Code());
  return list;
}

void PkMatch::RandomQuestion(Handler<> complete) {
  // In place before the request goes out, so that Questions() called meanwhile finds a list,
  // though an empty one, and starts no second draw.
  questions.emplace();
  const GameAccessTypeEnum access = GlobalConfig::Instance()->gameAccessEnum;
  if (access == GameAccessTypeEnum::Normal) return DrawFromServerLists(std::move(complete));
  if (access == GameAccessTypeEnum::DeveloperPk) questions = developersQuestions();
  complete();
}

static PkQuestions::List inThisBuild(PkQuestions::List games) {
  std::erase_if(games, [](const QEMBOPKGameInfo& game) { return !GameHost::Exists(game.unit, game.level); });
  return games;
}

// The lists are fetched one after the other, and complete runs after the second. Storing through
// Instance() keeps this out of the handlers.
void PkMatch::DrawFromServerLists(Handler<> complete) {
  QB::PK->LoadDefPKList(ID::usrId, [=](const PkQuestions::List& offered) {
    QB::PK->LoadPkRemoveGames(ID::usrId, [=](const PkQuestions::List& removed) {
      const PkQuestions::List own = inThisBuild(PkQuestions::OfUnitsBelow(QB::Stage->MaxOpenUnit()));
      Instance()->questions = PkQuestions::Draw(PkQuestions::Candidates(own, inThisBuild(offered), removed));
      complete();
    });
  });
}

static QEMBOPKGameInfo questionOf(const std::string& code) {
  QEMBOPKGameInfo question;
  QEMBOPKGameInfo::Parse(code, question);  // what is missing stays 1
  return question;
}

std::vector<std::string>& PkMatch::Questions() {
  if (!questions) RandomQuestion({});
  return *questions;
}

// Numbers wrap around the list: with six entries, 1 takes list[1], 5 takes list[5], 6 takes
// list[0]. An empty list gives the default question instead of a remainder by zero.
QEMBOPKGameInfo PkMatch::Question(int n) {
  const std::vector<std::string>& list = Questions();
  return list.empty() ? QEMBOPKGameInfo() : questionOf(list[size_t(n) % list.size()]);
}

void PkMatch::AddQuestions() {
  if (!Questions().empty()) questions->push_back(Question(currentIndex - 1).Code());
}

// ---- loading ----

void PkMatch::PlayNextPKGame() {
  if (isLoadAllGame) {
    stopAll();  // an answer leads on to the next game at once
    ShowEveryGame();
  } else if (currentIndex == 1) {
    LoadGame(currentIndex);
  } else {
    UnloadGame("第" + std::to_string(currentIndex) + "题");
    // A flag and a timer instead of a delayed call: the pause stands still while the scene does
    // not call PlayIntervalWaiting.
    isPlayIntervalWaiting = true;
    playIntervalWaitingTimer = 0;
  }
}

void PkMatch::PlayIntervalWaiting() {
  if (!isPlayIntervalWaiting) return;
  playIntervalWaitingTimer += Time::delta;
  if (playIntervalWaitingTimer <= playIntervalWaitingTime) return;
  isPlayIntervalWaiting = false;
  LoadGame(currentIndex);
}

void PkMatch::LoadGame(int n) {
  isLoadingGame = true;
  loadingTimer = 0;
  Log::Info("PK模式，正在下载游戏:True");
  // Remembered for the host's reply: OnGameMade needs the index, OnGameFailed the unit and level.
  // With isLoadAllGame, n is a grade.
  asked = isLoadAllGame ? QEMBOPKGameInfo{GradeTool::ToUnitByGrade(n), GradeTool::ToLevelByGrade(n)} : Question(n);
  const std::string unit = std::to_string(asked.unit), level = std::to_string(asked.level);
  if (isLoadAllGame) Log::Info(" Unit , Level : ( " + unit + "  , " + level + " )");
  logUsage(unit + "_" + level + "_game", "pk");
  WebMgr::AddAccessLog("20180920_" + unit + "_" + level + "_game", "game");
  host->Load(asked.unit, asked.level);
}

void PkMatch::OnGameMade(GameBasePanel& game) {
  PkQuestionMgr::Instance()->Ask(asked.index);
  PkQuestionMgr::Instance()->game = game;
  game.Init(asked.unit, asked.level, false, true);
  FreePlay::Begun(FreePlay::battle);
  isLoadingGame = false;
  timeCounting = 0;
  failuresInARow = 0;
  Log::Info("完成实例化游戏");
  pnl->ShowCloceButton(true);
  PrefetchFollowing();
}

// A miss makes the list longer, so either of two questions may be the next.
void PkMatch::PrefetchFollowing() {
  // With six entries and question 6 showing, next is 7. After a right answer that means list[7 %
  // 6], entry 1; after a miss there are seven entries, and it means entry 0.
  const size_t next = size_t(currentIndex) + 1, longer = Questions().size() + 1;
  for (const size_t place : {next, next % longer}) host->Prefetch(GetUnit(int(place)), GetLevel(int(place)));
}

// Another game takes its place. Without one the host offers to try again, and the child may leave.
void PkMatch::OnGameFailed() {
  pnl->ShowCloceButton(true);
  std::vector<std::string> others = Questions();
  std::erase_if(others, [this](const std::string& code) {
    const QEMBOPKGameInfo question = questionOf(code);
    return question.unit == asked.unit && question.level == asked.level;
  });
  // Failures 1 to 3 lead to another game, the fourth stops here with the list unchanged. A game
  // that gets made sets the count back to 0.
  if (isLoadAllGame || others.empty() || ++failuresInARow > mostGamesPassedOver) return;
  questions = std::move(others);
  // No question was answered, so the number stays and falls on an entry of the shorter list.
  LoadGame(currentIndex);
}

void PkMatch::UnloadGame(const std::string& message) {
  if (!pnl || !GameBasePanel::IsPk()) return;
  host->Unload(message);
  pnl->ShowCloceButton(false);
}

// ---- answers ----

bool PkMatch::IsRunning() const { return pnl && !isPKOver && GameBasePanel::IsPk(); }

void PkMatch::NextGame(PkResultTypeEnum result) {
  if (!IsRunning()) return;
  SoundMgr::Instance()->StopAllClip();
  if (result == PkResultTypeEnum::Win) WinOneGame();
  if (result == PkResultTypeEnum::Lose) LoseOneGame();
}

void PkMatch::PkDelayGameOver(PkResultTypeEnum result, double waitTime) {
  if (IsRunning()) after(waitTime, [=, this] { NextGame(result); });
}

void PkMatch::LoseOneGame() {
  AddQuestions();
  AddIndex();
  PlayNextPKGame();
}

void PkMatch::WinOneGame() {
  Log::Info(std::to_string(asked.unit) + "-" + std::to_string(asked.level) + ":PK  胜利！");
  AddCurrectCount();
  AddIndex();
  // The sixth right answer brings the step from 1 to 7, the top; the scene hears of it before
  // Decide closes the match.
  ClimbAction(currectCount);
  if (currectCount < topStep) PlayNextPKGame();
  else Decide(PkResultTypeEnum::Win);
}

// ---- the end ----

void PkMatch::Decide(PkResultTypeEnum result) {
  // Child and rival can both reach the top; the first to do so has the match booked, once.
  if (isPKOver) return;
  // Has to come before ShowResultSoon, whose wait its stopAll would end too.
  SetPkOver();
  pkResult = result;
  brainChange = PkRules::Book(result == PkResultTypeEnum::Win ? PkRules::End::Won : PkRules::End::Lost);
  PkToday::Instance()->CountMatch();
  SoundMgr::Instance()->StopAllClip();  // a question that was still being asked
  UnloadGame(result == PkResultTypeEnum::Win ? "你先到山顶啦！" : "对手先到山顶啦！");
  ShowResultSoon();
}

void PkMatch::SetPkOver() {
  isPKOver = true;
  stopAll();
  GiveBackPotion();
}

// A child that no game has helped keeps its potion.
void PkMatch::GiveBackPotion() {
  PkQuestionMgr& games = *PkQuestionMgr::Instance();
  // Reading the flag also clears it, so a second call hands out no second potion.
  if (std::exchange(games.isNeedTips, false) && !games.hasHelped)
    QB::Prop->AddProp(ID::usrId, AppConfig::propCode_yaoshui, 1, {});
}

// The scene can close during a wait, hence the tests of pnl after it.
Routine PkMatch::ShowResultSoon() {
  co_await seconds(untilResult);
  while (pnl && !pnl->inThisPanel) co_await nextFrame();  // it does not push a rest for the eyes aside
  if (pnl) ShowPKResultUI();
}

void PkMatch::ShowPKResultUI() {
  isPKOver = true;
  const PKScenePanel::Param& match = pnl->mParam;
  const PKOverPanel::Param result = match.rivalInfo
                                        ? PKOverPanel::Param::Create(match.integral, *match.rivalInfo)
                                        : PKOverPanel::Param::Create(match.integral, match.rivalHeadFrameUrl);
  UIManager::Instance()->PushPnl(UIPanelType::PKOver, UIPanelType::QuitPKGame, true, {result});
}

// ---- for developers ----

void PkMatch::TestGameWin() {
  // Time counts from OnGameMade, in test builds alone; the key works for the first 15 seconds of a
  // game.
  if (!GlobalConfig::Instance()->isTest() || !host->game()) return;
  timeCounting += Time::delta;
  if (timeCounting <= winKeyTime && Input::pressed(Key::P)) PkQuestionMgr::Instance()->NextGame(PkResultTypeEnum::Win);
}

Routine PkMatch::ShowEveryGame() {
  constexpr int lastGrade = 180;
  constexpr double between = 2, shown = 12;  // seconds
  // A round takes 2 + 12 = 14 seconds. gameIndex outlives the routine, so when an answer restarts
  // it, it goes on with the following grade.
  while (pnl) {
    if (gameIndex > 0) UnloadGame();
    co_await seconds(between);
    Log::Info(" gameIndex : " + std::to_string(++gameIndex));
    if (!pnl || gameIndex > lastGrade) break;
    LoadGame(gameIndex);
    co_await seconds(shown);
  }
}

}  // namespace app
