/*
 * Plays a diver's level on a grid and times its rules. nextStroke searches back from the goal and
 * gives one straight stroke; the T23L2 player turns its key into a held key or a pull on the
 * stick, while the last test uses the strokes as they are. The tests advance the game by frames or
 * seconds, then read positions, counters and the units left in a bar. Those that steer or cling to
 * the spikes first wait with secondsUntilOpen.
 */
#include <deque>

#include "app/games/common/Grid.h"
#include "app/games/units19-24/Stopwatch_test.h"
#include "app/gameshell/Placing.h"
#include "app/gameshell/Skill_test.h"

namespace app {

// By the shortest way to the button, the key, and out; or, to err, onto the spikes.
static SlowMove nextStroke(Child& child) {
  const Grid grid = {.columns = 26, .rows = 12, .size = 160};
  std::set<Cell> shut;
  // The exit is entered beforehand, and emplace leaves an entry that is already there, so for each
  // kind the first cell stands.
  std::map<char, Cell> seen = {{'X', {24, 5}}};
  for (Node* thing : child.node("levelScene").children()) {
    const Ref<Node> key = thing->find("yaoshi_spine"), button = thing->find("anniu");
    // A thing that is inactive, whose key is hidden or whose button lies below zero is neither
    // goal nor wall, which moves the goal on from B to K to X.
    if (!thing->active() || (key && !key->active()) || (button && button->position.y < 0)) continue;
    const char kind = thing->name()[0];
    seen.emplace(kind, grid.CellAt(thing->position));
    if (std::string_view("#GD^").find(kind) != std::string_view::npos) shut.insert(grid.CellAt(thing->position));
  }
  const Cell goal = seen.at(!child.rightly() ? '^' : seen.contains('B') ? 'B' : seen.contains('K') ? 'K' : 'X');
  // Breadth first from the goal: next gives for a cell the neighbour one step nearer. A cell's
  // first entry is its shortest way, so emplace also serves as the visited mark. The goal leads to
  // itself and is not checked against shut, so the spikes can be a goal.
  std::map<Cell, Cell> next = {{goal, goal}};
  for (std::deque<Cell> open = {goal}; !open.empty(); open.pop_front())
    for (const Cell way : Cell::ways)
      if (const Cell cell = open.front() + way;
          grid.Holds(cell) && !shut.contains(cell) && next.emplace(cell, open.front()).second)
        open.push_back(cell);
  const Vec at = child.node("player").position;
  // A diver in a shut or cut-off cell has no entry and goes up.
  const Cell here = grid.CellAt(at), to = next.contains(here) ? next[here] : here + Cell::up;
  const Vec way = grid.PlaceOf(to) - at;
  // The diver first gets within 28 of the line of travel, then follows it. With the next cell to
  // the right and a height 40 off, the stroke is vertical.
  const bool isAcross = to.row == here.row ? std::abs(way.y) < 28 : std::abs(way.x) >= 28;
  const double speed = 500 * Time::tempo;
  if (isAcross) return {way.x > 0 ? Key::Right : Key::Left, std::abs(way.x) / speed};
  return {way.y > 0 ? Key::Up : Key::Down, std::abs(way.y) / speed};
}

PLAYER(T23L2) {
  child.waitForControl();
  const Key key = nextStroke(child).key;
  if (child.byRemote) return child.hold(key, 0.06);
  child.beforeInput();
  const Vec stick = Child::placeOf(child.node("roundArea"));
  // The differences give -1, 0 or 1 on each axis. A pull of 75 is enough for full speed, as the
  // test of the stick shows.
  const Vec pull =
      Vec{float((key == Key::Right) - (key == Key::Left)), float((key == Key::Up) - (key == Key::Down))} * 75;
  // The finger lands on the middle of the stick and then stays pulled for four frames before it is
  // lifted.
  for (const Vec place : {stick, stick + pull, stick + pull, stick + pull, stick + pull}) {
    Input::finger(0, true, place);
    child.player.frame();
  }
  Input::finger(0, false, stick + pull);
  child.player.frame();
}

static int unitsLeft(GamePlayer& play, const char* bar) {
  return int(std::ranges::count(play.game->node(bar).children(), 1.f, &Node::alpha));
}

TEST(T23L2, ADiverLeftAloneSinksAndStandsUntilTheOxygenIsGone) {
  GamePlayer play("T23L2");
  secondsUntilOpen(play);
  play.run(5);
  EXPECT_EQ(play.game->node("skeleton").anim().current(), "zhanli");
  // The five seconds already played count towards the sixty.
  EXPECT_NEAR(5 + secondsUntil(play, [&] { return play.heard("T23L2SiWang"); }), 60, 0.5);
  EXPECT_NEAR(secondsUntilOpen(play), 2 + 2 + 2, aFewFrames);
  EXPECT_EQ(unitsLeft(play, "oxygen"), 10);
  EXPECT_EQ(play.game->errorCount, 1);
}

TEST(T23L2, ABattleBeginsTwoSecondsAfterItsTitle) {
  GamePlayer play("T23L2", {.pkIndex = 1});
  EXPECT_NEAR(secondsUntilOpen(play), 5 + 2, aFewFrames);
}

TEST(T23L2, TheFartherTheStickIsPulledTheFasterTheDiverSwims) {
  GamePlayer play("T23L2");
  secondsUntilOpen(play);
  const Vec stick = Child::placeOf(play.game->node("roundArea"));
  // A reference, so x follows the diver while from keeps the place where the measured half second
  // began.
  const float& x = play.game->node("player").position.x;
  Input::finger(0, true, stick);
  // Speed grows in proportion up to a pull of 75: 30 / 75 * 500 = 200. Beyond that it stays at
  // 500, so half a second covers 100, 250 and 250.
  for (const auto& [pull, speed] : {std::pair{30.f, 200.f}, {75.f, 500.f}, {200.f, 500.f}}) {
    Input::finger(0, true, stick + Vec{pull, 0});
    play.frame();
    const float from = x;
    play.run(0.5);
    EXPECT_NEAR(x - from, speed / 2, 20) << pull;
  }
}

TEST(T23L2, TheHandShowsTheStickOnEveryScreen) {
  for (const Vec screen : {Vec{1600, 720}, Vec{1280, 960}}) {
    GamePlayer play("T23L2");
    play.world.canvas().size = screen;
    const Node &hand = play.game->node("Finger"), &stick = play.game->node("roundArea");
    ASSERT_TRUE(play.until(15, [&] { return hand.running(); }));
    for (; hand.running(); play.frame())
      ASSERT_LT(distanceBetween(Child::placeOf(hand) - fromFingertip, Child::placeOf(stick)), 90) << screen.x;
  }
}

TEST(T23L2, SpikesHurtOnceASecondButNotBehindTheGate) {
  GamePlayer play("T23L2");
  Child child(play);
  secondsUntilOpen(play);
  Node& spikes =
      **std::ranges::find(child.node("levelScene").children(), '^', [](Node* one) { return one->name()[0]; });
  // The spikes are brought to the diver before each frame, so contact lasts however it moves, and
  // are put back afterwards.
  const auto clingFor = [&](int frames) {
    const Vec home = spikes.position;
    for (; frames > 0; --frames) {
      spikes.position = child.node("player").position;
      play.frame();
    }
    spikes.position = home;
  };
  clingFor(90);
  EXPECT_EQ(unitsLeft(play, "energy"), 6);
  // The child plays on until the lesson takes control away; from there 150 more frames on the
  // spikes must cost no energy.
  child.stops = [&] { return !lessonOf(play).IsControl(); };
  while (lessonOf(play).IsControl()) child.turn();
  const int left = unitsLeft(play, "energy");
  clingFor(150);
  EXPECT_EQ(unitsLeft(play, "energy"), left);
  EXPECT_EQ(play.game->currectCount, 1);
  EXPECT_EQ(play.game->errorCount, 0);
}

TEST(T23L2, IsWonByLooking) {
  expectWonByLooking(
      "T23L2", [](Child& child) { return child.hasControl() ? nextStroke(child) : SlowMove(); }, true);
}

}  // namespace app
