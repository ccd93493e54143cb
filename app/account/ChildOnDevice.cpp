#include "app/account/ChildOnDevice.h"

#include <algorithm>

#include "app/account/EyeShieldManager.h"
#include "app/account/PlatformCallBack.h"
#include "app/core/AppConfig.h"
#include "app/core/DrawnPicture.h"
#include "app/core/SettingKey.h"
#include "app/data/CacheManager.h"
#include "app/net/Outbox.h"
#include "app/net/PathUtility.h"
#include "app/res/LogManager.h"
#include "engine/files.h"

namespace app {

static bool isNamedIn(const std::string& text, const std::string& userId) {  // "g1" is not in "g12Score"
  for (size_t at = text.find(userId); at != text.npos; at = text.find(userId, at + 1)) {
    const size_t end = at + userId.size();
    if (end == text.size() || !isdigit(uint8_t(text[end]))) return true;
  }
  return false;
}

// Some preferences are tables with a row for each child: a map, or its keys in one list and its values in another.
static void forgetRows(const std::string& preference, const std::string& userId) {
  const Value table = jsonOf(Preferences::text(preference));
  const Value& keys = table["keys"];
  if (!isNamedIn(Preferences::text(preference), userId) || table.kind() != Value::Map) return;
  Value others = Value::map(), otherKeys = Value::list(), otherValues = Value::list();
  for (const auto& [key, value] : table.members())
    if (!isNamedIn(key, userId)) others.add(key, value);
  for (size_t row = 0; row < keys.size(); ++row) {
    if (isNamedIn(keys[row].text(), userId)) continue;
    otherKeys.add(keys[row]);
    otherValues.add(table["values"][row]);
  }
  if (keys) {
    others.set("keys", otherKeys);
    others.set("values", otherValues);
  }
  Preferences::set(preference, toJson(others));
}

static void forgetPreferences(const std::string& userId) {
  static constexpr const char* ofWhoeverPlays[] = {"key_enterGameInfo", "Record", "HightestScore", "GameTimes"};
  for (const char* preference : ofWhoeverPlays) Preferences::remove(preference);
  for (const std::string& preference : Preferences::keys()) {
    if (isNamedIn(preference, userId) || Preferences::text(preference) == userId) Preferences::remove(preference);
    else forgetRows(preference, userId);
  }
  QB::Cache->Clear();  // it reads anew what is left
  Preferences::save();
}

std::vector<std::string> childrenOnDevice() {
  constexpr size_t most = 100;
  const std::string latest = Preferences::text("LastUser"), mark = SettingKey::ExitTime;  // whoever has played left one
  std::vector<std::string> children{latest};
  for (const std::string& key : Preferences::keys())
    if (key.ends_with(mark) && key != latest + mark) children.push_back(key.substr(0, key.size() - mark.size()));
  std::erase(children, "");
  children.resize(std::min(children.size(), most));
  std::ranges::reverse(children);
  return children;
}

static constexpr const char* closedAccounts = "ClosedAccounts";

std::vector<std::string> closedOnDevice() {
  std::vector<std::string> ids;
  const Value closed = jsonOf(Preferences::text(closedAccounts));
  for (const auto& one : closed.members()) ids.push_back(one.value.text());
  return ids;
}
static void noteClosed(const std::string& userId) {
  constexpr size_t most = 100;
  Value ids = Value::list();
  ids.add(userId);
  for (const std::string& before : closedOnDevice())
    if (before != userId && ids.size() < most) ids.add(before);
  Preferences::set(closedAccounts, toJson(ids));
}

void forgetOnDevice(const std::string& userId) {
  noteClosed(userId);
  Outbox::Instance()->Forget(userId);
  QB::EyeShield->Forget();
  forgetPreferences(userId);
  DrawnPicture::ForgetAll();
  const std::string data = Files::dataPath();
  for (const std::string& path : {PathConfig::LocalImagePath(), PathUtility::mPlayerDataJson(), LogConfig::LogPath(),
                                  PlatformCallBack::SharedFolder(), data + "/preferences.json.damaged",
                                  data + "/outbox.json.damaged", data + "/app.log.1"})
    Files::remove(path);
}

}  // namespace app
