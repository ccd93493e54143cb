#include "engine/layout.h"

#include <algorithm>

#include "engine/ui.h"

namespace eng {

// What is laid out: those that show and are no background. Inner layouts come first, so that their sizes hold.
static std::vector<Node*> settled(const Node& in) {
  std::vector<Node*> cells;
  for (Node* child : in.children()) {
    if (!child->active() || child->ended() || child->fill) continue;
    if (const Ref<Fit> fit = child->has<Fit>()) fit->late();
    if (const Ref<Layout> inner = child->has<Layout>(); inner && inner->fit) inner->arrange();
    cells.push_back(child);
  }
  return cells;
}

// Moves a cell's middle to a place that is measured from the upper left corner of the node, y down.
static void put(Node& node, Node& cell, Vec middle) {
  const Vec corner{-node.pivot.x * node.size.x, (1 - node.pivot.y) * node.size.y};
  const Vec own = (Vec{0.5f, 0.5f} - cell.pivot) * cell.size * cell.scale, from = node.origin(cell);
  cell.position.x = corner.x + middle.x - own.x - from.x;
  cell.position.y = corner.y - middle.y - own.y - from.y;
}
static float lead(Layout::Align align, float room) {
  return align == Layout::Start ? 0 : align == Layout::End ? room : room / 2;
}

static void line(Layout& layout, float Vec::*along, float Vec::*across) {
  Node& node = layout.node();
  const std::vector<Node*> cells = settled(node);
  Vec need;
  for (const Node* cell : cells) {
    need.*along += cell->size.*along + (cell == cells.front() ? 0 : layout.gap);
    need.*across = std::max(need.*across, cell->size.*across);
  }
  const Vec pad{layout.left + layout.right, layout.top + layout.bottom};
  if (layout.fit) node.size = need + pad;
  const Vec room = node.size - pad, first{layout.left, layout.top};
  Vec at;
  at.*along = first.*along + lead(layout.along, room.*along - need.*along);
  for (Node* cell : cells) {
    Vec middle;
    middle.*along = at.*along + cell->size.*along / 2;
    middle.*across = first.*across + lead(layout.across, room.*across - cell->size.*across) + cell->size.*across / 2;
    put(node, *cell, middle);
    at.*along += cell->size.*along + layout.gap;
  }
}
void Row::arrange() { line(*this, &Vec::x, &Vec::y); }
void Column::arrange() { line(*this, &Vec::y, &Vec::x); }

void Grid::arrange() {
  const std::vector<Node*> cells = settled(node());
  Vec size = cell;
  for (const Node* one : cells) {
    if (cell.x <= 0) size.x = std::max(size.x, one->size.x);
    if (cell.y <= 0) size.y = std::max(size.y, one->size.y);
  }
  const int count = int(cells.size()), side = std::max(1, columns), other = (count + side - 1) / side;
  const int wide = downFirst ? other : std::min(side, count), high = downFirst ? std::min(side, count) : other;
  const Vec steps = size + Vec{gap, gapY < 0 ? gap : gapY};
  const Vec need = steps * Vec{float(wide), float(high)} - (count ? steps - size : Vec{});
  const Vec pad{left + right, top + bottom};
  if (fit) node().size = need + pad;
  const Vec room = node().size - pad - need;
  const Vec first = Vec{left + lead(along, room.x), top + lead(across, room.y)} + size * 0.5f;
  for (int i = 0; i < count; ++i) {
    const int x = downFirst ? i / side : i % side, y = downFirst ? i % side : i / side;
    put(node(), *cells[size_t(i)], first + steps * Vec{float(x), float(y)});
  }
}

void Fit::late() {
  if (const Ref<Text> text = node().has<Text>()) node().size = text->extent();
  else if (const Ref<Picture> picture = node().has<Picture>()) picture->nativeSize();
  else return;
  node().size += Vec{padX, padY} * 2;
}

COMPONENT(Row)
COMPONENT(Column)
COMPONENT(Grid)
COMPONENT(Fit)

}  // namespace eng
