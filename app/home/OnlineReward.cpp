// Half an hour in the app is rewarded, once a day. The map asks at each visit.
#include "app/account/AppManager.h"
#include "app/account/RewardOnce.h"
#include "app/home/MapPrimaryPanel.h"
#include "app/net/ID.h"
#include "app/net/UserCache.h"

namespace app {

void MapPrimaryPanel::CheckOnLineReward() {
  constexpr int halfHour = 1800;  // seconds
  if (isRewarding || QB::App->GetOnLineDuration(ID::usrId) <= halfHour) return;
  isRewarding = true;
  const RewardOnce reward{.strategy = "hbqYIY3E",  // the server's name for it
                          .description = "今日在线时长累计超过30分钟",
                          .key = ID::usrId + "OnlineReward" + DateTime::Now().Text("%Y%m%d"),
                          .mark = "rewarded",
                          .lasts = UserCache::oneDay};
  reward.Give([self = Ref(this)](bool) {
    if (self) self->isRewarding = false;
  });
}

}  // namespace app
