// A copy of a thing flies to a target and is judged there, while the thing itself stays to be chosen again.
//
//   node { "copies", run = { FlyingCopy = {} } }        in the scene, above all else; Ref<FlyingCopy> copies
//   co_await copies->Fly(chosen->child("picture"), slot, 1);
//   if (fits) copies->Keep();
//   else co_await copies->Vanish();
#pragma once
#include "app/games/common/Mechanic.h"

namespace app {

class FlyingCopy : public Mechanic {
 public:
  // It sets out as large as the thing is seen, and arrives with that scale of its own.
  Tween Fly(Node& thing, Node& target, double seconds, float scale = 1);
  Ref<Node> copy;  // the latest

  // What becomes of it.
  void Keep();  // a child of the target from now on
  Tween Vanish();
  Tween SendBack(double seconds);  // to the thing, where it is gone

  void Clear() override;  // those that were not kept are gone

 private:
  Tween Dismiss(Tween leaving);
  Ref<Node> origin, goal;
  Tween flight;
};

}  // namespace app
