// Signing in once a day. Weekdays are those of this week, Monday is 1.
#include <algorithm>
#include <cstdlib>

#include "service/Call.h"
#include "service/ReplyCode.h"
#include "service/tasks.h"

namespace app::service {

// A day that is later than today was signed before the clock was set back: it stands for the days until then, or each
// would pay once more. One that lies farther ahead comes of a clock that was wrong, and shuts nobody out.
static bool hasSigned(const Call& call, const Value& all) {
  constexpr int farthest = 31;
  const std::string today = call.time("%F"), last = call.time("%F", 86400 * farthest);
  return std::ranges::any_of(all.members(), [&](const auto& day) { return day.key >= today && day.key <= last; });
}

static Value signs(Call& call) {
  const Value all = call.allKept("sign " + call.name("code"));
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
                 {"isSign", int(hasSigned(call, all))},
                 {"continueSignCount", inRow}}));
}

// The board of seven days goes by days signed, not by the week. When it is full, the next day begins a new one.
static Value board(Call& call) {
  constexpr int daysOnBoard = 7;
  const Value all = call.allKept("sign " + call.name("code"));
  const int count = int(all.size()), today = int(hasSigned(call, all));
  std::string days;
  for (int day = 1; day <= (count - today) % daysOnBoard + today; ++day)
    days += (days.empty() ? "" : ",") + std::to_string(day);
  return ok(map({{"signRecord", days}, {"signCount", count}, {"isSign", today}}));
}

// The day and its reward are kept in one step.
static void sign(Call& call, const char* description) {
  const std::string kind = "sign " + call.name("code");
  if (hasSigned(call, call.allKept(kind))) throw Refusal{ReplyCode::refused, "today is signed already"};
  call.keep(kind, call.time("%F"), 1);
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
