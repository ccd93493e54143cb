// The tower with the floors around the child's, and the game of its floor.
#include <algorithm>

#include "app/activity/Notice.h"
#include "app/activity/TaskManager.h"
#include "app/content/EntranceManager.h"
#include "app/core/EventManager.h"
#include "app/core/SoundMgr.h"
#include "app/data/GradeTool.h"
#include "app/net/Outbox.h"
#include "app/tower/TowerPages.h"
#include "app/ui/PopWindowPanel.h"
#include "engine/lists.h"

namespace app {
using namespace parts;

// The scene's TowerGroup has to hold as many items as these ranges span, 2 + 1 + 4 = 7, because
// moving by a floor reuses the one item that drops out. For a child on floor 10 they are floors 8
// to 14.
static constexpr float floorHeight = 200;
static constexpr int floorsBelow = 2, floorsAbove = 4;  // around the child's, as far as a tablet shows
static constexpr const char* towerTask = "DailyTask009";

// One storey of the tower. An item is not bound to a floor: when it slides out of sight it gets
// another number and moves to the other end.
class TowerItem : public Component {
 public:
  int floor = 0;

  void SetItemData(int number, int curFloor, int startFloor, int maxFloor) {
    floor = number;
    // Places are counted from the floor the tower was built around, not from the child's, since
    // the whole group slides instead. Built around 10, floor 12 stands at (12 - 10 + 1) * 200 =
    // 600.
    node().position = {0, float(floor - startFloor + 1) * floorHeight};
    setText(node("FloorValue"), floor == 0 ? "底层" : floor > maxFloor ? "待续" : floorName(floor));
    isRoof = floor > maxFloor;  // until the operators build on, the tower ends there
    node("FloorValue").position = isRoof ? Vec{0, -8} : Vec{84, 18};
    // The storey one above the top floor carries the roof; higher ones stay empty, and below the
    // ground there is a hill.
    node("storey").setActive(floor >= 0 && floor <= maxFloor + 1);
    node("hill").setActive(floor < 0);
    RefreshItemState(curFloor);
  }

  // Changes only what depends on the child's place, so it can run again after a move while number
  // and position stay.
  void RefreshItemState(int curFloor) {
    node("StateImage")
        .showOnly(isRoof              ? "roof"
                  : floor < curFloor  ? "passed"
                  : floor == curFloor ? "current"
                                      : "ahead");
    Text& name = node("FloorValue").get<Text>();
    name.color = floor == curFloor ? Color("#383838") : Color();
    name.edgeColor = floor == curFloor ? Color() : Color("#3D2C6B");
    node("climber").setActive(floor == curFloor);
    node("Lock").setActive(!isRoof);
    node("Lock").showOnly(floor > curFloor ? "ahead" : "current");
    // The lock of a passed floor shrinks away instead of being switched off, so passing a floor is
    // seen.
    tween(node("Lock"), 0.25).scaleTo(floor < curFloor ? 0.f : 1.f);
    if (floor != curFloor) return;
    // The swing starts from the present scale, so it is set back first in case an earlier swing
    // was cut short.
    node("climber").scale = {1, 1, 1};
    tween(node("climber"), 0.25).scaleTo(1.4f).yoyo(4);
  }

  void ShowStar(int curFloor, int stars) {
    node("Stars").setActive(floor > 0 && floor < curFloor);
    showStars(node("Stars"), stars);
  }

 private:
  bool isRoof = false;
};

// A round begins with StartGame, which pays; OnStart then opens the game. On return, OnEnter or
// OnResume sees isEnterGame and calls BackFromGame, which reports a loss or asks for the floor
// after a win. OnEnd takes the answer and lets the tower move. isClickStartBtn, isEnterGame and
// isMoveAni each cover a part of this way, and together they keep a second play from starting
// meanwhile.
class QBDayDayUpPanel : public BasePanel {
 public:
  std::vector<std::string> gamePictures;  // of all levels
  FIELDS(BasePanel, gamePictures)

