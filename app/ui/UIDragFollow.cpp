/*
 * Moves a node with the pointer: each drag place is turned from the screen into the parent's
 * coordinates, and the offset fixed at the beginning is added.
 */
#include "app/ui/UIDragFollow.h"

#include "app/ui/UIEventManager.h"
#include "engine/world.h"

namespace app {

void UIDragFollow::wake() {
  Touch& touch = UIEventManager::TouchOf(node());
  touch.dragBegin.add({this, &UIDragFollow::Begin});
  touch.drag.add({this, &UIDragFollow::Drag});
  touch.dragEnd.add({this, &UIDragFollow::End});
}
Vec UIDragFollow::InParent(Vec onScreen) const {
  const Node& parent = *node().parent();
  return parent.frame().in(onScreen * (1 / World::unit)) - parent.origin(node());
}
void UIDragFollow::Begin() {
  if (!isCanDrag) return;
  dragging = true;
  // Measured from where the press began, so the distance covered before the drag counted is not
  // lost.
  offPos = isOffset ? node().position - InParent(Input::pointer().began) : Vec{};
  onBeginDragEvent();
}
void UIDragFollow::Drag(Vec place) {
  // End does nothing unless a drag is running, so the end event comes once.
  if (!isCanDrag) return End();
  if (!dragging) return;
  node().position = InParent(place) + offPos;
  onDragEvent();
}
void UIDragFollow::End() {
  if (!dragging) return;
  dragging = false;
  onEndDragEvent();
}

COMPONENT(UIDragFollow)

}  // namespace app
