// Places the active children of a node, each frame after everything has moved. Children keep their own size.
#pragma once
#include "engine/node.h"

namespace eng {

struct Layout : Component {
  enum Align : uint8_t { Start, Middle, End };
  friend constexpr int membersOf(Align) { return End + 1; }
  float gap = 0, left = 0, right = 0, top = 0, bottom = 0;  // padding
  bool fit = false;                                         // the node becomes as large as its content
  Align across = Middle, along = Middle;
  FIELDS(Component, gap, left, right, top, bottom, fit, across, along)
  void late() override { arrange(); }
  virtual void arrange() = 0;  // at once, for whoever needs the places in this frame
};
struct Row : Layout {
  void arrange() override;
};
struct Column : Layout {
  void arrange() override;
};
struct Grid : Layout {
  int columns = 1;
  Vec cell;                // size of a cell; 0: that of the largest child
  float gapY = -1;         // below 0: as gap
  bool downFirst = false;  // fills columns instead of rows; `columns` then counts rows
  FIELDS(Layout, columns, cell, gapY, downFirst)
  void arrange() override;
};
// As large as its own text or picture.
struct Fit : Component {
  float padX = 0, padY = 0;
  FIELDS(Component, padX, padY)
  void late() override;
};

}  // namespace eng
