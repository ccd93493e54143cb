// What only some platforms want to know or can do.
#pragma once
#include "app/account/PlatformCallBack.h"
#include "app/core/GameEntry.h"

namespace app {

enum class AligenieResourceType { Game, Sound, Video };

class SDKManager : public VexoManager {
 public:
  DeviceInfo GetDeviceInfo() const { return PlatformCallBack::GetDeviceInfo(); }

  // The voice assistant's platform counts how long games and videos are used, and has a cashier of its own.
  void AligenReportStart(const std::string& resourceId, AligenieResourceType type, Handler<> complete = {});
  void AligenReportEnd(const std::string& resourceId, Handler<> complete = {});
  void PullAligenCasher(Handler<> complete = {});

 private:
  std::string running;  // what was reported as started
  double since = 0;
};

}  // namespace app
