/*
 * Touches on an offered thing pass through Begin, Follow and End, with at most one thing held at a
 * time. A drop that choiceAt accepts is stored and then passed to the game's Choice, so that
 * TakeDrop can tell how the choice was made. Drags that end while the choices are shut wait in
 * early, and update tries them once the choices are open.
 */
#include "app/games/common/DraggedCopy.h"

#include <utility>

namespace app {

void DraggedCopy::Offer(Ref<Node> thing) {
  Touch& touch = thing->own<Touch>();
  thing->solid = true;
  touch.dragBegin.add([this, thing] { Begin(thing); });
  touch.drag.add([this, thing](Vec finger) { Follow(thing, finger); });
  touch.dragEnd.add([this, thing] { End(thing); });
  touch.earlyDrag.add([this, thing] { early.Keep(Drop::byFinger(thing)); });
  // Copied here, so the game's keepsOrder has to be set before Offer.
  early.keepsOrder = game().choices.keepsOrder;
}

std::optional<DroppedThing> DraggedCopy::TakeDrop() { return std::exchange(drop, {}); }

void DraggedCopy::Begin(Ref<Node> thing) {
  if (held || !game().canChoice || game().GetPause()) return;
  game().Acted();
  held = thing;
  look = thing->child("picture");
  copy = look->clone(look->parent());
  copy->moveTo(node());
  // The original may still be at alpha 0 while its previous copy glides home.
  copy->alpha = 1;
  copy->touchable = false;
  if (lifts) look->alpha = 0;
}

void DraggedCopy::Follow(Ref<Node> thing, Vec finger) {
  if (thing == held) copy->setWorldPosition(finger * (1 / World::unit));
}

void DraggedCopy::End(Ref<Node> thing) {
  if (!held && !game().canChoice) early.Keep(Drop::byFinger(thing));
  if (thing != held) return;
  if (!game().canChoice || game().GetPause()) return Clear();
  if (const Ref<Node> choice = choiceAt(thing, PlaceOf(*copy))) {
    // The position is read before Clear() destroys the copy.
    drop = Drop{thing, copy->worldPosition()};
    Clear();
    game().Choice(choice);
    return;
  }
  tween(copy, backTime).worldTo(look->worldPosition()).then([this, back = copy, home = look] {
    back->destroy();
    if (home && home != look) home->alpha = 1;  // unless it was taken again meanwhile
  });
  // Let go at once, so that a new drag can begin while this copy still glides.
  held = look = copy = {};
}

void DraggedCopy::update() {
  if (held && !game().canChoice) Clear();
  if (!game().canChoice || game().GetPause()) return;
  if (const std::optional<Drop> dragged = early.Take()) DropEarly(*dragged);
}
void DraggedCopy::DropEarly(const Drop& dragged) {
  if (!dragged.thing || !dragged.thing->running()) return;
  const Ref<Node> choice = choiceAt(dragged.thing, node().frame().in(dragged.worldPlace));
  // No copy was made for an early drag, so nothing has to glide back.
  if (!choice) return;
  drop = dragged;
  game().Choice(choice);
}

void DraggedCopy::Clear() {
  if (copy) copy->destroy();
  if (look) look->alpha = 1;
  held = look = copy = {};
}

COMPONENT(DraggedCopy)

}  // namespace app
