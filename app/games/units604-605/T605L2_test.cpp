/*
 * Plays the game from outside, by finger or remote, and checks scores, sounds, stars and records.
 * Tray reads cells and numbers from where the nodes lie, searches for a line that makes ten and
 * draws it; the player does this turn by turn and refreshes when there is no such line. FixedTray
 * opens level 1 and lays out chosen numbers, so that a test can name its lines and know the score
 * beforehand. A Tray is a snapshot and has to be built anew after the board changes.
 */
#include <deque>

#include "app/games/units604-605/Cells_test.h"
#include "app/games/units604-605/LinkPieces.h"

namespace app {
namespace {

class Tray {  // as a child sees it
 public:
  using Line = std::vector<Cell>;
  // Stands for a tile without a number. Added to any sum it goes far past ten, so the search never
  // takes a line over a rock.
  static constexpr int rock = 99;

  explicit Tray(Child& child) : child(child) {
    for (Node* floor : child.node("FloorItems").children()) floors[CellOf(*floor)] = floor;
    for (Node* item : child.node("NumberItems").children())
      values[CellOf(*item)] = numberOn(*item) ? numberOn(*item) : rock;
  }

  Line FindTen() const {
    for (const auto& [start, value] : values)
      if (const Line line = GoOn({start}, value); !line.empty()) return line;
    return {};
  }

  void Draw(const Line& line) const {
    child.beforeInput();
    if (child.byRemote) {
      // The remote presses the first cell, steps from cell to cell and confirms with Enter. Cells
      // that follow each other must be direct neighbours here: a step that is not up, down or left
      // is sent as right.
      pressCell(child, *floors.at(line[0]));
      for (size_t i = 1; i < line.size(); ++i) {
        const Cell way = line[i] - line[i - 1];
        child.steer(way == Cell::up     ? Key::Up
                    : way == Cell::down ? Key::Down
                    : way == Cell::left ? Key::Left
                                        : Key::Right);
      }
      return child.steer(Key::Enter);
    }
    for (const Cell cell : line) {
      Input::finger(0, true, Child::placeOf(*floors.at(cell)));
      child.player.run(0.04);
    }
    // The finger has to lift over the last cell of the line; the frame after it lets the game see
    // the release.
    Input::finger(0, false, Child::placeOf(*floors.at(line.back())));
    child.player.frame();
  }

 private:
  // Cells are 64 wide behind an edge of 15, and rows count downwards while y grows upwards. {111,
  // -47} gives 96 / 64 = 1 and 32 / 64 = 0, so column 1, row 0.
  static Cell CellOf(const Node& thing) { return {int(thing.position.x - 15) / 64, int(-thing.position.y - 15) / 64}; }

  // Searches in widening rings over empty cells. At a number it calls itself with the new sum, and
  // when that leads nowhere it tries the next one. From 2, reaching 3 gives 5, and a 5 after that
  // gives the line; a 6 gives 11 and an empty answer.
  Line GoOn(const Line& line, int sum) const {  // over empty cells to a number, the nearest first
    if (sum >= 10) return sum == 10 ? line : Line();
    // Starts with the line so far, so that the way cannot cross itself.
    std::set<Cell> reached(line.begin(), line.end());
    for (std::deque<Line> open{line}; !open.empty(); open.pop_front())
      for (const Cell way : {Cell::down, Cell::right, Cell::up, Cell::left}) {
        const Cell next = open.front().back() + way;
        if (!floors.contains(next) || !reached.insert(next).second) continue;
        Line longer = open.front();
        longer.push_back(next);
        if (!values.contains(next)) open.push_back(longer);
        else if (const Line found = GoOn(longer, sum + values.at(next)); !found.empty()) return found;
      }
    return {};
  }

