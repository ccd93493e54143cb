/*
 * Turns drags, taps and key presses on the tray's buttons into one carry at a time. Take asks the
 * game for a copy and keeps its source in `from`; Follow or Step moves the copy; Put hands it to
 * the game, which ends the carry with Release, Discard or SendBack. `hold` says who moves the
 * copy, while `from` stays set until the copy is given away or gone, so it can outlast `hold`.
 */
#include "app/games/units37-42/PieceCarrier.h"

#include <utility>

#include "app/core/SoundMgr.h"
#include "engine/lists.h"
#include "engine/world.h"

namespace app {
namespace {

struct CarrierButton : Button {
  std::function<bool(Key)> onArrow;
  // The arrow keys come first in Key, so the comparison keeps the later ones out. `onArrow` must
  // be set before an arrow arrives, as calling an empty std::function throws.
  bool arrow(Key key) override { return key <= Key::Right && onArrow(key); }
};

bool isOffered(Ref<Node> source) { return source && source->running() && source->interactable; }

}  // namespace

void PieceCarrier::wake() {
  Mechanic::wake();
  keys->solid = true;
  CarrierButton& button = keys->add<CarrierButton>();
  button.click.add({this, &PieceCarrier::Put});
  button.onArrow = [this](Key key) {
    Step(key);
    return true;
  };
}

void PieceCarrier::Offer(Ref<Node> source) {
  tray.push_back(source);
  source->solid = true;
  CarrierButton& button = source->add<CarrierButton>();
  button.setEnabled(false);
  button.onArrow = [=, this](Key key) { return OnTrayArrow(source, key); };
  button.click.add([=, this] {
    if (game().IsControl() && !from && IsOneHand() && !Input::isSlip(true)) tapped(source);
  });
  button.dragBegin.add([=, this] {
    if (IsOneHand()) Take(source, Finger);
  });
  button.drag.add([=, this](Vec finger) { Follow(source, finger); });
  button.dragEnd.add([=, this] {
    if (hold == Finger && source == from) Put();
  });
}

bool PieceCarrier::IsOneHand() const { return toleratesRest || Input::fingersDown() <= 1; }

// ---- carrying ----

bool PieceCarrier::Take(Ref<Node> source, Hold by) {
  // `from` is still set while an earlier piece glides back, so nothing new can be taken until that
  // has arrived.
  if (from || !game().IsControl()) return false;
  load = take(source);
  if (!load.copy) return false;
  game().Acted();
  from = focused = source;
  hold = by;
  isFixed = false;
  takenAt = Time::now;
  corner = {};
  load.copy->touchable = false;
  load.copy->position = grid.PlaceOf(corner) + load.pivot;
  if (by == Keys) {
    keys->setActive(true);
    Input::focus = keys;
    game().EnableQuitGame(false);  // the back key gives up the piece, not the game
  }
  taken();
  return true;
}

void PieceCarrier::Follow(Ref<Node> source, Vec finger) {
  if (hold != Finger || source != from || !IsOneHand()) return;
  load.copy->setWorldPosition(finger * (1 / World::unit));
  load.copy->position += load.pivot - load.shape.Middle(grid.size);  // the finger is at its middle
}

void PieceCarrier::Step(Key key) {
  constexpr double lifting = 0.2;  // seconds in which the key that took it does not move it on
  static const Cell ways[] = {Cell::up, Cell::down, Cell::left, Cell::right};
  if (hold != Keys || isFixed || !game().IsControl() || Time::now < takenAt + lifting) return;
  const Cell next = corner + ways[int(key)];
  // Both the corner and the far end of the shape must stay inside: on five columns, a shape with a
  // Span of one column gets its corner no further than column 3.
  if (!grid.Holds(next) || !grid.Holds(next + load.shape.Span())) return bumped();
  corner = next;
  SoundMgr::Instance()->PlayEffectSelect();
  gliding.stop();
  gliding = tween(load.copy, 0.1).moveTo(SnappedPlace());
  moved();
}

void PieceCarrier::Put() {
  if (hold == None) return;
  if (!game().IsControl()) return Discard();
  gliding.stop();
  // The glide may have been cut short, so the copy is set exactly on its cell. `hold` stays Keys,
  // and Corner goes on answering the counted cell; a finger's hold ends here, so later drags move
  // nothing.
  if (hold == Keys) load.copy->position = SnappedPlace();
  else hold = None;
  put();
}

Cell PieceCarrier::Corner() const { return hold == Keys ? corner : grid.CellAt(load.copy->position - load.pivot); }
Vec PieceCarrier::Miss() const { return load.copy->position - SnappedPlace(); }

// ---- the end of a carry ----

void PieceCarrier::LetGo() {
  if (std::exchange(hold, None) != Keys) return;
  keys->setActive(false);
  Input::focus = from;
  // Delayed, so that the back key that gave up the piece does not quit the game too. `hold` is
  // read only then, as a new carry by keys may have begun.
  after(0.05, [this] { game().EnableQuitGame(hold != Keys); });
}

Ref<Node> PieceCarrier::Release() {
  LetGo();
  from = {};
  return std::exchange(load.copy, {});
}

void PieceCarrier::Discard() {
  Release()->destroy();
  returned();
}

void PieceCarrier::SendBack(float toScale) {
  LetGo();
  gliding = tween(load.copy, 0.2).scaleTo(toScale).worldTo(from->worldPosition()).then({this, &PieceCarrier::Discard});
}

void PieceCarrier::Clear() {
  if (from) Release()->destroy();
  gliding.stop();
  stopAll();
  game().EnableQuitGame(true);
}

void PieceCarrier::update() {
  if (game().GetPause()) return;
  const bool isOpen = game().IsControl();
  for (const Ref<Node>& source : tray) source->get<Button>().setEnabled(game().TakesPresses());
  // A copy already dropped by a finger or gliding back has no `hold` and is left alone here.
  if (!isOpen && hold != None) Clear();  // a carry ends with the judgement
  if (!isOpen) return;
  if (hold != Keys) return KeepFocus();
  const bool givesUp = Input::pressed(Key::Escape) && !game().IsGuiding;
  if (givesUp || !Input::focusShows) Discard();  // or a finger takes over
  else Input::focus = keys;
}

// ---- the remote in the tray ----

void PieceCarrier::KeepFocus() {
  // A focus outside the tray is not remembered; it goes back to the last piece, or to the first
  // one offered if that is no longer to be had.
  if (isOffered(Input::focus) && isAmong(tray, Input::focus)) focused = Input::focus;
  if (const auto first = std::ranges::find_if(tray, isOffered); !isOffered(focused) && first != tray.end())
    focused = *first;
  Input::focus = focused;
}

bool PieceCarrier::OnTrayArrow(Ref<Node> source, Key key) {
  if (key == Key::Right && Take(source, Keys)) SoundMgr::Instance()->PlayEffectSelect();
  if (key > Key::Down || !Input::arrowsMoveFocus) return true;
  // Positive in the direction of the key: from y 0, Up rates pieces at 150 and 300 as 150 and 300
  // and the first wins, while Down rates both negative and passes them over.
  const auto ahead = [&](Ref<Node> other) {
    return (other->position.y - source->position.y) * (key == Key::Up ? 1 : -1);
  };
  Ref<Node> nearest;
  for (const Ref<Node>& other : tray)
    if (isOffered(other) && ahead(other) > 0 && (!nearest || ahead(other) < ahead(nearest))) nearest = other;
  if (!nearest) return true;
  SoundMgr::Instance()->PlayEffectSelect();
  Input::focus = nearest;
  return true;
}

COMPONENT(PieceCarrier)

}  // namespace app
