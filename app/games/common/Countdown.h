// The time that is left. It runs only while the child plays, in Act() or Choose(), and is over once.
//
//   countdown { "clock" }                                in the scene; Ref<Countdown> clock among the FIELDS
//   clock->Start(90, [this] { Decide(false); });
#pragma once
#include "app/games/common/Mechanic.h"

namespace app {

class Countdown : public Mechanic {
 public:
  bool minutes = true;  // "01:30", whole seconds that are left; otherwise "90", and "1" in the last one
  FIELDS(Mechanic, minutes)

  void Start(double seconds, Handler<> over);
  void Add(double seconds);  // a gift, or below 0 a fine
  void Stop() { runs = false; }
  double left() const { return secondsLeft; }
  void update() override;

 private:
  void Clear() override { Stop(); }
  double secondsLeft = 0;
  bool runs = false;
  Handler<> over;
};

}  // namespace app
