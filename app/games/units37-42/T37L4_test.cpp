/*
 * Plays the number-tile game as a child would, and checks its deals, its end and the lists of
 * combinations and orders. The player reads the tiles off the screen, searches them for a group of
 * the size the question asks for, and presses the group's cells one by one. The tests work through
 * the same helpers, so the board must have taken control before they press anything.
 */
#include "app/games/common/Board_test.h"
#include "app/games/units37-42/T37L4PermutationAndCombination.h"
#include "engine/lists.h"

namespace app {
namespace {

using Tiles = std::vector<std::pair<Cell, int>>;

GridCursor& boardOf(Child& child) { return child.node("board").get<GridCursor>(); }
void waitForTheBoard(Child& child) { child.waitForControl(); }
Tiles tilesSeen(Child& child) {
  const std::vector<std::string> stones = child.pictures("chessImg");
  Tiles tiles;
  for (const Ref<Node>& tile : child.shown(child.node("chess")))
    tiles.emplace_back(boardOf(child).grid.CellAt(tile->position), 1 + indexIn(stones, child.picture(*tile)));
  return tiles;
}

// Goes depth first and takes back what leads nowhere, so a failed search leaves the group as it
// was given. Starting at the next index keeps one tile from being taken twice.
bool findGroup(const Tiles& tiles, size_t from, int count, int sum, bool isRight, std::vector<Cell>& group) {
  // By now the sum is what is still missing: 3 and 7 bring 10 down to 0, a right group; 3 and 6
  // leave 1, a wrong one.
  if (count == 0) return (sum == 0) == isRight;
  for (size_t i = from; i < tiles.size(); ++i) {
    group.push_back(tiles[i].first);
    if (findGroup(tiles, i + 1, count - 1, sum - tiles[i].second, isRight, group)) return true;
    group.pop_back();
  }
  return false;
}

void pick(Child& child, Cell cell) { pressCell(child, boardOf(child), cell); }

}  // namespace

PLAYER(T37L4, .stumbles = true, .longest = 1200) {
  waitForTheBoard(child);
  if (child.see("点击 数字")) {
    pressCell(child, boardOf(child), boardOf(child).cell());
    return child.wait(0.2);
  }
  const int count = child.reads("两个") ? 2 : child.reads("三个") ? 3 : child.reads("四个") ? 4 : 5;
  const Tiles tiles = tilesSeen(child);
  std::vector<Cell> group;
  // The average is five a tile, so two make 10 and three make 15. If the wanted kind cannot be
  // found, the group is still empty and a wrong one is pressed instead.
  if (!findGroup(tiles, 0, count, 5 * count, child.rightly(), group))
    findGroup(tiles, 0, count, 5 * count, false, group);
  for (const Cell cell : group) pick(child, cell);
  child.wait(0.2);
}

TEST(T37L4, DealsOneOrderOfTheNineNumbersAgainAndAgain) {
  GamePlayer play("T37L4", {.pkIndex = 3});
  Child child(play);
  waitForTheBoard(child);
  std::vector<int> numbers;
  for (const auto& [cell, number] : tilesSeen(child)) numbers.push_back(number);
  ASSERT_EQ(numbers.size(), 35u);
  EXPECT_EQ(std::set(numbers.begin(), numbers.begin() + 9).size(), 9u);
  EXPECT_EQ(std::set(numbers.begin() + 9, numbers.begin() + 17).size(), 8u);
  // The 35 tiles are runs of 9, 8, 9 and 9, so the later full runs start at 17 and 26.
  for (const int again : {17, 26})
    EXPECT_TRUE(std::equal(numbers.begin(), numbers.begin() + 9, numbers.begin() + again));

  for (const bool isPicked : {true, false}) {
    pick(child, {0, 0});
    EXPECT_EQ(bool(play.see("picked")), isPicked) << "a second press takes the pick back";
    play.run(1);
  }
}

TEST(T37L4, TheGuideFindsAPairWhateverLiesInTheCentre) {
  for (uint64_t seed = 1; seed <= 30; ++seed) {
    GamePlayer play("T37L4", {.seed = seed});
    Child child(play);
    for (int picks = 0; picks < 2; ++picks) child.answer(true);
    child.wait(1.2);
    ASSERT_EQ(tilesSeen(child).size(), 13u) << seed;
  }
}

TEST(T37L4, IsPassedWhenNoGroupIsLeftHoweverManyTilesAre) {
  GamePlayer play("T37L4", {.pkIndex = 5});
  Child child(play);
  const int groups[][3] = {{5, 5, 5}, {4, 4, 7}, {3, 6, 6}, {3, 4, 8}, {2, 6, 7}};
  for (const auto& group : groups) {
    waitForTheBoard(child);
    // Read anew for each group; erasing a used tile makes 5, 5, 5 press three different ones.
    Tiles tiles = tilesSeen(child);
    for (const int number : group) {
      const auto tile = std::ranges::find(tiles, number, &Tiles::value_type::second);
      pick(child, tile->first);
      tiles.erase(tile);
    }
    child.wait(1.2);
  }
  EXPECT_EQ(tilesSeen(child).size(), 12u) << "1 1 1 2 2 3 7 8 8 9 9 9: no three make 15";
  play.run(5);
  EXPECT_EQ(play.battle, std::vector{PkResultTypeEnum::Win});
}

TEST(T37L4, CombinationsAndPermutationsComeInTheirOrder) {
  using Ways = T37L4PermutationAndCombination<int>;
  // The last member is fixed first, from the list's end downwards: 4 with 3, 2, 1, then 3 with 2,
  // 1.
  EXPECT_EQ(Ways::GetCombination({1, 2, 3, 4}, 2), (Ways::List{{3, 4}, {2, 4}, {1, 4}, {2, 3}, {1, 3}, {1, 2}}));
  EXPECT_EQ(Ways::GetPermutation({1, 2, 3}),
            (Ways::List{{1, 2, 3}, {1, 3, 2}, {2, 1, 3}, {2, 3, 1}, {3, 2, 1}, {3, 1, 2}}));
  EXPECT_EQ(Ways::GetPermutation({1, 2, 3}, 2)->size(), 6u);
  EXPECT_FALSE(Ways::GetCombination({1, 2}, 3));
  EXPECT_FALSE(Ways::GetPermutation({1, 2}, 0, 2));
  // Here the range runs from 0 to -1, so the loop adds nothing, not even an empty order.
  EXPECT_TRUE(Ways::GetPermutation({}).empty());
}

}  // namespace app
