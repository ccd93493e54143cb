// Wipes that take the old look away and uncover the new one, where the frames' Wipe() covers all with one colour.
#pragma once
#include "app/games/common/Mechanic.h"
#include "engine/pictures.h"

namespace app {

// The screen stands still as a picture, which is wiped away while the game builds the next stage beneath it.
//
//   node { "front", run = { ScreenWipe = {} } }          in the scene, above all else; Ref<ScreenWipe> front
//   front->PlayEffect();
class ScreenWipe : public Mechanic {
 public:
  void PlayEffect();  // not in a battle

 private:
  void Clear() override;
  PictureHold capture;
  Tween wiping;
};

// Backgrounds that are drawn by lot, none of them twice: the children of its node.
//
//   node { "bgs", run = { Backgrounds = {} }, backdrop "meadow", backdrop "fair" }       Ref<Backgrounds> bgs
//   bgs->Next();
class Backgrounds : public Component {
 public:
  void Next();  // the one that showed is wiped away above it

 private:
  std::vector<Ref<Node>> unused;
  Ref<Node> lastBG;
};

}  // namespace app
