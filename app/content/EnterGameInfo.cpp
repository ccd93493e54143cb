/*
 * Keeps a count of entries per code and day, with the newest day first, and stores all of them as
 * one JSON text in the preferences. Both adding and reading first move a code's window up to
 * today. Changes stay in memory until Save is called.
 */
#include "app/content/EnterGameInfo.h"

#include <algorithm>
#include <numeric>

#include "app/core/DateTime.h"
#include "app/core/Log.h"
#include "engine/files.h"

namespace app {

void QEMBOEnterGameCount::AddCount(int entries) {
  const DateTime today = DateTime::Now().Date();
  DateTime newest = today;
  DateTime::Parse(startDay, newest);
  // Each day since the newest count gets a zero in front: after two days {4, 1} becomes {0, 0, 4,
  // 1}. If the clock was set back nothing is inserted, startDay stays, and entries go to the
  // newest day known.
  countList.insert(countList.begin(), size_t(std::clamp(today.DayOffSet(newest), 0, maxDay)), 0);
  if (newest <= today) startDay = today.Text("%Y-%m-%d");
  if (countList.empty()) countList.push_back(0);
  countList[0] += entries;
  countList.resize(std::min(countList.size(), size_t(std::max(maxDay, 0))));
}
int QEMBOEnterGameCount::GetCount(int inDays) {
  AddCount(0);
  // With maxDay 7 and inDays 2 the five newest days are added up, as the others will have left the
  // window by then.
  const size_t kept = size_t(std::max(maxDay - inDays, 0));
  return std::accumulate(countList.begin(), countList.begin() + ptrdiff_t(std::min(kept, countList.size())), 0);
}

static constexpr const char* key = "key_enterGameInfo";

QEMBOEnterGameInfo QEMBOEnterGameInfo::Load() {
  QEMBOEnterGameInfo info;
  const std::string text = Preferences::text(key);
  if (!text.empty() && !fromJson(info, text)) Log::Error("the counts of free entries cannot be read; they begin anew");
  return info;
}
void QEMBOEnterGameInfo::Save() const { Preferences::set(key, toJson(*this)); }

QEMBOEnterGameCount* QEMBOEnterGameInfo::Of(const std::string& code) {
  const auto found = std::ranges::find(enterCountList, code, &QEMBOEnterGameCount::code);
  return found == enterCountList.end() ? nullptr : &*found;
}
void QEMBOEnterGameInfo::AddCount(const std::string& code, int entries) {
  if (!Of(code)) enterCountList.push_back({{}, code, "", maxDay, {}});
  // Looked up again, because push_back may move the list and make earlier pointers from Of
  // invalid.
  Of(code)->AddCount(entries);
}
int QEMBOEnterGameInfo::GetCount(const std::string& code) {
  QEMBOEnterGameCount* known = Of(code);
  return known ? known->GetCount() : 0;
}

}  // namespace app
