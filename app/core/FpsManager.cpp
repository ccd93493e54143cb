// Test builds show their version and how many frames a second they reach.
#include <cmath>

#include "app/core/GlobalConfig.h"
#include "app/core/Vexo.h"
#include "engine/ui.h"

namespace app {

// Counts frames in test builds and, whenever a second or more of real time has gathered, writes
// the version and the rate into a green label and counts anew. The label is made at the first
// showing, so other builds get none.
class FpsManager : public VexoManager {
  void OnUpdate(float, float realElapseSeconds) override {
    const GlobalConfig& config = *GlobalConfig::Instance();
    if (!config.isTest()) return;
    ++frames;
    seconds += realElapseSeconds;
    if (seconds < 1) return;
    if (!label) {
      Node& corner = World::current().add("FPS");
      corner.anchor = {-1, 1}, corner.position = {90, -22}, corner.touchable = false;
      label = corner.add<Text>();
      label->size = 16, label->color = "#00FF00";
    }
    // Divides by the time that really passed: 30 frames in 1.2 seconds show as 25.
    label->text = "Version:" + config.VersionCode() + "  FPS:" + std::to_string(std::lround(frames / seconds));
    frames = 0, seconds = 0;
  }

  int frames = 0;
  float seconds = 0;
  Ref<Text> label;
};
APP_PART(FpsManager)

}  // namespace app
