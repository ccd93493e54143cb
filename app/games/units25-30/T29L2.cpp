// Sums and differences against three robots that fire all the while: a typed answer is the friend's attack.
#include "app/games/common/Battle.h"
#include "app/games/common/GamePiece.h"
#include "app/games/common/HealthCells.h"
#include "app/games/common/NumberPad.h"
#include "app/games/common/Wipes.h"
#include "app/gameshell/StepGame.h"
#include "engine/contacts.h"

namespace app {

// Two things run side by side here. Fight asks, waits for the typed answer and plays the friend's
// attack, while GameUpdate lets the current robot shoot. They share gameProgress, the robot being
// fought, and isGameStart, which must be true for a robot to shoot and for a hit to cost a life.
// Fight ends the round with Decide(true), ReduceHealth with Decide(false).
class GamePrimaryT29L2 : public StepGame {
 public:
  Ref<Node> tiban, huidakuang, answerLine1, answerLine2, bullets, xiaoxingBulletPreset, yunyunBullet, baozhaTexiao;
  Ref<HealthCells> shengmingBan;
  Ref<NumberPad> pad;
  Ref<ScreenWipe> front;
  FIELDS(StepGame, tiban, huidakuang, answerLine1, answerLine2, bullets, xiaoxingBulletPreset, yunyunBullet,
         baozhaTexiao, shengmingBan, pad, front)

  GamePrimaryT29L2() { choices.takesRepeats = true; }  // two equal digits

  void start() override {
    // The callback looks up targetAnswerLine at each call, so it follows when ShowAnswerLine
    // switches to the other line.
    pad->changed = [this] { targetAnswerLine->child("Text").get<Text>().text = pad->typed(); };
    targetAnswerLine = answerLine1;
    StepGame::start();
  }

  Node& Player() const { return node(fighter().name); }

  void ReduceHealth() {
    // Bullets still in the air when a robot has blown up or the friend has fallen cost nothing.
    if (!isGameStart) return;
    const int health = shengmingBan->Lose();
    // In the first half second of an attack a hit takes a life, but the hurt animation stays away,
    // as it would cut off the attack.
    if (!isPlayerShot) {
      if (!Sound::playing(fighter().attack)) Say(fighter().hurt + std::to_string(Random::between(0, 3)));
      Player().anim().playThenLoop("beigongji", "daiji");
    }
    if (health > 0) return;
    Say(fighter().death);
    Player().anim().play("siwang");
    // Cleared before Decide, so that a further bullet cannot bring about a second death.
    isGameStart = false;
    Decide(false);
  }

 private:
  struct Fighter {
    const char *name, *attack, *hurt, *death;
    double maxAttackTime;  // seconds between two shots at it
  };
  static constexpr Fighter fighters[] = {
      {"xiaoxing_spine", "T29L2XiaoxingJiguang", "T29L2TDSS", "T29L2XiaoxingSiwang", 1.4},
      {"yunyun_spine", "T29L2YunyunShandian", "T29L2BDSS", "T29L2YunyunSiwang", 1.136},
      {"guozai_spine", "T29L2GuozaiGongji", "T29L2ZZSS", "T29L2GuozaiSiwang", 0.9}};
  static constexpr int robots = 3, lives = 22;
  static constexpr Vec robotPlaces[] = {{235, -148}, {357, -83}, {492, -167}}, playerPlace = {-450, -123};
  static constexpr float bulletSpeed = 1200, padAway = -557, livesAway = -840;

  Ref<Node> targetAnswerLine;
  Tween answerlineFadeTween;
  Routine typing;
  int gameProgress = 0, targetAnswer = 0;
  double currentAttackTime = 0;
  bool canShot = true, isPlayerShot = false;

  const Fighter& fighter() const { return fighters[currentRound - 1]; }
  Node& Robot(int number) const { return Numbered("jixiebing", number + 1); }
  Node& targetEnemy() const { return Robot(gameProgress); }

  Routine PlayLayer(int) override {
    isGameStart = false;
    // Who has lost the fight soon sees the digits in the next one, also where hints are off.
    tipsAlways = !isPass && errorCount > 0;
    tipMaxTime = tipsAlways ? 2 : 10;
    AskTask();
    SetChoices(pad->keys());
    co_await WalkIn();
    Input::focus = pad->KeyOf('0');
    // Fight may still be waiting for a key when the last life goes; Decide(false) then ends the
    // wait from outside.
    co_await UntilDecided(Fight());
    if (isPass) {
      co_await Won(1, 2.5, 1);
      if (RoundFollows()) DoGameFadeOut();
      co_await seconds(1);
    } else {
      co_await OnAnswerError();
    }
  }

