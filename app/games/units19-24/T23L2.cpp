// A diver fetches a key among spikes, fish and vents, and reaches the gate before the oxygen is gone.
#include <algorithm>
#include <utility>

#include "app/core/SoundMgr.h"
#include "app/games/common/Steering.h"
#include "app/gameshell/ActionGame.h"
#include "app/gameshell/OtherEx.h"
#include "engine/physics.h"

namespace app {

// InitScene turns a course of letters into nodes and a list of things. GameUpdate runs the dive:
// it moves the diver, triggers what is touched and uses up oxygen. The base update also drives
// camera, hazards and compass when the diver is not under control. Key and button open their bars,
// and passing gateAt or running out of oxygen or energy decides the course.
class GamePrimaryT23L2 : public ActionGame {
 public:
  std::vector<std::string> courses;
  Ref<Node> parts, game2d, levelScene, player, skeleton, compass, barrier, oxygen, energy, roundArea;
  Ref<Steering> steering;
  FIELDS(ActionGame, courses, parts, game2d, levelScene, player, skeleton, compass, barrier, oxygen, energy, roundArea,
         steering)

  GamePrimaryT23L2() {
    titleTime = 5;
    isGameStart = true;  // its time counts from the title on
    introduces = false;
    lastOutcome = 3;
    stroke = {{-500, -220}, {-430, -220}, {-500, -150}, {-500, -220}};
  }

 private:
  // Each letter is both the mark in a course's text and the name of the part that is cloned for
  // it, so the two must be changed together.
  enum Kind : char {
    Water = '.',
    Rock = '#',
    Gate = 'G',
    Door = 'D',
    Key = 'K',
    ButtonClick = 'B',
    DiCi = '^',
    Fish = 'F',
    Octopus = 'O',
    Smoke = 'S',
    DianMan = 'E'
  };
  struct Thing {
    Kind kind;
    Ref<Node> node;
    // Where the course put it. Moving hazards are placed from here and not from their last
    // position, so they do not drift.
    Vec home;
    // Seconds until it acts again. At zero it acts on the next frame, or for the eel as soon as
    // the diver is near.
    double timer = 0;
    float offset = 0;     // of the spikes' reach, to the side
    bool isUsed = false;  // a key that is taken, a button that is down
  };
  static constexpr Grid grid = {.columns = 26, .rows = 12, .size = 160};
  // The body's velocity is in metres and the scene in units, so Move divides: 500 / 72 is about
  // 6.9 metres a second.
  static constexpr float startPos = -2100, targetPos = -1700, gateAt = 1560, speed = 500, metre = 72, deadZone = 0.1f;
  static constexpr Vec cameraRange = {1200, 600};
  static constexpr int oxygenTime[] = {60, 50, 40};  // seconds, by course
  static constexpr int units = 10, energyNumber = 50, alarmUnits = 4, mapLayer = 1;
  std::vector<Thing> things;
  Vec moveDir;
  double breathed = 0, clock = 0;
  int currentOxygen = units, currentEnegy = units;
  bool isMove = false, isDamage = false;
  // knowsTheWay outlives a course, so the tour of key and gate is given once. While looksAhead is
  // set, the camera follows view instead of the diver.
  bool knowsTheWay = false, looksAhead = false;
  Vec view;  // where to, then

  RigidBody& body() const { return player->get<RigidBody>(); }

  Routine Prologue() override {
    StartLoop("T23L2HaiDiPaoPao", 0.6f);
    const Ref<RoundContent> stick = OtherEx::Add<RoundContent>(roundArea);
    const Ref<Node> knob = stick->frontObject = roundArea->child("Direction");
    stick->maxDistance = 75;  // the knob's middle stays in its dish
    stick->onPointerDown = [this, knob] { tween(knob, 0.1).scaleTo(1.25f); };
    // The stick only stores its pull; Move reads it each frame, and release sets it to zero.
    stick->onDirection = [this](Vec way, float strength) { moveDir = way * strength; };
    stick->onPointerUp = [this, knob] {
      moveDir = {};
      tween(knob, 0.2).scaleTo(1);
    };
    stick->SetCanPress(true);
    co_return;
  }

  Routine StartGame(int round) override {
    InitScene(round);
    Ask("推圆盘，先拿钥匙，再游出大门！", introduction());
    if (!IsPk() && !std::exchange(knowsTheWay, true)) co_await LookAhead();
    co_await SwimIn();
  }
  Routine ShowOutcome(bool isPassed) override {
    if (isPassed) ThroughSuccess();
    else Die();
    co_await seconds(isPassed ? 1 : 2);
    Verdict(isPassed);
    co_await seconds(2.05);
  }

