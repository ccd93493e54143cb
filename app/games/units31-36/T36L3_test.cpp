/*
 * Plays the sliding-block game from what the screen shows and checks its boards. The player
 * rebuilds the board from the shown nodes, searches for the shortest way out and makes just the
 * first slide, so no plan is kept between turns. The tests run the same search over the board
 * table and check how far a drag must go to count.
 */
#include <deque>

#include "app/games/common/Board_test.h"
#include "app/games/units31-36/BlockJam.h"

namespace app {
namespace {

struct Slide {
  size_t block;
  Cell to;
};

// The fewest slides. With the remote a block goes left or up whenever it can. Empty: there is no way.
std::vector<Slide> solve(const BlockJam& from, bool byRemote) {
  // Breadth first, so the first solved state taken from the queue has the fewest slides. The
  // blocks' places alone tell states apart, as a slide changes nothing else.
  std::set<std::vector<Cell>> known;
  for (std::deque<std::pair<BlockJam, std::vector<Slide>>> open = {{from, {}}}; !open.empty(); open.pop_front()) {
    auto& [jam, slides] = open.front();
    if (jam.IsSolved()) return slides;
    std::vector<Cell> places;
    for (const BlockJam::Block& block : jam.blocks) places.push_back(block.at);
    for (size_t i = 0; i < places.size(); ++i) {
      for (const bool forwards : {false, true}) {
        std::vector<Cell> next = places;
        next[i] = jam.GetNotNoneIndex(jam.blocks[i], forwards);
        if (next == places) continue;
        if (known.insert(next).second) {
          // The front entry is still referenced here; a deque's push_back leaves such references
          // valid.
          open.push_back({jam, slides});
          open.back().first.blocks[i].at = next[i];
          open.back().second.push_back({i, next[i]});
        }
        // If the block cannot go backwards, the continue above skips this, and forwards still gets
        // its turn.
        if (byRemote) break;
      }
    }
  }
  return {};
}

BlockJam seenJam(Child& child) {
  BlockJam jam;
  for (Node* shown : child.node("Level").children()) {
    const bool lies = shown->size.x > shown->size.y;
    const int length = int(std::lround(std::max(shown->size.x, shown->size.y) / BlockJam::grid.size));
    // From the node's middle to its left or top end, whose cell is the block's place: length 3
    // shifts by one cell, length 2 by half.
    const Vec toEnd = (lies ? Vec{-1, 0} : Vec{0, 1}) * (BlockJam::grid.size * float(length - 1) / 2);
    jam.blocks.push_back({BlockJam::grid.CellAt(shown->position + toEnd), lies ? Cell::right : Cell::down, length,
                          bool(shown->find("gem"))});
  }
  return jam;
}

Vec onScreen(Child& child, Cell cell) {
  return child.node("Level").frame().out(BlockJam::grid.PlaceOf(cell)) * World::unit;
}

void awaitTheBlocks(Child& child) {
  child.waitForControl();
  child.wait(0.6);
}

}  // namespace

PLAYER(T36L3, .misses = false, .loses = false) {
  awaitTheBlocks(child);
  if (!child.hasControl()) return;
  const BlockJam jam = seenJam(child);
  const Slide slide = solve(jam, child.byRemote).at(0);
  const Cell from = jam.blocks[slide.block].at;
  if (child.byRemote) return pressCell(child, child.node("cursorBoard").get<GridCursor>(), from);
  child.beforeInput();
  child.player.drag(onScreen(child, from), onScreen(child, slide.to));
}

TEST(T36L3, EveryBoardCanBeSolvedAndNoneIsEasierThanTheOneBefore) {
  ASSERT_EQ(std::size(jamBoards), 31u);
  size_t before = 1;
  for (const std::string_view plan : jamBoards) {
    const size_t slides = solve(BlockJam::Read(plan), false).size();
    // An unsolvable board counts 0 slides and fails here too, since the count starts from 1.
    EXPECT_GE(slides, std::exchange(before, slides)) << plan;
    EXPECT_FALSE(solve(BlockJam::Read(plan), true).empty()) << plan;
  }
}

TEST(T36L3, AShortPushSendsABlockToTheEndAndAShorterOneHome) {
  GamePlayer play("T36L3");
  Child child(play);
  awaitTheBlocks(child);
  const auto push = [&](Cell cell, float way) {
    play.drag(onScreen(child, cell), onScreen(child, cell) + Vec{way, 0});
    play.run(0.6);
    return seenJam(child);
  };
  EXPECT_EQ(push({0, 2}, 90).blocks[0].at, (Cell{0, 2})) << "the practice asks for another block";
  // The short push comes first: the longer one starts from the same cell.
  EXPECT_EQ(push({2, 1}, 20).blocks[1].at, (Cell{2, 1}));
  EXPECT_EQ(push({2, 1}, 40).blocks[1].at, (Cell{4, 1}));
}

}  // namespace app
