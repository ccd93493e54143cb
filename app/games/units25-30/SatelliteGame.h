// A rocket flies in one of three lanes, and the child keeps it clear of the satellites until the time is up. All grows
// faster as it goes. The lesson and the challenge bring their tables.
#pragma once
#include <algorithm>

#include "app/core/SoundMgr.h"
#include "app/games/common/Countdown.h"
#include "app/games/common/EndlessScroll.h"
#include "app/games/common/Lanes.h"
#include "app/gameshell/ActionGame.h"
#include "engine/contacts.h"

namespace app {

class SatelliteGame : public ActionGame {
 public:
  Ref<Lanes> feichuan;
  Ref<EndlessScroll> bg;
  Ref<Countdown> clock;
  Ref<Node> weixingTemplates, satellites, lights, huidaCuowu_texiao;
  FIELDS(ActionGame, feichuan, bg, clock, weixingTemplates, satellites, lights, huidaCuowu_texiao)

 protected:
  struct Flight {
    double gamePlayTime;                // seconds in which satellites come
    float moveSpeed;                    // units a second, at first
    double minSpwanTime, maxSpwanTime;  // seconds between two waves, at first
    double mostSpeedUp = HUGE_VAL;
  };
  const Flight firstFlights[3] = {{30, 300, 2, 3}, {30, 360, 2, 2.5}, {30, 450, 1.5, 2.5}};
  virtual Flight FlightOf(int round) const = 0;

  SatelliteGame() {
    resultType = ChuangGuan;
    stroke = {{-300, -74}, {-300, 104}};
  }

 private:
  static constexpr double clearSky = 3;  // seconds after the last wave
  static constexpr double secondsALane = 0.2717;
  static constexpr float entersAt = -900, fliesAt = -482, comeFrom = 857, goneAt = -870;

  Flight flight = {};
  double addTimeValue = 0;  // the speed has grown by this part, and the waits have shrunk by so many seconds
  double untilWave = 0;
  int litLane = 1;  // of the latest wave
  bool hasCrashed = false;

  Node& rocket() const { return feichuan->node(); }
  float speed() const { return flight.moveSpeed * float(1 + addTimeValue); }
  void PlaySound(const char* sound) const { SoundMgr::Instance()->PlayClip(code() + sound, false, 0.5f); }

  Routine StartGame(int round) override {
    flight = FlightOf(round);
    addTimeValue = untilWave = 0;
    ClearSky();
    bg->Reset();
    clock->Start(flight.gamePlayTime + clearSky, [this] { Decide(true); });
    huidaCuowu_texiao->setActive(false);
    feichuan->Put(1);
    feichuan->moved = [this] { PlaySound("HuojianZuoyouYi"); };
    PlaySound("HuojianFei");
    rocket().child("flame").setActive(true);
    rocket().anim().play("daiji", Loop);
    rocket().position.x = entersAt;
    co_await tween(rocket(), 1).xTo(fliesAt);
  }

  void ClearSky() {
    satellites->destroyChildren();
    lights->destroyChildren();
    litLane = 1;
  }

  void GameUpdate() override {
    const double speedUp = 0.013 * (currentRound <= 2 ? 2 : 2.5);  // a second
    addTimeValue = std::min(addTimeValue + speedUp * Time::delta, flight.mostSpeedUp);
    feichuan->secondsALane = secondsALane / (1 + addTimeValue);
    const float way = speed() * float(Time::delta);
    bg->Advance(way);
    untilWave -= Time::delta;
    if (untilWave < 0 && clock->left() >= clearSky) SpwanWeixing();
    for (Node* satellite : satellites->children()) Fly(*satellite, way);
    FlyLights(way);
  }

  // One travels with each wave, in a lane that it leaves free. After a crash the hand swipes towards the first that
  // lies in another lane than the rocket.
  void FlyLights(float way) {
    for (Node* light : lights->children()) {
      light->position.x -= way;
      if (light->position.x < goneAt) light->destroy();
    }
    if (hasCrashed && NextLight() != feichuan->lane()) {
      hasCrashed = false;
      showsHow = true;
      BeginShowing();
    }
  }
  int NextLight() const {
    for (const Node* light : lights->children())
      if (light->position.x > fliesAt) return feichuan->LaneAt(light->position.y);
    return feichuan->lane();
  }
  void AimHand() override {
    const int now = feichuan->lane(), next = NextLight();
    showsHow = next != now || errorCount == 0;  // who is right there already has nothing to do
    if (next != now) stroke = {{-300, feichuan->places[size_t(now)]}, {-300, feichuan->places[size_t(next)]}};
  }

  // ---- satellites ----

  // One or two, so that a lane is always free.
  void SpwanWeixing() {
    untilWave = Random::real(flight.minSpwanTime, flight.maxSpwanTime) - addTimeValue;
    const std::vector<int> lanes = Random::distinct(3, 0, 2);
    const bool areTwo = Random::between(0, 1) == 1;
    SpwanWeixingContent(lanes[0], 0);
    if (areTwo) SpwanWeixingContent(lanes[1], Random::real(-1, 1.1));
    const bool isNearer = std::abs(lanes[1] - litLane) < std::abs(lanes[2] - litLane);
    litLane = !areTwo && isNearer ? lanes[1] : lanes[2];
    node("light").clone(lights).position = {comeFrom, feichuan->places[size_t(litLane)]};
  }
  void SpwanWeixingContent(int lane, double jitter) {
    std::vector<Node*> kinds = weixingTemplates->children();
    Node& satellite = Random::pick(kinds)->clone(satellites);
    satellite.position = {comeFrom + float(100 * jitter), feichuan->places[size_t(lane)]};
    satellite.child("1").anim().play("daiji", Loop);
    untilWave += 0.1 * jitter;
  }

  // In short steps, so that a slow frame lets nothing pass through the rocket.
  void Fly(Node& satellite, float way) {
    constexpr float longestStep = 60;
    for (; way > 0 && !satellite.ended(); way -= longestStep) {
      satellite.position.x -= std::min(way, longestStep);
      if (satellite.get<Body>().touches(rocket().get<Body>())) return SetGameOver(satellite);
      if (satellite.position.x < goneAt) satellite.destroy();
    }
  }

  void SetGameOver(Node& satellite) {
    satellite.child("1").setActive(false);
    satellite.child("spine").setActive(true);
    huidaCuowu_texiao->setWorldPosition((satellite.worldPosition() + rocket().worldPosition()) * 0.5f);
    huidaCuowu_texiao->setActive(true);
    Decide(false);
  }

  // ---- the end of a flight ----

  Routine ShowOutcome(bool isPassed) override {
    clock->Stop();
    feichuan->Halt();
    Hush(asked);
    return isPassed ? FlyOff() : Crash();
  }

  Routine Crash() {
    hasCrashed = true;
    rocket().anim().reset();
    rocket().child("flame").setActive(false);
    tween(rocket(), 1).shake({10, 10}, 10);
    Say("T20L5FailLevel");
    co_await ShowMark(false);
    ClearSky();
  }

  Routine FlyOff() {
    constexpr float farOff = 1300;
    ClearSky();
    Say(code() + "Guoguan");
    after(1, [this] {
      Say("T20L5PassLevel");
      ShowMark(true);
    });
    OpenCtrl();  // the child may steer it on its way out
    co_await tween(rocket(), (farOff - fliesAt) / speed()).xTo(fliesAt + farOff).ease(Ease::Linear);
    CloseCtrl();
    Hush(code() + "HuojianFei");
  }
};

}  // namespace app
