// The turntable, which stops at one of the slots that its column shows, and what activities gave.
#include <algorithm>
#include <cstdlib>

#include "service/Call.h"

namespace app::service {

static std::string wheelOf(Call& call) {
  for (const auto& [none, wheel] :
       call.content.column("QB_draw_activity_column")["groups"][size_t(0)]["materials"].members())
    if (jsonOf(wheel["extra"].text())["actionCode"].text() == call.name("actionCode")) return wheel["text"].text();
  return {};
}

static Value draw(Call& call) {
  std::vector<std::vector<std::string>> slots;  // type, code, count
  for (const std::string& slot : split(wheelOf(call), '@'))
    if (const std::vector<std::string> parts = split(slot, '%'); parts.size() == 3) slots.push_back(parts);
  if (slots.empty()) throw Refusal{ReplyCode::refused, "there is nothing to win"};
  const auto& won = slots[size_t(chance(0, int(slots.size()) - 1))];
  if (won[0] != "none") call.count("won " + call.name("activityCode"), won[0], std::atoi(won[2].c_str()));
  return ok(map({{"materialName", won[0]},
                 {"materialCode", won[1]},
                 {"materialCount", std::atoi(won[2].c_str())},
                 {"prize", won[0] != "none"}}));
}

static Value winnings(Call& call) {
  Value rows = Value::list();
  const Value all = call.allKept("won " + call.name("activityCode"));
  for (const auto& [name, count] : all.members())
    rows.add(map({{"materialCode", name}, {"materialName", name}, {"count", count}, {"prize", true}}));
  return ok(rows);
}

// What an activity gave, as the app has told it.
static Value rewardLog(Call& call) {
  const int most = std::clamp(call.number("pageSize"), 1, 200);
  const Value rows = call.store.rows(R"(
      SELECT content ->> 'userid' AS userid, content ->> 'prize' AS prize, time AS addDate FROM log
      WHERE path = 'activity/add-reward-log' AND userid = ? AND content ->> 'code' = ? ORDER BY id DESC LIMIT ?)",
                                     {call.name("userid"), call.name("code"), most});
  return map({{"code", ReplyCode::ok}, {"pb", pageOf(rows, 1, most, int(rows.size()))}});
}

static const Endpoints lottery{
    {"activity/get-reward-log-list", rewardLog},
    {"gsg/activity/execute-action", draw},
    {"gsg/activity/get-user-material", winnings},
    {"gsg/activity/get-single-user-material",
     [](Call& call) {
       const std::string material = call.name("materialCode");
       const int count = int(call.kept("won " + call.name("activityCode"), material).integer());
       return ok(map({{"userId", call.user()},
                      {"materialCode", material},
                      {"materialName", material},
                      {"materialCount", count},
                      {"originalCount", count},
                      {"rank", 1}}));
     }},
};

}  // namespace app::service
