// Which of the saucers shows the sum? They hover over a sky twice as wide as the screen, and a wrong one fires back.
#include <array>
#include <numeric>

#include "app/games/common/GamePiece.h"
#include "app/games/common/HealthCells.h"
#include "app/games/common/TestClick.h"
#include "app/games/common/Wipes.h"
#include "app/gameshell/StepGame.h"
#include "app/ui/InputMgr.h"
#include "engine/lists.h"

namespace app {

// A saucer. It rests, then moves somewhere else within its column.
class EnemyCtrl : public GamePiece<LessonGame> {
 public:
  // Column 0 spans -500 to -220 and column 7 starts at 1460. A saucer keeps to its own column, and
  // the order of curEnemy from left to right rests on that.
  static constexpr int enemyPosX = -500, enemyXPadding = 280, enemyYMin = -70, enemyYMax = 185;
  int Index = 0;

  // For column 0 a margin of 100 gives the bounds -400 and -321, a margin of 0 gives -500 and
  // -221. With the margin of 100, neighbours start at least 201 apart, more than the 192 that two
  // saucers of the largest size take up.
  static Vec PlaceIn(int column, int margin) {
    const int left = enemyPosX + column * enemyXPadding;
    return {float(Random::between(left + margin, left + enemyXPadding - margin - 1)),
            float(Random::between(enemyYMin, enemyYMax - 1))};
  }
  // Whole numbers are divided here, so the height is 115 / 2 = 57, and the middle of column 0 is
  // (-360, 57).
  static Vec MiddleOf(int column) {
    return {float(enemyPosX + column * enemyXPadding + enemyXPadding / 2), (enemyYMin + enemyYMax) / 2};
  }
  // InitEnemy scales saucers by 0.5 to 0.8, which makes this 60 to 96.
  float radius() const { return 120 * node().scale.x; }
  int number() const { return std::stoi(node("number").get<Text>().text); }

  void OpenShield() {
    node("shield").setActive(true);
    after(0.2, [this] { node("shield").setActive(false); });
  }

  // Outside of play a saucer stands still and its rest does not count on.
  void update() override {
    if (!instance().IsPlaying()) return;
    if (isMove) EnemyMoveMent();
    else CheckStopTime();
    const bool touches = std::ranges::any_of(node().parent()->children(), [this](Node* other) {
      return other != &node() && other->running() &&
             distanceBetween(other->position, node().position) < radius() + other->get<EnemyCtrl>().radius();
    });
    // Turns on the first frame of a contact only. Without touched, the target would be reckoned
    // anew from the moving place for as long as the two overlap.
    if (touches && !std::exchange(touched, true)) SetNegativeDirectionTarget();
    touched = touches;
  }

 private:
  static constexpr double stopTime = 3, moveSpeed = 120;  // seconds; units a second
  double curTime = 0;
  Vec desTarget;
  bool isMove = false, touched = false;

  void CheckStopTime() {
    curTime += Time::delta;
    if (curTime < stopTime) return;
    curTime = 0;
    isMove = true;
    desTarget = PlaceIn(Index, 0);
  }

  // The last step lands on the target exactly and ends the move. A distance of 0 takes that branch
  // too, so nothing is divided by zero.
  void EnemyMoveMent() {
    const float left = distanceBetween(node().position, desTarget), step = float(moveSpeed * Time::delta);
    isMove = left > step;
    node().position = isMove ? node().position + (desTarget - node().position) * (step / left) : desTarget;
  }

  // Mirrors the place in the middle of the column: from (-230, 100) in column 0 the target becomes
  // (-490, 14), still inside the column. For a saucer at rest it has no effect, as CheckStopTime
  // picks a new target before the next move.
  void SetNegativeDirectionTarget() { desTarget = MiddleOf(Index) * 2 - node().position; }
};
COMPONENT(EnemyCtrl)

class GamePrimaryT30L2 : public StepGame {
 public:
  // Saucers, sight and shots have their places in the sky, the plane and the missile on the
  // screen. A place on the screen is the place in the sky plus bg->position, so whatever passes
  // between the two must add or subtract that.
  Ref<Node> bg, enemy, enemyParent, poolParent, bullet, missile, missileEffect, enemyBlast, plane, redScreen, sight;
  Ref<Node> questionPanel, leftArrow, rightArrow;
  Ref<HealthCells> hp;
  Ref<TestClick> touchPanel;
  Ref<ScreenWipe> front;
  FIELDS(StepGame, bg, enemy, enemyParent, poolParent, bullet, missile, missileEffect, enemyBlast, plane, redScreen,
         sight, questionPanel, leftArrow, rightArrow, hp, touchPanel, front)

