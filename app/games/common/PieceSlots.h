// Piece into slot: the child drags a piece there, or presses the piece and then the slot (by finger or with OK), and it
// flies. A piece let go elsewhere glides home. Whether it fits is the game's matter. What the child does while the
// pieces are shut counts as soon as they open.
//
//   node { "pieces", run = { PieceSlots = {} }, ... }      in the scene, after the slots; Ref<PieceSlots> pieces
//   pieces->Set(pieces->node(), node("slots"));
//   co_await pieces->Drop();
//   if (Fits(pieces->piece, pieces->slot)) co_await pieces->Keep();
//   else co_await pieces->SendHome();
//
// A slot that is full is shut with `slot->interactable = false`. Pieces and slots show the remote's ring when they have
// a focus(w, h, r) among their children.
#pragma once
#include <functional>

#include "app/games/common/Mechanic.h"

namespace app {

class PieceSlots : public Mechanic {
 public:
  double flightTime = 0.5;  // seconds, for each flight
  float reach = 30;         // a piece whose middle is let go this far beside a slot still lies on it
  FIELDS(Mechanic, flightTime, reach)
  std::function<Ref<Node>(const Node& piece)> slotUnder;  // another rule for that; absent: on none

  // The pieces are at home where they stand now.
  void Set(const std::vector<Ref<Node>>& pieces, std::vector<Ref<Node>> slots);
  void Set(Node& pieces, Node& slots);  // their children
  Routine Drop();                       // until `piece` lies on `slot`
  Ref<Node> piece, slot;

  Tween Keep();      // it glides to the slot's middle, and is out of play
  void Remove();     // it is out of play, and the game shows what becomes of it
  Tween SendHome();  // and may be tried again
  size_t left() const { return waiting.size(); }

 private:
  struct Piece {
    Ref<Node> node;
    Vec home, scale;
  };
  Routine AwaitDrop();
  void Offer();
  void Lift(Ref<Node> target);
  void Take(Ref<Node> target);
  void LetGo(Ref<Node> target);
  Ref<Node> NearestSlot(const Node& target) const;
  const Piece& Find(Ref<Node> target) const;

  std::vector<Piece> waiting;
  std::vector<Ref<Node>> slots;
  Ref<Node> lifted, dragged;  // waits for its slot; was let go on one
  Routine dropping;
};

}  // namespace app
