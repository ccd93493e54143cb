/*
 * Runs two ways of bringing a piece to a slot, and both end in the same wait of AwaitDrop. A press
 * arrives there through the game's choice and either lifts a piece or names the slot; a drag
 * passes through Take and LetGo, which submits the slot under the piece as if it had been pressed.
 * `waiting` holds the pieces in play with their home and scale, and Find throws for a piece that
 * is not among them. Set comes first, then one Drop for each attempt, followed by Keep, Remove or
 * SendHome.
 */
#include "app/games/common/PieceSlots.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>
#include <utility>

#include "app/gameshell/OtherEx.h"
#include "engine/lists.h"
#include "engine/world.h"

namespace app {

static bool isOpen(const Ref<Node>& slot) { return slot && slot->running() && slot->interactable; }

void PieceSlots::Set(Node& pieces, Node& places) { Set(childrenOf(pieces), childrenOf(places)); }

void PieceSlots::Set(const std::vector<Ref<Node>>& pieces, std::vector<Ref<Node>> places) {
  OtherEx::SetSingleMode(game());
  dropping.stop();
  // The lifted piece must be put down before the list is cleared, because Lift looks up its normal
  // scale there and Find would throw.
  Lift({});
  waiting.clear();
  slots = std::move(places);
  for (const Ref<Node>& target : pieces) {
    target->touchable = true;
    waiting.push_back({target, target->position, target->scale});
    const Ref<DragContent> drag = OtherEx::Add<DragContent>(target);
    drag->beginDrag = [this, target] { Take(target); };
    drag->endDrag = [this, target] { LetGo(target); };
  }
  game().choices.keepsOrder = true;
  game().SetChoices(pieces);
}

const PieceSlots::Piece& PieceSlots::Find(Ref<Node> target) const {
  const auto found = std::ranges::find(waiting, target, &Piece::node);
  if (found == waiting.end()) throw std::logic_error(target->name() + " is no piece in play");
  return *found;
}

// ---- by presses ----

Routine PieceSlots::Drop() {
  dropping.stop();  // a clock may have ended the question before
  dropping = AwaitDrop();
  return dropping;
}

Routine PieceSlots::AwaitDrop() {
  // A piece let go on a slot during the last judging is forgotten here; its slot counts again only
  // if the choice is still to be delivered.
  piece = slot = dragged = {};
  Lift({});
  while (!slot) {
    Offer();
    co_await game().Choose();
    const Ref<Node> chosen = game().chosen;
    // Pressing the lifted piece again puts it down, and pressing another one lifts that instead. A
    // slot ends the loop only when some piece is there to go with it.
    if (!isAmong(slots, chosen)) Lift(chosen == lifted ? Ref<Node>() : chosen);
    else if (dragged || lifted) slot = chosen;
  }
  piece = dragged ? dragged : lifted;
  Lift({});
  // A dragged piece already lies where the finger left it, so the flight is for a pressed one.
  // Both are back at normal scale by now.
  if (!dragged) co_await tween(piece, flightTime).worldTo(slot->worldPosition());
}

// The slots can be pressed only for a piece that is lifted; the remote then begins among them.
void PieceSlots::Offer() {
  std::vector<Ref<Node>> choices;
  if (lifted) std::ranges::copy_if(slots, std::back_inserter(choices), isOpen);
  for (const Piece& one : waiting) choices.push_back(one.node);
  if (lifted) Input::focus = {};
  game().choices.Set(choices);  // all of them have been seen before
}

void PieceSlots::Lift(Ref<Node> target) {
  constexpr float larger = 1.25f;
  if (lifted) lifted->scale = Find(lifted).scale;
  lifted = target;
  if (!lifted) return;
  lifted->scale = Find(lifted).scale * larger;
  lifted->toFront();
}

// ---- by dragging ----

void PieceSlots::Take(Ref<Node> target) {
  game().Acted();
  Lift({});
  Tween::stopAll(*target);  // it may be on its way home
  // Home becomes the base position before the drag moves the piece. One caught halfway through its
  // flight would otherwise glide back to that halfway point.
  target->position = Find(target).home;
  target->toFront();
  DragContent& drag = target->get<DragContent>();
  drag.basePosition = target->worldPosition();
  drag.SetAutoBack(true, flightTime);
}

void PieceSlots::LetGo(Ref<Node> target) {
  // Each early return leaves the automatic way back on, as Take set it, so the piece glides home.
  // It is switched off once the game has accepted the slot as its choice.
  const Ref<Node> under = slotUnder ? slotUnder(*target) : NearestSlot(*target);
  if (!isOpen(under) || !game().canChoice) return;
  game().Choice(under);
  if (game().chosen != under) return;
  dragged = target;
  target->get<DragContent>().SetAutoBack(false);
}

Ref<Node> PieceSlots::NearestSlot(const Node& target) const {
  Ref<Node> best;
  float nearest = HUGE_VALF;
  for (const Ref<Node>& place : slots) {
    if (!isOpen(place)) continue;
    const Vec off = place->frame().in(target.worldPosition());
    // Measured in the slot's own frame: with a reach of 30, a slot 100 wide accepts a piece whose
    // middle is up to 80 to either side. Where such zones overlap, the nearest middle wins.
    if (std::abs(off.x) > place->size.x / 2 + reach || std::abs(off.y) > place->size.y / 2 + reach) continue;
    if (squaredLength(off) >= nearest) continue;
    best = place;
    nearest = squaredLength(off);
  }
  return best;
}

// ---- what becomes of it ----

void PieceSlots::Remove() {
  // From here on Find throws for this piece, so SendHome is no longer possible. `piece` and `slot`
  // themselves stay set until the next Drop, which lets Keep use them after this call.
  piece->touchable = false;
  std::erase_if(waiting, [this](const Piece& one) { return one.node == piece; });
  Offer();  // the next one may be chosen already
}

Tween PieceSlots::Keep() {
  Remove();
  return tween(piece, flightTime / 2).worldTo(slot->worldPosition());
}

Tween PieceSlots::SendHome() { return tween(piece, flightTime).moveTo(Find(piece).home); }

COMPONENT(PieceSlots)

}  // namespace app