  GamePrimaryT30L2() { resultType = ChuangGuan; }

  void start() override {
    touchPanel->SetAction([this](Vec place) {
      // A finger that has dragged the sky must not fire when it lifts. The flag stays set until
      // the next touch goes down.
      if (!dragsSky) Shooting(bg->frame().in(touchPanel->node().frame().out(place)));
    });
    touchPanel->down.add([this] {
      finger = Input::pointer().finger;
      dragsSky = false;
    });
    // Moving the sky to the right brings its left part into view, hence the 1 for the left arrow.
    leftArrow->get<Touch>().click.add([this] { LookAside(1); });
    rightArrow->get<Touch>().click.add([this] { LookAside(-1); });
    StepGame::start();
  }

  void late() override {
    sight->setActive(aimedAt && Input::focusShows && IsPlaying());
    if (aimedAt) sight->position = aimedAt->position;
    MoveHintImg();
  }

 private:
  static constexpr int enemyCountMin = 6, enemyCountMax = 8, startPadding = 100, questions = 3;
  // The largest addend of each round.
  static constexpr int numberRange[] = {9, 6, 9};
  static constexpr double shootingIntervalTime = 1.3, attackTime = 10;
  static constexpr float shotSpeed = 600, skyBeyond = 1280;
  static constexpr Vec gun = {0, -190};

  Early<Ref<Node>> early{*this};
  Nodes curEnemy;  // those that live, from left to right
  Ref<Node> aimedAt;
  std::array<int, 3> curNumber = {};
  int curAnswer = 0, questionCount = 0, finger = -1;
  double curShootingTime = 0, curHintTime = 0, curAttackTime = 0;
  double outOfSight = 0;  // seconds for which the answer has been so
  float dragOffset = 0;
  // isStartQuestion is false from a shot or an attack until its outcome has played out, and no
  // shot leaves meanwhile.
  bool isStartQuestion = false, isHint = false, dragsSky = false;
  bool isAgain = false;  // the round was lost before: then the answer swells once it is in sight, also without hints
  Tween redScreenAni, scrolling;

  Routine PlayLayer(int) override {
    ResetData();
    InitEnemy();
    ChangeQuestion();
    AskTask();
    co_await Act();
    isGameStart = false;
    // Kept for the next call, where CheckWaitTime gives the hint sooner after a loss.
    isAgain = !isPass;
    if (isPass) co_await ShootDownTheRest();
    else ShowWhatWasRight();
    SoundVerdict(isPass);
    ShowVerdict("T30L2PassLevel", "T30L2FailLevel");
    co_await seconds(2);
    if (IsPk() || (isPass && !RoundFollows())) co_return;
    Say("T30L2Transition");
    front->PlayEffect();
    co_await seconds(0.1);
  }

  void ResetData() {
    isGameStart = true;
    curHintTime = curAttackTime = questionCount = 0;
    // The gun starts loaded, so the first shot need not wait 1.3 seconds.
    curShootingTime = shootingIntervalTime;
    bg->position.x = 0;
    // After a lost round the red screen is still flashing, so it has to be stopped here.
    redScreenAni.stop();
    redScreen->setActive(false);
    hp->Fill(3);
  }

  void InitEnemy() {
    enemyParent->destroyChildren();
    std::vector<int> slots(enemyCountMax);
    // Each 1 stands for a column that gets a saucer. Since a column holds one at most, and the
    // loop below goes through them in order, curEnemy comes out sorted.
    std::fill_n(slots.begin(), Random::between(enemyCountMin, enemyCountMax), 1);
    SwapFirst(enemyCountMax, slots);
    curEnemy.clear();
    for (int slot = 0; slot < enemyCountMax; ++slot) {
      if (!slots[size_t(slot)]) continue;
      Node& craft = CopyOfAny(*enemy, enemyParent);
      craft.position = EnemyCtrl::PlaceIn(slot, startPadding);
      craft.scale = Vec{0.1f, 0.1f, 0.1f} * float(Random::between(5, 8));
      craft.get<EnemyCtrl>().Index = slot;
      curEnemy.push_back(craft);
    }
    aimedAt = curEnemy.front();
  }

  // ---- a question ----

