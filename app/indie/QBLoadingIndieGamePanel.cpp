// Hosts a game that stands alone: it sends the game's records, shows the last one, and stops a child without a paid
// membership at the end of the free levels.
#include "app/core/Log.h"
#include "app/core/SoundMgr.h"
#include "app/gameshell/GameHost.h"
#include "app/gameshell/LoadingGamePanel.h"
#include "app/indie/IndieGame.h"
#include "app/indie/IndiePages.h"
#include "app/net/WebMgr.h"
#include "app/ui/InputMgr.h"

namespace app {
using namespace parts;

class QBLoadingIndieGamePanel : public BasePanel {
  using Self = QBLoadingIndieGamePanel;

 public:
  Ref<GameHost> host;
  Ref<Node> CloseBtn;
  FIELDS(BasePanel, host, CloseBtn)

  void wake() override {
    BasePanel::wake();
    host->made = {this, &Self::CreateGame};
    onClick(*CloseBtn, {this, &Self::OnBackHandler});
  }

  void OnEnter(const Args& args) override {
    BasePanel::OnEnter(args);
    if (const IndieGameParam* given = args.get<IndieGameParam>()) m_param = *given;
    if (const auto* plain = args.get<LoadingGamePanel::Param>()) TakePlain(*plain);
    isAsking = false;
    ShowCloseButton(true);
    host->Unload();
    host->SetPause(false);
    host->gameView->setActive(true);
    HidePagesBeneath();
    SoundMgr::Instance()->StopAllBgClip();
    WebMgr::AddAccessLog("20180920_" + std::to_string(m_param.unit) + "_" + std::to_string(m_param.level) + "_game",
                         "game");
    host->Load(m_param.unit, m_param.level);
  }

  void OnPause() override {
    BasePanel::OnPause();
    const bool isOver = host->game() && host->game()->isOverGame && showsResult;
    host->SetPause(!isOver);
    if (isOver) host->gameView->setActive(false);  // the pages above need the clock, and nothing of the game
  }
  void OnResume() override {
    BasePanel::OnResume();
    if (!isAsking) host->SetPause(false);
    if (host->game()) host->game()->OnResume();
  }
  void OnExit() override {
    host->SetPause(false);
    BasePanel::OnExit();
    host->Unload();
    ShowPagesBeneath();
  }

  // Keys steer here, and the game says how they sound.
  void update() override {
    if (wasCurrent && inThisPanel && InputMgr::GetKeyDown(KeyCodeInput::Esc)) OnBackHandler();
    wasCurrent = inThisPanel && (!host->game() || host->game()->EnableQuitGame());
  }

  void OnBackHandler() override {
    const Ref<GameBasePanel> game = host->game();
    if (!game) return Close();  // what takes too long must not hold the child
    if (isAsking || !game->EnableQuitGame() || game->isOverGame || game->backSkipsGuide) return;
    Ask(UIPanelType::QBQuitIndieGame, {{this, &Self::OnQuitConfirmed}, {this, &Self::OnQuitCancelled}});
  }

 private:
  // Opened without its own page: its free plays are the same, so that it can be played again.
  void TakePlain(const LoadingGamePanel::Param& game) {
    m_param = {game.unit, game.level};
    QB::Indie->GetGameInfo(game.unit, game.level, whileAlive(this, [this](const IndieGameInfo* info) {
                             if (info) m_param.freeCount = info->freeCount;
                           }));
  }

  void CreateGame(GameBasePanel& game) {
    showsResult = false;
    game.Init(m_param.unit, m_param.level);
    game.OnGameOverHandler = {this, &Self::OnGameOver};
    game.OnGameQuitHandler = {this, &Self::OnQuitConfirmed};
    game.inThisPanel = [] { return UIManager::Instance()->IsOnTop(UIPanelType::QBLoadingIndieGame); };
    game.onEnableQuitGameChange.add({this, &Self::ShowCloseButton});
    CloseBtn->get<Button>().setSelectable(false);  // the remote has a key for it, and its arrows stay in the game
  }
  void ShowCloseButton(bool isOffered) { CloseBtn->setActive(isOffered); }

  // ---- leaving ----

  void Ask(UIPanelType dialog, const IndieDialogParam& answers) {
    isAsking = true;
    host->SetPause(true);
    PanelMgr::Open(dialog, {answers});
  }
  void OnQuitCancelled() {
    after(frames(2), [this] {
      isAsking = false;
      host->SetPause(!inThisPanel);
    });
  }
  void OnQuitConfirmed() {
    isAsking = true;
    after(frames(2), [this] {
      const Ref<GameBasePanel> game = host->game();
      if (game->QuitGameSendScore && game->OnGameQuit()) return;
      game->LevelEndSendScore(false);
      Close();
    });
  }
  void Close() { UIManager::Instance()->PopPanel(true); }

