// Saucers fire at the child's ship until its four numbers are pressed in rising or falling order, which charges its
// cannon. The lesson and the challenge bring their tables.
#pragma once
#include "app/gameshell/StepGame.h"

namespace app {

// Runs one round after another of a fight in which enemies shoot while the child presses four
// numbered plates in the asked order. PlayLayer leads each round: StartGame resets the scene,
// draws the numbers and sends the enemies, then PickNumbers gathers the presses while GameUpdate
// fires and FlyLasers moves the shots. The round is decided either by the fourth press or by
// ReduceHealth when hp reaches zero. PlayLayer then reads isPass and hp to choose the ending.
// RaidOf supplies the numbers for each round, so a subclass sets the difficulty without touching
// the flow.
class NumberedShipGame : public StepGame {
 public:
  Ref<Node> feichuan, tishi, jiguang, baozha, lasers, blasts, shengmingRoot, yanwus, stage, red;
  FIELDS(StepGame, feichuan, tishi, jiguang, baozha, lasers, blasts, shengmingRoot, yanwus, stage, red)

  void update() override {
    StepGame::update();
    if (!GetPause()) FlyLasers();
  }

 protected:
  // enemies must be 4 to 6, since it picks a row of formations, and most must be at least least +
  // 3, or four different numbers do not fit.
  struct Raid {
    int least, most;  // of the numbers
    size_t enemies;
    float maxHitTime;    // seconds between an enemy's shots, on average
    double platesAfter;  // seconds
  };
  virtual Raid RaidOf(int round) const = 0;

  NumberedShipGame() {
    resultType = ChuangGuan;
    showsHow = false;  // the hand's way would be taken for the order
    choices.keepsOrder = true;
  }

 private:
  // untilShot counts down in seconds and is drawn anew after each shot.
  struct Gunner {
    Ref<Node> diji;
    float untilShot;
  };
  // At 2 points a hit, the ship bears 49 hits and falls at the fiftieth.
  static constexpr int plates = 4, fleet = 6, fullHealth = 100, damage = 2, healthACell = 5;
  // One row each for 4, 5 and 6 enemies. Shots fly level, so a place's height decides whether its
  // gunner can hit: in the first row 75 and -46 lie within shieldHeight, 192 and -207 do not.
  static inline const std::vector<Vec> formations[] = {
      {{290, 192}, {475, 75}, {281, -46}, {394, -207}},
      {{346, 247}, {440, 87}, {281, -17}, {443, -124}, {201, -223}},
      {{347, 271}, {446, 142}, {281, 86}, {449, -51}, {249, -102}, {371, -217}}};

  Raid raid = {};
  int hp = fullHealth;
  // Gates the damage, not the shots: gunners may fire before it is set, and those hits only burst.
  bool startFire = false;
  Nodes currentDijis;
  std::vector<Gunner> startHitMap;
  // Both are in order of pressing, so a plain comparison judges the answer.
  std::vector<int> rightAnswerList, rightChoicedList;

  Routine PlayLayer(int round) override {
    co_await StartGame(round);
    startFire = true;
    co_await UntilDecided(PickNumbers());
    // Shots still in the air must not lower hp now, because the branches below use it to tell a
    // wrong order from a lost ship.
    startFire = false;
    if (isPass) co_await OnAnswerCorrect();
    else if (hp > 0) co_await OnAnswerError();
    else co_await Destruction();
  }

  // ---- setting out ----

  Routine StartGame(int round) {
    // Must come first: DrawNumbers and SendEnemies both read raid.
    raid = RaidOf(round);
    ClearSky();
    Show("飞碟来啦，准备好！");
    for (const double time : {1.0, 1.3, 1.6, 1.9}) after(time, [this] { Say("T27L4Jiguang"); });
    Say("T27L4PlaneFly");
    Say("T27L4PlaneFly2");
    tishi->setActive(true);
    co_await tishi->anim().play("tishi");
    tishi->setActive(false);
    DrawNumbers();
    SendEnemies();
    Say("T27L4HuojianFei");
    // Not awaited, so platesAfter counts from the moment the ship sets off.
    tween(feichuan, 2).xTo(0);
    co_await seconds(raid.platesAfter);
    node("plates").setActive(true);
  }

