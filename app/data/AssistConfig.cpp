/*
 * Asks the server for one column and reads two flags from its first group: material 0 decides the
 * start, material 1 the end. It asks again when the network is back.
 */
#include "app/data/AssistConfig.h"

#include "app/core/Announce.h"
#include "app/core/GlobalConfig.h"
#include "app/net/WebMgr.h"
#include "app/net/records/Columns.h"

namespace app {

void AssistConfig::Init() {
  WebMgr::UnitColumnGet(WebMgr::ColumnRequest("QB_showhome_column"), [](const UnitColumnResponse& reply) {
    const auto isHome = [&](size_t material) {
      // An error or a missing material counts as no, yet `loaded` still becomes true below.
      if (reply.code || reply.data.groups.empty()) return false;
      const auto& materials = reply.data.groups[0].materials;
      return material < materials.size() && materials[material].text == "QB_home_column";
    };
    AssistConfig& config = *Instance();
    config.startHome = isHome(0);
    config.quitHome = isHome(1);
    config.loaded = true;
  });
}

ANNOUNCE(anew) {
  WebConnector::NetworkIsBack.add([] { AssistConfig::Instance()->Init(); });
}

}  // namespace app
