// A cannon against flying dragons: the child turns it, fires from a small stock, and pulls in the gold of fallen
// dragons, each piece worth a bullet. One dragon at the dome loses the level. A practice with one dragon comes first.
// The lesson and the challenge bring their tables and their dragons. The scene: cannon.lua.
#pragma once
#include "app/core/GlobalConfig.h"
#include "app/games/units31-36/CannonPieces.h"
#include "app/gameshell/GameFamilies.h"
#include "app/gameshell/MobileInputView.h"
#include "engine/world.h"

namespace app {

// Runs a shooting level around a cannon at the origin: dragons come in waves, bullets are swept
// against them, and each one that falls leaves gold that gives a bullet back. RefreshGame sets up
// the field, starts the waves and hands over to Act, while GameUpdate takes the controls first,
// then the bullets, then the distance of the dragons. The practice uses the same code, with
// guideStep deciding which controls work. A level ends in CorrectCor or TriggerPao; both call
// EndLevel and ClearSky, which stops the waves and returns the pieces to their pools.
class CannonGame : public ZupGameBasePanel {
 public:
  std::vector<Ref<Node>> longPrefabsList, CreatePos;
  Ref<Node> goldPrefab, bulletPrefab, field, PaoGroup, Pao, Cover, BaoZha, GuidePos, OperateGroup, BulletGroup,
      FeiLongGroup, GoldGroup, bulletNumText;
  Ref<MobileInputView> keys;
  FIELDS(ZupGameBasePanel, longPrefabsList, CreatePos, goldPrefab, bulletPrefab, field, PaoGroup, Pao, Cover, BaoZha,
         GuidePos, OperateGroup, BulletGroup, FeiLongGroup, GoldGroup, bulletNumText, keys)

 protected:
  struct Level {
    int feiLongCount, bullets, onceMaxCreate;
    float leastPace, mostPace;                      // see FlyingDragon::Init
    float minCreateTime = 1, maxCreateTime = 2.5f;  // seconds between two waves
  };
  // The defaults are 0 and false. A bullet with no life is put away after its first sweep, so a
  // derived game has to set bulletLife.
  struct Habits {
    double bulletLife;   // seconds
    bool dropsAtOnce;    // a dragon's gold comes at the hit, not when it has fallen
    bool goldFliesHome;  // otherwise it is gone as soon as it counts
  } habits = {};

  virtual Level LevelOf(int index) const = 0;
  // The result picks both a pool and a prefab, so it must be below 4 and below the length of
  // longPrefabsList.
  virtual size_t DrawKind() const = 0;
  virtual void EndLevel(bool isWon) = 0;

  CannonGame() {
    tipMaxTime = HUGE_VAL;
    showsHow = false;  // the practice does
    errorLeavesOpen = false;
    slowestTempo = 0.5;
  }

  // The practice is the level below 0. It asks neither LevelOf nor DrawKind, but takes fixed
  // values and kind 0.
  bool IsPractice() const { return gameIndex < 0; }

  Routine RefreshGame() override {
    if (!std::exchange(isFirst, false)) Wipe();
    // The practice has one dragon and five bullets. Its pace of 0 keeps the dragon in place, so
    // the cannon can be aimed at GuidePos.
    level = IsPractice() ? Level{1, 5, 2, 0, 0} : LevelOf(gameIndex);
    SetUp();
    Tell("转动大炮，打退飞龙！", 6);
    co_await seconds(IsPractice() ? 5 : 4.5);
    createFeiLongCor = CreateFeiLong();
    if (IsPractice()) SetGuideStep(Turning);
    co_await Act();
  }

 private:
  // None is ordinary play with all controls. The practice goes through the others in order, and
  // Waiting lets no control work.
  enum GuideStep { None = -1, Waiting, Turning, Firing, Collecting, Done };
  static constexpr float domeRadius = 190, muzzle = 170;

  void PlaySound(const char* sound) const { Say(code() + sound); }
  void PlayUnlessHeard(const char* sound) const {
    if (!Sound::playing(code() + sound)) PlaySound(sound);
  }
  void Tell(const std::string& text, int voice) { Ask(text, introduction(voice)); }
  // Dividing by the scale gives lengths in the field's own units: at a scale of 0.5 the same world
  // length is twice as many.
  float InField(float worldUnits) const { return worldUnits * World::unit / field->scale.x; }
  // Pieces that wait in a pool are not running and are left out. The list is a copy, so callers
  // can release pieces while they go through it.
  template <class T> static std::vector<Ref<T>> Shown(const Node& group) {
    std::vector<Ref<T>> pieces;
    for (Node* piece : group.children())
      if (piece->running()) pieces.push_back(piece->has<T>());
    return pieces;
  }

