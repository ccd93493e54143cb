// The bear and the witch on a river of three lanes. He shoots, and dodges her magic balls and what drifts down; twenty
// hits beat her, five beat him. The lesson and the challenge bring their tables.
#pragma once
#include "app/core/SoundMgr.h"
#include "app/games/common/Battle.h"
#include "app/games/common/EndlessScroll.h"
#include "app/games/common/HealthCells.h"
#include "app/games/common/Lanes.h"
#include "app/games/common/Steering.h"
#include "app/gameshell/ActionGame.h"
#include "engine/contacts.h"

namespace app {

// Runs a fight in three lanes between a steered boatman and a witch who moves by timers and
// chance. StartGame clears the river, refills both healths and starts the routines for props and
// retreats, while GameUpdate fires shots and makes her change lanes. Whatever flies or drifts is
// cloned by Send, and the contact handlers turn its touches into lost health. The two health
// counters are the shared state: nearly every step asks them whether a side is already beaten. The
// side that reaches zero plays its death and then calls Decide, which must come once for each
// fight.
class RiverGame : public ActionGame {
 public:
  Ref<Lanes> xiaoXing;
  Ref<Steering> steering;
  Ref<EndlessScroll> waterEffect;
  Ref<HealthCells> soldierHealth, enemyHealth;
  std::vector<Ref<Node>> daoju;  // each stands where a prop may set out
  // `zidan` and `magicBall` are patterns that Send clones. The clones of both live under
  // `bulletRoot` and those of the props under `propSpine`, so emptying these two groups clears the
  // river.
  Ref<Node> enemy, zidan, magicBall, bulletRoot, propSpine, MobileInputView;
  FIELDS(ActionGame, xiaoXing, steering, waterEffect, soldierHealth, enemyHealth, daoju, enemy, zidan, magicBall,
         bulletRoot, propSpine, MobileInputView)

  void start() override {
    ActionGame::start();
    xiaoXing->moved = [this] { Say("T32L3SwitchRunWay"); };
    // The handlers are added here and not in StartGame, because the two bodies serve all rounds
    // and a second adding would count each hit twice.
    bear().get<Body>().begin.add({this, &RiverGame::CharacterBeAttacked});
    enemy->get<Body>().begin.add({this, &RiverGame::EnemyBeAttack});
    RegisterGetPauseEvent([this](bool isPause) { bulletRoot->alpha = isPause ? 0 : 1; });
  }

 protected:
  struct Fight {
    double magicBallSpeed;
    double retreatPeriod;  // seconds between two checks; 0: she never retreats
    float waterSpeed = 50;
  };
  virtual Fight FightOf(int round) const = 0;
  // Asked once the mark has been shown; true wipes the screen and clears the river before the
  // round ends.
  virtual bool WipesAfter(bool isWon) const = 0;

  RiverGame() {
    resultType = ChuangGuan;
    countsFeedback = false;
    stroke = {{-360, -60}, {-360, 80}};
    presses = {"Attack"};
  }

 private:
  static constexpr int HEALTH_COUNT = 20, HEALTH_COUNT_SOLDIER = 4, HEALTH_COUNT_ENEMY = 1;
  static constexpr float HEALTH_POY = 436, HEALTH_MOV_POY = 290, BULLET_POX = 600, PROP_POX = 660, ENEMY_OUT_POX = 300;
  static constexpr double BULLET_SPEED = 400, PROP_TIME = 5.5, XIAOXING_MOVETIME = 0.35;
  static constexpr float witchX = 480;
  static constexpr int middleLane = 1, topLane = 2;

  Fight fight = {};
  int enemyRoadId = middleLane;
  size_t propPosIndex = 0;
  double timerEnemy = 0;
  // Kept so that they can be stopped: a routine left running would go on casting or moving the
  // witch after the fight is over.
  Routine props, retreatChecks, retreat, casting;
  // One tween moves her between lanes and the other along the river, so a change of lane does not
  // break off a retreat.
  Tween witchChange, witchRun;

