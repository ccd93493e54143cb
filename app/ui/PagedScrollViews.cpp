#include "app/ui/PagedScrollViews.h"

#include <algorithm>
#include <cmath>

#include "app/core/Log.h"

namespace app {

static constexpr int cellsEachWay = 400;  // at least; more than any fling or held key passes before it rests

static int wrapped(int index, int count) { return count > 0 ? (index % count + count) % count : 0; }

// ---- all of them ----

void QBScrollViewSteps::wake() {
  ScrollList::wake();
  bind = [this](Ref<Node> item, int entry) { item->get<QBScrollItem>().AttachData(*m_data[size_t(RecordAt(entry))]); };
}

void QBScrollViewSteps::MoveTo(float offset, double seconds) {
  view().scrollTo(view().horizontal ? Vec{offset, 0} : Vec{0, offset}, seconds);
}
Ref<QBScrollItem> QBScrollViewSteps::ItemOf(int entry) const {
  const Ref<Node> item = ItemAt(entry);
  return item ? item->has<QBScrollItem>() : Ref<QBScrollItem>();
}

// A finger selects what it drags, which turns nothing. For keys the scroll view has its say first, in this frame.
void QBScrollViewSteps::OnItemSelectHandler(QBScrollItem& item) {
  if (Input::fingersDown()) return;
  Component::after(nextFrame(), [this, item = Ref(item)] {
    if (const int entry = item ? EntryOf(item->node()) : -1; entry >= 0) FollowFocus(entry);
  });
}

int QBScrollViewSteps::ShowLaps() {
  const int middle = Count() ? (cellsEachWay / Count() + 1) * Count() : 0;
  Resize(2 * middle + Count());
  return middle;
}

int QBScrollViewSteps::Rewind() {
  if (!Count()) return 0;
  const int away = int(Offset() / Pitch()) - count() / 2;
  const int shift = std::abs(away) > cellsEachWay / 2 ? -(away / Count()) * Count() : 0;
  if (!shift) return 0;
  const int focused = Input::focus ? EntryOf(*Input::focus) : -1;
  MoveTo(Offset() + float(shift) * Pitch(), 0);
  Refresh();
  if (focused >= 0) Input::focus = ItemAt(focused + shift);
  return shift;
}

// ---- pages ----

// On the content, where it hears the wheel before the scroll view does.
struct PageWheel : Touch {
  Handler<int> turn;
  bool wheel(Vec notches) override {
    const float way = notches.x - notches.y;
    if (way != 0) turn(way > 0 ? 1 : -1);
    return true;
  }
};

void QBScrollViewPages::wake() {
  QBScrollViewSteps::wake();
  view().dragBegin.add([this] { startDragPos = Offset(); });
  view().dragEnd.add({this, &QBScrollViewPages::OnEndDrag});
  view().content().solid = true;
  view().content().add<PageWheel>().turn = {this, &QBScrollViewPages::Turn};
}

void QBScrollViewPages::OnEndDrag() {
  const float way = Offset() - startDragPos;
  const bool isForward = view().horizontal ? way >= 0 : way > 0;
  if (std::abs(way) >= sensitive * Along(itemSize)) Turn(isForward ? 1 : -1);
  else MoveTo(Offset(), 0);  // it stays where it was dropped
}

void QBScrollViewPages::FollowFocus(int entry) {
  const int steps = entry - page;
  if (!steps) Turn(0);
  for (int i = 0; i < std::abs(steps); ++i) Turn(steps > 0 ? 1 : -1);
}

void QBScrollViewPageV::ShowItems(Records datas) {
  m_data = std::move(datas);
  after = std::max(0.f, Along(node().size) - Along(itemSize) - before);  // so that the last can be the page, too
  page = std::clamp(currentPage(), 0, std::max(Count() - 1, 0));
  windowStart = 0;
  Resize(Count());
  ScrollTo(page);
}

// The window slides when the page has come to its second cell from either end.
void QBScrollViewPageV::Turn(int step) {
  if (step > 0 && currentPage() == showNum - 2 && windowStart + showNum < Count()) ++windowStart;
  if (step < 0 && currentPage() == 1 && windowStart > 0) --windowStart;
  page = std::clamp(page + step, 0, std::max(Count() - 1, 0));
  ScrollTo(page, turnLasts);
}

int QBScrollViewPageCycleV::RecordAt(int entry) const { return wrapped(entry, Count()); }

void QBScrollViewPageCycleV::ShowItems(Records datas) {
  m_data = std::move(datas);
  page = ShowLaps();
  Centre(0);
  Refresh();
}

void QBScrollViewPageCycleV::Centre(double seconds) {
  MoveTo(before + float(page) * Pitch() + (Along(itemSize) - Along(node().size)) / 2, seconds);
}

void QBScrollViewPageCycleV::Turn(int step) {
  if (step && view().horizontal) Log::Info(std::to_string(startItemIndex()) + " " + std::to_string(currentPage()));
  page += step + Rewind();
  Centre(turnLasts);
}

// ---- without end ----

// A row begins with its fifth record at the leading edge, a column with its first.
int QBScrollViewCycleV::RecordAt(int entry) const { return wrapped(entry + (view().horizontal ? 4 : 0), Count()); }

int QBScrollViewCycleV::Leading() const { return int(std::lround(Offset() / Pitch())); }
Ref<QBScrollItem> QBScrollViewCycleV::FirstItem() const { return ItemOf(Leading()); }

void QBScrollViewCycleV::wake() {
  QBScrollViewSteps::wake();
  view().rested.add([this] {
    selected += Rewind();
    aim = Offset();
  });
}

void QBScrollViewCycleV::ShowItems(Records datas) {
  const float step = count() ? Offset() / Pitch() - float(origin) : 0;
  m_data = std::move(datas);
  origin = ShowLaps();
  aim = (float(origin) + std::fmod(step, float(std::max(Count(), 1)))) * Pitch();
  MoveTo(aim, 0);
  selected = Leading();
  Refresh();
}

// The content moves by as many cells as the focus did, so the ring keeps its place in the window.
void QBScrollViewCycleV::FollowFocus(int entry) {
  const int move = entry - selected, slots = int(Items().size());
  if (view().horizontal)
    Log::Info(" " + std::to_string(entry % slots) + " " + std::to_string(selected % slots) + " " +
              std::to_string(move));
  selected = entry;
  const float place = before + float(entry) * Pitch();
  const float room = std::max(0.f, Along(node().size) - Along(itemSize));
  aim = std::clamp(aim + float(move) * Pitch(), place - room, place);
  MoveTo(aim, 0.2);
}

COMPONENT(QBScrollViewPageH)
COMPONENT(QBScrollViewPageV)
COMPONENT(QBScrollViewCycleH)
COMPONENT(QBScrollViewCycleV)
COMPONENT(QBScrollViewPageCycleH)
COMPONENT(QBScrollViewPageCycleV)

}  // namespace app
