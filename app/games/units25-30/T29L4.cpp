// A scanner shows the mines for a moment; then the child flies the one safe way from memory.
#include "app/games/common/GamePiece.h"
#include "app/games/common/Steering.h"
#include "app/games/common/Wipes.h"
#include "app/gameshell/Maze.h"
#include "app/gameshell/StepGame.h"

namespace app {

// A round lays its mines, lets the scanner show them column by column and then opens the steering.
// LayMines fills booms and safeWay first; the scanner's calls reach Reveal, which reads booms, and
// TryMoveDir ends the flight on a mine or at the exit. shipCell leads, and the drawn ship follows
// it.
class GamePrimaryT29L4 : public StepGame {
 public:
  Ref<Node> feichuan, chuansongdai_spine, saomiao, boomPreset, mines, baozha_texiao;
  Ref<ScreenWipe> front;
  FIELDS(StepGame, feichuan, chuansongdai_spine, saomiao, boomPreset, mines, baozha_texiao, front)

  GamePrimaryT29L4() { slowestTempo = 1; }

  void Reveal(int column) {
    // One sound for the whole sweep, at its first column, even if no mine lies there.
    if (!std::exchange(has, true)) Say("T26L1FadeIn");
    for (const auto& [cell, boom] : booms)
      if (cell.column == column) ShowMine(boom);
  }

 private:
  // Cell (0, 0) lies at startPosition, and add is the step between cells; rows count downwards, so
  // its y is negative. On the first board cell (2, 1) is at -213 + 287.6 = 74.6 and 149 - 152 =
  // -3.
  struct Board {
    Grid grid;
    Vec startPosition, add, entersAt, waitsAt;
  };
  static constexpr Board boards[] = {{{4, 3}, {-213, 149}, {143.8f, -152}, {-1040, 145}, {-346, 145}},
                                     {{5, 4}, {-255, 195}, {127, -130}, {-1040, 198}, {-384, 198}},
                                     {{6, 5}, {-294, 238}, {117, -118}, {-1040, 240}, {-406, 240}}};
  static constexpr double moveTime = 0.5, rotateTime = 0.3;
  // One step left of the first cell, so that flying in is an ordinary step to the right.
  static constexpr Cell outside = {-1, 0};

  Board board = {};
  std::vector<Cell> safeWay;
  std::map<Cell, Ref<Node>> booms;
  Cell shipCell, lastMoveDir;
  bool has = false;  // the scanner has sounded in this round

  Cell exit() const { return {board.grid.columns - 1, board.grid.rows - 1}; }
  Vec PlaceOf(Cell cell) const { return board.startPosition + board.add * Vec{float(cell.column), float(cell.row)}; }

  Routine PlayLayer(int round) override {
    if (currectCount + errorCount == 0) isGameStart = false;
    // Who has flown onto a mine is led past the next ones, also where hints are off.
    tipsAlways = !isPass && errorCount > 0;
    tipMaxTime = tipsAlways ? 2 : HUGE_VAL;
    board = boards[round - 1];
    for (int other = 1; other <= roundCount; ++other)
      node("ti" + std::to_string(other) + "Spine").setActive(other == round);
    AskTask();
    LayMines();
    co_await DoGameProgress();
    isGameStart = true;
    co_await Act();
    // A failed flight has ended on a mine, so booms has an entry for shipCell.
    if (isPass) co_await OnAnswerCorrect();
    else co_await TryGameOver(booms.at(shipCell));
  }

  // On every cell beside one way through a maze.
  void LayMines() {
    Maze maze(board.grid.columns, board.grid.rows);
    const std::vector<Maze::Cell> solvePath = Maze::RemoveCloseRote(maze.Search(0, 0, exit().column, exit().row));
    std::set<Cell> boomCells;
    for (const Maze::Cell& cell : solvePath)
      for (const Maze::Cell& beside : maze.GetNeighbor(cell)) boomCells.insert({beside.x, beside.y});
    // The way begins outside, so that DoTipContent finds the ship there too.
    safeWay = {outside};
    for (const Maze::Cell& cell : solvePath) {
      safeWay.push_back({cell.x, cell.y});
      // Cells of the way are neighbours of one another and so got into the set; they leave it only
      // now that all are collected.
      boomCells.erase(safeWay.back());
    }
    booms.clear();
    for (const Cell cell : boomCells) {
      booms[cell] = boomPreset->clone(mines);
      booms[cell]->position = PlaceOf(cell);
    }
  }

