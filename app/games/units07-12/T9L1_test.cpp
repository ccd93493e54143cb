/*
 * Solves the puzzle from what is on the screen: a tile's name tells its home, its position the
 * cell it lies in. The player sends one wrong tile home per swap. The tests cover the marked tile,
 * a press during a swap, and dragging.
 */
#include "app/gameshell/Child.h"

namespace app {

// The digit after the prefix counts from 1, so picture5 belongs in cell 4.
static int homeOf(const Node& tile) { return tile.name()[std::string_view("picture").size()] - '1'; }
// Turns a position back into a cell: x = 294, y = 0 gives column 2 and row 1, so 2 + 3 * 1 = 5.
// Rounding gives a tile off the grid its nearest cell.
static int cellOf(const Node& tile) {
  constexpr float cell = 294;
  return int(std::lround(tile.position.x / cell + 1) + 3 * std::lround(1 - tile.position.y / cell));
}

PLAYER(T9L1, .misses = false, .loses = false, .handTakes = "picture") {
  const Child::Nodes tiles = child.choices();
  const Ref<Node> mark = child.see("hightLightCursor2");
  // With a mark on the screen the first press is already made, so the marked tile is looked up
  // again and its partner pressed.
  const auto first = std::ranges::find_if(
      tiles, [&](Ref<Node> tile) { return mark ? tile->position == mark->position : cellOf(*tile) != homeOf(*tile); });
  ASSERT_NE(first, tiles.end()) << "the picture is whole, and the game goes on";
  const auto second = std::ranges::find_if(tiles, [&](Ref<Node> tile) { return cellOf(*tile) == homeOf(**first); });
  child.press(mark ? **second : **first);
}

TEST(T9L1, OpensWithTheFocusOnATileAndDropsAPairOfOneTile) {
  GamePlayer play("T9L1", {.pkIndex = 3});
  Child child(play);
  const Child::Nodes tiles = child.choices();
  const Ref<Node> tile = Input::focus;
  ASSERT_EQ(std::ranges::count(tiles, tile), 1);
  // The first Enter marks the focused tile, the second on the same tile drops the mark without a
  // swap.
  for (const bool isMarked : {true, false}) {
    play.press(Key::Enter);
    play.run(0.6);
    EXPECT_EQ(bool(play.see("hightLightCursor2")), isMarked);
    EXPECT_EQ(cellOf(*tile), 0);
  }
  EXPECT_TRUE(play.see("cankao3"));
  play.run(2.5);
  EXPECT_FALSE(play.see("cankao3"));
}

TEST(T9L1, ATileThatIsStillOnItsWayMayBePressedForTheNextSwap) {
  GamePlayer play("T9L1");
  Child child(play);
  const Child::Nodes tiles = child.choices();
  const int first = cellOf(*tiles[0]), second = cellOf(*tiles[1]), third = cellOf(*tiles[8]);
  // The second tap needs 0.3 seconds to be taken and its swap 0.5, so the third, 0.75 after it,
  // lands while the tiles still slide.
  for (const auto& [tile, pause] : {std::pair(tiles[0], 0.35), {tiles[1], 0.75}, {tiles[1], 0.3}, {tiles[8], 3.}}) {
    play.tapAt(Player::placeOf(*tile));
    play.run(pause);
  }
  EXPECT_EQ(cellOf(*tiles[0]), second);
  EXPECT_EQ(cellOf(*tiles[1]), third);
  EXPECT_EQ(cellOf(*tiles[8]), first);
}

TEST(T9L1, ADraggedTileChangesPlacesWithTheOneThatItIsLetGoOn) {
  GamePlayer play("T9L1");
  Child child(play);
  const Child::Nodes tiles = child.choices();
  const Ref<Node> tile = tiles[0], other = tiles[4];
  const int from = cellOf(*tile), to = cellOf(*other);
  play.drag(*tile, *other);
  play.run(0.8);
  EXPECT_EQ(cellOf(*tile), to);
  EXPECT_EQ(cellOf(*other), from);
  // Let go away from the other tiles, it must glide back to its cell.
  play.drag(Child::placeOf(*tile), {560, -300});  // beside the picture
  play.run(0.8);
  EXPECT_EQ(cellOf(*tile), to);
}

}  // namespace app
