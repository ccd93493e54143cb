// Settings of the current user, kept on the device and saved at once: QB::Setting->GetBool(SettingKey::DayTaskGuide,
// true). The names are in SettingKey.h.
#pragma once
#include <map>

#include "app/core/GameEntry.h"
#include "app/core/SettingKey.h"

namespace app {

class SettingManager : public VexoManager {
 public:
  using Key = SettingKey;

  std::string GetString(const std::string& key, const std::string& defaultVal = {}) const;
  int GetInt(const std::string& key, int defaultVal = 0) const;
  bool GetBool(const std::string& key, bool defaultValue = false) const { return GetInt(key, defaultValue) > 0; }
  void SetString(const std::string& key, const std::string& val);
  void SetInt(const std::string& key, int value);
  void SetBool(const std::string& key, bool flag) { SetInt(key, flag); }

  void AddValueChangeListener(const std::string& key, Handler<> action) { changed[key].add(action); }
  void RemoveValueChangeListener(const std::string& key, const Handler<>& action) { changed[key].remove(action); }

  // Free plays of today: GetDayFreePlay("TodayPKCount", 3) is true until SetDayFreePlay was called three times.
  bool GetDayFreePlay(const std::string& key, int freeCount) const;
  void SetDayFreePlay(const std::string& key);

  // Free plays that are left, of today or for good. All users of the device share them.
  int GetFreeCountPlay(const std::string& key, int defaultCount, bool isFreeDay);
  void SetFreeCountPlay(const std::string& key, bool isFreeDay);  // one less

 private:
  void Changed(const std::string& key);
  std::map<std::string, Signal<>> changed;
};

}  // namespace app