  // ---- records ----

  void OnGameOver(const QEMBOStageScoreInfo&) {
    const IndieScoreInfo::Shared record = host->game()->indieScoreInfo;
    if (!record) return Log::Error("a game that stands alone has ended without its record");
    const Ref<IndieGame> game = host->game()->node().has<IndieGame>();
    reportFrom = Time::now + (game ? game->untilReport : 0);
    const bool isBeyondFree = m_param.freeLevel > 0 && record->level >= m_param.freeLevel && !membership().isPayOrder();
    if (!record->showReport && isBeyondFree) after(nextFrame(), {this, &Self::OfferMembership});
    if (!record->isUpdateScore) {
      if (record->showReport) ShowResult(record, nullptr, false);
      return;
    }
    QB::Indie->UpdateGameScore(record->unit, record->stage, *record,
                               whileAlive(this, [=, this](const IndieUpdateScoreInfo* update) {
                                 if (record->showReport) FetchBest(record, update && update->newRecord);
                               }));
  }

  void OfferMembership() {
    if (!host->game() || host->game()->isOverGame || isAsking) return;
    Ask(UIPanelType::QBOrderIndieGame, {.confirmHandler = {this, &Self::OnQuitCancelled},
                                        .cancelHandler = {this, &Self::OnOfferDeclined},
                                        .onResumeHandler = [] { Time::scale = 0; },
                                        .unit = m_param.unit,
                                        .level = m_param.level});
  }

  void OnOfferDeclined() {
    if (const Ref<IndieGame> game = host->game()->node().has<IndieGame>()) game->KeepRun();
    OnQuitConfirmed();
  }

  void FetchBest(IndieScoreInfo::Shared record, bool isNewRecord) {
    QB::Indie->GetGameBestScore(
        record->unit, record->stage, record->GradeCode(), whileAlive(this, [=, this](IndieScoreInfo::Shared best) {
          after(std::max(0., reportFrom - Time::now), [=, this] { ShowResult(record, best, isNewRecord); });
        }));
  }

  void ShowResult(IndieScoreInfo::Shared record, IndieScoreInfo::Shared best, bool isNewRecord) {
    showsResult = true;
    const IndieWinParam result = {m_param, record, best, isNewRecord,
                                  QB::Indie->IsRankGame(record->unit, record->stage)};
    if (!inThisPanel) OnPause();  // a panel covers it already
    PanelMgr::Open(UIPanelType::QBWinIndieGame, {result});
  }

  IndieGameParam m_param;
  bool isAsking = false;    // one of its dialogs holds the game
  bool wasCurrent = false;  // and had the back key in the frame before: one press leads one step back
  bool showsResult = false;
  double reportFrom = 0;  // what ends in sight of the child is seen until then
};

// ---- its two dialogs; the game stands still below them ----

class IndieDialog : public BasePanel {
 public:
  void wake() override {
    BasePanel::wake();
    onClick(node("btn_cancel"), {this, &IndieDialog::OnBackHandler});
    onClick(node("btn_confirm"), {this, &IndieDialog::OnConfirm});
  }
  void OnEnter(const Args& args) override {
    BasePanel::OnEnter(args);
    if (const IndieDialogParam* given = args.get<IndieDialogParam>()) m_param = *given;
    UIEventManager::SetAsDefault(node("btn_confirm"));
  }
  void OnBackHandler() override { CloseWith(m_param.cancelHandler); }

 protected:
  virtual void OnConfirm() { CloseWith(m_param.confirmHandler); }
  void CloseWith(Handler<> answer) {
    OnCloseButtonClick();
    answer();
  }
  IndieDialogParam m_param;
};

struct QBQuitIndieGamePanel : IndieDialog {};

class QBOrderIndieGamePanel : public IndieDialog {
  void OnEnter(const Args& args) override {
    IndieDialog::OnEnter(args);
    after(nextFrame(), [] {
      SoundMgr::Instance()->StopAllClip();
      SoundMgr::Instance()->PlaySoundOrderPanel(false);
    });
  }
  void OnConfirm() override {
    Time::scale = 1;  // for the order page
    PanelMgr::OpenOrderPanelFromGame(m_param.unit, m_param.level);
  }
  void OnResume() override {
    IndieDialog::OnResume();
    after(frames(2), [this] {
      if (!inThisPanel) return;
      m_param.onResumeHandler();
      if (membership().isPayOrder()) CloseWith(m_param.confirmHandler);
    });
  }
};

COMPONENT(QBLoadingIndieGamePanel)
COMPONENT(QBQuitIndieGamePanel)
COMPONENT(QBOrderIndieGamePanel)

}  // namespace app
