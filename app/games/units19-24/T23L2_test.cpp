#include <deque>

#include "app/games/common/Grid.h"
#include "app/gameshell/Child.h"
#include "app/gameshell/LessonGame.h"

namespace app {

// Swims by the shortest way to the button, the key, and out; or, to err, onto the spikes.
PLAYER(T23L2) {
  child.waitUntil([&] { return child.node("gameContent").parent()->has<LessonGame>()->IsControl(); });
  const Grid grid = {.columns = 26, .rows = 12, .size = 160};
  std::set<Cell> shut;
  std::map<char, Cell> seen = {{'X', {24, 5}}};
  for (const Node* thing : child.node("levelScene").children()) {
    if (!thing->active()) continue;
    const char kind = thing->name()[0];
    seen.emplace(kind, grid.CellAt(thing->position));
    if (std::string_view("#GD^").find(kind) != std::string_view::npos) shut.insert(grid.CellAt(thing->position));
  }
  const Cell goal = seen.at(!child.rightly() ? '^' : seen.contains('B') ? 'B' : seen.contains('K') ? 'K' : 'X');
  std::map<Cell, Cell> next = {{goal, goal}};
  for (std::deque<Cell> open = {goal}; !open.empty(); open.pop_front())
    for (const Cell way : Cell::ways)
      if (const Cell cell = open.front() + way;
          grid.Holds(cell) && !shut.contains(cell) && next.emplace(cell, open.front()).second)
        open.push_back(cell);
  const Vec at = child.node("player").position;
  const Cell here = grid.CellAt(at), to = next.contains(here) ? next[here] : here + Cell::up;
  const Vec way = grid.PlaceOf(to) - at;
  const bool isAcross = to.row == here.row ? std::abs(way.y) < 28 : std::abs(way.x) >= 28;
  const Key key = isAcross ? (way.x > 0 ? Key::Right : Key::Left) : (way.y > 0 ? Key::Up : Key::Down);
  if (child.byRemote) return child.hold(key, 0.06);
  child.beforeInput();
  const Vec stick = Child::placeOf(child.node("roundArea"));
  const Vec pull = isAcross ? Vec{std::copysign(70.f, way.x), 0} : Vec{0, std::copysign(70.f, way.y)};
  for (const Vec place : {stick, stick + pull, stick + pull, stick + pull, stick + pull}) {
    Input::finger(0, true, place);
    child.player.frame();
  }
  Input::finger(0, false, stick + pull);
  child.player.frame();
}

}  // namespace app