  Node& bear() const { return xiaoXing->node(); }
  bool xiaoXingDeath() const { return soldierHealth->left() == 0; }
  bool enemyDeath() const { return enemyHealth->left() == 0; }

  // ---- a fight begins ----

  Routine StartGame(int round) override {
    // The round before may have ended without a wipe, so its figures, routines and drifting things
    // can still be here.
    Destroyed();
    co_await seconds(0.1);
    fight = FightOf(round);
    waterEffect->speed = fight.waterSpeed / 2;
    // The water sound runs on from round to round and must not be started over itself.
    if (!Sound::playing("T32L3BgWater")) StartLoop("T32L3BgWater");
    ShowControls(true);
    BloodEnter();
    InitXiaoXing();
    InitEnemy();
    OpenCtrl();  // the hand presses a bright star
    co_await Ready();
    EnemyAttack();
    CreteProp();
    // The first prop is sent by the line above, as the repeating one comes only at intervals of 3
    // seconds.
    props = every(3, {this, &RiverGame::CreteProp});
    if (fight.retreatPeriod > 0) retreatChecks = ControlEnemyFadeOut();
  }

  void Destroyed() {
    // The routines stop before the river is emptied, so that none of them adds a new thing to it
    // afterwards.
    for (Routine* part : {&props, &retreatChecks, &retreat, &casting}) part->stop();
    witchChange.stop();
    witchRun.stop();
    bear().setActive(false);
    enemy->setActive(false);
    ClearRiver();
  }
  void ClearRiver() {
    for (const Ref<Node>& group : {bulletRoot, propSpine}) group->destroyChildren();
  }

  void ShowControls(bool areShown) {
    for (Node* part : {MobileInputView.get(), &soldierHealth->node(), &enemyHealth->node()}) part->setActive(areShown);
  }
  void BloodEnter() {
    for (const Ref<HealthCells>& health : {soldierHealth, enemyHealth}) {
      health->Fill(HEALTH_COUNT);
      health->node().position.y = HEALTH_POY;
      tween(health->node(), 2).yTo(HEALTH_MOV_POY).ease(Ease::OutExpo);  // quickly past the question's line
    }
  }
  void InitXiaoXing() {
    bear().setActive(true);
    // CharacterDeath switches the lanes off, so each fight has to switch them on again.
    xiaoXing->setEnabled(true);
    xiaoXing->Put(middleLane);
    bear().child("xiaoXingEffect").setActive(false);
    bear().child("feiChuanBaozha").setActive(false);
    Battle::idle(bear());
  }
  void InitEnemy() {
    enemy->setActive(true);
    enemyRoadId = middleLane;
    enemy->position = {witchX, xiaoXing->places[middleLane]};
    enemy->child("shuihua_spine").setActive(false);
  }

  void GameUpdate() override {
    constexpr double untilLaneChange = 4;  // seconds
    if (steering->Fired() && !xiaoXingDeath()) CharacterAttack();
    timerEnemy += Time::delta;
    if (timerEnemy <= untilLaneChange) return;
    // The timer starts again even if she may not move now, so a skipped change is not made up for
    // as soon as her retreat ends.
    timerEnemy = 0;
    if (!retreat.running() && !xiaoXingDeath() && !enemyDeath()) EnemyMove(UpOrDown());
  }

  // ---- what flies and drifts ----

  // At the end of its way it hits nothing any more, and leaves the screen.
  Node& Send(const Node& look, Node& group, Vec from, float toX, double time) {
    constexpr float outOfSight = 900;
    Node& thing = look.clone(group);
    thing.position = from;
    const float leavesTo = toX > 0 ? outOfSight : -outOfSight;
    // Keeps the speed the same on the last stretch. A ball going from 400 to -600 in 2 seconds has
    // 300 more to go to -900, which takes 0.6 seconds. `toX` must differ from `from.x`.
    const double leaving = time * (leavesTo - toX) / (toX - from.x);
    tween(thing, time).xTo(toX).ease(Ease::Linear).then([=, this, &thing] {
      thing.get<Body>().setEnabled(false);
      tween(thing, leaving).xTo(leavesTo).ease(Ease::Linear).then([&thing] { thing.destroy(); });
    });
    return thing;
  }

