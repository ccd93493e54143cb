// Energy bars: a sum of bars is wrong, and moving or taking away one bar makes it right. A bar that is pressed flies
// into the holding frame, and from there to the place that is pressed next; a finger may also drag it wherever it
// belongs. Each solved board drives the enemy star further from the planet.
#include "app/core/SoundMgr.h"
#include "app/games/common/Battle.h"
#include "app/games/common/DraggedCopy.h"
#include "app/games/common/Staging.h"
#include "app/gameshell/StepGame.h"
#include "engine/lists.h"

namespace app {

class T36L5Level : public Component {
 public:
  // The two moves that solve it. A bar whose place is its target only has to be taken.
  std::string correctEnergyBar, correctPos, correctEnergyBarOther, correctPosOther;
  Ref<Node> answer, numbers, kuang_xiao, held;
  FIELDS(Component, correctEnergyBar, correctPos, correctEnergyBarOther, correctPosOther, answer, numbers, kuang_xiao,
         held)

  // Beside each digit of bars stands the same one as children learn to write it.
  void update() override {
    static const std::vector<std::string> shapes = {"abcdef", "bc",     "abdeg", "abcdg",   "bcfg",
                                                    "acdfg",  "acdefg", "abc",   "abcdefg", "abcdfg"};
    std::string bars[3];
    for (Node* place : answer->children())
      if (place->name() != "+" && BarOf(*place).active()) bars[place->name()[0] - '1'] += place->name()[1];
    for (size_t i = 0; i < std::size(bars); ++i) {
      std::ranges::sort(bars[i]);
      const int digit = indexIn(shapes, bars[i]);
      setText(*numbers->children()[i], digit < int(shapes.size()) ? std::to_string(digit) : "?");
    }
  }

  Routine QuestionEnter() {
    kuang_xiao->scale = {};
    SoundMgr::Instance()->PlayClip("T36L5BigTexEnter");
    tween(node(), 1).delay(0.1).yTo(0);
    co_await seconds(0.7);
    SoundMgr::Instance()->PlayClip("T36L5SmallTexEnter");
    co_await tween(kuang_xiao, 0.3).scaleTo(1).ease(Ease::InCubic);
  }

  // True: the board is solved.
  bool OnClickEnergyBar(Ref<Node> place) {
    if (BarOf(*place).active() && place != target) return Pick(place);
    if (!held->active()) return false;
    BarOutWaiteForArea(place);
    return PutInto(place);
  }

  // A finger has dragged a bar from its place or from the holding frame, and let it go there.
  bool OnDropEnergyBar(const DraggedCopy::Drop& drop) {
    const bool isHeld = drop.thing == held;
    if (drop.thing == target) return false;               // it is just being judged
    if (!isHeld && startEnergy) return Pick(drop.thing);  // one at a time
    const Ref<Node> place = EmptyPlaceAt(drop.worldPlace);
    if (isHeld) held->setActive(false);
    else startEnergy = drop.thing;
    BarOf(*startEnergy).setActive(false);
    const bool isTaken = IsSolvedByTaking();
    if (place && !isTaken) {
      BarOf(*place).setActive(true);
      return PutInto(place);
    }
    Fly(drop.worldPlace, startEnergy->rotation, *kuang_xiao, *held);
    if (isTaken) HighLightEnergy();
    return isTaken;
  }
  Ref<Node> EmptyPlaceAt(Vec worldPlace) const {  // the nearest
    constexpr float reach = 75;
    Ref<Node> nearest;
    float least = reach;
    for (const Ref<Node> place : answer->children()) {
      const float way = lengthOf(place->frame().in(worldPlace));
      if (way >= least || (BarOf(*place).active() && place != startEnergy)) continue;
      nearest = place;
      least = way;
    }
    return nearest;
  }

  bool HasBarInPlay() const { return bool(startEnergy); }
  bool IsBarInTheAir() const { return flying.running(); }

  // The bar in the frame belongs nowhere else: where one is to be taken away, that is seen at once.
  bool IsHeldInVain() const {
    const bool isToBeMoved = correctPos != correctEnergyBar;
    if (!held->active() || (isToBeMoved && !hasTried)) return false;
    return startEnergy->name() != correctEnergyBar && startEnergy->name() != correctEnergyBarOther;
  }

  void RecoverInit() {
    if (!held->active()) return;
    held->setActive(false);
    BarOf(*std::exchange(startEnergy, {})).setActive(true);
    hasTried = false;
  }

 private:
  static constexpr double flight = 1;  // seconds
  static Node& BarOf(Node& place) { return place.child("picture"); }

