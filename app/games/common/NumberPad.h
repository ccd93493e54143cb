// A number that the child types on the kit's keypad. Its keys are the game's choices.
//
//   keypad { "pad", run = { NumberPad = {} } }              in the scene; Ref<NumberPad> pad among the FIELDS
//   SetChoices(pad->keys());
//   while (pad->typed().size() < 2) { co_await Choose(); pad->Press(chosen); }
#pragma once
#include "app/games/common/Mechanic.h"

namespace app {

class NumberPad : public Mechanic {
 public:
  Handler<> changed;

  std::vector<Ref<Node>> keys() const;  // the one that wipes, then 0 to 9
  Node& KeyOf(char digit) const { return node(std::string("button") + digit); }
  const std::string& typed() const { return digits; }

  void Press(Ref<Node> key);
  void Clear() override { Type(""); }

  Node& NextKey(int answer) const;
  void Hint(int answer);  // that key pulses until StopPulse
  void StopPulse();

 private:
  void Type(std::string text);
  Tween Pulse(Ref<Node> key, float scale, double time);

  std::string digits;
  Ref<Node> pulsing;
  Tween pulse;
};

}  // namespace app
