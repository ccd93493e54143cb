// The courses that the child has unlocked with points: this week's by their codes, and how many of them today. The
// server's cache keeps both, and the two shops share them. What is paid for is written through the Outbox.
#pragma once
#include <memory>

#include "app/net/records/Envelopes.h"
#include "engine/node.h"

namespace app {
using namespace eng;

struct IntegralShopExchangeLog : Record {  // a slot of the week
  RequestText objectCode;                  // null while the slot is free
  bool ordered = false;
  FIELDS(Record, objectCode, ordered)
};

// Made by std::make_shared: a request under way keeps it alive.
class IntegralShopBusinessData : public std::enable_shared_from_this<IntegralShopBusinessData> {
 public:
  using Slot = IntegralShopExchangeLog;
  using Done = Handler<bool>;
  static constexpr int oneDay = 86400, oneWeek = 7 * oneDay;  // seconds

  static std::string GetGameKey();
  static std::string GetUnlockedCountKey();
  static std::string LastsUntil();  // "玩到周日", and on a Sunday "玩到今晚"

  // ---- today ----
  int UnlockedCountToday() const { return unlockedCountToday; }
  void GetUnlockedCountToday(Handler<int> complete);
  void AddUnlockedCountToday(Handler<int> complete, int duration = 0);

  // ---- the week ----
  int Count() const { return int(integralShopExchangeLogs.size()); }
  int UnlockedCountWeek() const;
  bool IsUnlocked(const std::string& objectCode) const;
  const Slot* GetExchangeLessonsCache(int index) const;  // null: there is none, as below
  const Slot* GetExchangeLessonsCache(const std::string& objectCode) const;
  void SetExchangeLessonsCache(int index, const Slot& log);
  void AddFreeSlots(int countMax);  // until there are so many

  void LoadWeek(Done complete);                         // anew; when that fails, what was known stays
  void GetExchangeLesson(int countMax, Done complete);  // read once, and filled up with free slots
  void SetExchangeLesson(Done complete);                // writes all slots, as do those below after their change
  void SetExchangeLesson(int index, Done complete);
  void SetExchangeLesson(const std::string& objectCode, Done complete);  // its own slot, else the first free one
  void SetExchangeLesson(int index, const Slot& log, Done complete);
  void SetExchangeLesson(const std::string& objectCode, const Slot& log, Done complete);

 private:
  std::vector<Slot> integralShopExchangeLogs;
  int unlockedCountToday = 0;
};

}  // namespace app
