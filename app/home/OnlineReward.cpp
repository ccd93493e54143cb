// Half an hour in the app is rewarded, once a day. The map asks at each visit.
#include "app/account/AccountManager.h"
#include "app/account/AppManager.h"
#include "app/home/MapPrimaryPanel.h"
#include "app/net/ID.h"
#include "app/net/Outbox.h"
#include "app/net/WebMgr.h"
#include "app/net/records/Caches.h"

namespace app {

static const std::string strategy = "hbqYIY3E";  // the server's name for this reward
static constexpr int halfHour = 1800, oneDay = 86400;

void MapPrimaryPanel::CheckOnLineReward() {
  if (isRewarding || QB::App->GetOnLineDuration(ID::usrId) <= halfHour) return;
  SetCacheRequest taken;
  taken.userId = ID::usrId;
  taken.key = ID::usrId + "OnlineReward" + DateTime::Now().Text("%Y%m%d");
  taken.value = "rewarded";
  taken.duration = oneDay;
  for (const SetCacheRequest& waiting : Outbox::Waiting(WebMgr::SetCache))
    if (waiting.key == taken.key) return;

  isRewarding = true;
  GetCacheRequest request;
  request.userId = taken.userId;
  request.key = taken.key;
  WebMgr::GetCache.Quietly(request, [=, self = Ref(this)](const GetCacheResponse& reply) {
    if (!self) return;
    self->isRewarding = false;
    if (reply.code || !reply.data.empty()) return;
    // The coins and the mark are kept together: neither arrives without the other.
    QB::Account->AddUserCoinOrIntegral(taken.userId, strategy, "今日在线时长累计超过30分钟", {});
    Outbox::Send(WebMgr::SetCache, taken);
  });
}

}  // namespace app
