// Three animals race. The child picks one, and presses when a flash of lightning drifts through the ring: that makes it
// faster, a snail makes it slower, and it tires by itself. Three races are to be won.
#include <algorithm>
#include <array>

#include "app/core/Log.h"
#include "app/core/SoundMgr.h"
#include "app/games/common/EndlessScroll.h"
#include "app/games/common/Steering.h"
#include "app/games/units19-24/Stagecraft.h"
#include "app/gameshell/ActionGame.h"
#include "engine/lists.h"

namespace app {

// StartGame leads from the choice of an animal to StartRace, which starts the timed calls.
// GameUpdate then moves pick-ups and runners each frame until the child's own runner reaches the
// end, and ShowOutcome stops the timed calls. Rivals keep the speed they drew; only the own lane
// changes pace.
struct GamePrimaryT21L2 : ActionGame {
  static constexpr float runerOriginalSpeed = 20, topSpeed = 4 * runerOriginalSpeed;
  static constexpr float unitsASpeed = 7.2f;  // each second
  static constexpr float startX = 510, middleX = 2, finishX = -400;
  static constexpr float scrolled = 9 * 1280 + 3800;  // of the track, between the first and the last screen
  // 15320 units scroll by and 910 are crossed on the screen, 16230 in all. At a steady 20, or 144
  // units a second, that takes about 113 seconds.
  static constexpr float raceLength = scrolled + startX - finishX;
  static constexpr float driftSpeed = 288, catchDistance = 80, bornAt = 665, goneAt = -700;
  static constexpr const char* beaten = "它们先到啦，你也跑到终点吧！";
  static constexpr const char* speedTips[] = {"kong", "jiansu", "jiasu"};
  static constexpr size_t ownLane = 1;
  static constexpr float bannerY = 110;  // clear of the child's runner

  Ref<Node> animals, frames, lanes, markers, lines, go123, operationControl, energyObjParent, engerObj, enerageControl;
  Ref<Node> victoryColoured;
  Ref<EndlessScroll> bgImages;
  Ref<Steering> steering;
  FIELDS(ActionGame, animals, frames, lanes, markers, lines, go123, operationControl, energyObjParent, engerObj,
         enerageControl, victoryColoured, bgImages, steering)

  struct Runner {
    Ref<Node> animal;
    float speed = runerOriginalSpeed, gone = 0;
    bool isEndPos() const { return gone >= raceLength; }
  };
  std::array<Runner, 3> runners;  // by lane
  float viewGone = 0;
  std::vector<Routine> repeating;
  bool owesShowing = false;  // the hand presses at the next flash

  GamePrimaryT21L2() {
    titleTime = 3;
    introduces = false;
    lastOutcome = 0;
    resultType = ChuangGuan;
  }

  void start() override {
    ActionGame::start();
    enerageControl->get<Touch>().steers = true;
    enerageControl->get<Touch>().down.add({this, &GamePrimaryT21L2::UseEnergy});
    dui->position.y = cuo->position.y = bannerY;
  }

  // ---- before a race ----

  Routine StartGame(int race) override {
    isGameStart = true;
    const std::vector<Node*>& entered = animals->nth(race - 1).children();
    runners = {Runner{entered[0]}, Runner{entered[1]}, Runner{entered[2]}};
    ResetGame();
    co_await seconds(1);
    co_await ViewChooseFrame();
    Say("T21L2datuchu");
    // Repeated, since the choice may have swapped two runners after ResetGame drew them.
    LineUp();
    co_await seconds(1);
    frames->setActive(false);
    Say("T21L2321go");
    co_await countIn(*this, go123, 4);
    StartRace(race);
  }

  void ResetGame() {
    // Stays empty until StartRace, which is how AimHand tells choosing from racing.
    presses.clear();
    victoryColoured->setActive(false);
    operationControl->setActive(false);
    energyObjParent->destroyChildren();
    EndQuestion();
    LineUp();
    ShowRace();
  }

  static void Portray(Node& place, Node& animal) { imageOf(place.child("picture")) = imageOf(animal); }
  Node& LaneOf(size_t lane) const { return lanes->nth(lane); }
  void LineUp() {
    for (size_t lane = 0; lane < runners.size(); ++lane) {
      Portray(LaneOf(lane), *runners[lane].animal);
      Portray(markers->nth(lane), *runners[lane].animal);
      LaneOf(lane).anim().play("daiji", Loop);
    }
  }

