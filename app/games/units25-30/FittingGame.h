// One place at a time is lit, and the child brings the piece that fits there: drags it, or presses it and it flies.
#pragma once
#include <algorithm>
#include <map>

#include "app/gameshell/OtherEx.h"
#include "app/gameshell/StepGame.h"

namespace app {

class FittingGame : public StepGame {
 protected:
  double flightTime = 1;  // of the piece that was brought last: a dropped one is nearly there

  // They are at home where they stand now.
  void Offer(const Nodes& pieces) {
    OtherEx::SetSingleMode(*this);
    homes.clear();
    showsHow = true;
    for (const Ref<Node>& piece : pieces) {
      homes[piece] = piece->position;
      piece->interactable = true;
      const Ref<DragContent> drag = OtherEx::Add<DragContent>(piece);
      drag->beginDrag = [this, piece] { Take(piece); };
      drag->endDrag = [this, piece] { LetGo(piece); };
    }
    SetChoices(pieces);
  }

  // Who has brought one knows how, and the hand would press where that has lain.
  void AimHand() override {
    showsHow =
        std::ranges::all_of(homes, [](const auto& home) { return home.first->running() && home.first->interactable; });
  }

  // Until `chosen` sets out for the slot.
  Routine Bring(Ref<Node> slot) {
    litSlot = slot;
    flightTime = pressedFlight;
    co_await Choose();
    chosen->toFront();
    flight = tween(chosen, flightTime).worldTo(slot->worldPosition());
  }
  Tween flight;

  Tween SendHome(Ref<Node> piece) { return tween(piece, 1).moveTo(homes.at(piece)); }
  static void UseUp(Ref<Node> piece) { piece->interactable = false; }

  Tween Rattle(Ref<Node> piece) {
    constexpr float strength = 45, swings = 5;
    return tween(piece, 1).ease(Ease::Linear).vary(0, 1, [piece, rest = piece->rotation.z](float t) {
      piece->rotation.z = rest + strength * (1 - t) * std::sin(t * swings * 360 * degree);
    });
  }

 private:
  static constexpr double pressedFlight = 1, droppedFlight = 0.2;  // seconds
  static constexpr float dropRadius = 1;                           // world units

  void Take(Ref<Node> piece) {
    Acted();
    piece->toFront();
    piece->get<DragContent>().SetAutoBack(true, droppedFlight);
  }
  void LetGo(Ref<Node> piece) {
    if (!canChoice || GetPause() || distanceBetween(piece->worldPosition(), litSlot->worldPosition()) >= dropRadius)
      return;
    piece->get<DragContent>().SetAutoBack(false);
    flightTime = droppedFlight;
    choices.Take(piece);
  }

  std::map<Ref<Node>, Vec> homes;
  Ref<Node> litSlot;
};

}  // namespace app
