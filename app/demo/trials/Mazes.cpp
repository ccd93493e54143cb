// The three mazes, watched as they are dug.
#include <cmath>
#include <map>
#include <optional>

#include "app/demo/Demo.h"
#include "app/gameshell/MazeWalk.h"

namespace app::demo {

static constexpr double stepLasts = 0.01;
static const Color wallColor("#3D2C6B"), red("#FF5D6E"), white("#FFFFFF"), blue("#37A6F7"), yellow("#FFC933");

class FlatMazeView : public Component {
 public:
  float width = 56;  // of a cell
  int mWidth = 8, mHeight = 8;
  FIELDS(Component, width, mWidth, mHeight)

 protected:
  // Starts a fresh board for the next picture. Every disc and wall is added to this board, so a
  // draw has to call this first. The offset centres the grid on the node: with 8 cells of 56 the
  // board lies at -196, and the cell centres run from -196 to 196.
  void Wipe() {
    if (board) board->destroy();
    board = node().add("board");
    board->position = Vec{float(1 - mWidth), float(1 - mHeight)} * (width / 2);
  }
  // A side whose flag is unset gets a line. The corners are in cell widths from the cell's centre,
  // with up as positive y; DrawWall scales them.
  void DrawWalls(const MazeWalk& maze) {
    for (const MazeCell& cell : maze.cells()) {
      if (!cell.right) DrawWall(cell, {0.5f, -0.5f}, {0.5f, 0.5f});
      if (!cell.left) DrawWall(cell, {-0.5f, -0.5f}, {-0.5f, 0.5f});
      if (!cell.up) DrawWall(cell, {-0.5f, 0.5f}, {0.5f, 0.5f});
      if (!cell.down) DrawWall(cell, {-0.5f, -0.5f}, {0.5f, -0.5f});
    }
  }
  // The radius is a share of the cell's width: 0.5 at a width of 56 gives 28, a disc that touches
  // the walls. The 20 corners lie 18 degrees apart.
  void DrawDisc(const char* name, const MazeCell& cell, Color color, float radius = 0.5f) {
    constexpr int corners = 20;
    Shape& disc = ShapeOn(name, cell, color);
    for (int i = 0; i < corners; ++i) {
      const float angle = float(i) * 2 * pi / corners;
      disc.points.push_back(Vec{std::cos(angle), std::sin(angle)} * (radius * width));
    }
  }
  // The cell the digging has reached. The subclasses hand it to the maze at each step and
  // dereference it when they draw, so a step must come before a draw.
  MazeCell* stepCell = nullptr;

 private:
  Shape& ShapeOn(const char* name, const MazeCell& cell, Color color) {
    Node& mark = board->add(name);
    mark.position = Vec{float(cell.x), float(cell.y)} * width;
    Shape& shape = mark.add<Shape>();
    shape.color = color;
    return shape;
  }
  void DrawWall(const MazeCell& cell, Vec from, Vec to) {
    Shape& wall = ShapeOn("wall", cell, wallColor);
    wall.points = {from * width, to * width};
    wall.width = 4;
    // Left open, since two points make a line and not an outline.
    wall.closed = false;
  }
  Ref<Node> board;
};

class TestMakeMaze : public FlatMazeView {
 public:
  int startX = 0, startY = 0, endX = 0, endY = 0;
  FIELDS(FlatMazeView, startX, startY, endX, endY)
  OPERATIONS(Component, Search, Make)
  void start() override { Search(); }

 private:
  void Search() {
    Begin(mWidth, mHeight).BeginSearchMaze(startX, startY, endX, endY);
    Walk(true);
  }
  void Make() {
    Begin(8, 8).BeginMakeMaze();
    Walk(false);
  }
  // Stops the running Walk before its maze is replaced, or two walks would step the new one. The
  // stacks go too, since they hold pointers to cells from the earlier walk.
  Vorn::Maze& Begin(int columns, int rows) {
    stopAll();
    stacks.clear();
    return maze.emplace(columns, rows);
  }
  // One step of the maze, one picture, one pause, until the maze sets over. The flag is tested
  // after the drawing, so the last step is shown too.
  Routine Walk(bool searches) {
    for (bool over = false; !over;) {
      if (searches) maze->NextSearch(over, stepCell, stacks);
      else maze->NextStep(over, stepCell);
      Draw(searches);
      co_await seconds(stepLasts);
    }
  }
  void Draw(bool hasEnds) {
    Wipe();
    for (const MazeCell* cell : stacks) DrawDisc("path", *cell, red);
    DrawDisc("step", *stepCell, white);
    // A plain dig has no ends to mark.
    if (hasEnds) DrawDisc("start", {startX, startY}, blue);
    if (hasEnds) DrawDisc("end", {endX, endY}, blue);
    DrawWalls(*maze);
  }
  std::optional<Vorn::Maze> maze;
  MazeWalk::Path stacks;
};

class TestMakeSoluteMaze : public FlatMazeView {
 public:
  ExpectPosition startPosition;
  std::vector<ExpectPosition> endPositions;
  FIELDS(FlatMazeView, startPosition, endPositions)
  void start() override { Search(); }

