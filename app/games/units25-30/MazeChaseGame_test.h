// A pilot who reads the maze from its rocks, hunts the nearest enemy, waits at a corner for one that comes round it,
// and at last flies to the exit.
#pragma once
#include <deque>
#include <optional>

#include "app/games/common/Grid.h"
#include "app/gameshell/Child.h"

namespace app {

// Plays a whole maze within one call of clearMaze, running the frames itself. The constructor
// reads the rocks into a grid of cells 100 wide; then fly loops, where decide picks the
// neighbouring cell to enter, target picks a way to shoot, and hold and trigger turn both into
// changes of keys or fingers. The cell last reached is here, the one flown to is goal; while they
// are equal the ship stands and may turn to aim.
class MazePilot {
 public:
  struct Scene {
    const char *rocks, *enemies, *ship, *gate;
    double reload, secondsACell;
  };

  MazePilot(Child& child, Scene scene) : child(child), scene(scene), ship(child.node(scene.ship)) {
    corner = {HUGE_VALF, HUGE_VALF};
    const Child::Nodes all = Child::shown(child.node(scene.rocks));
    // The least x comes from an upright rock on the left edge and the least y from a lying one on
    // the bottom edge, so together they give the maze's corner. It must be final before quartersOf
    // is used below.
    for (const Ref<Node>& rock : all)
      corner = {std::min(corner.x, rock->position.x), std::min(corner.y, rock->position.y)};
    for (const Ref<Node>& rock : all) rocks.insert(quartersOf(rock->position));
    exit = cellOf(child.node(scene.gate).position - Vec{50, 0});
    here = goal = cellOf(ship->position);
  }
  ~MazePilot() {
    // Every return from fly may leave keys down.
    hold({});
    trigger(false);
  }

  void fly() {
    child.beforeInput();
    while (ship && child.node("steering").running()) {
      // What is left is measured along the way flown, so a ship that has overshot counts as
      // arrived too.
      if (goal == here || dot(middleOf(goal) - ship->position, along(goal - here)) < 5) decide();
      const std::optional<Cell> aim = target();
      if (goal != here) hold(goal - here);
      else hold(aim && *aim != facing(*ship) ? *aim : Cell());
      // While isFiring is set this asks for a release, so each press lasts a single frame.
      trigger(!isFiring && aim == facing(*ship) && Time::now - firedAt > scene.reload);
      child.player.frame();
      if (Time::frame % 30 == 0 && goal == here) child.wait(0.01);  // where a turn can end
      if (!child.rightly()) return;
    }
  }

 private:
  // Rows count upwards here.
  static Vec along(Cell way) { return {float(way.column), float(way.row)}; }
  Cell quartersOf(Vec place) const {
    return {int(std::lround((place.x - corner.x) / 25)), int(std::lround((place.y - corner.y) / 25))};
  }
  Cell cellOf(Vec place) const {
    return {int(std::floor((place.x - corner.x) / 100)), int(std::floor((place.y - corner.y) / 100))};
  }
  Vec middleOf(Cell cell) const { return corner + Vec{50, 50} + along(cell) * 100; }
  static Cell facing(const Node& craft) {
    const double angle = craft.rotation.z * degree;
    return {int(std::lround(std::cos(angle))), int(std::lround(std::sin(angle)))};
  }
  Child::Nodes enemies() const {
    Child::Nodes found;
    for (Node* enemy : child.node(scene.enemies).children())
      if (enemy->running()) found.push_back(enemy);
    return found;
  }

  // Looks for one of the two rocks on that side: from cell {0, 0} to the right it lies at (100,
  // 75) from the corner, in quarters {4, 3}. The limit on columns keeps paths from leaving through
  // the gate.
  bool isOpen(Cell cell, Cell way) const {
    const Cell next = cell + way;
    const Vec rock = middleOf(cell) + along(way) * 50 + (way.column ? Vec{0, 25} : Vec{25, 0});
    return next.column >= 0 && next.column <= exit.column && !rocks.contains(quartersOf(rock));
  }
  bool areJoined(Cell a, Cell b) const { return std::ranges::count(Cell::ways, b - a) && isOpen(a, b - a); }
  int openSides(Cell cell) const {
    return int(std::ranges::count_if(Cell::ways, [&](Cell way) { return isOpen(cell, way); }));
  }
  // 49 is just short of half a cell: facing right, an enemy at x 50 from the corner is still bound
  // for column 0, one at 52 for column 1.
  Cell boundFor(const Node& enemy) const { return cellOf(enemy.position + along(facing(enemy)) * 49); }

