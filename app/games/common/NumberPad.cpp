#include "app/games/common/NumberPad.h"

namespace app {

void NumberPad::wake() {
  Mechanic::wake();
  node().interactable = false;
  for (char digit = '0'; digit <= '9'; ++digit) {
    OnKey({digit}, [this, digit] {
      if (int(digits.size()) < most) Type(digits + digit);
    });
  }
  OnKey("Erase", [this] {
    if (!digits.empty()) Type(digits.substr(0, digits.size() - 1));
  });
  OnKey("Ok", [this] {
    if (!digits.empty()) entered(std::stoi(digits));
  });
}

void NumberPad::OnKey(const std::string& name, Handler<> press) {
  node("key" + name).get<Button>().click.add([this, press] {
    if (!game().IsControl()) return;
    game().Acted();
    press();
  });
}

void NumberPad::Type(std::string text) {
  digits = std::move(text);
  changed();
}

void NumberPad::update() {
  if (game().GetPause() || node().interactable == game().IsControl()) return;
  node().interactable = game().IsControl();
  Input::focus = node().interactable ? &node("key5") : nullptr;
}

COMPONENT(NumberPad)

}  // namespace app
