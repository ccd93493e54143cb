#include "app/gameshell/Child.h"

namespace app {

PLAYER(T24L5) {
  child.pick([&](Node& card) {
    return Child::text(card) == std::to_string(child.node("cubeP/tilted/turned").children().size());
  });
}

}  // namespace app
