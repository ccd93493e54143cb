// Arrow keys and a fire key on the screen, for games of movement. The remote's own keys count as well, so a game asks
// once. Its scene brings any of the buttons with the part steering{}.
#pragma once
#include "engine/input.h"

namespace app {
using namespace eng;

enum class InputKeyCode { Up, Down, Left, Right, Attack };

class MobileInputView : public Component {
 public:
  bool GetKeyDown(InputKeyCode key) const;  // in this frame
  bool GetKey(InputKeyCode key) const;      // held
  void wake() override;
  void late() override;
  void hidden() override;

 private:
  struct State {
    bool isKeyDown = false, isPress = false;
  } states[5];
};

}  // namespace app
