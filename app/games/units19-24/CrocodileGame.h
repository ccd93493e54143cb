// Six crocodiles with numbers march on three friends. The child picks the one whose number a sum lacks, and the friend
// in its lane attacks it. Three right picks win a round; a bite loses it.
#pragma once
#include <array>
#include <map>

#include "app/core/SoundMgr.h"
#include "app/games/common/Battle.h"
#include "app/gameshell/RoundGame.h"
#include "engine/lists.h"

namespace app {

class CrocodileGame : public RoundGame {
 public:
  Ref<Node> tiban, timu, eyus, heroes, yunyun_shandian_spine, zidan, xiaoxing_gongji_texiao;
  FIELDS(RoundGame, tiban, timu, eyus, heroes, yunyun_shandian_spine, zidan, xiaoxing_gongji_texiao)

 protected:
  static constexpr int crocodiles = 6, maxCorrectCount = 3;
  using Equation = std::array<std::string, 7>;
  // The crocodiles' numbers; the first three are asked for, in this order.
  virtual std::vector<int> DrawNumbers(int round) const = 0;
  virtual Equation EquationFor(int answer, int round) const = 0;
  virtual double MarchTime(int round) const = 0;
  virtual bool Forgives(int /*wrongInARow*/) const { return true; }
  static std::string Word(int number) { return std::to_string(number); }

  double tipTime = HUGE_VAL;  // seconds without a pick, from the question's beginning

  CrocodileGame() : RoundGame(4) {
    isGameStart = false;
    showsHow = false;
    choices.coneFrom = 45;
  }

 private:
  enum Lane { Yunyun, Xiaoxing, Guozai };
  static constexpr float enterPosx = -751, idlePosx = -526, biteLine = -400;
  static constexpr float eyuPosArr[] = {865.2f, 719, 882, 729, 891, 744};
  static constexpr float eyuTargetPosArr[] = {-908, -1055, -903, -1056, -867, -1044};
  static constexpr double comingIn = 1.5;  // seconds, until all are well on the beach
  static constexpr double biteTime = 2.2;  // longer than an attack: who finds the number at once still saves the friend
  static constexpr double swingTime = 0.6, longestPress = 0.3;
  std::vector<int> numbers;
  Nodes carriers;                   // of these
  Ref<Node> gap;                    // in the sum: the number of `right`
  std::map<Node*, double> bites;    // those that have reached a friend, and for how many seconds they have bitten
  Ref<Node> biter;                  // whose bite has lost the round
  Routine attack, leap;             // the pick's; Guozai's blow and his way home, which outlast it
  double arrived = 0, marched = 0;  // seconds
  bool isFistGame = true;

  static Lane LaneOf(const Node& eyu) { return Lane(eyu.index() / 2); }
  Node& hero(int lane) const { return heroes->nth(lane); }
  bool IsFallen(Lane lane) const { return hero(lane).anim().current() == "siwang"; }

