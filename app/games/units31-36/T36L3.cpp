// Sliding blocks: the child slides blocks out of the way until the one with the gem can leave by the door. The mascot
// keeps a gem for each board. A practice board comes first.
#include "app/games/common/Battle.h"
#include "app/games/common/GridCursor.h"
#include "app/games/common/Staging.h"
#include "app/games/units31-36/BlockJam.h"
#include "app/gameshell/GameFamilies.h"
#include "engine/world.h"

namespace app {

// Reads a board into jam, shows a node for each block and lets the child slide them by finger or
// remote until the target leaves. Both ways end in FangKuaiMove, which moves the block in jam and
// on the screen and calls Decide when the slide settles the question that Act waits for. A block
// has the same index in jam.blocks and in fangKuai. Outside the practice guideStep is none; within
// it one block at a time may move.
struct GamePrimaryT36L3 : ZupGameBasePanel {
  std::vector<Ref<Node>> baoShiList;
  Ref<Node> templates, Level, kuang, xiaoxing, xiaoxing_spine, guangsu_spine, baoshi_texiao, FigerGuide;
  Ref<GridCursor> cursorBoard;
  FIELDS(ZupGameBasePanel, baoShiList, templates, Level, kuang, xiaoxing, xiaoxing_spine, guangsu_spine, baoshi_texiao,
         FigerGuide, cursorBoard)

  using Block = BlockJam::Block;
  static constexpr int none = -1, boardsOfARound = 10;
  static constexpr int practiceOrder[] = {1, 2, 0};  // the blocks: right, up, and the target out
  static constexpr double secondsACell = 0.1;

  BlockJam jam;
  std::vector<Ref<Node>> fangKuai;  // as its blocks
  int guideStep = none;
  int curDragFangKuai = none, dragFinger = 0;
  Vec offset;  // from the dragged block to the finger
  bool isFirst = true;

  GamePrimaryT36L3() {
    tipMaxTime = HUGE_VAL;
    showsHow = false;  // the practice does
  }

  Routine GameStart() override {
    if (!IsPk()) gameIndex = -1;
    Touch& touch = cursorBoard->node().get<Touch>();
    touch.dragBegin.add({this, &GamePrimaryT36L3::FangKuaiBeginDrag});
    touch.drag.add({this, &GamePrimaryT36L3::FangKuaiDrag});
    touch.dragEnd.add({this, &GamePrimaryT36L3::FangKuaiEndDrag});
    cursorBoard->pressed = {this, &GamePrimaryT36L3::FangKuaiClick};
    cursorBoard->isOpen = [this](Cell cell) { return guideStep == none || MayMove(jam.BlockAt(cell)); };
    cursorBoard->Set(BlockJam::grid.columns, BlockJam::grid.rows);
    co_return;
  }

  // ---- a board ----

  Routine RefreshGame() override {
    Level->destroyChildren();
    if (std::exchange(isFirst, false)) {
      Say("EffectMove2");
      co_await tween(kuang, 0.75).xTo(-200);
      co_await tween(xiaoxing, 0.75).xTo(380);
    }
    if (gameIndex >= 0) Ask("移开挡路的，让宝石滑出门！", introduction(3));
    Battle::idle(*xiaoxing_spine);
    CreateLevel();
    co_await ShowLevel();
    cursorBoard->MoveTo(jam.blocks.front().at);
    if (gameIndex < 0) {
      co_await Practise();
      // Practise has set gameIndex to 0, so this call deals the first real board and does not come
      // back here.
      co_await RefreshGame();
    } else {
      co_await Act();
      co_await CorrectCor();
    }
  }