  void SetUp() {
    ClearSky();
    DeadCount = 0;
    isAlarm = false;
    guideStep = IsPractice() ? Waiting : None;
    ConstReplayQuestionTime = IsPractice() ? 12 : 0;
    SetBulletNum(level.bullets);
    for (const Ref<Node>& part : {Pao, Cover}) {
      part->anim().reset();
      Battle::idle(*part);
    }
    Pao->rotation = {};
    OperateGroup->alpha = 0;
    if (GlobalConfig::Instance()->isMobilePlatform) tween(OperateGroup, 1).fadeTo(1);
    PaoGroup->position.y = -300;
    tween(PaoGroup, 1).yTo(0);
  }
  void ClearSky() {
    // The waves stop first, so that none comes into the cleared sky. Release passes over hidden
    // pieces, so clearing twice changes nothing.
    createFeiLongCor.stop();
    node("ring").setActive(false);
    for (const auto& dragon : Shown<FlyingDragon>(*FeiLongGroup)) Release(*dragon);
    for (Node* gold : GoldGroup->children()) goldStack.Release(*gold);
    for (Node* bullet : BulletGroup->children()) bulletStack.Release(*bullet);
  }
  void SetBulletNum(int number) {
    bulletNum = number;
    setText(*bulletNumText, number);
  }

  void GameUpdate() override {
    Input::focus = {};  // the keys are the cannon's, and lead to no button
    if (guideStep == None) question->setActive(Sound::playing(asked));  // it would hide the dragons
    curAttackTime += Time::delta;
    ShowMagnet();
    if (IsControl()) OperateCtl();
    // A shot fired in this frame is already swept here, and a dragon it kills no longer counts in
    // JudgeAlarm.
    MoveBullets();
    JudgeAlarm();
  }

  // It is bright when there is gold. In the practice, and once more at the first gold after it, the hand presses it,
  // and the gold leans towards the cannon each time.
  void ShowMagnet() {
    constexpr double aPress = 1.2, shownFor = 4 * aPress;  // seconds
    const std::vector<Ref<GoldT36L1>> golds = Shown<GoldT36L1>(*GoldGroup);
    Node& magnet = keys->node("Down");
    magnet.alpha = guideStep == Collecting || !golds.empty() ? 1 : 0.3f;
    // In the practice PointAt sets this hand instead. Here it shows for 4 * 1.2 = 4.8 seconds in
    // all, counted only while there is gold.
    if (guideStep == None) magnet.child("pointer").setActive(!golds.empty() && magnetShown < shownFor);
    if (golds.empty() || !magnet.child("pointer").active()) return;
    magnetShown += Time::delta;
    // The square runs from 0 to 1 and back in 1.2 seconds. At 0.6 the hand is at 0.75 of its size
    // and the gold leans by 0.2. Lean reckons from the gold's starting place, so the calls do not
    // add up.
    const float press = std::pow(std::sin(float(magnetShown / aPress * M_PI)), 2.f);
    magnet.child("pointer").scale = Vec{1, 1} * (1 - 0.25f * press);
    for (const auto& gold : golds) gold->Lean(0.2f * press);
  }

  // ---- the controls ----

  void OperateCtl() {
    using enum InputKeyCode;
    const bool turnsLeft = keys->GetKey(Left), turnsRight = keys->GetKey(Right);
    const bool collects = keys->GetKey(Down) && !turnsLeft && !turnsRight;
    const bool fires = keys->GetKeyDown(Attack) && (!collects || ByRemote());
    // In the practice the key does not turn the cannon itself: the step to Firing starts a tween
    // that aims it.
    if (guideStep == Turning && (turnsLeft || keys->GetKeyDown(Left))) SetGuideStep(Firing);
    // The practice has one shot, which must wait until the cannon has turned.
    if (fires && (guideStep == None || (guideStep == Firing && !aiming.running()))) PaoAttack();
    if (guideStep == None && (turnsLeft || turnsRight)) RotatePaoTai(turnsLeft ? 1 : -1);
    if (collects && (guideStep == None || guideStep == Collecting))
      for (const auto& gold : Shown<GoldT36L1>(*GoldGroup)) gold->MoveGold();
  }
  void RotatePaoTai(float way) {
    constexpr float rotateSpeed = 80, limit = 70;  // degrees
    // Left is positive. Multiplying by the way tests only the side it turns to, so at 70 degrees
    // it can still turn back. The test comes before the step, so the angle may pass the limit by
    // less than one frame's turn.
    if (Pao->rotation.z * way < limit) Pao->rotation.z += way * rotateSpeed * float(Time::delta);
  }

