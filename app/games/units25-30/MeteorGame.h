// A ship at the foot of the screen shoots at bouncing meteors, which break in two until the smallest are gone. The
// lesson and the challenge bring their tables.
#pragma once
#include <bit>

#include "app/core/Log.h"
#include "app/games/units25-30/StickShipGame.h"

namespace app {

class MeteorGame : public StickShipGame {
 public:
  Ref<Node> feichuanBaozha, yunshi_template, jiguang, baozha_texiao, meteors, lasers;
  FIELDS(StickShipGame, feichuanBaozha, yunshi_template, jiguang, baozha_texiao, meteors, lasers)

  void update() override {
    StickShipGame::update();
    if (GetPause()) return;
    if (IsControl()) Steer();
    FlyLasers();
  }

 protected:
  struct Shower {
    float yunshiSpeed;  // units a second
    int splitCount;     // the first meteor's size: it ends as so many of the smallest
    float scaleData;
  };
  virtual Shower ShowerOf(int round) const = 0;
  void SetLevelData(const Shower& row) { shower = row; }

  MeteorGame() {
    stroke = {{-530, -120}, {-470, -120}, {-590, -120}};
    presses = {"Attack"};
  }

 private:
  struct Meteor {
    Ref<Node> node;
    Vec direction;
    int size;
    double age = 0;
  };
  static constexpr float side = 600, top = 230, bottom = -228;  // where meteors bounce, below the question line
  static constexpr float meteorRadius = 60, shipRadius = 36, farthest = 550;
  static constexpr float feichuanMoveSpeed = 300, fastest = 500, dFeichuanSpeed = 2000, laserSpeed = 900;
  static constexpr double armedAfter = 0.3, maxReActJiguangTime = 0.2;

  Shower shower = {};
  std::vector<Meteor> yunshis;
  float addOnMoveSpeed = feichuanMoveSpeed;
  double reActJiguangTime = 0;
  bool awaitsShot = false;

  Routine StartGame(int round) override {
    shower = ShowerOf(round);
    isGameStart = awaitsShot = false;
    CloseCtrl();
    yunshis.clear();
    meteors->destroyChildren();
    lasers->destroyChildren();
    feichuanBaozha->setActive(false);
    feichuan->position = {0, -519};
    feichuan->alpha = 1;
    AskTask();
    Say("T27L3HuojianFei");
    co_await tween(feichuan, 1).yTo(-293);
    tween(feichuan, 0.3).fadeTo(0.1f).ease(Ease::Linear).yoyo(4);
    co_await seconds(1);
    roundArea->setActive(true);
    isGameStart = true;
    // From here it comes down in front of a ship that has not moved yet, and bounces over it.
    after(1, [this] { AddMeteor({-480, top}, {1, -1}, shower.splitCount, shower.scaleData); });
  }

  // ---- the ship ----

  void Steer() {
    const bool holdsBoth = Input::held(Key::Left) && Input::held(Key::Right);
    const int way = holdsBoth ? 1 : steering->Held().column;
    addOnMoveSpeed = way ? std::min(addOnMoveSpeed + dFeichuanSpeed * float(Time::delta), fastest) : feichuanMoveSpeed;
    MoveFeichuan(float(way) * addOnMoveSpeed);
    // A press fires once, as soon as the gun has cooled down; only the remote's key fires on while it is held.
    awaitsShot |= steering->Fired();
    const bool firesOn = Input::held(Key::Enter) || Input::held(Key::Space);
    if ((awaitsShot || firesOn) && reActJiguangTime > maxReActJiguangTime) Fire();
  }
  void MoveFeichuan(float speed) {
    feichuan->position.x = std::clamp(feichuan->position.x + speed * float(Time::delta), -farthest, farthest);
  }
  void ObeyStick(Vec way, float strength) override {
    if (!IsControl()) return;
    Acted();
    MoveFeichuan(way.x * strength * fastest);
  }

  void Fire() {
    reActJiguangTime = 0;
    awaitsShot = false;
    Say("T27L3Jiguang");
    jiguang->clone(lasers).position = feichuan->position + Vec{0, 40};
  }

