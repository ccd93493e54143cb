// Three torpedoes bring numbers, and the child shoots the one that an equation lacks. Three right ones pass a round;
// three lost hearts lose it.
#pragma once
#include "app/core/SoundMgr.h"
#include "app/games/common/Battle.h"
#include "app/games/common/HealthCells.h"
#include "app/games/common/Lanes.h"
#include "app/games/common/Steering.h"
#include "app/gameshell/RoundGame.h"
#include "engine/lists.h"

namespace app {

class TorpedoGame : public RoundGame {
 public:
  Ref<Lanes> player;
  Ref<Steering> steering;
  Ref<HealthCells> hearts;
  Ref<Node> qustionPanel, timu, yulei, bullet, blast;
  FIELDS(RoundGame, player, steering, hearts, qustionPanel, timu, yulei, bullet, blast)

 protected:
  struct Question {
    std::vector<std::string> slots;  // the last one is the gap
    int missing, least, most;        // and the range of the numbers beside it
  };
  virtual Question GetQuestion(int round) const = 0;
  virtual float MoveSpeed(int round) const { return float(90 - 10 * round); }
  struct {  // seconds
    double slideIn = 2, board = 1, slot = 0.2, open = 2.3, release = 0, hide = 3;
  } times;
  bool movesWhileFiring = false;
  double notiTime = HUGE_VAL;  // seconds until the right number flashes

  TorpedoGame() : RoundGame(5) { presses = {"Up", "Down"}; }  // to fire at random would be a mistake

  static Question Sum() {
    const int c = Random::between(5, 15);
    const int b = Random::between(1, c - 2);
    return {{std::to_string(c - b), "+", std::to_string(b), "=", "?"}, c, 5, 15};
  }
  static Question TwoSums() {
    const int sum = Random::between(8, 16);
    const int most = std::min(sum, 10) - 1;
    const int d = Random::between(1, most);
    int a = d;
    while (a == d || a == sum - d) a = Random::between(1, most);
    return {{std::to_string(a), "+", std::to_string(sum - a), "=", std::to_string(sum - d), "+", "?"}, d, 1, 9};
  }
  static Question Difference(int d, int leastA, int least, int most) {
    const int c = Random::between(d + leastA + 1, 20);
    const int a = Random::between(leastA, c - d - 1);
    return {{std::to_string(a), "+", std::to_string(c - d - a), "=", std::to_string(c), "-", "?"}, d, least, most};
  }
  static Question FirstQuestions(int round) {
    return round == 1 ? Sum() : round == 2 ? TwoSums() : Difference(Random::between(1, 9), 1, 1, 9);
  }

 private:
  static constexpr int answers = 3, heartCount = 3;
  static constexpr float startsAt = -900, standsAt = -400, leavesTo = 900, leftEdge = -640, gone = -1000;
  static constexpr float bulletSpeed = 1000, headRadius = 54, boatReach = 130;
  Ref<Node> rightTorpedo, questionOp;
  int rightNum = 0;
  bool isCanAttack = true, isDrifting = false, isFlying = false;
  bool startNoti = false;
  double notiTimer = 0;
  Tween noti;
  Color numberColor;

  Node& boat() const { return player->node(); }
  static Node& head(Node& torpedo) { return torpedo.child("head"); }

  void Introduce() override {
    StartLoop("T23L4BgMusic");
    numberColor = yulei->child("Text").get<Text>().color;
    for (Node* torpedo : yulei->children()) {
      Touch& touch = head(*torpedo).get<Touch>();
      touch.atOnce = true;
      touch.click.add([=, this] { OnClick(torpedo->index()); });
    }
  }

  Routine OnStart(int round) override {
    int answerIndex = 0;
    FrushNewLevel();
    while (answerIndex < answers) {
      co_await ShowQuestion(round);
      co_await Act();
      StopShooting();
      if (isPass) {
        ++answerIndex;
        co_await AnswerRight(answerIndex == answers);
      } else if (hearts->left() > 0) {
        MoveToEnd();
        co_await ShowWhatWasRight();
        co_await seconds(HideQuestion() + 0.5);
      } else {
        co_await PlayerDie();
        ++tries;
        answerIndex = 0;
        FrushNewLevel();
      }
    }
  }

