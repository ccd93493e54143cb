/*
 * Holds the week's slots and today's unlock count in memory and copies them to UserCache under
 * keys built from the user id and the date. Changes are made in memory first; the week's list is
 * then written whole, the day's count as a number in text. GetExchangeLesson has to fill the list
 * before a course can be recorded, because recording by code needs a slot to put it in. The
 * callbacks of reads and writes that touch the object hold a shared pointer to it, so a reply
 * still finds it after the shop has let go.
 */
#include "app/shop/IntegralShopBusinessData.h"

#include <algorithm>

#include "app/core/DateTime.h"
#include "app/core/Log.h"
#include "app/data/Numbers.h"
#include "app/net/ID.h"
#include "app/net/UserCache.h"
#include "app/share/SignManager.h"

namespace app {

static const std::string TAG = "IntegralShopBusinessDataDEBUG-";

static const DateTime& today() { return DateTimeTool::Instance()->dateTimeCache; }
// Named by its Monday, so that a week which holds a New Year stays one.
std::string IntegralShopBusinessData::GetGameKey() {
  // On a Thursday daysSinceMonday gives 3, so the key is made from the date three days back and
  // stays the same through Sunday.
  const DateTime monday = today().AddDays(-daysSinceMonday(today()));
  return ID::usrId + monday.Text("InspY%YW") + std::to_string(monday.WeekOfYear());
}
// The date is part of the key, so a new day starts on a key of its own and nothing has to reset
// the old count.
std::string IntegralShopBusinessData::GetUnlockedCountKey() { return ID::usrId + today().Text("InspY%YM%-mD%-d"); }
std::string IntegralShopBusinessData::LastsUntil() {
  constexpr int sunday = 6;
  return daysSinceMonday(today()) == sunday ? "玩到今晚" : "玩到周日";
}

// ---- today ----

void IntegralShopBusinessData::GetUnlockedCountToday(Handler<int> complete) {
  UserCache::Read(GetUnlockedCountKey(), [self = shared_from_this(), complete](bool isRead, const std::string& text) {
    // Text that is no number counts as 0, while a failed read keeps the count known before.
    if (isRead && !readNumber(text, self->unlockedCountToday)) self->unlockedCountToday = 0;
    complete(self->unlockedCountToday);
  });
}

void IntegralShopBusinessData::AddUnlockedCountToday(Handler<int> complete, int duration) {
  // Raised before the write so that the text holds the new number. From 2 it writes "3"; if that
  // fails, the count returns to 2 and complete is told 2.
  const std::string count = std::to_string(++unlockedCountToday);
  UserCache::Write(GetUnlockedCountKey(), count, duration, [self = shared_from_this(), complete](bool isKept) {
    if (!isKept) --self->unlockedCountToday;
    complete(self->unlockedCountToday);
  });
}

// ---- the week ----

int IntegralShopBusinessData::UnlockedCountWeek() const {
  return int(std::ranges::count(integralShopExchangeLogs, true, &Slot::ordered));
}
bool IntegralShopBusinessData::IsUnlocked(const std::string& objectCode) const {
  return std::ranges::any_of(integralShopExchangeLogs,
                             [&](const Slot& slot) { return slot.ordered && slot.objectCode == objectCode; });
}

// The pointer leads into the vector and holds only until the slots are replaced, resized or
// cleared.
const IntegralShopExchangeLog* IntegralShopBusinessData::GetExchangeLessonsCache(int index) const {
  return index >= 0 && index < Count() ? &integralShopExchangeLogs[size_t(index)] : nullptr;
}
const IntegralShopExchangeLog* IntegralShopBusinessData::GetExchangeLessonsCache(const std::string& objectCode) const {
  const auto found = std::ranges::find(integralShopExchangeLogs, objectCode, &Slot::objectCode);
  return found == integralShopExchangeLogs.end() ? nullptr : &*found;
}
void IntegralShopBusinessData::SetExchangeLessonsCache(int index, const Slot& log) {
  if (GetExchangeLessonsCache(index)) integralShopExchangeLogs[size_t(index)] = log;
}
void IntegralShopBusinessData::AddFreeSlots(int countMax) {
  // Never shrinks the list: 22 slots with a countMax of 20 stay 22.
  integralShopExchangeLogs.resize(size_t(std::max(Count(), countMax)));
}

void IntegralShopBusinessData::LoadWeek(Done complete) {
  UserCache::Read(GetGameKey(), [self = shared_from_this(), complete](bool isRead, const std::string& text) {
    Log::Debug(TAG + (isRead ? "后台获取的数据:" + text : "获取游戏兑换记录失败"));
    if (isRead) {
      std::vector<Slot> slots;
      fromJson(slots, text);
      self->integralShopExchangeLogs = slots;
    }
    complete(isRead);
  });
}

// A record that could not be read is not replaced: it may hold what the child has paid for.
void IntegralShopBusinessData::GetExchangeLesson(int countMax, Done complete) {
  if (Count() > 0) return complete(true);
  LoadWeek([self = shared_from_this(), countMax, complete](bool isRead) {
    // After a failed read nothing is written, and a list that is long enough needs no filling.
    if (!isRead || self->Count() >= countMax) return complete(isRead);
    self->AddFreeSlots(countMax);
    self->SetExchangeLesson([=](bool isKept) {
      // Emptied again so that the next call sees a Count() of 0 and reads anew, instead of taking
      // unsaved free slots for the record.
      if (!isKept) self->integralShopExchangeLogs.clear();
      complete(isKept);
    });
  });
}

void IntegralShopBusinessData::SetExchangeLesson(Done complete) {
  Log::Debug(TAG + "上传积分商城游戏专区购买记录");
  UserCache::Write(GetGameKey(), toJson(integralShopExchangeLogs), oneWeek, [complete](bool isKept) {
    if (isKept) Log::Debug(TAG + "上传积分商城游戏专区购买记录成功");
    complete(isKept);
  });
}

void IntegralShopBusinessData::SetExchangeLesson(int index, Done complete) {
  if (!GetExchangeLessonsCache(index)) {
    Log::Info(TAG + "上传积分兑换课程记录失败");
    return complete(false);
  }
  integralShopExchangeLogs[size_t(index)].ordered = true;
  SetExchangeLesson(complete);
}

void IntegralShopBusinessData::SetExchangeLesson(const std::string& objectCode, Done complete) {
  std::vector<Slot>& slots = integralShopExchangeLogs;
  auto slot = std::ranges::find(slots, objectCode, &Slot::objectCode);
  // A course that already has a slot keeps it, so unlocking it twice uses up one. Otherwise the
  // first slot not ordered takes the code.
  if (slot == slots.end()) slot = std::ranges::find(slots, false, &Slot::ordered);
  if (slot != slots.end()) slot->objectCode = objectCode;
  // When no slot was found the index equals Count(), such as 20 for 20 slots, and the overload
  // above answers false without writing.
  SetExchangeLesson(int(slot - slots.begin()), complete);
}

void IntegralShopBusinessData::SetExchangeLesson(int index, const Slot& log, Done complete) {
  SetExchangeLessonsCache(index, log);
  SetExchangeLesson(complete);
}
void IntegralShopBusinessData::SetExchangeLesson(const std::string& objectCode, const Slot& log, Done complete) {
  // Replaces each slot with this code, not just the first; the list is written even when none
  // matches.
  for (Slot& slot : integralShopExchangeLogs)
    if (slot.objectCode == objectCode) slot = log;
  SetExchangeLesson(complete);
}

}  // namespace app
