#include "app/gameshell/MobileInputView.h"

namespace app {

static constexpr const char* names[] = {"Up", "Down", "Left", "Right", "Attack"};
static constexpr Key keys[] = {Key::Up, Key::Down, Key::Left, Key::Right, Key::Enter};

void MobileInputView::wake() {
  for (const Node* key : node().children())  // they stand in for the remote, which has no need to reach them
    if (const Ref<Button> button = key->has<Button>()) button->setSelectable(false);
  for (size_t i = 0; i < 5; ++i) {
    const Ref<Node> key = node().find(names[i]);
    if (!key) continue;
    Touch& touch = key->get<Touch>();
    touch.steers = true;
    const Handler<> release = [this, i] { states[i].isPress = false; };
    touch.down.add([this, i] { states[i] = {true, true}; });
    touch.up.add(release);
    touch.leave.add(release);
  }
}
void MobileInputView::late() {
  for (State& state : states) state.isKeyDown = false;
}
void MobileInputView::hidden() {
  for (State& state : states) state = {};
}

bool MobileInputView::GetKeyDown(InputKeyCode key) const {
  if (key == InputKeyCode::Attack && Input::pressed(Key::Space)) return true;
  return states[size_t(key)].isKeyDown || Input::pressed(keys[size_t(key)]);
}
bool MobileInputView::GetKey(InputKeyCode key) const {
  if (key == InputKeyCode::Attack && Input::held(Key::Space)) return true;
  return states[size_t(key)].isPress || Input::held(keys[size_t(key)]);
}

COMPONENT(MobileInputView)

}  // namespace app
