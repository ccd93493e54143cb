// A plane flies up one of three lanes for a minute. Clouds with a number that the radar shows are thunderclouds, and
// each costs one of three hearts; the others are harmless. The lesson and the challenge bring their tables.
#pragma once
#include <algorithm>

#include "app/core/SoundMgr.h"
#include "app/games/common/HealthCells.h"
#include "app/games/common/Steering.h"
#include "app/gameshell/ActionGame.h"
#include "app/gameshell/Mascot.h"

namespace app {

class CloudGame : public ActionGame {
 public:
  Ref<Steering> steering;
  Ref<HealthCells> hps;
  Ref<Mascot> resultSpine;
  Ref<Node> bgs, leidian, cloud, pool, myPlane, plane, smoke, bombSpine, radarTrans, numTrans, blink, alert, numTime,
      numCountTxt;
  FIELDS(ActionGame, steering, hps, resultSpine, bgs, leidian, cloud, pool, myPlane, plane, smoke, bombSpine,
         radarTrans, numTrans, blink, alert, numTime, numCountTxt)

 protected:
  struct Flight {
    double timeInterval;  // seconds between two waves
    float speed;          // of the clouds, in units a second
    int look;             // of the clouds, from 1
  };
  virtual Flight FlightOf(int level) const = 0;
  struct Ending {  // seconds from the end of a flight to what follows
    double won, lost;
  };
  virtual Ending EndingTimes() const = 0;

  CloudGame() {
    isGameStart = true;  // the title counts as play, too
    titleTime = 5;
    introduces = false;
    resultType = ChuangGuan;
  }
  // There and back, beginning with a key that moves.
  void AimHand() override {
    if (planeLocationIndex > 0) presses = {"Left", "Right"};
    else presses = {"Right", "Left"};
  }

 private:
  static constexpr float locations[] = {-240, 0, 240};
  static constexpr float fliesAt = -240;
  static constexpr double timeCount = 61, comingIn = 1;  // seconds; the first includes the second
  static constexpr Vec radarPlace = {-496, 10};
  static constexpr int hearts = 3, lastSeconds = 4;

  struct Cloud {
    Ref<Node> node;
    bool isBlack, isMet = false;
  };
  Flight flight = {};
  std::vector<Cloud> clouds;
  std::vector<int> targetNumList, otherNums;
  int planeLocationIndex = 1;  // kept from flight to flight
  double timer = 0, untilWave = 0;
  Tween changing, squashing, shaking;

  std::string Clip(const char* sound) const { return code() + sound; }
  float OutOfSight(float beyond) const { return node().size.y / 2 + beyond; }  // above the screen

  // ---- a flight begins ----

  Routine StartGame(int level) override {
    flight = FlightOf(level);
    timer = timeCount - comingIn;
    untilWave = 0;
    ClearSky();
    bgs->showOnly(std::min(level, 3) - 1);
    leidian->setActive(level >= 3);
    hps->Fill(hearts);
    setText(numTime->child("Text"), int(timer));
    CreateTargetNums(std::min(level + 2, 5));
    StartLoop(Clip("RadarScan"), 0.3f);
    StartLoop(Clip("Thunder"));
    co_await ComeIn();
    StartLoop(Clip("Idle"));
  }

  void CreateTargetNums(int count) {
    otherNums = Random::distinct(9, 1, 9);
    targetNumList.assign(otherNums.begin(), otherNums.begin() + count);
    otherNums.erase(otherNums.begin(), otherNums.begin() + count);
    numTrans->hideChildren();
    const std::vector<int> slots = Random::distinct(count, 0, int(numTrans->children().size()) - 1);
    for (size_t i = 0; i < slots.size(); ++i) {
      Node& slot = numTrans->nth(slots[i]);
      setText(*slot.children().front(), targetNumList[i]);
      slot.setActive(true);
    }
  }

  Tween ComeIn() {
    Say(Clip("In"));
    Tween::stopAll(*myPlane);
    for (const Ref<Node>& effect : {smoke, bombSpine, blink}) effect->setActive(false);
    myPlane->position = {locations[planeLocationIndex], -OutOfSight(160)};
    myPlane->scale = {1, 1, 1};
    plane->anim().play("daiji", Loop);
    return tween(myPlane, comingIn).yTo(fliesAt);
  }

  void ClearSky() {
    for (const Cloud& one : clouds) one.node->destroy();
    clouds.clear();
    numCountTxt->setActive(false);
    alert->setActive(false);
    Hush(Clip("Alert"));
  }

  // ---- flying ----

  void GameUpdate() override {
    question->setActive(false);  // new clouds come down where it stands: in flight it is only heard
    if (const int step = steering->Step().column) MovePlane(step);
    untilWave -= Time::delta;
    if (untilWave < 0) CreateClouds();
    for (Cloud& one : clouds) Drift(one);
    std::erase_if(clouds, [](const Cloud& one) { return !one.node || one.node->ended(); });
    TimeCounting();
  }

