// A picture is cut into pieces and the last one taken out; the child slides the others through the gap until all are
// at home. The lesson and the challenge bring their shuffles and their ways of touching.
#pragma once
#include "app/core/SoundMgr.h"
#include "app/games/common/GridCursor.h"
#include "app/games/common/SlidingBoard.h"
#include "app/gameshell/ActionGame.h"

namespace app {

class SlidingPicture : public ActionGame {
 public:
  std::vector<std::string> textureList;
  Ref<GridCursor> board;
  Ref<Node> easel, cards, cardItem, model, ExPos, huanxiong;
  FIELDS(ActionGame, textureList, board, easel, cards, cardItem, model, ExPos, huanxiong)

 protected:
  static constexpr Grid panels[] = {{3, 2, 220}, {3, 3, 165}, {4, 3, 165}};
  static constexpr double slideTime = 0.3;
  static constexpr float hidePos = 1500;

  SlidingBoard puzzle;

  SlidingPicture() {
    titleTime = 5;
    introduces = false;
    isGameStart = true;
  }

  // It taps or swipes the piece that is next on the way home.
  void AimHand() override {
    const Cell gap = puzzle.gap();
    stroke = {InScene(board->node(), board->grid.PlaceOf(gap - NextSlide()))};
    if (swipes) stroke.push_back(InScene(board->node(), board->grid.PlaceOf(gap)));
  }
  Cell NextSlide() const { return puzzle.WayToNextColumn().front(); }
  Ref<Node> NextPiece() const { return pieces[puzzle.PieceAt(puzzle.gap() - NextSlide())]; }
  bool swipes = false;

  virtual void Began() {}    // a slide has
  virtual void Arrived() {}  // a slide has ended, and the picture is not whole yet

  // Lays the whole picture on the easel, which then comes in.
  void LayOut(const Grid& grid, size_t picture) {
    constexpr float joint = 4, rim = 44;
    for (const Ref<Node>& piece : pieces) piece->destroy();
    pieces.clear();
    sliding = 0;
    puzzle = SlidingBoard(grid);
    board->Set(grid.columns, grid.rows, grid.size);
    board->node("focus").alpha = 0;  // the arrow keys move no ring here
    board->pressed = [this](Cell cell) {
      if (!swipes && !ByRemote()) MoveCard(puzzle.gap() - cell);  // the remote moves with its arrows, not with OK
    };
    board->takesWay = [this](Cell way) {
      MoveCard(way);
      return true;
    };
    easel->size = board->node().size + Vec{rim, rim};
    node("well").size = board->node().size;
    model->size = board->node().size;
    imageOf(model->child("Image")) = textureList[picture];
    for (const Cell cell : grid.Cells()) {
      Node& piece = cardItem->clone(cards);
      piece.setActive(true);
      piece.size = {grid.size - joint, grid.size - joint};
      piece.position = grid.PlaceOf(cell);
      piece.child("Image").position = piece.position * -1;
      imageOf(piece.child("Image")) = textureList[picture];
      setText(piece.child("Text"), pieces.size() + 1);
      pieces.push_back(piece);
    }
    easel->position.x = hidePos;
    Say("T16L5TitleMove");
    tween(easel, 1).xTo(0).ease(Ease::Linear);
    after(0.5, [this] { Ask(std::string(question->child("Text").get<Text>().text), "T16L5NpcTalk"); });
  }

  void ShowShuffled(double seconds) {
    constexpr float spareSize = 130;
    NextQuestion();
    for (const Cell cell : board->grid.Cells())
      if (cell != puzzle.gap()) Send(puzzle.PieceAt(cell), cell, seconds);
    tween(pieces.back(), seconds).moveTo(ExPos->position).scaleTo(spareSize / board->grid.size).ease(Ease::Linear);
  }

  // A piece that still slides stays where it is going; the others may move already.
  void MoveCard(Cell way) {
    if (!IsControl() || !puzzle.CanSlide(way)) return;
    const Cell to = puzzle.gap();
    const size_t piece = puzzle.PieceAt(to - way);
    if (sliding & (1u << piece)) return;
    Acted();
    SoundMgr::Instance()->PlayEffectSelect();
    puzzle.Slide(way);
    sliding |= 1u << piece;
    Began();
    Send(piece, to, slideTime).then([this, piece] {
      sliding &= ~(1u << piece);
      if (!sliding && puzzle.IsSolved()) Decide(true);
      else Arrived();
    });
  }

  Tween LastCardItemReturn() {
    Say("T16L5SuccessCardMove");
    return tween(pieces.back(), 1).moveTo(board->grid.PlaceOf(puzzle.corner())).scaleTo(1).ease(Ease::Linear);
  }

  // From the mark until the easel has left.
  Routine Conclude(bool isPassed) {
    SayVerdict(isPassed);
    chosen = huanxiong;
    ShowMark(isPassed);
    co_await seconds(1);
    if (IsPk()) co_return;
    Say("T16L5TitleMove");
    tween(easel, 1).xTo(hidePos).ease(Ease::Linear);
    co_await seconds(1.5);
  }

 private:
  Tween Send(size_t piece, Cell to, double seconds) {
    return tween(pieces[piece], seconds).moveTo(board->grid.PlaceOf(to)).ease(Ease::Linear);
  }

  Nodes pieces;          // by their homes, in reading order
  unsigned sliding = 0;  // a bit for each that is under way
};

}  // namespace app
