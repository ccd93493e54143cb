// Hosts the game of a floor against the clock, and reports a floor that is won at once: the child may close the app on
// the page that follows. The page beneath reads the outcome when this one has gone.
#include "app/core/GlobalConfig.h"
#include "app/core/SoundMgr.h"
#include "app/data/GameTables.h"
#include "app/data/GradeTool.h"
#include "app/data/SettingManager.h"
#include "app/gameshell/GameHost.h"
#include "app/gameshell/QuitGamePanel.h"
#include "app/tower/TowerPages.h"
#include "app/ui/InputMgr.h"
#include "engine/clock.h"

namespace app {
using namespace parts;

// What the game trains, for a few seconds.
class GameTrainingObjective : public Component {
 public:
  // A retry loads a new game and calls this again, so the display of the try before is stopped and
  // hidden first. A level without details leaves the objective hidden.
  void ShowTrainingObjective(int unit, int level, bool isFree) {
    showTrainObjectiveCor.stop();
    node("objective").alpha = 0;
    if (const auto* detail = PrimaryGameDetailJsonMgr::Instance()->GetGameDetail(unit, level)) {
      setText(node("targetText"), detail->trainingObjective);
      showTrainObjectiveCor = Show(detail->trainingObjectiveShowTime, detail->trainingObjectiveHideTime,
                                   !isFree && IsFreeCountUsed(unit, level));
    }
  }

 private:
  static bool IsFreeCountUsed(int unit, int level) {
    const std::string key = std::to_string(unit) + "_" + std::to_string(level);
    // The count is not asked for a member. For unit 1, level 1 the key is 1_1, and the hint shows
    // when the count is 0.
    return !userIsMember() && QB::Setting->GetFreeCountPlay(key, 1, true) == 0;
  }

  Routine Show(double from, double until, bool withHint) {
    co_await at(from);
    node("xg").setActive(withHint);
    tween(node("objective"), 0.2).fadeTo(1);
    co_await at(until);
    tween(node("objective"), 0.2).fadeTo(0);
  }

  Routine showTrainObjectiveCor;
};

// The time limit and, when it has run out, seven seconds in which to choose another try.
class QBDayUpInfoView : public Component {
 public:
  // The host must set these before Init, which binds giveUp to its button.
  Handler<> timeIsUp, restartAction, giveUp;

  void Init(const DayUpGameParam& param) {
    gameTime = param.dayUpGameTime;
    isScoreRestart = param.isScoreRestart;
    setText(node("CoinValue"), param.restartCoinCost);
    // On floor 1 there is no floor below to fall to, and a replay does not move the climb, so the
    // text speaks of failure alone.
    if (param.challangeFloor == 1 || isScoreRestart) setText(node("Des"), "失败了,加油哦 !");
    onClick(node("RestartBtn"), {this, &QBDayUpInfoView::OnRestartClick});
    onClick(node("GiveUpBtn"), giveUp);
  }

  void ShowCountDown() {
    // Starting from zero gives each retry the full time limit.
    addTime = 0;
    node("GameTime").setActive(true);
  }
  // Hiding the node is what stops the clock, since update counts just while it is active.
  void StopCountDown() { node("GameTime").setActive(false); }
  void OfferRetry() {
    node("Result").setActive(true);
    countDownCor = CountDownToTheEnd();
  }

  void update() override {
    if (!node("GameTime").active()) return;
    addTime += float(Time::delta);
    // The fraction is cut off, so the try ends as soon as less than one whole second is left. With
    // a limit of 60, 59.0 seconds played still shows 1, while 59.1 gives 0 and the result.
    const int remaining = std::max(int(gameTime - addTime), 0);
    setText(node("Time"), remaining);
    if (remaining < 1) ShowResult();
  }

 private:
  void ShowResult() {
    // Stopping comes first, or update would run into the result again on the next frame.
    StopCountDown();
    SoundMgr::Instance()->StopAllBgClip();
    SoundMgr::Instance()->StopAllClip();
    timeIsUp();  // first, for while the game runs it decides who speaks
    SoundMgr::Instance()->PlayClip("SoundError5");
    SoundMgr::Instance()->PlayClip("IndieGameResultBad");
    OfferRetry();
  }

  Routine CountDownToTheEnd() {
    constexpr int window = 7, choosableAt = 5;  // keys that were meant for the game must not spend coins
    node("choices").interactable = false;
    for (int left = window; left > 0; --left) {
      setText(node("CountDownTime"), left);
      // Traced from 7: the choices are locked for one second, open at 6, and at 5, two seconds in,
      // the restart button takes the key focus. Without a choice giveUp follows after seven
      // seconds, not counting the time under another page.
      if (left == choosableAt + 1) node("choices").interactable = true;
      if (left == choosableAt) {
        SoundMgr::Instance()->PlayClip("TowerTimeIsUp");
        UIEventManager::SetAsDefault(node("RestartBtn"));
      }
      // Real time, because timeIsUp has paused the game before this count begins.
      co_await realSeconds(1);
      while (!node().parent()->interactable) co_await nextFrame();  // another page covers the host
    }
    setText(node("CountDownTime"), 0);
    co_await nextFrame();
    giveUp();
  }