  void wake() override {
    BasePanel::wake();
    // Each ray is a triangle with its tip at the node's origin, 68 wide at a distance of 276.
    for (Node* ray : node("RotateImg").children()) ray->get<Shape>().points = {{0, 0}, {-34, 276}, {34, 276}};
    onClick(node("StartBtn"), {this, &QBDayDayUpPanel::StartGame});
    onClick(node("BackBtn"), {this, &QBDayDayUpPanel::OnBackHandler});
    onClick(node("retryBtn"), {this, &QBDayDayUpPanel::Load});
    onClick(node("DayUpRule"), [this] { OpenPage("QB_TTXSwfjs_button", UIPanelType::QBDayUpRule, panelConfig); });
    onClick(node("AwardBtn"), [this] { OpenPage("QB_TTXSreceive_button", UIPanelType::QBDayUpAward, panelConfig); });
    onClick(node("MyAwardBtn"),
            [] { OpenPage("QB_TTXSreceiveAward_button", UIPanelType::QBDayUpMyAward, DayDayUpGift::category); });
    onClick(node("MyScoreBtn"), [this] {
      isEnterScorePanel = true;
      OpenPage("QB_TTXStranscript_button", UIPanelType::QBDayUpScore, DayUpScoreParam{passed, config, panelConfig});
    });
    // The list is filled once, in the order of the scene; afterwards only the floors of its items
    // change.
    for (Node* floor : node("TowerGroup").children()) towerList.push_back(floor->get<TowerItem>());
    QB::Event->Subscribe<CoinUpdateGameEventArgs>({this, &QBDayDayUpPanel::OnCoins});
    Outbox::Instance()->CaughtUp.add({this, &QBDayDayUpPanel::OnCaughtUp});
  }

  void OnEnter(const Args& args) override {
    BasePanel::OnEnter(args);
    UIManager& ui = *UIManager::Instance();
    // A score page that is still around is removed, so it is not found again with old scores.
    if (ui.GetPanel(UIPanelType::QBDayUpScore)) ui.RemovePanel(UIPanelType::QBDayUpScore);
    if (isEnterGame) BackFromGame();  // by way of the tips: a retry could not be paid
    else Load();
    JudgeShowReceivePopPanel();
    QB::DayUp->GetDayDayUpPanelConfig({this, &QBDayDayUpPanel::JudgeShowNotice});
  }

  void OnResume() override {
    BasePanel::OnResume();
    JudgeShowReceivePopPanel();
    // The return from a game goes first, as its way loads the scores by itself. The scores alone
    // are loaded after a visit to the score page, where a floor may have been repeated.
    if (isEnterGame) BackFromGame();
    else if (std::exchange(isEnterScorePanel, false)) LoadScores();
    writeCoins(node("CoinInfo/Value"));
  }

  void OnExit() override {
    BasePanel::OnExit();
    QB::Event->Unsubscribe<CoinUpdateGameEventArgs>({this, &QBDayDayUpPanel::OnCoins});
  }

  void OnBackHandler() override {
    if (isClickStartBtn) return;  // a play that is being paid is played
    logClick("QB_TTXSfanhui_button");
    if (QB::Entrance->IsEntrance()) QB::Entrance->ExitEntrancePanel();
    else OnCloseButtonClick();
  }

 private:
  static void OpenPage(const char* click, UIPanelType page, Arg param) {
    logClick(click);
    PanelMgr::Open(page, {param});
  }

  void OnCoins(const GameEventArgs&) { writeCoins(node("CoinInfo/Value")); }

  // ---- what it shows ----

  void Load() {
    writeCoins(node("CoinInfo/Value"));
    QB::DayUp->GetDayDayUpGameConfig({this, &QBDayDayUpPanel::OnConfig});
  }

  void OnConfig(const DayDayUpConfig& told) {
    config = told;
    // Floors to play count from 1. A progress of 0 is the default of a state that was never
    // fetched, and then the view with the failure is shown.
    if (config.progress < 1) return node("views").showOnly("failed");
    startFloor = curFloor = config.progress;
    // The slide of earlier moves is undone, because the items are now placed around a new
    // startFloor.
    node("TowerGroup").position = {};
    // The first item of the scene gets the highest floor: for floor 10 the items become 14, 13 and
    // so on down to 8.
    int floor = startFloor + floorsAbove;
    for (const Ref<TowerItem>& item : towerList)
      item->SetItemData(floor--, curFloor, startFloor, config.targetProgress);
    ShowDayUpView();
    LoadScores();
  }

