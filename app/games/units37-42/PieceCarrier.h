// Carries a copy of a piece from a tray onto a board. A finger drags it and lets it go. The remote takes it with the
// key Right, moves it cell by cell, puts it down with OK and gives it up with the back key. It plays within Act(), and
// stands on a node whose origin is the middle of the board.
//
//   carrier->Offer(button);
//   carrier->take = [this](Ref<Node> button) { return PieceCarrier::Load{copy, shape, shape.Middle(140)}; };
//   carrier->put = [this] { if (Fits(carrier->Cells())) carrier->Release(); else carrier->SendBack(0.5f); };
#pragma once
#include "app/games/common/Mechanic.h"
#include "app/games/units37-42/Footprint.h"

namespace app {

class PieceCarrier : public Mechanic {
 public:
  Ref<Node> keys;  // a speck above the guide's darkness, which has the focus while the remote carries
  FIELDS(Mechanic, keys)

  struct Load {
    Ref<Node> copy;  // a child of this node; absent: the piece may not be taken now
    Footprint shape;
    Vec pivot;  // of the copy, from the middle of the shape's corner cell
  };

  Grid grid;
  std::function<Load(Ref<Node> source)> take;
  Handler<Ref<Node>> tapped;  // a piece in the tray, by finger or OK
  Handler<> taken;
  Handler<> moved, bumped;     // by an arrow key: one cell on; or not, at the edge
  Handler<> put;               // by finger or OK. It stays in hand until Release, Discard or SendBack.
  Handler<> returned;          // it is in the tray again
  bool toleratesRest = false;  // a second finger on the glass disturbs nothing
  bool isFixed = false;        // the arrow keys leave this piece where it is

  void Offer(Ref<Node> source);  // once. One that is hidden or not interactable is passed over.

  Ref<Node> source() const { return from; }
  Node& copy() const { return *load.copy; }
  bool ByKeys() const { return hold == Keys; }
  Cell Corner() const;  // the nearest to where the copy is; it may lie outside
  Vec Miss() const;     // how far the copy is from lying exactly there
  Footprint Cells() const { return load.shape.At(Corner()); }
  Vec SnappedPlace() const { return grid.PlaceOf(Corner()) + load.pivot; }

  Ref<Node> Release();           // the copy is the game's from now on
  void Discard();                // it goes at once
  void SendBack(float toScale);  // it shrinks on its way to the tray

  void wake() override;
  void update() override;

 private:
  enum Hold { None, Finger, Keys };
  bool Take(Ref<Node> source, Hold by);
  bool IsOneHand() const;
  void Follow(Ref<Node> source, Vec finger);
  void Put();
  bool OnTrayArrow(Ref<Node> source, Key key);
  void Step(Key key);
  void LetGo();
  void KeepFocus();
  void Clear() override;

  std::vector<Ref<Node>> tray;
  Ref<Node> from, focused;
  Load load;
  Hold hold = None;
  Cell corner;  // while the keys carry it
  double takenAt = 0;
  Tween gliding;
};

}  // namespace app