  Routine CharacterAttack() {
    Say("T32L3BulletFire");
    bear().anim().playThenLoop("gongji", "daiji");
    // The place is read after this pause, so the shot leaves from wherever the bear is by then.
    co_await seconds(0.1);
    Send(*zidan, *bulletRoot, bear().position + Vec{80, 0}, BULLET_POX, BULLET_POX / BULLET_SPEED);
  }

  void EnemyAttack() {
    casting.stop();  // a spell that is not yet spoken is begun anew
    casting = Cast();
  }
  Routine Cast() {
    Say("T32L3NvWuAttack");
    // The ball is sent only when the gesture has ended; stopping the routine before that means no
    // ball at all.
    co_await enemy->anim().play("gongji");
    Battle::idle(*enemy);
    // The time is reckoned from 600 units, but from her usual place the way is 1000 long. With a
    // `magicBallSpeed` of 300 it takes 2 seconds, so the ball really covers 500 units a second.
    Send(*magicBall, *bulletRoot, enemy->position - Vec{80, 0}, -BULLET_POX, BULLET_POX / fight.magicBallSpeed);
  }

  void CreteProp() {
    // The numbers 5, 10 and 15 send nothing, which leaves out about one prop in six.
    if (enemyDeath() || Random::between(1, 19) % 5 == 0) return;
    const Node& kind = *Random::pick(daoju);
    // Adding at least 1 and less than the number of places can't lead back to the same place: from
    // 2 of three places it gives 0 or 1. There must be two places or more.
    propPosIndex = (propPosIndex + size_t(Random::between(1, int(daoju.size()) - 1))) % daoju.size();  // another lane
    Send(kind, *propSpine, daoju[propPosIndex]->position, -PROP_POX, PROP_TIME).anim().play("daiji", Loop);
  }

  // ---- the witch's ways ----

  static int UpOrDown() { return Random::between(1, 99) % 2 == 0 ? 1 : -1; }

  void EnemyMove(int by) {
    Say("T32L3ShuiHua");
    // At the edge the clamp may leave her where she is, but she still splashes and casts.
    TakeLane(std::clamp(enemyRoadId + by, 0, topLane), XIAOXING_MOVETIME);
    EnemyAttack();
  }
  Tween TakeLane(int lane, double time) {
    // The lane is set at once, not on arrival, so a further move during the glide counts from the
    // lane she is heading for.
    enemyRoadId = lane;
    witchChange.stop();
    witchChange = tween(enemy, time).yTo(xiaoXing->places[size_t(lane)]).ease(Ease::Linear);
    return witchChange;
  }
  Tween RunTo(float x, double time) { return witchRun = tween(enemy, time).xTo(x).ease(Ease::Linear); }

  Routine ControlEnemyFadeOut() {
    co_await seconds(2);
    while (true) {
      // Of the numbers 1 to 19 only 4, 8, 12 and 16 let a check pass without a retreat. One that
      // is still running is not started again.
      if (!retreat.running() && Random::between(1, 19) % 4 != 0) retreat = EnemyFadeOut();
      co_await seconds(fight.retreatPeriod);
    }
  }
  // She leaves to x 780, waits, changes lane out there and comes back with a splash. GameUpdate
  // makes no lane changes as long as this runs; the timer is reset at the end so that none follows
  // at once.
  Routine EnemyFadeOut() {
    co_await RunTo(witchX + ENEMY_OUT_POX, 1.5);
    co_await seconds(Random::between(2, 4));
    co_await TakeLane(Random::between(0, topLane), 0.5);
    enemy->child("shuihua_spine").setActive(true);
    co_await RunTo(witchX, 1.2);
    timerEnemy = 0;
    EnemyAttack();
  }

