/*
 * Plays the falling game by steering and tests its steps, items and lives. The player looks at the
 * screen every few hundredths of a second, turns the steps into ledges, chooses an x to run to and
 * holds the matching key. The tests use Tower, which opens the game and can put a chosen step or
 * item at the figure, so that they need not wait for chance. They then compare lives, height and
 * places after short runs.
 */
#include "app/games/units604-605/Cells_test.h"
#include "app/games/units604-605/JumperView.h"

namespace app {
namespace {

// A step as the player sees it: the middle of its upper edge, half its width, and whether landing
// there costs a life.
struct Ledge {
  Vec top;
  float half;
  bool hurts;
};
std::vector<Ledge> ledgesIn(Child& child) {
  const std::vector<Ref<Node>> enemies = child.node("RecycleGoPool").get<RecycleGoPool>().GetShowGos("PropEnemyT604L4");
  std::vector<Ledge> ledges;
  for (Node* floor : child.node("MoveGos").children())
    for (const Ref<Node>& step : Child::shown(floor->child("CreateItems"))) {
      const Ref<Node> blocks = step->find("Step");
      // A step without a Step child counts as three blocks, 90 units to each side; one whose
      // blocks are all hidden is left out below.
      const size_t length = blocks ? Child::shown(*blocks).size() : 3;
      const bool hurts = step->name().starts_with("AttackStep") ||
                         std::ranges::any_of(enemies, [&](const Ref<Node>& one) { return one->isIn(*step); });
      if (length > 0) ledges.push_back({Child::placeOf(*step) + Vec{0, 16}, 30 * float(length), hurts});
    }
  return ledges;
}

float aimOf(Child& child, Vec feet) {  // the x to run to
  constexpr float wall = 375, low = -60;
  std::optional<Ledge> under, next;
  const auto cost = [=](const Ledge& ledge) {
    // Distance aside and depth add up, and harm costs 300 more. A harmless ledge 200 aside and 100
    // down costs 300 and so beats a hurting one straight below at 400.
    return std::abs(ledge.top.x - feet.x) + (feet.y - ledge.top.y) + (ledge.hurts ? 300 : 0);
  };
  for (const Ledge& ledge : ledgesIn(child)) {
    const float above = feet.y - ledge.top.y;
    // The ledge underfoot may lie slightly above the feet or up to 45 below, and counts until the
    // figure is 22 past its edge.
    if (above > -10 && above < 45 && std::abs(feet.x - ledge.top.x) < ledge.half + 22) under = ledge;
    else if (above > 0 && (!next || cost(ledge) < cost(*next))) next = ledge;
  }
  if (!under) return next ? next->top.x : feet.x;
  // With nowhere to go, or when already low on the screen, it waits in the middle of the ledge and
  // lets the tower carry it up.
  if (!next || feet.y < low) return under->top.x;
  // It aims 45 past the edge nearer to the next ledge, unless that is beyond the wall. From x 250
  // with half 90, going right would give 385, over 375, so it leaves on the left at 115.
  const float off = (under->half + 45) * (next->top.x < under->top.x ? -1 : 1);
  return std::abs(under->top.x + off) < wall ? under->top.x + off : under->top.x - off;
}

class Thumb {  // holds one of the two keys
 public:
  explicit Thumb(Child& child) : child(child) {}
  // Lets go when the player's turn ends, as the key would otherwise stay down.
  ~Thumb() { Hold(0); }
  void Hold(int way) {
    if (way == held) return;
    // The old key is released while held still names it; the new one goes down after the change.
    Send(false);
    held = way;
    Send(true);
  }

 private:
  void Send(bool down) {
    if (held == 0) return;
    if (child.byRemote) Input::key(held < 0 ? Key::Left : Key::Right, down);
    else Input::finger(0, down, Child::placeOf(child.node(held < 0 ? "Left" : "Right")));
  }
  Child& child;
  int held = 0;
};

}  // namespace

PLAYER(T604L4) {
  child.waitUntil([&] { return child.node("Player").running(); });
  child.wait(0.1);
  if (child.node("Tips").active()) child.steer(Key::Left);
  if (!child.rightly()) return;
  child.beforeInput();
  Thumb thumb(child);
  // At most 150 looks of 0.03 seconds, about 4.5 seconds, and it stops early when the tips come
  // back.
  for (int look = 0; look < 150 && !child.node("Tips").active(); ++look) {
    const Vec feet = Child::placeOf(child.node("Player"));
    // While HunLuan shows, the keys work the other way round, so the wish is reversed to match.
    const float way = (aimOf(child, feet) - feet.x) * (child.node("UI/HunLuan").active() ? -1 : 1);
    thumb.Hold(std::abs(way) < 12 ? 0 : way < 0 ? -1 : 1);
    child.wait(0.03);
  }
}

namespace {

struct Tower : IndiePlay {
  Tower() : IndiePlay("T604L4") {
    for (PropSpawn* spawn : propSpawns()) spawn->createFloor = -1;
    waitFor("Tips");
    run(0.5);
  }
  int lives() const { return game->node("UI/HP").get<HPT604L4>().GetHP(); }
  float height() const { return game->node("MoveGos").position.y; }
  Node& figure() const { return game->node("Player"); }