  void ShowDayUpView() {
    node("views").showOnly(config.targetPass ? "TopView" : "NormalView");
    // The answer may come while another page is in front, whose default button must not be taken
    // away.
    if (inThisPanel) UIEventManager::SetAsDefault(node(config.targetPass ? "BackBtn" : "StartBtn"));
    setText(node("MaxFloorText"), config.targetProgress);
    if (config.targetPass) return;
    ShowPrice();
    setText(node("Level"), floorName(config.progress));
    setText(node("Target"), config.gameTarget);
    setText(node("GameName"), config.name.empty() ? "" : "普通关卡: " + config.name);
    // Grades count from 1 and the pictures from 0. A grade of 0 wraps around to a huge index,
    // which the comparison below turns into an empty picture.
    const size_t game = size_t(GradeTool::ToGameGrade(config.unit, config.level)) - 1;
    imageOf(node("GameTexture")) = game < gamePictures.size() ? gamePictures[game] : "";
    tween(node("GamePreview"), 0.25).yTo(0);
  }

  void ShowPrice() {
    const int cost = QB::DayUp->CostToStart(), mostShown = int(node("price").children().size());
    int coins = 0;
    // The counter stands first in the condition so that it moves on for each coin. With five coins
    // in the scene, a cost of 3 lights three, and a cost of 8 lights none and shows highPrice
    // instead. A play that goes on costs 0 and shows "paid".
    for (Node* coin : node("price").children()) coin->setActive(coins++ < cost && cost <= mostShown);
    node("highPrice").setActive(cost > mostShown);
    setText(node("StartCoin"), cost);
    node("paid").setActive(cost == 0);
  }

  void LoadScores() { QB::DayUp->GetDayDayUpPassGameScore({this, &QBDayDayUpPanel::GetDayUpScoreInfo}); }

  void GetDayUpScoreInfo(const std::vector<DayDayUpScoreInfo>& floors) {
    passed = floors;
    ShowStars();
  }

  // Has to run again when scores arrive and when an item gets another floor. A floor without a
  // score gets 0 stars, and ShowStar hides the stars of floors that are not passed.
  void ShowStars() {
    for (const Ref<TowerItem>& item : towerList) {
      const auto score = std::ranges::find(passed, item->floor, &DayDayUpScoreInfo::progress);
      item->ShowStar(curFloor, score == passed.end() ? 0 : score->Stars());
    }
  }

  void JudgeShowNotice(const DayDayUpPanelConfig& told) {
    panelConfig = told;
    NoticeConfig lines;
    if (told.noticeConfig.isShowNotice) lines.AddContent(told.noticeConfig.noticeList);
    Notice& notice = node("Notice").get<Notice>();
    notice.Init(lines);
    notice.ShowNotice();

    for (Node* button : node("Btns").children()) button->setActive(IsListed(button->name()));
    // Each listed button is brought to the front in turn, so the order among them follows the
    // operators' list.
    for (const std::string& name : told.showBtnList)
      if (const Ref<Node> button = node("Btns").find(name)) button->toFront();
    node("BackBtn").setActive(told.showBtnList.empty() || IsListed("BackBtn"));  // no failure shuts the child in
    // Overrides the list for this one button: it stays hidden until LookForPrize has found a
    // prize.
    node("MyAwardBtn").setActive(false);
    LookForPrize();
  }

  bool IsListed(const std::string& button) const { return isAmong(panelConfig.showBtnList, button); }

  void LookForPrize() {
    const auto show = [this](const DayDayUpGift& gift) {
      node("MyAwardBtn").setActive(gift.status != GiftStatus::None);
    };
    if (IsListed("MyAwardBtn")) QB::DayUp->GetLatestGift(DayDayUpGift::category, whileAlive(this, show));
  }

  // ---- starting ----

