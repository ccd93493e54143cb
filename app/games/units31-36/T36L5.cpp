// Energy bars: a sum of bars is wrong, and moving or taking away one bar makes it right. A bar first flies into the
// holding frame, and from there to its new place. Each solved board drives the enemy star further from the planet.
#include "app/core/SoundMgr.h"
#include "app/games/common/Battle.h"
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
      numbers->children()[i]->get<Text>().text = digit < int(shapes.size()) ? std::to_string(digit) : "?";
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
    if (place != startEnergy) return JudgeAnswer(place);
    startEnergy = {};
    return false;
  }

  void RecoverInit() {
    if (!held->active()) return;
    held->setActive(false);
    BarOf(*std::exchange(startEnergy, {})).setActive(true);
  }

 private:
  static constexpr double flight = 1;  // seconds
  static Node& BarOf(Node& place) { return place.child("bar"); }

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
    if (!Solves(*place)) return false;
    HighLightEnergy();
    return true;
  }

  bool JudgeAnswer(Ref<Node> place) {
    target = place;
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
    Fly(*place, *kuang_xiao, *held);
  }
  void BarOutWaiteForArea(Ref<Node> place) {
    held->setActive(false);
    Fly(*kuang_xiao, *place, BarOf(*place));
  }
  void Fly(const Node& from, const Node& to, Node& shownOnArrival) {
    const auto placeOf = [this](const Node& thing) { return node().frame().in(thing.worldPosition()); };
    const Ref<Node> copy = Staging::spawn(*held, node(), placeOf(from)), bar = shownOnArrival;
    copy->rotation = from.rotation;
    tween(copy, flight).moveTo(placeOf(to)).turnTo(to.rotation).ease(Ease::Linear).then([copy, bar] {
      copy->destroy();
      bar->setActive(true);
    });
  }

  Ref<Node> startEnergy, target;  // where the bar in play came from; where it lies while it is judged
};
COMPONENT(T36L5Level)

struct GamePrimaryT36L5 : StepGame {
  std::vector<Ref<Node>> level1Prefab, level2Prefab, level3Prefab;
  Ref<Node> levelParent, recover, xingqiu, siwangzhixing_spine, xingLook, zhandoudonghua;
  FIELDS(StepGame, level1Prefab, level2Prefab, level3Prefab, levelParent, recover, xingqiu, siwangzhixing_spine,
         xingLook, zhandoudonghua)

  static constexpr float TIBAN_POSY = 730;
  static constexpr Vec starPlaces[] = {{-492, -244}, {-322, -97}, {-20, 80}, {450, 540}};  // after so many boards

  static constexpr Vec belowTheBoard[] = {{}, {0, -148}, {410, -325}};  // from there, while a board would hide it

  Ref<T36L5Level> curLevel;
  int level = 0;  // boards built

  GamePrimaryT36L5() {
    choices.coneFrom = 30;
    timesPrologue = false;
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

  Routine PlayLayer(int layer) override {
    levelParent->destroyChildren();
    co_await seconds(0.5);
    CreateLevel();
    RecoverBtnEnter();
    if (layer == 1) Ask("这道题算错啦！拿走一根小棒，让它变对！", introduction(1));
    else Ask("这道题算错啦！挪一根小棒，让它变对！", "T36L5Move");
    isGameStart = true;
    co_await curLevel->QuestionEnter();
    co_await UntilDecided(MoveBars());
    if (isPass) co_await PlayCorrectAni();
    else co_await ClearGame();
  }

  void AimHand() override {  // a bar that was taken in vain must go back
    presses.clear();
    if (curLevel->held->active()) presses = {recover->name()};
  }

  Routine MoveBars() {
    while (true) {
      co_await Choose();
      if (chosen == recover) OnClickRecoverBtn();
      else if (curLevel->OnClickEnergyBar(chosen)) break;
    }
    Decide(true);
  }

  // Gives the board up for a new one. No move of the child's does that.
  void PlayErrorAni() { Decide(false); }
  OPERATIONS(StepGame, PlayErrorAni)
  Routine ClearGame() {
    --level;
    Comfort();
    co_await seconds(2);
  }

  Routine PlayCorrectAni() {
    co_await seconds(2);
    Praise();
    SettleBattle(true, untilBattleIsWon);
    ZhanDouDongHua();
    co_await seconds(RoundFollows() ? 7.4 : 7);
  }

  void CreateLevel() {
    std::vector<Ref<Node>>& templates = (currentRound - 1) == 0   ? level1Prefab
                                        : (currentRound - 1) == 1 ? level2Prefab
                                                                  : level3Prefab;
    curLevel = Staging::spawn(*Random::pick(templates), *levelParent, {0, TIBAN_POSY}).get<T36L5Level>();
    tween(xingLook, 0.5).moveTo(belowTheBoard[level]);
    ++level;
    Nodes things = childrenOf(*curLevel->answer);
    things.push_back(recover);
    SetChoices(things);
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
  void GameUpdate() override { PaleWhileIdle(); }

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
