// Half an hour in the app is rewarded, once a day. The map asks at each visit.
#include "app/account/AccountManager.h"
#include "app/account/AppManager.h"
#include "app/home/MapPrimaryPanel.h"
#include "app/net/ID.h"
#include "app/net/WebMgr.h"
#include "app/net/records/Caches.h"

namespace app {

static const std::string strategy = "hbqYIY3E";  // the server's name for this reward
static constexpr int halfHour = 1800, oneDay = 86400;

void MapPrimaryPanel::CheckOnLineReward() {
  if (isRewarding || QB::App->GetOnLineDuration(ID::usrId) <= halfHour) return;
  isRewarding = true;
  GetCacheRequest request;
  request.userId = ID::usrId;
  request.key = ID::usrId + "OnlineReward" + DateTime::Now().Text("%Y%m%d");
  const Handler<> ended = [self = Ref(this)] {
    if (self) self->isRewarding = false;
  };
  const auto mark = [=](bool isGiven) {  // only what the child really got counts as taken
    ended();
    if (!isGiven) return;
    SetCacheRequest taken;
    taken.userId = request.userId;
    taken.key = request.key;
    taken.value = "rewarded";
    taken.duration = oneDay;
    WebMgr::SetCache(taken);
  };
  WebMgr::GetCache(request, [=](const GetCacheResponse& reply) {
    if (reply.code || !reply.data.empty()) return ended();
    QB::Account->AddUserCoinOrIntegral(request.userId, strategy, "今日在线时长累计超过30分钟", mark);
  });
}

}  // namespace app