  void FrushNewLevel() {
    StopShooting();
    blast->setActive(false);
    Ask("答案是几？对准它，按星星！", introduction());
    hearts->Fill(heartCount);
    player->Put(1);
    boat().position.x = startsAt;
    Battle::idle(boat());
    tween(boat(), times.slideIn).xTo(standsAt).ease(Ease::Linear);
  }

  Routine ShowQuestion(int round) {
    const Question drawn = GetQuestion(round);
    InitTorpedos(drawn);
    startNoti = true;
    notiTimer = 0;
    after(times.release, [this] { isDrifting = true; });
    timu->hideChildren();
    qustionPanel->setActive(true);
    qustionPanel->anim().play("ruchang");
    timu->position.x = drawn.slots.size() < timu->children().size() ? -timu->nth(2).position.x : 0;
    for (size_t i = 0; i < drawn.slots.size(); ++i) {
      questionOp = timu->nth(int(i));
      setText(*questionOp, drawn.slots[i]);
      after(times.board + times.slot * double(i), [this, slot = questionOp] {
        Say("T23L4TiMuTanChu");
        slot->setActive(true);
        slot->anim().play("ruchang");
      });
    }
    co_await seconds(times.open);
    isCanAttack = true;
  }

  void InitTorpedos(const Question& drawn) {
    std::vector<int> numbers = Random::distinct(3, drawn.least, drawn.most);
    rightNum = drawn.missing;
    if (!isAmong(numbers, rightNum)) Random::pick(numbers) = rightNum;
    for (Node* torpedo : yulei->children()) {
      const int number = numbers[size_t(torpedo->index())];
      torpedo->position.x = float(Random::between(810, 1000));
      torpedo->alpha = 1;
      head(*torpedo).position = {};
      head(*torpedo).setActive(true);
      setText(torpedo->child("Text"), number);
      if (number == rightNum) rightTorpedo = torpedo;
    }
    right = head(*rightTorpedo);
  }

  double HideQuestion() {
    const double lasts = times.slot * double(timu->children().size());
    for (Node* slot : timu->children()) after(times.slot * slot->index(), [slot] { slot->anim().play("xiaoshi"); });
    after(lasts, [this] { qustionPanel->anim().play("xiaoshi"); });
    return lasts;
  }
  void MoveToEnd() {
    for (Node* torpedo : yulei->children()) tween(torpedo, 0.5).xTo(gone).ease(Ease::Linear);
  }

  // ---- the hint: it runs from the question's beginning, also while the input is shut ----

  void WaitForNoti() {
    notiTimer += Time::delta;
    if (notiTimer < notiTime) return;
    notiTimer = 0;
    SoundMgr::Instance()->PlaySoundTips();
    if (noti.running()) return;
    noti = tween(right->child("Text"), 0.5).colorTo({1, 0.2f, 0.2f}).ease(Ease::Linear).yoyo(-1);
  }
  void CancelNoti() {
    startNoti = false;
    noti.stop();
    if (right) right->child("Text").get<Text>().color = numberColor;
  }

  // ---- shooting ----

  void update() override {
    RoundGame::update();
    if (startNoti) WaitForNoti();
    if (!isDrifting || IsListening()) return;
    constexpr float keys = -560, fading = 70;  // what got past the boat is gone before it comes to them
    for (Node* torpedo : yulei->children()) {
      torpedo->position.x -= MoveSpeed(currentRound) * float(Time::delta);
      torpedo->alpha = std::clamp((torpedo->position.x - keys) / fading, 0.f, 1.f);
    }
  }

  void GameUpdate() override {
    if (steering->Fired()) Attack();
    if (isFlying) FlyBullet();
    for (Node* torpedo : yulei->children()) {
      if (!IsPlaying() || !IsArmed(*torpedo)) continue;
      const Vec way = torpedo->position - boat().position;
      if (std::abs(way.x) < boatReach && std::abs(way.y) < headRadius) Ram(*torpedo);
      else if (torpedo->position.x < leftEdge) Decide(false);
    }
    if (std::ranges::none_of(yulei->children(), [](Node* torpedo) { return head(*torpedo).active(); })) Decide(false);
  }
  static bool IsArmed(Node& torpedo) { return head(torpedo).active() && head(torpedo).position == Vec(); }