  void CreateLevel() {
    // Board 0 is the practice and the rounds follow with ten boards each, so index 1 draws from 11
    // to 20.
    jam =
        BlockJam::Read(jamBoards[gameIndex < 0 ? 0 : boardsOfARound * gameIndex + Random::between(1, boardsOfARound)]);
    fangKuai.clear();
    for (const Block& block : jam.blocks) {
      const std::string kind = (block.axis == Cell::right ? "Heng" : "Shu") + std::to_string(block.length);
      Node& made = Staging::spawn(templates->child(block.isTarget ? "Target" : kind), *Level, PlaceOf(block, block.at));
      made.scale = {};
      fangKuai.push_back(made);
    }
    // The first block is the target. It carries the picture of the slot that CorrectCor fills for
    // this round; the practice borrows the first one.
    imageOf(fangKuai.front()->child("gem")) = imageOf(*baoShiList[size_t(std::max(0, gameIndex))]);
  }
  Routine ShowLevel() {
    for (const Ref<Node>& block : fangKuai) {
      tween(block, 0.5).scaleTo(1).ease(Ease::OutBack);
      co_await seconds(0.2);
    }
  }
  // The block comes by value so that another cell can be tried on it. Its node sits midway between
  // its first and last cell: three cells from column 1 have their middle in column 2.
  static Vec PlaceOf(Block block, Cell at) {
    block.at = at;
    return (BlockJam::grid.PlaceOf(at) + BlockJam::grid.PlaceOf(block.CellOf(block.length - 1))) * 0.5f;
  }
  static int CellsBetween(Cell a, Cell b) { return std::abs(a.column - b.column) + std::abs(a.row - b.row); }

  // ---- the practice: three slides, each shown and asked for ----

  Routine Practise() {
    // The member itself does the counting, because MayMove and FangKuaiMove read it while Act
    // waits. It must be none again afterwards, or the blocks of the next board stay shut.
    for (guideStep = 0; guideStep < int(std::size(practiceOrder)); ++guideStep) {
      const Block block = jam.blocks[size_t(practiceOrder[guideStep])];
      cursorBoard->MoveTo(block.at);
      EndQuestion();
      if (ByRemote()) Ask("按确定键，让方块滑走！", introduction(1));
      else Ask("跟着小手，把方块滑走！", introduction(4));
      FigerGuide->position = PlaceOf(block, block.at);
      FigerGuide->setActive(true);
      Tween showing = tween(FigerGuide, 1.2).moveBy(block.axis == Cell::right ? Vec{190, 0} : Vec{0, 190}).repeat();
      co_await Act();
      showing.stop();
      FigerGuide->setActive(false);
      if (ByRemote()) co_await seconds(0.5);
    }
    guideStep = none;
    Ask("自己试一试！", introduction(2));
    gameIndex = 0;
    co_await seconds(2.5);
  }
  bool MayMove(int block) const { return block != none && (guideStep == none || block == practiceOrder[guideStep]); }

  // ---- by remote: OK slides the block under the ring, up or left if it can ----

  void GameUpdate() override {
    const int focused = ByRemote() ? jam.BlockAt(cursorBoard->cell()) : none;
    for (size_t i = 0; i < fangKuai.size(); ++i) fangKuai[i]->child("lit").setActive(int(i) == focused);
  }

  void FangKuaiClick(Cell cell) {
    const int index = jam.BlockAt(cell);
    if (!ByRemote() || !MayMove(index)) return;
    const Block block = jam.blocks[size_t(index)];
    // With false this is the end of the run up or left, with true the other one. A block that
    // cannot go that way gets its own cell back.
    Cell target = jam.GetNotNoneIndex(block, false);
    if (target == block.at) target = jam.GetNotNoneIndex(block, true);
    if (target == block.at) return Say("EffectError2");
    Say("EffectMove4");
    // The ring goes as far as the block does, so it stays on the same part of it.
    cursorBoard->MoveTo(cell + target - block.at);
    const double time = IsLeaving(block, target) ? secondsACell / 2 : secondsACell;
    FangKuaiMove(index, target, time);
  }

  // ---- by finger: the block follows within its run, and snaps to one of its ends ----

  Vec FingerAt(Vec place) const { return Level->frame().in(place * (1 / World::unit)); }

  void FangKuaiBeginDrag() {
    const int index = jam.BlockAt(BlockJam::grid.CellAt(FingerAt(Input::pointer().began)));
    // One drag at a time: a second finger is turned away here, and IsDragging keeps its events
    // from the block already held.
    if (!IsControl() || curDragFangKuai != none || !MayMove(index)) return;
    const Block& block = jam.blocks[size_t(index)];
    curDragFangKuai = index;
    dragFinger = Input::pointer().finger;
    // The block may still be popping up or sliding. A running tween would pull against the finger,
    // and the full scale makes up for a growth that was cut short.
    Tween::stopAll(*fangKuai[size_t(index)]);
    fangKuai[size_t(index)]->scale = {1, 1, 1};
    offset = FingerAt(Input::pointer().began) - PlaceOf(block, block.at);
  }
  bool IsDragging() const { return curDragFangKuai != none && Input::pointer().finger == dragFinger; }