  void PaoAttack() {
    constexpr double attackIntervalTime = 0.3;
    // With no bullets the sound is not started again while it plays. Once gold has raised the
    // stock, that sound no longer holds back a shot.
    if (curAttackTime <= attackIntervalTime || (bulletNum == 0 && Sound::playing(code() + "BulletNone"))) return;
    curAttackTime = 0;
    if (bulletNum == 0) return PlaySound("BulletNone");
    Node& bullet = bulletStack.Spawn(*bulletPrefab, *BulletGroup);
    // The shot starts at the tip of the barrel: {0, 170} when upright, about {-85, 147} when
    // turned 30 degrees to the left.
    bullet.position = turnedBy({0, muzzle}, Pao->rotation.z);
    bullet.rotation = Pao->rotation;
    bullet.own<BulletT36L1>().lifeLeft = habits.bulletLife;
    SetBulletNum(bulletNum - 1);
    Pao->anim().playThenLoop("gongji", "daiji");
    PlaySound("PaoAttack");
    if (guideStep == Firing) SetGuideStep(Collecting);
  }

  void MoveBullets() {
    const float length = InField(BulletT36L1::moveSpeed) * float(Time::delta);
    for (const auto& bullet : Shown<BulletT36L1>(*BulletGroup)) {
      // The dragons are listed anew for each bullet and Sweep skips the dead, so two bullets in
      // one frame cannot kill the same dragon twice.
      const Ref<FlyingDragon> hit = bullet->Sweep(length, Shown<FlyingDragon>(*FeiLongGroup));
      bullet->lifeLeft -= Time::delta;
      if (hit || bullet->lifeLeft <= 0) bulletStack.Release(bullet->node());
      if (hit) Hit(hit);
    }
  }

  // ---- the dragons ----

  Routine CreateFeiLong() {
    if (!IsPractice()) co_await seconds(1.5);
    for (int left = level.feiLongCount; left > 0;) {
      // A wave is never larger than what is left: with 1 left and a draw of 3, one comes. So the
      // waves add up to feiLongCount, which FeiLongDead waits for. onceMaxCreate must be at least
      // 1.
      const int wave = std::min(left, Random::between(1, level.onceMaxCreate));
      left -= wave;
      for (int i = 0; i < wave; ++i) {
        const size_t kind = IsPractice() ? 0 : DrawKind();
        Node& dragon = pterosaurStackDic[kind].Spawn(*longPrefabsList.at(kind), *FeiLongGroup);
        dragon.position = (IsPractice() ? GuidePos : Random::pick(CreatePos))->position;
        // A dragon from the pool may have come from the other side before, so its direction and
        // its life are set at each spawn.
        dragon.child("look").get<Picture>().flipX = dragon.position.x < 0;
        dragon.has<FlyingDragon>()->Init(Random::real(level.leastPace, level.mostPace));
      }
      co_await seconds(Random::real(level.minCreateTime, level.maxCreateTime));
    }
  }
  // The pool is found by typeIndex but was chosen by kind in CreateFeiLong, so each prefab's
  // typeIndex must equal its place in longPrefabsList.
  void Release(FlyingDragon& dragon) { pterosaurStackDic[size_t(dragon.typeIndex)].Release(dragon.node()); }

  void Hit(Ref<FlyingDragon> dragon) {
    dragon->TakeHit();
    if (dragon->IsAlive()) return;
    PlaySound("LongDead");
    if (habits.dropsAtOnce) FeiLongDead(dragon->node().position);
    after(0.5, [dragon, this] {
      if (!dragon || !dragon->running()) return;  // the level was lost meanwhile
      Release(*dragon);
      if (!habits.dropsAtOnce) FeiLongDead(dragon->node().position);
    });
  }

  void FeiLongDead(Vec place) {
    const Ref<Node> gold = goldStack.Spawn(*goldPrefab, *GoldGroup);
    // SetTarget keeps this position as the start of the gold's way, so it must be set before.
    gold->position = place;
    const Handler<> putAway = [gold, this] {
      PlayUnlessHeard("GetGold");
      goldStack.Release(*gold);
    };
    // AutoMove(true) calls this after it has started the last tween. If the gold is put away here,
    // Release stops that tween, and it does not arrive a second time.
    const Handler<> counts = [putAway, this] {
      SetBulletNum(bulletNum + 1);
      if (!habits.goldFliesHome) putAway();
      if (guideStep == Collecting) SetGuideStep(Done);
    };
    gold->own<GoldT36L1>().SetTarget(counts, putAway);
    // Deaths count when the gold appears, not at the hit, so the last piece is already there for
    // CorrectCor to gather.
    if (++DeadCount >= level.feiLongCount && !IsPractice()) CorrectCor();
  }