  void ChangeQuestion() {
    // The order matters: InitQuestion draws the addends from which SetRandomResult works out the
    // answer, and the saucers must be there by then to take the numbers.
    NextQuestion();
    InitQuestion();
    SetRandomResult();
  }

  void InitQuestion() {
    ++questionCount;
    isHint = false;
    isStartQuestion = true;
    outOfSight = 0;
    std::string sum;
    for (size_t i = 0; i < curNumber.size(); ++i) {
      // In the first round the first addend is 0 and is left out of the text: 0, 4 and 7 read "4 +
      // 7 =".
      curNumber[i] = i == 0 && currentRound == 1 ? 0 : Random::between(1, numberRange[currentRound - 1]);
      if (curNumber[i] > 0) sum += std::to_string(curNumber[i]) + (i + 1 < curNumber.size() ? " + " : " =");
    }
    node("numbers").get<Text>().text = sum;
    node("answer").get<Text>().text = "?";
    // The sum must have its text by now, because the question mark goes 50 units past its right
    // end.
    node("answer").position.x = node("numbers").position.x + node("numbers").get<Text>().extent().x / 2 + 50;
    questionPanel->setActive(true);
    questionPanel->anim().play("pop");
    Say("T30L2QuestionPop");
  }

  // No number twice, and none so small that it could be told from the addends alone.
  void SetRandomResult() {
    curAnswer = curNumber[0] + curNumber[1] + curNumber[2];
    int bound = curNumber[0];
    for (size_t i = 0; i < 2; ++i)
      if (curNumber[i] < curNumber[i + 1]) bound = curNumber[i + 1];
    // In round 2 the addends 2, 5 and 3 give a bound of 5, so the list has 18 - 5 = 13 numbers, 6
    // to 18. It has at least 9 in every round, enough for eight saucers.
    std::vector<int> numbers(size_t(numberRange[currentRound - 1] * (currentRound == 1 ? 2 : 3) - bound));
    std::iota(numbers.begin(), numbers.end(), bound + 1);
    SwapFirst(int(curEnemy.size()), numbers);
    numbers.resize(curEnemy.size());
    // If the sum is not among the numbers dealt, it replaces one of them. So exactly one saucer
    // shows it.
    if (!std::ranges::count(numbers, curAnswer)) Random::pick(numbers) = curAnswer;
    for (size_t i = 0; i < curEnemy.size(); ++i)
      curEnemy[i]->child("number").get<Text>().text = std::to_string(numbers[i]);
  }

  Ref<Node> RightEnemy() const {  // or none: it was hit, and the next sum is still to come
    for (const Ref<Node>& craft : curEnemy)
      if (craft->get<EnemyCtrl>().number() == curAnswer) return craft;
    return {};
  }

  void ShowAnswer() { node("answer").get<Text>().text = std::to_string(curAnswer); }
  Routine ShowWhatWasRight() override {
    const Ref<Node> craft = RightEnemy();
    if (!craft) co_return;
    ShowAnswer();
    // Brings the saucer to the middle of the screen, as far as the sky reaches.
    ScrollTo(-craft->position.x);
    craft->anim().play("tip");
  }

  // Below the saucers: they drift, and one would come to lie under a hand that waits between them.
  void AimHand() override { stroke = {InScene(*enemyParent, Vec{0, -130} - bg->position)}; }

  // ---- looking round ----

  void GameUpdate() override {
    curShootingTime += Time::delta;
    CheckWaitTime();
    TellToSearch();
    TouchControl();
    KeyControl();
    // A kept saucer is taken out only once the gun can fire, or the early press would be lost. It
    // may have been destroyed by then, which the second test below catches.
    if (!MayShoot()) return;
    if (const std::optional<Ref<Node>> craft = early.Take(); craft && *craft) Shooting((*craft)->position, *craft);
  }

  // The sky is wider than the screen: who does not look for the answer is told to, and sees where.
  void TellToSearch() {
    constexpr double untilTold = 3;  // seconds
    constexpr float edge = 560;
    const Ref<Node> craft = RightEnemy();
    // The place on the screen: a saucer at 900 with the sky at -200 is at 700, past the edge. With
    // no right saucer it is 0 and counts as in sight.
    const float aside = craft ? craft->position.x + bg->position.x : 0;
    outOfSight = std::abs(aside) < edge ? 0 : outOfSight + Time::delta;
    if (outOfSight < untilTold) return;
    // Starting from -10, it takes 13 seconds until the next reminder if the answer stays out of
    // sight. Once in sight, the count goes back to 0.
    outOfSight = -attackTime;
    Say("划一划，找一找！");
    tween(aside > 0 ? rightArrow : leftArrow, 0.25).scaleTo(1.4f).yoyo(8);
  }

