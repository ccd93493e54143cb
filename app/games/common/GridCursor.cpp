#include "app/games/common/GridCursor.h"

#include <algorithm>
#include <climits>
#include <cstdlib>
#include <utility>

#include "app/core/SoundMgr.h"
#include "app/gameshell/OtherEx.h"
#include "engine/world.h"

namespace app {

static const Cell arrows[] = {Cell::up, Cell::down, Cell::left, Cell::right};  // by Key
static constexpr Cell ok;  // among the steps: where the ring then is

struct GridRing : Button {  // holds the focus, and keeps the arrow keys for the board
  std::function<bool(Cell)> step;
  bool arrow(Key key) override { return key <= Key::Right && step(arrows[int(key)]); }
};

void GridCursor::wake() {
  Mechanic::wake();
  steps.keepsOrder = steps.takesRepeats = true;
  early.keepsOrder = game().choices.keepsOrder;
  node().solid = true;
  Touch& board = node().add<Touch>();
  board.down.add([this] { touched[Input::pointer().finger] = CellUnder(Input::pointer().place); });
  board.click.add([this] { Tap(Touched()); });
  board.dragEnd.add({this, &GridCursor::Swipe});
  Node& cursor = node("cursor");
  cursor.solid = true;
  GridRing& ring = cursor.add<GridRing>();
  ring.setEnabled(false);
  ring.step = [this](Cell way) {
    if (!steps.Holds()) return Step(way);
    steps.Keep(way);  // after those that wait
    return true;
  };
  ring.click.add([this] { Input::focusShows ? Press(at) : Tap(at); });
  ring.early.add([this] { steps.Holds() ? steps.Keep(ok) : Press(at); });
}

void GridCursor::Set(int columns, int rows, float cellSize) {
  Node& cursor = node("cursor");
  grid = {columns, rows, cellSize > 0 ? cellSize : cursor.size.x};
  node().size = Vec{float(columns), float(rows)} * grid.size;
  cursor.scale = Vec{1, 1, 1} * (grid.size / cursor.size.x);
  taken = {-1, -1};
  const std::vector<Cell> cells = grid.Cells();
  const auto first = std::find_if(cells.begin(), cells.end(), [this](Cell cell) { return IsOpen(cell); });
  Put(first == cells.end() ? Cell() : *first);
}

void GridCursor::MoveTo(Cell cell) {
  Input::ringHasMoved();
  Put(cell);
}
void GridCursor::Put(Cell cell) {
  at = cell;
  node("cursor").position = grid.PlaceOf(cell);
}

void GridCursor::update() {
  if (game().GetPause()) return;
  Node& cursor = node("cursor");
  if (node().children().back() != &cursor) cursor.toFront();  // above the pieces that the game has laid on the board
  GridRing& ring = cursor.get<GridRing>();
  const bool opens = game().IsControl() && !ring.enabled();
  ring.setEnabled(game().IsControl());
  if (opens || !Input::focus) Input::focus = cursor;
  if (!game().IsControl()) return;
  if (const std::optional<Cell> way = steps.Take()) *way == ok ? Take(at) : void(Step(*way));
  else if (const std::optional<Cell> cell = early.Take()) Take(*cell);
}

Cell GridCursor::Touched() {
  const auto cell = touched.extract(Input::pointer().finger);
  return cell ? cell.mapped() : CellUnder(Input::pointer().began);  // it may have come down on something above
}
Cell GridCursor::CellUnder(Vec place) const { return grid.CellAt(node().frame().in(place * (1 / World::unit))); }

// Up and down lead into the next row that has an open cell, left and right stay in the row while they can: so the keys
// reach each open cell, also one that lies askew between others.
bool GridCursor::Step(Cell way) {
  Input::ringStays = takesWay || IsOpen(at);
  if (takesWay && !game().IsControl()) steps.Keep(way);
  if (takesWay && (!game().IsControl() || takesWay(way))) return true;
  const int far = grid.columns + grid.rows;
  Cell best = at;
  int least = INT_MAX;
  for (const Cell cell : grid.Cells()) {
    const Cell to = cell - at;
    const int ahead = to.column * way.column + to.row * way.row;
    const int aside = std::abs(to.column * way.row + to.row * way.column);
    const int cost = way.row != 0 ? ahead * far + aside : ahead + aside * far;
    if (ahead <= 0 || cost >= least || !IsOpen(cell)) continue;
    best = cell;
    least = cost;
  }
  if (best == at) return !leadsOut;
  SoundMgr::Instance()->PlayEffectSelect();
  Put(best);
  return true;
}

void GridCursor::Tap(Cell cell) {
  if (eachTap || !Input::isSlip(game().choices.takesRepeats)) Press(cell);
}
void GridCursor::Press(Cell cell) {
  if (!game().IsControl()) return early.Keep(cell);
  using enum StandingQuestion::Spot;
  const auto spot = cell == taken && !game().choices.takesRepeats ? Taken : Elsewhere;
  if (!game().Standing().IsSameAnswer(node(), spot)) Take(cell);
}
void GridCursor::Take(Cell cell) {
  taken = cell;
  questionOf(*this).Take();
  if (!IsOpen(cell)) return;
  // Else the next tap would meet the ring, and count as a slip. By remote it may have been led on since.
  if (!game().choices.takesRepeats && !Input::focusShows) Put(cell);
  game().Acted();
  pressed(cell);
}

void GridCursor::Swipe() {
  static const Cell ways[] = {Cell::right, Cell::up, Cell::left, Cell::down};  // by Way
  const Pointer& finger = Input::pointer();
  const Cell from = Touched();
  if (!swiped && CellUnder(finger.place) == from) return Tap(from);  // a small finger slips as it taps
  if (!swiped || !game().IsControl() || !IsOpen(from)) return;
  game().Acted();
  swiped(from, ways[int(wayOf(finger.place - finger.began))]);
}

COMPONENT(GridCursor)

}  // namespace app