  // ---- hits ----

  void EnemyBeAttack(Body& thing) {
    // Once either side is beaten, shots still in flight change nothing, so a fight can't be both
    // won and lost.
    if (thing.tag != "zidan" || xiaoXingDeath() || enemyDeath()) return;
    Say("T32L3NvWuBeAttacked");
    enemy->child("ouch").anim().play("beigongji");
    if (enemyHealth->Lose(HEALTH_COUNT_ENEMY) == 0) {
      enemyBeAttackedDeath();
      return;
    }
    timerEnemy = 1;
    // From an outer lane she always returns to the middle: lane 2 gives -1 and lane 0 gives 1. The
    // timer at 1 leaves 3 seconds until her next change by herself.
    EnemyMove(enemyRoadId == middleLane ? UpOrDown() : middleLane - enemyRoadId);
  }

  Routine enemyBeAttackedDeath() {
    // `props` runs on until ShowOutcome, but CreteProp sends nothing once she is beaten.
    for (Routine* part : {&retreatChecks, &retreat, &casting}) part->stop();
    Say("T32L3ShuiHua");
    enemy->child("shuihua_spine").setActive(true);
    co_await seconds(0.3);
    Say("T32L3NvWuDeath");
    enemy->anim().play("siwang").speed(0.8);
    ClearRiver();
    co_await at(2);
    enemy->setActive(false);
    Decide(true);
  }

  void CharacterBeAttacked(Body& thing) {
    if (thing.tag.empty() || thing.tag == "zidan" || !IsPlaying()) return;
    // After her defeat things just vanish on touching him and cost no health.
    if (enemyDeath()) return thing.node().setActive(false);
    Shatter(thing);
    if (xiaoXingDeath()) return;
    Say("T32L3XiaoXingBeAttacked");
    bear().anim().playThenLoop("beigongji", "daiji");
    if (soldierHealth->Lose(HEALTH_COUNT_SOLDIER) == 0) CharacterDeath();
  }

  void Shatter(Body& thing) {
    Node& shattered = thing.node();
    if (thing.tag == "magicBall") {
      Say("T32L3FCEeplode");
      bear().child("feiChuanBaozha").setActive(true);
      after(0.2, [this] { bear().child("feiChuanBaozha").setActive(false); });
      return shattered.destroy();
    }
    Say(thing.tag == "stone" ? "T32L3PoShiTo" : "T32L3PoMuTouXiangZi");
    // The body goes off first, so that the pieces can't hit again while the breaking is played.
    thing.setEnabled(false);
    shattered.anim().play("po").then([&shattered] { shattered.destroy(); });
  }

  Routine CharacterDeath() {
    Say("T32L3XiaoXingDeath");
    // Only new retreats are prevented; one already begun is played to its end.
    retreatChecks.stop();
    xiaoXing->setEnabled(false);
    bear().child("xiaoXingEffect").setActive(true);
    co_await seconds(0.35);
    bear().anim().play("siwang");
    co_await at(2);
    bear().setActive(false);
    Decide(false);
  }

  // ---- its end ----

  Routine ShowOutcome(bool isWon) override {
    props.stop();
    ShowControls(false);
    if (isWon) SoundMgr::Instance()->PlayEffectCurrect();
    Say(isWon ? "T32L1PassLevel" : "T32L1FailLevel");
    // Only a lost battle is settled here.
    if (IsPk() && !isWon) Settle(false, 1.5);
    co_await ShowMark(isWon);
    if (WipesAfter(isWon)) {
      Wipe();
      Destroyed();
    }
    co_await at(2.6);
    if (isWon && !isChallenge() && currentRound == lastRound()) {
      Hush("T32L3BgWater");
      waterEffect->speed = 0;
    }
    co_await at(3);
  }
};

}  // namespace app
