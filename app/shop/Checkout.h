// One press at a time is served, whichever tile it is on: so a double press buys once, and two goods are never weighed
// against the same balance or the same limit.
//
//   if (Checkout::Enter()) BuyProp(prop, Checkout::Leave({this, &Tile::OnBought}));
#pragma once
#include "app/core/Singletons.h"
#include "engine/routine.h"

namespace app {

class Checkout : public MonoSingleton<Checkout> {
 public:
  static bool Enter() {  // false: the press is to be ignored
    Checkout& self = *Instance();
    if (self._pressBtnTag || self.pause.running()) return false;
    self._pressBtnTag = true;
    self.pause = self.after(realSeconds(doublePress), [] {});
    return true;
  }
  static void Leave() { Instance()->_pressBtnTag = false; }
  static Handler<bool> Leave(Handler<bool> then) {  // when the handler is called
    return [then](bool isBought) {
      Leave();
      then(isBought);
    };
  }

 private:
  static constexpr double doublePress = 0.5;  // seconds; the service may answer between its two taps
  bool _pressBtnTag = false;
  Routine pause;
};

}  // namespace app
