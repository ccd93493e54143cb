// A beam that runs from one thing to another, and sparkles at both ends when it has arrived.
//
//   include "laser" { "laser", color = "coral" }         in the scene, above the things; Ref<LaserLine> laser
//   co_await laser->Play(first, second);
#pragma once
#include "app/games/common/Mechanic.h"

namespace app {

class LaserLine : public Mechanic {
 public:
  Tween Play(Ref<Node> org, Ref<Node> tar);  // the farther the faster: it never takes half a second
  Tween Play(Ref<Node> org, Ref<Node> tar, double moveTime);

 private:
  void Draw(Vec from, Vec to);
  void ShowEffect(Vec from, Vec to);
  void HideEffect();
  void Clear() override;
  Tween beam;
};

}  // namespace app
