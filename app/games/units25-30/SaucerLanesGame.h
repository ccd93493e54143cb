// A ship in three lanes shoots the saucers that come at it. Their bullets, a collision and each one that gets past cost
// a life; all grows faster as it goes. The lesson and the challenge bring their tables.
#pragma once
#include <array>

#include "app/games/common/EndlessScroll.h"
#include "app/games/common/GamePiece.h"
#include "app/games/common/HealthCells.h"
#include "app/games/common/Lanes.h"
#include "app/games/common/Steering.h"
#include "app/games/common/Wipes.h"
#include "app/gameshell/OtherEx.h"
#include "app/gameshell/StepGame.h"
#include "engine/contacts.h"

namespace app {

class SaucerLanesGame : public StepGame {
 public:
  Ref<Lanes> feichuan;
  Ref<Steering> steering;
  Ref<EndlessScroll> bg;
  Ref<HealthCells> aixingRoot;
  Ref<ScreenWipe> front;
  Ref<Node> lights, fireHole, enemies, enemyRoot, bulletRoot, enemyBullets, jiguangPreset, enemyBullet;
  Ref<Node> enemyBulletEffect, dijiBaozhaTexiao;
  FIELDS(StepGame, feichuan, steering, bg, aixingRoot, front, lights, fireHole, enemies, enemyRoot, bulletRoot,
         enemyBullets, jiguangPreset, enemyBullet, enemyBulletEffect, dijiBaozhaTexiao)

  void destroyed() override {
    Tween::globalSpeed = 1;
    StepGame::destroyed();
  }

  Node& ship() const { return feichuan->node(); }

  Ref<Node> EnemyTouching(const Body& body) const {
    for (const Enemy& enemy : tempEnemies)
      if (enemy.craft->get<Body>().touches(body)) return enemy.craft;
    return {};
  }

  void DestroyTempDiji(Ref<Node> craft, bool boom) {
    std::erase_if(tempEnemies, [&](const Enemy& enemy) { return enemy.craft == craft; });
    if (!boom) return craft->destroy();
    Explode(*dijiBaozhaTexiao, *craft);
    craft->moveTo(node("effects"));
    craft->anim().play("baozha");
    DestroyAfter(craft, 0.7);
  }

  void TryHitPlayer(const Node& bullet) {
    Say("T29L3FeichuanBaozha");
    Explode(*enemyBulletEffect, bullet);
    ReduceHealth();
  }

  void ReduceHealth() {
    const int health = aixingRoot->Lose();
    aixingRoot->node().anim().play("hit");
    ship().anim().play("daiji" + std::to_string(lives + 1 - health), health > 0 ? Loop : Once);
    if (health == 0) Decide(false);
  }

 protected:
  struct Wave {
    double maxSpwanBulletTime;  // seconds between two shots of an enemy
    float bulletMoveSpeed;      // units a second
    double maxDijiSpwanTime;    // seconds between two enemies
    float enemyMoveSpeed, backgroundSpeed;
  };
  static constexpr double maxGameTime = 30;  // seconds in which enemies come

  virtual Wave WaveOf(int round) const = 0;
  void SetLevelData(const Wave& row) { wave = row; }
  virtual int NextLane() { return Random::between(0, 2); }
  virtual void ShowTimeLeft(double /*seconds*/) {}

  SaucerLanesGame() {
    resultType = ChuangGuan;
    slowestTempo = 1. / 3;
    stroke = {{-300, -74}, {-300, 104}};
    presses = {"Attack"};
  }

 private:
  struct Enemy {
    Ref<Node> craft;
    int lane;
    double sinceShot;
  };
  static constexpr int lives = 3;
  static constexpr float comeFrom = 870, goneAt = -900;

  Wave wave = {};
  std::vector<Enemy> tempEnemies;  // those that live, the earliest first
  double currentGameTime = 0, currentDijiSpwanTime = 0;
  bool knowsKeys = false;
  int litLane = -1;

