/*
 * Lays out one placeholder per index, tells the game which of them come into or leave sight, and
 * glides to a focused one outside the window. ShowScrollView starts Build, which adds the
 * placeholders over several frames, scrolls to the start index and then judges what is in sight.
 * Placeholders report through the shared parameters' onItemEvent; the grid listens to the same
 * signal and hands selections to the ScrollViewLerpV beside it. When that glide ends, scrollEnd
 * passes the item to each ISrollEndAction on the node.
 */
#include "app/games/common/ScrollLoop.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "app/core/GameEntry.h"
#include "app/ui/UIEventManager.h"

namespace app {

// Gives the item's middle as seen from the window's upper left corner. Y points up, so places
// inside the window have a negative y.
static Vec fromTopLeft(const Node& item, const Node& window) {
  return window.frame().in(item.worldPosition()) + Vec{window.size.x / 2, -window.size.y / 2};
}

// ---- a placeholder ----

void ScrollLoopItem::OnInit(int id, Cell coord, ScrollViewLoopParam& ofView) {
  param = ofView;
  info = {.coord = coord, .id = id, .baseItem = this};
  Button& button = node().add<Button>();
  button.selected.add([this] { ShowFocus(true); });
  button.deselected.add([this] { ShowFocus(false); });
  button.click.add([this] { Raise(ScrollLoopEvenType::OnClick); });
}

void ScrollLoopItem::ShowFocus(bool hasFocus) {
  if (const Ref<Node> ring = realItem ? realItem->find("focus") : Ref<Node>()) ring->setActive(hasFocus);
  Raise(hasFocus ? ScrollLoopEvenType::OnSelect : ScrollLoopEvenType::OnDeselect);
}

void ScrollLoopItem::SetShown(bool isShown) {
  // `shows` changes before the event is raised, so a listener that asks isShow() gets the new
  // state. Repeating the same state raises nothing.
  if (std::exchange(shows, isShown) != isShown)
    Raise(isShown ? ScrollLoopEvenType::OnShow : ScrollLoopEvenType::OnHide);
}

void ScrollLoopItem::Raise(ScrollLoopEvenType type) {
  info.evenType = type;
  if (param) param->onItemEvent(info);
}

// ---- following the focus ----

void ScrollEndShowFinger::OnEnd(Node& curSelect) { QB::UIEvent->ShowFinger(curSelect.worldPosition()); }

void ScrollViewLerpV::wake() {
  scrollEnd.add([this](Node& item) {
    for (Component* beside : node().components())
      if (auto* action = dynamic_cast<ISrollEndAction*>(beside)) action->OnEnd(item);
  });
}

bool ScrollViewLerpV::Select(Node& lookAt) {
  const float y = fromTopLeft(lookAt, node()).y, half = lookAt.size.y / 2;
  // An item counts as above once its middle has passed the upper edge, but as below only when it
  // is wholly out of sight. In a window 600 high, an item 100 high at y -660 is below; it should
  // rest at -550, so the offset grows by 110 and the item sits on the lower edge.
  const bool isAbove = y > 0, isBelow = y + half < -node().size.y;
  if (!isAbove && !isBelow) return false;
  const float restsAt = isAbove ? -half : half - node().size.y;
  // Stopping the former glide also keeps it from announcing the end for an item the focus has
  // left.
  gliding.stop();
  gliding = Glide(lookAt, node().get<ScrollView>().offset().y + restsAt - y);
  return true;
}

Routine ScrollViewLerpV::Glide(Ref<Node> item, float offset) {
  constexpr double lasts = 0.4;  // seconds
  co_await nextFrame();          // the view has begun its own, quicker move
  node().get<ScrollView>().scrollTo({0, offset}, lasts);
  co_await seconds(lasts);
  if (item) scrollEnd(*item);
}

// ---- the grid ----

void ScrollViewLoopVH::ShowScrollView(ScrollViewLoopParam& given) {
  param = given;
  itemSize = given.realItemPrefab->size;
  isJudged = false;
  // A later call replaces the parameters and the size and makes the next scroll judge afresh, but
  // adds no placeholders and no second listener. The pool has to be set before the first call, as
  // it learns of the prefab just once.
  if (std::exchange(isInit, true)) return;
  if (goPool) goPool->prefabList.push_back(given.realItemPrefab->get<RecycleGo>());
  given.onItemEvent.add([this](const ScrollLoopEventInfo& info) {
    const Ref<ScrollViewLerpV> viewLerp = node().has<ScrollViewLerpV>();
    if (info.evenType == ScrollLoopEvenType::OnSelect && isLerp && viewLerp) viewLerp->Select(info.baseItem->node());
  });
  Build();
}

Routine ScrollViewLoopVH::Build() {
  constexpr int itemsAFrame = 500;
  const Vec pitch = itemSize + spacing;
  // The division rounds up: 10 items in 3 columns need 9 / 3 + 1 = 4 lines.
  const float lines = float((param->itemCount - 1) / constraintCount + 1), across = float(constraintCount);
  Node& content = view().content();
  content.size = (view().vertical ? Vec{across, lines} : Vec{lines, across}) * pitch;
  for (int index = 0; index < param->itemCount; ++index) {
    AddItem(index);
    // Spreads the work: 1200 placeholders are added in three batches, with a frame between them.
    if (index > 0 && index % itemsAFrame == 0) co_await nextFrame();
  }
  view().moved.add({this, &ScrollViewLoopVH::OnScrolled});
  co_await nextFrame();
  const Vec startsEnd = pitch * float(param->startIndex / constraintCount + 1) - node().size;  // the last line in sight
  view().scrollTo(view().vertical ? Vec{0, std::max(startsEnd.y, 0.f)} : Vec{std::max(startsEnd.x, 0.f), 0});
  co_await nextFrame();
  OnScrolled();
  // Comes after the first judging, so the OnShow events precede it. A start index past the end of
  // the list is passed over.
  if (param->startIndex < param->itemCount) param->onInitComplete(*items[size_t(param->startIndex)]);
}

void ScrollViewLoopVH::AddItem(int index) {
  const int line = index / constraintCount, place = index % constraintCount;
  const Cell coord = view().vertical ? Cell{place, line} : Cell{line, place};
  Node& item = view().content().add("item" + std::to_string(index));
  item.anchor = {-1, 1};
  item.size = itemSize;
  item.solid = true;
  item.position = Vec{float(coord.column) + 0.5f, -float(coord.row) - 0.5f} * (itemSize + spacing);
  items.emplace_back(item.add<ScrollLoopItem>())->OnInit(index, coord, *param);
}

void ScrollViewLoopVH::OnScrolled() {  // about once for each line that has passed
  const Vec way = view().offset() - judgedAt, pitch = itemSize + spacing;
  // The first call after ShowScrollView always judges. Later ones wait until the view has moved by
  // more than a pitch on either axis, which spares a walk through all items on each small move.
  if (std::exchange(isJudged, true) && std::abs(way.x) <= pitch.x && std::abs(way.y) <= pitch.y) return;
  judgedAt = view().offset();
  for (const Ref<ScrollLoopItem>& item : items) item->SetShown(IsInSight(item->node()));
}

bool ScrollViewLoopVH::IsInSight(const Node& item) const {
  // One item more than preLoadCount, because up to a pitch can pass unjudged. With a preload of 1,
  // items 100 high and a window of 600, middles from 200 above the upper edge to 800 below it
  // count as in sight.
  const Vec place = fromTopLeft(item, node()), margin = itemSize * float(preLoadCount + 1), window = node().size;
  if (view().vertical && (place.y > margin.y || place.y < -margin.y - window.y)) return false;
  return !view().horizontal || (place.x >= -margin.x && place.x <= window.x + margin.x);
}

COMPONENT(ScrollEndShowFinger)
COMPONENT(ScrollViewLerpV)
COMPONENT(ScrollViewLoopVH)

}  // namespace app