  Routine WalkIn() {
    shengmingBan->Fill(lives);
    Say("T29L2JixiebingZoulu");
    for (int robot = 0; robot < robots; ++robot) {
      Robot(robot).child("kuang").setActive(false);
      Battle::enter(*this, Robot(robot), robotPlaces[robot], 660, 4);
    }
    StartLoop("T29L2RenwuZoulu");
    Battle::enter(*this, Player(), playerPlace, -460, 2).then([] { Hush("T29L2RenwuZoulu"); });
    co_await seconds(4);
    tween(shengmingBan->node(), 1).xTo(-600);
    co_await tween(tiban, 1).yTo(-290);
  }

  Routine Fight() {
    for (gameProgress = 0; gameProgress < robots; ++gameProgress) {
      DoGameProgress();
      co_await seconds(1);  // until the sum stands there
      while (true) {
        // Kept in a member because OnAnswerError has to stop it when the friend falls in the
        // middle of typing.
        typing = TypeAnswer();
        co_await typing;
        // The attack plays for a wrong number too, and the number is judged afterwards. With 14
        // wanted, typing 15 attacks, stuns the robot and goes round again; typing 14 ends the
        // loop.
        co_await Attack();
        if (std::stoi(pad->typed()) == targetAnswer) break;
        StunRobot();
      }
      DestroyRobot();
      if (gameProgress + 1 < robots) ++currectCount;  // the last one counts with its round
    }
    Decide(true);
  }

  // ---- a question ----

  void DoGameProgress() {
    const int x = Random::between(5, 19);
    const int y = Random::between(5, 19);
    const bool adds = Random::between(0, 1) == 1;
    // A difference is built backwards from its result, so it cannot go below zero. With x = 7 and
    // y = 12 the sum reads 7 + 12 and wants 19, the difference reads 19 - 12 and wants 7.
    targetAnswer = adds ? x + y : x;
    after(1, [=, this, frame = Ref<Node>(targetEnemy().child("kuang"))] {
      frame->child("Text1").get<Text>().text = std::to_string(adds ? x : x + y);
      frame->child("jiajian").get<Text>().text = adds ? "+" : "-";
      frame->child("Text2").get<Text>().text = std::to_string(y);
      frame->setActive(true);
      NextQuestion();
    });
    ShowAnswerLine();
    currentAttackTime = 0;
    isGameStart = canShot = true;
    isPlayerShot = false;
  }

  void ShowAnswerLine() {
    targetAnswerLine = targetAnswer > 9 ? answerLine2 : answerLine1;
    for (const Ref<Node>& line : {answerLine1, answerLine2}) {
      line->setActive(line == targetAnswerLine);
      line->child("Text").get<Text>().text.clear();
    }
    answerlineFadeTween.stop();
    Node& blanks = targetAnswerLine->child("blanks");
    blanks.setActive(true);
    blanks.alpha = 1;
    answerlineFadeTween = tween(blanks, 1).fadeTo(0.5f).yoyo(-1);
    huidakuang->setActive(true);
    // Comes after the line is chosen, because pad->changed writes into targetAnswerLine.
    pad->Clear();
  }

  Routine TypeAnswer() {
    // Typing ends by length, not by value: for 14 two digits will do, right or wrong. The length
    // is read anew on each pass, so after a wipe more digits are asked for.
    while (pad->typed().size() < std::to_string(targetAnswer).size()) {
      right = pad->NextKey(targetAnswer);
      co_await Choose();
      pad->Press(chosen);
    }
  }

  void DoTipContent() override { pad->Hint(targetAnswer); }

  void StopTipContent() override {
    StepGame::StopTipContent();
    pad->StopPulse();
  }

  // ---- the friends' attacks; each ends when it strikes ----

  Routine Attack() {
    isPlayerShot = true;
    after(0.5, [this] { isPlayerShot = false; });
    if (currentRound == 1) return FireLaser();
    if (currentRound == 2) return ThrowLightning();
    return LeapAndStrike();
  }

  Routine FireLaser() {
    Player().anim().playThenLoop("gongji", "daiji");
    co_await seconds(0.3);
    // The friend may have fallen during the wind-up.
    if (!isGameStart) co_return;
    Say(fighter().attack);
    co_await Shoot(*xiaoxingBulletPreset, targetEnemy().position + Vec{0, 72});
  }

  Tween Shoot(const Node& preset, Vec aim) {
    const Ref<Node> shot = preset.clone(bullets);
    shot->setActive(true);
    shot->rotation.z = Angle_360(shot->position, aim);
    // The time is reckoned between robot and friend, whoever shoots: for the first robot the
    // distance is about 685, which gives 0.57 seconds.
    const double flight = distanceBetween(targetEnemy().position, playerPlace) / bulletSpeed;
    return tween(shot, flight).moveTo(aim).ease(Ease::Linear).then([shot] { shot->destroy(); });
  }