  void OnRestartClick() {
    // A count left running would reach giveUp and close the page while the next try loads.
    countDownCor.stop();
    logClick(isScoreRestart ? "QB_VORARechallenge_button" : "QB_TTXSagainchallenge_button");
    node("Result").setActive(false);
    restartAction();
  }

  float gameTime = 0, addTime = 0;
  bool isScoreRestart = false;
  Routine countDownCor;
};

class QBLoadingDayUpGamePanel : public BasePanel {
  using Self = QBLoadingDayUpGamePanel;

 public:
  Ref<GameHost> host;
  Ref<QBDayUpInfoView> DayUpInfoView;
  Ref<GameTrainingObjective> trainingObjective;
  FIELDS(BasePanel, host, DayUpInfoView, trainingObjective)

  void wake() override {
    BasePanel::wake();
    // Wired before OnEnter runs, because Init hands giveUp to a button and Load ends in CreateGame
    // through made.
    host->made = {this, &Self::CreateGame};
    host->closeRequest = {this, &Self::AskToQuit};
    onClick(node("closeBtn"), {this, &Self::AskToQuit});
    DayUpInfoView->timeIsUp = {this, &Self::OnShowDayUpResult};
    DayUpInfoView->restartAction = {this, &Self::OnRestart};
    DayUpInfoView->giveUp = {this, &Self::Close};
  }

  void OnEnter(const Args& args) override {
    BasePanel::OnEnter(args);
    // The parameter is kept in a member since a retry loads the same unit and level again and the
    // reports need its floor.
    if (const DayUpGameParam* given = args.get<DayUpGameParam>()) m_param = *given;
    SoundMgr::Instance()->StopAllClip();
    SoundMgr::Instance()->PlayBGM("BGMNull");
    QB::Trail->EnterDayUpGame(m_param.unit, m_param.level);
    HidePagesBeneath();
    DayUpInfoView->Init(m_param);
    Load();
  }

  void OnPause() override {
    BasePanel::OnPause();
    host->SetPause(true);
  }
  void OnResume() override {
    BasePanel::OnResume();
    // After the time has run out the game stays paused beneath the choices, even when a page that
    // covered this one closes.
    if (state != TimedOut) host->SetPause(false);
  }
  void OnExit() override {
    BasePanel::OnExit();
    host->Unload();
    // The page can close while the game is paused, so the time scale is put back for the pages
    // that follow.
    Time::scale = 1;
    ShowPagesBeneath();
  }

  void OnBackHandler() override {
    const Ref<GameBasePanel> game = host->game();
    // Without a game, AskToQuit decides by the state: it closes while loading and does nothing
    // after a win. With a game, back waits for the first second to pass, for the guide to end and
    // for the game to allow quitting.
    if (!game || (isStartGame && !game->IsGuiding && game->EnableQuitGame())) AskToQuit();
  }

  void update() override {
    BasePanel::update();
    if (inThisPanel && state == Playing && GlobalConfig::Instance()->isTest()) CountTestPresses();
  }

 private:
  // ---- playing ----

  void Load() {
    // Used for the first try and for each retry, so a Lost from the try before is replaced by Quit
    // until this one ends.
    state = Loading;
    DayUpOutcome{DayUpOutcome::Quit}.Leave();  // until the game says otherwise
    node("closeBtn").setActive(true);
    host->Load(m_param.unit, m_param.level);
  }

  void CreateGame(GameBasePanel& game) {
    state = Playing;
    game.InitFromHome(m_param.unit, m_param.level);
    game.OnGameQuitHandler = {this, &Self::OnGameQuitConfirmHandler};
    game.OnGameOverHandler = {this, &Self::OnGameOver};
    // A game with its own back button makes the host's close button superfluous.
    node("closeBtn").setActive(!game.node().find("backBtn"));
    trainingObjective->ShowTrainingObjective(m_param.unit, m_param.level, false);
    after(seconds(1), [this] { isStartGame = true; });
    // The clock starts three seconds after the game is made. Both checks are needed: the game may
    // have been unloaded, or won or left, within that time.
    after(seconds(3), [this, begun = Ref(&game)] {
      if (begun && state == Playing) DayUpInfoView->ShowCountDown();
    });
  }

  void CountTestPresses() {  // for developers: five times Left within two seconds wins
    using enum KeyCodeInput;
    // Another of these keys breaks the series: four times Left, then Up, then Left counts as 1.
    for (const KeyCodeInput key : {Right, Enter, Up, Down})
      if (InputMgr::GetKeyDown(key)) m_leftClickCnt = 0;
    if (!InputMgr::GetKeyDown(Left)) return;
    if (++m_leftClickCnt == 1) after(seconds(2), [this] { m_leftClickCnt = 0; });
    if (m_leftClickCnt == 5) host->game()->TestGameWin();
  }

