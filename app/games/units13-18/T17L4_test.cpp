#include "app/games/common/Board_test.h"
#include "engine/lists.h"

namespace app {
namespace {

std::vector<Cell> watchTheBoar(Child& child, const GridCursor& board) {
  std::vector<Cell> route;
  const Node& boar = child.node("yezhu");
  child.waitUntil([&] {
    const Cell cell = board.grid.CellAt(boar.position);
    if (boar.running() && board.grid.Holds(cell) && !isAmong(route, cell)) route.push_back(cell);
    return child.hasControl();
  });
  child.wait(0.5);
  return route;
}

}  // namespace

PLAYER(T17L4) {
  GridCursor& board = child.node("board").get<GridCursor>();
  std::vector<Cell> route = watchTheBoar(child, board);
  if (!child.rightly()) route = {route[0], {route[1].row, route[1].column}};
  Cell standing = {-1, 0};
  for (const Cell stone : route) {
    if (child.byRemote) child.steer(wayKeys[indexIn(Cell::ways, stone - standing)]);
    else pressCell(child, board, stone);
    standing = stone;
    child.wait(1);
  }
}

TEST(T17L4, AStoneOutOfReachCostsNothing) {
  GamePlayer play("T17L4", {.pkIndex = 3});
  Child child(play);
  GridCursor& board = child.node("board").get<GridCursor>();
  EXPECT_EQ(watchTheBoar(child, board).back(), (Cell{3, 3}));
  EXPECT_TRUE(child.node("stones").children().front()->child("faguang").active());
  const Vec onTheBank = child.node("guozai").position;
  pressCell(child, board, {1, 0});
  for (const Key key : {Key::Down, Key::Up, Key::Left, Key::Enter}) play.press(key);
  play.run(4);
  EXPECT_EQ(child.node("guozai").position, onTheBank);
  EXPECT_TRUE(play.heard("t17l4ao"));
  EXPECT_FALSE(play.over());
}

}  // namespace app
