// The flight of the vegetable birds: what comes towards the flock, how far it gets, and the views before it sets out.
#include <cmath>

#include "app/activity/PageParts.h"
#include "app/activity/TaskPanel.h"
#include "app/core/SoundMgr.h"
#include "app/games/common/EndlessScroll.h"
#include "app/games/units601-603/BirdFlock.h"
#include "app/games/units601-603/FlightWheel.h"
#include "app/indie/IndieGame.h"
#include "app/indie/IndieManager.h"

namespace app {
namespace {
using namespace flight;
using namespace parts;

// Birds, rockets and props: it sends them out, moves them, and tells the flock what it has touched.
class FlightSky : public Component {
 public:
  Ref<RecycleGoPool> pool;
  Ref<BirdGroupT603L3> birdGroup;
  Ref<Node> EnemyBirds, OtherInstance, Ground;
  FIELDS(Component, pool, birdGroup, EnemyBirds, OtherInstance, Ground)

  float gameSpeed = 1;

  // Single birds come first: one sent in this frame sets lastSingleBird, which then holds back a
  // group that falls due in the same frame.
  void Spawn() {  // each frame of the flight
    UpdateJudgeCreateBird();
    UpdateCreateEnemyGroup();
  }

  void Move() {  // each step
    // The way of one fixed step at the present speed. Birds, rockets and props multiply it by
    // their own speeds, so a change of gameSpeed reaches them all together.
    const float way = float(Time::step) * gameSpeed * sceneUnit;
    for (const Ref<Node>& each : childrenOf(*EnemyBirds)) MoveBird(each->get<BirdT603L3>(), way);
    for (const Ref<Node>& each : childrenOf(*OtherInstance)) MoveOther(*each, way);
    // The ground is tested after the moves, for each bird by itself, so several can hit it in one
    // step.
    for (const Ref<BirdT603L3>& bird : BirdGroupT603L3::Birds(birdGroup->birds))
      if (bird->state != BirdStateT603L3::Inactive && Touches(bird->node(), *Ground)) birdGroup->TriggerGroud(*bird);
  }

  // Called by the flock for a catch, through the caught callback that InitGame sets.
  void AddBirdCount() {
    constexpr int rocketsFromLevel = 8, birdsForSpeedUp = 30, birdsForShield = 12;
    ++birdCount;
    if (birdGroup->GetMainBirdLevel() >= rocketsFromLevel) {
      // The chance grows with each catch until a rocket comes. With maxBirdType 8 a catch adds
      // 0.13, so the first one draws against 0.1 + 0.13 = 0.23.
      createRocketRate += 0.01f * float(birdGroup->maxBirdType) + 0.05f;
      if (chance() < createRocketRate) CreateRocket();
    }
    // The speed-up is asked first because 60 is a multiple of both numbers. Catches 12 and 24
    // bring a shield, 30 and 60 a speed-up.
    const char* const prop = birdCount % birdsForSpeedUp == 0  ? "SpeedUpProp"
                             : birdCount % birdsForShield == 0 ? "ShieldProp"
                                                               : nullptr;
    if (prop) Put(prop, {float(Random::between(100, 249)), 450});
  }

  // Empties the sky a little after a loss, so what hit the flock stays in view for a moment.
  // Warnings still blinking are recycled too, which Warn has to allow for.
  Routine DelayRecycle() {
    co_await frames(2);
    co_await seconds(0.5);
    for (const Ref<Node>& group : {EnemyBirds, OtherInstance})
      for (const Ref<Node>& each : childrenOf(*group)) pool->Recycle(each);
  }

 private:
  // What is put here becomes a child of OtherInstance, where Move finds it. MoveOther tells the
  // kinds apart by their goName.
  Node& Put(const char* name, Vec place) {
    Node& thing = *pool->GetGo(name, OtherInstance);
    thing.position = place;
    return thing;
  }

  // ---- birds ----

  void SendBird(int level, Vec place) {
    BirdT603L3& bird = BirdT603L3::GetBirds(*pool, level, EnemyBirds);
    bird.node().position = place;
    bird.InitFromEnemy();
  }

  void UpdateJudgeCreateBird() {
    // The time runs on while a group is being sent. A single bird that falls due meanwhile is not
    // dropped but comes once the group has ended.
    createAddTime += float(Time::delta) * gameSpeed;
    if (createAddTime <= createBirdInterval || enemyGroup.running()) return;
    createBirdInterval = Random::real(2, 4);
    createAddTime = 0;
    SendBird(GetRandomBirdLevel(birdGroup->GetMainBirdLevel(), chance()), {0, Random::real(-300, 200)});
    lastSingleBird = Time::now;
  }

