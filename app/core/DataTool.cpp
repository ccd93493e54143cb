/*
 * Holds the choice of values by app version and the counters kept among the settings. For a
 * version, GetExtraValueOfCurrentVersion reads the table's keys, getNearVersion picks one and
 * compareVersion ranks them. The counters all go through getInt and setInt, with the unit and
 * level built into the key.
 */
#include "app/core/DataTool.h"

#include <cstdlib>

#include "app/core/DateTime.h"
#include "app/core/GlobalConfig.h"
#include "app/core/SettingKey.h"
#include "app/core/StringHelper.h"
#include "engine/files.h"
#include "engine/random.h"

namespace app {

std::vector<int> DataTool::GetRandomRange(int backCount, int minInclude, int max) {
  // Random::distinct takes its upper end inclusively, hence the - 1: three numbers from 1 to 5 are
  // drawn from 1, 2, 3 and 4.
  return Random::distinct(backCount, minInclude, max - 1);
}
StageTypeEnum DataTool::GetLocalStageType() { return ConvertStageType(Preferences::text("stageType")); }

// ---- values for versions ----

int DataTool::compareVersion(const std::string& version1, const std::string& version2) {
  const std::vector<std::string> a = StringHelper::Split(version1, '_'), b = StringHelper::Split(version2, '_');
  // The number of parts decides before their values do: 2_3_0 ranks above 9_0.
  if (a.size() != b.size()) return a.size() > b.size() ? 1 : -1;
  // Parts compare as numbers, not as text, so 2_10_0 is above 2_9_0.
  for (size_t i = 0; i < a.size(); ++i)
    if (const int x = atoi(a[i].c_str()), y = atoi(b[i].c_str()); x != y) return x > y ? 1 : -1;
  return 0;
}
std::string DataTool::getNearVersion(const std::vector<std::string>& versions, const std::string& targetVersion) {
  std::string nearest;
  for (const std::string& version : versions) {
    if (version == targetVersion) return version;
    // With 2_3_0, 2_4_0 and 2_1_0 listed, 2_3_5 gets 2_3_0: 2_4_0 is above the target and 2_1_0 is
    // below the best so far.
    if (compareVersion(version, targetVersion) <= 0 && (nearest.empty() || compareVersion(version, nearest) > 0))
      nearest = version;
  }
  return nearest;
}
std::string DataTool::GetExtraValueOfCurrentVersion(const std::string& extra) {
  Value table;
  if (extra.empty() || !parseJson(extra, table)) return {};
  std::vector<std::string> versions;
  for (const Value::Member& member : table.members()) versions.push_back(member.key);
  std::string running = GlobalConfig::Instance()->VersionCode();
  // The running version has dots, the keys have underscores, and compareVersion splits at
  // underscores only.
  for (char& c : running)
    if (c == '.') c = '_';
  return textOf(table[getNearVersion(versions, running)]);
}

// ---- counters among the settings ----

int (*SettingUtility::getInt)(const std::string&) = [](const std::string& key) { return Preferences::integer(key); };
// Both accessors are pointers that can be replaced; replace them together, since addOne reads
// through one and writes through the other.
void (*SettingUtility::setInt)(const std::string&, int) = [](const std::string& key, int value) {
  Preferences::set(key, value);
};
static void addOne(const std::string& key) { SettingUtility::setInt(key, SettingUtility::getInt(key) + 1); }

static std::string playsToday(int unit, int level) {
  // The date is part of the key, so each day counts under a key of its own and nothing has to be
  // reset.
  return DateTime::Now().Text("%Y-%m-%d") + "_" + std::to_string(unit) + "_" + std::to_string(level);
}
bool SettingUtility::IsIndieGameFreeToPlay(int unit, int level, int canPlayCount) {
  // With a canPlayCount of 3, counts of 0, 1 and 2 still allow a play. Asking counts nothing;
  // AddIndieGamePlayCount does.
  return getInt(playsToday(unit, level)) < canPlayCount;
}
void SettingUtility::AddIndieGamePlayCount(int unit, int level) { addOne(playsToday(unit, level)); }

// Unit 2, level 3 gives 13. The numbers stay distinct only while levels keep within a range of
// five: unit 1, level 6 would share 11 with unit 2, level 1.
static std::string guide(int unit, int level) { return "PrimaryGameGuide_" + std::to_string(unit * 5 + level); }
// True until AddGuideTimes has been called once for this level.
bool SettingUtility::GetIfPrimaryGameGuide(int unit, int level) { return getInt(guide(unit, level)) < 1; }
void SettingUtility::AddGuideTimes(int unit, int level) { addOne(guide(unit, level)); }

}  // namespace app
