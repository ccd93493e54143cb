/*
 * Takes a lesson from its loading screen to a running game and out again. Load() clears away the
 * former game and asks GameLoader for the next; the answer comes to CreateGame(), which starts the
 * game or offers the retry button. `gameBase` tells these states apart: while it is empty, leaving
 * needs no question and there is no game to pause. The hooks at the end give UIManager the means
 * to pause or remove the running game.
 */
#include "app/gameshell/LoadingGamePanel.h"

#include "app/content/DayTaskPanel.h"
#include "app/content/EntranceManager.h"
#include "app/content/GradeDataMgr.h"
#include "app/core/Announce.h"
#include "app/core/GlobalConfig.h"
#include "app/core/Log.h"
#include "app/core/SoundMgr.h"
#include "app/data/DataMgr.h"
#include "app/data/FreePlay.h"
#include "app/gameshell/GameLoader.h"
#include "app/gameshell/QuitGamePanel.h"
#include "app/net/WebMgr.h"
#include "app/res/ResourcesMgr.h"
#include "app/ui/PanelMgr.h"
#include "app/ui/UIEventManager.h"
#include "app/ui/UIManager.h"
#include "engine/ui.h"

namespace app {

void LoadingGamePanel::wake() {
  BasePanel::wake();
  UIEventManager::AddOnClickHandler(closeBtn, {this, &LoadingGamePanel::CloseRequest});
  UIEventManager::AddOnClickHandler(retryBtn, {this, &LoadingGamePanel::Load});
  UIEventManager::AddOnClickHandler(passGameBtn, [this] {
    if (gameBase) gameBase->TestGameWin();
  });
}

// ---- loading ----

void LoadingGamePanel::OnEnter(const Args& args) {
  BasePanel::OnEnter(args);
  // Without a Param the values already held stay in force: at first unit 1, level 1.
  if (const Param* given = args.get<Param>()) param = *given;
  ShowOtherPanels(false);
  SoundMgr::Instance()->PlayBGM("BGMNull");
  WebMgr::AddAccessLog("20180920_" + std::to_string(param.unit) + "_" + std::to_string(param.level) + "_game", "game");
  Log::Info("TaviskLog_GameStart_" + std::to_string(param.unit) + "_" + std::to_string(param.level));
  Load();
}
void LoadingGamePanel::Load() {
  // Load() serves the first attempt, the retry button and the return from another panel. So it
  // removes a game that is still there and puts back all the widgets that CreateGame() may have
  // switched.
  if (gameBase) gameBase->node().destroy();
  gameBase = {};
  arrivedInPause = false;
  gameView->setActive(true);
  bg->setActive(true);
  closeBtn->setActive(true);
  retryBtn->setActive(false);
  passGameBtn->setActive(false);
  progressImg->parent()->setActive(true);
  progressTxt->setActive(true);
  ShowProgress(0, "");
  // Stops what was still being loaded for this panel, so that an older answer does not reach
  // CreateGame() beside the new one.
  ResourcesMgr::Instance()->ResStopAllRoutine(*this);
  GameLoader::DonwloadGame(*this, param.unit, param.level, {this, &LoadingGamePanel::ShowProgress},
                           {this, &LoadingGamePanel::CreateGame});
}
void LoadingGamePanel::ShowProgress(int percent, const std::string& text) {
  // Only the upper end is limited: 130 is shown as 100% with a full bar, 45 fills it to 0.45.
  percent = std::min(percent, 100);
  progressImg->get<Picture>().filled = float(percent) / 100;
  setText(*progressTxt, std::to_string(percent) + "%");
  setText(*progressInfoTxt, text.empty() ? "正在加载课程资源…" : text);
}
void LoadingGamePanel::CreateGame(Node* made) {
  if (!inThisPanel) {  // it would begin, and speak, under the panel that lies above
    arrivedInPause = true;
    // The scene hangs in no tree yet, so it is deleted directly. OnResume() sees the flag and
    // loads the game again.
    delete made;
    return;
  }
  // `made` may be null. That and a scene without a GameBasePanel end alike: with the message and
  // the retry button below.
  const Ref<Node> scene = made;
  if (scene) gameView->add(made);
  if (scene) gameBase = scene->has<GameBasePanel>();
  if (!gameBase) {
    if (scene) scene->destroy();
    setText(*progressInfoTxt, "游戏还没有准备好，再试一次吧！");
    SoundMgr::Instance()->Tell("游戏还没有准备好，再试一次吧！");
    progressImg->parent()->setActive(false);
    progressTxt->setActive(false);  // their place is the button's
    retryBtn->setActive(true);
    UIEventManager::SetAsDefault(retryBtn);
    return;
  }
  // In a battle running() looks for the game here and not in the panel, so pausing and removing
  // depend on this line.
  if (GameBasePanel::IsPk()) PkQuestionMgr::Instance()->game = gameBase;
  gameBase->Init(param.unit, param.level, param.isFreeLession, param.onlyScore);
  if (gameBase->isChallenge()) gameBase->OnInit();
  FreePlay::Begun(GradeTool::ToGameName(param.unit, param.level));
  if (const Ref<Node> back = scene->find("backBtn")) {  // most games have their own
    UIEventManager::AddOnClickHandler(back, {this, &LoadingGamePanel::CloseRequest});
    // The remote has a key for it: an impatient OK before a question must not ask whether to leave.
    if (const Ref<Button> button = back->has<Button>()) button->setSelectable(false);
    closeBtn->setActive(false);
  }
  bg->setActive(false);
  passGameBtn->setActive(GlobalConfig::Instance()->isTest());
}

// ---- leaving ----

void LoadingGamePanel::OnBackHandler() {
  // While the game has `backSkipsGuide` set, the back key is not taken as a wish to leave. The
  // close button still asks.
  if (!gameBase || !gameBase->backSkipsGuide) CloseRequest();
}
void LoadingGamePanel::CloseRequest() {
  if (!gameBase) return Quit();  // what takes too long or cannot be had must not hold the child
  if (!gameBase->EnableQuitGame() || gameBase->isOverGame) return;
  UIManager::Instance()->PushPanel(UIPanelType::QuitGame, false,
                                   {QuitGamePanel::Param::Create({this, &LoadingGamePanel::Quit}, {})});
}

// No score is sent for a game that the child has left.
void LoadingGamePanel::Quit() {
  ResourcesMgr::Instance()->ResStopAllRoutine(*this);
  UIManager& ui = *UIManager::Instance();
  const EntranceInfo& entrance = QB::Entrance->GetEntranceInfo();
  const bool fromUnit = entrance.type == EntranceType::Unit;
  // An entrance other than a unit's closes by its own way, so the panel stack is not touched here.
  if (QB::Entrance->IsEntrance() && !fromUnit) return QB::Entrance->ExitEntrancePanel();
  ShowOtherPanels(true);
  const GamePlayModeEnum mode = DataMgr::Instance()->GamePlayMode;  // the panel below may set another
  ui.PopPanel(true);
  if (fromUnit) PanelMgr::EnterReviewPanel(entrance.unit);
  else if (mode == GamePlayModeEnum::DayTaskClg) DayTaskPanel::Open(GradeDataMgr::Instance()->ChallengeClgUnit());
}

// ---- under other panels ----

void LoadingGamePanel::ShowOtherPanels(bool show) {
  // Passes over empty entries, panels that hang in no tree, and this panel itself, which must stay
  // visible.
  for (const auto& [type, panel] : UIManager::Instance()->PeekAllPanel())
    if (panel && panel->node().parent() && panel != Ref<BasePanel>(this)) panel->node().setActive(show);
}
void LoadingGamePanel::OnPause() {
  BasePanel::OnPause();
  UIManager::Instance()->PauseGame(true);
  if (gameBase && gameBase->isOverGame) gameView->setActive(false);  // nothing of it moves under its result
}
void LoadingGamePanel::OnResume() {
  BasePanel::OnResume();
  UIManager::Instance()->PauseGame(false);
  // Load() clears the flag, so the game is fetched again once and not at each later resume.
  if (arrivedInPause) Load();
}
void LoadingGamePanel::OnExit() {
  // The panel may also be popped from outside without Quit(), so the loading, the hidden panels
  // and the pause are all settled here. After Quit() this does the same again, without harm.
  BasePanel::OnExit();
  ResourcesMgr::Instance()->ResStopAllRoutine(*this);
  ShowOtherPanels(true);
  UIManager::Instance()->PauseGame(false);
}
void LoadingGamePanel::destroyed() {
  // DataMgr may be gone before this panel is, hence the check.
  if (DataMgr::Instance()) DataMgr::Instance()->IsIntegralShopGame = false;
}

// Also empty while the panel is open but its game is still loading or could not be had. The cast
// relies on LoadingGame being opened with this class alone.
Ref<GameBasePanel> LoadingGamePanel::OpenGame() {
  const Ref<BasePanel> host = UIManager::Instance()->GetPanel(UIPanelType::LoadingGame);
  return host ? static_cast<LoadingGamePanel&>(*host).GetGameBasePanel() : Ref<GameBasePanel>();
}

// ---- the running game, for the panel stack ----

static Ref<GameBasePanel> running() {
  // The mode decides where to look: a battle keeps its game in PkQuestionMgr, and Map and Pkhome
  // count as having none, even if a lesson's panel exists.
  const GamePlayModeEnum mode = DataMgr::Instance()->GamePlayMode;
  if (mode == GamePlayModeEnum::Pk) return PkQuestionMgr::Instance()->game;
  if (mode == GamePlayModeEnum::Map || mode == GamePlayModeEnum::Pkhome) return {};
  return LoadingGamePanel::OpenGame();
}
ANNOUNCE(hooks) {
  UIManager::pauseGame = [](bool isPause) {
    // A game that has ended is left as it is, by pausing and resuming alike.
    if (const Ref<GameBasePanel> game = running(); game && !game->ended()) game->SetPause(isPause);
  };
  UIManager::popGame = [] {
    if (const Ref<GameBasePanel> game = running()) game->node().destroy();
  };
}

COMPONENT(LoadingGamePanel)

}  // namespace app
