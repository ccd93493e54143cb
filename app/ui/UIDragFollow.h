// A thing that follows the finger.
#pragma once
#include "engine/input.h"

namespace app {
using namespace eng;

class UIDragFollow : public Component {
 public:
  bool isCanDrag = true;  // switched off in the middle of a drag it ends it
  bool isOffset = false;  // keeps the point where it was taken; else its middle jumps to the finger
  FIELDS(Component, isCanDrag, isOffset)
  Signal<> onBeginDragEvent{this}, onDragEvent{this}, onEndDragEvent{this};
  void wake() override;

 private:
  void Begin();
  void Drag(Vec place);
  void End();
  Vec InParent(Vec onScreen) const;
  bool dragging = false;
  Vec offPos;
};

}  // namespace app
