// Six crocodiles with numbers march on three friends. The child picks the one whose number a sum lacks, and the friend
// in its lane attacks it. Three right picks win a round; a bite loses it.
#pragma once
#include <array>

#include "app/games/common/Battle.h"
#include "app/games/units19-24/StoryGame.h"

namespace app {

class CrocodileGame : public StoryGame {
 public:
  Ref<Node> tiban, timu, eyus, heroes, yunyun_shandian_spine, zidan;
  FIELDS(StoryGame, tiban, timu, eyus, heroes, yunyun_shandian_spine, zidan)

 protected:
  static constexpr int crocodiles = 6, maxCorrectCount = 3;
  using Equation = std::array<std::string, 7>;
  // The crocodiles' numbers; the first three are asked for, in this order.
  virtual std::vector<int> DrawNumbers(int round) const = 0;
  virtual Equation EquationFor(int answer, int round) const = 0;
  virtual double MarchTime(int round) const = 0;
  virtual bool Forgives(int /*wrongInARow*/) const { return true; }
  static std::string Word(int number) { return std::to_string(number); }

  CrocodileGame() { showsHow = false; }

 private:
  enum Lane { Yunyun, Xiaoxing, Guozai };
  static constexpr float enterPosx = -751, idlePosx = -526, biteLine = -400;
  static constexpr float eyuPosArr[] = {865.2f, 719, 882, 729, 891, 744};
  static constexpr float eyuTargetPosArr[] = {-908, -1055, -903, -1056, -867, -1044};
  static constexpr double biteTime = 0.8;
  std::vector<int> numbers;
  std::vector<Ref<Node>> carriers;  // of these
  Ref<Node> biter;
  double marched = 0, bitten = 0;  // seconds
  bool isFistGame = true;

  static Lane LaneOf(const Node& eyu) { return Lane(IndexOf(eyu) / 2); }
  Node& hero(int lane) const { return Nth(*heroes, lane); }

  Routine OnStart(int round) override {
    while (true) {
      co_await StartGame(round);
      co_await UntilDecided(AskQuestions(round));
      EndQuestion();
      chosen = {};
      AllPlay("daiji");
      if (isPass) break;
      OnAnswerError();
      co_await seconds(2.1);
      Wipe();
    }
    co_await seconds(1);
    Verdict(true);
    co_await seconds(1.5);
    const Routine sweeps[] = {Sweep(Yunyun), Sweep(Xiaoxing), Sweep(Guozai)};
    for (const Routine sweep : sweeps) co_await sweep;
    co_await seconds(1);
  }

  Routine StartGame(int round) {
    for (const Ref<Node>& part : {tiban, eyus, zidan, yunyun_shandian_spine}) part->setActive(false);
    const bool walkIn = std::exchange(isFistGame, false);
    for (Node* one : heroes->children())
      Battle::Enter(*this, one, {idlePosx, one->position.y}, walkIn ? enterPosx - idlePosx : 0, walkIn ? 3 : 0.01);
    if (walkIn) co_await seconds(3);
    numbers = DrawNumbers(round);
    carriers.assign(eyus->children().begin(), eyus->children().end());
    Random::shuffle(carriers);
    for (size_t i = 0; i < carriers.size(); ++i) {
      Write(*carriers[i], Word(numbers[i]));
      carriers[i]->interactable = carriers[i]->touchable = true;
      carriers[i]->child("shuzi").setActive(true);
    }
    biter = {};
    marched = 0;
    March();
    eyus->setActive(true);
    tiban->setActive(true);
    Say("T24L2FootPrint");
    Ask("问号是几？点那只鳄鱼！", introduction());
    std::vector<Ref<Node>> targets(eyus->children().begin(), eyus->children().end());
    std::swap(targets[0], targets[1]);  // the remote begins with the front one
    SetChoices(targets);
  }

  Routine AskQuestions(int round) {
    for (size_t index = 0; index < maxCorrectCount; ++index) {
      const Ref<Node> gap = ShowEquation(EquationFor(numbers[index], round));
      right = carriers[index];
      for (int wrongInARow = 1;; ++wrongInARow) {
        AllPlay("zou");
        chosen = {};
        SetCanChoice(true);
        while (!chosen) co_await nextFrame();
        const Ref<Node> eyu = chosen;
        AllPlay("daiji");
        if (eyu == right) gap->get<Text>().text = Word(numbers[index]);
        else Count(false);
        co_await Attack(eyu);
        if (eyu == right) break;
        if (!Forgives(wrongInARow)) co_return Decide(false);
        Defend(*eyu);
        co_await seconds(2);
      }
      KnockOut(*right);
      if (index + 1 == maxCorrectCount) break;
      Count(true);
      SoundMgr::Instance()->PlaySoundCorrect();
      co_await seconds(0.4);
    }
    Decide(true);
  }

