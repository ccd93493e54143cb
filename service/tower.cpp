// The tower: a game a floor, the next one opens when it is passed.
#include <algorithm>
#include <cstdlib>

#include "service/Call.h"

namespace app::service {

static Value tower(Call& call, int floor) {
  const Value& all = call.content.table("tower");
  const int floors = int(all["games"].size());
  return ok(map({{"targetPass", floor > floors},
                 {"targetProgress", floors},
                 {"progress", floor},
                 {"difficultyRank", (floor + 4) / 5},
                 {"contentCode", all["games"][size_t(std::min(floor, floors) - 1)]},
                 {"extra", toJson(all["costs"])}}));
}
static int floorNow(Call& call) { return int(call.kept("tower", "passed").integer()) + 1; }

static Value towerPay(Call& call, const char* cost) {
  const int coins = int(call.content.table("tower")["costs"][cost].integer());
  return ok(map({{"userCount", change(call, "integral", -coins, "tower", "")}, {"integral", -coins}}));
}

static void keepFloor(Call& call, int floor) {
  const std::string key = std::to_string(floor);
  const int score = std::atoi(call.text("score", 10).c_str());
  if (score > call.kept("floor", key).integer()) call.keep("floor", key, score);
}

static Value towerEnd(Call& call) {
  const int floor = floorNow(call);
  if (call.truth("pass") && floor <= int(call.content.table("tower")["games"].size())) {
    keepFloor(call, floor);
    call.keep("tower", "passed", floor);
  }
  return tower(call, floorNow(call));
}

static int passedFloor(Call& call) {
  const int floor = call.number("progress", 1);
  if (floor >= floorNow(call)) throw Refusal{ReplyCode::refused, "this floor is not passed yet"};
  return floor;
}

static const Endpoints floors{
    {"ssg/task/challenge-config", [](Call& call) { return tower(call, floorNow(call)); }},
    {"ssg/task/start-challenge", [](Call& call) { return towerPay(call, "start_cost_gold"); }},
    {"ssg/task/restart-challenge", [](Call& call) { return towerPay(call, "restart_cost_gold"); }},
    {"ssg/task/end-challenge", towerEnd},
    {"ssg/task/rechallenge", [](Call& call) { return tower(call, passedFloor(call)); }},
    {"ssg/task/end-rechallenge",
     [](Call& call) {
       const int floor = passedFloor(call);
       if (call.truth("pass")) keepFloor(call, floor);
       return tower(call, floor);
     }},
    {"ssg/task/challenge-records",
     [](Call& call) {
       Value rows = Value::list();
       for (int floor = 1; floor < floorNow(call); ++floor)
         rows.add(map({{"contentCode", call.content.table("tower")["games"][size_t(floor - 1)]},
                       {"progress", floor},
                       {"score", std::to_string(call.kept("floor", std::to_string(floor)).integer())}}));
       return ok(rows);
     }},
};

}  // namespace app::service
