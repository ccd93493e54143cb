/*
 * Deals the board and plays its turns as plain data, with allShowSwallowList as the one state.
 * After Add has put a new swallow at the end of that list, the caller runs MoveSwallow again and
 * again until a step has no flights. Each step first moves the swallows, then clears groups of one
 * colour, and reports both by id, since the swallows may be gone from the list by then.
 */
#include "app/games/units37-42/SwallowBoard.h"

#include <algorithm>

#include "app/games/common/ColorBoard.h"
#include "engine/lists.h"
#include "engine/random.h"

namespace app {
using namespace eng;

// The pointer leads into the list, so adding or erasing a swallow can make it invalid. Null means
// that the cell is free.
const SwallowBoard::Swallow* SwallowBoard::At(Cell cell) const {
  const auto found = std::ranges::find(allShowSwallowList, cell, &Swallow::pos);
  return found == allShowSwallowList.end() ? nullptr : &*found;
}

int SwallowBoard::Add(Cell pos, Cell direct, int color) {
  allShowSwallowList.push_back({nextId, pos, direct, color});
  return nextId++;
}

std::vector<Cell> SwallowBoard::GetRoundPos(Cell pos) const {
  std::vector<Cell> round;
  for (const Cell way : {Cell::left, Cell::right, Cell::up, Cell::down})
    if (grid.Holds(pos + way)) round.push_back(pos + way);
  return round;
}
std::vector<Cell> SwallowBoard::GetRoundSwallow(Cell pos) const {
  std::vector<Cell> round = GetRoundPos(pos);
  std::erase_if(round, [this](Cell cell) { return !At(cell); });
  return round;
}

// ---- dealing: each swallow faces another, so that none flies by itself ----

SwallowBoard SwallowBoard::GenerateInitMap(int startSwallowCount, int swallowTypeCount) {
  SwallowBoard board;
  while (std::ssize(board.allShowSwallowList) + 1 < startSwallowCount) board.DealPair(swallowTypeCount);
  // DealPair adds just one swallow when the cell it faces is taken. With 5 wanted, the loop
  // therefore stops at 4 or 5, and from 4 this adds the fifth.
  if (std::ssize(board.allShowSwallowList) < startSwallowCount) board.DealLast(swallowTypeCount);
  return board;
}

void SwallowBoard::DealPair(int swallowTypeCount) {
  constexpr size_t centreCells = 9;
  const bool inCentre = allShowSwallowList.size() < centreCells;
  std::vector<Cell> empty = grid.Cells();
  // Four neighbours mark the nine inner cells. Fewer than nine swallows cannot fill them, so a
  // free one is left to pick.
  std::erase_if(empty, [&](Cell cell) { return At(cell) || (inCentre && GetRoundPos(cell).size() < 4); });
  const Cell pos = Random::pick(empty);
  const std::vector<int> colors = Random::mixed(swallowTypeCount);
  std::vector<Cell> round = GetRoundPos(pos);
  const Cell faced = Random::pick(round);
  Add(pos, faced - pos, colors[0]);
  if (!At(faced)) Add(faced, pos - faced, colors[1]);
}

void SwallowBoard::DealLast(int swallowTypeCount) {
  std::vector<Cell> beside = grid.Cells();
  std::erase_if(beside, [this](Cell cell) { return At(cell) || GetRoundSwallow(cell).empty(); });
  if (beside.empty()) return;
  const Cell pos = Random::pick(beside);
  std::vector<Cell> round = GetRoundSwallow(pos);
  const Cell faced = Random::pick(round);
  Add(pos, faced - pos, Random::between(0, swallowTypeCount - 1));
}

SwallowBoard SwallowBoard::GenerateGuideMap() {
  SwallowBoard board;
  board.Add({2, 2}, Cell::left, 0);
  board.Add({1, 2}, Cell::right, 1);
  return board;
}

// ---- flying ----

SwallowBoard::Flight SwallowBoard::GetSwallowHitPos(const Swallow& swallow) const {
  constexpr int farBefore = -5, farBehind = 10;
  Cell to = swallow.pos;
  for (; grid.Holds(to + swallow.direct); to = to + swallow.direct)
    if (const Swallow* ahead = At(to + swallow.direct)) return {swallow.id, to, ahead->id, to != swallow.pos};
  const int far = swallow.direct.column + swallow.direct.row < 0 ? farBefore : farBehind;
  // With a free way, a swallow at {1, 2} that faces right gets {10, 2}, and one that faces left
  // {-5, 2}.
  return {swallow.id, swallow.direct.column != 0 ? Cell{far, to.row} : Cell{to.column, far}, nobody, true};
}

// The latest swallow flies first, and each finds the board as those before have left it.
SwallowBoard::Step SwallowBoard::MoveSwallow(int landed) {
  Step step;
  // Runs backwards, so that erasing at i leaves the indexes still to visit unchanged.
  for (auto i = std::ssize(allShowSwallowList) - 1; i >= 0; --i) {
    Swallow& swallow = allShowSwallowList[size_t(i)];
    const Flight flight = GetSwallowHitPos(swallow);
    // The landed one is listed even when it cannot move, so that its colour is judged too.
    if (flight.moves || swallow.id == landed) step.flights.push_back(flight);
    swallow.pos = flight.to;
    if (flight.hits == nobody) allShowSwallowList.erase(allShowSwallowList.begin() + i);
  }
  // Judged once the moves are over. An id that an earlier group took along is not found again, so
  // `cleared` holds it once.
  for (const Flight& flight : step.flights)
    for (const int id : JudgeDestroySwallow(flight.id)) step.cleared.push_back(id);
  return step;
}

std::vector<int> SwallowBoard::JudgeDestroySwallow(int id) {
  const auto moved = std::ranges::find(allShowSwallowList, id, &Swallow::id);
  if (moved == allShowSwallowList.end()) return {};
  const auto isAlike = [&](Cell cell) { return At(cell) && At(cell)->color == moved->color; };
  std::vector<int> group;
  for (const Cell cell : connectedGroup(grid, moved->pos, isAlike)) group.push_back(At(cell)->id);
  if (group.size() < 2) return {};
  std::erase_if(allShowSwallowList, [&](const Swallow& one) { return isAmong(group, one.id); });
  return group;
}

}  // namespace app
