#include "app/content/StoryManager.h"

namespace app {

APP_PART(StoryManager)

}  // namespace app