  void ClearSky() {
    startFire = false;
    isGameStart = true;
    hp = fullHealth;
    startHitMap.clear();
    lasers->destroyChildren();
    blasts->destroyChildren();
    // FadeAway left the stage invisible after a lost round.
    stage->alpha = 1;
    red->alpha = 0;
    feichuan->position.x = -800;
    for (const char* name : {"yanwus", "shengmingRoot", "plates", "cannon", "order"}) node(name).setActive(false);
    HideAll("diji", fleet);
  }

  void DrawNumbers() {
    const bool rises = Random::between(1, 2) == 1;
    rightAnswerList.clear();
    rightChoicedList.clear();
    // Each draw leaves room for those that follow. With 1 to 10 the first is at most 7; if it is
    // 5, the second lies between 6 and 8. The numbers therefore always differ, and PickNumbers and
    // ShowWhatWasRight rely on that to know a plate by its number.
    for (int least = raid.least, following = plates - 1; following >= 0; --following) {
      rightAnswerList.push_back(Random::between(least, raid.most - following));
      least = rightAnswerList.back() + 1;
    }
    if (!rises) std::ranges::reverse(rightAnswerList);
    node("order").showOnly(rises ? 0 : 1);
    node("order").setActive(true);
    // A copy is mixed, so that rightAnswerList keeps the order to press.
    std::vector<int> shown = rightAnswerList;
    SwapFirst(plates, shown);
    for (int i = 0; i < plates; ++i) {
      Node& plate = Numbered("shuzi", i + 1);
      Text& number = plate.child("number").get<Text>();
      number.text = std::to_string(shown[size_t(i)]);
      number.size = raid.least > 100 ? 50 : 60;
      plate.child("kuangYixuan").setActive(false);
    }
    SetChoices(node("plates"));
    if (rises) Ask("从小到大，先按最小的！", "PrimaryIntroduceT27L4_3");
    else Ask("从大到小，先按最大的！", "PrimaryIntroduceT27L4_2");
  }

  void SendEnemies() {
    currentDijis = childrenOf(node("dijis"));
    while (currentDijis.size() > raid.enemies) std::erase(currentDijis, Ref<Node>(Random::pick(currentDijis)));
    // Not awaited, so the flights overlap, each starting half a second after the one before.
    for (size_t i = 0; i < raid.enemies; ++i) FlyIn(currentDijis[i], formations[raid.enemies - 4][i], 0.5 * double(i));
  }

  Routine FlyIn(Ref<Node> diji, Vec place, double delay) {
    diji->position = place + Vec{720, 0};
    diji->setActive(true);
    co_await tween(diji, 2).delay(delay).moveTo(place);
    co_await seconds(Random::real(0, 1));
    // Joins the gunners only once in place, so none shoots while flying in. A negative wait means
    // a shot at the next update.
    startHitMap.push_back({diji, Random::real(-0.5f, 0.5f)});
  }

  // ---- the fight ----

  Routine PickNumbers() {
    while (rightChoicedList.size() < plates) {
      co_await Pick();
      const int number = std::stoi(chosen->child("number").get<Text>().text);
      // A second press on the same plate is ignored, neither counted nor taken back.
      if (std::ranges::count(rightChoicedList, number)) continue;
      rightChoicedList.push_back(number);
      chosen->child("kuangYixuan").setActive(true);
    }
    // Judged only after four different plates: if 3, 5, 8, 9 is right, pressing 5 first does not
    // yet end the round.
    Decide(rightChoicedList == rightAnswerList);
  }

  void GameUpdate() override {
    const float spread = currentRound == 3 ? 0.4f : 0.5f;
    for (Gunner& gunner : startHitMap) {
      gunner.untilShot -= float(Time::delta);
      if (gunner.untilShot >= 0) continue;
      // With maxHitTime 2 the wait is 1.5 to 2.5 seconds, in round 3 only 1.6 to 2.4.
      gunner.untilShot = raid.maxHitTime + Random::real(-spread, spread);
      jiguang->clone(lasers).position = gunner.diji->position + Vec{-60, 0};
      SoundMgr::Instance()->PlayClip("T27L4Jiguang", false, 0.5f);
    }
  }

