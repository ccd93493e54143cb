// A cabinet of four by four prizes, each kind once in every row and every column. Row by row the child fills the gap.
#include <algorithm>

#include "app/core/SoundMgr.h"
#include "app/games/units19-24/Stagecraft.h"
#include "app/gameshell/GameFamilies.h"

namespace app {

// RefreshGame fills the cabinet, lays out four cards and runs FillGap row by row. SetSubjectUI
// must come first, since it collects the gaps that the later steps read from sbjAswList.
struct GamePrimaryT21L5 : GameRuvaBasePnl {
  static constexpr size_t side = 4;
  // As a kind occurs once in a row, hiding one kind leaves exactly one gap there, and sbjAswList
  // ends up with four entries in row order.
  static constexpr int subjectList[3][side][side] = {{{1, 2, 3, 4}, {3, 4, 2, 1}, {2, 1, 4, 3}, {4, 3, 1, 2}},
                                                     {{3, 1, 2, 4}, {2, 4, 3, 1}, {1, 2, 4, 3}, {4, 3, 1, 2}},
                                                     {{2, 4, 3, 1}, {1, 3, 4, 2}, {3, 2, 1, 4}, {4, 1, 2, 3}}};
  static constexpr float location_org = 1150, location_left = 0;

  std::vector<std::string> prizes;  // four kinds for each subject
  Ref<Node> board, cross, cells, ltArr, front, guangquan, spinePartical;
  FIELDS(GameRuvaBasePnl, prizes, board, cross, cells, ltArr, front, guangquan, spinePartical)

  Nodes sbjAswList;  // the gap of each row

  GamePrimaryT21L5() {
    pace.next = 1;
    pace.win = 4;
    pace.end = 0;
    choices.keepsOrder = true;
    stroke = {{0, -250}};  // between the two cards in the middle
  }

  // Kinds count from 1: for gameIndex 1 and kind 3 this is prizes[1 * 4 + 2].
  const std::string& PrizeOf(int kind) const { return prizes[size_t(gameIndex) * side + size_t(kind - 1)]; }
  // Returns a reference, so the same call reads a picture or replaces it.
  static std::string& ShownOn(Node& holder) { return imageOf(holder.child("picture")); }

  Routine RefreshGame() override {
    Say(introduction());
    cells->hideChildren();
    Say("T21L5BigIn");
    co_await tween(board, 0.5).xTo(location_left);
    co_await SetSubjectUI();
    co_await ShowDatiBoard();
    for (size_t row = 0; row < side; ++row) {
      co_await FillGap(sbjAswList[row]);
      // Correct() below stands for the last row; the first three are counted here.
      if (row + 1 == side) break;
      CountRight();
      Verdict(true);
    }
    for (const Ref<Node>& light : {guangquan, cross}) light->setActive(false);
    Correct();
    co_await seconds(2);
    if (IsPk()) co_return;
    for (Node* button : ltArr->children()) button->anim().play("xiaoshi");
    Say("T21L5SmallOut");
    Say("T21L5BigOut");
    tween(board, 1).xTo(location_org);
  }

  Routine SetSubjectUI() {
    // The kind to hide in each row, all different. With grid 0 and {3, 1, 4, 2}, row 0 hides its
    // third cell and row 1 its last.
    const std::vector<int> sbjAswArr = Random::distinct(side, 1, side);
    const int grid = Random::between(0, 2);
    sbjAswList.clear();
    for (size_t i = 0; i < side * side; ++i) {
      Node& cell = cells->nth(i);
      const int kind = subjectList[grid][i / side][i % side];
      const bool isGap = kind == sbjAswArr[i / side];
      if (isGap) sbjAswList.push_back(cell);
      // A gap gets its picture too, though hidden: FillGap compares the cards with it and reveals
      // it at the end.
      ShownOn(cell) = PrizeOf(kind);
      ShowGap(cell, isGap);
      cell.setActive(true);
      Say("T21L5EleIn");
      co_await seconds(0.2);
    }
    co_await at(3.4);
  }
  static void ShowGap(Node& cell, bool isGap) {
    cell.child("picture").setActive(!isGap);
    cell.child("QIson").setActive(isGap);
  }

  Routine ShowDatiBoard() {
    const std::vector<int> aswArrLt = Random::distinct(side, 1, side);
    ShowLight(*sbjAswList.front());
    SetChoices(*ltArr);
    for (size_t slot = 0; slot < side; ++slot) {
      Node& button = ltArr->nth(slot);
      ShownOn(button) = PrizeOf(aswArrLt[slot]);
      button.setActive(true);
      button.anim().play("ruchang");
      Say("T21L5EleIn");
      co_await seconds(0.2);
    }
    Input::focus = ltArr->children().front();
  }

  void ShowLight(const Node& gap) {  // on the gap, and on the row and the column that it belongs to
    guangquan->setWorldPosition(gap.worldPosition());
    // Each bar moves along one axis. The positions are local, so cross and cells have to share
    // their origin and scale.
    cross->child("row").position.y = gap.position.y;
    cross->child("column").position.x = gap.position.x;
    for (const Ref<Node>& light : {guangquan, cross}) light->setActive(true);
  }

  Routine FillGap(Ref<Node> gap) {
    ShowLight(*gap);
    // ShowDatiBoard has put all four kinds on the cards, so there is one to find, and the
    // dereference relies on that.
    right = *std::ranges::find(ltArr->children(), ShownOn(*gap), [](Node* card) { return ShownOn(*card); });
    co_await Choose();
    while (ShownOn(*chosen) != ShownOn(*gap)) {
      chosen->anim().play("refuse");
      Miss();
      co_await Choose();
    }
    Say("T21L5To");
    // A copy flies while the card stays in place for the later rows. The gap shows its own picture
    // once the copy has arrived.
    ShownOn(*front) = ShownOn(*gap);
    front->setWorldPosition(chosen->worldPosition());
    front->setActive(true);
    co_await tween(front, 1).worldTo(gap->worldPosition());
    front->setActive(false);
    ShowGap(*gap, false);
    flash(*spinePartical, *gap);
    chosen = board;  // for the mark to stand beside
  }
};
COMPONENT(GamePrimaryT21L5)

}  // namespace app