  Child& child;
  std::map<Cell, Ref<Node>> floors;
  std::map<Cell, int> values;
};

}  // namespace

PLAYER(T605L2) {
  // Longer than the half second after which merged tiles are recycled and the 0.4 seconds of a
  // refresh, so the new Tray does not count tiles that are on their way out.
  child.wait(0.9);
  if (!child.rightly()) return;
  const Tray tray(child);
  Node& refresh = child.node("RefreshInfo/Button");
  if (const Tray::Line line = tray.FindTen(); !line.empty()) tray.Draw(line);
  else if (refresh.get<Button>().usable()) child.press(refresh);
}

namespace {

struct FixedTray : IndiePlay {  // level 1 with the numbers that a test names, and no others
  explicit FixedTray(const std::map<Cell, int>& numbers) : IndiePlay("T605L2") {
    openLevel(1);
    run(0.5);
    RecycleGoPool& pool = game->node("RecycleGoPool").get<RecycleGoPool>();
    std::vector<Ref<Node>> spare = pool.GetShowGos("MapNumberItem");
    // Tiles that the test does not use stay out here, where they fall on no cell of a Tray.
    for (const Ref<Node>& item : spare) item->position = {-2000, 0};
    for (Node* each : game->node("FloorItems").children()) {
      MapFloorItemT605L2& floor = each->get<MapFloorItemT605L2>();
      floor.SetNumberItem({});
      if (!numbers.contains(floor.coord)) continue;
      // Takes tiles that level 1 has brought, so a test must not name more numbers than there are.
      floor.SetNumberItem(spare.back()->get<MapNumberItemT605L2>());
      floor.numberItem->SetData(numbers.at(floor.coord));
      spare.pop_back();
    }
  }
  // Returns the whole score so far, not the gain. The 0.6 seconds outlast the half second before
  // Merge writes the label.
  int scoreAfter(const Tray::Line& line) {
    Tray(child).Draw(line);
    run(0.6);
    return numberOn(game->node("Hor/Score/Text"));
  }
};

TEST(T605L2, EveryLevelIsWon) {
  IndiePlay play("T605L2");
  for (int level = 1; level <= 25; ++level) {
    play.openLevel(level);
    ASSERT_TRUE(play.playLevel(true)) << level;
  }
}

TEST(T605L2, OnlyTenCountsAndNotAcrossACorner) {
  // 7 + 4 is 11 and fails by its sum; 3 + 7 is ten but joined only at a corner. The third line
  // reaches the same 7 by way of {1, 0} and counts, although it runs back and forth first.
  FixedTray play({{{0, 0}, 3}, {{1, 1}, 7}, {{2, 1}, 4}, {{3, 3}, 6}, {{3, 2}, MapNumberItemT605L2::barrier}});
  EXPECT_EQ(play.scoreAfter({{1, 1}, {2, 1}}), 0);
  EXPECT_TRUE(play.heard("T605L2ItemFail"));
  EXPECT_EQ(play.scoreAfter({{0, 0}, {1, 1}}), 0);
  EXPECT_EQ(play.scoreAfter({{0, 0}, {1, 0}, {0, 0}, {1, 0}, {1, 1}}), 2) << "the line after a refused one";
  EXPECT_EQ(play.scoreAfter({{2, 1}, {3, 1}, {3, 2}, {3, 3}}), 4) << "a rock adds nothing";
}

TEST(T605L2, ALevelEndsOnceThoughTwoLinesReachItsTarget) {
  std::map<Cell, int> numbers{{{0, 1}, 1}, {{1, 1}, 9}};
  for (int column = 0; column < 5; ++column) numbers[{column, 0}] = 2;
  for (int column = 0; column < 2; ++column) numbers[{column, 3}] = 5;
  FixedTray play(numbers);
  // Two points from 5 + 5 leave the target of 5 open. Five twos then make 7 and 1 + 9 makes 9,
  // both before the first of these two merges has ended, so both find the target reached.
  play.scoreAfter({{0, 3}, {1, 3}});
  play.run(1);
  Tray(play.child).Draw({{0, 0}, {1, 0}, {2, 0}, {3, 0}, {4, 0}});
  Tray(play.child).Draw({{0, 1}, {1, 1}});
  play.run(3);
  EXPECT_EQ(play.records.size(), 1u);
}

TEST(T605L2, StarsGoWithTheTimeAndTheRefreshCoolsDown) {
  IndiePlay play("T605L2");
  play.openLevel(1);
  play.run(0.3);
  const Node& refresh = play.game->node("RefreshInfo/Button");
  EXPECT_EQ(Child::text(refresh), "8");
  const StarProgressT605L2& bar = play.game->node("StarProgress").get<StarProgressT605L2>();
  // The seconds add up: the bar is read after about 40, 60 and 80.
  for (const auto& [seconds, stars, fill] : {std::tuple(40, 2, 0.84), {20, 1, 0.45}, {20, 0, 0.16}}) {
    play.run(seconds);
    EXPECT_EQ(bar.GetStar(), stars);
    EXPECT_NEAR(bar.node("FillImg").get<Picture>().filled, fill, 0.01);
  }
  const auto numbers = [&] {
    std::string all;
    for (const Node* item : play.game->node("NumberItems").children()) all += Child::text(*item);
    return all;
  };
  const std::string before = numbers();
  play.press("RefreshInfo/Button");
  play.run(1);
  EXPECT_NE(numbers(), before);
  EXPECT_EQ(Child::text(refresh), "8");
  play.run(40);
  EXPECT_TRUE(play.see("GameFaildView"));
}

TEST(T605L2, TheGuideTeachesTwoLinesAndTheChallengeAddsUpItsTargets) {
  for (const bool byRemote : {false, true}) {
    IndiePlay play("T605L2");
    play.child.byRemote = byRemote;
    play.press("GuideBtn");
    play.waitFor("向下滑动连接数字8");
    ASSERT_TRUE(play.playLevel(true));
    EXPECT_TRUE(play.see("关卡: 指导关") && play.heard("T605L2Guide2") && !play.game->IsGuiding);
    play.press("ExitBtn");
    play.press("ChallangeBtn");
    ASSERT_TRUE(play.playLevel(true));
    play.press("NextLevelBtn");
    play.run(0.5);
    // The second level of the challenge adds its target of 7 to the 5 of the first.
    EXPECT_EQ(numberOn(play.game->node("TargetScore/Text")), 5 + 7);
    // Long enough for the second level to run out of time, so the record names one level passed.
    play.run(45);
    EXPECT_EQ(std::tuple(play.records.back().showReport, play.records.back().passLevel), std::tuple(true, 1));
  }
}

}  // namespace
}  // namespace app
