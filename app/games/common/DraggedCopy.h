// A second way to choose: the child drags a copy of a thing to a place, and the game says what a drop there chooses.
// Let go anywhere else, the copy glides back and nothing is chosen. A drag that was made while the choices were shut
// counts as soon as they open.
//
//   node { "drags", run = { DraggedCopy = {} } }        in the scene, above all else; Ref<DraggedCopy> drags
//   drags->Offer(card);
//   drags->choiceAt = [](Ref<Node> card, Vec place) { return place.y > 0 ? card : Ref<Node>(); };
//   co_await Choose();
//   if (const auto drop = drags->TakeDrop()) ...        // it was dragged, not pressed
#pragma once
#include <functional>
#include <optional>

#include "app/games/common/Mechanic.h"

namespace app {

class DraggedCopy : public Mechanic {
 public:
  double backTime = 0.2;  // seconds
  bool lifts = false;     // the thing itself is not seen while its copy is away
  FIELDS(Mechanic, backTime, lifts)

  using Drop = DroppedThing;
  void Offer(Ref<Node> thing);                                    // once; its child "picture" is what is copied
  std::function<Ref<Node>(Ref<Node> thing, Vec place)> choiceAt;  // the place in this node's units; absent: none
  std::optional<Drop> TakeDrop();                                 // what made the latest choice, told once

  Vec PlaceOf(const Node& other) const { return node().frame().in(other.worldPosition()); }
  static bool IsNear(Vec place, Vec goal, float reach) { return squaredLength(place - goal) < reach * reach; }

  void update() override;

 private:
  void Clear() override;
  void DropEarly(const Drop& dragged);
  void Begin(Ref<Node> thing);
  void Follow(Ref<Node> thing, Vec finger);
  void End(Ref<Node> thing);

  Ref<Node> held, look, copy;
  std::optional<Drop> drop;
  Early<Drop> early{*this};
};

}  // namespace app
