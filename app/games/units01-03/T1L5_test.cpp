#include "app/gameshell/Child.h"

namespace app {

PLAYER(T1L5) {
  child.pick([&](Node& option) {
    const float size = option.child("animal").size.y;
    const auto isBigger = [&](Node* other) { return other->child("animal").size.y > size; };
    return std::ranges::none_of(option.parent()->children(), isBigger) == child.reads("更大");
  });
}

}  // namespace app
