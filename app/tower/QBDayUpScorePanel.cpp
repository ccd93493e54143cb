// The floors that are passed, with their stars. A paying member may play each of them again for more.
#include "app/core/SoundMgr.h"
#include "app/data/BuiltinTables.h"
#include "app/tower/TowerPages.h"

namespace app {
using namespace parts;

// Lists passed floors as cloned rows and lets a member play one again. A press asks the service
// first; when it agrees, the row is remembered in playedItem and the game's page opens on top.
// When that page has gone, EndReplay reads the outcome it left behind and either raises the row's
// stars or tells the service that the replay failed. The row must be remembered before the page
// opens, since it is the one link between the play and its result.
struct QBDayUpScoreItem : Component {
  DayDayUpScoreInfo scoreInfo;
  int stars = 0;

  void AttachData(const DayDayUpScoreInfo& floor, int costCoin) {
    scoreInfo = floor;
    setText(node("Floor"), floorName(floor.progress));
    setText(node("GameName"), ReviewUnitJsonMgr::Instance()->GetLevelName(floor.Unit(), floor.Level()));
    setText(node("Coin/Value"), costCoin);
    RefreshStar(floor.Stars());
  }

  void RefreshStar(int earned) {
    // A worse replay takes nothing away: a row with 2 stars whose replay earns 1 stays at 2.
    stars = std::max(stars, earned);
    showStars(node("Stars"), stars);
  }
};

class QBDayUpScorePanel : public ClosablePage {
 public:
  void OnEnter(const Args& args) override {
    BasePanel::OnEnter(args);
    if (const DayUpScoreParam* given = args.get<DayUpScoreParam>()) param = *given;
    for (const DayDayUpScoreInfo& floor : param.scoreInfoList) AddRow(floor);
    node("EmptyText").setActive(param.scoreInfoList.empty());
    node("ScoreLine").setActive(!param.scoreInfoList.empty());
    const Ref<Node> first = node("content").find("ReChallange");
    // With no floor passed there is no row to focus, so the close button takes the keys.
    UIEventManager::SetAsDefault(first ? *first : node("closeBtn"));
  }

  void OnResume() override {
    BasePanel::OnResume();
    EndReplay();
  }

  void OnExit() override {
    BasePanel::OnExit();
    EndReplay();  // a retry that could not be paid leads past this page, to the tower
  }

  void OnBackHandler() override {
    if (!isRechallangeClick) OnCloseButtonClick();
  }

  std::string AccessName() const override { return "QB_TTXStranscript_column"; }

 private:
  void AddRow(const DayDayUpScoreInfo& floor) {
    Node& row = node("ScoreItem").clone(node("content"));
    row.setActive(true);
    const Ref<QBDayUpScoreItem> item = row.get<QBDayUpScoreItem>();
    item->AttachData(floor, param.dayUpConfig.startCostGold);
    onClick(row.child("ReChallange"), [this, item] { Replay(item); });
  }

  void Replay(Ref<QBDayUpScoreItem> row) {
    // The flag covers the wait for the service, playedItem the play itself, so a second press
    // cannot start or pay for another replay.
    if (isRechallangeClick || playedItem) return;
    if (!membership().isPayOrder()) return OpenOrder();
    isRechallangeClick = true;
    logClick("QB_VORARechallenge_button");
    const auto answer = [=, this](const DayDayUpConfig* replay) {
      // Cleared whatever the answer is, or back and the rows would stay locked. A null answer is a
      // refusal, explained in order: membership that has ended, then a service that fails although
      // the coins suffice, then too few coins. At a price of 10, 10 coins lead to tellNotNow and 9
      // to the tips.
      isRechallangeClick = false;
      if (replay) Play(row, *replay);
      else if (!membership().isPayOrder()) OpenOrder();
      else if (canPay(param.dayUpConfig.startCostGold)) tellNotNow();
      else
        PanelMgr::Open(UIPanelType::QBDayUpTips,
                       {DayUpTipsParam{.isCoinNotEnough = true, .panelConfig = param.panelConfig}});
    };
    QB::DayUp->DayDayUpFloorRestart(row->scoreInfo.contentCode, row->scoreInfo.progress, whileAlive(this, answer));
  }

  static void OpenOrder() {
    PanelMgr::OpenOrderPanel("QB_TTXStranscript_column", "QB_VORARechallenge_button", true, {});
  }

  void Play(Ref<QBDayUpScoreItem> row, const DayDayUpConfig& replay) {
    playedItem = row;
    PanelMgr::Open(UIPanelType::QBLoadingDayUpGame, {DayUpGameParam{.unit = row->scoreInfo.Unit(),
                                                                    .level = row->scoreInfo.Level(),
                                                                    .dayUpGameTime = float(replay.timeLimit),
                                                                    .restartCoinCost = replay.startCostGold,
                                                                    .challangeFloor = replay.progress,
                                                                    .isScoreRestart = true}});
  }

  void EndReplay() {
    // Taking the row out makes a second call harmless: OnExit after OnResume finds nothing left to
    // end.
    const Ref<QBDayUpScoreItem> row = std::exchange(playedItem, {});
    if (!row) return;
    SoundMgr::Instance()->PlayBGM("BGMMain");
    const DayUpOutcome outcome = DayUpOutcome::Last();
    // A win was already reported by the game's page, so just the stars change here. Lost and Quit
    // are both reported as not passed.
    if (outcome.kind == DayUpOutcome::Won) row->RefreshStar(DayDayUpScoreInfo::GetStars(outcome.score));
    else QB::DayUp->DayDayUpEndFloorRestart(row->scoreInfo.contentCode, false, 0, row->scoreInfo.progress, {});
  }

  DayUpScoreParam param;
  Ref<QBDayUpScoreItem> playedItem;  // its replay is under way
  bool isRechallangeClick = false;
};

COMPONENT(QBDayUpScoreItem)
COMPONENT(QBDayUpScorePanel)

}  // namespace app
