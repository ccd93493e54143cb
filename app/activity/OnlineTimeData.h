// The seconds that the child has spent in the app on the day of its start, kept on the device.
#pragma once
#include "app/core/DateTime.h"

namespace app {

struct OnlineRewardMark {  // in the server's cache: half an hour online was rewarded on that day
  std::string userId;
  DateTime day;
  std::string Key() const { return userId + "OnlineReward" + day.Text("%Y%m%d"); }
  void Get(Handler<bool> callback) const;
  void Set() const;
};

class OnlineTimeData : public Singleton<OnlineTimeData> {
 public:
  static constexpr const char* KEY_ONLINE_TIMESTAMP = "OnLineTimeStamp";
  static constexpr int ONE_DAY_SECONDS = 86400, min30 = 1800;

  bool isGetRewarded = false;  // while it is set, nothing is counted

  void UpdateOnlineTime();
  void InitTimeStamp() { timeStamp = DateTimeTool::GetTimeStamp(); }
  std::string GetOnlineKey() const;
  void GetOnlineTime(Handler<int> callback);  // a day without a count is begun instead of calling back
  void SaveOnlineTime() const;

  // ---- for others: nothing in the app calls these ----
  std::string GetOnlineRewardKey() const { return Mark().Key(); }
  void GetOnlineReward(Handler<bool> callback) const { Mark().Get(callback); }
  void SetOnlineReward() const { Mark().Set(); }

 private:
  OnlineRewardMark Mark() const;
  int onlineTime = 0;
  int64_t timeStamp = DateTimeTool::GetTimeStamp();  // of the last count
};

}  // namespace app