  Routine ViewChooseFrame() {
    const std::vector<Node*> places = frames->children();
    for (size_t lane = 0; lane < runners.size(); ++lane) Portray(*places[lane], *runners[lane].animal);
    frames->setActive(true);
    Say("T21L2datujin");
    Ask("选一只小动物去赛跑！", introduction(1));
    SetChoices(*frames);
    Input::focus = places[ownLane];
    co_await Choose();
    EndQuestion();
    chosen->anim().play("right");
    // The picked runner moves to the middle lane and the one there takes its place: a, b, c
    // becomes a, c, b if the last is picked.
    std::swap(runners[ownLane], runners[size_t(indexIn(places, chosen.get()))]);
  }

  void StartRace(int race) {
    const int leastMaximum = 30 + 10 * race;
    presses = {"Attack"};
    for (size_t lane = 0; lane < runners.size(); ++lane) {
      LaneOf(lane).anim().play("pao", Loop);
      if (lane == ownLane) continue;
      // A rival draws 30 to 59, capped in race 1 by a number from 40 to 59 and in race 2 by one
      // from 50 to 69. In race 3 the cap is at least 60 and never bites.
      const float maximum = float(Random::between(leastMaximum, leastMaximum + 19));
      runners[lane].speed = std::min(runerOriginalSpeed + float(Random::between(10, 39)), maximum);
    }
    operationControl->setActive(true);
    for (const float x : {145.f, 336.f, 532.f}) MakePickUp(std::min(Random::between(0, 3), 2), x);
    EnergyObjBorn_Two();
    PlayRunSound();
    repeating = {every(0.8, [this] { EnergyObjBorn_Two(); }), every(2, [this] { SlowDown(0.8f); }),
                 every(1.2, [this] { PlayRunSound(); })};
    Ask("闪电进圈就按，别按蜗牛！", introduction(2));
    owesShowing = race == 1;
  }

  void PlayRunSound() const {
    Say(runners[ownLane].animal->name() == "laohu_spine" ? "T21L2laohu_Shizi" : "T21L2Ma_lu_lingyang");
  }

  // ---- energy ----

  void MakePickUp(int kind, float x) { engerObj->child(speedTips[kind]).clone(energyObjParent).position.x = x; }
  void EnergyObjBorn_Two() {
    const int percent = Random::between(0, 99);
    // Of the hundred possible draws 15 give kong, 16 jiansu and 69 jiasu.
    MakePickUp(percent < 15 ? 0 : percent < 31 ? 1 : 2, bornAt);
  }

  // Above 20 the speed is multiplied, so 50 falls to 40 at 0.8; at 20 or below it is set to 20.
  void SlowDown(float factor) {
    float& speed = runners[ownLane].speed;
    speed = speed > runerOriginalSpeed ? speed * factor : runerOriginalSpeed;
  }

  // The pick-ups that start at 532 and 665 are 133 apart, less than the 160 units the ring covers,
  // so two can be within reach; the later child wins.
  Ref<Node> InRing() const {  // the last that has entered it
    Ref<Node> caught;
    for (Node* pickUp : energyObjParent->children())
      if (std::abs(pickUp->position.x - enerageControl->position.x) < catchDistance) caught = pickUp;
    return caught;
  }

  void UseEnergy() {
    if (!IsControl()) return;
    const Ref<Node> caught = InRing();
    // A used pick-up is only hidden and drifts on, so a second press on it ends here and a flash
    // counts once.
    if (caught && !caught->active()) return;
    enerageControl->anim().play("press");
    if (!caught || caught->name().starts_with("kong")) return;
    const bool isFaster = caught->name().starts_with("jiasu");
    float& speed = runners[ownLane].speed;
    // Below 80 a flash gives 1.3 times the speed, 20 becoming 26; from 80 on it sets 80.
    if (isFaster) speed = speed < topSpeed ? speed * 1.3f : topSpeed;
    else SlowDown(0.5f);
    flash(LaneOf(ownLane).child(isFaster ? "faster" : "slower"));
    Say(isFaster ? "T21L2ClickRight" : "T21L2ClickWrong");
    caught->setActive(false);
  }