  void JudgeAlarm() {
    constexpr float alarmDistance = 3.8f;  // world units
    float nearest = HUGE_VALF;
    Ref<Node> first;
    for (const auto& dragon : Shown<FlyingDragon>(*FeiLongGroup)) {
      const Vec place = dragon->node().position;
      // A dragon below the cannon's height counts as distance 0, which loses the level at once.
      const float distance = place.y < 0 ? 0 : lengthOf(place);
      if (!dragon->IsAlive() || distance >= nearest) continue;
      nearest = distance;
      first = dragon->node();
    }
    Node& ring = node("ring");  // after a loss it tells which dragon presses most
    ring.setActive(first && errorCount > 0 && !isChallenge());
    if (first) ring.position = first->position;
    // The head meets the dome at 190 + 32 = 222 units. With no living dragon nearest stays
    // infinite, so neither this nor the alarm applies.
    if (nearest < domeRadius + FlyingDragon::head) return TriggerPao();
    // The exchange lets the clip and the sound start only when the state changes, not in each
    // frame.
    if (const bool isNear = nearest < InField(alarmDistance); std::exchange(isAlarm, isNear) != isNear) {
      Cover->anim().play(isNear ? "jingbao" : "daiji", Loop);
      if (isNear) PlaySound("Alarm");
    }
  }

  // ---- the end of a level ----

  Routine CorrectCor() {
    const std::vector<Ref<GoldT36L1>> golds = Shown<GoldT36L1>(*GoldGroup);
    for (const auto& gold : golds) gold->AutoMove(false);
    // This is the longest any piece can need: one already pulled for 0.6 seconds arrives after
    // 0.9.
    if (!golds.empty()) co_await seconds(GoldT36L1::moveTime);
    co_await nextFrame();
    EndLevel(true);
    ClearSky();
  }

  void TriggerPao() {
    // With the dragons gone, the next frame cannot trigger this again, and the delayed part of Hit
    // finds its dragon no longer running.
    ClearSky();
    Staging::restart(*BaoZha);
    PlaySound("BaoZha");
    Pao->anim().play("huai");
    EndLevel(false);
  }

  // ---- the practice ----

  void SetGuideStep(GuideStep step) {
    guideStep = step;
    EndQuestion();
    PointAt(step == Turning ? "Left" : step == Firing ? "Attack" : step == Collecting ? "Down" : "");
    if (step == Turning) Tell("按左边的箭头，转动大炮！", 1);
    if (step == Firing) aiming = tween(Pao, 0.5).turnTo({0, 0, angleFromUp(GuidePos->position)});
    if (step == Firing || step == Collecting) TellSoon(step);
    if (step == Done) {
      magnetShown = 0;
      CorrectCor();
    }
  }
  Routine TellSoon(GuideStep step) {
    IsGuiding = true;  // the step before is not asked again meanwhile
    co_await seconds(1);
    IsGuiding = false;
    // If the child acts within that second, the step has moved on and its words are left out.
    if (guideStep != step) co_return;
    if (step == Firing && ByRemote()) Tell("按确定键，发射！", 2);
    else if (step == Firing) Tell("按星星，发射！", 5);
    else if (ByRemote()) Tell("按住下键，把金币换成炮弹！", 3);
    else Tell("按住磁铁，把金币换成炮弹！", 4);
  }
  void PointAt(const std::string& control) {
    for (Node* key : keys->node().children()) key->child("pointer").setActive(key->name() == control);
  }

  Level level = {};
  // Each kind keeps up to 11 waiting dragons and Release destroys any beyond that, while the
  // bullet pool has no such bound in practice.
  std::vector<PiecePool> pterosaurStackDic = std::vector(4, PiecePool(11));  // by kind
  PiecePool goldStack{16}, bulletStack{SIZE_MAX};
  Routine createFeiLongCor;
  Tween aiming;
  GuideStep guideStep = None;
  int bulletNum = 0, DeadCount = 0;
  double curAttackTime = 0;  // seconds since the last shot
  double magnetShown = 0;    // seconds in which the hand has pressed it
  bool isFirst = true, isAlarm = false;
};

}  // namespace app
