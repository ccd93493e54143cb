#include "app/gameshell/Child.h"

namespace app {

PLAYER(T23L1) {
  child.pick([&](Node& fish) {
    const Node& mother = fish.parent()->parent()->child("mother");
    return Child::picture(fish) == Child::picture(*Child::shown(mother).at(0));
  });
}

}  // namespace app
