// Dates as the device's wall clock shows them.
#pragma once
#include <compare>
#include <cstdint>
#include <string>

#include "app/core/Singletons.h"

namespace app {

struct DateTime {
  int64_t seconds = 0;  // since 1970-01-01 00:00:00 on the wall clock, without any time zone

  static DateTime Now();
  static void SetNow(DateTime now);  // tests and the robot; it goes on with the frames
  static DateTime Of(int year, int month, int day, int hour = 0, int minute = 0, int second = 0);
  static bool Parse(const std::string& text, DateTime& to);          // "2024-05-10 12:00:00", "2024/5/10"
  std::string Text(const char* format = "%Y-%m-%d %H:%M:%S") const;  // as strftime

  DateTime Date() const;  // its midnight
  DateTime AddDays(int days) const { return {seconds + days * 86400}; }
  int DayOffSet(DateTime other) const;  // whole days since the date of the other
  int WeekOfYear() const;               // week 1 holds 1 January, weeks begin on Monday
  int64_t TimeStamp() const { return seconds; }
  int64_t RevertTimeStamp() const;  // larger for earlier dates: an earlier result ranks higher
  int64_t RevertTimeStampDiv2() const;
  auto operator<=>(const DateTime&) const = default;
};

// A device that sleeps, as with its lid closed, stops the clock of the frames, and a night would last a moment.
class SleepWatch {
 public:
  int64_t Slept();  // seconds since the last call, which each frame makes; 0 when the device was awake

 private:
  int64_t last = DateTime::Now().seconds;
};

struct DateTimeTool : Singleton<DateTimeTool> {
  DateTime dateTimeCache = DateTime::Now();  // the server's day, once start-up has asked for it

  static int64_t GetTimeStamp() { return DateTime::Now().seconds; }
  // Always calls back: with the device's time when the server gives none.
  static void GetServerTime(Handler<DateTime> callBack);
  static DateTime ServerNow() { return {DateTime::Now().seconds + serverAhead}; }  // as it last said, and since then
  static inline Handler<Handler<std::string>> askServer;  // answers with the server's text, empty when it failed

  static bool BetweenDateTime(const std::string& online, const std::string& offline);  // of an offer, with some slack
  static bool Between(const std::string& startDate, const std::string& endDate);       // today, both included

 private:
  static inline int64_t serverAhead = 0;  // seconds
};

struct NewDateCtrl : Singleton<NewDateCtrl> {
  bool CheckNewDate();  // true the first time on each day

 private:
  std::string today;
};

}  // namespace app
