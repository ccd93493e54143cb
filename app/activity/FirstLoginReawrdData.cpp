/*
 * Keeps a mark per user and day in the server's cache, written by Set once the reward is given and
 * looked up by Get.
 */
#include "app/activity/FirstLoginReawrdData.h"

#include "app/core/DateTime.h"
#include "app/net/ID.h"
#include "app/net/WebMgr.h"
#include "app/net/records/Caches.h"

namespace app {

static constexpr int secondsOfDay = 86400;

// User "u7" on 1 May 2026 gets "u7FLR20260501", so a new day finds no mark.
std::string FirstLoginReawrdData::GetKey() const {
  return ID::usrId + "FLR" + DateTimeTool::Instance()->dateTimeCache.Text("%Y%m%d");
}

void FirstLoginReawrdData::Set(Handler<> callback) const {
  SetCacheRequest request;
  request.key = GetKey();
  request.value = "true";
  request.duration = secondsOfDay;
  WebMgr::SetCache(request, [callback](const SetCacheResponse&) { callback(); });
}

void FirstLoginReawrdData::Get(Handler<bool> getRewardCallback) const {
  GetCacheRequest request;
  request.key = GetKey();
  WebMgr::GetCache(request, [getRewardCallback](const GetCacheResponse& reply) {
    // A failed request also reads as not given.
    getRewardCallback(!reply.code && reply.data == "true");
  });
}

}  // namespace app
