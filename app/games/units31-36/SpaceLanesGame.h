// A ship flies into the depth on one of three lanes, and must come through the whole time without touching what comes
// out of the distance. The lesson and the challenge bring their tables.
#pragma once
#include "app/core/SoundMgr.h"
#include "app/games/common/Steering.h"
#include "app/gameshell/ActionGame.h"
#include "engine/contacts.h"

namespace app {

// Flies a ship along three lanes towards obstacles that grow out of the distance, until it is hit
// or the time is up. The ship's component does the steering, entrance, crash and departure, and
// obeys the keys only while `isMove` is set. The game starts a flight by awaiting the entrance,
// then counts time, sends obstacles and checks touches in each update. Its decision leads to
// ShowOutcome, which calls Crash or Correct on the ship and breaks what is left on the way.
class FeiChuan : public Mechanic {
 public:
  Tween FeiChuanEnter() {
    // Crash leaves an endless spin behind and Correct a shrinking flight; either would pull
    // against the entrance if it were not stopped.
    Tween::stopAll(node());
    curLane = middleLane;
    isMove = true;
    node().rotation = {};
    node().position = {-12, -500};
    node().alpha = 1;
    node("BaoZa").setActive(false);
    SoundMgr::Instance()->PlayClip("T33L1FlyBGM", true);
    tween(node(), 1).scaleTo(0.8f);
    // The rise is returned for StartGame to await. Steering works meanwhile, since it changes x
    // and the rise changes y.
    return tween(node(), 1).yTo(-230);
  }

  void update() override {
    const int by = game().node("steering").get<Steering>().Step().column;
    if (!isMove || by == 0) return;
    // A step off the outer lanes only sounds an error; the ship and its lane stay as they are.
    if (curLane + by < 0 || curLane + by > lastLane) return SoundMgr::Instance()->PlayClip("EffectError2");
    curLane += by;
    SoundMgr::Instance()->PlayClip("T33L1FlyLeftRight");
    // Lane 0 gives -1, so x -300 and a tilt of -45; the middle gives 0 for both, and lane 2 gives
    // 300 and 45.
    const float side = float(curLane - middleLane);
    // A quick second press goes on from where the ship is now, without two tweens pulling at it.
    moveTweener.stop();
    moveTweener = tween(node(), 1).xTo(300 * side).turnTo({0, 0, 45 * side});
  }

  void Crash() {
    Halt();
    SoundMgr::Instance()->StopClip("T33L1FlyBGM");
    node("BaoZa").setActive(true);
    node("BaoZa").anim().play("baozha");
    tween(node(), 2).turnBy({0, 0, 360}).ease(Ease::Linear).repeat();
    tween(node(), 1.5).delay(0.8).yTo(-450);
  }

  void Correct(Vec spawnCenter) {
    Halt();
    tween(node(), 0.3).fadeTo(0.5f).yoyo(8);
    tween(node(), 3).scaleTo(0).moveTo(spawnCenter).ease(Ease::InOutQuad);
  }

 private:
  static constexpr int middleLane = 1, lastLane = 2;

  // Ends steering before the ship is moved by the outcome, so that no lane change disturbs that
  // motion.
  void Halt() {
    isMove = false;
    moveTweener.stop();
  }
  int curLane = middleLane;
  bool isMove = false;
  Tween moveTweener;
};

class SpaceLanesGame : public ActionGame {
 public:
  Ref<FeiChuan> feiChuan;
  std::vector<Ref<Node>> zhangAiPrefabList;
  Ref<Node> zhangAiParent, suduxian_texiao, RemainTime;
  FIELDS(ActionGame, feiChuan, zhangAiPrefabList, zhangAiParent, suduxian_texiao, RemainTime)

  void start() override {
    ActionGame::start();
    RegisterGetPauseEvent([this](bool isPause) { suduxian_texiao->alpha = isPause ? 0 : 1; });
  }

 protected:
  struct Flight {  // seconds
    // How long an obstacle takes to arrive, the pause between two of the same stream, and how long
    // the ship must last.
    double moveTime, spawnTime, successTime;
  };
  virtual Flight FlightOf(int round) const = 0;
  void SetLevelData(const Flight& row) { flight = row; }

  SpaceLanesGame() {
    isGameStart = true;  // its time counts from the title on
    introduces = false;
    lastOutcome = 6;
    stroke = {{-130, -60}, {130, -60}};
  }

 private:
  static constexpr Vec spawnCenter = {-12, -40};

  Flight flight = {};
  double flyTime = 0, intervalTime = 0, intervalTime2 = 0;  // the last two of the lanes' stream, and of the sides'
  bool isShowTipsSound = false;

  Routine Prologue() override {
    if (ByRemote()) Ask("按左右方向键，躲开飞来的东西！", "PrimaryIntroduceT33L1_3");
    else Ask("左右滑动，躲开飞来的东西！", "PrimaryIntroduceT33L1_1");
    co_return;
  }

