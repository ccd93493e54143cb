// A figure of puppets.lua. Its clips choose its face too, so it never stands without one.
#include "engine/anim.h"

namespace app {
using namespace eng;

struct Puppet : Anim {
  void shown() override {
    if (current().empty()) play("daiji", Loop);
    advance(0);
  }
};
COMPONENT(Puppet)

}  // namespace app