  bool Solves(const Node& to) const {
    const std::string& from = startEnergy->name();
    return (from == correctEnergyBar && to.name() == correctPos) ||
           (from == correctEnergyBarOther && to.name() == correctPosOther);
  }

  bool Pick(Ref<Node> place) {
    if (startEnergy) {
      SoundMgr::Instance()->PlayClip("PrimaryIntroduceT36L5_2");
      Shake(*held, 2);
      return false;
    }
    startEnergy = place;
    BarGoWaiteForArea(place);
    if (!IsSolvedByTaking()) return false;
    HighLightEnergy();
    return true;
  }
  bool IsSolvedByTaking() const { return Solves(*startEnergy); }

  bool PutInto(Ref<Node> place) {
    if (place != startEnergy) return JudgeAnswer(place);
    startEnergy = {};
    hasTried = false;
    return false;
  }
  bool JudgeAnswer(Ref<Node> place) {
    target = place;
    hasTried = true;
    const bool isRight = Solves(*place);
    if (isRight) HighLightEnergy();
    else GoBackWaitForArea();
    return isRight;
  }
  Routine GoBackWaitForArea() {
    co_await seconds(1);
    SoundMgr::Instance()->PlayEffectError();
    Shake(BarOf(*target), 1);
    co_await seconds(2);
    BarGoWaiteForArea(std::exchange(target, {}));
  }
  Routine HighLightEnergy() {
    co_await seconds(1.2);
    for (Node* place : answer->children()) place->child("highlight").setActive(BarOf(*place).active());
  }

  void Shake(Node& bar, double time) {
    Tween::stopAll(bar);
    bar.position = {};
    tween(bar, time).shake({4, 4}, int(10 * time));
  }

  void BarGoWaiteForArea(Ref<Node> place) {
    BarOf(*place).setActive(false);
    Fly(place->worldPosition(), place->rotation, *kuang_xiao, *held);
  }
  void BarOutWaiteForArea(Ref<Node> place) {
    held->setActive(false);
    Fly(kuang_xiao->worldPosition(), {}, *place, BarOf(*place));
  }
  void Fly(Vec fromWorld, Vec rotation, const Node& to, Node& shownOnArrival) {
    const auto placeOf = [this](Vec worldPlace) { return node().frame().in(worldPlace); };
    const Ref<Node> copy = Staging::spawn(*held, node(), placeOf(fromWorld)), bar = shownOnArrival;
    copy->touchable = false;
    copy->rotation = rotation;
    flying = tween(copy, flight)
                 .moveTo(placeOf(to.worldPosition()))
                 .turnTo(to.rotation)
                 .ease(Ease::Linear)
                 .then([copy, bar] {
                   copy->destroy();
                   bar->setActive(true);
                 });
  }

  Tween flying;
  Ref<Node> startEnergy, target;  // where the bar in play came from; where it lies while it is judged
  bool hasTried = false;          // it was put somewhere, in vain
};
COMPONENT(T36L5Level)

struct GamePrimaryT36L5 : StepGame {
  std::vector<Ref<Node>> level1Prefab, level2Prefab, level3Prefab;
  Ref<Node> levelParent, recover, xingqiu, siwangzhixing_spine, xingLook, zhandoudonghua;
  Ref<DraggedCopy> drags;
  FIELDS(StepGame, level1Prefab, level2Prefab, level3Prefab, levelParent, recover, xingqiu, siwangzhixing_spine,
         xingLook, zhandoudonghua, drags)

  static constexpr float TIBAN_POSY = 730;
  static constexpr Vec starPlaces[] = {{-492, -244}, {-322, -97}, {-20, 80}, {450, 540}};  // after so many boards

  static constexpr Vec belowTheBoard[] = {{}, {0, -148}, {410, -325}};  // from there, while a board would hide it

  static constexpr Vec hollowOfTheSecondDigit = {0, 66};

  Ref<T36L5Level> curLevel;
  int level = 0;  // boards built
  bool wasInVain = false, toldSo = false;

  GamePrimaryT36L5() {
    choices.coneFrom = 30;
    timesPrologue = false;
    slowestTempo = 1;
  }

  Routine Prologue() override {
    Battle::idle(*siwangzhixing_spine);
    SiWangZiXingAni();
    co_return;
  }
  void SiWangZiXingAni() {
    if (level < roundCount) tween(siwangzhixing_spine, 1).moveTo(starPlaces[level]);
    else tween(siwangzhixing_spine, 1.5).moveTo(starPlaces[level]).ease(Ease::Linear);
  }

  Routine PlayLayer(int) override {
    levelParent->destroyChildren();
    co_await seconds(0.5);
    CreateLevel();
    RecoverBtnEnter();
    AskForABar();
    isGameStart = true;
    co_await curLevel->QuestionEnter();
    co_await UntilDecided(MoveBars());
    if (isPass) co_await PlayCorrectAni();
    else co_await ClearGame();
  }