  Routine ThrowLightning() {
    constexpr float fromX = -436, fullLengthAt = 403;
    Player().anim().playThenLoop("gongji", "daiji");
    co_await seconds(0.5);
    if (!isGameStart) co_return;
    // The bolt is stretched to reach the robot. For the first one, at 235, that is 671 / 839,
    // about 0.8 of the full length; for the third, at 492, about 1.11.
    yunyunBullet->scale.x = (targetEnemy().position.x - fromX) / (fullLengthAt - fromX);
    yunyunBullet->setActive(true);
    Say(fighter().attack);
    yunyunBullet->anim().play("shandian");
    co_await at(1.3);
    yunyunBullet->setActive(false);
  }

  // While it is away, no bullet can hit it.
  Routine LeapAndStrike() {
    Player().get<Body>().setEnabled(false);
    Say("T29L2Yanwu");
    Player().anim().play("gongjiA");
    co_await at(0.8);
    Player().position = targetEnemy().position + Vec{-72, 0};
    Say(fighter().attack);
    Player().anim().playThenLoop("gongjiB", "daiji");
    co_await at(1.8);
    // Back in place before the body is switched on, or bullets near the robot could hit it at
    // once.
    Player().position = playerPlace;
    Player().get<Body>().setEnabled(true);
  }

  void DestroyRobot() {
    // Stops the robots' fire and makes hits harmless until DoGameProgress puts up the next sum.
    isGameStart = false;
    targetEnemy().child("kuang").setActive(false);
    Say("T29L2Baozha");
    baozhaTexiao->position = targetEnemy().position + Vec{0, 59};
    Explode(*baozhaTexiao, *baozhaTexiao, 1.5);
    targetEnemy().anim().play("siwang");
    Player().anim().playThenLoop("huidazhengque", "daiji");
    Hush(asked);
  }

  // The sum is finished, whoever has fallen over it.
  Routine ShowWhatWasRight() override {
    StopTipContent();
    targetAnswerLine->child("Text").get<Text>().text = std::to_string(targetAnswer);
    targetAnswerLine->child("blanks").setActive(false);
    huidakuang->anim().play("pop");
    co_return;
  }

  void StunRobot() {
    // currentAttackTime runs on during these 0.3 seconds, so a shot that falls due meanwhile comes
    // right after them.
    canShot = false;
    targetEnemy().anim().playThenLoop("beigongji", "daiji");
    after(0.3, [this] { canShot = true; });
    SoundMgr::Instance()->PlayEffectError();
    CountMiss();  // in a battle too, which it does not lose
    // Without this TypeAnswer would find enough digits already there and return at once.
    pad->Clear();
  }

  // ---- the robots' fire ----

  void GameUpdate() override {
    currentAttackTime += Time::delta;
    if (!isGameStart || !canShot || currentAttackTime <= fighter().maxAttackTime) return;
    currentAttackTime = 0;
    SpwanBullet(gameProgress);
  }

  Routine SpwanBullet(int robot) {
    const std::string kind = std::to_string(Random::between(1, 2));
    Robot(robot).anim().playThenLoop("gongji" + kind, "daiji");
    co_await seconds(0.3);
    // The robot may have been destroyed while it took aim. Shoot also measures from targetEnemy,
    // which is this robot only as long as the two numbers agree.
    if (robot != gameProgress) co_return;
    Say("T29L2JixiebingJiguang");
    Shoot(node(Robot(robot).name() + "zidan" + kind), playerPlace + Vec{0, 36});
  }

  // ---- the end of a fight ----

  Routine OnAnswerError() {
    typing.stop();
    EndQuestion();
    ShowWhatWasRight();
    co_await seconds(1);
    CountWrong();
    Verdict(false);
    co_await seconds(1.5);
    DoGameFadeOut();
    if (IsPk()) co_await seconds(0.5);
  }

  void DoGameFadeOut() {
    Say("T29L2Zhuanchang");
    front->PlayEffect();
    // Pad and lives jump back out of the way, so that WalkIn can slide them in again.
    tiban->position.y = padAway;
    shengmingBan->node().position.x = livesAway;
    Player().setActive(false);
    HideAll("jixiebing");
    huidakuang->setActive(false);
  }
};
COMPONENT(GamePrimaryT29L2)

// A robot's bullet.
class T29L2Zidan : public GamePiece<GamePrimaryT29L2> {
 public:
  void update() override {
    const Body& player = instance().Player().get<Body>();
    // The body is off during LeapAndStrike, and the bullet then flies on through the empty place.
    if (!player.enabled() || !player.touches(node().get<Body>())) return;
    instance().ReduceHealth();
    // Gone after the first touch, so one bullet takes one life at most.
    node().destroy();
  }
};
COMPONENT(T29L2Zidan)

}  // namespace app
