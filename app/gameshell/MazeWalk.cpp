/*
 * Digs mazes by a random walk in depth: StepOn() opens a wall to an unvisited neighbour, and
 * StepBack() retreats when there is none. The stack holds the way from the start to the current
 * cell, so it is the solution whenever that cell is an end. The classes built on the walk do one
 * step per call, and their callers repeat until `over` is set. Stacks and ends point into
 * `m_cells`, so those cells must stay where they are.
 */
#include "app/gameshell/MazeWalk.h"

#include <algorithm>
#include <cstdlib>
#include <stdexcept>

#include "engine/lists.h"
#include "engine/random.h"

namespace app {

MazeWalk::MazeWalk(int width, int length, int height) : width(width), length(length), height(height) {
  for (int y = 0; y < height; ++y)
    for (int z = 0; z < length; ++z)
      for (int x = 0; x < width; ++x) m_cells.push_back({x, y, z});
}

bool MazeWalk::IsInside(ExpectPosition place) const {
  return place.x >= 0 && place.x < width && place.y >= 0 && place.y < height && place.z >= 0 && place.z < length;
}
MazeCell& MazeWalk::At(ExpectPosition place) {
  if (!IsInside(place)) throw std::out_of_range("a maze holds neither start nor end outside it: " + toJson(place));
  // Counts x first, then z, then y, as the constructor fills the cells. With width 3 and length 2,
  // the place x 1, y 2, z 0 has index 1 + 3 * (0 + 2 * 2) = 13.
  return m_cells[size_t(place.x + width * (place.z + length * place.y))];
}

MazeWalk::Path MazeWalk::GetNeighbor(const MazeCell& of) {
  static constexpr ExpectPosition ways[] = {{-1, 0, 0}, {1, 0, 0}, {0, -1, 0}, {0, 1, 0}, {0, 0, -1}, {0, 0, 1}};
  Path found;
  for (const ExpectPosition& way : ways)
    if (const ExpectPosition place{of.x + way.x, of.y + way.y, of.z + way.z}; IsInside(place))
      found.push_back(&At(place));
  return found;
}
MazeCell* MazeWalk::GetARandomNeighbor(const MazeCell& of) {
  Path open = GetNeighbor(of);
  // Since only unvisited cells are entered, no passage closes a ring, and one way alone joins any
  // two cells that were dug.
  std::erase_if(open, [](const MazeCell* cell) { return cell->visited; });
  return open.empty() ? nullptr : Random::pick(open);
}

void MazeWalk::OpenWall(MazeCell& current, MazeCell& neighbor) {
  // Neighbours differ along one axis, so one of these lines applies. It opens the wall from both
  // sides, which must agree.
  if (neighbor.x > current.x) current.right = neighbor.left = true;
  if (neighbor.x < current.x) current.left = neighbor.right = true;
  if (neighbor.y > current.y) current.up = neighbor.down = true;
  if (neighbor.y < current.y) current.down = neighbor.up = true;
  if (neighbor.z > current.z) current.forward = neighbor.backward = true;
  if (neighbor.z < current.z) current.backward = neighbor.forward = true;
}

MazeWalk::Path MazeWalk::RemoveCloseRote(const Path& rote) {
  Path out;
  for (MazeCell* cell : rote) {
    const auto earliest = std::ranges::find_if(out, [cell](const MazeCell* other) {
      return std::abs(cell->x - other->x) + std::abs(cell->y - other->y) + std::abs(cell->z - other->z) == 1;
    });
    // Drops the loop between the earliest cell touched and this one. The shortened way may pass
    // through walls.
    if (earliest != out.end()) out.erase(earliest + 1, out.end());
    out.push_back(cell);
  }
  return out;
}

// ---- steps ----

void MazeWalk::Begin(ExpectPosition start) {
  // At() throws for a start outside the maze, before the former walk has been reset.
  stepCurrent = &At(start);
  for (MazeCell& cell : m_cells) cell.Reset();
  stepCurrent->visited = true;
  m_stepStack = {stepCurrent};
}
bool MazeWalk::StepOn() {
  if (!stepCurrent) throw std::logic_error("this walk has not begun");
  MazeCell* next = GetARandomNeighbor(*stepCurrent);
  // A stuck walk is left as it was; stepping back is up to the caller.
  if (!next) return false;
  next->visited = true;
  OpenWall(*stepCurrent, *next);
  m_stepStack.push_back(stepCurrent = next);
  return true;
}
void MazeWalk::StepBack() {
  // Needs a stack that is not empty. Once the start itself is taken off, there is no current cell,
  // and StepOn() throws until Begin() is called.
  m_stepStack.pop_back();
  stepCurrent = m_stepStack.empty() ? nullptr : m_stepStack.back();
}

// ---- searching ----

void MazeOfEnds::BeginSearchMaze(ExpectPosition start, const std::vector<ExpectPosition>& ends) {
  endCells.clear();
  for (const ExpectPosition& end : ends) endCells.push_back(&At(end));
  Begin(start);
}

bool MazeOfEnds::Search(bool& over, Path& stacks) {
  const bool isStuck = !StepOn();
  // Being stuck ends the search only when the stack has shrunk to `shortest`; before that the walk
  // steps back and goes on at the next call.
  over = isStuck && m_stepStack.size() <= shortest;
  if (isStuck && !over) StepBack();
  // `stacks` is written only on stepping onto an end; otherwise the caller's value stays.
  if (isStuck || !isAmong(endCells, stepCurrent)) return false;
  stacks = m_stepStack;
  return true;
}

const MazeWalk::Cells& MazeOfEnds::NextSearch(bool& over, MazeCell*& stepCell, bool& getSolute, Path& stacks) {
  getSolute = Search(over, stacks);
  // Retreats from the end so that it is not dug any further. `stepCell` is therefore the cell
  // before the end, while `stacks` still includes the end.
  if (getSolute) StepBack();
  stepCell = stepCurrent;
  return m_cells;
}

void Vorn::Maze::BeginSearchMaze(int startX, int startY, int endX, int endY) {
  MazeOfEnds::BeginSearchMaze({startX, startY}, {{endX, endY}});
}
const MazeWalk::Cells& Vorn::Maze::NextSearch(bool& over, MazeCell*& stepCell, Path& stacks) {
  Search(over, stacks);
  stepCell = stepCurrent;
  return m_cells;
}

// ---- making ----

// This walk steps back onto the cell that it takes off its stack.
const MazeWalk::Cells& FlatMaze::NextStep(bool& over, MazeCell*& stepCell) {
  const bool isStuck = !StepOn();
  over = isStuck && m_stepStack.size() <= shortest;
  if (isStuck && !over) {
    // The first retreat can stay in place: stuck at C with the stack A, B, C, it leaves C current
    // and A, B on the stack, and the next one moves to B.
    stepCurrent = m_stepStack.back();
    m_stepStack.pop_back();
  }
  stepCell = stepCurrent;
  return m_cells;
}

const MazeWalk::Cells& FlatMaze::RemakeMaze() {
  // A whole maze is made in this one call. The stack and the current cell are kept aside and put
  // back, so they are the same afterwards as before.
  const Path stackBefore = m_stepStack;
  MazeCell* const currentBefore = stepCurrent;
  BeginMakeMaze();
  MazeCell* stepCell = nullptr;
  for (bool over = false; !over;) NextStep(over, stepCell);
  m_stepStack = stackBefore;
  stepCurrent = currentBefore;
  return m_cells;
}

}  // namespace app