  // The shield bends round the ship's nose; what flies above or below it passes behind the ship.
  void FlyLasers() {
    constexpr float speed = 1200, goneAt = -1000, shieldMiddle = -150, shieldDepth = 110, shieldHeight = 80;
    for (Node* laser : lasers->children()) {
      if (laser->ended()) continue;
      laser->position.x -= speed * float(Time::delta);
      const Vec from = laser->position - Vec{shieldMiddle + feichuan->position.x, 0};
      // Inside an ellipse that moves with the ship. With the ship at 0, a laser at (-100, 40) is
      // 50 / 110 and 40 / 80 from the middle, about 0.68, and hits.
      const bool hits = lengthOf({from.x / shieldDepth, from.y / shieldHeight}) < 1;
      if (hits) ReduceHealth(laser->position);
      if (hits || laser->position.x < goneAt) laser->destroy();
    }
  }

  void ReduceHealth(Vec place) {
    Explode(place, 0.6f);
    SoundMgr::Instance()->PlayClip("T27L4Baozha", false, 0.3f);
    if (!startFire) return;
    hp = std::max(0, hp - damage);
    shengmingRoot->setActive(true);
    int cell = 0;
    for (Node* segment : shengmingRoot->child("ming").children()) {
      // Whole cells only: the first hit leaves 98, which lights 19 cells, and at 4 points none is
      // lit though the ship still flies.
      segment->setActive(++cell <= hp / healthACell);
      if (cell == hp / healthACell) segment->anim().play("Splash");
    }
    if (hp == 0) Decide(false);
  }

  void Explode(Vec place, float scale) {
    const Ref<Node> blast = baozha->clone(blasts);
    blast->position = place;
    blast->scale = {scale, scale, 1};
    blast->anim().play("animation").then([blast] { blast->destroy(); });
  }

  // The numbers light up in the order that was asked for, before smoke and banner cover them.
  Routine ShowWhatWasRight() override {
    const std::vector<Ref<Node>> all = childrenOf(node("plates"));
    // The child's own marks go first, so that only the right order lights up.
    for (const Ref<Node>& plate : all) plate->child("kuangYixuan").setActive(false);
    for (const int number : rightAnswerList) {
      co_await seconds(0.5);
      for (const Ref<Node>& plate : all) {
        if (plate->child("number").get<Text>().text != std::to_string(number)) continue;
        plate->child("kuangYixuan").setActive(true);
        tween(plate, 0.2).scaleTo(1.15f).yoyo(2);
      }
    }
    co_await seconds(0.7);
  }

  // ---- its end ----

  Routine OnAnswerCorrect() {
    isGameStart = false;
    CountRight();
    EndQuestion();
    Burst(node("huidazhengque_texiao"), node("plates"));
    co_await at(0.5);
    Say("T27L4NengliangpaoFashe");
    node("cannon").setActive(true);
    co_await at(1.3);
    // Needs currentDijis as SendEnemies left it: only the enemies of this round burst.
    for (const Ref<Node>& diji : currentDijis) Explode(diji->position, 1.5f);
    HideAll("diji", fleet);
    for (const double time : {0.0, 0.1, 0.2, 0.3}) after(time, [this] { Say("T27L4B"); });
    node("cannon").setActive(false);
    co_await at(2.7);
    Say("T20L5PassLevel");
    ShowMark(true);
    ShowRounds(currentRound);
    if (isChallenge() ? currentRound < 10 : RoundFollows()) {
      shengmingRoot->setActive(false);
      tween(feichuan, 1).xTo(-577).ease(Ease::InQuad);
    }
    co_await at(4.7);
  }

  Routine OnAnswerError() {
    after(1.5, [this] { isGameStart = false; });  // so long its time goes on
    CountWrong();
    SoundMgr::Instance()->PlayEffectError();
    feichuan->anim().play("huidacuowu");
    co_await ShowWhatWasRight();
    Say("T20L5FailLevel");
    GoUpInSmoke();
    co_await FadeAway();
  }

  Routine Destruction() {
    CountMiss();  // beside the lost round
    isGameStart = false;
    CountWrong();
    tween(red, 0.5).fadeTo(0.5f).yoyo(4);
    SoundMgr::Instance()->PlayError();
    co_await ShowWhatWasRight();
    GoUpInSmoke();
    co_await FadeAway();
  }

  void GoUpInSmoke() {
    yanwus->setActive(true);
    ShowMark(false);
  }

  Routine FadeAway() {
    co_await seconds(IsPk() ? 2 : 1);
    shengmingRoot->setActive(false);
    tween(stage, 1).fadeTo(0);
    // The fade was not awaited. These two seconds outlast it, whereas under IsPk() the round
    // returns while it still runs.
    if (!IsPk()) co_await seconds(2);
  }
};

}  // namespace app
