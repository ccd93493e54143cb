// The ship in the middle fires by itself; the child turns it towards the saucers that close in, with the stick or by a
// finger on the sky. Hits charge a wave that throws them all back. The lesson and the challenge bring their tables.
#pragma once
#include <utility>

#include "app/games/common/Countdown.h"
#include "app/games/units25-30/StickShipGame.h"
#include "engine/world.h"

namespace app {

// In each frame that is not paused, update turns the ship, releases the wave, moves saucers and
// then lasers, and last drops what exploded. GameUpdate runs the clocks that bring lasers and
// saucers and finds the round won; a saucer that reaches the ship loses it in Fly. SiegeOf
// supplies the numbers of a round.
class TurretGame : public StickShipGame {
 public:
  Ref<Countdown> RemainTimeText;
  Ref<Node> jiguang, lasers, enemyRoot, enemysTemplate, powerItems, red, black, neiquan, strengthEffect;
  FIELDS(StickShipGame, RemainTimeText, jiguang, lasers, enemyRoot, enemysTemplate, powerItems, red, black, neiquan,
         strengthEffect)

  void start() override {
    // Saucers pass before the question's line and the rounds, so that none comes unseen.
    for (const Ref<Node>& part : {enemyRoot, black, dui, cuo, Finger}) part->moveTo(gameContent);
    // A touch turns the ship both when it goes down and while it is dragged.
    Touch& sky = node("sky").add<Touch>();
    sky.slop = false;
    sky.steers = true;
    sky.down.add([this] { TurnTo(Input::pointer().place); });
    sky.drag.add({this, &TurretGame::TurnTo});
    StickShipGame::start();
  }

  void update() override {
    StickShipGame::update();
    if (GetPause()) return;
    if (IsControl()) TurnByKeys();
    if (steering->Fired()) OnChoiceGame1();
    for (Enemy& enemy : enemys) Fly(enemy);
    FlyLasers();
    // Explode just marks a saucer, so enemys keeps its size while Fly and FlyLasers walk through
    // it; the marked ones are removed here, after both.
    std::erase_if(enemys, [](const Enemy& enemy) { return enemy.exploded; });
  }

 protected:
  struct Siege {  // seconds
    // Bounds for the seconds in which a saucer would travel 720 units; CreateEnemy turns them into
    // a speed.
    float minDijiMoveTime, maxDijiMoveTime;
    float minSpwanEnemyTime, maxSpwanEnemyTime;
    double maxSpwanTime;       // between two lasers
    int maxStrength = 10;      // hits that charge the wave
    double maxSpeedTime = 30;  // in which saucers come
  };
  virtual Siege SiegeOf(int round) const = 0;

 private:
  // baseDirection is a unit vector towards the middle. While repelLeft is above 0, repelStrength
  // replaces speed and drives the saucer outward. warns holds whether it was near in the last
  // frame.
  struct Enemy {
    Ref<Node> node;
    Vec baseDirection;
    float speed;
    float repelStrength = 0;
    double repelLeft = 0;
    bool warns = false, exploded = false;
  };
  struct Laser {
    Ref<Node> node;
    Vec way;
    float age = 0;
  };
  static constexpr int cells = 10;
  // Distances from the middle: saucers start at 700, warn below 170 and crash below 80.
  static constexpr float dis = 700, crashesAt = 80, warnsAt = 170, hitRadius = 68, muzzle = 40;

  Siege siege = {};
  std::vector<Enemy> enemys;
  std::vector<Laser> beams;
  int strength = 0;
  // StartGame resets hasTurned but not toldOfWave, so the spoken hint about the wave comes once
  // for all rounds.
  bool toldOfWave = false, hasTurned = false;
  double currentSpeedTime = 0, untilLaser = 0, untilWave = 0;
  int lastDir = 0;
  double currentHodingTime = 0;
  Tween moveTween, warningTween;

  // It taps a saucer or, once the wave is charged, its key.
  void AimHand() override {
    constexpr Vec whereOneComes = {300, 150};
    const bool isCharged = strength == siege.maxStrength;
    presses.clear();
    stroke.clear();
    if (isCharged) presses = {"Attack"};
    else if (const Ref<Node> saucer = NearestToTurnTo()) stroke = {InScene(*saucer)};
    else stroke = {whereOneComes};
  }
  Ref<Node> NearestToTurnTo() const {  // those ahead are shot anyway
    constexpr float ahead = 25;        // degrees to either side
    Ref<Node> best;
    for (const Enemy& enemy : enemys) {
      const Vec place = enemy.node->position;
      // The remainder takes the short way round: a saucer at 350 degrees with the ship at 10 gives
      // -20, which counts as ahead.
      const float turn = std::remainder(angleFromUp(place) - feichuan->rotation.z, 360.f);
      if (std::abs(turn) > ahead && (!best || lengthOf(place) < lengthOf(best->position))) best = enemy.node;
    }
    return best;
  }

