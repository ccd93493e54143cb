// The rules of the way out of the mine: where the soldiers stand, and how often each button may be pressed.
// Here row 0 is the bottom one, where the way begins.
#pragma once
#include <array>
#include <cstdlib>

#include "app/games/common/Grid.h"
#include "engine/lists.h"
#include "engine/random.h"

namespace app {

struct RoutePlan {
  enum Press { Left, Straight, Right };
  using Counts = std::array<int, 3>;  // by Press
  struct Level {
    Grid grid;
    Cell exit;
    int enemyCount, stepCount;
  };
  static constexpr Level levels[] = {{{6, 5}, {4, 4}, 2, 10}, {{6, 6}, {4, 5}, 3, 11}, {{7, 6}, {5, 5}, 3, 12}};
  static constexpr Cell start = {1, 0}, north = {0, 1}, east = {1, 0}, south = {0, -1}, west = {-1, 0};

  Level level;
  std::vector<Cell> soldiers;
  Counts counts;
  std::vector<Cell> wayOut = {};  // one of those that the buttons allow, without its start

  // What is left from the attempt before stays on the buttons.
  static RoutePlan Draw(const Level& level, Counts leftOver) {
    RoutePlan plan;
    do {
      plan = {level, {}, leftOver};
      plan.RandomEnemyPos();
      plan.RouteNavi();
      plan.SetRandomBtnCount();
    } while (!plan.FindWayOut(start, north, plan.counts));
    return plan;
  }

  static Cell Turned(Cell way, Press press) {
    return press == Left ? Cell{-way.row, way.column} : press == Right ? Cell{way.row, -way.column} : way;
  }
  bool HasSoldier(Cell cell) const { return eng::isAmong(soldiers, cell); }

 private:
  void RandomEnemyPos() {
    const int across = level.grid.columns - 2, inner = across * (level.grid.rows - 2);
    for (const int crossing : eng::Random::distinct(level.enemyCount, 0, inner - 1))
      soldiers.push_back({crossing % across + 1, crossing / across + 1});
  }

  // The planned walk goes round the first soldier only; the others are what the spare turns are for.
  bool IsFree(Cell cell) const { return level.grid.Holds(cell) && cell != soldiers.front(); }
  bool LeadsOn(Cell cell, Cell way) const {
    const auto isOpen = [&](Press press) { return IsFree(cell + way + Turned(way, press)); };
    return IsFree(cell + way) && (isOpen(Left) || isOpen(Straight) || isOpen(Right));
  }
  Cell NextStep(Cell at, Cell previous) const {
    const Cell rest = level.exit - at;
    const bool mayGoEast = previous != at + east && IsFree(at + east);
    const bool prefersEast = std::abs(rest.row) < std::abs(rest.column) && mayGoEast;
    if (!prefersEast && previous != at + north && LeadsOn(at, north)) return north;
    if (rest.column > 0 && mayGoEast && LeadsOn(at, east)) return east;
    return previous.row != at.row ? west : south;
  }
  void RouteNavi() {
    for (Cell at = start, previous = start, facing = north; at != level.exit;) {
      const Cell step = NextStep(at, previous);
      ++counts[step == facing ? Straight : step == Turned(facing, Right) ? Right : Left];
      previous = at;
      at = at + step;
      facing = step;
    }
  }

  void SetRandomBtnCount() {
    const int spare = level.stepCount - counts[Left] - counts[Straight] - counts[Right];
    if (spare <= 0) return;
    const int toTheRight = eng::Random::between(0, spare - 1);
    counts[Right] += toTheRight;
    counts[Left] += spare - toTheRight;
  }

  // It passes no crossing twice.
  bool FindWayOut(Cell at, Cell facing, Counts left, uint64_t passed = 0) {
    if (at == level.exit) return true;
    passed |= uint64_t(1) << level.grid.IndexOf(at);
    for (const Press press : {Straight, Right, Left}) {
      const Cell way = Turned(facing, press), next = at + way;
      if (left[press] == 0 || !level.grid.Holds(next) || HasSoldier(next) || passed >> level.grid.IndexOf(next) & 1)
        continue;
      Counts rest = left;
      --rest[press];
      wayOut.push_back(next);
      if (FindWayOut(next, way, rest, passed)) return true;
      wayOut.pop_back();
    }
    return false;
  }
};

}  // namespace app