  // Key and gate are screens away: the view goes there and back while the voice names them.
  Routine LookAhead() {
    looksAhead = true;
    for (const Kind sought : {Key, Gate}) {
      // The result is used without a check, so a course with this tour needs both a key and a
      // gate.
      const auto found = std::ranges::find(things, sought, &Thing::kind);
      view = found->home;
      co_await seconds(1.6);
    }
    looksAhead = false;
    co_await seconds(0.8);
  }

  // ---- a course ----

  void InitScene(int round) {
    levelScene->destroyChildren();
    things.clear();
    const auto kindAt = [&](Cell cell) { return Kind(courses[size_t(round - 1)][grid.IndexOf(cell)]); };
    const std::vector<Node*>& growths = parts->child("growths").children();
    for (const Cell cell : grid.Cells()) {
      const Kind kind = kindAt(cell);
      if (kind == Water) continue;
      Node& made = parts->child(std::string(1, kind)).clone(levelScene);
      // Cells are laid in levelScene, whose children InitScene destroys first; things is cleared
      // with them so that it holds no old nodes.
      made.position = grid.PlaceOf(cell);
      // A plant grows on rock that has water above it. The row is tested first, so that nothing
      // above the top row is read. Column and row choose the plant, and the same course looks the
      // same each time.
      if (kind == Rock && cell.row > 0 && kindAt(cell + Cell::up) == Water)
        growths[size_t(cell.column + cell.row) % growths.size()]->clone(made);
      if (kind == Fish || kind == Octopus) made.anim().play("daiji", Loop);
      // Rock is left out, as it merely blocks. Vents start with a random wait, so they do not puff
      // together.
      if (kind != Rock) things.push_back({kind, made, made.position, kind == Smoke ? Random::real(1.5, 4) : 0});
    }
    breathed = clock = 0;
    ShowBar(*oxygen, currentOxygen = units);
    ShowBar(*energy, currentEnegy = units);
    // Puts the view at the left end, where the diver enters; otherwise it would glide there from
    // the last course's end.
    game2d->position = {cameraRange.x, 0};
  }
  static void ShowBar(Node& bar, int left) {
    for (Node* unit : bar.children()) unit->alpha = unit->index() < left ? 1 : 0.15f;
  }

  void update() override {
    ActionGame::update();
    const float sea = float(grid.rows) * grid.size;  // nothing above or below it shows on a tall screen
    // Half of what the sea has beyond the screen, at most 600: with 1920 units of sea, a screen
    // 720 high gets 600 and one 1000 high gets 460.
    const float high = std::min(cameraRange.y, (sea - node().size.y) / 2);
    const Vec seen = looksAhead ? view : player->position;
    // The scene moves against what is looked at, hence the minus signs.
    const Vec target = {-std::clamp(seen.x, -cameraRange.x, cameraRange.x), -std::clamp(seen.y, -high, high)};
    // Closes a share of the distance each frame, about 7 percent at 60 frames a second. The cap
    // keeps a long frame from overshooting.
    game2d->position += (target - game2d->position) * std::min(1.f, 4 * float(Time::delta));
    clock += Time::delta;
    for (Thing& thing : things) MoveHazard(thing);
    compass->setActive(IsControl());
    if (compass->active()) PointTheWay();
    FadeBars();
  }

  // In the upper corner of a course they would cover the diver, or the arrow that leads it.
  void FadeBars() {
    constexpr float right = 250, down = 160, faint = 0.3f, aSecond = 4;  // as far as they reach, and half a diver
    const auto isUnderThem = [this](const Node& thing) {
      const Vec off = (thing.worldPosition() - oxygen->worldPosition()) * World::unit;
      return off.x < right && off.y > -down;
    };
    const bool covers = isUnderThem(*player) || (compass->active() && isUnderThem(compass->nth(0)));
    for (const Ref<Node>& bar : {oxygen, energy}) {
      float& alpha = bar->parent()->alpha;
      // From full to faint takes 0.7 / 4, a little under 0.2 seconds.
      const float step = aSecond * float(Time::delta);
      alpha = covers ? std::max(faint, alpha - step) : std::min(1.f, alpha + step);
    }
  }