 private:
  Routine Search() {
    maze.emplace(mWidth, mHeight).BeginSearchMaze(startPosition, endPositions);
    for (bool over = false; !over;) {
      // The flag and the path are new for each step. The path is kept when the step sets the flag,
      // so stacks gathers one entry per way found.
      bool getSolute = false;
      MazeWalk::Path path;
      maze->NextSearch(over, stepCell, getSolute, path);
      co_await seconds(stepLasts);
      if (getSolute) stacks.push_back(path);
      Draw();
    }
  }
  void Draw() {
    Wipe();
    DrawDisc("step", *stepCell, white);
    DrawDisc("start", maze->At(startPosition), yellow);
    for (const ExpectPosition& end : endPositions) DrawDisc("end", maze->At(end), blue);
    // Small dots, 5.6 units in radius at a width of 56, leave the larger discs of the start and
    // the ends visible around them.
    for (const MazeWalk::Path& path : stacks)
      for (const MazeCell* cell : path) DrawDisc("path", *cell, red, 0.1f);
    DrawWalls(*maze);
  }
  std::optional<VornSolute::SoluteMaze> maze;
  std::vector<MazeWalk::Path> stacks;
};

class TestMakeTDMaze : public Component {  // a cube on each cell of the ways to its ends
 public:
  float width = 56;
  int mWidth = 4, mHeight = 4, mLength = 4;
  ExpectPosition startPosition;
  std::vector<ExpectPosition> endPositions;
  std::string Material;  // the picture of a cube, seen from the front, above and right
  FIELDS(Component, width, mWidth, mHeight, mLength, startPosition, endPositions, Material)
  OPERATIONS(Component, Dig)

  void start() override { Dig(); }
  void update() override {
    if (Input::pressed(Key::A)) Dig();
  }

 private:
  static constexpr float slant = 0.4f;  // how far one step into the depth leads up and right

  // Runs the whole search in one call, so the maze can be a local: the cubes take their places
  // from the cells and keep no pointer to them.
  void Dig() {
    for (const auto& [place, cube] : targets) cube->destroy();
    targets.clear();
    VornTD::Maze maze(mWidth, mLength, mHeight);
    maze.BeginSearchMaze(startPosition, endPositions);
    for (bool over = false; !over;) {
      bool getStack = false;
      MazeCell* stepCell = nullptr;
      MazeWalk::Path path;
      maze.NextSearch(over, stepCell, getStack, path);
      // The path is placed whatever getStack says; an empty one adds nothing.
      for (const MazeCell* cell : path) PlaceCube(*cell);
    }
    // The cubes were made in the order the ways were found. Bringing them forward in the order of
    // their keys puts that right.
    for (const auto& [place, cube] : targets) cube->toFront();
  }
  void PlaceCube(const MazeCell& cell) {
    // Depth is negated so that the farthest cubes come first, then the lower, then those to the
    // left. A cell at x 1, z 3 has the key (-3, y, 1) and comes before one at x 0, z 2. A cell
    // shared by several ways finds its cube here and gets no second one.
    Ref<Node>& cube = targets[{-cell.z, cell.y, cell.x}];
    if (cube) return;
    cube = node("cubes").add("cube");
    // Depth is shown as a shift up and right. At a width of 56 the cell (1, 2, 3) lands at (2.2,
    // 3.2) * 56, or (123.2, 179.2).
    cube->position = Vec{float(cell.x) + slant * float(cell.z), float(cell.y) + slant * float(cell.z)} * width;
    // The picture holds the front face and the slanted depth, so it is 1.4 cells wide and high:
    // 78.4 at a width of 56.
    cube->size = Vec{1, 1} * (width * (1 + slant));
    cube->add<Picture>().image = Material;
  }
  std::map<std::tuple<int, int, int>, Ref<Node>> targets;  // in the order in which they cover each other
};

COMPONENT(TestMakeMaze)
COMPONENT(TestMakeSoluteMaze)
COMPONENT(TestMakeTDMaze)

}  // namespace app::demo