  void UpdateCreateEnemyGroup() {
    constexpr double afterSingleBird = 0.8;  // seconds
    createBirdGroupTime += float(Time::delta) * gameSpeed;
    // createBirdGroupTime is not reset here, so a group held back by a single bird starts as soon
    // as the 0.8 seconds are over. Those seconds do not shrink with gameSpeed.
    if (createBirdGroupTime <= createBirdGroupInterval || Time::now < lastSingleBird + afterSingleBird) return;
    createBirdGroupTime = 0;
    createBirdGroupInterval = Random::real(8, 13);
    // Keeping the routine lets UpdateJudgeCreateBird see that a group is still under way.
    enemyGroup = CreateEnmeyGroup();
  }

  Routine CreateEnmeyGroup() {
    constexpr int groupSize = 4;
    constexpr Vec below = {0, -70}, behind = {48, 0};  // by their times alone those of a line would hide each other
    const bool isColumn = chance() <= 0.5f;
    // A column reaches 3 * 70 = 210 below its top, so it starts no lower than -100 and its last
    // bird no lower than -310.
    const float top = Random::real(isColumn ? -100 : -250, 230);
    for (int i = 0; i < groupSize; ++i) {
      const Vec place = Vec{0, top} + (isColumn ? below : behind) * float(i);
      // The level is drawn for each bird, so one group can hold both catches and dangers.
      SendBird(GetEnemyGroupLevel(birdGroup->GetMainBirdLevel(), chance()), place);
      // The birds of a line come one after another, those of a column in the same frame. Dividing
      // by gameSpeed keeps the gaps in the line equally wide at a higher speed.
      if (!isColumn) co_await seconds(0.4 / gameSpeed);
    }
    // Nothing more is sent, but the group counts as running for this long, which keeps the next
    // single bird away from the column.
    if (isColumn) co_await seconds(0.5 / gameSpeed);
  }

  void MoveBird(BirdT603L3& bird, float way) {
    constexpr float goneAt = -2000, harmlessFor = 0.5f;  // seconds
    bird.node().position.x -= 1.5f * BirdT603L3::Speed * way;
    // Age is counted in plain time, not scaled by gameSpeed. A bird can touch nobody in its first
    // half second.
    bird.age += float(Time::step);
    // Without a leader there is no level to compare with, and the mark stays as it was. A bird of
    // the leader's own level is no danger.
    if (birdGroup->mainBird) bird.ShowDanger(bird.level > birdGroup->GetMainBirdLevel());
    if (bird.node().position.x < goneAt) return pool->Recycle(bird.node());
    if (bird.age < harmlessFor) return;
    if (BirdT603L3* touched = TouchedBy(bird.node())) birdGroup->TriggerBird(bird, *touched);
  }

  // ---- rockets and props ----

  Routine CreateRocket() {
    // Each rocket follows its own warning by one second, at the same height. The warnings come at
    // 0 and 0.5 seconds, the rockets at 1 and 1.5.
    constexpr float doubleAttack = 0.1f, startX = 800;
    createRocketRate = 0;
    const bool isDouble = chance() < doubleAttack;
    SoundMgr::Instance()->PlayClip("T603L3RocketWarning");
    // exchange returns the old value, so the voice is heard with the first rocket and not with
    // later ones.
    if (!std::exchange(isPlayRocketVoice, true)) SoundMgr::Instance()->PlayClip("T603L3RocketVoice");
    const float first = Warn();
    co_await seconds(0.5);
    const float second = isDouble ? Warn() : 0;
    co_await seconds(0.5);
    Put("Rocket", {startX, first});
    if (!isDouble) co_return;
    co_await seconds(0.5);
    Put("Rocket", {startX, second});
  }

  float Warn() {  // at which height
    const Ref<Node> warning = Put("RocketWarning", {0, Random::real(-250, 250)});
    // A warning from the pool may still be faded from its last use.
    warning->alpha = 1;
    // DelayRecycle may have given the warning back before the blinking ends. The check keeps it
    // from being recycled twice.
    tween(warning, 0.3).fadeTo(0).yoyo(5).then([this, warning] {
      if (warning->active()) pool->Recycle(warning);
    });
    return warning->position.y;
  }

  void MoveOther(Node& thing, float way) {
    constexpr float rocketSpeed = 180, propSpeed = 20;
    const std::string& kind = thing.get<RecycleGo>().goName;
    const bool isRocket = kind == "Rocket";
    // Warnings are children of the same node but stay where they were put; their own tween gives
    // them back.
    if (!isRocket && !kind.ends_with("Prop")) return;
    // A prop drifts 1.5 to the left for each 1 it falls. From height 450 down to -450 it therefore
    // travels 1350 to the left.
    thing.position += (isRocket ? Vec{-rocketSpeed, 0} : Vec{-1.5f, -1} * propSpeed) * way;
    if (isRocket ? thing.position.x < -3000 : thing.position.y < -450) return pool->Recycle(thing);
    BirdT603L3* const touched = TouchedBy(thing);
    if (touched && isRocket) birdGroup->TriggerRocket(thing, *touched);
    else if (touched) birdGroup->TriggerProp(thing, kind == "ShieldProp");
  }

