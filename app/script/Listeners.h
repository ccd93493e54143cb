// What scripts end by naming the same function again: a timer, a subscription.
#pragma once
#include "app/script/Crossing.h"

namespace app {

template <class... A> class ScriptListeners {
 public:
  Handler<A...> Keep(const ScriptValue& function) {
    return Keep(function, [function](A... arguments) { function(arguments...); });
  }
  Handler<A...> Keep(const ScriptValue& function, Handler<A...> handler) {  // which calls the function
    all.push_back({function, handler});
    return handler;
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
    ScriptValue function;
    Handler<A...> handler;
  };
  std::vector<Listener> all;
};

}  // namespace app
