// What scripts end by naming the same function again: a timer, a subscription.
#pragma once
#include "app/script/Crossing.h"

namespace app {

template <class... A> class ScriptListeners {
 public:
  Handler<A...> Keep(const ScriptValue& function) {
    return Add(function, [function](A... arguments) { function(arguments...); });
  }
  Handler<A...> KeepOnce(const ScriptValue& function) {  // until it is called
    return Add(function, [this, function, number = last + 1](A... arguments) {
      std::erase_if(all, [=](const Listener& known) { return known.number == number; });
      function(arguments...);
    });
  }
  bool Has(const ScriptValue& function) const {
    return std::ranges::any_of(all, [&](const Listener& known) { return known.function == function; });
  }
  std::vector<Handler<A...>> Release(const ScriptValue& function) {
    std::vector<Handler<A...>> released;
    for (const Listener& known : all)
      if (known.function == function) released.push_back(known.handler);
    std::erase_if(all, [&](const Listener& known) { return known.function == function; });
    return released;
  }

 private:
  struct Listener {
    int number;
    ScriptValue function;
    Handler<A...> handler;
  };
  Handler<A...> Add(const ScriptValue& function, Handler<A...> handler) {
    all.push_back({++last, function, handler});
    return handler;
  }
  std::vector<Listener> all;
  int last = 0;
};

}  // namespace app
