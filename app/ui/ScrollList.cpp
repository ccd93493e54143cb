/*
 * Shows long lists through a small ring of cloned rows. MakeItems sizes the ring to the view,
 * Arrange decides from the scroll offset which entries are in reach, and bind fills a row whenever
 * it takes on another entry. Resize and Refresh go through Refill, which binds everything in reach
 * anew and puts the focus back. The derived lists differ mainly in the bind they install in wake,
 * so bind must be set before entries are shown. The bar and page classes at the end only steer a
 * ScrollView.
 */
#include "app/ui/ScrollList.h"

#include <algorithm>
#include <cmath>

namespace app {

// The node that stands in `twin` where `inner` stands in `item`.
static Node& samePlace(const Node& inner, const Node& item, Node& twin) {
  // Climbs from the control to the row, then descends the twin by the same names. Where a name is
  // absent, the nearest ancestor found takes its place.
  if (&inner == &item) return twin;
  Node& parent = samePlace(*inner.parent(), item, twin);
  const Ref<Node> same = parent.find(inner.name());
  return same ? *same : parent;
}

void ScrollList::wake() {
  view_ = node().get<ScrollView>();
  pattern_ = view_->content().children().at(0);
  // The pattern stays hidden among the content's children; its clones become visible in Arrange.
  pattern_->setActive(false);
  if (itemSize == Vec{}) itemSize = pattern_->size;
  view_->moved.add({this, &ScrollList::Arrange});
}

float ScrollList::Pitch() const {
  const Vec pitch = itemSize + space;
  return std::max(1.f, view_->horizontal ? pitch.x : pitch.y);  // items without a size would need no end of them
}

// Two lines more than fit at either end: there the focus finds its next step before the view has moved.
void ScrollList::MakeItems() {
  const float length = view_->horizontal ? node().size.x : node().size.y;
  // A view of 480 with a pitch of 100 gets ceil(4.8) + 4 = 9 lines.
  const size_t needed = size_t(std::ceil(length / Pitch()) + 4) * lines;
  while (items_.size() < needed) {
    items_.push_back(pattern_->clone(view_->content()));
    const Ref<QBScrollItem> item = items_.back()->has<QBScrollItem>();
    if (!item) continue;
    item->Init(int(items_.size()) - 1);
    if (enableNavi) item->OnSelectHandler = [this, item] { OnItemSelectHandler(*item); };
  }
  // Forgetting what each row shows makes Arrange bind it again, even when its entry is the same.
  shown_.assign(items_.size(), -1);
}

void ScrollList::Resize(int count) {
  // Must be read first: MakeItems forgets the entries and Arrange clears the focus.
  const Focused focused = FocusedEntry();
  count_ = count;
  const int rows = (count + lines - 1) / lines;
  // The gap after the last row is taken off: three rows of 90 with gaps of 10 and 20 before them
  // make 20 + 300 - 10 = 310.
  const float length =
      before + after + rows * Pitch() - (rows > 0 ? Pitch() - (view_->horizontal ? itemSize.x : itemSize.y) : 0);
  Vec& size = view_->content().size;
  (view_->horizontal ? size.x : size.y) = length;
  view_->scrollTo(view_->offset());  // the end may have come nearer
  Refill(focused);
}
void ScrollList::Show(int count) {
  view_->scrollTo({});
  Resize(count);
}
void ScrollList::Refresh() { Refill(FocusedEntry()); }

ScrollList::Focused ScrollList::FocusedEntry() const {
  for (size_t slot = 0; slot < items_.size(); ++slot)
    if (shown_[slot] >= 0 && Input::focus && Input::focus->isIn(*items_[slot]))
      return {shown_[slot], items_[slot], Input::focus};
  return {};
}
// The focus stays on its entry, or goes to the last one when that is gone; unless filling a row has placed it.
void ScrollList::Refill(const Focused& before) {
  MakeItems();
  Arrange();
  if (!before.control || Input::focus) return;
  // With focus on entry 42 and six left, entry 5 gets it. An entry out of reach, or an empty list,
  // leaves no focus.
  if (const Ref<Node> item = ItemAt(std::min(before.index, count_ - 1)))
    Input::focus = samePlace(*before.control, *before.item, *item);
}

void ScrollList::Place(Node& item, int index) const {
  const float across = float(index % lines), along = float(index / lines);
  const Vec pitch = itemSize + space;
  const Vec corner = view_->horizontal ? Vec{before + along * pitch.x, across * pitch.y}
                                       : Vec{across * pitch.x, before + along * pitch.y};
  item.anchor = {-1, 1};
  item.size = itemSize;
  // Content y grows upwards, so distances down from the top left corner are negated. The pivot
  // shifts the position from the corner to the point that the node is placed by.
  item.position = {corner.x + item.pivot.x * itemSize.x, -corner.y - (1 - item.pivot.y) * itemSize.y};
  item.outside = false;
}

void ScrollList::Arrange() {
  const Vec offset = view_->offset();
  const int line = int(std::floor(((view_->horizontal ? offset.x : offset.y) - before) / Pitch()));
  first_ = std::max(0, line - 2) * lines;
  for (int index = first_; index < first_ + int(items_.size()); ++index) {
    // An entry keeps its slot while it is in reach. When a ring of 9 moves on from entry 7 to 8,
    // only slot 7 changes, from entry 7 to 16.
    const size_t slot = size_t(index) % items_.size();
    const int shows = index < count_ ? index : -1;
    // Activity is compared too, because after MakeItems a row may show nothing and yet still be
    // active.
    if (shown_[slot] == shows && items_[slot]->active() == (shows >= 0)) continue;
    Node& item = *items_[slot];
    if (Input::focus && Input::focus->isIn(item)) Input::focus = {};  // what it marked has gone out of sight
    shown_[slot] = shows;
    item.setActive(shows >= 0);
    if (shows < 0) continue;
    Place(item, index);
    bind(item, index);
  }
}

// Whoever holds an arrow key is faster than the view glides: it catches up before the focus runs out of entries.
void ScrollList::update() {
  if (Input::focus == focus_) return;
  focus_ = Input::focus;
  for (size_t slot = 0; slot < items_.size(); ++slot) {
    if (shown_[slot] < 0 || !focus_ || !focus_->isIn(*items_[slot])) continue;
    const int last = first_ + int(items_.size()) - 1;
    // The focus is on the first or last line of the ring. The first line of the whole list is
    // exempt, since nothing comes before it.
    if ((first_ > 0 && shown_[slot] < first_ + lines) || shown_[slot] > last - lines) {
      view_->show(*items_[slot], 0);
      Arrange();
    }
    return;
  }
}

Ref<Node> ScrollList::ItemAt(int index) const {
  if (items_.empty() || index < 0) return {};
  const size_t slot = size_t(index) % items_.size();
  // The slot may hold another entry that shares the remainder.
  return shown_[slot] == index ? items_[slot] : Ref<Node>();
}
int ScrollList::EntryOf(const Node& inRow) const {
  for (size_t slot = 0; slot < items_.size(); ++slot)
    if (inRow.isIn(*items_[slot])) return shown_[slot];
  return -1;
}
std::vector<Ref<QBScrollItem>> ScrollList::Items() const {
  std::vector<Ref<QBScrollItem>> items;
  for (size_t i = 0; i < items_.size(); ++i)
    items.push_back(items_[(size_t(first_) + i) % items_.size()]->has<QBScrollItem>());
  return items;
}
void ScrollList::ScrollTo(int index, double seconds) {
  // Leaves out `before`, so the entry stands as far below the view's start as the first entry does
  // at offset 0.
  const float way = float(index / lines) * Pitch();
  view_->scrollTo(view_->horizontal ? Vec{way, 0} : Vec{0, way}, seconds);
  // Lets ItemAt find the entry right after a jump.
  if (seconds <= 0) Arrange();
}

void ScrollViewLoop::wake() {
  ScrollList::wake();
  bind = [this](Ref<Node> item, int index) { OnChange({item, index}); };
}
void ScrollViewLoop::SetPos(float normalised) {
  view().scrollTo(view().range() * normalised);
  Refresh();
}

void QBScrollViewV::wake() {
  ScrollList::wake();
  bind = [this](Ref<Node> item, int index) { item->get<QBScrollItem>().AttachData(*data_[size_t(index)]); };
}
void QBScrollViewV::ShowItems(std::vector<std::shared_ptr<QBScrollData>> datas) {
  data_ = std::move(datas);
  // Binds rows at once, so data_ must already hold the new records.
  Show(int(data_.size()));
}

void QBScrollViewGridV::wake() {
  ScrollList::wake();
  bind = [this](Ref<Node> item, int index) { OnItemChange(item->get<QBScrollItem>(), index); };
}

void QBScrollItem::OnSelect() {
  m_isSelected = true;
  OnSelectHandler();
}
int QBScrollItem::CompareTo(const QBScrollItem& other) const {
  const float own = node().position.x, theirs = other.node().position.x;
  return (own > theirs) - (own < theirs);
}

void QBInfinityGridLayoutGroup::wake() {
  ScrollList::wake();
  bind = [this](Ref<Node> item, int index) { OnUpdateItem(index, item); };
}
void QBInfinityGridLayoutGroup::Init(int count, int curIndex) {
  Resize(count);
  Slide(curIndex, 0);
  Refresh();
}
void QBInfinityGridLayoutGroup::Slide(int index, double seconds) {
  // For a view of 480 and a card of 90 this is -195: entry 50 starts at 5020, the offset becomes
  // 4825, and the card's middle lies 240 down.
  const Vec middle = (itemSize - node().size) * 0.5f;
  const float way = before + float(index / lines) * Pitch();
  view().scrollTo(view().horizontal ? Vec{way + middle.x, 0} : Vec{0, way + middle.y}, seconds);
}

static int pagesFor(int entries, int singleCount) {
  // Rounds up, so 7 entries in pages of 5 make 2. The bounds keep a page size of 0 from dividing
  // by zero and a negative count from giving negative pages.
  return std::max(0, (entries + singleCount - 1) / std::max(singleCount, 1));
}
int QBScrollBarLerp::GetMaxIndex(int singleCount, int selectIndex) {
  return pagesFor(selectIndex, singleCount) * singleCount;
}
int QBScrollBarLerp::GetMinIndex(int singleCount, int selectIndex, int minIndex) {
  // Steps back from minIndex by whole pages: for entry 7, pages of 5 and 21, it is 21 - 3 * 5 = 6.
  // Entries count from 1 here.
  return std::max(1, minIndex - pagesFor(minIndex - selectIndex, singleCount) * singleCount);
}

void QBScrollBarLerp::SetScrollBarValue(float value, Ref<Node> button) {
  selectBtn = button;
  // Otherwise the earlier slide would unlock the content and call back in the middle of the new
  // one.
  lerpCor.stop();
  lerpCor = Slide(value);
}
Routine QBScrollBarLerp::Slide(float value) {
  ScrollView& view = node().get<ScrollView>();
  view.scrollTo(view.range() * value, 0.5);
  Lock(true);
  // As long as the glide above; the lock must last until it ends.
  co_await realSeconds(0.5);
  Lock(false);
  lerpEndCallback(selectBtn);
}

void ScrollPageTool::wake() {
  view_ = node().get<ScrollView>();
  view_->dragEnd.add({this, &ScrollPageTool::Settle});
}
// Seven pages over a range of 6000 are 1000 apart; a single page has no distance to divide.
float ScrollPageTool::PageWidth() const { return pages_ > 1 ? view_->range().x / float(pages_ - 1) : 0; }
void ScrollPageTool::JumpToPage(int pageNum, bool isShowAnim) {
  page_ = std::clamp(pageNum, 0, pages_ - 1);
  view_->scrollTo({PageWidth() * float(page_), 0}, isShowAnim ? 0.3 : 0);
}
void ScrollPageTool::Settle() {
  const float way = view_->offset().x - PageWidth() * float(page_);
  // At a width of 1000 and dragNum 3, a drag of 200 falls back and one of 400 turns a page.
  // However long the drag, it turns one page at most.
  const int step = std::abs(way) < PageWidth() / 10 * float(dragNum) ? 0 : way < 0 ? -1 : 1;
  JumpToPage(page_ + step);
  // Sent after a drag that fell back as well, with the unchanged page.
  pageChanged(page_);
}

COMPONENT(ScrollList)
COMPONENT(ScrollViewLoop)
COMPONENT(QBScrollViewV)
COMPONENT(QBScrollViewGridV)
COMPONENT(QBScrollViewH)
COMPONENT(QBScrollViewGridH)
COMPONENT(QBInfinityGridLayoutGroup)
COMPONENT(QBScrollBarLerp)
COMPONENT(ScrollPageTool)

}  // namespace app
