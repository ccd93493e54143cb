// Stars against the witch, on three boards; and a bare board to try the rules on.
#include "app/games/units31-36/StarCannonGame.h"

namespace app {

struct GamePrimaryT32L4 : StarCannonGame {};
COMPONENT(GamePrimaryT32L4)

// A board with its colours in equal parts, as far as they go.
struct GameLogicT32L4 {
  ColorBoard cells;

  GameLogicT32L4(int width, int height, int typeCount) : cells({width, height}) {
    const size_t evenly = cells.colors.size() / size_t(typeCount) * size_t(typeCount);
    for (size_t i = 0; i < cells.colors.size(); ++i)
      cells.colors[i] = i < evenly ? int(i) % typeCount : Random::between(0, typeCount - 1);
    Random::shuffle(cells.colors);
  }
  bool TryRemoveCell(Cell cell) {
    const std::vector<Cell> neighbors = cells.GroupAt(cell);
    if (neighbors.size() < 2) return false;
    StarBoard::blast(cells, neighbors);
    return true;
  }
};

// For developers, on any node: that board as plain numbers to press, and three ways to deal anew.
struct TestT32L4 : Component {
  GameLogicT32L4 logic = {10, 10, 5};

  void start() override { Draw(); }

  void Draw() {
    constexpr float side = 50, wide = 200;
    node().destroyChildren();
    const Grid grid = {logic.cells.grid.columns, logic.cells.grid.rows, side};
    for (const Cell cell : grid.Cells()) {
      if (logic.cells[cell] == ColorBoard::empty) continue;
      AddButton(std::to_string(logic.cells[cell]), grid.PlaceOf(cell), side, [=, this] { logic.TryRemoveCell(cell); });
    }
    AddButton("重新10*10*5", {-wide, -300}, wide, [this] { logic = {10, 10, 5}; });
    AddButton("重新5*5*3", {0, -300}, wide, [this] { logic = {5, 5, 3}; });
    AddButton("重新4*4*2", {wide, -300}, wide, [this] { logic = {4, 4, 2}; });
  }

  void AddButton(const std::string& words, Vec place, float width, Handler<> pressed) {
    Node& button = node().add("button");
    button.position = place;
    button.size = {width, 50};
    button.solid = true;
    button.add<Text>().text = words;
    button.add<Button>().click.add([=, this] {
      pressed();
      Draw();
    });
  }
};
COMPONENT(TestT32L4)

}  // namespace app