  Routine StartGame(int round) override {
    isGameStart = false;
    // Must precede SetStrength, which divides by maxStrength.
    siege = SiegeOf(round);
    // With the clocks at 0 the first laser and the first saucers are due as soon as GameUpdate
    // runs.
    currentSpeedTime = untilLaser = untilWave = currentHodingTime = 0;
    hasTurned = false;
    lastDir = 0;
    ClearField();
    SetStrength(0);
    red->alpha = black->alpha = 0;
    feichuan->rotation = {};
    tween(feichuan, 0.5).fadeTo(1).yoyo(3);
    RemainTimeText->node().setActive(true);
    RemainTimeText->Start(siege.maxSpeedTime, [this] { RemainTimeText->node().setActive(false); });  // the last ones
    AskTask();
    co_await seconds(1);
    isGameStart = true;
    roundArea->setActive(true);
    StartLoop(code() + "JiguangLianxu");
  }

  // Until a saucer comes near the hand has only the empty sky to tap.
  void ShowTheFirst() {
    constexpr float inSight = 250;
    // The flag is set by the child's own turning and also below, so the hand is shown at most once
    // a round here, and not to a child who has already turned.
    if (hasTurned) return;
    const Ref<Node> saucer = NearestToTurnTo();
    if (!saucer || lengthOf(saucer->position) > inSight) return;
    hasTurned = true;
    BeginShowing();
  }

  void ClearField() {
    enemys.clear();
    beams.clear();
    enemyRoot->destroyChildren();
    // The sparks of SendSpark live under lasers, too, and go with them.
    lasers->destroyChildren();
    // Otherwise the rest of an old turn would go on and spoil the heading that StartGame resets.
    moveTween.stop();
    feichuan->alpha = 0;
    feichuan->child("shibai").setActive(false);
    neiquan->get<Picture>().tint = "#0BB1C4";
  }

  void GameUpdate() override {
    question->setActive(false);  // saucers come from there, too: in flight it is only heard
    currentSpeedTime += Time::delta;
    untilLaser -= Time::delta;
    untilWave -= Time::delta;
    if (untilLaser < 0) SpwanBullet();
    if (currentSpeedTime < siege.maxSpeedTime && untilWave < 0) SpwanEnemy();
    ShowTheFirst();
    // The time being up is not enough: saucers still in flight must be shot first. A crash ends
    // the round before.
    if (currentSpeedTime > siege.maxSpeedTime && enemys.empty()) Decide(true);
  }

  // ---- turning ----

  // A tap is one step; a held key turns on and on, ever faster.
  void TurnByKeys() {
    constexpr double maxHodingTime = 0.2;
    constexpr float step = 30, rotateSpeed = 240, maxAddOnSpeed = 120, gain = 60, pace = 1.02f;
    // Positive angles turn left, so Right is -1.
    const int way = Input::held(Key::Right) ? -1 : Input::held(Key::Left) ? 1 : 0;
    // A key that went down and up between two frames is never seen as held; then Pressed tells the
    // direction. Otherwise the step belongs to the key held until now.
    const int tapped = way == 0 && lastDir == 0 ? -steering->Pressed().column : lastDir;
    if (way == 0 || way != lastDir) {
      // The step comes on release: Right held for 0.1 seconds turns by -30 when it is let go.
      // After more than 0.2 seconds the ship has already been turning, so no step is added.
      if (currentHodingTime <= maxHodingTime) RotateUniverseBoard(float(tapped) * step);
      currentHodingTime = 0;
    } else if ((currentHodingTime += Time::delta) > maxHodingTime) {
      // The gain reaches its limit after 2 seconds. At 1 second the ship turns by (240 + 60) *
      // 1.02 = 306 degrees a second.
      const float addOnSpeed = std::min(float(currentHodingTime) * gain, maxAddOnSpeed);
      RotateUniverseBoard(float(way) * (rotateSpeed + addOnSpeed) * pace * float(Time::delta));
    }
    lastDir = way;
  }
  void RotateUniverseBoard(float angle) {
    // TurnByKeys comes here with 0 in idle frames, too; going on would stop a turn begun by finger
    // and count as the child having turned.
    if (angle == 0) return;
    moveTween.stop();
    hasTurned = true;
    feichuan->rotation.z += angle;
  }

