// The keys that panels and games test, whatever remote control, keyboard or controller they come from.
#pragma once
#include "app/core/Singletons.h"
#include "engine/input.h"

namespace app {
enum class KeyCodeInput : int { Left, Right, Up, Down, Enter, Esc, Home };

class InputMgr : public SingletonMono<InputMgr> {
 public:
  static bool GetKeyDown(KeyCodeInput inputCode);  // it went down in this frame
  static bool GetKey(KeyCodeInput code);           // it is held

  // Whether the OK key clicks the focused control. Games that read the OK key themselves switch it off.
  static inline bool& enableEnterKey = Input::enterClicks;
  static inline bool enableHomeKey = false;  // the distribution channel decides it when the app starts

  // ---- for others: nothing in the app calls these ----
  static bool GetKeyDownByUGUIBtn(KeyCodeInput inputCode) {  // the space bar is no OK key here
    return inputCode == KeyCodeInput::Enter ? Input::pressed(Key::Enter) : GetKeyDown(inputCode);
  }
  static bool HomeKeyClick() { return enableHomeKey && GetKeyDown(KeyCodeInput::Home); }
};

}  // namespace app
