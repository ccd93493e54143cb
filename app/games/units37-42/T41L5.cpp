// Clay warriors jump over each other on a cross-shaped board, until only one is left.
#include <optional>

#include "app/core/SoundMgr.h"
#include "app/games/common/GridCursor.h"
#include "app/games/units37-42/LayerPuzzle.h"
#include "app/games/units37-42/PegBoard.h"

namespace app {

// The figures live in pegs and the choice in curVct; the buttons are only redrawn from them by
// ShowFigures. A press on the grid cursor reaches OnClickBtn, which chooses, lets go or jumps, and
// Jump ends the layer through Decide once the board is won or stuck.
struct GamePrimaryT41L5 : LayerPuzzle {
  Ref<GridCursor> board;
  Ref<Node> btns, guidePanel, sui_spine, sui_TX;
  FIELDS(LayerPuzzle, board, btns, guidePanel, sui_spine, sui_TX)

  // Row and column as two digits. The remote and the guide begin at the first.
  static inline const std::vector<int> maps[] = {{33, 43},
                                                 {23, 33, 53},
                                                 {24, 32, 33},
                                                 {24, 32, 33, 43},
                                                 {32, 33, 43, 44, 52},
                                                 {13, 22, 23, 24, 33, 43},
                                                 {12, 13, 24, 33, 44, 52, 53},
                                                 {13, 23, 32, 34, 42, 44, 53},
                                                 {33, 42, 43, 44, 52, 53, 54},
                                                 {25, 34, 35, 44, 53, 62, 63}};
  // On the first layer the figure at 33 jumps over 43 and lands here, which leaves one figure.
  static constexpr int guidedLanding = 53;
  // 53 is row 5, column 3, and a Cell takes the column first.
  static Cell CellOf(int digits) { return {digits % 10, digits / 10}; }

  PegBoard pegs;
  std::optional<Cell> curVct;                      // the chosen figure
  bool reachesFreeCells = false;                   // from the first choice on
  bool isClickBtn = false, isCompleteAns = false;  // a pulse runs; a figure crumbles

  Node& ButtonAt(Cell cell) const {
    return btns->child("line" + std::to_string(cell.row) + "/btn" + std::to_string(cell.column));
  }

  Routine SetLevelData() override {
    CreateLevel();
    co_await seconds(1);
    if (IsGuided()) co_await Guide();
    co_await Act();
    TimeLayer(true);
    co_await seconds(isPass ? 1.5 : 1);
    // A jump leaves the jumper on the board, so the set has a first figure even after a win.
    chosen = ButtonAt(*pegs.mapsInBtn.begin());  // the mark stands beside it
    Answer(isPass);
    TimeLayer(false);
  }

  void CreateLevel() {
    pegs = {};
    for (const int figure : maps[gameIndex]) pegs.mapsInBtn.insert(CellOf(figure));
    curVct.reset();
    reachesFreeCells = isClickBtn = isCompleteAns = false;
    // Reads the live state on each call. Until a figure is chosen the cursor goes only to figures,
    // afterwards to any cell of the cross, since a landing is a free cell.
    board->isOpen = [this](Cell cell) {
      return reachesFreeCells ? PegBoard::Holds(cell) : pegs.mapsInBtn.contains(cell);
    };
    board->takesWay = {};
    // Asks IsGuided() again on each call instead of keeping the answer from the start of the
    // layer.
    if (IsGuided()) board->takesWay = [this](Cell) { return IsGuided(); };
    board->pressed = {this, &GamePrimaryT41L5::OnClickBtn};
    board->Set(PegBoard::side, PegBoard::side);
    board->MoveTo(CellOf(maps[gameIndex].front()));
    sui_spine->setActive(false);
    sui_TX->setActive(false);
    ShowFigures();
  }

  // Brings the whole board in line with pegs and curVct, so it has to follow each change of
  // either. It also puts the figures back in the middle of their buttons, which would undo an
  // offset set before it.
  void ShowFigures() {
    for (const Cell cell : board->grid.Cells()) {
      if (!PegBoard::Holds(cell)) continue;
      Node& button = ButtonAt(cell);
      button.scale = {1, 1, 1};
      button.child("banner").position = {};
      button.child("banner").setActive(pegs.mapsInBtn.contains(cell));
      button.child("lock").setActive(curVct == cell);
      button.child("landing").setActive(curVct && pegs.Allows({*curVct, cell}));
    }
  }

  Routine Guide() {
    GuideShow(guidePanel, "T41L5Guide2",
              {.guideTips = "选定一个兵俑进行跳跃消除",
               .guideTipsFollowButton = false,
               .guideTipsPos = {460, 150, 317, 150}});
    co_await Explain(3);
    GuideBtn(board->node("cursor"), ByRemote() ? "T41L5Guide1" : "T41L5Guide4", {.guideTips = "点击锁定的兵俑"});
  }

  void OnClickBtn(Cell cell) {
    // A press is dropped while a pulse runs or a figure crumbles.
    if (isClickBtn || isCompleteAns) return;
    SoundMgr::Instance()->PlayEffectConfirm();
    // The chosen figure has to be pressed again before another can be chosen. Any other press that
    // is no allowed jump keeps the choice. Jump returns early because it redraws and pulses by
    // itself.
    if (curVct == cell) curVct.reset();
    else if (!curVct && pegs.mapsInBtn.contains(cell)) Lock(cell);
    else if (curVct && pegs.Allows({*curVct, cell})) return Jump({*curVct, cell});
    ShowFigures();
    Acknowledge(cell);
  }
  void Acknowledge(Cell cell) {
    isClickBtn = true;
    Staging::pulse(*this, ButtonAt(cell)).then([this] { isClickBtn = false; });
  }

  void Lock(Cell cell) {
    curVct = cell;
    // Stays set for the rest of the layer, even when the choice is dropped.
    reachesFreeCells = true;
    if (!IsGuided()) return;
    board->MoveTo(CellOf(guidedLanding));
    GuideBtn(board->node("cursor"), ByRemote() ? "T41L5Guide3" : "T41L5Guide5", {.guideTips = "点击,跳跃消除兵俑"});
  }

  void Jump(PegBoard::Jump jump) {
    // The board changes at once and the movement only follows it, so the checks below already see
    // the result of the jump.
    pegs = pegs.After(jump);
    curVct.reset();
    ShowFigures();
    Acknowledge(jump.to);
    Node& figure = ButtonAt(jump.to).child("banner");
    // The redrawn figure already belongs to the landing button. It is set back by the way between
    // the two cells and slides home from there, so this has to come after ShowFigures.
    figure.position = board->grid.PlaceOf(jump.from) - board->grid.PlaceOf(jump.to);
    tween(figure, 0.2).moveTo({});
    Crumble(jump.over());
    if (pegs.IsWon() || pegs.JudeFailed()) {
      PassGuide();
      Decide(pegs.IsWon());
    }
  }

  Routine Crumble(Cell cell) {
    isCompleteAns = true;
    sui_spine->position = sui_TX->position = board->grid.PlaceOf(cell);
    sui_spine->anim().reset();
    sui_spine->setActive(true);
    // As long as the jumper's slide, so the burst comes when it has landed.
    co_await seconds(0.2);
    Say("T41L5Explode");
    sui_TX->setActive(true);
    co_await sui_spine->anim().play("animation");
    sui_spine->setActive(false);
    sui_TX->setActive(false);
    isCompleteAns = false;
  }
};
COMPONENT(GamePrimaryT41L5)

}  // namespace app
