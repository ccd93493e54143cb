/*
 * Keeps local wall-clock time as a count of seconds, as if it were UTC, so that dates can be
 * computed without any time zone. Now() adds the zone's offset once; fieldsOf and Of then convert
 * with the UTC functions. The rules on days, weeks and periods below build on these, and all of
 * them follow SetNow, because they read the time through Now().
 */
#include "app/core/DateTime.h"

#include <cmath>
#include <cstdio>
#include <ctime>
#include <utility>

#include "app/core/Log.h"
#include "engine/clock.h"

namespace app {

// ---- the wall clock ----

static int64_t setTo = -1;  // the device's own clock rules
// The reading of Time::realNow when SetNow was called; the set time runs on from there.
static double setAt = 0;

DateTime DateTime::Now() {
  // The small addition keeps a sum of frames such as 2.9999999 from being cut to 2 seconds, and
  // max keeps the clock from falling behind the set time.
  if (setTo >= 0) return {setTo + int64_t(std::max(0., Time::realNow - setAt) + 1e-6)};
  const time_t now = time(nullptr);
  tm local{};
  localtime_r(&now, &local);
  // Where local time is eight hours ahead, noon is stored as the seconds of noon UTC.
  return {now + local.tm_gmtoff};
}
void DateTime::SetNow(DateTime now) {
  setTo = now.seconds;
  setAt = Time::realNow;
}

int64_t SleepWatch::Slept() {
  constexpr int64_t longestAwake = 60;  // seconds; no frame takes as long
  // Each call moves `last` on, so one gap is told once. A gap of 61 seconds is returned, while 60,
  // or a clock set back, gives 0. A clock set forward counts like sleep.
  const int64_t now = DateTime::Now().seconds, passed = now - std::exchange(last, now);
  return passed > longestAwake ? passed : 0;
}

// ---- dates ----

static tm fieldsOf(DateTime date) {
  const time_t seconds = date.seconds;
  tm fields{};
  gmtime_r(&seconds, &fields);
  return fields;
}
DateTime DateTime::Of(int year, int month, int day, int hour, int minute, int second) {
  tm fields{};
  fields.tm_year = year - 1900;
  fields.tm_mon = month - 1;
  fields.tm_mday = day;
  fields.tm_hour = hour;
  fields.tm_min = minute;
  fields.tm_sec = second;
  // timegm carries fields that are out of range: 30 February becomes a day in March. Parse relies
  // on this.
  return {timegm(&fields)};
}
bool DateTime::Parse(const std::string& text, DateTime& to) {
  int year = 0, month = 0, day = 0, hour = 0, minute = 0, second = 0;
  // The separators are read but not counted, so a date alone gives 3 and leaves the time at
  // midnight. On failure `to` stays untouched.
  const int found =
      sscanf(text.c_str(), "%4d%*1[-/]%2d%*1[-/]%2d%*1[ T]%2d:%2d:%2d", &year, &month, &day, &hour, &minute, &second);
  if (found < 3 || hour > 23 || minute > 59 || second > 59) return false;
  const DateTime date = Of(year, month, day, hour, minute, second);
  const tm fields = fieldsOf(date);
  // Converting back shows whether anything was carried over; month 13 comes back as January and is
  // refused too.
  if (fields.tm_mon != month - 1 || fields.tm_mday != day) return false;  // there is no 30 February
  to = date;
  return true;
}
std::string DateTime::Text(const char* format) const {
  char text[100];
  const tm fields = fieldsOf(*this);
  // strftime gives 0 when the text does not fit into the buffer, and the result is then empty.
  return std::string(text, strftime(text, sizeof text, format, &fields));
}

// The remainder is made positive first, so that times before 1970 also go back to their own
// midnight: -1 gives -86400.
DateTime DateTime::Date() const { return {seconds - ((seconds % 86400) + 86400) % 86400}; }
// Counts midnights, not spans of 24 hours: from 23:59 to 00:01 is one day. Negative when `other`
// is the later day.
int DateTime::DayOffSet(DateTime other) const { return int((Date().seconds - other.Date().seconds) / 86400); }
int DateTime::WeekOfYear() const {
  const tm fields = fieldsOf(*this);
  // Weeks begin on Monday, and the first holds 1 January. For a Sunday with tm_yday 129 this gives
  // (0 + 6 - 3 + 7) % 7 = 3, a Thursday, and the week is (129 + 3) / 7 + 1 = 19.
  const int firstWeekday = (fields.tm_wday + 6 - fields.tm_yday % 7 + 7) % 7;  // of 1 January; Monday is 0
  return (fields.tm_yday + firstWeekday) / 7 + 1;
}
int64_t DateTime::RevertTimeStamp() const { return Of(2024, 1, 1, 8).seconds - seconds; }
// In the default rounding mode halves go to the even number: -3 gives -2, and so does -5. Integer
// division would make -1 of -3.
int64_t DateTime::RevertTimeStampDiv2() const { return int64_t(std::nearbyint(double(RevertTimeStamp()) / 2)); }

// ---- what the app asks ----

void DateTimeTool::GetServerTime(Handler<DateTime> callBack) {
  const Handler<std::string> answered = [callBack](const std::string& text) {
    DateTime time;
    if (DateTime::Parse(text, time)) {
      // How many seconds the server is ahead of Now(), negative when behind. Without a readable
      // answer the earlier value stays.
      serverAhead = time.seconds - DateTime::Now().seconds;
    } else {
      Log::Warn("the server gave no time but \"" + text + "\"; the device's own counts");
      time = DateTime::Now();
    }
    callBack(time);
  };
  if (askServer) askServer(answered);
  else answered("");
}
bool DateTimeTool::BetweenDateTime(const std::string& online, const std::string& offline) {
  DateTime from, to;
  if (!DateTime::Parse(online, from) || !DateTime::Parse(offline, to)) return false;
  const DateTime now = DateTime::Now();
  // Times of day in the texts are dropped. Online on the 10th and offline on the 12th means from
  // 15:00 on the 9th to 12:00 on the 13th, both ends included.
  return now.seconds >= from.Date().AddDays(-1).seconds + 15 * 3600 &&
         now.seconds <= to.Date().AddDays(1).seconds + 12 * 3600;
}
bool DateTimeTool::Between(const std::string& startDate, const std::string& endDate) {
  DateTime from, to;
  if (!DateTime::Parse(startDate, from) || !DateTime::Parse(endDate, to)) {
    Log::Error("BetweenDateTime转化出错," + startDate + "," + endDate);
    return false;
  }
  const DateTime today = DateTime::Now().Date();
  // Whole days, first and last included, whatever times the texts carry.
  return from <= today && today <= to;
}
bool NewDateCtrl::CheckNewDate() {
  const std::string date = DateTime::Now().Text("%Y%m%d");
  // True once for each change of date, also when the clock goes back a day; the new date is noted
  // before returning.
  if (date == today) return false;
  Log::Debug("CheckNewDate today:" + date);
  today = date;
  return true;
}

}  // namespace app
