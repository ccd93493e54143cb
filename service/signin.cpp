// Signing in once a day. Weekdays are those of this week, Monday is 1.
#include <algorithm>
#include <cstdlib>

#include "service/Call.h"
#include "service/ReplyCode.h"
#include "service/tasks.h"

namespace app::service {

static Value signs(Call& call) {
  const std::string code = call.name("code");
  const Value all = call.allKept("sign " + code);
  const int today = std::atoi(call.time("%u").c_str());
  const auto signedOn = [&](int daysAgo) { return bool(all[call.time("%F", -86400 * daysAgo)]); };
  std::string week;
  for (int day = 1; day <= today; ++day)
    if (signedOn(today - day)) week += (week.empty() ? "" : ",") + std::to_string(day);
  // The app counts this week's run itself. It needs the days that lead up to Monday, unless Monday was missed.
  const bool isRunOpen = today == 1 || signedOn(today - 1);
  int inRow = 0;
  while (isRunOpen && signedOn(today + inRow)) ++inRow;
  return ok(map({{"signRecord", week},
                 {"signCount", int(all.size())},
                 {"isSign", int(signedOn(0))},
                 {"continueSignCount", inRow}}));
}

// The board of seven days goes by days signed, not by the week. When it is full, the next day begins a new one.
static Value board(Call& call) {
  constexpr int daysOnBoard = 7;
  const Value all = call.allKept("sign " + call.name("code"));
  const int count = int(all.size()), today = int(bool(all[call.time("%F")]));
  std::string days;
  for (int day = 1; day <= (count - today) % daysOnBoard + today; ++day)
    days += (days.empty() ? "" : ",") + std::to_string(day);
  return ok(map({{"signRecord", days}, {"signCount", count}, {"isSign", today}}));
}

// The day and its reward are kept in one step.
static void sign(Call& call, const char* description) {
  const std::string kind = "sign " + call.name("code"), today = call.time("%F");
  if (call.kept(kind, today)) throw Refusal{ReplyCode::refused, "today is signed already"};
  call.keep(kind, today, 1);
  if (const std::string rule = call.text("integralStrategyCode"); !rule.empty()) reward(call, rule, description);
  if (const std::string prop = call.text("propCode"); !prop.empty())
    call.count("prop", prop, std::max(1, call.number("propNumber")));
}

static const Endpoints signIns{
    {"qembo/user/get-sign-record", board},
    {"qembo/user/get-mobile-sign-record", signs},
    {"qembo/user/add-sign",
     [](Call& call) {
       sign(call, "签到奖励");
       return board(call);
     }},
    {"qembo/user/add-mobile-sign",
     [](Call& call) {
       sign(call, "分享打卡");
       countDeed(call, "share");
       return signs(call);
     }},
};

}  // namespace app::service