  Routine PlayLayer(int round) override {
    wave = WaveOf(round);
    co_await StartGame();
    isGameStart = true;
    co_await Act();
    isGameStart = false;
    CountAnswer(isPass);
    ShowVerdict();
    if (isPass && !isChallenge()) OpenCtrl();  // the child may fly on until the next round
    if (isPass && isChallenge()) FlyHome();
    co_await seconds(isPass ? 2.5 : 2);
    CloseCtrl();
    if (IsPk() && !isPass) co_return;
    if (isChallenge() || !isPass || RoundFollows()) PlayEffect();
    co_await seconds(1);
  }

  Routine StartGame() {
    isGameStart = false;
    OtherEx::SetSingleMode(*this);
    ClearSky();
    if (knowsKeys) AskTask();
    else Ask("上下划，对准飞碟！");
    ShowTimeLeft(maxGameTime);
    currentGameTime = currentDijiSpwanTime = 0;
    bg->speed = wave.backgroundSpeed;
    feichuan->Put(1);
    feichuan->moved = [this] { Steered(); };
    ship().setActive(true);
    ship().anim().play("daiji", Loop);
    ship().position.x = -870;
    Say("T29L3FeichuanChuxian");
    co_await tween(ship(), 1).xTo(-509).ease(Ease::Linear);
    aixingRoot->node().setActive(true);
    aixingRoot->Fill(lives);
  }

  // Nothing follows a layer, so the sky is empty before it is wiped away.
  void FlyHome() {
    tween(ship(), 1).delay(1).xTo(comeFrom).ease(Ease::InQuad).speed(1 / Tween::globalSpeed);
    after(2, [this] { aixingRoot->node().setActive(false); });
  }

  // One thing after the other: once the child has steered, it hears how to fire.
  void Steered() {
    Say("T29L3FeichuanZuoyouYidong");
    if (!std::exchange(knowsKeys, true)) Ask("按星星，打飞碟！");
  }

  void ClearSky() {
    Tween::globalSpeed = 1;
    tempEnemies.clear();
    for (const Ref<Node>& group : {enemyRoot, bulletRoot, enemyBullets, Ref<Node>(node("effects"))})
      group->destroyChildren();
    for (Node* light : lights->children()) light->alpha = 0;
    aixingRoot->node().setActive(false);
  }

  void PlayEffect() {
    front->PlayEffect();
    ClearSky();
    bg->speed = 0;
    ship().setActive(false);
  }

  void GameUpdate() override {
    constexpr double lastOnesCome = 2;  // seconds
    if (steering->Fired()) {
      knowsKeys = true;
      NewJiguang();
    }
    currentGameTime += Time::delta;
    ShowTimeLeft(std::max(0., maxGameTime - currentGameTime));
    if (currentGameTime > maxGameTime + lastOnesCome && tempEnemies.empty()) return Decide(true);
    SpeedUp();
    if (currentGameTime < maxGameTime) currentDijiSpwanTime += Time::delta;
    if (currentDijiSpwanTime > wave.maxDijiSpwanTime) {
      currentDijiSpwanTime -= wave.maxDijiSpwanTime;
      NewDiji();
    }
    LetEnemiesFire();
    LightUp(litLane = LaneToClear());
  }

  void LightUp(int lane) {
    constexpr double fading = 0.15;  // seconds, at any tempo
    const float step = float(Time::realDelta / fading);
    int number = 0;
    for (Node* light : lights->children())
      light->alpha = std::clamp(light->alpha + (number++ == lane ? step : -step), 0.f, 1.f);
  }
  // Where to fly: clear of the bullets that are near, and soon before a saucer that no shot is on its way to. A child
  // needs its time to get there, so the light stays as long as it can.
  int LaneToClear() const {
    // So far they fly until the ship has changed lanes and, at full tempo, until a child has seen the light and
    // pressed.
    constexpr float untilThere = 250, untilPress = 350, passed = -80;
    const float near = untilThere + untilPress * float(Time::tempo);
    constexpr float aLane = 300, anotherLight = 600;  // a change of lanes, or of the light, costs as long a way
    const int now = feichuan->lane();
    std::array<int, 3> shots = {};
    std::array<bool, 3> isUnderFire = {};
    for (const Node* laser : bulletRoot->children()) ++shots[size_t(feichuan->LaneAt(laser->position.y))];
    for (const Node* bullet : enemyBullets->children()) {
      const float ahead = bullet->position.x - ship().position.x;
      isUnderFire[size_t(feichuan->LaneAt(bullet->position.y))] |= ahead > passed && ahead < near;
    }
    float nearest = HUGE_VALF;
    int best = -1;
    for (const Enemy& enemy : tempEnemies) {
      const int lane = 2 - enemy.lane;
      const float way =
          enemy.craft->position.x + aLane * float(std::abs(lane - now)) + anotherLight * (lane != litLane);
      if (shots[size_t(lane)]-- > 0 || isUnderFire[size_t(lane)] || way >= nearest) continue;
      nearest = way;
      best = lane;
    }
    if (best >= 0 || !isUnderFire[size_t(now)]) return best;
    return int(std::ranges::find(isUnderFire, false) - isUnderFire.begin());
  }

