// Nine tiles lie between an entrance at the lower left and an exit at the upper right. The child turns them until the
// road is whole, and a friend walks it. No turn is wrong.
#include <algorithm>

#include "app/core/SoundMgr.h"
#include "app/games/common/GridCursor.h"
#include "app/games/common/QuarterTurn.h"
#include "app/gameshell/ActionGame.h"
#include "engine/lists.h"

namespace app {

// Lay turns a string of digits into the road and its tiles, StartGame jumbles them, and
// OnChoiceGame1 turns them until all are right. ShowOutcome then walks the friend along the same
// road, which also guides the hint.
struct GamePrimaryT17L2 : ActionGame {
  // For each layer three roads, by the numbers of their tiles from the entrance on; 1 to 9 in reading order.
  static constexpr std::string_view roads[3][3] = {
      {"78963", "78523", "74123"}, {"74523", "7458963", "7854123"}, {"741258963", "789654123", "7896523"}};
  // Both lie just outside the 3 by 3 grid, so that the first and last tiles also have a neighbour
  // on either side when TileFor looks for their openings.
  static constexpr Cell entrance = {-1, 2}, exit = {3, 0};
  static constexpr double rotateSpeed = 0.2, secondsATile = 0.45, secondsAway = 1;
  static constexpr float offStage = 900;

  Ref<GridCursor> board;
  Ref<Node> tiles, kinds, renwu, caidai;
  FIELDS(ActionGame, board, tiles, kinds, renwu, caidai)

  std::vector<Cell> road;         // with entrance and exit
  // The order must match grid.IndexOf, by which presses, hints and the walk find their tile.
  std::vector<QuarterTurn> laid;  // in reading order
  Ref<Node> walker;

  GamePrimaryT17L2() { isGameStart = true; }

  Routine Prologue() override {
    choices.takesRepeats = true;
    board->Set(3, 3);
    board->pressed = [this](Cell cell) { OnChoiceGame1(laid[board->grid.IndexOf(cell)]); };
    if (IsPk()) co_return;
    isGameStart = false;
    Lay(roads[0][0]);
    Say("T17L2Prologue");
    // These are indices, so they mean the tiles numbered 8 and 9 of the road 78963. Each is set
    // back a quarter at once, and the loop below turns it right again before the child's eyes.
    for (const int tile : {7, 8}) laid[size_t(tile)].Turn(*this, 0, -1);
    // Not awaited: the friend walks in for 1.5 seconds while the tiles are being turned.
    Enter(1);
    for (const int tile : {7, 8}) {
      co_await seconds(0.8);
      Say("T17L2DaoluXuanzhuan");
      co_await laid[size_t(tile)].Turn(*this, 0.45);
    }
    co_await Walk();
    co_await at(9);
    isGameStart = true;
  }

  Routine StartGame(int round) override {
    Lay(roads[round - 1][Random::between(0, 2)]);
    for (QuarterTurn& tile : laid) tile.Jumble(*this, 0);
    board->MoveTo({});
    co_await Enter(round);
  }
  void AimHand() override { stroke = {InScene(*FirstWrongTile().picture)}; }
  QuarterTurn& FirstWrongTile() {  // on the way from the entrance
    // Entrance and exit have no tile and are passed over. The result is dereferenced below, so
    // some tile of the road must still lie wrong.
    const auto isWrong = [this](Cell cell) {
      return board->grid.Holds(cell) && !laid[board->grid.IndexOf(cell)].IsRight();
    };
    return laid[board->grid.IndexOf(*std::ranges::find_if(road, isWrong))];
  }

  // ---- the board ----

  void Lay(std::string_view numbers) {
    road = {entrance};
    for (const char number : numbers) road.push_back({(number - '1') % 3, (number - '1') / 3});
    road.push_back(exit);
    // Matches Walk: 78963 makes seven cells with entrance and exit, hence six steps of 0.45
    // seconds and one second to leave, 3.7 in all.
    lastOutcome = secondsATile * double(road.size() - 1) + secondsAway;
    tiles->destroyChildren();
    laid.clear();
    for (const Cell cell : board->grid.Cells()) laid.push_back(TileFor(cell));
    Say("T17L2LumianDaoluTanchu");
  }

  // Unturned, a straight tile leads up and down, and a bend up and to the right.
  QuarterTurn TileFor(Cell cell) {
    const auto on = std::ranges::find(road, cell);
    if (on == road.end()) return {Clone("lawn", cell, 0), QuarterTurn::Always};
    // The ways run clockwise from up = 0 to left = 3. Opposite sides have equal parity and take a
    // straight tile. A bend is turned by the first of its two neighbouring sides: in from the left
    // (3) and out at the top (0) gives 3 quarters.
    const int in = indexIn(Cell::ways, on[-1] - cell), out = indexIn(Cell::ways, on[1] - cell);
    if (in % 2 == out % 2) return {Clone("straight", cell, in), QuarterTurn::AfterHalfATurn};
    return {Clone("bend", cell, (in + 1) % 4 == out ? in : out)};
  }

  Ref<Node> Clone(const char* kind, Cell cell, int quarters) {
    Node& tile = kinds->child(kind).clone(tiles);
    tile.position = board->grid.PlaceOf(cell);
    // The solved angle belongs to the tile, while the picture inside is handed out for turning.
    // Negative degrees turn clockwise, as the ways are counted.
    tile.rotation.z = -90.f * float(quarters);
    return tile.child("picture");
  }

  void OnChoiceGame1(QuarterTurn& tile) {
    // A press during a turn is dropped, so each turn starts from a finished one.
    if (tile.turning.running()) return;
    tile.picture->parent()->parent()->toFront();
    Say("T17L2DaoluXuanzhuan");
    tile.Turn(*this, rotateSpeed);
    if (std::ranges::all_of(laid, &QuarterTurn::IsRight)) Decide(true);
  }

  // ---- walking ----

  Routine WalkTo(std::vector<Vec> places, double seconds) {
    walker->anim().play("zou", Loop);
    for (const Vec place : places) {
      Say("T17L2Zoulu");
      co_await tween(walker, seconds).moveTo(place).ease(Ease::Linear);
    }
    walker->anim().reset();
  }

  Routine Enter(int round) {
    walker = renwu->nth(round - 1);
    const Vec waiting = board->grid.PlaceOf(entrance);
    walker->position = {-offStage, waiting.y};
    walker->setActive(true);
    return WalkTo({waiting}, 1.5);
  }

  Routine Walk() {
    std::vector<Vec> places;
    for (const Cell cell : road) {
      // The friend already waits at the entrance, so the first step leads to the first tile.
      if (cell != entrance) places.push_back(board->grid.PlaceOf(cell));
      if (board->grid.Holds(cell)) laid[board->grid.IndexOf(cell)].picture->child("lit").setActive(true);
    }
    co_await WalkTo(places, secondsATile);
    const std::vector<Vec> away = {{offStage, places.back().y}};
    co_await WalkTo(away, secondsAway);
    walker->setActive(false);
  }

  Routine ShowOutcome(bool) override {
    caidai->setActive(false);
    // Runs beside the walk returned below, so the verdict comes while the friend is still on the
    // road.
    after(0.5, [this] {
      chosen = node("chukou");
      Verdict(true);
      caidai->setActive(true);
    });
    return Walk();
  }
};
COMPONENT(GamePrimaryT17L2)

}  // namespace app
