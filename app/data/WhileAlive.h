// Callbacks for what may come late: whileAlive(this, [=, this](const Reply& reply) { ... }) stays silent once the
// object is gone.
#pragma once
#include "engine/object.h"

namespace app {

template <class T, class F> auto whileAlive(T* object, F then) {
  return [ref = eng::Ref<T>(object), then](const auto& reply) {
    if (ref) then(reply);
  };
}

}  // namespace app