  // Each is spent on the first meteor along its way, so none is hit twice.
  void FlyLasers() {
    constexpr float goneAt = 1200, halfLength = 26, halfWidth = 8;
    const float way = laserSpeed * float(Time::delta);
    for (Node* laser : lasers->children()) {
      if (laser->ended()) continue;
      laser->position.y += way;
      const auto hit = std::ranges::find_if(yunshis, [&](const Meteor& meteor) {
        Vec nearest = laser->position;
        nearest.y = std::clamp(meteor.node->position.y, nearest.y - way - halfLength, nearest.y + halfLength);
        return Touches(meteor, nearest, halfWidth);
      });
      if (hit != yunshis.end() || laser->position.y > goneAt) laser->destroy();
      if (hit != yunshis.end()) YunshiBeihui(hit);
    }
  }

  // ---- meteors ----

  static bool Touches(const Meteor& meteor, Vec place, float radius) {
    return meteor.age >= armedAfter &&
           distanceBetween(meteor.node->position, place) < radius + meteorRadius * meteor.node->scale.x;
  }

  void AddMeteor(Vec place, Vec way, int size, float scale) {
    Node& meteor = yunshi_template->clone(meteors);
    meteor.position = place;
    meteor.scale = {scale, scale, 1};
    yunshis.push_back({meteor, directionOf(way), size});
  }

  void GameUpdate() override {
    reActJiguangTime += Time::delta;
    for (Meteor& meteor : yunshis) {
      DoYunshiMove(meteor);
      if (Touches(meteor, feichuan->position + Vec{0, 10}, shipRadius)) Decide(false);
    }
  }

  void DoYunshiMove(Meteor& meteor) const {
    constexpr float slowerUpAndDown = 100, spin = 50;
    const float delta = float(Time::delta);
    Vec &place = meteor.node->position, &way = meteor.direction;
    meteor.age += Time::delta;
    meteor.node->rotation.z += spin * delta;
    place += way * Vec{shower.yunshiSpeed, shower.yunshiSpeed - slowerUpAndDown} * delta;
    if (place.y <= bottom || place.y >= top) way.y = std::copysign(way.y, -place.y);
    if (std::abs(place.x) >= side) way.x = std::copysign(way.x, -place.x);
    place = {std::clamp(place.x, -side, side), std::clamp(place.y, bottom, top)};
  }

  void YunshiBeihui(std::vector<Meteor>::iterator hit) {
    constexpr float scales[] = {0.4f, 0.6f, 0.8f, 0.9f, 1, 1.1f};  // of the sizes 1, 2, 4 ...
    const Vec place = hit->node->position;
    const int half = hit->size / 2;
    hit->node->destroy();
    yunshis.erase(hit);
    if (half > 0) {
      const float scale = scales[std::countr_zero(unsigned(half))];
      const Vec way = {Random::real(0.5f, 1), Random::real(0.5f, 1)};
      for (const float mirror : {1.f, -1.f}) AddMeteor(place, {way.x * mirror, way.y}, half, scale);
    }
    Explode(place);
    if (yunshis.empty()) Decide(true);
  }

  void Explode(Vec place) {
    const Ref<Node> blast = baozha_texiao->clone(node("blasts"));
    blast->position = place;
    blast->anim().play("animation").then([blast] { blast->destroy(); });
  }

  // ---- the end of a round ----

  Routine OnAnswerCorrect() override {
    CountRight();
    EndQuestion();
    OpenCtrl();  // the child may fly a lap of honour
    co_await seconds(1);
    Say("T20L5PassLevel");
    ShowMark(true);
    ShowRounds(currentRound, 2.5);
    co_await at(3.5);
  }

  Routine OnAnswerError() override {
    CountWrong();
    yunshis.clear();
    Log::Debug("飞船被毁");
    feichuanBaozha->setActive(true);
    Say("T20L5FailLevel");
    ShowMark(false);
    if (!IsPk())
      for (Node* meteor : meteors->children()) tween(meteor, 1).delay(1).fadeTo(0);
    co_await seconds(IsPk() ? 2 : 3.5);
  }
};

}  // namespace app