  void OnClick(int lane) {
    if (!IsControl()) return;
    Acted();
    if (lane == player->lane()) Attack();
    else if (player->enabled()) player->Move(lane - player->lane());
  }

  void Attack() {
    notiTimer = 0;
    const bool isMove = boat().position.y != player->places[size_t(player->lane())];
    if (isMove || !std::exchange(isCanAttack, false)) return;
    player->setEnabled(movesWhileFiring);
    Say("T23L4Attack");
    boat().anim().playThenLoop("gongjiA", "daiji");
    after(0.2, [this, muzzle = boat().position + Vec{100, 0}] {
      isFlying = IsPlaying();
      if (isFlying) Battle::launch(*bullet, muzzle);
    });
  }

  void FlyBullet() {
    const float from = bullet->position.x, edge = node().size.x / 2 - headRadius;
    const float drifted = (from - boat().position.x) / bulletSpeed * MoveSpeed(currentRound);
    bullet->position.x += bulletSpeed * float(Time::delta);
    for (Node* torpedo : yulei->children()) {
      const Vec at = torpedo->position;
      if (!IsArmed(*torpedo) || at.y != bullet->position.y || at.x + drifted > edge)
        continue;  // it was not in sight yet
      if (at.x + headRadius < from || at.x - headRadius > bullet->position.x) continue;
      StopBullet();
      if (torpedo == rightTorpedo.get()) Decide(true);
      else AnswerError(torpedo);
      return;
    }
    if (bullet->position.x < edge) return;
    StopBullet();
    isCanAttack = true;
  }
  void StopBullet() {
    isFlying = false;
    bullet->setActive(false);
    player->setEnabled(true);
  }
  void StopShooting() {
    StopBullet();
    CancelNoti();
    isDrifting = false;
  }
  void Boon(Vec place, const char* sound) {
    Say(sound);
    Battle::launch(*blast, place);
    Battle::burst(*this, blast);
  }

  Routine AnswerError(Ref<Node> torpedo) {
    Count(false);
    SoundMgr::Instance()->PlaySoundError();
    co_await tween(head(*torpedo), 0.5).worldTo(boat().worldPosition()).ease(Ease::Linear);
    if (IsPlaying()) Damage(*torpedo);
    isCanAttack = true;
  }
  void Ram(Node& torpedo) {
    startNoti = false;
    Damage(torpedo);
  }
  void Damage(Node& torpedo) {
    head(torpedo).setActive(false);
    Boon(boat().position, "T23L4BoomDamage");
    boat().anim().playThenLoop("beigongji", "daiji");
    if (hearts->Lose() == 0) Decide(false);
  }

  Routine AnswerRight(bool isLast) {
    Boon(rightTorpedo->position, "T23L4Boom");
    co_await seconds(0.9);
    right->moveTo(yulei->parent());
    MoveToEnd();
    tween(right, 0.6).worldTo(questionOp->worldPosition());
    co_await seconds(0.6);
    right->setActive(false);
    right->moveTo(rightTorpedo);
    FillGap();
    Count(true);
    Verdict(true);
    co_await at(times.hide);
    const double hiding = HideQuestion();
    if (isLast) tween(boat(), hiding).xTo(leavesTo).ease(Ease::Linear);
    co_await seconds(hiding + 1);
  }

  void FillGap() {
    setText(*questionOp, rightNum);
    questionOp->anim().play("ruchang");
    Say("T23L4TiMuTanChu");
  }
  Routine ShowWhatWasRight() override {
    constexpr double lasts = 1.2;
    FillGap();
    co_await seconds(lasts);
  }

  Routine PlayerDie() {
    boat().anim().play("shibai");
    MoveToEnd();
    co_await seconds(2);
    FinalVerdict(false, 2);
    co_await seconds(2.1);
  }

  void ClearLayer() override {
    RoundGame::ClearLayer();
    if (right) right->moveTo(rightTorpedo);  // it may be on its way to the gap
  }
};

}  // namespace app