  Routine DoGameProgress() {
    has = false;
    shipCell = outside;
    // Must agree with the rotation reset below, because TryMoveDir turns the ship only when the
    // direction changes.
    lastMoveDir = Cell::right;
    Say("T29L4FeichuanChuxian");
    chuansongdai_spine->anim().play("chuansongdian", Loop);
    saomiao->anim().play("idle");
    saomiao->anim().advance(0);
    feichuan->position = board.entersAt;
    feichuan->rotation = {};
    feichuan->scale = {1, 1, 1};
    feichuan->setActive(true);
    feichuan->anim().play("daiji", Loop);
    co_await tween(feichuan, 2).moveTo(board.waitsAt);
    feichuan->anim().play("rest");
    Say("T29L4Saomiao");
    saomiao->anim().play("fly" + std::to_string(currentRound));
    co_await at(5);
    feichuan->anim().play("dianhuo");
    co_await at(6);
    feichuan->anim().play("daiji", Loop);
  }

  // boom is taken by value, as the routine outlives the loop in Reveal that started it.
  Routine ShowMine(Ref<Node> boom) {
    boom->setActive(true);
    boom->anim().playThenLoop("ruchang", "daiji");
    co_await seconds(2);
    boom->setActive(false);
  }

  // ---- steering ----

  void AimHand() override {
    presses.clear();
    if (shipCell == outside) presses = {"Right"};  // in the field it might press towards a mine
  }

  // The key that leads past the mines or, with a remote, the next cell.
  void DoTipContent() override {
    // A ship that still flies stands on this way, since a step off it meets a mine. At the exit,
    // where here[1] would not exist, the round is decided.
    const auto here = std::ranges::find(safeWay, shipCell);
    const Cell next = here[1], way = next - here[0];
    const Node& cells = node("ti" + std::to_string(currentRound) + "Spine/cells");
    if (ByRemote()) right = cells.children()[size_t(board.grid.IndexOf(next))];
    else right = node(way.row == 0 ? way.column > 0 ? "Right" : "Left" : way.row > 0 ? "Down" : "Up");
    StepGame::DoTipContent();
  }

  void GameUpdate() override {
    const Cell way = node("steering").get<Steering>().Step();
    // Cell() means no step. From outside only a step to the right lands on the grid, and no step
    // leads back out.
    if (way != Cell() && board.grid.Holds(shipCell + way)) TryMoveDir(way);
  }

  Routine TryMoveDir(Cell dir) {
    // Steering stays closed until the ship has arrived; OpenCtrl is left out once the flight is
    // decided.
    CloseCtrl();
    shipCell = shipCell + dir;
    // Rows count downwards and y upwards, hence the minus: a step down is the direction (0, -1).
    if (std::exchange(lastMoveDir, dir) != dir)
      co_await tween(feichuan, rotateTime).turnTo({0, 0, Angle_360({}, {float(dir.column), float(-dir.row)})});
    Say("T29L4FeichuanFei");
    co_await tween(feichuan, moveTime).moveTo(PlaceOf(shipCell)).ease(Ease::Linear);
    if (shipCell == exit()) Decide(true);
    else if (booms.contains(shipCell)) Decide(false);
    else OpenCtrl();
  }

  // ---- the end of a flight ----

  Routine TryGameOver(Ref<Node> targetBoom) {
    isGameStart = false;
    Say("T29L4PengdaoYulei");
    for (const auto& [cell, boom] : booms) {
      boom->setActive(true);
      boom->anim().play("shanshuo");
    }
    co_await seconds(2);
    targetBoom->anim().play("baozha");
    Explode(*baozha_texiao, *feichuan, 3);
    feichuan->setActive(false);
    co_await seconds(1);
    CountWrong();
    Verdict(false);
    co_await seconds(IsPk() ? 2 : 1.5);
    if (!IsPk()) DoGameFadeOut();
  }

  Routine OnAnswerCorrect() {
    tween(feichuan, 0.3).turnTo({0, 0, -27.232f}).then([this] {
      after(0.5, [this] { Say("T29L4FeichuanBeiXishou"); });
      tween(feichuan, 3).moveTo({433, -234});
      tween(feichuan, 2).delay(1).scaleTo(0);
    });
    co_await Won(0, 3.5, 1);
    if (RoundFollows()) DoGameFadeOut();
    co_await seconds(1);
  }

  void DoGameFadeOut() {
    Say("T29L4Zhuanchang");
    front->PlayEffect();
    mines->destroyChildren();
  }
};
COMPONENT(GamePrimaryT29L4)

// The scanner. Its sweep calls "Sao2_4" as it passes the fourth column of the second board.
class T29L4Saomiao : public GamePiece<GamePrimaryT29L4> {
 public:
  bool call(std::string_view operation) override {
    if (!operation.starts_with("Sao")) return false;
    // "Sao2_4" gives '4' - '1' = 3, the column counted from 0. A single digit is enough for the
    // six columns of the largest board.
    instance().Reveal(operation.back() - '1');
    return true;
  }
};
COMPONENT(T29L4Saomiao)

}  // namespace app