  // ---- touching: a node's rectangle is its body ----

  bool Touches(const Node& one, const Node& other) const {
    // Both places are taken in the sky's own frame, with the position as the middle of the
    // rectangle. Widths of 60 and 40 give a reach of 50: centres 49 apart touch, 50 apart do not.
    const Frame sky = node().frame();
    const Vec apart = sky.in(one.worldPosition()) - sky.in(other.worldPosition()),
              reach = (one.size + other.size) * 0.5f;
    return std::abs(apart.x) < reach.x && std::abs(apart.y) < reach.y;
  }
  BirdT603L3* TouchedBy(const Node& thing) const {
    // The first bird in the flock's order is taken, so one thing strikes at most one bird in a
    // step.
    for (const Ref<BirdT603L3>& bird : birdGroup->birds)
      if (Touches(bird->node(), thing)) return bird.get();
    return nullptr;
  }

  Routine enemyGroup;
  // The first single bird comes after about one second, since 2 of its 3 are already counted, and
  // the first group after about six.
  float createBirdInterval = 3, createAddTime = 2, createBirdGroupInterval = 6, createBirdGroupTime = 0;
  // Minus infinity: before a single bird has been sent, none holds a group back.
  double lastSingleBird = -HUGE_VAL;
  float createRocketRate = 0.1f;
  int birdCount = 0;
  bool isPlayRocketVoice = false;
};

class GamePrimaryT603L3 : public IndieGame {
  using Self = GamePrimaryT603L3;

 public:
  Ref<FlightSky> sky;
  Ref<BirdGroupT603L3> birdGroup;
  Ref<EndlessScroll> map;
  Ref<LotteryViewT603L3> lotteryView;
  Ref<CongratulationViewT603L3> conView;
  Ref<FlightPopUp> orderView, taskView;
  Ref<Node> FlyBtn, Tips, Distance;
  FIELDS(IndieGame, sky, birdGroup, map, lotteryView, conView, orderView, taskView, FlyBtn, Tips, Distance)

  int GetLevel() const override {
    // Whole hundreds count: 250 metres are level 2. From 30000 metres on the level stays at 300.
    constexpr int singleLevelDistace = 100, mostLevels = 300;
    return std::min(int(distanceValue) / singleLevelDistace, mostLevels);
  }

  void update() override {
    IndieGame::update();
    if (startStep == Resting || GetPause()) return;
    // The landscape also scrolls while the bird waits for its first flap, and gameSpeed does not
    // change its pace.
    map->Advance(5 * sceneUnit * float(Time::delta));
    if (startStep == Flying) FlyOn();
    for (const Key key : {Key::Up, Key::Down, Key::Left, Key::Right})
      if (Input::pressed(key) && JudgeInThisPanel()) OnFlyBtnClick();
  }
  void step() override {
    if (startStep != Flying || GetPause()) return;
    // The flock moves first, so the sky tests touches against its new places.
    birdGroup->Move();
    sky->Move();
  }

  void OnResume() override {
    lotteryView->RefreshCoin();
    if (title->active()) return;
    Music().StopCustomBGM();
    PlayMusic();
  }
  bool OnGameQuit() override {
    // Resting stops update and step at once. The last record follows in the next frame, also when
    // the player leaves from the wheel.
    birdGroup->GroupPause();
    startStep = Resting;
    after(nextFrame(), [this] { SendScore(true); });
    return true;
  }

 private:
  void InitGame() override {
    QuitGameSendScore = true;
    isPlayLeftRightSound = false;
    FlyBtn->get<Button>().click.add({this, &Self::OnFlyBtnClick});
    FlyBtn->get<Button>().atOnce = true;
    // The flock knows neither the sky nor the game and reports to both through these callbacks.
    // They have to be set before a bird can be caught or lost.
    birdGroup->caught = {sky.get(), &FlightSky::AddBirdCount};
    birdGroup->shaken = {this, &Self::Shake};
    birdGroup->lost = {this, &Self::GameError};
    birdGroup->setGameSpeed = [this](float speed) { sky->gameSpeed = speed; };
    // The way to the flight: the wheel hands a level to Congratulate, whose view hands it on to
    // StartGame. With too few coins the wheel calls ShowPopView instead.
    lotteryView->Init({this, &Self::Congratulate}, {this, &Self::ShowPopView});
    conView->Init({this, &Self::StartGame});
    InitCoinPopUps();
    if (IsTestScene()) return;
    // The answer may come after the game is gone, hence whileAlive. Without info no price is set.
    QB::Indie->GetGameInfo(gameUnit, gameLevel, whileAlive(this, [this](const IndieGameInfo* info) {
                             if (info) lotteryView->SetPrice(info->notes);
                           }));
  }

