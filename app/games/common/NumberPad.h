// A number that the child types on the kit's keypad. It plays within Act().
//
//   keypad { "keys", run = { NumberPad = { most = 2 } } }          in the scene; Ref<NumberPad> keys among the FIELDS
//   keys->changed = [this] { answer->text = keys->typed(); };
//   keys->entered = [this](int number) { Decide(number == sum); };
#pragma once
#include "app/games/common/Mechanic.h"

namespace app {

class NumberPad : public Mechanic {
 public:
  int most = 3;  // digits; up to 9
  FIELDS(Mechanic, most)

  Handler<> changed;
  Handler<int> entered;  // by the tick, when there is a digit
  const std::string& typed() const { return digits; }
  void Clear() override { Type(""); }

  void wake() override;
  void update() override;

 private:
  void OnKey(const std::string& name, Handler<> press);
  void Type(std::string text);
  std::string digits;
};

}  // namespace app
