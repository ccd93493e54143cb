/*
 * Two components work on a scroll view. ScrollViewItemShow listens to its movement and reports for
 * each item whether it is in sight; ScrollViewLerpT604L1 moves it so that the selected cell keeps
 * a border of cells around it. Each has to be set up first: until Init has found the scroll view,
 * SetSelectGo returns false.
 */
#include "app/games/units604-605/DigScrolling.h"

#include <algorithm>
#include <cmath>

namespace app {

// ---- which cells are in sight ----

void ScrollViewItemShow::InitScrollView(ScrollItemShowParam settings) {
  param = std::move(settings);
  // A later call still replaces the settings, but the listener is added once, and item size and
  // range stay those of the first call that had items.
  if (param.itemList.empty() || isInit) return;
  isInit = true;
  itemSize = param.itemList[0]->size;
  const Vec range = param.scrollRect->range();
  singleHorValue = itemSize.x / std::max(range.x, 1.f);
  singleVerValue = itemSize.y / std::max(range.y, 1.f);
  param.scrollRect->moved.add([this, range] {
    const Vec offset = param.scrollRect->offset();
    if (range.x > 0) OnScroll(offset.x / range.x, true);
    if (range.y > 0) OnScroll(offset.y / range.y, false);
  });
}

void ScrollViewItemShow::OnScroll(float value, bool isHor) {
  value = std::clamp(value, 0.f, 1.f);
  float& judged = isHor ? curHorBarValue : curVerBarValue;
  // The comparison is with the bar at the last judgement, not at the last call, so small moves add
  // up until they exceed one item.
  if (std::abs(judged - value) <= (isHor ? singleHorValue : singleVerValue)) return;
  JudgeItemShow();
  judged = value;
}

void ScrollViewItemShow::JudgeItemShow() {
  using enum ScrollLoopEvenType;
  for (int id = 0; id < int(param.itemList.size()); ++id) {
    const Cell coord{id % param.columnCount, id / param.columnCount};
    param.itemEvent({ItemIsShow(*param.itemList[size_t(id)]) ? OnShow : OnHide, coord, id});
  }
}

bool ScrollViewItemShow::ItemIsShow(const Node& item) const {
  const Vec offset = param.scrollRect->offset(), window = param.scrollRect->node().size;
  // The one extra cell covers the distance the view may move before OnScroll judges again.
  const Vec margin = itemSize * float(param.preLoadCount + 1);
  const float right = item.position.x - offset.x, down = -item.position.y - offset.y;
  return right >= -margin.x && right <= window.x + margin.x && down >= -margin.y && down <= window.y + margin.y;
}

// ---- following the focus ----

int ScrollViewLerpT604L1::Axis::Clamp(int value) const { return std::max(border, std::min(value, count - 1 - border)); }

void ScrollViewLerpT604L1::Init(Ref<Node> itemPrefab, int itemCount, int columnCount) {
  scrollRect = node().has<ScrollView>();
  if (!JudgePrepareComplete() || !itemPrefab) return;
  itemSize = itemPrefab->size;
  columns.count = columnCount;
  rows.count = columnCount == 0 ? 0 : itemCount / columnCount;
  for (Axis* axis : {&columns, &rows}) axis->showCount = int(node().size.*axis->along / itemSize.*axis->along);
}

// At rest the view itself tells, for a finger may have moved it.
ScrollViewLerpT604L1::Range ScrollViewLerpT604L1::Window(const Axis& axis) const {
  // While a scroll runs, the window is the one it will end in, so quick focus steps build on the
  // target and not on a halfway position.
  const int resting = int(std::lround(scrollRect->offset().*axis.along / itemSize.*axis.along));
  const int first = axis.lerpCor.running() ? axis.first : resting;
  return {first, first + axis.showCount - 1};
}

bool ScrollViewLerpT604L1::SetSelectGo(Cell coord) {
  if (!JudgePrepareComplete()) return false;
  const bool sideways = Follow(columns, coord.column);
  // Follow stands first here so that the rows are handled even when the columns already scroll;
  // the other way round, || would skip it.
  return Follow(rows, coord.row) || sideways;
}

bool ScrollViewLerpT604L1::Follow(Axis& axis, int selected) {
  // Cells in the outer border of the map start no scroll. This also keeps the new window inside
  // the map: the border beyond the selected cell still exists.
  if (axis.count <= axis.showCount || axis.Clamp(selected) != selected) return false;
  const Range window = Window(axis);
  const Range inner{window.first + axis.border, window.last - axis.border};
  if (inner.Holds(selected)) return false;
  // Moves by just as much as the cell lies outside the inner range. With columns 10 to 24 in sight
  // and a border of 4, the inner range is 14 to 20; selecting 22 makes 12 the first column.
  axis.first = window.first + selected - (selected < inner.first ? inner.first : inner.last);
  axis.lerpCor.stop();
  axis.lerpCor = ScrollViewLerp(axis.along, float(axis.first) * itemSize.*axis.along, axis.speed);
  return true;
}

Routine ScrollViewLerpT604L1::ScrollViewLerp(float Vec::*along, float target, float speed) {
  const float from = scrollRect->offset().*along;
  for (float time = 0; time < 1;) {
    time += speed * float(Time::realDelta);
    // Read anew each frame, because a scroll along the other axis may be changing its part of the
    // offset at the same time.
    Vec offset = scrollRect->offset();
    offset.*along = std::lerp(from, target, std::min(time, 1.f));
    scrollRect->scrollTo(offset);
    co_await nextFrame();
  }
  LerpEnd();
}

COMPONENT(ScrollViewLerpT604L1)

}  // namespace app
