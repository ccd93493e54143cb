/*
 * Plays a game in which turnable pieces from a tray are carried onto a four by four board, judging
 * it by what the scene shows. Filled cells, eagles and tray pieces are read into footprints on one
 * grid, and optionsSeen turns these into the moves open to a piece. solutions then searches the
 * moves piece by piece, which tells the player whether a first move still leaves a way to finish.
 * Positions are read from the live scene, so lookAtTheBoard has to come before optionsSeen.
 */
#include "app/games/units37-42/PieceCarrier_test.h"

namespace app {
namespace {

constexpr Grid yard = {4, 4, 140};

// One way to lay a piece. The cells are those it would cover on the board, after the taps have
// turned it.
struct Move {
  Ref<Node> button;
  int taps = 0;
  Footprint cells;
  bool coversEagles = false;  // with each of its stars
};
using Options = std::vector<std::vector<Move>>;  // for each piece in the tray

PieceCarrier& carrierOf(Child& child) { return child.node("dragPanel").get<PieceCarrier>(); }

// The eagles hang under different items, so their world positions are brought into the panel's
// frame before the grid is asked for a cell.
Footprint eaglesSeen(Child& child) {
  Footprint eagles;
  for (Node* item : child.node("panel").children())
    for (const Ref<Node>& eagle : child.shown(item->child("eagles")))
      eagles.cells.push_back(yard.CellAt(child.node("panel").frame().in(eagle->worldPosition())));
  return eagles;
}

// The cells of the parts of a piece in the tray, after so many more taps.
Footprint partsOf(Node& button, const char* group, int taps) {
  // The turn the button already has counts too: shown at 90 degrees, with two more taps, makes
  // three quarters.
  const int quarters = int(std::lround(button.child("content").rotation.z / 90)) + taps;
  Footprint parts;
  for (const Node* part : button.child(group).children()) {
    Vec place = part->position;
    // One quarter turn about the piece's own origin: a part at (10, 0) goes to (0, 10), and four
    // turns bring it back.
    for (int quarter = 0; quarter < quarters; ++quarter) place = {-place.y, place.x};
    // The nudge tips a part that lies on the line between two cells to the same side as the
    // others. Only the cells' places relative to each other matter here.
    parts.cells.push_back(yard.CellAt(place + Vec{1, 1}));
  }
  return parts;
}

Options optionsSeen(Child& child) {
  const Footprint filled = filledCells(child.node("stage/map")), eagles = eaglesSeen(child);
  Options options;
  for (const Ref<Node>& button : child.shown(child.node("btns"))) {
    // Added before a place is looked for, so a piece without room keeps an empty list, and
    // solutions then finds 0.
    std::vector<Move>& moves = options.emplace_back();
    // A fourth tap would repeat the first position. A piece that looks alike after a turn gives
    // the same cells again, as a separate move.
    for (int taps = 0; taps < 4; ++taps) {
      const Footprint shape = partsOf(*button, "cells", taps), stars = partsOf(*button, "stars", taps);
      for (const Footprint& place : shape.Places(yard, [&](Cell cell) { return !filled.Covers(cell); })) {
        // The stars go the same way as the shape: from corner {1, 1} to {2, 2} the way is {1, 1},
        // so a star at {1, 2} is looked for at {2, 3}.
        const Cell way = place.Corner() - shape.Corner();
        moves.push_back({button, taps, place, stars.LiesOn([&](Cell star) { return eagles.Covers(star + way); })});
      }
    }
  }
  return options;
}

// Counts the ways to lay the pieces from this index on, outside the taken cells and with their
// stars on eagles. Going in tray order keeps one layout from being counted once for each order of
// laying.
int solutions(const Options& options, size_t from, Footprint taken) {
  if (from == options.size()) return 1;
  int count = 0;
  for (const Move& move : options[from]) {
    if (!move.coversEagles || !move.cells.LiesOn([&](Cell cell) { return !taken.Covers(cell); })) continue;
    // A copy for this branch, so that the next move is tried against the cells taken before it.
    Footprint more = taken;
    more.cells.insert(more.cells.end(), move.cells.cells.begin(), move.cells.cells.end());
    count += solutions(options, from + 1, more);
  }
  return count;
}

void lookAtTheBoard(Child& child) {
  child.waitUntil([&] { return !child.open().empty() && child.shown(child.node("panel")).size() == 6; });
  child.wait(0.4);
}
// The taps come first, because the move's cells belong to the turned piece.
void make(Child& child, const Move& move) {
  for (int tap = 0; tap < move.taps; ++tap) {
    child.press(*move.button);
    child.wait(0.6);
  }
  carryPiece(child, carrierOf(child), *move.button, move.cells.Corner(), move.cells.Middle(yard.size));
}

}  // namespace

PLAYER(T40L5, .oneHand = true, .longest = 900) {
  lookAtTheBoard(child);
  const Options options = optionsSeen(child);
  // Only the first piece in the tray is moved, and the rest are searched around it. To play
  // wrongly, a move that misses its eagles or blocks the others is taken. If none fits the wish,
  // the first move of any piece will do.
  for (const Move& move : options.at(0))
    if ((move.coversEagles && solutions(options, 1, move.cells) > 0) == child.rightly()) return make(child, move);
  for (const std::vector<Move>& moves : options)
    if (!moves.empty()) return make(child, moves.front());
}

TEST(T40L5, WhatIsSeenHasOneSolutionOnEveryLayer) {
  GamePlayer play("T40L5", {.pkIndex = 1});
  Child child(play);
  for (int layer = 1; layer <= 10; ++layer) {
    play.game->OnGameLayerChange(layer);
    lookAtTheBoard(child);
    EXPECT_EQ(solutions(optionsSeen(child), 0, {}), 1) << layer;
    // Layers 1 to 3 have 90 seconds, 4 to 6 have 120 and the rest 180, with 3 seconds allowed for
    // the time already gone.
    EXPECT_NEAR(std::stoi(child.text(child.node("gameTime"))), layer < 4 ? 90 : layer < 7 ? 120 : 180, 3);
  }
}

TEST(T40L5, TheClockEndsTheLayerOnceAndADragWithIt) {
  GamePlayer play("T40L5");
  Child child(play);
  for (int piece = 0; piece < 5; ++piece) child.answer(true);
  lookAtTheBoard(child);
  // Shortly before the 90 seconds run out, so that the clock ends while the finger below still
  // holds a piece.
  child.wait(85);
  Input::finger(0, true, child.placeOf(child.node("btns/1")));
  play.frame();
  Input::finger(0, true, {});
  play.frame();
  EXPECT_EQ(child.node("dragPanel").children().size(), 1u);
  ASSERT_TRUE(play.until(8, [&] { return play.game->errorCount > 0; }));
  EXPECT_TRUE(child.node("dragPanel").children().empty());
  Input::finger(0, false, {});
  for (int piece = 0; piece < 5; ++piece) child.answer(true);
  play.run(2);
  EXPECT_EQ(play.game->errorCount, 1);
  EXPECT_EQ(play.game->currectCount, 2) << "later drags are taken";
}

TEST(T40L5, GuidesTheRemoteWithoutAClock) {
  GamePlayer play("T40L5");
  Child child(play);
  child.byRemote = Input::focusShows = true;
  lookAtTheBoard(child);
  child.answer(true);
  play.game->OnGameLayerChange(1);
  // The clock stays hidden while guided. The fourth piece has to be turned first, so its hint asks
  // for a tap.
  for (int piece = 1; piece <= 5; ++piece) {
    lookAtTheBoard(child);
    EXPECT_TRUE(play.see(piece == 4 ? "点击旋转图片" : "点击 右键 移动")) << play.screen();
    EXPECT_FALSE(play.see("gameTime"));
    child.answer(true);
  }
  play.run(1);
  EXPECT_EQ(play.game->currectCount, 1);
}

}  // namespace app