  void MoveHintImg() {
    leftArrow->setActive(bg->position.x < 0);
    rightArrow->setActive(bg->position.x > -skyBeyond);
  }

  void LookAside(float way) {
    constexpr float far = 640;
    if (!IsControl()) return;
    Acted();
    ScrollTo(bg->position.x + way * far);
  }
  void ScrollTo(float x) {
    // The old scroll must end first, or two tweens would pull at the sky. A target of -1540 is cut
    // to -1280, where the sky ends.
    scrolling.stop();
    scrolling = tween(bg, 0.3).xTo(std::clamp(x, -skyBeyond, 0.f));
  }

  void CheckWaitTime() {
    const double hintTime = isAgain ? 2 : 15;
    // After a loss the time runs only while the answer is in sight, and 2 seconds are enough.
    // Otherwise it takes 15 seconds, and only if tips are on. isHint limits it to one hint a
    // question.
    if (!isHint && (isAgain ? outOfSight == 0 : isTips())) curHintTime += Time::delta;
    if (curHintTime >= hintTime) {
      curHintTime = 0;
      isHint = true;
      if (const Ref<Node> craft = RightEnemy()) craft->anim().play("tip");
      SoundMgr::Instance()->PlaySoundTips();
    }
    // Runs on whether or not the child looks about; only a shot or the attack itself sets it back.
    curAttackTime += Time::delta;
    if (curAttackTime < attackTime) return;
    curAttackTime = 0;
    // No shot may leave while the missile flies. MinusHP allows them again.
    isStartQuestion = false;
    MinDistanceEnemyAttack();
  }

  void MinDistanceEnemyAttack() { ShootMissile(NearestEnemy(plane->position - bg->position)); }

  Ref<Node> NearestEnemy(Vec place) const {
    // The list must not be empty. A round begins with six saucers or more and ends at the third
    // right answer, so at least three are left.
    return std::ranges::min(curEnemy, {}, [place](Ref<Node> craft) { return distanceBetween(craft->position, place); });
  }

  // A press that moves is no tap: it drags the sky. One that only lasts is how small fingers tap.
  void TouchControl() {
    constexpr float mouseAllowMoveDis = 30;
    const Pointer* held = Input::finger(finger);
    if (!held) {
      finger = -1;
      return;
    }
    const float x = touchPanel->PlaceOf(*held).x;
    if (dragsSky) {
      bg->position.x = std::clamp(x + dragOffset, -skyBeyond, 0.f);
      return Acted();
    }
    dragsSky = distanceBetween(held->place, held->began) > mouseAllowMoveDis;
    // Measured until the drag begins, so that the sky does not jump then. With the sky at -200 and
    // the finger at 100 it is -300, and a finger at 60 then puts the sky at -240.
    dragOffset = bg->position.x - x;
  }

  // The remote's sight goes from saucer to saucer, and the sky follows it.
  void KeyControl() {
    if (const int by = Input::pressed(Key::Right) - Input::pressed(Key::Left)) {
      // At either end the sight stays on the last saucer instead of going round.
      const int place = indexIn(curEnemy, aimedAt) + by;
      aimedAt = curEnemy[size_t(std::clamp(place, 0, int(curEnemy.size()) - 1))];
      SoundMgr::Instance()->PlayEffectSelect();
      ScrollTo(-aimedAt->position.x);
      Acted();
    }
    if (InputMgr::GetKeyDown(KeyCodeInput::Enter)) Shooting(aimedAt->position, aimedAt);
  }

  // ---- shots ----

  bool MayShoot() const { return IsControl() && isStartQuestion && curShootingTime >= shootingIntervalTime; }

  // A shot stays on the saucer that it was meant for, also while that moves on, and waits until the gun is ready.
  Routine Shooting(Vec target, Ref<Node> locked = {}) {
    if (!IsPlaying()) co_return;
    if (!locked) {
      const Ref<Node> nearest = NearestEnemy(target);
      // A tap may miss the rim by 20 units. Farther off, the shot goes to the bare spot and costs
      // nothing but the reload.
      if (distanceBetween(nearest->position, target) <= nearest->get<EnemyCtrl>().radius() + 20) locked = nearest;
    }
    if (!MayShoot()) {
      // Pressed too early, a saucer is kept for GameUpdate to shoot at; a press on bare sky is
      // dropped.
      if (locked) early.Keep(locked);
      co_return;
    }
    Acted();
    isStartQuestion = false;
    curShootingTime = curHintTime = curAttackTime = 0;
    co_await FlyBullet(target, locked);
    // The round may have been decided while the shot was under way.
    if (!IsPlaying()) co_return;
    if (locked) CheckResult(locked);
    else isStartQuestion = true;
  }

