// QB::Story. Scripts know it by name; it has no state and no operations.
#pragma once
#include "app/core/GameEntry.h"

namespace app {

class StoryManager : public VexoManager {};

}  // namespace app
