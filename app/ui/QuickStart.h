// Most starts are over in a moment. Nothing is drawn meanwhile: a loading screen that only flashes up would take longer
// than the loading.
#pragma once
#include "engine/world.h"

namespace app {

// Starts the app, and runs it until it has a page to show, or the loading screen has become worth showing.
void startQuickly(eng::World& world);

}  // namespace app
