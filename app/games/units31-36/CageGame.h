// Animals in shuffled cages: some animals show themselves, the curtains close, the cages change places, and the child
// picks those that hold one. The lesson and the challenge bring their tables. The scene: cages.lua.
#pragma once
#include "app/core/SoundMgr.h"
#include "app/games/common/Staging.h"
#include "app/gameshell/StepGame.h"
#include "engine/lists.h"

namespace app {

// Runs rounds in which cages change places and the child's picks are checked against the cages
// drawn at the start. PlayLayer clears the last level, spawns a new one and hands it a row of the
// table, then waits for the opening and the shuffle before it offers the cages. The shuffle moves
// the cage nodes themselves, so the list of those with an animal stays right wherever they go.
// Init must come first, as the other steps read its lists and timings.
struct ChangeMoveData {
  int animalCount = 0, moveNumbers = 0;
  float rateTimes = 0, moveTimes = 0;  // seconds between two steps, and of their moves
};

class T34L2Level : public Component {
 public:
  void Init(ChangeMoveData data) {
    changeMoveData = data;
    barrelTrans = childrenOf(node());
    for (const int cage : Random::distinct(data.animalCount, 0, int(barrelTrans.size()) - 1))
      homes.push_back(barrelTrans[size_t(cage)]);
  }

  void BarrelTogetherEnter() {
    for (const Ref<Node>& cage : barrelTrans) {
      cage->scale = {};
      DoorOf(*cage).play("open");
      tween(cage, 0.5).scaleTo(0.7f).ease(Ease::Linear);
    }
  }

  Routine OpenCage() {
    co_await seconds(1);
    // The list ends with true, so the animals are still to be seen when the doors shut. Five steps
    // of 0.15 seconds after the first second end at 1.75, well before the mark at 2.4.
    for (const bool isShown : {true, false, true, false, true}) {
      for (const Ref<Node>& cage : homes) AnimalOf(*cage).setActive(isShown);
      PlayAnimals("daiji");
      co_await seconds(0.15);
    }
    co_await at(2.4);
    SoundMgr::Instance()->PlayClip("T34L2OpenCage");
    co_await at(2.6);
    for (const Ref<Node>& cage : barrelTrans) DoorOf(*cage).play("guan");
    co_await at(changeMoveData.animalCount == 2 ? 4 : 4.5);
  }

  Routine moveBarrel() {
    for (int step = 0; step < changeMoveData.moveNumbers; ++step) {
      // The pause lies between steps only: the row {1, 7, 0.3f, 0.6f} takes 7 * 0.6 + 6 * 0.3 = 6
      // seconds.
      if (step > 0) co_await seconds(changeMoveData.rateTimes);
      // Each cage drawn takes the place of the next, and the last that of the first: with 2, 5, 0,
      // 3, cage 3 goes to where 2 stood. So no place is left empty or taken twice. A draw of 6
      // needs at least six cages.
      const std::vector<int> cycle = Random::distinct(Random::between(4, 6), 0, int(barrelTrans.size()) - 1);
      for (size_t j = 0; j < cycle.size(); ++j) {
        const Vec next = barrelTrans[size_t(cycle[(j + 1) % cycle.size()])]->position;
        Move(barrelTrans[size_t(cycle[j])], next, j + 1 == cycle.size());
      }
      SoundMgr::Instance()->PlayClip("T34L2MoveCage");
      co_await seconds(changeMoveData.moveTimes);
    }
  }

  std::vector<Ref<Node>> CagesInReadingOrder() const {
    std::vector<Ref<Node>> cages = barrelTrans;
    std::ranges::sort(cages, {}, [](Ref<Node> cage) { return std::pair(-cage->position.y, cage->position.x); });
    return cages;
  }
  bool IsCorrect(Ref<Node> cage) const { return isAmong(homes, cage); }
  bool AreAllFound() const {
    return std::ranges::none_of(homes, [](Ref<Node> cage) { return cage->interactable; });
  }

  Routine PlayCorrectAni(Ref<Node> cage) {
    // This stands before the first wait because PlayLayer does not wait for this routine, yet asks
    // AreAllFound right after the call.
    cage->interactable = false;
    SoundMgr::Instance()->PlayClip("T34L2OpenCage");
    DoorOf(*cage).play("kai");
    co_await seconds(0.2);
    SoundMgr::Instance()->PlayClip("T34L2CorrectAnimal");
    PlayAnimals("huidazhengque");
    co_await seconds(1.5);
    SoundMgr::Instance()->StopClip("T34L2CorrectAnimal");
  }

  Routine PlayErrorAni(Ref<Node> cage) {
    SoundMgr::Instance()->PlayClip("T34L2OpenCage");
    co_await DoorOf(*cage).play("kai");
    SoundMgr::Instance()->PlayClip("T34L2ErrorAnimal");
    // Cages found earlier are no longer interactable and their doors have already opened, so they
    // are passed over.
    for (const Ref<Node>& other : barrelTrans)
      if (other != cage && other->interactable) DoorOf(*other).play("kai");
    PlayAnimals("huidacuowu");
  }

