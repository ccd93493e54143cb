// Three sliding pictures, ever larger. A piece beside the gap is tapped or swiped, or comes with an arrow key.
#include "app/games/units13-18/SlidingPicture.h"

namespace app {
namespace {

bool happens(int percent) { return Random::between(0, 99) < percent; }

// Where the gap goes next in a shuffle.
Cell GetDir(Cell gap, Cell corner) {
  if (gap.column == corner.column) {
    if (happens(50)) return Cell::left;
  } else if (happens(40)) {
    return gap.column == 0 || happens(50) ? Cell::right : Cell::left;
  }
  if (gap.row == corner.row) return Cell::up;
  return gap.row == 0 || happens(50) ? Cell::down : Cell::up;
}

void shuffle(SlidingBoard& puzzle, int slides) {
  while (puzzle.gap() != Cell()) {
    const Cell gap = puzzle.gap();
    puzzle.MoveGap(gap.column > gap.row || (gap.column == gap.row && happens(50)) ? Cell::left : Cell::up);
  }
  while (puzzle.gap().row < puzzle.corner().row) puzzle.MoveGap(Cell::down);
  for (int slide = 0; slide < slides || puzzle.IsSolved(); ++slide)
    puzzle.MoveGap(GetDir(puzzle.gap(), puzzle.corner()));
}

}  // namespace

struct GamePrimaryT16L5 : SlidingPicture {
  static constexpr double patience = 10, ledOn = 2;  // seconds, before a hint and before the one that follows it
  std::optional<Cell> shown;                         // where the piece lies that the hand has tapped

  GamePrimaryT16L5() {
    tipMaxTime = patience;
    tipsAgain = true;
    tipsAlways = !IsPk();  // there they are paid for
    lastOutcome = 4;
  }

  Routine StartGame(int round) override {
    constexpr int slidesACell = 30;
    const Grid grid = panels[round - 1];
    LayOut(grid, size_t(Random::between(0, int(textureList.size()) - 1)));
    board->swiped = [this](Cell cell, Cell way) { Swiped(cell, way); };
    co_await at(1);
    shuffle(puzzle, slidesACell * grid.columns * grid.rows);
    Say("T16L5CardChange");
    ShowShuffled(slideTime);
    co_await at(2);
  }

  // Hardly a child sees the whole way home: whoever hesitates is shown the next piece, and whoever takes that one is
  // led on.
  void AimHand() override {
    SlidingPicture::AimHand();
    shown = puzzle.gap() - NextSlide();
  }
  void DoTipContent() override {
    shown = puzzle.gap() - NextSlide();
    right = NextPiece();
    tipMaxTime = patience;
    SlidingPicture::DoTipContent();
  }
  void Began() override {
    const bool isLed = puzzle.gap() == std::exchange(shown, std::nullopt);
    tipMaxTime = isLed && !IsPk() ? ledOn : patience;
  }

  // Only a deliberate stroke away from the gap leaves the piece where it is.
  void Swiped(Cell cell, Cell way) {
    constexpr double quickPress = 0.1;  // seconds
    const Cell toGap = puzzle.gap() - cell;
    if (way + toGap != Cell() || Time::realNow - Input::pointer().since < quickPress) MoveCard(toGap);
  }

  Routine ShowOutcome(bool) override {
    co_await seconds(0.5);
    co_await LastCardItemReturn();
    co_await Conclude(true);
  }
};
COMPONENT(GamePrimaryT16L5)

}  // namespace app
