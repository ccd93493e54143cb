// Planes, trains and cars are each worth so much power. Which of three reactors holds the most?
#include "app/gameshell/StepGame.h"

namespace app {

struct GamePrimaryT26L3 : StepGame {
  struct Load {  // or what one of each is worth
    int planes, trains, cars;
    int count() const { return planes + trains + cars; }
    // One plane, one train and two cars in round 1 make 1 * 4 + 1 * 2 + 2 * 1 = 8.
    int Total(Load each) const { return planes * each.planes + trains * each.trains + cars * each.cars; }
  };
  static constexpr Load values[] = {{4, 2, 1}, {6, 2, 1}, {7, 3, 1}};
  static constexpr int fewest = 3;
  // One row each for three, four and five vehicles, from the lowest up. The places left over in
  // the shorter rows are 0 and are not read.
  static constexpr float heights[3][5] = {{76, 175, 276}, {-2, 100, 201, 292}, {-13, 65, 142, 220, 299}};
  static constexpr float scales[3] = {1, 0.9f, 0.7f};
  static constexpr Vec fanyingduiPositions[] = {{-349, -59}, {0, -59}, {347, -59}};
  static constexpr const char* reactorNames[2][3] = {{"hong", "lan", "zi"}, {"cheng", "lv", "lan2"}};

  Ref<Node> feiji1, huoche1, xiaoqiche1, tiban, huidazhengqueTexiao;
  FIELDS(StepGame, feiji1, huoche1, xiaoqiche1, tiban, huidazhengqueTexiao)

  Nodes reactors;
  std::vector<Tween> tweens;

  GamePrimaryT26L3() { tipMaxTime = 20; }

  // The choices are the "area" nodes; the vehicles lie beside them in "load", so the way leads
  // over the common parent.
  static Nodes VehiclesOf(Ref<Node> area) { return childrenOf(area->parent()->child("load")); }
  static void PlayAll(Ref<Node> area, const char* clip, Playing how = Once, double speed = 1) {
    for (const Ref<Node>& vehicle : VehiclesOf(area)) vehicle->anim().play(clip, how).speed(speed);
  }

  // Gives three to five vehicles. One plane and one train leave 0 to 3 cars, raised to at least 1;
  // no plane and four trains leave 0 or 1, and the negative lower bound has no effect.
  static Load DrawLoad() {
    Load load = {Random::between(0, 1), 0, 0};
    load.trains = Random::between(0, load.planes > 0 ? 1 : 4);
    const int larger = load.count();
    load.cars = std::max(Random::between(0, 5 - larger), fewest - larger);
    return load;
  }

  Routine PlayLayer(int round) override {
    co_await SetUp(round);
    while (true) {
      co_await Pick();
      if (chosen == right) break;
      PlayAll(chosen, "huidacuowu");
      chosen->parent()->child("total").setActive(true);  // and stays, to compare the others with it
      co_await Wrong(0.8);
      // The clip of the miss played once, so the vehicles are set spinning again before the next
      // choice.
      PlayAll(chosen, "xuanzhuan", Loop);
    }
    for (const Ref<Node>& area : reactors) area->parent()->child("total").setActive(true);
    PlayAll(right, "xuanzhuan", Loop, 3);
    Say("T26L3ZhengqueLizi");
    Burst(*huidazhengqueTexiao, *right);
    co_await seconds(1);
    if (round < 3) {
      Say("T26L3TimukuangYidong");
      tween(tiban, 1).yTo(-608);
    }
    co_await Won(0, 1.5, 1);
    if (RoundFollows()) DoGameFadeOut();
    // The fade-out runs alongside and takes 1 s for the vehicles and 1 s for the reactors, so 2.5
    // s cover it before the next round.
    co_await seconds(round < 3 ? 2.5 : 1);
  }

  Routine SetUp(int round) {
    ShowNumbered("ti", round);
    tiban->position.y = -575;
    tween(tiban, 1).yTo(-282);
    if (round == 1) Say("T26L3TimukuangYidong");
    Say("T26L3FanyingduiChuxian");
    PlaceReactors(round);
    AskTask();
    co_await seconds(0.3);
    ShowBeams(true);
    co_await at(1);
    FillReactors(values[round - 1]);
    if (round == 1) Say("T26L3JiaotongGongjuChuxian");
    co_await at(1.5);
  }

  void PlaceReactors(int round) {
    // Round 3 uses other reactors, so those of the round before are hidden while the list still
    // holds them.
    for (const Ref<Node>& area : reactors) area->parent()->setActive(false);
    reactors.clear();
    for (const char* name : reactorNames[round == 3]) {
      Node& reactor = node(name);
      // The list grows by one with each reactor, so its size picks the place from left to right.
      // Setting it also brings back reactors that sank at the end of a round.
      reactor.position = fanyingduiPositions[reactors.size()];
      reactor.child("total").setActive(false);
      reactor.setActive(true);
      reactor.anim().play("ruchang");
      reactors.push_back(reactor.child("area"));
    }
    SetChoices(reactors);
  }
  void ShowBeams(bool on) {
    for (int i = 1; i <= 3; ++i) Numbered("guang", i).setActive(on);
  }

  // A total already in the set is refused and the load drawn again, so there is exactly one best
  // reactor.
  void FillReactors(Load each) {
    std::set<int> totals;
    for (const Ref<Node>& area : reactors) {
      Load load = DrawLoad();
      while (!totals.insert(load.Total(each)).second) load = DrawLoad();
      // The set is sorted and its last entry is the highest total so far. With 8, 5 and 11 `right`
      // is the first reactor, stays so, and then becomes the third.
      if (load.Total(each) == *totals.rbegin()) right = area;
      setText(area->parent()->child("total/Text"), load.Total(each));
      InitObjs(*area->parent(), load);
    }
  }

  void InitObjs(Node& reactor, Load load) {
    const int row = load.count() - fewest;
    for (int i = 0; i < load.count(); ++i) {
      // Planes come lowest, then trains, then cars: with one plane, one train and two cars, index
      // 0 is the plane, 1 the train, 2 and 3 the cars.
      const Ref<Node> kind = i < load.planes ? feiji1 : i < load.planes + load.trains ? huoche1 : xiaoqiche1;
      Node& vehicle = kind->clone(reactor.child("load"));
      // The heights are meant for the whole scene, so the reactor's own is taken off: 76 - (-59) =
      // 135.
      vehicle.position = {0, heights[row][i] - reactor.position.y};
      vehicle.scale = {scales[row], scales[row], 1};
      vehicle.anim().playThenLoop("ruchang", "xuanzhuan");
    }
  }

  // As long as the vehicles still pulse from an earlier tip, no second set of tweens is put on
  // them.
  void DoTipContent() override {
    if (!tweens.empty() && tweens.front().running()) return;
    tweens.clear();
    for (const Ref<Node>& vehicle : VehiclesOf(right)) tweens.push_back(tween(vehicle, 0.25).scaleTo(1.1f).yoyo(-1));
  }

  Routine DoGameFadeOut() {
    ShowBeams(false);
    for (const Ref<Node>& area : reactors) PlayAll(area, "xiaoshi");
    co_await seconds(1);
    Say("T26L3FanyingduiTuichang");
    for (const Ref<Node>& area : reactors) {
      // The second of waiting lets the vehicles play their vanishing clip before they are
      // destroyed. The next round then fills empty loads.
      area->parent()->child("load").destroyChildren();
      tween(area->parent(), 1).yTo(-608);
    }
  }
};
COMPONENT(GamePrimaryT26L3)

}  // namespace app
