// Small components that work by themselves once a scene has them: run = { ObjEnlarge = {} }.
#pragma once
#include "engine/routine.h"

namespace app {
using namespace eng;

// Grows out of nothing, each time it is shown.
class ObjEnlarge : public Component {
 public:
  void shown() override { ControlObjEnlarge(); }
  void hidden() override { node().scale = {}; }

 private:
  Routine ControlObjEnlarge();
};

// Hides itself six seconds after each time it is shown.
class HideTitle : public Component {
 public:
  void shown() override;
  void hidden() override { stopAll(); }
};

// On a picture that covers the scene: a flash, behind which something may change.
class Blink : public Component {
 public:
  OPERATIONS(Component, PlayBlink)
  void wake() override { node().alpha = 0; }
  void PlayBlink();
};

// Sparks that sweep once along a row of numbers, from left to right.
class QuestionParticleT405L5 : public Component {
 public:
  OPERATIONS(Component, Show)
  void Show();
};

// On a runner with a Body: notes that it has touched the finish line.
class ObjectAutributControl : public Component {
 public:
  bool isPlayer = false, isEndPos = false;
  FIELDS(Component, isPlayer, isEndPos)
  void wake() override;
};

// Slants its only child, a picture or a text with all that is on it: the upper edge lies `offset` to the right of the
// lower one. The node itself needs a height.
class ImageEx : public Component {
 public:
  float offset = 0;
  FIELDS(Component, offset)
  void wake() override;
};

class TextT405L5 : public ImageEx {
 public:
  TextT405L5() { offset = 50; }
};

}  // namespace app
