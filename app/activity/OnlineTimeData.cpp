/*
 * A timer adds the seconds since timeStamp to the day's count in the preferences every five
 * seconds, then moves timeStamp on. The count is filed under user and day. The reward's mark is
 * kept apart from it, in the server's cache.
 */
#include "app/activity/OnlineTimeData.h"

#include "app/account/StartStep.h"
#include "app/core/GameEntry.h"
#include "app/core/TimerManager.h"
#include "app/net/ID.h"
#include "app/net/WebMgr.h"
#include "app/net/records/Caches.h"
#include "engine/files.h"

namespace app {

void OnlineRewardMark::Get(Handler<bool> callback) const {
  GetCacheRequest request;
  request.userId = userId;
  request.key = Key();
  // A failed request and a missing mark both give false.
  WebMgr::GetCache(request, [=](const GetCacheResponse& reply) { callback(!reply.code && !reply.data.empty()); });
}

void OnlineRewardMark::Set() const {
  SetCacheRequest request;
  request.userId = userId;
  request.key = Key();
  request.value = "rewarded";
  request.duration = OnlineTimeData::ONE_DAY_SECONDS;
  WebMgr::SetCache(request);
}

OnlineRewardMark OnlineTimeData::Mark() const { return {ID::usrId, DateTimeTool::Instance()->dateTimeCache}; }

std::string OnlineTimeData::GetOnlineKey() const {
  return ID::usrId + "Online" + DateTimeTool::Instance()->dateTimeCache.Text("%Y%m%d");
}

void OnlineTimeData::UpdateOnlineTime() {
  if (isGetRewarded) return;
  GetOnlineTime([this](int count) {
    // With 120 stored and a stamp 5 seconds old this gives 125. The stamp has to move afterwards,
    // or the same seconds would count twice.
    onlineTime = count + int(DateTimeTool::GetTimeStamp() - timeStamp);
    SaveOnlineTime();
    InitTimeStamp();
  });
}

void OnlineTimeData::GetOnlineTime(Handler<int> callback) {
  const Value count = jsonOf(Preferences::text(KEY_ONLINE_TIMESTAMP))[GetOnlineKey()];
  if (count.isNumber()) return callback(int(count.integer()));
  // The stamp stays where it is, so the next tick still counts the seconds up to now.
  onlineTime = 0;
  SaveOnlineTime();
}

void OnlineTimeData::SaveOnlineTime() const {
  // A fresh map with one key: counts of other days or users drop out here.
  Value days = Value::map();
  days.add(GetOnlineKey(), onlineTime);
  Preferences::set(KEY_ONLINE_TIMESTAMP, toJson(days));
}

static const StartStep counting("online time", StartStep::Data, [](Handler<> done) {
  constexpr int period = 5000;  // milliseconds
  static const Handler<> tick = [] { OnlineTimeData::Instance()->UpdateOnlineTime(); };
  QB::Timer->clearTimer(tick);
  QB::Timer->doLoop(period, tick);
  done();
});

}  // namespace app