  MapStepT604L4& stepUnder() const {
    return *game->node("Floor1").get<MapFloorT604L4>().GetCenterStep(game->node("Map"));
  }
  void give(const std::string& item) {
    MapStepT604L4& step = stepUnder();
    step.enemyOrPropGo = game->node("RecycleGoPool").get<RecycleGoPool>().GetGo(item, step.node());
    step.enemyOrPropGo->get<PropBaseT604L4>().Init(step);
    step.enemyOrPropGo->setWorldPosition(figure().worldPosition());
    run(0.35);
  }
  Ref<Node> dropOnto(FloorStepType type) {
    Node& step = game->node("Floor1").get<MapFloorT604L4>().ChangeStep(stepUnder(), type)->node();
    // The figure starts 50 above the step's middle, whose upper edge is at 16, so it has to fall
    // onto the step.
    figure().setWorldPosition(step.frame().out({0, 50}));
    return step;
  }
  // Returns the signed way along x during a short press, so a reversed key shows as a negative
  // number.
  float ran(Key key) {
    const float before = figure().position.x;
    child.byRemote = true;
    child.hold(key, 0.06);
    run(0.06);
    return figure().position.x - before;
  }
};

TEST(T604L4, WaitsForAKeyAndAFallCostsOneLifeUntilTheLast) {
  Tower tower;
  tower.run(2);
  EXPECT_EQ(tower.height(), 0);
  for (int lives = 9; lives >= 0; --lives) {
    tower.figure().position.y = -450;
    tower.run(0.5);
    ASSERT_EQ(tower.lives(), lives);
    ASSERT_EQ(Input::shows(tower.figure()), lives > 0);
  }
  ASSERT_EQ(tower.records.size(), 1u);
  EXPECT_EQ(std::tuple(tower.records[0].floor, tower.records[0].resultLevel), std::tuple(1, 0));
}

TEST(T604L4, WhoSteersOnAsTheFigureFallsLooksFirst) {
  Tower tower;
  tower.press(Key::Left);
  tower.figure().position.y = -450;
  // The press that comes 0.1 seconds after the fall must not set the tower moving; the one a
  // second later must.
  tower.run(0.1);
  const float fellAt = tower.height();
  tower.press(Key::Left);
  tower.run(1);
  EXPECT_EQ(tower.height(), fellAt);
  tower.press(Key::Left);
  tower.run(0.2);
  EXPECT_GT(tower.height(), fellAt);
}

TEST(T604L4, StepsHurtBounceCarryAndVanish) {
  using enum FloorStepType;
  for (const FloorStepType type : {ConveyerStep, MoveStep, SpringStep, AttackStep, DisappearStep}) {
    SCOPED_TRACE(nameOf(type));
    Tower tower;
    tower.press(Key::Left);
    const Ref<Node> step = tower.dropOnto(type);
    // Measured from the middle of the step's upper edge, so a figure at rest there is near zero in
    // both directions.
    const auto onStep = [&] { return Player::placeOf(tower.figure()) - Player::placeOf(*step) - Vec{0, 16}; };
    ASSERT_TRUE(tower.until(1, [&] { return onStep().y < 2; }));
    // The checks fall about 0.16, 0.36 and 0.81 seconds after landing: first a bounce or a
    // sideways shift, then that no step has yet given way, last that the vanishing one has let the
    // figure drop.
    tower.run(0.16);
    EXPECT_EQ(onStep().y > 1.5f, type == SpringStep || type == AttackStep) << onStep().y;
    EXPECT_EQ(std::abs(onStep().x) > 15, type == ConveyerStep || type == MoveStep) << onStep().x;
    tower.run(0.2);
    EXPECT_GT(onStep().y, -5);
    tower.run(0.45);
    EXPECT_EQ(tower.lives(), type == AttackStep ? 9 : 10);
    EXPECT_TRUE(type != DisappearStep || onStep().y < -20);
  }
}

TEST(T604L4, ItemsConfuseSlowDownHurtAndHeal) {
  Tower tower;
  tower.press(Key::Left);
  const float usual = tower.ran(Key::Right);
  tower.give("PropHunLuanT604L4");
  // If Right usually moves the figure by 10, it must now go more than 5 to the left.
  EXPECT_LT(tower.ran(Key::Right), -usual / 2);
  tower.give("PropShiZhongT604L4");
  tower.give("PropJianSuT604L4");
  tower.give("PropJiFenT604L4");
  EXPECT_GE(numberOn(tower.game->node("Score/Value")), 5);
  tower.give("PropEnemyT604L4");
  EXPECT_EQ(tower.lives(), 9);
  tower.give("PropHpT604L4");
  EXPECT_EQ(tower.lives(), 10);
  tower.run(0.5);
  const float before = tower.height();
  tower.run(0.5);
  // At 0.6 * 72, or 43.2 units a second, half a second lifts the tower by 21.6.
  EXPECT_NEAR(tower.height() - before, 0.6 * 72 / 2, 1);

  tower.figure().position.y = -450;  // a fall ends the clock, and nothing else
  tower.run(0.3);
  EXPECT_TRUE(tower.see("左右反了") && tower.see("走不快了") && !tower.see("塔变慢了"));
  tower.run(13.5);
  EXPECT_FALSE(tower.see("左右反了") || tower.see("走不快了"));
}

TEST(T604L4, APlayerGetsPastTheTenthFloorAndQuittingTellsIt) {
  Tower tower;
  ASSERT_TRUE(tower.playFor(120, true, [&] { return numberOn(tower.game->node("Floor/Value")) > 10; }));
  EXPECT_FALSE(tower.game->OnGameQuit());
  const IndieScoreInfo& record = tower.records.at(0);
  EXPECT_EQ(std::tuple(record.floor, record.resultLevel, record.showReport), std::tuple(11, 1, false));
  // The speed grows by 0.12 with every 20 floors: 460 floors make 23 steps, 1.2 + 2.76 = 3.96. At
  // 480 the sum would be 4.08, and the limit of 4 holds.
  for (const auto& [floor, speed] : {std::pair(19, 1.2f), {20, 1.32f}, {460, 3.96f}, {480, 4.f}})
    EXPECT_NEAR(MapT604L4::MaxSpeedAt(floor), speed, 1e-4);
}

}  // namespace
}  // namespace app
