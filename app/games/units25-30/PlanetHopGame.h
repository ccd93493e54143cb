// A ship stands on a turning planet and is launched where its nose points, to be caught by the next one. Black holes
// pull it off its course. The lesson and the challenge bring their tables.
#pragma once
#include <optional>

#include "app/games/common/GamePiece.h"
#include "app/games/common/TestClick.h"
#include "app/games/common/Wipes.h"
#include "app/gameshell/StepGame.h"
#include "app/ui/InputMgr.h"

namespace app {

// A flight across one gap. Whatever pulls it lets it go as fast as it came, so no flight lasts for ever.
struct PlanetFlight {
  static constexpr float worldUnit = 72, force = 530, blackHolrForce = -20, planetForce = -60;
  static constexpr float standsAt = 135, nose = 30;  // from a planet's middle; it may touch the next one with that
  static constexpr float planetRange = 340, blackHoleRange = 480;

  Vec place, velocity, target;
  std::optional<Vec> blackHole;

  static Vec Push(float heading) { return directionAt(heading) * float(force * Time::step * worldUnit); }
  bool IsLost() const { return std::abs(place.x) > 700 || std::abs(place.y) > 410; }
  bool HasArrived() const { return distanceBetween(place, target) < standsAt + nose; }
  bool FallsBackOn(Vec planet) const { return distanceBetween(place, planet) < standsAt - 1; }

  // A planet pulls evenly; a black hole the more, the nearer it is.
  void Advance(float time) {
    if (const float far = distanceBetween(place, target); far < planetRange)
      velocity += (place - target) * (planetForce * worldUnit / far * time);
    if (const float far = blackHole ? std::max(worldUnit, distanceBetween(place, *blackHole)) : HUGE_VALF;
        far < blackHoleRange)
      velocity += (place - *blackHole) * (blackHolrForce * worldUnit * worldUnit / (far * far) * time);
    place += velocity * time;
  }
};

class PlanetHopGame : public StepGame {
 public:
  Ref<Node> level, planets, blackHole, stars, starEffect, bg, spaceShip;
  Ref<TestClick> touchPanel;
  Ref<ScreenWipe> front;
  FIELDS(StepGame, level, planets, blackHole, stars, starEffect, bg, spaceShip, touchPanel, front)

  void start() override {
    touchPanel->SetAction([this](Vec) { LaunchSpaceShip(); });
    StepGame::start();
  }

  void late() override {
    if (seatedOn) Seat();
    spaceShip->child("aim").setActive(IsControl());  // while a tap lets it go
  }

  void TakeStar(Node& star) {
    Explode(*starEffect, star, 1);
    Say("T30L1EatStar");
    star.setActive(false);
  }

 protected:
  struct Journey {
    double levelRotateTime;             // seconds for a whole turn of each planet
    std::string_view blackHoleDisplay;  // a sign for each gap: 1 is a black hole
  };
  static constexpr Journey firstJourneys[] = {{7, "0000000"}, {6, "010101010"}, {6, "01101101011"}};
  virtual Journey JourneyOf(int round) const = 0;

  PlanetHopGame() {
    resultType = ChuangGuan;
    showsHow = false;  // wherever the hand went, that would be an answer
  }

 private:
  struct Gap {
    float route;  // 1 upwards, -1 downwards
    Ref<Node> blackHole, star;
  };
  static constexpr float start_X = -370, padding_X = 790, padding_Y = 180, blackHole_Y = 360;
  static constexpr double bgRotateTime = 0.7;

  Nodes curPlanets;
  std::vector<Gap> gaps;
  size_t curPlanetsIndex = 0;  // that the ship stands on, or has left
  Ref<Node> seatedOn;
  float seatAngle = 0;  // on that planet
  std::optional<PlanetFlight> flight;
  bool isReversal = false;

  Vec PlaceOf(const Node& inLevel) const { return level->position + inLevel.position; }

  Routine PlayLayer(int round) override {
    isGameStart = false;
    const Journey journey = JourneyOf(round);
    InitPlanets(journey.blackHoleDisplay);
    AskTask();
    co_await InitSpaceShip();
    PlanetsStartRotation(journey.levelRotateTime);
    isGameStart = true;
    co_await Act();
    isGameStart = false;
    Hush("T30L1BlackHole");
    if (isPass) Say("T30L1RobotSound");
    else CountMiss();
    spaceShip->child("pilot").setActive(isPass);
    spaceShip->setActive(isPass);
    SoundVerdict(isPass);
    ShowVerdict("T30L1PassLevel", "T30L1FailLevel");
    co_await seconds(2);
    if (IsPk() || (isPass && !isChallenge() && !RoundFollows())) co_return;
    Say("T30L1Transition");
    front->PlayEffect();
    if (!isChallenge()) co_await seconds(0.1);
  }

  // ---- a new journey ----

  void InitPlanets(std::string_view blackHoleDisplay) {
    level->destroyChildren();
    node("effects").destroyChildren();
    level->position = {};
    bg->rotation = {};
    curPlanetsIndex = 0;
    curPlanets = {CopyOfAny(*planets, level)};
    curPlanets[0]->position = {start_X, 0};
    gaps.clear();
    for (const char sign : blackHoleDisplay) {
      const Vec from = curPlanets.back()->position;
      Gap& gap = gaps.emplace_back(Random::between(0, 1) ? 1.f : -1.f);
      curPlanets.push_back(CopyOfAny(*planets, level));
      curPlanets.back()->position = from + Vec{padding_X, gap.route * padding_Y};
      if (sign == '1') InitBlackHole(gap, from - Vec{start_X, 0});
    }
    curPlanets.back()->child("goal").setActive(true);
    ShowGap(0, true);
    ShowLandings();
  }