  void FangKuaiDrag(Vec place) {
    if (!IsDragging() || !IsControl()) return;
    const Block& block = jam.blocks[size_t(curDragFangKuai)];
    const Vec first = PlaceOf(block, jam.GetNotNoneIndex(block, false)),
              last = PlaceOf(block, jam.GetNotNoneIndex(block, true));
    const Vec wanted = FingerAt(place) - offset;
    // Rows count downwards and y upwards, so the upper end has the greater y and the bounds change
    // places. Across the run both ends agree, which holds the block in its lane.
    fangKuai[size_t(curDragFangKuai)]->position = {std::clamp(wanted.x, first.x, last.x),
                                                   std::clamp(wanted.y, last.y, first.y)};
  }

  // A short push away from the nearer end is enough to send it to the other.
  void FangKuaiEndDrag() {
    constexpr float shortestPush = 0.15f;  // of the run
    if (!IsDragging()) return;
    const int index = std::exchange(curDragFangKuai, none);
    const Block block = jam.blocks[size_t(index)];
    const bool isUpright = block.axis == Cell::down;
    Cell near = jam.GetNotNoneIndex(block, isUpright), far = jam.GetNotNoneIndex(block, !isUpright);
    // Nearness is measured from the cell where the block stood, not from where the finger has left
    // it.
    if (CellsBetween(far, block.at) < CellsBetween(near, block.at)) std::swap(near, far);
    const float run = float(CellsBetween(near, far)) * BlockJam::grid.size;
    // A block without room has both ends in one cell, and its run of 0 must not become the
    // divisor.
    const float gone = near == far ? 0 : distanceBetween(fangKuai[size_t(index)]->position, PlaceOf(block, near)) / run;
    // For a block at one end of a three-cell run, a push of 0.2 goes on to the other end at 0.08
    // seconds a cell, while a push of 0.1 goes back in 0.01 seconds.
    if (gone < shortestPush) return FangKuaiMove(index, near, gone * secondsACell);
    Say("EffectMove4");
    FangKuaiMove(index, far, (1 - gone) * secondsACell);
  }

  // ---- a slide ----

  static bool IsLeaving(const Block& block, Cell target) { return block.isTarget && target == BlockJam::exit; }

  void FangKuaiMove(int index, Cell target, double perCell) {
    constexpr Cell throughTheDoor = {2, 0};
    Block& block = jam.blocks[size_t(index)];
    const Ref<Node> shown = fangKuai[size_t(index)];
    const bool leaves = IsLeaving(block, target), moves = target != block.at;
    const Cell end = leaves ? target + throughTheDoor : target;
    // Needs the old block.at for the distance, so jam is updated after it. A block that snaps back
    // to its own cell is 0 cells away and still gets the time of one.
    Tween slide = tween(shown, perCell * std::max(1, CellsBetween(end, block.at))).moveTo(PlaceOf(block, end));
    if (leaves) slide.then([shown] { shown->setActive(false); });
    // jam has the new cell before the picture arrives, so the next slide is worked out from there
    // even during this one.
    block.at = target;
    // In the practice a real move is enough; on the other boards only the leaving target counts.
    if (leaves || (moves && guideStep != none)) Decide(true);
  }

  Routine CorrectCor() {
    const Ref<Node> slot = baoShiList[size_t(gameIndex)];
    EndQuestion();
    co_await seconds(0.5);
    Say("T36L3HuanHu");
    xiaoxing_spine->anim().play("huanhu", Loop);
    co_await seconds(0.7);
    // The flight below leaves it shrunk and on the slot, so place and size are set anew for each
    // gem.
    guangsu_spine->position = {1, 1};
    guangsu_spine->scale = {1, 1, 1};
    imageOf(guangsu_spine->child("Image")) = imageOf(*slot);
    guangsu_spine->setActive(true);
    Say("T36L3Guang");
    co_await seconds(1);
    co_await tween(guangsu_spine, 0.5).scaleTo(0.35f).worldTo(slot->worldPosition());
    guangsu_spine->setActive(false);
    baoshi_texiao->setWorldPosition(slot->worldPosition());
    Staging::restart(*baoshi_texiao);
    Say("T36L3BaoShi");
    slot->setActive(true);
    chosen = slot;  // where the mark stands
    Correct();
  }
};
COMPONENT(GamePrimaryT36L3)

}  // namespace app
