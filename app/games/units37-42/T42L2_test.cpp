/*
 * Plays the wall-filling game by looking ahead: a block goes where the remaining blocks can still
 * be packed, or, for a wrong answer, where they no longer can. The player reads the filled cells
 * and the block shapes from the scene, lets the recursive search judge the free spots, and drags
 * the block to the chosen corner. The tests check how a drop snaps, what the back key does and how
 * the remote is guided.
 */
#include <optional>

#include "app/games/units37-42/PieceCarrier_test.h"

namespace app {
namespace {

constexpr Grid wall = {4, 4, 140};
using Shapes = std::vector<Footprint>;

std::vector<Footprint> placesFor(const Footprint& shape, const Footprint& filled) {
  return shape.Places(wall, [&](Cell cell) { return !filled.Covers(cell); });
}
Footprint with(Footprint filled, const Footprint& more) {
  filled.cells.insert(filled.cells.end(), more.cells.begin(), more.cells.end());
  return filled;
}
// Backtracks: the last shape is tried in its free spots until the rest also fit into the fuller
// wall. The shapes come by value, so popping one leaves the caller's list whole for its next spot.
bool canBePacked(Shapes shapes, const Footprint& filled) {
  if (shapes.empty()) return true;
  const Footprint last = shapes.back();
  shapes.pop_back();
  return std::ranges::any_of(placesFor(last, filled),
                             [&](auto& place) { return canBePacked(shapes, with(filled, place)); });
}

PieceCarrier& carrierOf(Child& child) { return child.node("panel").get<PieceCarrier>(); }
Footprint shapeOf(Node& block) { return filledCells(block.child("banner")); }
void place(Child& child, Node& block, Cell corner) {
  carryPiece(child, carrierOf(child), block, corner, shapeOf(block).Middle(wall.size));
}

}  // namespace

PLAYER(T42L2, .oneHand = true) {
  child.choices();
  const Child::Nodes blocks = child.shown(child.node("btns"));
  const Footprint filled = filledCells(child.node("map"));
  // Holds the latest spot with the unwanted outcome, for when no spot gives the wanted one.
  std::optional<std::pair<Ref<Node>, Cell>> otherwise;
  for (const Ref<Node>& block : blocks) {
    Shapes others;
    for (const Ref<Node>& other : blocks)
      if (other != block) others.push_back(shapeOf(*other));
    for (const Footprint& spot : placesFor(shapeOf(*block), filled)) {
      if (canBePacked(others, with(filled, spot)) == child.rightly()) return place(child, *block, spot.Corner());
      otherwise = {block, spot.Corner()};
    }
  }
  if (otherwise) return place(child, *otherwise->first, otherwise->second);
  // Reached only when no block has a free spot, so the wall is searched as if nothing were filled.
  for (const Footprint& spot : placesFor(shapeOf(*blocks[0]), {}))  // the remote tries the last block all the same
    if (!spot.LiesOn([&](Cell cell) { return filled.Covers(cell); })) return place(child, *blocks[0], spot.Corner());
}

TEST(T42L2, ADropSnapsFromNearerThanHalfACellAndADeadBlockIsWrongAtOnce) {
  GamePlayer play("T42L2", {.pkIndex = 2});
  Child child(play);
  child.choices();
  // The far drop must come first, because the near one takes the block out of btns. Half of a 140
  // cell is 70.
  for (const float off : {71.f, 69.f}) {
    play.drag(child.placeOf(child.node("btns/1")), onScreen(carrierOf(child), {0, 210 + off}));
    play.run(0.5);
    EXPECT_EQ(bool(play.see("btns/1")), off > 70);
  }
  play.run(1);
  EXPECT_EQ(play.battle, std::vector{PkResultTypeEnum::Lose}) << "the block of three has no room any more";
}

TEST(T42L2, TheBackKeyGivesUpTheBlockAndNotTheGame) {
  GamePlayer play("T42L2", {.pkIndex = 1});
  Child(play).choices();
  play.press(Key::Right);
  play.run(0.3);
  play.press(Key::Up);
  EXPECT_TRUE(play.heard("effecterror2"));
  EXPECT_FALSE(play.game->EnableQuitGame());
  play.press(Key::Escape);
  play.run(0.1);
  EXPECT_TRUE(play.game->node("panel").children().empty());
  EXPECT_TRUE(play.game->EnableQuitGame());
}

TEST(T42L2, GuidesTheRemoteThroughTheFirstLayer) {
  GamePlayer play("T42L2");
  Child child(play);
  child.byRemote = Input::focusShows = true;
  // Restarting the layer discards the first answer, so the three after it must complete the layer
  // by themselves.
  for (const bool beginsAnew : {true, false, false, false}) {
    child.choices();
    EXPECT_TRUE(play.see("点击 右键 移动"));
    child.answer(true);
    if (beginsAnew) play.game->OnGameLayerChange(1);
  }
  EXPECT_EQ(play.game->currectCount, 1);
}

}  // namespace app