  // The way in which a shot would soon meet an enemy.
  std::optional<Cell> target() const {
    std::optional<Cell> best;
    float nearest = 330;
    for (const Ref<Node>& enemy : enemies()) {
      for (const Cell way : Cell::ways) {
        const Vec gap = enemy->position - ship->position;
        const float ahead = dot(gap, along(way));
        const float aside = distanceBetween(gap, along(way) * ahead);
        const bool comes = facing(*enemy) == Cell() - way;
        if (ahead < 0 || ahead > std::min(nearest, comes ? 330.f : 150.f) || aside > 28) continue;
        Cell cell = cellOf(ship->position);
        // A wall in between stops this walk early, and the enemy is then skipped. A gap of 330 can
        // cross four cell borders, as from 90 to 420.
        for (int cells = 0; cells < 4 && cell != cellOf(enemy->position) && isOpen(cell, way); ++cells)
          cell = cell + way;
        if (cell != cellOf(enemy->position)) continue;
        best = way;
        nearest = ahead;
      }
    }
    return best;
  }

  bool isSafe(Cell next) const {
    const float walked = float(scene.secondsACell) * 100;  // by an enemy meanwhile
    return std::ranges::none_of(enemies(), [&](Ref<Node> enemy) {
      const Cell bound = boundFor(*enemy);
      const float left = distanceBetween(enemy->position, middleOf(bound));
      if (bound == next || bound == here) return bound == next;
      const bool leavesIt = bound - facing(*enemy) == next;
      const bool mayComeBack = !leavesIt || openSides(bound) == 1;
      // An enemy on its way out of next blocks it while it would still be too close when the ship
      // arrives; one that may turn into next blocks it if it gets to its own cell's middle by
      // then. At 0.5 seconds a cell, that is with more than 82 left, or less than 55.
      return areJoined(next, bound) && ((leavesIt && left > 32 + walked) || (mayComeBack && left < walked + 5));
    });
  }

  // Searches breadth first from here to the nearest wanted cell. For each cell found, first keeps
  // the neighbour of here through which it was reached, so the answer is one step, or here itself
  // if an enemy is bound for it.
  Cell nextCell() const {
    std::set<Cell> wanted;
    for (const Ref<Node>& enemy : enemies()) wanted.insert(boundFor(*enemy));
    if (wanted.empty() && here == exit) return exit + Cell{1, 0};
    if (wanted.empty()) wanted.insert(exit);
    std::map<Cell, Cell> first = {{here, here}};
    for (std::deque<Cell> next = {here}; !next.empty(); next.pop_front()) {
      const Cell at = next.front();
      if (wanted.contains(at)) return first[at];
      for (const Cell way : Cell::ways)
        if (isOpen(at, way) && first.emplace(at + way, at == here ? at + way : first[at]).second)
          next.push_back(at + way);
    }
    throw std::runtime_error("the maze has no way there");
  }

  // One that is too near to be shot in time is fled from.
  bool mustFlee() const {
    // How far an enemy gets before the gun is ready: with 0.4 seconds left, one closer than 102 is
    // fled from.
    const float walked = float(std::max(0., scene.reload - (Time::now - firedAt))) * 100;
    return walked > 0 && std::ranges::any_of(enemies(), [&](Ref<Node> enemy) {
             return boundFor(*enemy) == here && distanceBetween(enemy->position, ship->position) < walked + 62 &&
                    target();
           });
  }

  void decide() {
    here = goal;
    if (mustFlee()) {
      for (const Cell way : Cell::ways)
        if (isOpen(here, way) && way != target() && isSafe(here + way)) goal = here + way;
      return;
    }
    const Cell next = nextCell();
    const std::optional<Cell> aim = target();
    // With a target off the path goal stays at here, so that fly can turn the ship and shoot
    // first.
    if (isSafe(next) && (!aim || *aim == next - here)) goal = next;
  }

  void set(int finger, Key key, const char* onPad, bool down) {
    if (child.byRemote) Input::key(key, down);
    else Input::finger(finger, down, padPlaces.try_emplace(onPad, Child::placeOf(child.node(onPad))).first->second);
  }
  void hold(Cell way) {
    const Cell before = std::exchange(held, way);
    if (way == before) return;
    // The old key goes up before the new one goes down, as all directions share finger 0. An empty
    // Cell only releases.
    for (const auto& [which, down] : {std::pair(before, false), {way, true}}) {
      if (which.column) set(0, which.column > 0 ? Key::Right : Key::Left, which.column > 0 ? "Right" : "Left", down);
      if (which.row) set(0, which.row > 0 ? Key::Up : Key::Down, which.row > 0 ? "Up" : "Down", down);
    }
  }
  void trigger(bool down) {
    if (std::exchange(isFiring, down) != down) set(1, Key::Enter, "Attack", down);
    if (down) firedAt = Time::now;
  }

  Child& child;
  const Scene scene;
  const Ref<Node> ship;
  Vec corner;
  std::set<Cell> rocks;
  std::map<std::string, Vec> padPlaces;
  Cell exit, here, goal, held;
  // Starts as if just fired, so the first shot waits for a full reload too.
  double firedAt = Time::now;
  bool isFiring = false;
};

inline void clearMaze(Child& child, MazePilot::Scene scene) {
  if (child.rightly() && child.node("steering").running()) MazePilot(child, scene).fly();
}

}  // namespace app
