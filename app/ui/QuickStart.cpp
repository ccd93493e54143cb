/*
 * Runs frames of the app without drawing them, until a panel other than the loading one is current
 * or the time for a blank screen is used up.
 */
#include "app/ui/QuickStart.h"

#include <thread>
#include <utility>

#include "app/core/GameRoot.h"
#include "app/ui/UIManager.h"
#include "engine/measure.h"
#include "engine/screen.h"

namespace app {

void startQuickly(World& world) {
  constexpr double longestBlank = 0.3;  // seconds
  const auto hasPage = [] {
    const Ref<BasePanel> top = UIManager::Instance()->Current();
    return top && top != UIManager::Instance()->GetPanel(UIPanelType::Loading);
  };
  world.canvas().size = Screen::size();
  startApp(world);
  Stopwatch frame;
  for (const Stopwatch blank; blank.seconds() < longestBlank && !hasPage();) {
    // Reads the time since the last pass and restarts the stopwatch in one step.
    world.frame(std::exchange(frame, {}).seconds());
    std::this_thread::sleep_for(std::chrono::milliseconds(1));  // for the replies
  }
}

}  // namespace app