  void PlayMusic() {
    Music().StopDefaultBGM();
    Music().PlayCustomBGM("T603L3Bgm");
  }
  void GameStart() override {
    PlayMusic();
    lotteryView->ShowView();
  }

  void PauseAction(bool isPause) override {
    if (isPause) birdGroup->GroupPause();
    else birdGroup->GroupResume();
    if (isPause && lotteryView->Waits()) Time::scale = 1;  // for the pages that earn coins
  }

  // ---- too few coins ----

  void InitCoinPopUps() {
    for (const Ref<FlightPopUp>& view : {orderView, taskView}) {
      view->node("backBtn").setActive(true);
      onClick(view->node("backBtn"), {this, &Self::CheckViewEsc});
    }
    onClick(orderView->node("OrderBtn"), [this] {
      // This view closes before its page opens, so the wheel is ready on return. The task view
      // stays open behind its pages and is found there again.
      CheckViewEsc();
      PanelMgr::OpenOrderPanelFromGame(gameUnit, gameLevel);
    });
    onClick(taskView->node("GoLotteryBtn"), [] { PanelMgr::Open(UIPanelType::Lottery); });
    onClick(taskView->node("GoTaskBtn"),
            [] { PanelMgr::Open(UIPanelType::Task, {TaskPanel::Param{UIPanelType::QBLoadingIndieGame}}); });
  }
  void ShowPopView() {
    // Quitting stays off until CheckViewEsc closes the view, so Escape goes to the view and not to
    // the question about leaving.
    EnableQuitGame(false);
    if (membership().isPayOrder()) taskView->PopIn("GoTaskBtn");
    else orderView->PopIn("OrderBtn");
  }
  void CheckViewEsc() override {
    // With neither view open there is nothing to close, and the wheel must not be resumed.
    if (!orderView->node().active() && !taskView->node().active()) return;
    orderView->Hide();
    taskView->Hide();
    lotteryView->ResumeView();
    EnableQuitGame(true);
  }

  // ---- the flight ----

  void Congratulate(int level) {
    EnableQuitGame(false);
    conView->ShowView(level);
  }

  void StartGame(int level) {
    EnableQuitGame(true);
    Say("T603L3Introduce");
    startStep = Waiting;
    for (const Ref<Node>& part : {Distance, Tips, FlyBtn}) part->setActive(true);
    // With the focus here, the confirming key flaps as well as the arrows.
    Input::focus = FlyBtn;
    birdGroup->SetStartBird(level);
  }

  void OnFlyBtnClick() {
    if (startStep == Waiting) {
      startStep = Flying;
      birdGroup->isControl = true;
      Tips->setActive(false);
    }
    // Not an else: the click that ends the waiting is also the first flap.
    if (startStep == Flying) birdGroup->GroupFly();
  }

  void FlyOn() {
    constexpr float metresASecond = 5;
    sky->Spawn();
    distanceValue += float(Time::delta) * metresASecond * sky->gameSpeed;
    setText(Distance->child("Value"), int(std::lround(distanceValue)));
    // One record for each new hundred metres, the first after 20 seconds at speed 1. The display
    // rounds while GetLevel cuts off, so at 99.6 metres it reads 100 but the record is still to
    // come.
    if (curSendLevel == GetLevel()) return;
    curSendLevel = GetLevel();
    LevelEndSendScore(true);
    SendScore(false);
  }

  void Shake() {
    constexpr float strength = 5;
    // A shake still running is finished first, so that two do not pull at the same node.
    shakeTweener.finish();
    shakeTweener = tween(sky->node(), 1).shake({strength, strength}, 10);
  }

  void GameError() {
    ShowLoss();
    untilReport = 2.5;
    // From here no step moves the flock or the sky, so one loss cannot be followed by another in
    // the next step.
    startStep = Resting;
    sky->DelayRecycle();
    SendScore(true);
  }

  void SendScore(bool showReport) {
    if (showReport) Music().StopCustomBGM();
    const IndieScoreInfo::Shared record = NewRecord(showReport, true);
    record->level = birdGroup->maxBirdType;
    record->distance = int(std::lround(distanceValue));
    Send(record);
    LevelEndSendScore(false);
  }

  enum { Resting, Waiting, Flying } startStep = Resting;  // Waiting: for the first flap
  float distanceValue = 0;                                // metres
  int curSendLevel = 0;
  Tween shakeTweener;
};

}  // namespace

COMPONENT(FlightSky)
COMPONENT(GamePrimaryT603L3)

}  // namespace app
