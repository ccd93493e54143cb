/*
 * Translates the app's key codes into engine keys through one table, which serves both the test
 * for a fresh press and that for a held key.
 */
#include "app/ui/InputMgr.h"

#include "app/core/AppPart.h"

namespace app {

static bool isAny(KeyCodeInput code, bool (*is)(Key)) {
  switch (code) {
    case KeyCodeInput::Left: return is(Key::Left);
    case KeyCodeInput::Right: return is(Key::Right);
    case KeyCodeInput::Up: return is(Key::Up);
    case KeyCodeInput::Down: return is(Key::Down);
    case KeyCodeInput::Enter: return is(Key::Enter) || is(Key::Space);
    case KeyCodeInput::Esc: return is(Key::Escape);
    case KeyCodeInput::Home: return is(Key::Home);
  }
  // Reached only by a value that is none of the enum's names.
  return false;
}
bool InputMgr::GetKeyDown(KeyCodeInput inputCode) { return isAny(inputCode, Input::pressed); }
bool InputMgr::GetKey(KeyCodeInput code) { return isAny(code, Input::held); }

APP_PART(InputMgr)

}  // namespace app
