// A button that also tells when it is pressed and let go: for keys that are held.
#pragma once
#include "engine/input.h"

namespace app {
using namespace eng;

class NormalButton : public Button {
 public:
  bool IsDownScale = false;  // it rests smaller, and grows under the finger
  FIELDS(Button, IsDownScale)
  Handler<> onDown, onUp;  // the second when the finger is lifted or slides off
  void wake() override;

 private:
  void Hold(bool held);
  void Resize();
  bool isHeld = false;
};

}  // namespace app