  void TurnTo(Vec finger) {
    // The finger's place is scaled back by World::unit and brought into the frame of the ship's
    // parent, where the ship's position is given.
    const Vec way = feichuan->parent()->frame().in(finger * (1 / World::unit)) - feichuan->position;
    if (!GetPause()) ObeyStick(directionOf(way), 1);
  }
  // Turns by the short way towards the given direction, by at most pull * 120 degrees a second.
  // The pull must be above 0, since the time for the rest is divided by it.
  void ObeyStick(Vec way, float pull) override {
    constexpr float speed = 120;  // degrees a second
    if (!IsControl()) return;
    Acted();
    hasTurned = true;
    const float angle = std::remainder(angleFromUp(way) - feichuan->rotation.z, 360.f);
    const float most = pull * speed * float(Time::delta), now = std::clamp(angle, -most, most);
    // The rest of the turn is planned anew at each call. Its delay of one and a half frames lets a
    // call in the next frame stop it before it starts; a single tap lets it run, at full pull 60
    // degrees in half a second.
    moveTween.stop();
    feichuan->rotation.z += now;
    // When the finger lifts, the rest of the turn follows.
    moveTween =
        tween(feichuan, std::abs(angle - now) / (pull * speed)).delay(1.5 * Time::delta).turnBy({0, 0, angle - now});
  }

  // ---- lasers ----

  void SpwanBullet() {
    untilLaser = siege.maxSpwanTime;
    const float angle = feichuan->rotation.z * degree;
    // Rotation 0 points up, to (0, 1), and 90 degrees points left, to (-1, 0).
    beams.push_back({jiguang->clone(lasers), {-std::sin(angle), std::cos(angle)}});
    beams.back().node->rotation = feichuan->rotation;
    beams.back().node->position = beams.back().way * muzzle;
  }

  void FlyLasers() {
    constexpr float range = 1000, bulletMoveTime = 1;
    std::erase_if(beams, [&](Laser& laser) {
      // A beam covers many units in a frame, so the whole stretch from its last distance to the
      // new one is tested; a test of the end point alone could leap over a saucer.
      const float from = lengthOf(laser.node->position);
      laser.age += float(Time::delta);
      const float to = muzzle + range * eased(Ease::OutQuad, std::min(laser.age / bulletMoveTime, 1.f));
      laser.node->position = laser.way * to;
      // Finds the nearest point of the stretch to the saucer: for one at (30, 200) and a beam
      // going up from 150 to 260 that is (0, 200), 30 away, a hit. The max keeps the bounds of
      // clamp in order. Saucers that exploded earlier in the frame are still listed and must be
      // passed over.
      const auto hit = std::ranges::find_if(enemys, [&](const Enemy& enemy) {
        const Vec place = enemy.node->position;
        return !enemy.exploded && distanceBetween(place, laser.way * std::clamp(dot(place, laser.way), from,
                                                                                std::max(from, to))) < hitRadius;
      });
      if (hit != enemys.end()) HitADiji(*hit);
      if (hit == enemys.end() && laser.age < bulletMoveTime) return false;
      laser.node->destroy();
      return true;
    });
  }

  // Each hit is seen to charge the wave.
  void SendSpark(const Node& from) {
    const Ref<Node> spark = node("spark").clone(lasers);
    spark->setWorldPosition(from.worldPosition());
    tween(spark, 0.6).worldTo(node("charge").worldPosition()).then([spark] { spark->destroy(); });
  }

  void HitADiji(Enemy& enemy) {
    // Comes before SetStrength, which hides the charge node, the spark's goal, once the wave is
    // full.
    if (strength < siege.maxStrength) SendSpark(*enemy.node);
    SetStrength(std::min(strength + 1, siege.maxStrength));
    Explode(enemy);
    // The exchange is reached only with a full charge; it yields false the first time, so the hint
    // is spoken then and skipped later.
    if (strength < siege.maxStrength || std::exchange(toldOfWave, true)) return;
    Say("能量满啦，按星星键发射！");
    BeginShowing();
  }

  // ---- saucers ----

  void SpwanEnemy() {
    // One to three saucers come at once. The arcs of a wave lie at least half a radian apart, so
    // its saucers do not start on top of each other.
    static const std::vector<std::pair<float, float>> waves[] = {// the angles of each saucer, in radians
                                                                 {{0, 6.283185f}},
                                                                 {{1, 3.1415925f}, {4, 6.283185f}},
                                                                 {{0, 1.5f}, {2, 3.5f}, {4, 5.5f}}};
    untilWave = Random::real(siege.minSpwanEnemyTime, siege.maxSpwanEnemyTime);
    for (const auto& [least, most] : waves[Random::between(0, 2)]) CreateEnemy(Random::real(least, most));
  }
  void CreateEnemy(float angle) {
    constexpr float travel = 720;
    std::vector<Node*> kinds = enemysTemplate->children();
    Node& saucer = Random::pick(kinds)->clone(enemyRoot);
    const Vec outward = {std::cos(angle), std::sin(angle)};
    saucer.position = outward * dis;
    // A travel time of 6 seconds gives 120 units a second, so from 700 the saucer reaches 80 after
    // about 5.2 seconds if nothing stops it.
    enemys.push_back({saucer, outward * -1, travel / Random::real(siege.minDijiMoveTime, siege.maxDijiMoveTime)});
  }

