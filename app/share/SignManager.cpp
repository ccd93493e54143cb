/*
 * Turns the server's list of signed weekdays into the week's states and points, and sends the
 * sign-in for today. GetSignList asks through GetSignRecord and has weekOf work out the seven
 * days; Sign picks a strategy code by the number of coins. Runs are counted in two ways: weekOf
 * starts at zero on Monday and doubles today at most, while DoCountSign brings in the run from
 * before the week and may double days ahead as well.
 */
#include "app/share/SignManager.h"

#include <algorithm>

#include "app/account/AccountManager.h"
#include "app/account/SignIn.h"
#include "app/core/AppPart.h"
#include "app/core/Loom.h"
#include "app/core/StringHelper.h"
#include "app/data/Numbers.h"
#include "app/net/WebMgr.h"
#include "app/net/records/SignIns.h"

namespace app {

APP_PART(SignManager)

static constexpr const char* activity = "QB_XXDK_activity";
static constexpr int daysInWeek = 7;
// Index 0 is Monday, whereas the record numbers Monday 1; hence the day + 1 wherever both are
// used.
static constexpr int m_signCoinArr[daysInWeek] = {5, 5, 10, 5, 5, 10, 10};

std::string QEMBOSignInfo::ToString() const {
  return "{date = " + date.Text("%F") + ", coin = " + std::to_string(coin) + ", state = " + nameOf(state) +
         ", gainCoin = " + std::to_string(gainCoin) + "}";
}

bool SignRecord::Holds(int weekDay) const { return std::count(days.begin(), days.end(), weekDay) > 0; }
SignRecord SignRecord::Read(const std::string& signRecord, int continueCount) {
  SignRecord record{{}, continueCount};
  // A part that is no number is dropped and the rest still counts: "1,x,3" gives days 1 and 3.
  for (const std::string& part : StringHelper::Split(signRecord, ','))
    if (int day = 0; readNumber(part, day)) record.days.push_back(day);
  return record;
}

// ---- what a day is worth ----

int daysSinceMonday(DateTime day) { return std::stoi(day.Text("%u")) - 1; }

std::vector<QEMBOSignInfo> weekOf(const SignRecord& record, DateTime now) {
  constexpr int runThatDoubles = 4;
  const int today = daysSinceMonday(now);
  std::vector<QEMBOSignInfo> week;
  int run = 0;
  for (int day = 0; day < daysInWeek; ++day) {
    // At this point run covers only the days before this one. With Monday to Thursday gained, it
    // is 4 on Friday, so Friday's 5 coins become 10; had Friday been gained too, Saturday's 10
    // would become 20.
    const bool isGained = record.Holds(day + 1), isDoubled = day == today && run >= runThatDoubles;
    const SignState state = isGained ? SignState::Gained : day < today ? SignState::Expired : SignState::None;
    week.push_back({now.AddDays(day - today), m_signCoinArr[day], state, m_signCoinArr[day] * (isDoubled ? 2 : 1)});
    run = isGained ? run + 1 : 0;
  }
  return week;
}

// A signed day extends the run of a signed day before it, or starts again at 1. An unsigned day
// keeps the count if it is today, or if it lies ahead and the day before it is unsigned too;
// otherwise it gets 0.
static int runOn(bool isSigned, int daysAhead, const DayStu& before) {
  if (isSigned) return before.todaySigned ? before.continueSignCount + 1 : 1;
  const bool isCarried = daysAhead == 0 || (daysAhead > 0 && !before.todaySigned);
  return isCarried ? before.continueSignCount : 0;
}
// currentDay counts from 0 for Monday and must stay below 7, since it indexes the list. Days that
// earn more than Monday in the coin table start from twice jifen: Wednesday, Saturday and Sunday.
std::vector<DayStu> DoCountSign(const SignRecord& record, int currentDay, int jifen, int condation) {
  std::vector<DayStu> days{{record.Holds(1), record.continueCount + record.Holds(1), jifen}};
  for (int day = 1; day < daysInWeek; ++day) {
    const bool isSigned = record.Holds(day + 1), isRich = m_signCoinArr[day] > m_signCoinArr[0];
    days.push_back({isSigned, runOn(isSigned, day - currentDay, days.back()), isRich ? 2 * jifen : jifen});
  }
  const int runToday = days[size_t(currentDay)].continueSignCount;
  for (int day = 0; day < daysInWeek; ++day) {
    DayStu& one = days[size_t(day)];
    const bool isPast = day < currentDay || (day == currentDay && one.todaySigned);
    // Days still open are judged as if signed next, at today's run plus one. Example: two days
    // carried over, Monday and Tuesday signed, today an unsigned Wednesday. Its run is 4, so 5 is
    // above condation 4 and its 10 points become 20, while Monday with 3 and Tuesday with 4 stay
    // single.
    const int run = !isPast ? runToday + 1 : one.todaySigned ? one.continueSignCount : 0;
    if (run > condation) one.jifen *= 2;
  }
  return days;
}

// ---- the server ----

void SignManager::GetSignRecord(const std::string& userId, Handler<const SignRecord*> complete) {
  UF_SignGetRequest request;
  request.userId = userId;
  request.code = activity;
  WebMgr::SignShareRecoreGet(request, [complete](const UF_SignShareGetResponse& reply) {
    const SignRecord record = SignRecord::Read(reply.data.signRecord, reply.data.continueSignCount);
    // The pointer leads to a local record, so the receiver must copy what it wants to keep beyond
    // the call.
    complete(reply.code ? nullptr : &record);
  });
}

void SignManager::GetSignList(const std::string& userId, Handler<const std::vector<QEMBOSignInfo>&> complete) {
  GetSignRecord(userId, [complete](const SignRecord* record) {
    // Worked out before queueing, because the record is gone by the time the queued call runs; the
    // lambda carries its own copy of the week.
    const std::vector<QEMBOSignInfo> week = record ? weekOf(*record, DateTime::Now()) : std::vector<QEMBOSignInfo>();
    Loom::QueueOnMainThread([=] { complete(week); });
  });
}

void SignManager::Sign(const std::string& userId, int coin, Handler<bool> complete) {
  UF_SignInRequest request;
  request.userId = userId;
  request.code = activity;
  request.integralStrategyCode = integeToCode(coin);
  SignIn::Today(SignIn::week, request, [complete](Outcome isSigned) {
    if (!isSigned) return complete(false);
    // Success is reported from the callback of the balance refresh, not straight after the
    // sign-in.
    QB::Account->RefreshBalances([complete] { complete(true); });
  });
}

const std::string& SignManager::integeToCode(int tempJifen) const {
  // Amounts other than 20 and 10 share one code. weekOf yields 5, 10 or 20, so there this means 5.
  return tempJifen == 20 ? strategies.for20 : tempJifen == 10 ? strategies.for10 : strategies.forOthers;
}

}  // namespace app
