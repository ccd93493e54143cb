#include "app/course/flow/FlowLayoutGroup.h"

#include <algorithm>
#include <utility>

#include "engine/clock.h"

namespace app {

void FlowLayoutGroup::wake() {
  screenHeight = node().parent()->size.y;
  fullHeight = node().size.y = std::max(node().size.y, screenHeight);  // a tablet's screen is taller
  FitContent();
  ScrollView::wake();
  dragEnd.add([this] {
    if (!glides) scrollTo(offset());
  });
}

void FlowLayoutGroup::FitScreen() {  // the window has another shape
  const float height = node().parent()->size.y, change = height - std::exchange(screenHeight, height);
  fullHeight += change;
  node().size.y += change;
}

// ---- rows ----

void FlowLayoutGroup::AddColumn(FlowColumn& column) {
  if (!columns.empty()) {
    column.LastColumn = columns.back();
    columns.back()->NextColumn = column;
  }
  columns.push_back(column);
  Node& row = column.node();
  row.moveTo(content(), false);
  row.anchor = {0, 1};
  row.position = {0, -(contentHeight + row.size.y / 2)};
  contentHeight += row.size.y + ColumnSpace;
  const float top = content().position.y + content().size.y / 2;
  FitContent();
  content().position.y = top - content().size.y / 2;  // at once: buttons are linked by their places on the screen
}

void FlowLayoutGroup::RemoveColum(FlowColumn& column) {
  if (!std::erase(columns, Ref(column))) return;
  if (column.LastColumn) column.LastColumn->NextColumn = column.NextColumn;
  if (column.NextColumn) column.NextColumn->LastColumn = column.LastColumn;
  contentHeight -= column.node().size.y + ColumnSpace;
  FitContent();
  column.node().destroy();
}

Ref<ButtonBase> FlowLayoutGroup::FirstSelectable() const {
  for (const Ref<FlowColumn>& column : columns)
    if (column->ChildCount() > 0) return column->FirstSelectable();
  return {};
}

// ---- the way from the menu into the page ----

void FlowLayoutGroup::FindDown(ButtonBase& menuButton) {
  targetSelectable = menuButton;
  isFinding = true;
  InternalFindDown();
}

void FlowLayoutGroup::InternalFindDown() {
  const Ref<ButtonBase> first = FirstSelectable();
  if (!first || !targetSelectable) return;
  FlowColumn& row = first->node().parent()->get<FlowColumn>();
  if (row.IsAllUpperNotNull()) isFinding = false;
  else row.FindDown(*targetSelectable, 0);
}

void FlowLayoutGroup::HandleToggleSelectable() {
  constexpr double updateInterval = 0.1;
  if (!isFinding || (sinceLastUpdate += Time::delta) <= updateInterval) return;
  sinceLastUpdate = 0;
  InternalFindDown();
}

void FlowLayoutGroup::update() {
  ScrollView::update();
  FitScreen();
  HandleToggleSelectable();
}

// ---- following the focus ----

void FlowLayoutGroup::late() {
  ScrollView::late();
  if (!Input::focusShows) {
    if (!Input::fingersDown()) SetFirstScreen(true);  // a finger has no other way to the menu
  } else if (const Ref<ButtonBase> selected = FocusedButton(); Movable(Input::focus) && selected) {
    selected->node().parent()->toFront();  // its ring lies over the next row, too
    if (!CheckEnterFirstScreen(*selected) && !CheckLeaveFirstScreen(*selected)) MoveContent(selected->node());
  }
}

bool FlowLayoutGroup::Movable(Ref<Node> currentSelected) {
  return currentSelected && std::exchange(lastSelectedObject, currentSelected) != currentSelected;
}

Ref<ButtonBase> FlowLayoutGroup::FocusedButton() const {
  for (const Ref<FlowColumn>& column : columns)
    if (Input::focus && Input::focus->parent() == &column->node()) return Input::focus->has<ButtonBase>();
  return {};
}

float FlowLayoutGroup::GetSlidingStep(const Node& selected) const {
  const float middle = node().frame().in(selected.worldPosition()).y, height = selected.size.y;
  const float bottom = middle - height / 2, floor = -ViewportHeight() / 2 + slidingBottomPadding;
  const float top = middle + height / 2, ceiling = ViewportHeight() / 2 - slidingTopPadding;
  if (bottom < floor) return floor - bottom - height / 4;
  return top > ceiling ? ceiling - top : 0;
}

void FlowLayoutGroup::MoveContent(const Node& selected) {
  const bool isSideways = Input::pressed(Key::Left) || Input::pressed(Key::Right);
  if (isCenterShow || !isSideways) scrollTo(offset() + Vec{0, GetSlidingStep(selected)}, slideTime);
}

// ---- the first screen ----

bool FlowLayoutGroup::IsBelowFirstRow(const ButtonBase& button) const {
  return button.up_ && !(targetSelectable && button.up_ == &targetSelectable->node());
}

bool FlowLayoutGroup::CheckLeaveFirstScreen(ButtonBase& selected) {
  if (!stayingFirst || !IsBelowFirstRow(selected)) return false;
  SetFirstScreen(false);
  if (movableViewport) {
    sliding.then([this] {
      if (const Ref<ButtonBase> focused = FocusedButton()) MoveContent(focused->node());
    });
  } else if (isCenterShow) MoveContent(selected.node());
  return true;
}

bool FlowLayoutGroup::CheckEnterFirstScreen(ButtonBase& selected) {
  if (IsBelowFirstRow(selected)) return false;
  if (!stayingFirst) ResetFlow();
  return true;
}

void FlowLayoutGroup::ResetFlow() {
  scrollTo({}, slideTime);
  SetFirstScreen(true);
}

// The window's lower edge stays at the foot of the screen.
void FlowLayoutGroup::SetFirstScreen(bool isFirst) {
  if (std::exchange(stayingFirst, isFirst) == isFirst) return;
  OnEnterFirstScreen(isFirst);
  if (!movableViewport) return;
  const auto place = [this](float y) {
    node().position.y = y;
    node().size.y = fullHeight + 2 * y;
  };
  sliding.stop();
  sliding =
      tween(node(), slideTime).vary(node().position.y, (isFirst ? initPos : targetPos).y, place).ease(Ease::Linear);
}

void FlowLayoutGroup::SetDynamicViewportPosition(Vec init, Vec target, bool isMoveVieport) {
  movableViewport = isMoveVieport;
  if (movableViewport) {
    node().size.y = fullHeight + init.y;
    init.y /= 2;
  }
  node().position = initPos = init;
  targetPos = target;
}

void FlowLayoutGroup::SetSliding(bool across, bool down) {
  horizontal = across;
  vertical = down;
}

COMPONENT(FlowLayoutGroup)

}  // namespace app