 private:
  static constexpr float swing = 120, inLine = 2;

  static Node& AnimalOf(Node& cage) { return cage.child("animal"); }
  static Anim& DoorOf(Node& cage) { return cage.child("door").anim(); }
  void PlayAnimals(const char* clip) {
    for (const Ref<Node>& cage : homes) AnimalOf(*cage).anim().play(clip, Loop);
  }

  // Each way has its own bend, so that two cages that meet do not hide each other.
  void Move(Ref<Node> cage, Vec to, bool isLast) {
    const Vec from = cage->position;
    const double time = changeMoveData.moveTimes, half = time / 2;
    if (std::abs(to.y - from.y) <= inLine) {
      tween(cage, time).xTo(to.x);
      // Within a row only the last cage of the cycle swings out; the others slide straight.
      if (!isLast) return;
      tween(cage, half).yTo(to.y + (from.y >= 1 ? swing : -swing));
      tween(cage, half).delay(half).yTo(to.y);
    } else if (std::abs(to.x - from.x) <= inLine) {
      tween(cage, time).yTo(to.y);
      tween(cage, half).xTo(to.x + (from.x >= 1 ? swing : -swing));
      tween(cage, half).delay(half).xTo(to.x);
    } else {
      const bool isCentral = std::abs(from.x) <= 1, isLow = from.y < 1;
      tween(cage, time).xTo(to.x);
      // Between centre and side, both directions of one diagonal get the same ease. From low
      // centre to upper side and back it is InCubic: at half time y has made 1/8 of its way, so
      // one path runs low and the other high.
      tween(cage, time).yTo(to.y).ease(isCentral == isLow ? Ease::InCubic : Ease::OutCubic);
    }
  }

  ChangeMoveData changeMoveData;
  std::vector<Ref<Node>> barrelTrans, homes;  // all cages; those that hold an animal
};

class CageGame : public StepGame {
 public:
  Ref<Node> level1Prefab, levelParent;
  std::vector<std::string> animals;
  FIELDS(StepGame, level1Prefab, levelParent, animals)

 protected:
  static constexpr ChangeMoveData firstShuffles[] = {{1, 7, 0.3f, 0.6f}, {2, 6, 0.5f, 0.8f}, {3, 5, 0.5f, 1}};
  // The index counts from 0. It is asked twice in a round, so it must give the same row both
  // times.
  virtual ChangeMoveData ShuffleOf(int index) const = 0;

  CageGame() {
    countsFeedback = false;
    isGameStart = true;
    choices.coneFrom = 30;
  }

 private:
  void CreateLevel() {
    Node& level = Staging::spawn(*level1Prefab, *levelParent);
    Random::shuffle(animals);
    size_t next = 0;
    // Every cage gets a picture, so there must be at least as many names as cages: at() throws
    // when they run out.
    for (Node* cage : level.children()) imageOf(cage->child("animal")) = animals.at(next++);
    curLevel = level.add<T34L2Level>();
    curLevel->Init(ShuffleOf(currentRound - 1));
  }

  Routine BarrleEnter() {
    Ask("看好啦，小动物在哪里！");
    curLevel->BarrelTogetherEnter();
    co_await curLevel->OpenCage();
    co_await Follow(curLevel->moveBarrel());
  }

  Routine PlayLayer(int) override {
    levelParent->destroyChildren();
    co_await seconds(0.2);
    CreateLevel();
    co_await BarrleEnter();
    Ask("小动物藏在哪个笼子里？");
    SetChoices(curLevel->CagesInReadingOrder());
    co_await seconds(ShuffleOf(currentRound - 1).rateTimes);
    do {
      // Each match overwrites the one before, so the last unfound cage in reading order remains as
      // the right one.
      for (const Ref<Node>& cage : curLevel->CagesInReadingOrder())
        if (curLevel->IsCorrect(cage) && cage->interactable) right = cage;
      co_await Choose();
      if (!curLevel->IsCorrect(chosen)) break;
      Say("SoundCurrect6");
      curLevel->PlayCorrectAni(chosen);
    } while (!curLevel->AreAllFound());
    // A wrong pick leaves the loop with at least one animal unfound, so this also tells how the
    // loop ended.
    const bool isWon = curLevel->AreAllFound();
    if (!isWon) curLevel->PlayErrorAni(chosen);
    EndQuestion();
    co_await seconds(2);
    if (isWon) PraiseAnew();
    else Lost();
    SettleBattle(isWon, isWon ? untilBattleIsWon : 1);
    co_await seconds(3);
  }

  void PraiseAnew() {
    isPass = true;
    CountRight();
    EndQuestion();
    const int praise = Random::between(1, 10);  // 5 and 6 are for a single answer
    // 4 and 7 stand in for 5 and 6, so each of them has two of the ten draws.
    Say("soundcurrect" + std::to_string(praise == 5 ? 4 : praise == 6 ? 7 : praise));
    ShowMark(true);
    ShowRounds(currentRound);
  }

  Ref<T34L2Level> curLevel;
};

}  // namespace app
