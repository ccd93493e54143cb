/*
 * Finds out whether the user can still take part in the activity today. The cache is asked first,
 * under a key of user, activity and day; only without an entry there is the service asked for the
 * chances left, and its answer sets the shared flag.
 */
#include "app/activity/PacketActivity.h"

#include "app/core/DateTime.h"
#include "app/core/GlobalConfig.h"
#include "app/core/Log.h"
#include "app/net/ID.h"
#include "app/net/WebMgr.h"
#include "app/net/records/Activities.h"
#include "app/net/records/Caches.h"

namespace app {

static void askForChances(const std::string& activityCode, Handler<bool> answered) {
  UF_ActivityGetUserMaterialRequest request;
  request.appCode = GlobalConfig::Instance()->appCode();
  request.activityCode = activityCode;
  request.userId = ID::usrId;
  WebMgr::ActivityGetUserMaterial(request, [answered](const UF_ActivityGetUserMaterialResponse& reply) {
    // An empty list counts as a chance; only a first entry with a count of 0 or less means none.
    answered(!reply.code && reply.hasData && (reply.data.empty() || reply.data.front().count > 0));
  });
}

void PacketActivity::RequestActivity(Handler<> requestFinish) {
  // The flag is only ever raised here, never lowered.
  const Handler<bool> take = [isEnabled = activityUserEnable, requestFinish](bool hasChances) {
    if (hasChances) *isEnabled = true;
    requestFinish();
  };
  GetCacheRequest request;
  request.key = ID::usrId + ":" + activityCode + ":" + DateTimeTool::Instance()->dateTimeCache.Text("%Y-%m-%d");
  WebMgr::GetCache(request, [code = activityCode, take](const GetCacheResponse& reply) {
    if (!reply.code && !reply.data.empty()) return Log::Error("今天参加过A红包活动");
    askForChances(code, take);
  });
}

}  // namespace app