  Ref<Node> ShowEquation(const Equation& equation) {
    for (Node* slot : timu->children()) {
      slot->get<Text>().text = equation[size_t(IndexOf(*slot))];
      slot->anim().play("ruchang");
    }
    return Nth(*timu, int(std::ranges::find(equation, "?") - equation.begin()));
  }

  void DoTipContent() override {
    Say("T24L2DaanTishi");
    right->child("shuzi").anim().play("hint", Loop);
  }
  void StopTipContent() override {
    StoryGame::StopTipContent();
    if (right) right->child("shuzi").anim().reset();
  }

  // ---- the march: it halts during an attack, but a bite that has begun goes on ----

  void AllPlay(const char* clip) {
    for (Node* eyu : eyus->children())
      if (eyu->interactable && eyu != biter.get()) eyu->anim().play(clip, Loop);
  }

  void GameUpdate() override {
    if (biter) bitten += Time::delta;
    if (biter && bitten >= biteTime) return Decide(false);
    if (!canChoice) return;
    marched += Time::delta;
    March();
  }

  void March() {
    const float part = eased(Ease::OutQuad, float(marched / MarchTime(currentRound)));
    for (Node* eyu : eyus->children()) {
      if (!eyu->interactable) continue;
      const int i = IndexOf(*eyu);
      eyu->position.x = std::max(biteLine, std::lerp(eyuPosArr[i], eyuTargetPosArr[i], part));
      if (biter || eyu->position.x > biteLine) continue;
      biter = eyu;
      bitten = 0;
      Say("T24L2EyuGongji");
      eyu->anim().play("gongji");
    }
  }

  void OnAnswerError() {
    static const char* const cries[] = {"T24L2YunyunSiwang", "T24L2XiaoxingSiwang", "T24L2GuozaiSiwang"};
    if (biter) Say(cries[LaneOf(*biter)]);
    for (Node* one : heroes->children())
      if (biter && (isChallenge() || IndexOf(*one) == LaneOf(*biter))) one->anim().play("siwang");
    isFistGame = true;
    Count(false);
    FinalVerdict(false, 2);
  }

  // ---- attacks ----

  Routine Attack(Ref<Node> eyu) {
    const Lane lane = LaneOf(*eyu);
    if (lane == Yunyun) {
      Say("T24L2YunyunGongji");
      co_await seconds(0.5);
      co_await Battle::Strike(*this, hero(lane), eyu, yunyun_shandian_spine, 1.5);
    } else if (lane == Xiaoxing) {
      Say("T24L2XiaoxingGongji");
      co_await Battle::Strike(*this, hero(lane), eyu, zidan);
    } else {
      co_await Leap(eyu);
    }
  }
  Routine Leap(Ref<Node> eyu) {
    constexpr float jumpOffset = -110;
    Say("T24L2GuozaiGongjiA");
    co_await tween(hero(Guozai), 0.5).xTo(eyu->position.x + jumpOffset);
    Say("T24L2GuozaiGongjiB");
    Battle::Perform(hero(Guozai), "gongjiB");
    tween(hero(Guozai), 0.3).delay(0.4).xTo(idlePosx);
    co_await seconds(0.35);
  }

  void Defend(Node& eyu) {
    Verdict(false);
    if (biter == eyu) return;
    Say("T24L2EyuFangyu");
    eyu.anim().play("fangyu");
  }
  void KnockOut(Node& eyu) {
    if (biter == eyu) biter = {};
    eyu.interactable = eyu.touchable = false;
    eyu.child("shuzi").setActive(false);
    eyu.anim().play("out");
    Say(LaneOf(eyu) == Yunyun ? "T24L2EyuBeiYunyunGongji" : "T24L2EyuBeiGongji");
  }
  Routine Sweep(Lane lane) {
    for (int i = 2 * lane; i < 2 * lane + 2; ++i) {
      if (!Nth(*eyus, i).interactable) continue;
      co_await Attack(Nth(*eyus, i));
      KnockOut(Nth(*eyus, i));
      co_await seconds(0.5);
    }
  }
};

}  // namespace app
