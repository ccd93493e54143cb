#include "app/gameshell/MazeWalk.h"

#include <gtest/gtest.h>

#include "engine/random.h"

namespace app {
namespace {

int openings(const MazeCell& cell) {
  return cell.left + cell.right + cell.up + cell.down + cell.forward + cell.backward;
}
bool leadsTo(const MazeCell& a, const MazeCell& b) {
  const Vec way{float(b.x - a.x), float(b.y - a.y), float(b.z - a.z)};
  return (way == Vec{1, 0, 0} && a.right && b.left) || (way == Vec{-1, 0, 0} && a.left && b.right) ||
         (way == Vec{0, 1, 0} && a.up && b.down) || (way == Vec{0, -1, 0} && a.down && b.up) ||
         (way == Vec{0, 0, 1} && a.forward && b.backward) || (way == Vec{0, 0, -1} && a.backward && b.forward);
}

TEST(MazeWalk, InThreeDimensionsEachEndIsToldOnceByAnOpenWay) {
  for (uint64_t seed = 1; seed <= 20; ++seed) {
    Random::seed(seed);
    VornTD::Maze maze(4, 3, 2);
    maze.BeginSearchMaze({0, 0, 0}, {{3, 1, 2}, {3, 0, 0}});
    int told = 0;
    for (bool over = false, getStack = false; !over;) {
      MazeCell* stepCell = nullptr;
      MazeWalk::Path way;
      maze.NextSearch(over, stepCell, getStack, way);
      told += getStack;
      for (size_t i = 1; i < way.size(); ++i) EXPECT_TRUE(leadsTo(*way[i - 1], *way[i]));
    }
    EXPECT_EQ(told, 2);
    EXPECT_EQ(openings(maze.cells().back()), 1);
    EXPECT_THROW(maze.BeginSearchMaze({0, 2, 0}, {}), std::out_of_range);
  }
}

TEST(MazeWalk, AMadeMazeReachesEveryCell) {
  for (uint64_t seed = 1; seed <= 20; ++seed) {
    Random::seed(seed);
    Vorn::Maze maze(5, 4);
    int ends = 0;
    for (const MazeCell& cell : maze.RemakeMaze()) ends += openings(cell);
    EXPECT_EQ(ends, 2 * (5 * 4 - 1)) << seed;  // a tree
  }
}

}  // namespace
}  // namespace app