  Routine StartGame(int round) override {
    SetLevelData(FlightOf(round));
    flyTime = intervalTime = 0;
    isShowTipsSound = false;
    ShowTime();
    // An obstacle left from the flight before could otherwise hit the new ship.
    zhangAiParent->destroyChildren();
    if (!Sound::playing("T33L1BGM")) StartLoop("T33L1BGM");
    if (!isPass) OpenCtrl();  // only after a flight that was won does the ship come in by itself
    co_await feiChuan->FeiChuanEnter();
    suduxian_texiao->setActive(true);
  }

  void ShowTime() {
    // Rounded up, so 0.3 seconds left still shows 1 and 0 appears only when the time is over.
    const int left = int(std::ceil(std::max(0., flight.successTime - flyTime)));
    setText(RemainTime->child("Text"), std::to_string(left) + " s");
  }

  void GameUpdate() override {
    constexpr double lastSeconds = 2;
    flyTime += Time::delta;
    ShowTime();
    // Comes before the touch check, so a touch in the very frame in which the time runs out no
    // longer loses the flight.
    if (flyTime > flight.successTime) return Decide(true);
    // The exchange is reached only within the last two seconds and gives false just once, so the
    // warning is spoken once for each flight.
    if (flight.successTime - flyTime < lastSeconds && !std::exchange(isShowTipsSound, true)) Say("T33L1TimeTipsT33L1");
    if (IsDue(intervalTime)) CreateZhangAi(Random::between(0, 2));
    if (IsDue(intervalTime2)) CreateZhangAi(Random::between(3, 4));
    for (Node* obstacle : zhangAiParent->children())
      if (obstacle->get<Body>().touches(feiChuan->node().get<Body>())) Decide(false);
  }
  // Each stream passes its own counter. It restarts from 0, so a gap lasts `spawnTime` plus
  // whatever part of a frame went over.
  bool IsDue(double& interval) const {
    interval += Time::delta;
    if (interval <= flight.spawnTime) return false;
    interval = 0;
    return true;
  }

  // ---- obstacles ----

  void CreateZhangAi(int target) {
    constexpr float distanceScale = 1.3f, targetScale = 2.3f, oriScale = 0.05f;
    constexpr Vec screen = {1280, 720};
    // Where the obstacles end, as shares of the screen from its centre: first the three lanes,
    // then the two sides. Lane 0 ends at about x -1165 and y -936, well outside the picture.
    constexpr Vec targetPosList[] = {{-0.7f, -1}, {0, -1.2f}, {0.7f, -1}, {0.7f, 0.5f}, {-0.7f, 0.5f}};
    constexpr int middleLane = 1, besideTheRoad = 3;
    Node& obstacle = Random::pick(zhangAiPrefabList)->clone(zhangAiParent);
    obstacle.setIndex(0);  // it is further off than all before it
    obstacle.scale = Vec{1, 1, 1} * oriScale;
    if (target >= besideTheRoad) obstacle.alpha = 0.45f;  // what cannot hit the ship looks harmless
    const bool isDrawnSmall = obstacle.name() >= "E";
    // A small drawing in the middle lane grows to 2.3 + 0.3 + 0.5 = 3.1, a large one in an outer
    // lane to 2.3 - 0.6 = 1.7.
    const float scale = targetScale + (target == middleLane ? 0.3f : 0) + (isDrawnSmall ? 0.5f : -0.6f);
    // The ease starts slowly and ends in a rush, as things do that come nearer at an even speed.
    Tween coming = tween(obstacle, flight.moveTime).ease(Ease::InExpo);
    coming.moveTo(targetPosList[target] * screen * distanceScale).scaleTo(scale).then([&obstacle] {
      obstacle.destroy();
    });
  }

  void BreakObstacles() {
    Say("T33L1StoneBroke");
    for (Node* obstacle : zhangAiParent->children())
      obstacle->anim().play("po").then([obstacle] { obstacle->destroy(); });
  }

  // ---- the end of a flight ----

  Routine ShowOutcome(bool isPassed) override { return isPassed ? ItemCorrect() : FeiChuanCollider(); }

  Routine FeiChuanCollider() {
    suduxian_texiao->setActive(false);
    feiChuan->Crash();
    Say("T33L1ClockBroke");
    SoundMgr::Instance()->PlayEffectError();
    SoundMgr::Instance()->PlayClip(isChallenge() ? SoundEnum::soundGameLose : SoundEnum::soundError);
    ShowMark(false);
    BreakObstacles();
    co_await seconds(IsPk() ? 3 : 2.5);
  }

  Routine ItemCorrect() {
    intervalTime2 = 0;
    feiChuan->Correct(spawnCenter);
    co_await seconds(1);
    BreakObstacles();
    // With the second before it this makes the 3 seconds that the ship needs to vanish. In a
    // battle the mark comes earlier, while it is still shrinking.
    if (!IsPk()) co_await seconds(2);
    suduxian_texiao->setActive(false);
    SoundMgr::Instance()->PlayEffectCurrect();
    SoundMgr::Instance()->PlayClip(isChallenge() ? SoundEnum::soundGamePass : SoundEnum::soundCurrect);
    ShowMark(true);
    const bool endsTheGame = !isChallenge() && currentRound == lastRound();
    co_await seconds(endsTheGame ? 3 : 1.3);
  }
};

}  // namespace app