  Routine OnStart(int round) override {
    tipsAlways = false;
    while (true) {
      co_await StartGame(round);
      co_await UntilDecided(AskQuestions(round));
      EndQuestion();
      chosen = {};
      AllPlay("daiji");
      if (isPass) break;
      ++tries;
      OnAnswerError();
      tipsAlways = true;  // who has lost the round is helped in the next try, also where hints are off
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
    for (const Ref<Node>& part : {tiban, eyus, zidan, yunyun_shandian_spine, xiaoxing_gongji_texiao})
      part->setActive(false);
    const bool walkIn = std::exchange(isFistGame, false);
    for (Node* one : heroes->children())
      Battle::enter(*this, one, {idlePosx, one->position.y}, walkIn ? enterPosx - idlePosx : 0, walkIn ? 3 : 0.01);
    if (walkIn) co_await seconds(3);
    numbers = DrawNumbers(round);
    carriers = childrenOf(*eyus);
    Random::shuffle(carriers);
    for (size_t i = 0; i < carriers.size(); ++i) {
      setText(carriers[i]->child("Text"), Word(numbers[i]));
      carriers[i]->interactable = carriers[i]->touchable = true;
      carriers[i]->child("shuzi").setActive(true);
      carriers[i]->child("shuzi").anim().reset();
    }
    biter = {};
    bites.clear();
    arrived = marched = 0;
    March();
    eyus->setActive(true);
    tiban->setActive(true);
    Say("T24L2FootPrint");
    Ask("问号是几？点那只鳄鱼！", introduction());
    Nodes targets = childrenOf(*eyus);
    std::swap(targets[0], targets[1]);  // the remote begins with the front one
    SetChoices(targets);
  }

  Routine AskQuestions(int round) {
    for (size_t index = 0; index < maxCorrectCount; ++index) {
      gap = ShowEquation(EquationFor(numbers[index], round));
      right = carriers[index];
      tipMaxTime = tipTime;
      if (index > 0) co_await seconds(longestPress);
      for (int wrongInARow = 1;; ++wrongInARow) {
        AllPlay("zou");
        co_await Choose();
        const Ref<Node> eyu = chosen;
        AllPlay("daiji");
        tipMaxTime = HUGE_VAL;
        if (eyu == right) Reveal();
        else Count(false);
        attack = Attack(eyu, false);
        co_await attack;
        if (eyu == right) break;
        if (!Forgives(wrongInARow)) co_return Decide(false);
        Defend(eyu);
        co_await leap;
        co_await seconds(LaneOf(*eyu) == Guozai ? 1 : 2);
      }
      if (index + 1 == maxCorrectCount) bites.clear();  // the round is won
      co_await KnockOut(right);
      if (index + 1 == maxCorrectCount) break;
      Count(true);
      SoundMgr::Instance()->PlaySoundCorrect();
      co_await leap;  // choosing opens only when no attack runs
    }
    Decide(true);
  }

  Ref<Node> ShowEquation(const Equation& equation) {
    for (Node* slot : timu->children()) {
      setText(*slot, equation[size_t(slot->index())]);
      slot->anim().play("ruchang");
    }
    return timu->nth(indexIn(equation, "?"));
  }

  void Reveal() {
    setText(*gap, right->child("Text").get<Text>().text);
    gap->anim().play("ruchang");
  }
  Routine ShowWhatWasRight() override {
    Reveal();
    right->child("shuzi").anim().play("hint", Loop);
    co_return;
  }

  void DoTipContent() override {
    if (tipsAlways) RoundGame::DoTipContent();
    Say("T24L2DaanTishi");
    right->child("shuzi").anim().play("hint", Loop);
  }
  void StopTipContent() override {
    RoundGame::StopTipContent();
    if (right) right->child("shuzi").anim().reset();
  }

  // ---- the march: it halts during an attack, but a bite that has begun goes on ----

  void AllPlay(const char* clip) {
    for (Node* eyu : eyus->children())
      if (eyu->interactable && !bites.contains(eyu)) eyu->anim().play(clip, Loop);
  }

  // They come ashore while the child still listens, and march once it may act.
  void update() override {
    RoundGame::update();
    if (!eyus->active() || arrived >= comingIn) return;
    arrived += Time::delta;
    March();
  }
  void GameUpdate() override {
    for (auto& [eyu, lasted] : bites) {
      lasted += Time::delta;
      if (lasted < biteTime) continue;
      biter = eyu;
      return Decide(false);
    }
    if (!canChoice) return;
    marched += Time::delta;
    const float before = right->position.x;
    March();
    Finger->position.x += right->position.x - before;  // it stays on the one at which it points
  }

  void March() {
    constexpr float fromTheSea = 0.16f, onTheBeach = 0.9f;  // of their way; a bite ends it before the goal
    const float part = fromTheSea * eased(Ease::OutQuad, float(std::min(arrived / comingIn, 1.))) +
                       onTheBeach * float(marched / MarchTime(currentRound));
    for (Node* eyu : eyus->children()) {
      if (!eyu->interactable) continue;
      const int i = eyu->index();
      eyu->position.x = std::max(biteLine, std::lerp(eyuPosArr[i], eyuTargetPosArr[i], part));
      if (eyu->position.x > biteLine || !bites.emplace(eyu, 0).second) continue;
      Say("T24L2EyuGongji");
      eyu->anim().play("gongji", Loop);
    }
  }

  void OnAnswerError() {
    static const char* const cries[] = {"T24L2YunyunSiwang", "T24L2XiaoxingSiwang", "T24L2GuozaiSiwang"};
    attack.stop();
    yunyun_shandian_spine->setActive(false);
    if (biter) Say(cries[LaneOf(*biter)]);
    for (Node* one : heroes->children())
      if (biter && (isChallenge() || one->index() == LaneOf(*biter))) one->anim().play("siwang");
    isFistGame = true;
    Count(false);
    FinalVerdict(false, 2);
  }

  // ---- attacks ----

  // Until the blow is judged. It keeps its crocodile, wherever the remote's ring goes meanwhile.
  Routine Attack(Ref<Node> eyu, bool isSweep) {
    const Lane lane = LaneOf(*eyu);
    if (lane == Yunyun) return Lightning(eyu);
    if (lane == Xiaoxing) return Shoot(eyu, isSweep ? 0 : -100);
    return Leap(eyu);
  }

  Routine Lightning(Ref<Node> eyu) {
    Say("T24L2YunyunGongji");
    hero(Yunyun).anim().playThenLoop("gongji", "daiji");
    co_await seconds(0.5);
    Node& bolt = *yunyun_shandian_spine;
    const float stretch = (eyu->position.x - bolt.position.x) / bolt.child("targetPosition").position.x;
    bolt.scale = {stretch, std::max(stretch, 0.5f), 1};
    bolt.setActive(true);
    bolt.anim().play("shandian", Loop);
    co_await seconds(1.5);
    yunyun_shandian_spine->setActive(false);
  }

  Routine Shoot(Ref<Node> eyu, float aimOffset) {
    constexpr float muzzle = -442.6f, bulletSpeed = 1188.6f / 0.5f;
    Say("T24L2XiaoxingGongji");
    hero(Xiaoxing).anim().playThenLoop("gongji", "daiji");
    co_await seconds(swingTime);
    zidan->position.x = muzzle;
    zidan->setActive(true);
    const double flight = (eyu->position.x - muzzle) / bulletSpeed;
    tween(zidan, flight).xTo(eyu->position.x + aimOffset).ease(Ease::Linear).then([this, eyu] { ShowHit(*eyu); });
  }
  void ShowHit(const Node& eyu) {
    zidan->setActive(false);
    xiaoxing_gongji_texiao->position = eyu.position + Vec{0, 50};
    xiaoxing_gongji_texiao->setActive(true);
    after(0.75, [this] { xiaoxing_gongji_texiao->setActive(false); });
  }

  Routine Leap(Ref<Node> eyu) {
    constexpr float jumpOffset = -110;
    Say("T24L2GuozaiGongjiA");
    hero(Guozai).anim().play("gongjiA");
    co_await tween(hero(Guozai), swingTime).xTo(eyu->position.x + jumpOffset).ease(Ease::InCubic);
    leap = StrikeAndReturn();
  }
  Routine StrikeAndReturn() {
    if (!IsFallen(Guozai)) {
      Say("T24L2GuozaiGongjiB");
      hero(Guozai).anim().playThenLoop("gongjiB", "daiji");
    }
    co_await seconds(swingTime - 0.2);
    co_await tween(hero(Guozai), 0.2).xTo(idlePosx);
  }

  Routine Defend(Ref<Node> eyu) {
    SoundMgr::Instance()->PlayEffectError();
    ShowMark(false);
    if (bites.contains(eyu.get())) co_return;
    Say("T24L2EyuFangyu");
    eyu->anim().play("fangyu");
    co_await seconds(0.5);
    SoundMgr::Instance()->PlaySoundError();
  }

  Routine KnockOut(Ref<Node> eyu) {
    const bool byLightning = LaneOf(*eyu) == Yunyun;
    if (!byLightning) co_await seconds(0.3);
    bites.erase(eyu.get());
    eyu->interactable = eyu->touchable = false;
    eyu->child("shuzi").setActive(false);
    eyu->anim().play(byLightning ? "beiyunyungongji" : "out");
    Say(byLightning ? "T24L2EyuBeiYunyunGongji" : "T24L2EyuBeiGongji");
  }

  Routine Sweep(Lane lane) {
    for (int i = 2 * lane; i < 2 * lane + 2; ++i) {
      if (!eyus->nth(i).interactable) continue;
      co_await Attack(eyus->nth(i), true);
      co_await KnockOut(eyus->nth(i));
      if (lane == Guozai) co_await leap;
    }
  }
};

}  // namespace app