  void StartGame() {
    if (isClickStartBtn || isEnterGame || isMoveAni) return;
    isClickStartBtn = true;
    logClick("QB_TTXSchallenge_button");
    QB::DayUp->GetDayDayUpStart(config.gameCode, {this, &QBDayDayUpPanel::OnStart});
  }

  void OnStart(const DayDayUpUserInfo& start) {
    isClickStartBtn = false;
    if (!start.canChallenge) return OnRefused(start);
    // Set before the game opens, because OnEnter and OnResume tell by it that the child comes back
    // from a play.
    isEnterGame = true;
    PanelMgr::Open(UIPanelType::QBLoadingDayUpGame, {DayUpGameParam{.unit = config.unit,
                                                                    .level = config.level,
                                                                    .dayUpGameTime = float(config.timeLimit),
                                                                    .restartCoinCost = config.reStartCostGold,
                                                                    .challangeFloor = config.progress}});
  }

  // Sorts out why there is no play. With 50 coins and a cost of 20, a paying member is told "not
  // now" and others that their plays are used up. With 10 coins, a paying member first gets the
  // coins of the tower's task if they are ready; otherwise the tips about missing coins open.
  void OnRefused(const DayDayUpUserInfo& start) {
    const bool isEnough = start.userCoins >= start.integralCoin, isPaying = membership().isPayOrder();
    if (start.isFailed || (isPaying && isEnough)) return tellNotNow();
    if (isEnough) return PanelMgr::Open(UIPanelType::QBDayUpTips, {DayUpTipsParam{.isTimesOut = true}});
    const Handler<> tell = [this] {
      PanelMgr::Open(UIPanelType::QBDayUpTips, {DayUpTipsParam{.isCoinNotEnough = true, .panelConfig = panelConfig}});
    };
    if (isPaying) ClaimTowerTask(tell);
    else tell();
  }

  // ---- a member gets the coins of the tower's task without asking ----

  void JudgeShowReceivePopPanel() {
    // The flag is touched only for members, as the left side is tested first. Someone who becomes
    // a member while the page lives still gets the coins on the next return, and then once.
    if (userIsMember() && !std::exchange(isShowReceivePop, true)) ClaimTowerTask({});
  }

  void ClaimTowerTask(Handler<> otherwise) {
    const auto decide = [=, this](const QEMBOTaskInfo* task) {
      // whileAlive covers a page that is gone, this one a page that is merely covered: then
      // neither the coins are claimed nor the other handler is called.
      if (!inThisPanel) return;
      if (task && task->taskStatus == QEMBOTaskStatus::Completed) GainCoins(*task, false);
      else otherwise();
    };
    QB::Task->GetTaskInfo(towerTask, false, whileAlive(this, decide));
  }

  // ---- after a play ----

  void BackFromGame() {
    // Cleared first, so that a later OnEnter or OnResume does not handle the same return twice.
    isEnterGame = false;
    SoundMgr::Instance()->StopAllClip();
    SoundMgr::Instance()->PlayBGM("BGMMain");
    UIEventManager::SetAsDefault(node("StartBtn"));
    writeCoins(node("CoinInfo/Value"));
    // The price can have changed with the play: it is 0 as long as a paid one goes on, and full
    // when that is over.
    ShowPrice();
    // A play that was left is not reported and moves nothing.
    if (DayUpOutcome::Last().kind == DayUpOutcome::Quit) return;
    isMoveAni = true;
    // A win is not reported from here: asking for the next floor delivers first what waits in the
    // Outbox. A loss is sent now, with a score of 0, and the answer names the floor to go on with.
    if (DayUpOutcome::Last().kind == DayUpOutcome::Won) AskForNextFloor();
    else QB::DayUp->GetDayDayUpEnd(config.gameCode, false, 0, {this, &QBDayDayUpPanel::OnEnd});
  }

  void AskForNextFloor() { QB::DayUp->GetDayDayUpGameConfig({this, &QBDayDayUpPanel::OnEnd}); }

