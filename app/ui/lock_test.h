// A parent at the lock: reads the question from the screen and taps the digits.
#pragma once
#include <cstdio>

#include "engine/player.h"
#include "engine/random.h"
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
  const auto isAsked = [&] { return bool(parent.see("tiMuLabel")); };
  if (!parent.until(3, isAsked)) return false;
  for (int questions = 0; questions < 5 && isAsked(); ++questions) {  // several after a child has tried
    parent.run(2.4);                                                  // a parent looks first; then the digits come
    for (const char digit : answerToLock(parent)) {
      for (const std::string button : {"num1", "num2", "num3", "num4"}) {
        const eng::Ref<eng::Node> text = parent.see("lockDigits/" + button + "/Text");
        if (!text || text->get<eng::Text>().text[0] != digit) continue;
        if (press) press(*text);
        else parent.tap(*text);
      }
      parent.run(0.2);
    }
  }
  return !isAsked();
}

// A child that cannot read presses what is there: one of the digits, or an arrow of the remote, or OK. Now and then it
// rests so long that the digits come, and it answers. Tells whether it has answered wrongly.
inline bool pressAtRandom(eng::Player& child, bool byRemote) {
  using enum eng::Key;
  constexpr eng::Key keys[] = {Left, Right, Enter, Enter};
  const eng::Ref<eng::Node> digit = child.see("lockDigits/num" + std::to_string(eng::Random::between(1, 4)));
  if (byRemote) child.press(keys[eng::Random::between(0, 3)]);
  else if (digit) child.tap(*digit);
  const bool hasErred = bool(child.see("errObj"));
  const bool rests = eng::Random::between(1, 5) == 1;
  child.run(eng::Random::between(rests ? 25 : 2, rests ? 60 : 15) / 10.);
  return hasErred;
}

}  // namespace app