  void ShowLandings() {
    node("landings").get<Text>().text = std::to_string(curPlanetsIndex) + " / " + std::to_string(gaps.size());
  }

  void InitBlackHole(Gap& gap, Vec middle) {
    const bool isAbove = Random::between(0, 1);
    gap.blackHole = blackHole->clone(level);
    gap.blackHole->position = middle + Vec{0, isAbove ? blackHole_Y : -blackHole_Y};
    gap.blackHole->child("whirl").position.y = isAbove ? -110 : 100;  // clear of the question and of the screen's edge
    gap.star = stars->nth(2 * !isAbove + (gap.route < 0)).clone(level);
    gap.star->position = middle;
  }

  bool ShowGap(size_t gap, bool shown) {  // answers whether it holds a black hole
    if (gap >= gaps.size() || !gaps[gap].blackHole) return false;
    gaps[gap].blackHole->setActive(shown);
    gaps[gap].star->setActive(shown);
    return true;
  }

  Wait InitSpaceShip() {
    flight.reset();
    seatedOn = curPlanets[0];
    seatAngle = 90;
    Seat();
    spaceShip->child("pilot").setActive(false);
    spaceShip->setActive(true);
    return spaceShip->anim().play("shanshuo");
  }

  void PlanetsStartRotation(double time) {
    for (size_t i = 0; i < curPlanets.size(); ++i)
      tween(curPlanets[i], time).turnBy({0, 0, i % 2 ? -360.f : 360.f}).ease(Ease::Linear).repeat();
  }

  // ---- the ship ----

  void Seat() {
    const float heading = seatAngle + seatedOn->rotation.z;
    spaceShip->position = PlaceOf(*seatedOn) + directionAt(heading) * PlanetFlight::standsAt;
    spaceShip->rotation.z = heading - 90;
  }

  void LaunchSpaceShip() {
    if (!IsControl()) return;
    CloseCtrl();
    seatedOn = {};
    isReversal = false;
    flight = {spaceShip->position, PlanetFlight::Push(spaceShip->rotation.z + 90),
              PlaceOf(*curPlanets[curPlanetsIndex + 1])};
    if (const Ref<Node> hole = gaps[curPlanetsIndex].blackHole) flight->blackHole = PlaceOf(*hole);
    Say("T30L1SpaceShipJump");
  }

  void GameUpdate() override {
    if (InputMgr::GetKeyDown(KeyCodeInput::Enter)) return LaunchSpaceShip();
    for (double left = Time::delta; flight && left > 0; left -= Time::step) Fly(float(std::min(left, Time::step)));
  }

  void Fly(float time) {
    flight->place = spaceShip->position;
    flight->Advance(time);
    spaceShip->position = flight->place;
    if (flight->IsLost()) {
      flight.reset();
      return Decide(false);
    }
    if (distanceBetween(flight->place, flight->target) <= 3.5f * PlanetFlight::worldUnit &&
        !std::exchange(isReversal, true))
      tween(spaceShip, 0.03).turnBy({0, 0, 180});
    if (flight->HasArrived()) {
      TouchDown(curPlanets[++curPlanetsIndex]);
      MovePlanetAndBg();
    } else if (flight->FallsBackOn(PlaceOf(*curPlanets[curPlanetsIndex]))) {
      TouchDown(curPlanets[curPlanetsIndex]);  // swung back to where it came from: nothing is gained, and nothing lost
      OpenCtrl();
    }
  }

  void TouchDown(Ref<Node> planet) {
    flight.reset();
    seatedOn = planet;
    seatAngle = Angle_360(PlaceOf(*planet), spaceShip->position) - planet->rotation.z;
    Say("T30L1SpaceShipLanding");
  }

  Routine MovePlanetAndBg() {
    Answered();  // the next leap is another question
    NextQuestion();
    ++currectCount;
    ShowLandings();
    const bool hasBlackHole = ShowGap(curPlanetsIndex, true);
    if (hasBlackHole && !Sound::playing("T30L1BlackHole")) StartLoop("T30L1BlackHole");
    const float route = gaps[curPlanetsIndex - 1].route;
    tween(level, bgRotateTime).moveBy({-padding_X, -route * padding_Y}).ease(Ease::Linear);
    tween(bg, bgRotateTime).turnBy({0, 0, route * 90}).ease(Ease::Linear);
    co_await seconds(bgRotateTime + 0.1);
    ResetShipState(hasBlackHole);
  }

  void ResetShipState(bool isBlackHoleAhead) {
    ShowGap(curPlanetsIndex - 1, false);
    if (!isBlackHoleAhead) Hush("T30L1BlackHole");
    if (curPlanetsIndex == gaps.size()) return Decide(true);
    OpenCtrl();
  }
};

// A star in a gap, which the ship may pick up on its way.
class PlanetHopStar : public GamePiece<PlanetHopGame> {
 public:
  void update() override {
    constexpr float reach = 75;
    const Node& ship = *instance().spaceShip;
    if (distanceBetween(ship.parent()->frame().in(node().worldPosition()), ship.position) < reach)
      instance().TakeStar(node());
  }
};

}  // namespace app
