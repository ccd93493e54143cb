/*
 * Turns presses on keypad nodes into a string of digits, taking each digit from the last character
 * of the key's name, and tells of every rewrite of the string through `changed`.
 */
#include "app/games/common/NumberPad.h"

namespace app {

std::vector<Ref<Node>> NumberPad::keys() const {
  std::vector<Ref<Node>> all = {node("qingchuButton")};
  for (char digit = '0'; digit <= '9'; ++digit) all.push_back(KeyOf(digit));
  return all;
}

void NumberPad::Press(Ref<Node> key) {
  Pulse(key, 1.2f, 0.25).yoyo();
  if (key == keys().front()) Clear();
  else Type(digits + key->name().back());
}

void NumberPad::Type(std::string text) {
  digits = std::move(text);
  changed();
}

// After a wrong beginning it is the first digit again.
Node& NumberPad::NextKey(int answer) const {
  const std::string wanted = std::to_string(answer);
  // With 42 wanted, a typed "4" leads to key 2, while "", "7" and the complete "42" lead to key 4.
  const bool isOnItsWay = digits.size() < wanted.size() && wanted.starts_with(digits);
  return KeyOf(wanted[isOnItsWay ? digits.size() : 0]);
}
void NumberPad::Hint(int answer) { Pulse(NextKey(answer), 0.7f, 0.5).yoyo(-1); }

Tween NumberPad::Pulse(Ref<Node> key, float scale, double time) {
  // One key pulses at a time. Stopping first gives the former key its full size back, which a
  // tween cut off midway would not.
  StopPulse();
  pulsing = key;
  pulse = tween(key, time).scaleTo(scale);
  return pulse;
}

void NumberPad::StopPulse() {
  pulse.stop();
  if (pulsing) pulsing->scale = {1, 1, 1};
}

COMPONENT(NumberPad)

}  // namespace app