  // The service has yet to hear of the floor that was won. It will, and the tower moves then, too.
  void OfferToReportAgain() {
    // Stays set when the window is cancelled, so the tower still moves once the Outbox has caught
    // up.
    isReportWaiting = true;
    PopWindowPanel::ToDoData window;
    window.text = "通关的成绩没有送到，再送一次吧";
    window.confirmBtnText = "再试一次";
    window.closeHandler = {this, &QBDayDayUpPanel::AskForNextFloor};
    // The window may outlast this page, so the page is looked up again. Cancelling frees the start
    // button, which otherwise waits for the end of the tower's move.
    window.cancelHandler = [self = Ref(this)] {
      if (self) self->isMoveAni = false;
    };
    PanelMgr::Open(UIPanelType::PopWindow, {window});
  }

  void OnCaughtUp() {
    if (isReportWaiting) AskForNextFloor();
  }

  void OnEnd(const DayDayUpConfig& told) {
    // Without this check the last known state would pass for the new one, and the tower would stay
    // on the floor that was just won.
    if (!DayDayUpManager::HasReported()) return OfferToReportAgain();
    isReportWaiting = false;
    // Only config changes here; curFloor still holds the old floor, and the difference between
    // them is the way that the tower has to go.
    config = told;
    LoadScores();
    LookForPrize();
    TowerMoveAni();
  }

  // To the floor that the service names, which may be the same.
  Routine TowerMoveAni() {
    constexpr float outOfSight = -720;
    co_await seconds(0.5);
    // Past the top there is no next game, so the tower stands still and only the view changes.
    // Otherwise it goes floor by floor, up or down: from 5 to 7 takes two rounds, and the same
    // floor none.
    if (!config.targetPass) {
      co_await tween(node("GamePreview"), 0.25).yTo(outOfSight);
      while (curFloor != config.progress) co_await MoveOneFloor(config.progress > curFloor ? 1 : -1);
    }
    // Brings in the texts and the price of the new floor and slides the preview back, which is why
    // it waits until the tower has arrived.
    ShowDayUpView();
    tween(node("BtnBG"), 0.25).scaleTo(1.1f).yoyo(4);
    isMoveAni = false;
  }

  Routine MoveOneFloor(int way) {
    // Must come before GetUnshowTowerItem, which finds the item that falls out of the new range.
    // Built around 10 and going up from 10 to 11, the item of floor 8 falls out and becomes floor
    // 15, while the group slides to (10 - 11) * 200 = -200.
    curFloor += way;
    const int coming = way > 0 ? curFloor + floorsAbove : curFloor - floorsBelow;
    const Ref<TowerItem> leaving = GetUnshowTowerItem();
    // The floor that comes and the one that goes are one item; each shows for a half of the way.
    const Tween slide =
        tween(node("TowerGroup"), 0.5).yTo(float(startFloor - curFloor) * floorHeight).ease(Ease::InOutQuad);
    // Half of the slide's 0.5 seconds: the item changes its floor midway, and the rest of the
    // slide is awaited below.
    co_await seconds(0.25);
    if (leaving) leaving->SetItemData(coming, curFloor, startFloor, config.targetProgress);
    ShowStars();
    co_await slide;
    // The other items still show the old state during the slide; the climber and the locks change
    // when it has ended.
    for (const Ref<TowerItem>& item : towerList) item->RefreshItemState(curFloor);
  }

  Ref<TowerItem> GetUnshowTowerItem() const {
    // Compares with curFloor, so before a move it finds nothing if the items fill the range
    // exactly. An empty result makes the caller skip the change.
    for (const Ref<TowerItem>& item : towerList)
      if (item->floor > curFloor + floorsAbove || item->floor < curFloor - floorsBelow) return item;
    return {};
  }

  DayDayUpConfig config;
  DayDayUpPanelConfig panelConfig;
  std::vector<DayDayUpScoreInfo> passed;
  std::vector<Ref<TowerItem>> towerList;
  int curFloor = 1, startFloor = 1;  // that the tower shows; that it was built around
  bool isMoveAni = false, isEnterGame = false, isEnterScorePanel = false, isClickStartBtn = false,
       isShowReceivePop = false, isReportWaiting = false;
};

COMPONENT(TowerItem)
COMPONENT(QBDayDayUpPanel)

}  // namespace app