  // ---- the race ----

  void GameUpdate() override {
    if (!IsControl()) return;
    for (Node* pickUp : energyObjParent->children()) {
      pickUp->position.x -= driftSpeed * float(Time::delta);
      if (pickUp->position.x < goneAt) pickUp->destroy();
    }
    if (steering->Fired()) UseEnergy();
    const Ref<Node> caught = InRing();
    node("Attack/now").setActive(caught && caught->active() && caught->name().starts_with("jiasu"));
    // Judged before the runners move, so a child that reaches the end in the same frame as a rival
    // still wins.
    const bool isBeaten = runners.front().isEndPos() || runners.back().isEndPos();
    if (isBeaten && asked != beaten) {
      Ask(beaten);
      Time::tempo = 1;  // it is lost, and the next one should not be long in coming
      owesShowing = true;
    }
    // owesShowing stays set until AimHand finds a flash at the right distance, so the showing is
    // tried again each frame.
    if (owesShowing) {
      showsHow = true;
      BeginShowing();
    }
    for (size_t lane = 0; lane < runners.size(); ++lane) MoveRunner(lane);
    ShowRace();
    if (runners[ownLane].isEndPos()) Decide(!isBeaten);
  }

  // In a race the hand sets out so that it presses while a flash is in the ring.
  void AimHand() override {
    constexpr float untilPress = 0.6f;  // seconds
    // At 288 a second a flash covers 172.8 units in 0.6 seconds, so one that far before the ring
    // is at its centre when the hand presses. The 20 units of leeway stay well inside
    // catchDistance.
    const float start = enerageControl->position.x + untilPress * driftSpeed;
    const auto isComing = [&](const Node* pickUp) {
      return pickUp->name().starts_with("jiasu") && std::abs(pickUp->position.x - start) < 20;
    };
    showsHow = presses.empty() || std::ranges::any_of(energyObjParent->children(), isComing);
    owesShowing = !showsHow;
  }

  void MoveRunner(size_t lane) {
    Runner& runner = runners[lane];
    // A finished runner stops here, so its lane switches to daiji just once.
    if (runner.isEndPos()) return;
    runner.gone += runner.speed * unitsASpeed * float(Time::delta);
    if (runner.isEndPos()) LaneOf(lane).anim().play("daiji", Loop);
  }

  // The view follows the child's runner from the middle of the screen on, until the finish is in sight.
  void ShowRace() {
    // The view stands still for the first 508 units, then holds the own runner at x = 2. Once that
    // runner has gone 15828 the view stops at 15320, and the runner covers the last stretch to
    // -400 on the screen.
    const float view = std::clamp(runners[ownLane].gone - (startX - middleX), 0.f, scrolled);
    // The old view less the new: negative while running, positive when ResetGame takes the view
    // back to 0.
    bgImages->Advance(std::exchange(viewGone, view) - view);
    lines->child("start").position.x = view;
    lines->child("finish").position.x = view - scrolled;
    for (size_t lane = 0; lane < runners.size(); ++lane) {
      LaneOf(lane).position.x = startX - runners[lane].gone + view;
      // Goes from half the bar's width on the right to half on the left as gone reaches
      // raceLength.
      markers->nth(lane).position.x = markers->size.x * (0.5f - runners[lane].gone / raceLength);
    }
  }

  Routine ShowOutcome(bool isPassed) override {
    SoundMgr& sound = *SoundMgr::Instance();
    isGameStart = false;  // until the next race
    // Without this, pick-ups, tiring and running sounds would go on after the race.
    for (Routine& call : repeating) call.stop();
    for (Node* lane : lanes->children()) lane->anim().play("daiji", Loop);
    Log::Debug(isPassed ? "玩家是第一名" : "玩家不是第一名");
    ShowMark(isPassed);
    victoryColoured->setActive(isPassed);
    if (isPassed) Say("T21L2Caidai");
    sound.PlayClip(isPassed ? SoundEnum::effectCurrect : SoundEnum::effectError);
    Say(isPassed ? "T21L2PassLevel" : "T21L2FailLevel");
    co_await seconds(IsPk() ? 1.5 : 3);
    if (isPassed && currentRound == roundCount) Say("EffectPKWin");
  }
};
COMPONENT(GamePrimaryT21L2)

}  // namespace app