  void Fly(Enemy& enemy) {
    const float speed = enemy.repelLeft > 0 ? -enemy.repelStrength : enemy.speed;
    enemy.repelLeft -= Time::delta;
    enemy.node->position += enemy.baseDirection * (speed * float(Time::delta));
    const float distance = lengthOf(enemy.node->position);
    // Warns on the way in, not in every frame spent near; a saucer thrown back beyond 170 warns
    // again when it returns.
    if (distance < warnsAt && !enemy.warns) TryWarning();
    enemy.warns = distance < warnsAt;
    if (distance >= crashesAt) return;
    Explode(enemy);
    Decide(false);
  }

  void Explode(Enemy& enemy) {
    enemy.exploded = true;
    enemy.node->child("baozha").setActive(true);
    enemy.node->child("hull").setActive(false);
    // The node is captured by itself because the Enemy is erased in the same frame, long before
    // the half second of fading is over.
    tween(enemy.node, 0.5).fadeTo(0).ease(Ease::InQuad).then([wreck = enemy.node] { wreck->destroy(); });
    SoundMgr::Instance()->PlayClip(code() + "Baozha", false, 0.5f);
  }

  void TryWarning() {
    // Saucers that come near during a running flash restart the flash but not the sound.
    if (!warningTween.running()) Say(code() + "Jingbao");
    warningTween.stop();
    red->alpha = 0;
    warningTween = tween(red, 0.5).fadeTo(0.5f).yoyo(4);
  }

  // ---- the wave ----

  void SetStrength(int hits) {
    // Every change of the strength passes through here, so cells, titles, key and filling agree
    // with it.
    strength = hits;
    const bool isFull = strength == siege.maxStrength;
    int cell = 0;
    // The division rounds down: with a maxStrength of 15, 7 hits light 70 / 15 = 4 cells of 10.
    for (Node* item : powerItems->children()) item->setActive(++cell <= strength * cells / siege.maxStrength);
    node("changeTitle").setActive(isFull);
    node("charge").setActive(!isFull);
    node("ready").setActive(isFull);
    node("charged").get<Picture>().filled = float(strength) / float(siege.maxStrength);
    steering->node().child("Attack").alpha = isFull ? 1 : 0.5f;
    node("frontText").get<Text>().text = isFull ? "发射" : "能量波";
  }

  void OnChoiceGame1() {
    constexpr float reach = 400, force = 7;
    if (strength < siege.maxStrength) return;
    Say(code() + "Tanchu");
    strengthEffect->setActive(true);
    strengthEffect->anim().play("wave");
    SetStrength(0);
    for (Enemy& enemy : enemys) {
      enemy.repelLeft = 1;
      // The push fades with distance: at 100 a saucer flies back at 0.75 * 7 = 5.25 times its
      // speed for a second. From 400 on the strength is 0, so it stands still for that second.
      enemy.repelStrength = std::max(0.f, 1 - lengthOf(enemy.node->position) / reach) * enemy.speed * force;
    }
  }

  // ---- the end of a round ----

  Routine OnAnswerCorrect() override {
    // The loop begun in StartGame has to be ended on both ways out of a round.
    Hush(code() + "JiguangLianxu");
    CountRight();
    EndQuestion();
    Say("T20L5PassLevel");
    ShowMark(true);
    ShowRounds(currentRound, 3.5);
    co_await seconds(3.5);
  }

  Routine OnAnswerError() override {
    Hush(code() + "JiguangLianxu");
    tween(neiquan, 0.5).colorTo("#FF5D6E").yoyo(3);
    co_await at(1);
    feichuan->child("shibai").setActive(true);
    co_await at(1.5);
    SoundMgr::Instance()->PlayClip(code() + "Baozha", false, 0.5f);
    CountWrong();
    Say("T20L5FailLevel");
    ShowMark(false);
    // The field is cleared while black covers it, so the saucers and the ship do not vanish in
    // plain sight.
    co_await tween(black, 1).delay(1).fadeTo(1);
    ClearField();
    co_await tween(black, 1).fadeTo(0);
  }
};

}  // namespace app
