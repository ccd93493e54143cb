// A parent at the lock: reads the question from the screen and taps the digits.
#pragma once
#include <cstdio>

#include "engine/player.h"
#include "engine/ui.h"

namespace app {

inline std::string answerToLock(eng::Player& parent) {
  int first = 0, second = 0;
  char sign = 0;
  const eng::Ref<eng::Node> question = parent.see("tiMuLabel");
  if (!question || std::sscanf(question->get<eng::Text>().text.c_str(), "%d %c %d", &first, &sign, &second) != 3)
    return {};
  return std::to_string(sign == '+' ? first + second : first * second);
}

// False: there was no lock, or it stays shut. `press` stands in for the finger.
inline bool passLock(eng::Player& parent, const std::function<void(eng::Node&)>& press = {}) {
  if (!parent.until(3, [&] { return bool(parent.see("tiMuLabel")); })) return false;
  parent.run(0.5);
  for (const char digit : answerToLock(parent)) {
    for (const std::string button : {"num1", "num2", "num3", "num4"}) {
      const eng::Ref<eng::Node> text = parent.see("lockDigits/" + button + "/Text");
      if (!text || text->get<eng::Text>().text[0] != digit) continue;
      if (press) press(*text);
      else parent.tap(*text);
    }
    parent.run(0.2);
  }
  return !parent.see("tiMuLabel");
}

}  // namespace app
