/*
 * Reports the use of games and videos to one channel's platform and opens its cashier. Start
 * remembers the resource and the time, End works out the seconds from them, and all requests go
 * through tell. The hooks at the end let TrailManager reach this class, and fill in the device's
 * data, without calling it directly.
 */
#include "app/account/SDKManager.h"

#include "app/core/Announce.h"
#include "app/core/GlobalConfig.h"
#include "app/net/ID.h"
#include "app/net/TrailManager.h"
#include "app/net/WebMgr.h"
#include "app/net/records/Logs.h"
#include "engine/clock.h"

namespace app {

APP_PART(SDKManager)

struct AligenieReport : UF_BaseRequest {
  std::string openId, resourceId;
  int useTime = 0, resourceType = 0;
  FIELDS(UF_BaseRequest, openId, resourceId, useTime, resourceType)
};
// On other channels nothing is sent and `complete` runs at once. Otherwise it runs after the
// reply, whatever that says, so callers can't learn of a failure.
static void tell(const char* path, const AligenieReport& report, Handler<> complete) {
  if (!isChannel(ChannelEnum::aligenie_mobile)) return complete();
  WebConnector::HttpSendServer<UF_BaseResponse>(addressOf(Server::Api, path), report,
                                                [=](const UF_BaseResponse&) { complete(); });
}

void SDKManager::AligenReportStart(const std::string& resourceId, AligenieResourceType type, Handler<> complete) {
  running = resourceId;
  since = Time::realNow;
  AligenieReport report;
  report.openId = ID::openId;
  report.resourceId = resourceId;
  // The enumerator's position goes over the wire: Game is 0, Sound 1, Video 2. Reordering the enum
  // would change the reports.
  report.resourceType = int(type);
  tell(UriName::aligenieReport, report, complete);
}
void SDKManager::AligenReportEnd(const std::string& resourceId, Handler<> complete) {
  AligenieReport report;
  report.openId = ID::openId;
  report.resourceId = resourceId;
  // Only the resource started last has a known start; any other is reported with 0 seconds.
  // Started at 100.0 and ended at 163.7, it counts as 63.
  if (resourceId == running) report.useTime = int(Time::realNow - since);
  tell(UriName::aligenieReport, report, complete);
}
void SDKManager::PullAligenCasher(Handler<> complete) {
  AligenieReport report;
  report.openId = ID::openId;
  tell(UriName::aligeniePullCasher, report, [complete] {
    // Asked again because tell also calls back on the channels where it sent nothing.
    if (isChannel(ChannelEnum::aligenie_mobile)) PlatformCallBack::ShowAligenieCashier();
    complete();
  });
}

ANNOUNCE(hooks) {
  TrailManager::rooms.describeDevice = [](UF_UploadDeviceInfoRequest& to) {
    const DeviceInfo device = PlatformCallBack::GetDeviceInfo();
    to.brand = device.brand;
    to.manufacturer = device.manufacturer;
    to.model = device.model;
    to.mac = device.macId;
    to.sdkVersionName = device.versionName;
    to.sdkVersionCode = device.versionCode;
  };
  TrailManager::rooms.aligenieStart = [](const std::string& code, bool isVideo) {
    QB::SDK->AligenReportStart(code, isVideo ? AligenieResourceType::Video : AligenieResourceType::Game);
  };
  TrailManager::rooms.aligenieEnd = [](const std::string& code) { QB::SDK->AligenReportEnd(code); };
}

}  // namespace app
