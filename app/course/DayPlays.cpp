/*
 * Keeps a day's count as text behind its date, and takes apart the description of a tile's corner.
 * The date is compared on reading, so a count from another day needs no clearing: it no longer
 * matches, and counting begins at `first` again.
 */
#include "app/course/DayPlays.h"

#include "app/core/DateTime.h"
#include "app/core/StringHelper.h"
#include "app/data/Numbers.h"
#include "engine/files.h"

namespace app {
using namespace eng;

static std::string today() { return DateTime::Now().Text("%Y%m%d#"); }

int DayPlays::Count() const {
  const std::string kept = Preferences::text(key);
  int count = first;
  // "20260510#2" gives 2 on that day and `first` on any other.
  if (kept.starts_with(today())) readNumber(kept.substr(today().size()), count);
  return count;
}
void DayPlays::Keep(int count) const { Preferences::set(key, today() + std::to_string(count)); }
void DayPlays::Forget() const { Preferences::remove(key); }

CornerRule::CornerRule(const std::string& description) : parts(StringHelper::SplitKeepingEmpty(description, '@')) {
  isFree = parts[0] == "否";
  isLimitFree = parts[0] == "是";
  // "是@2@限免" sets 2; "是" alone leaves the default 1.
  if (isLimitFree && parts.size() > 1) readNumber(parts[1], limitCount);
}

}  // namespace app