  // A course is three screens wide, and its key is out of sight.
  void PointTheWay() {
    const Thing* sought = nullptr;
    for (const Thing& thing : things)  // the button comes first, where there is one
      if (!thing.isUsed && (thing.kind == ButtonClick || (thing.kind == Key && !sought))) sought = &thing;
    const Vec way = (sought ? sought->home : Vec{gateAt, 0}) - player->position;
    compass->rotation.z = angleOf(way);
    compass->child("sought").showOnly(!sought ? "gate" : sought->kind == Key ? "key" : "button");
    // Turned back by the same angle, so the picture stays upright while the arrow around it turns.
    compass->child("sought").rotation.z = -compass->rotation.z;
  }

  // Nothing of this happens once the course is decided, so nothing hurts behind the gate.
  void GameUpdate() override {
    Move();
    if (player->position.x > gateAt) return Decide(true);
    for (Thing& thing : things)
      if (IsPlaying() && IsTouched(thing)) Trigger(thing);
    UpdateRecudeOxygen();
  }

  void UpdateRecudeOxygen() {
    breathed += Time::delta;
    // One unit lasts a tenth of the course's time: 6, 5 or 4 seconds.
    if (breathed < double(oxygenTime[currentRound - 1]) / units) return;
    breathed = 0;
    ShowBar(*oxygen, --currentOxygen);
    if (currentOxygen <= alarmUnits) Say("T23L2JiangBao");
    if (currentOxygen == 0) Decide(false);
  }

  // ---- the diver ----

  Routine SwimIn() {
    // A course can end while the diver still reels, and a leftover isDamage would make it immune
    // in the next one.
    isMove = isDamage = false;
    barrier->setActive(false);
    player->position = {startPos, 0};
    skeleton->scale.x = 1;
    GlideTo(targetPos);
    co_await seconds(2);
    // The barrier is off so that the diver can enter, and closes behind it. The body returns to
    // physics only after the glide of 1.9 seconds.
    barrier->setActive(true);
    body().kinematic = false;
  }
  void GlideTo(float x) {
    // Physics would pull against the tween, so the body is made kinematic and its speed taken away
    // first.
    body().kinematic = true;
    body().velocity = {};
    PlaySpine("daiji");
    tween(player, 1.9).xTo(x);
  }
  void ThroughSuccess() { GlideTo(-startPos); }
  void Die() {
    Say("T23L2SiWang");
    body().velocity = {};
    skeleton->anim().play("siwang");
  }
  void PlaySpine(const char* pose) {
    // Called each frame from Move; starting a pose that already plays would hold it at its
    // beginning.
    if (skeleton->anim().current() != pose) skeleton->anim().play(pose, Loop);
  }

  // Left alone, it sinks until it stands.
  void Move() {
    // The stick goes first, and keys or other steering count when its pull is 0.1 or less. Both
    // sides are squared, which spares a root.
    const Vec pull = squaredLength(moveDir) > deadZone * deadZone ? moveDir : steering->Heading();
    const bool wasMove = std::exchange(isMove, pull != Vec());
    // Written once more on the frame after a release, to stop the diver. After that the velocity
    // is left alone, or setting it to zero each frame would keep it from sinking.
    if (isMove || wasMove) body().velocity = pull * (speed / metre);
    if (isMove) Acted();
    // A pull straight up or down leaves the diver facing as before.
    if (std::abs(pull.x) > deadZone) skeleton->scale.x = pull.x > 0 ? 1 : -1;
    if (isDamage) return;
    if (isMove) PlaySpine("daiji");
    else if (player->get<Collider>().touchesLayers(1 << mapLayer) && body().velocity.y > -0.01f) PlaySpine("zhanli");
  }
  bool IsNear(Vec place, float reach) const { return squaredLength(player->position - place) < reach * reach; }

  // False: it is still reeling from the last hit.
  bool Damage(int damage) {
    if (std::exchange(isDamage, true)) return false;
    Say("T23L2ShouShang");
    // The animation sets how long the diver cannot be hurt again, since isDamage is cleared when
    // it ends.
    skeleton->anim().play("beigongji").then([this] {
      isDamage = false;
      PlaySpine("daiji");
    });
    // Turns points of 50 into units of 10: damage 5, 10 and 15 takes 1, 2 and 3 units. Four hits
    // of 15 lead to -2, so the test below asks for 0 or less.
    ShowBar(*energy, currentEnegy -= damage * units / energyNumber);
    if (currentEnegy <= 0) Decide(false);
    return true;
  }

  // ---- hazards, which keep their own time ----