  void AskForABar() {
    if (currentRound == 1) Ask("这道题算错啦！拿走一根小棒，让它变对！", introduction(1));
    else Ask("这道题算错啦！挪一根小棒，让它变对！", "T36L5Move");
  }

  // From the hollow of a digit into the frame: a bar can be dragged out, but which one? One that was taken in vain goes
  // back.
  void AimHand() override {
    presses.clear();
    stroke.clear();
    if (curLevel->held->active()) presses = {recover->name()};
    else stroke = {InScene(*curLevel->answer, hollowOfTheSecondDigit), InScene(*curLevel->kuang_xiao)};
  }

  Routine MoveBars() {
    while (true) {
      co_await Choose();
      if (const auto drop = drags->TakeDrop()) {
        if (curLevel->OnDropEnergyBar(*drop)) break;
      } else if (chosen == recover) OnClickRecoverBtn();
      else if (curLevel->OnClickEnergyBar(chosen)) break;
      while (curLevel->IsBarInTheAir()) co_await nextFrame();  // a press meanwhile is for the place where it lands
    }
    Decide(true);
  }

  // Gives the board up for a new one. No move of the child's does that.
  void PlayErrorAni() { Decide(false); }
  OPERATIONS(StepGame, PlayErrorAni)
  Routine ClearGame() {
    --level;
    Lost();
    co_await seconds(2);
  }

  Routine PlayCorrectAni() {
    co_await seconds(2);
    WonAtOnce(7);
    SettleBattle(true, untilBattleIsWon);
    ZhanDouDongHua();
    co_await seconds(RoundFollows() ? 7.4 : 7);
  }

  void CreateLevel() {
    std::vector<Ref<Node>>& templates = currentRound == 1   ? level1Prefab
                                        : currentRound == 2 ? level2Prefab
                                                            : level3Prefab;
    curLevel = Staging::spawn(*Random::pick(templates), *levelParent, {0, TIBAN_POSY}).get<T36L5Level>();
    tween(xingLook, 0.5).moveTo(belowTheBoard[level]);
    ++level;
    Nodes things = childrenOf(*curLevel->answer);
    things.push_back(recover);
    SetChoices(things);
    for (const Ref<Node> place : curLevel->answer->children()) drags->Offer(place);
    drags->Offer(curLevel->held);
    drags->choiceAt = [this](Ref<Node> thing, Vec place) {
      const Vec dropped = drags->node().frame().out(place);
      const bool isHeld = thing == curLevel->held;
      const bool isMoved = isHeld ? bool(curLevel->EmptyPlaceAt(dropped)) : !thing->contains(dropped);
      return isMoved && thing->child("picture").active() ? thing : Ref<Node>();
    };
  }

  Routine RecoverBtnEnter() {
    recover->scale = {};
    PaleWhileIdle();
    recover->setActive(true);
    co_await seconds(1.5);
    Say("T36L5SmallTexEnter");
    tween(recover, 0.3).scaleTo(1).ease(Ease::OutCubic);
  }
  // With no bar to take back, the button must not look like the next thing to press.
  void PaleWhileIdle() { recover->alpha = curLevel->held->active() ? 1 : 0.4f; }
  void GameUpdate() override {
    PaleWhileIdle();
    const bool isInVain = curLevel->IsHeldInVain();
    if (isInVain && !wasInVain) TellDeadEnd(recover, "不是这一根，放回去吧！", "T36L5PutBack");
    toldSo |= isInVain;
    if (toldSo && !curLevel->HasBarInPlay()) {  // it is back
      toldSo = false;
      AskForABar();
    }
    wasInVain = isInVain;
  }

  void OnClickRecoverBtn() {
    tween(recover, 0.1).scaleTo(0.8f).then([this] { tween(recover, 0.1).scaleTo(1); });
    curLevel->RecoverInit();
  }

  // The planet fires three times, and the star gives way.
  Routine ZhanDouDongHua() {
    co_await seconds(1);
    recover->setActive(false);
    curLevel->node().setActive(false);
    tween(xingLook, 0.4).moveTo({});
    for (int shot = 0; shot < 3; ++shot) {
      co_await Battle::strike(*this, xingqiu, siwangzhixing_spine, zhandoudonghua);
      Say("T36L5Hit");
      siwangzhixing_spine->anim().playThenLoop("beigongji", "daiji");
      co_await seconds(0.7);
    }
    co_await seconds(0.2);
    SiWangZiXingAni();
  }
};
COMPONENT(GamePrimaryT36L5)

}  // namespace app
