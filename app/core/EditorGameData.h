// What the test channel pretends the user to be.
#pragma once
#include <array>

#include "app/core/GlobalConfig.h"

namespace app {

enum class EditorFieldType { UserId, Grade, DayTaskComplete, OrderType, Entrance, BindThird, PKGame, PKTime, Count };

struct EditorUserInfo {
  std::string userId = "123";
  int grade = 1;
  bool dayTaskComplete = false;
  int orderType = 6;  // a month's membership
  std::string entrance;
  bool isBindThird = false;
  std::string pkGame = "12-2-1";
  int pkTime = 12;
  int entranceType = 0;
  std::string entranceExtra1, entranceExtra2;
};

struct EditorGameData : Singleton<EditorGameData> {
  EditorUserInfo userInfo;
  bool GetFieldEnable(EditorFieldType type) const { return enabled.at(size_t(type)); }
  EditorGameData() { enabled.fill(true); }
  static const EditorUserInfo* Of(EditorFieldType type) {  // null: the real user counts
    const bool isTest = isChannel(ChannelEnum::test_mobile);
    return isTest && Instance()->GetFieldEnable(type) ? &Instance()->userInfo : nullptr;
  }

  // ---- for others: nothing in the app calls these ----
  void SetFieldEnable(EditorFieldType type, bool value) { enabled.at(size_t(type)) = value; }
  void DataReset() { userInfo = {}; }

 private:
  std::array<bool, size_t(EditorFieldType::Count)> enabled;
};

}  // namespace app