  void MovePlane(int step) {
    const int lane = std::clamp(planeLocationIndex + step, 0, 2);
    if (std::exchange(planeLocationIndex, lane) != lane) Say(Clip("Move"));
    changing.stop();
    changing = tween(myPlane, 0.6).xTo(locations[lane]);
    squashing.stop();
    myPlane->scale.x = 1;
    squashing = tween(myPlane, 0.3).scaleTo({0.85f, 1, 1}).yoyo();
  }

  // One or two, so that a lane is always free.
  void CreateClouds() {
    untilWave = flight.timeInterval;
    const bool isPair = Random::between(0, 99) > 50, isBlack = Random::between(0, 1) == 1;
    const std::vector<int> lanes = Random::distinct(2, 0, 2);
    LoadCloud(isBlack, lanes[0]);
    const bool mayBeBlack = currentRound > 1 || !isBlack;
    if (isPair) LoadCloud(mayBeBlack && Random::between(0, 1) == 1, lanes[1]);
  }

  void LoadCloud(bool isBlack, int lane) {
    Node& made = cloud->clone(pool);
    made.position = {locations[lane], OutOfSight(70)};
    Node& look = made.child("qs").nth(flight.look - 1);
    look.setActive(true);
    look.child(isBlack ? "blackCloud" : "whiteCloud").setActive(true);
    Text& number = made.child("numTxt").get<Text>();
    number.text = std::to_string(Random::pick(isBlack ? targetNumList : otherNums));
    number.color = isBlack ? "#FF0000" : "#4D00FF";
    if (isBlack) Point(number.text);
    clouds.push_back({made, isBlack});
  }

  // The radar shows which of its numbers is coming.
  void Point(const std::string& number) {
    for (Node* slot : numTrans->children())
      if (slot->active() && slot->children().front()->get<Text>().text == number) slot->anim().play("pulse", Once, 3);
  }

  // All the way of this frame counts, so that a slow frame lets nothing pass through the plane.
  void Drift(Cloud& one) {
    constexpr Vec reach = {110, 64};
    Vec& place = one.node->position;
    const float before = std::exchange(place.y, place.y - flight.speed * float(Time::delta));
    const bool meets =
        std::abs(place.x - myPlane->position.x) < reach.x && before > fliesAt - reach.y && place.y < fliesAt + reach.y;
    if (meets && !std::exchange(one.isMet, true)) {
      one.node->anim().play("chuanguo");
      if (one.isBlack) Hit();
      else Say(Clip("CrashWhiteCloud"));
    }
    if (place.y <= -OutOfSight(160)) one.node->destroy();
  }

  void Hit() {
    const int left = hps->Lose();
    plane->anim().play("huidacuowu" + std::to_string(hearts - left));
    Say(Clip(left > 0 ? "Error12" : "Error3"));
    Say(Clip("HeartFade"));
    if (isChallenge()) resultSpine->React(false);
    else SoundMgr::Instance()->PlaySoundError();
    shaking.stop();
    radarTrans->position = radarPlace;
    shaking = tween(radarTrans, 2).shake({3, 3}, 20);
    blink->setActive(true);
    after(1.5, [this] { blink->setActive(false); });
    smoke->setActive(left == 1);
    if (left == 0) return Decide(false);
    plane->anim().queue(left == 1 ? "ti3_daiji" : "daiji", Loop);
    if (left == 1) after(1, [this] { PlayAlert(); });
  }
  void PlayAlert() {
    if (!IsPlaying()) return;
    StartLoop(Clip("Alert"), 0.5f);
    alert->setActive(true);
  }

  void TimeCounting() {
    timer -= Time::delta;
    if (timer <= 0) return Decide(true);
    const std::string whole = std::to_string(int(timer));
    if (std::exchange(numTime->child("Text").get<Text>().text, whole) == whole || int(timer) > lastSeconds) return;
    Say(Clip("Timer"));
    setText(*numCountTxt, whole);
    numCountTxt->setActive(int(timer) > 0);
    numCountTxt->anim().play("pop");
  }

  // ---- its end ----

  Routine ShowOutcome(bool isPassed) override {
    Hush(Clip("Thunder"));
    Hush(Clip("RadarScan"));
    ClearSky();
    ShowMark(isPassed);
    if (isChallenge()) Say(isPassed ? "T20L5PassLevel" : "T20L5FailLevel");
    if (!isPassed) {
      co_await seconds(EndingTimes().lost);
      co_return;
    }
    if (!isChallenge()) SoundMgr::Instance()->PlayCorrect();
    bombSpine->setActive(true);
    bombSpine->anim().play("animation");
    co_await seconds(0.5);
    Say(Clip("In"));
    tween(myPlane, 2).yTo(OutOfSight(160));
    co_await at(EndingTimes().won);
  }
};

}  // namespace app