  void SpeedUp() {
    const double most = currentRound == 1 ? 3 : currentRound == 2 ? 2.33 : 2;
    Tween::globalSpeed = std::min(Tween::globalSpeed + 0.1 * Time::delta, most);
    bg->speed = wave.backgroundSpeed * float(Tween::globalSpeed);
  }

  // Shots set out at their own speed, however fast all else has grown.
  Tween FlyShot(Ref<Node> shot, float to, double time) {
    shot->setActive(true);
    return tween(shot, time).xTo(to).ease(Ease::Linear).speed(1 / Tween::globalSpeed).then([shot] { shot->destroy(); });
  }

  void NewJiguang() {
    Say("T29L3Jiguang");
    Node& laser = jiguangPreset->clone(bulletRoot);
    laser.setWorldPosition(fireHole->worldPosition());
    FlyShot(laser, 512, 1.3);
    tween(laser, 0.3).delay(1).fadeTo(0.3f).ease(Ease::Linear).speed(1 / Tween::globalSpeed);
  }

  void NewDiji() {
    const Ref<Node> craft = CopyOfAny(*enemies, enemyRoot);
    const int lane = NextLane();
    craft->position = {comeFrom, feichuan->places[size_t(2 - lane)]};
    tempEnemies.push_back({craft, lane, Random::real(0, float(wave.maxSpwanBulletTime))});
    tween(craft, (comeFrom - goneAt) / wave.enemyMoveSpeed).xTo(goneAt).ease(Ease::Linear).then([this, craft] {
      if (craft->parent() != enemyRoot.get()) return;  // it was shot on its last stretch
      ReduceHealth();
      DestroyTempDiji(craft, false);
    });
  }

  // Only the foremost of each lane fires.
  void LetEnemiesFire() {
    std::array<bool, 3> hasLeader = {};
    for (Enemy& enemy : tempEnemies) {
      const bool leads = !std::exchange(hasLeader[size_t(enemy.lane)], true);
      enemy.sinceShot += Time::delta;
      if (enemy.sinceShot <= wave.maxSpwanBulletTime) continue;
      enemy.sinceShot = 0;
      if (leads) NewEnemyBullet(*enemy.craft);
    }
  }

  void NewEnemyBullet(const Node& craft) {
    constexpr float fliesTo = -800;
    Node& bullet = enemyBullet->clone(enemyBullets);
    bullet.position = craft.position + Vec{-80, 0};
    FlyShot(bullet, fliesTo, std::max(0.f, bullet.position.x - fliesTo) / wave.bulletMoveSpeed);
  }
};

class ShooterPlayer : public GamePiece<SaucerLanesGame> {
 public:
  void update() override {
    const Ref<Node> enemy = instance().EnemyTouching(node().get<Body>());
    if (!enemy) return;
    instance().DestroyTempDiji(enemy, true);
    instance().ReduceHealth();
  }
};

class ShooterJiguang : public GamePiece<SaucerLanesGame> {
 public:
  void update() override {
    const Ref<Node> enemy = instance().EnemyTouching(node().get<Body>());
    if (!enemy) return;
    instance().DestroyTempDiji(enemy, true);
    node().destroy();
  }
};

class ShooterEnemyBullet : public GamePiece<SaucerLanesGame> {
 public:
  void update() override {
    if (!node().get<Body>().touches(instance().ship().get<Body>())) return;
    instance().TryHitPlayer(node());
    node().destroy();
  }
};

}  // namespace app