  Routine FlyBullet(Vec target, Ref<Node> locked) {
    const Ref<Node> shot = bullet->clone(poolParent);
    // The gun is fixed on the screen and the shot lives in the sky: with the sky at -640 it starts
    // at (640, -190).
    shot->position = gun - bg->position;
    shot->setActive(true);
    tween(shot, 1).scaleTo(0.5f).ease(Ease::Linear);
    Say("T30L2LaserSphere");
    while (shot->position != target) {
      co_await nextFrame();
      // The target is read again each frame. A shot is five times as fast as a saucer, so it
      // catches up, and its last step sets the exact place that ends the loop.
      if (locked) target = locked->position;
      const float left = distanceBetween(shot->position, target), step = shotSpeed * float(Time::delta);
      shot->position = left > step ? shot->position + (target - shot->position) * (step / left) : target;
    }
    shot->destroy();
  }

  void CheckResult(Ref<Node> craft) {
    if (craft->get<EnemyCtrl>().number() == curAnswer) CorrectResult(craft);
    else WrongResult(craft);
  }

  void EnemyBlast(Ref<Node> craft) {
    Explode(*enemyBlast, *craft);
    Say("T30L2Blast");
    // The wreck must stop drifting and lose its number at once, though the node lives on until its
    // animation is over.
    craft->get<EnemyCtrl>().setEnabled(false);
    craft->child("number").setActive(false);
    craft->anim().play("baozha").then([craft] { craft->destroy(); });
  }

  Routine CorrectResult(Ref<Node> craft) {
    ++currectCount;
    EnemyBlast(craft);
    // Removed before the search below, which would otherwise find the wreck itself as the nearest.
    std::erase(curEnemy, craft);
    aimedAt = NearestEnemy(craft->position);
    ShowAnswer();
    if (questionCount == questions) co_return Decide(true);
    co_await seconds(1.5);
    questionPanel->setActive(false);
    co_await seconds(0.5);
    ChangeQuestion();
  }

  Routine WrongResult(Ref<Node> craft) {
    // Only a wrong shot is counted as a miss. The missile for waiting too long costs health alone.
    CountMiss();
    craft->get<EnemyCtrl>().OpenShield();
    Say("T30L2Shield");
    co_await seconds(0.5);
    ShootMissile(craft);
  }

  Routine ShootDown(Ref<Node> craft) {
    co_await FlyBullet(craft->position, craft);
    if (craft) EnemyBlast(craft);
  }

  Wait ShootDownTheRest() {
    // The shots are not awaited one by one, so they all fly together within the 2 seconds.
    for (const Ref<Node>& craft : curEnemy) ShootDown(craft);
    return seconds(2);
  }

  Routine ShootMissile(Ref<Node> from) {
    missile->position = from->position + bg->position;
    missile->rotation.z = Angle_360(missile->position, plane->position) - 90;
    missile->setActive(true);
    Say("T30L2Missile");
    // The time follows from the distance, which keeps the speed at 600: 300 units take half a
    // second.
    co_await tween(missile, distanceBetween(missile->position, plane->position) / shotSpeed)
        .moveTo(plane->position)
        .ease(Ease::Linear);
    missile->setActive(false);
    Explode(*missileEffect, *plane, 1);
    plane->anim().play("doudong");
    MinusHP();
  }

  void MinusHP() {
    const bool isLost = hp->Lose() == 0;
    isStartQuestion = true;
    Say("T30L2Alert");
    redScreenAni.stop();
    redScreen->alpha = 0;
    redScreen->setActive(true);
    // A lost round flashes on without end until ResetData stops it; otherwise the red screen hides
    // itself after the flashes.
    redScreenAni = tween(redScreen, 0.2).fadeTo(1).yoyo(isLost ? -1 : 4).then([this] { redScreen->setActive(false); });
    if (isLost) Decide(false);
  }
};
COMPONENT(GamePrimaryT30L2)

}  // namespace app