  std::string GameCode() const {
    return GradeTool::ToGameCode(std::to_string(GradeTool::ToGameGrade(m_param.unit, m_param.level)));
  }

  void OnGameOver(const QEMBOStageScoreInfo& result) {
    // Accepts one result per try: a game over that arrives after the time ran out, after quitting
    // or a second time neither reports nor pays.
    if (state != Playing) return;
    state = Over;
    DayUpInfoView->StopCountDown();
    host->game()->DayUpLevelEndSendScore(true);
    DayUpOutcome{DayUpOutcome::Won, result.score}.Leave();
    // A replay is reported with its floor through a call of its own, so it is kept apart from the
    // climb.
    if (m_param.isScoreRestart)
      QB::DayUp->DayDayUpEndFloorRestart(GameCode(), true, result.score, m_param.challangeFloor, {});
    else QB::DayUp->GetDayDayUpEnd(GameCode(), true, result.score, {});
    // Coins are the score rounded down to tens, so 47 pays 40. The win page works out its number
    // with the same function.
    QB::Account->AddUserCoins(ID::usrId, DayUpWinParam{result.score}.Coins(), "QBWinDayUpGamePanel", {});
    // The score is copied because result is a reference that need not outlive this call. The game
    // is unloaded before the win page opens above the host.
    after(seconds(0.5), [this, score = result.score] {
      host->Unload();
      PanelMgr::Open(UIPanelType::QBWinDayUpGame, {DayUpWinParam{score}});
    });
  }

  // ---- out of time ----

  void OnShowDayUpResult() {
    // Set before anything else, so that OnResume keeps the pause and a late game over is ignored.
    state = TimedOut;
    host->SetPause(true);
    host->game()->EnableQuitGame(false);
    host->game()->DayUpLevelEndSendScore(false);
    DayDayUpManager::PlayWasHad(m_param.challangeFloor);
    DayUpOutcome{DayUpOutcome::Lost}.Leave();
  }

  void OnRestart() {
    // Leaving TimedOut matters because the old game is gone and the pause no longer holds. The
    // pause is lifted here since OnResume skipped it, and the next game would otherwise begin
    // paused.
    state = Over;
    host->Unload();
    host->SetPause(false);
    if (m_param.isScoreRestart)
      QB::DayUp->DayDayUpFloorRestart(GameCode(), m_param.challangeFloor,
                                      whileAlive(this, [this](const DayDayUpConfig* replay) { Retry(replay); }));
    else
      QB::DayUp->GetDayDayUpRestart(
          GameCode(), whileAlive(this, [this](const DayDayUpUserInfo& start) { Retry(start.canChallenge); }));
  }

  // Both answers arrive as a bool; for a replay, a null pointer means refused. At a price of 5, a
  // child with 3 coins gets the tips, while one with 40 gets the choices again with a fresh count,
  // as the fault lies with the service.
  void Retry(bool isPaid) {
    if (isPaid) return Load();
    if (!canPay(m_param.restartCoinCost))
      return PanelMgr::Open(UIPanelType::QBDayUpTips, {DayUpTipsParam{.isCoinNotEnoughPop = true}});
    state = TimedOut;
    DayUpInfoView->OfferRetry();  // the next press does not pay twice
    tellNotNow();
  }

  // ---- leaving ----

  void AskToQuit() {
    // While loading there is nothing to lose, so no question is asked. In TimedOut and Over the
    // request is dropped, since the choices or the pending close already lead on.
    if (state == Loading) return Close();
    if (state != Playing) return;
    host->SetPause(true);
    PanelMgr::Open(UIPanelType::QuitGame,
                   {QuitGamePanel::Param{.confirmAction = {this, &Self::OnGameQuitConfirmHandler},
                                         .loss = "现在离开，用掉的金币就回不来啦！"}});
  }

  void OnGameQuitConfirmHandler() {
    // Over keeps the pending three-second timer from starting the clock and a late game over from
    // counting.
    state = Over;
    DayDayUpManager::PlayWasHad(m_param.challangeFloor);
    DayUpInfoView->StopCountDown();
    // The call can come from the game itself, and closing unloads that game, so it waits until the
    // next frame.
    after(nextFrame(), {this, &Self::Close});
  }

  void Close() { UIManager::Instance()->PopPanel(UIPanelType::QBLoadingDayUpGame, true); }

  DayUpGameParam m_param;
  // A try goes from Loading to Playing, then to Over by a win or by quitting, or to TimedOut. From
  // TimedOut a restart passes through Over to Loading, or back to TimedOut when the service
  // refuses.
  enum { Loading, Playing, TimedOut, Over } state = Loading;
  bool isStartGame = false;
  int m_leftClickCnt = 0;
};

COMPONENT(GameTrainingObjective)
COMPONENT(QBDayUpInfoView)
COMPONENT(QBLoadingDayUpGamePanel)

}  // namespace app
