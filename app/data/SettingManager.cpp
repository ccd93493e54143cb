/*
 * Keeps settings in Preferences under the user's id followed by the key, and tells listeners when
 * a setter changes one. Daily plays are counted up through GetInt and SetInt, so they belong to
 * one user. Plays that are left are counted down directly in Preferences without the id, so the
 * device shares them.
 */
#include "app/data/SettingManager.h"

#include "app/core/Announce.h"
#include "app/core/DateTime.h"
#include "app/net/ID.h"
#include "engine/files.h"

namespace app {

APP_PART(SettingManager)

static void save(const std::string& key, auto value) {
  Preferences::set(ID::usrId + key, value);
  Preferences::save();
}

ANNOUNCE(hooks) {
  SettingUtility::getInt = [](const std::string& key) { return Preferences::integer(ID::usrId + key); };
  // A value set through this hook is saved, but listeners aren't told.
  SettingUtility::setInt = [](const std::string& key, int value) { save(key, value); };
}

std::string SettingManager::GetString(const std::string& key, const std::string& defaultVal) const {
  return Preferences::text(ID::usrId + key, defaultVal);
}
int SettingManager::GetInt(const std::string& key, int defaultVal) const {
  return Preferences::integer(ID::usrId + key, defaultVal);
}
void SettingManager::SetString(const std::string& key, const std::string& val) {
  save(key, std::string_view(val));
  Changed(key);
}
void SettingManager::SetInt(const std::string& key, int value) {
  save(key, value);
  Changed(key);
}
// Listeners are found by the plain key, without the user's id. Looking it up with find adds no
// empty entry for a key nobody listens to.
void SettingManager::Changed(const std::string& key) {
  if (const auto listeners = changed.find(key); listeners != changed.end()) listeners->second();
}

// ---- free plays ----

static std::string day(int offset) { return DateTime::Now().AddDays(offset).Text("%Y%m%d"); }

// The user's id comes twice in the stored name, here and in GetInt: devices in use have it so.
static std::string playsOf(int dayOffset, const std::string& key) { return ID::usrId + day(dayOffset) + key; }

bool SettingManager::GetDayFreePlay(const std::string& key, int freeCount) const {
  return GetInt(playsOf(0, key)) < freeCount;
}
void SettingManager::SetDayFreePlay(const std::string& key) {
  // Preferences is called directly here, so the id that SetInt would put in front has to be added
  // by hand.
  Preferences::remove(ID::usrId + playsOf(-1, key));
  SetInt(playsOf(0, key), GetInt(playsOf(0, key)) + 1);
  // SetInt announced only the dated name; listeners wait for the plain key.
  Changed(key);
}

static std::string leftOf(int dayOffset, const std::string& key) { return day(dayOffset) + "_" + key; }

int SettingManager::GetFreeCountPlay(const std::string& key, int defaultCount, bool isFreeDay) {
  const std::string left = isFreeDay ? leftOf(0, key) : key;
  // The default counts only when nothing is stored yet; a later call with another default doesn't
  // change what is left. With isFreeDay the name holds the date, so each day starts anew.
  if (!Preferences::has(left)) {
    Preferences::remove(leftOf(-1, key));
    Preferences::set(left, defaultCount);
  }
  return Preferences::integer(left);
}
// Call GetFreeCountPlay first, as it stores the starting count. From 2 the calls leave 1, 0 and
// then 0 again.
void SettingManager::SetFreeCountPlay(const std::string& key, bool isFreeDay) {
  const std::string left = isFreeDay ? leftOf(0, key) : key;
  Preferences::set(left, std::max(Preferences::integer(left) - 1, 0));
}

}  // namespace app