  void MoveHazard(Thing& thing) {
    constexpr double eachWay = 3;  // seconds
    // A round trip takes 6 seconds: phase runs from 0 to 2, and there goes up to 1 and back. At
    // 4.5 seconds phase is 1.5 and there is 0.5, halfway home.
    const float phase = float(std::fmod(clock, 2 * eachWay) / eachWay), there = std::min(phase, 2 - phase);
    if (thing.kind == Fish) {
      thing.node->position = thing.home + Vec{815, 174} * there;
      thing.node->scale.x = phase < 1 ? -1 : 1;
      thing.node->rotation.z = phase < 1 ? 30 : 0;
    }
    if (thing.kind == Octopus) thing.node->position = thing.home + Vec{0, -700} * there;
    thing.timer -= Time::delta;
    if (thing.timer > 0) return;
    if (thing.kind == Smoke) Puff(thing);
    if (thing.kind == DianMan && IsNear(thing.home, 300)) Lunge(thing);
    if (thing.kind == DiCi) {
      thing.timer = 1;
      thing.offset = Random::real(-1, 1);
    }
  }
  void Puff(Thing& vent) {
    Node& smoke = vent.node->child("yanwu");
    smoke.setActive(!smoke.active());
    // A cloud lasts one second, then the vent rests for 1.5 to 4.
    vent.timer = smoke.active() ? 1 : Random::real(1.5, 4);
    if (smoke.active() && IsNear(vent.home, 600)) Say("T23L2YanWu");
  }
  void Lunge(Thing& lair) {
    constexpr float reach = 200;
    Node& eel = lair.node->child("Parent");
    lair.timer = 3;
    tween(eel, 1).yTo(eel.position.y + reach);
    // The target is the height before the lunge, read while the eel is still at rest. It is back
    // after 1.5 + 1 = 2.5 seconds, before the timer of 3 allows the next one; overlapping lunges
    // would raise it further each time.
    tween(eel, 1).delay(1.5).yTo(eel.position.y);
  }

  bool IsTouched(const Thing& thing) const {
    // Gate and door stop the diver with their colliders, so touching them triggers nothing.
    if (thing.isUsed || thing.kind == Gate || thing.kind == Door) return false;
    // A vent hurts only while its cloud is out, and around a point 90 units above its foot.
    if (thing.kind == Smoke) return thing.node->child("yanwu").active() && IsNear(thing.home + Vec{0, 90}, 120);
    // The eel moves inside its lair, so its own position is added to that of the lair.
    if (thing.kind == DianMan) return IsNear(thing.home + thing.node->child("Parent").position, 100);
    return IsNear(thing.node->position + Vec{thing.offset, 0}, 100);
  }

  void Trigger(Thing& thing) {
    if (thing.kind == Key) GetKey(thing);
    else if (thing.kind == ButtonClick) GetButton(thing);
    else if (Damage(DamageOf(thing.kind))) PlayAttack(thing);
  }
  static int DamageOf(Kind hazard) { return hazard == Smoke ? 5 : hazard == Octopus || hazard == DianMan ? 15 : 10; }

  void PlayAttack(const Thing& enemy) {
    if (enemy.kind == DiCi) {
      Say("T23L2DiCi");
      enemy.node->anim().play("pengzhuang");
    }
    if (enemy.kind != Fish && enemy.kind != Octopus) return;
    if (enemy.kind == Octopus) Say("T23L2ZhangYu");
    // The octopus has one attack for a diver level with it or higher, and another for one below.
    const bool isAbove = player->position.y >= enemy.node->position.y;
    enemy.node->anim().playThenLoop(enemy.kind == Fish ? "gongji" : isAbove ? "gongji1" : "gongji2", "daiji");
  }

  // ---- key and button ----

  void GetKey(Thing& key) {
    // Marked first, so that the key cannot be taken twice and the compass turns to the next goal.
    key.isUsed = true;
    Say("T23L2YaoShi");
    key.node->child("yaoshi_spine").setActive(false);
    key.node->child("texiao").setActive(true);
    Open(Gate);
  }
  void GetButton(Thing& button) {
    constexpr float down = -30;
    button.isUsed = true;
    SoundMgr::Instance()->PlayEffectConfirm();
    tween(button.node->child("anniu"), 0.2).yTo(down);
    Open(Door);
  }
  void Open(Kind bars) {
    for (const Thing& thing : things) {
      if (thing.kind != bars) continue;
      // The way is free at once, while the bars are still seen opening.
      thing.node->get<Collider>().setEnabled(false);
      // The node is captured instead of the thing, because the list may be cleared for a new
      // course before the animation ends.
      thing.node->anim().play("kai").then([opened = thing.node] { opened->setActive(false); });
    }
  }
};
COMPONENT(GamePrimaryT23L2)

}  // namespace app
