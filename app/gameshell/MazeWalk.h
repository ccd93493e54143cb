// The walk that digs every maze, step by step, for whoever wants to show it growing: on to a random cell that was not
// yet visited, and back when there is none. Maze.h digs a flat one in a single call.
#pragma once
#include <vector>

#include "engine/fields.h"

namespace app {
using namespace eng;

struct ExpectPosition {
  int x = 0, y = 0, z = 0;
  FIELDS(Record, x, y, z)
};

struct MazeCell {
  int x = 0, y = 0, z = 0;
  // Open passages: up is y + 1, forward is z + 1.
  bool left = false, right = false, up = false, down = false, forward = false, backward = false;
  bool visited = false;
  void Reset() { *this = {x, y, z}; }
};

class MazeWalk {
 public:
  using Cells = std::vector<MazeCell>;
  using Path = std::vector<MazeCell*>;  // of this maze's own cells

  MazeWalk(int width, int length, int height);
  MazeWalk(const MazeWalk&) = delete;
  const Cells& cells() const { return m_cells; }  // x first, then z, then y
  MazeCell& At(ExpectPosition place);             // throws outside the grid

  Path GetNeighbor(const MazeCell& of);              // whatever the walls
  MazeCell* GetARandomNeighbor(const MazeCell& of);  // not yet visited; null when there is none
  static void OpenWall(MazeCell& current, MazeCell& neighbor);
  static Path RemoveCloseRote(const Path& rote);  // no two of its cells touch but those that follow each other

  void Begin(ExpectPosition start);  // closes all walls
  bool StepOn();                     // false: it is stuck
  void StepBack();
  const Path& stepStack() const { return m_stepStack; }  // from the start to where it stands

 protected:
  static constexpr size_t shortest = 2;  // a stuck walk with no more cells than these is over
  bool IsInside(ExpectPosition place) const;
  int width, length, height;
  Cells m_cells;
  Path m_stepStack;
  MazeCell* stepCurrent = nullptr;
};

// A walk to several ends. Each is a dead end, and its way is told once, in the step that reaches it.
class MazeOfEnds : public MazeWalk {
 public:
  using MazeWalk::MazeWalk;
  void BeginSearchMaze(ExpectPosition start, const std::vector<ExpectPosition>& ends);
  const Cells& NextSearch(bool& over, MazeCell*& stepCell, bool& getSolute, Path& stacks);

 protected:
  bool Search(bool& over, Path& stacks);  // true: it has come to an end
  Path endCells;
};

class FlatMaze : public MazeOfEnds {  // it can also be dug without any end, from its first cell
 public:
  FlatMaze(int width, int height) : MazeOfEnds(width, 1, height) {}
  void BeginMakeMaze() { Begin({}); }
  const Cells& NextStep(bool& over, MazeCell*& stepCell);
  const Cells& RemakeMaze();  // all steps at once
};

namespace Vorn {
struct Maze : FlatMaze {  // one end, through which the walk goes on
  using FlatMaze::FlatMaze;
  void BeginSearchMaze(int startX, int startY, int endX, int endY);
  const Cells& NextSearch(bool& over, MazeCell*& stepCell, Path& stacks);
};
}  // namespace Vorn

namespace VornSolute {
using SoluteMaze = FlatMaze;
}

namespace VornTD {
using Maze = MazeOfEnds;  // width, length, height: x is the column, y the storey, z the depth
}

}  // namespace app
