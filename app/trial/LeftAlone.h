// What a page costs while nobody touches it. For the bench, which measures it in its own program and, through the
// walks of Everywhere_test.cpp, as a family finds it.
#pragma once
#include <functional>

#include "app/core/NamedEnum.h"
#include "app/ui/BasePanel.h"
#include "engine/world.h"

namespace app {

NAMED_ENUM(AloneAs, Page, Film, Game, Gone)  // what it does then; a page that leads on by itself is gone

struct LeftAlone {
  AloneAs as = AloneAs::Gone;
  double work = 0;  // part of a core, in percent

  // Leaves it for a quarter of a minute, which takes a moment, or until it plays a film. Then watches it in real time.
  static LeftAlone Watch(World& world, Ref<BasePanel> page);
  // The window goes on for so long, or until that is done. Throws when it is closed or the program is told to end.
  static bool RunUntil(World& world, double atMost, const std::function<bool()>& done);
};

}  // namespace app
