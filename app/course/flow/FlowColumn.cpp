#include "app/course/flow/FlowColumn.h"

#include <algorithm>

#include "app/core/DataTool.h"
#include "engine/world.h"

namespace app {

// ---- places ----

void FlowColumn::RefreshLayout(int columnCount, int totalCount) {
  fixedColumnCount = columnCount;
  const float rows = float(columnCount > 0 ? (totalCount + columnCount - 1) / columnCount : totalCount > 0);
  SetSize(pageWidth, 2 * paddingUp + cellSize.y * rows + spacing.y * (rows - 1));
}

void FlowColumn::AutoLayoutPosition(ButtonBase& button) {
  if (!autoLayout) return;
  const int before = ChildCount(), inLine = fixedColumnCount > 0 ? fixedColumnCount : before + 1;
  const Vec pitch = cellSize + spacing, half = node().size * 0.5f;
  button.SetSize(cellSize.x, cellSize.y);
  button.SetPosition(-half.x + paddingLeft + pitch.x * float(before % inLine) + cellSize.x / 2,
                     half.y - paddingUp - pitch.y * float(before / inLine) - cellSize.y / 2);
}

Node& FlowColumn::CreateChild(const Node& asset) {
  Node& child = asset.clone(node());
  if (const Ref<ButtonBase> button = child.has<ButtonBase>()) {
    button->OnPositionValueChanged = {this, &FlowColumn::OnRefreshSelectable};
    AutoLayoutPosition(*button);
    childs.push_back(button);
  }
  return child;
}

// ---- neighbours ----

static Vec sideOf(const Node& control, Vec direction) {  // the middle of that edge, in canvas units
  return control.frame().out(direction * control.size * 0.5f) * World::unit;
}

Ref<Node> FlowColumn::Find(ButtonBase& target, Vec direction, Ref<Node> Button::*backLink) {
  constexpr float touching = -0.01f;  // edges that meet are not told apart by their rounding
  const Vec origin = sideOf(target.node(), direction), back = direction * -1;
  Ref<Node> best;
  for (const Ref<ButtonBase>& other : childs) {
    if (!other || other == &target || !other->node().active()) continue;
    const Vec facing = sideOf(other->node(), back);
    if (dot(facing - origin, direction) < touching) continue;
    if (!best || MathHelper::Compare(origin, facing, sideOf(*best, back))) best = other->node();
    Ref<Node>& link = *other.*backLink;
    if (!link || MathHelper::Compare(facing, origin, sideOf(*link, direction))) link = target.node();
  }
  return best;
}

Ref<Node> FlowColumn::FindLeft(ButtonBase& target) { return target.left_ = Find(target, {-1, 0}, &Button::right_); }
Ref<Node> FlowColumn::FindRight(ButtonBase& target) { return target.right_ = Find(target, {1, 0}, &Button::left_); }

Ref<Node> FlowColumn::FindUp(ButtonBase& target) {
  target.up_ = Find(target, {0, 1}, &Button::down_);
  return target.up_ || !LastColumn ? target.up_ : LastColumn->FindUp(target);
}
Ref<Node> FlowColumn::FindDown(ButtonBase& target, int searchDepth) {
  target.down_ = Find(target, {0, -1}, &Button::up_);
  return target.down_ || !NextColumn || searchDepth < 1 ? target.down_ : NextColumn->FindDown(target, searchDepth - 1);
}

void FlowColumn::OnRefreshSelectable(ButtonBase& target) {
  constexpr int allRows = 9999;
  FindLeft(target);
  FindRight(target);
  FindUp(target);
  FindDown(target, allRows);
}

bool FlowColumn::IsAllUpperNotNull() const {
  return std::ranges::all_of(childs, [](const Ref<ButtonBase>& button) { return bool(button->up_); });
}
void FlowColumn::TopeMenuFindDown(ButtonBase& target) {
  for (const Ref<ButtonBase>& button : childs) button->down_ = target.node();
}

COMPONENT(FlowColumn)
COMPONENT(GridExtraInfo)

}  // namespace app
