// The tower: a game a floor. A won game leads one floor up, a lost one down. Its top has a prize.
#include <algorithm>
#include <cstdlib>

#include "service/tasks.h"

namespace app::service {

// Runs a game tower that is climbed floor by floor. The kept number of passed floors says where
// the child stands, and the content table gives the games, costs and prize. A start or restart
// charges coins and keeps the play's name under its floor; an end needs that kept play, removes it
// and moves the child. Passed floors can be played again through the same paying and ending steps,
// which then leave the child where it stands.
static const Value& costs(Call& call) { return call.content.table("tower")["costs"]; }

// From the first floor up; only levels that have a game.
static std::vector<std::string> games(Call& call) {
  // The last four characters of a code are the number of its game: one that ends in 0123 asks for
  // game 123.
  constexpr size_t gradeDigits = 4;
  std::vector<std::string> codes;
  for (const auto& [none, game] : call.content.table("tower")["games"].members()) {
    const std::string& code = game.text();
    // A game left out moves the later ones a floor down, so floors have no gaps.
    if (call.content.hasGame(std::atoi(code.substr(code.size() - gradeDigits).c_str()))) codes.push_back(code);
  }
  // The callers rely on at least one code: tower() takes the last one for a child on top.
  if (codes.empty()) throw Refusal{ReplyCode::refused, "the tower has no games"};
  return codes;
}

static int floorNow(Call& call) { return int(call.kept("tower", "passed").integer()) + 1; }
// With 10 games the top is reached when 10 are passed and floorNow gives 11.
static bool isOnTop(Call& call) { return floorNow(call) > int(games(call).size()); }

static Value tower(Call& call, int floor) {
  const std::vector<std::string> codes = games(call);
  const int floors = int(codes.size());
  // On top, floor is one more than floors, so the index below is held at the last game. The rank
  // rises every five floors: floor 5 gives 9 / 5 = 1, floor 6 gives 10 / 5 = 2.
  return ok(map({{"targetPass", floor > floors},
                 {"targetProgress", floors},
                 {"progress", floor},
                 {"difficultyRank", (floor + 4) / 5},
                 {"contentCode", codes[size_t(std::min(floor, floors) - 1)]},
                 {"play", call.kept("play", std::to_string(floor)).text()},
                 {"extra", toJson(costs(call))}}));
}

// ---- a play is paid at its start, and ends once ----

// The app names each play. One that closing has broken off comes again by the same name, and goes on at no cost.
static bool goesOn(Call& call, int floor) {
  const std::string play = call.text("play", 100);
  // A request without a name never goes on, so it is charged each time.
  return !play.empty() && call.kept("play", std::to_string(floor)).text() == play;
}

static Value pay(Call& call, const char* cost, int floor) {
  const int coins = goesOn(call, floor) ? 0 : int(costs(call)[cost].integer());
  // The charge comes before the name is kept: if it throws, no play has begun that could be ended.
  const int left = coins ? change(call, "integral", -coins, "tower", "天天向上") : balance(call, "integral");
  call.keep("play", std::to_string(floor), call.text("play", 100));
  return ok(map({{"userCount", left}, {"integral", -coins}}));
}

static void needPlay(Call& call, int floor) {
  const bool isOlder = call.kept("tower", "playing").integer() == floor;  // begun before the service was updated
  if (!isOlder && !call.kept("play", std::to_string(floor))) throw Refusal{ReplyCode::refused, "no play was begun"};
}

static void endPlay(Call& call, int floor) {
  // Must come first: the delete below removes what it looks for, and so a second end of the same
  // play is refused.
  needPlay(call, floor);
  call.keep("tower", "playing", 0);
  const std::string key = std::to_string(floor);
  call.store.rows("DELETE FROM kept WHERE user = ? AND kind = 'play' AND key = ?", {call.user(), key});
  const int score = std::atoi(call.text("score", 10).c_str());
  // Only a won play that beats the kept score replaces it.
  if (call.truth("pass") && score > call.kept("floor", key).integer()) call.keep("floor", key, score);
}

static void useFreePlay(Call& call) {  // a limit of 0 is none
  // The number for today includes the play now asked for: with a free_amount of 3, the third gives
  // 3 and passes, the fourth gives 4 and is refused.
  const int64_t today = call.kept("today", "towerPlays").integer() + 1, all = call.count("tower", "freePlays");
  const auto isOver = [&](const char* limit, int64_t plays) {
    return costs(call)[limit].integer() > 0 && plays > costs(call)[limit].integer();
  };
  if (isOver("free_amount", today) || isOver("free_max_amount", all))
    throw Refusal{ReplyCode::refused, "the free plays are used up"};
  call.keep("today", "towerPlays", today, call.midnight());
}

static Value start(Call& call) {
  if (isOnTop(call)) throw Refusal{ReplyCode::refused, "the tower is passed"};
  // This has to be asked before pay() keeps the new name, after which any named play would seem to
  // go on.
  if (call.text("orderType") == "free" && !goesOn(call, floorNow(call))) useFreePlay(call);
  return pay(call, "start_cost_gold", floorNow(call));
}

static Value restart(Call& call) {  // cheaper than a start, and no way around its limits
  needPlay(call, floorNow(call));
  return pay(call, "restart_cost_gold", floorNow(call));
}

static Value end(Call& call) {
  // Read once, before "passed" changes: the rest needs the floor that was played.
  const int floor = floorNow(call);
  endPlay(call, floor);
  if (call.truth("pass")) countDeed(call, "floor");
  // A win on floor 5 keeps 5, so floor 6 is next. A loss there keeps 3, which leads to floor 4. A
  // loss on floor 1 gives max(-1, 0) = 0 and stays there.
  call.keep("tower", "passed", call.truth("pass") ? floor : std::max(floor - 2, 0));
  // Looks at the number just kept, so the win of the last floor brings the prize at once.
  if (isOnTop(call)) call.keep("prop", call.content.table("tower")["prize"]["prop"].text(), 1);
  return tower(call, floorNow(call));
}

// ---- floors that are passed ----

static int passedFloor(Call& call) {
  const int floor = call.number("progress", 1);
  // A loss lowers the current floor, so a floor won earlier can be refused here until it is passed
  // again.
  if (floor >= floorNow(call)) throw Refusal{ReplyCode::refused, "this floor is not passed yet"};
  return floor;
}

static Value records(Call& call) {
  Value rows = Value::list();
  for (const std::string& code : games(call)) {
    // Each floor adds one row, so the number of rows so far gives the next floor.
    const int floor = int(rows.size()) + 1;
    if (floor >= floorNow(call)) break;
    rows.add(map({{"contentCode", code},
                  {"progress", floor},
                  {"score", std::to_string(call.kept("floor", std::to_string(floor)).integer())}}));
  }
  return ok(rows);
}

// A keepsake stands in the app. Any other prize goes to the family's address, once there is one.
static Value prize(Call& call) {
  const Value& gift = call.content.table("tower")["prize"];
  if (call.name("categoryCode") != gift["category"].text() || !isOnTop(call)) return ok();
  const Value shown = map({{"name", gift["name"]},
                           {"imageUrl", toJson(map({{"img0", gift["image"]}}))},
                           {"keepsake", gift["keepsake"].truth()}});
  if (gift["keepsake"].truth()) return ok(map({{"orderStatus", "received"}, {"gift", shown}}));
  const Value contact = jsonOf(call.kept("contact", "1").text());
  return ok(map({{"orderStatus", contact ? "filled" : "new"},
                 {"realName", contact["realName"]},
                 {"phone", contact["phone"]},
                 {"address", contact["address"]},
                 {"gift", shown}}));
}

static const Endpoints floors{
    {"ssg/task/challenge-config", [](Call& call) { return tower(call, floorNow(call)); }},
    {"ssg/task/start-challenge", start},
    {"ssg/task/restart-challenge", restart},
    {"ssg/task/end-challenge", end},
    {"ssg/task/rechallenge",
     [](Call& call) {
       // passedFloor throws before anything is charged if the floor may not be played again.
       pay(call, "start_cost_gold", passedFloor(call));
       return tower(call, passedFloor(call));
     }},
    {"ssg/task/end-rechallenge",
     [](Call& call) {
       // Playing again can better the score of the floor, but changes neither the passed floors
       // nor the count of deeds.
       endPlay(call, passedFloor(call));
       return tower(call, passedFloor(call));
     }},
    {"ssg/task/challenge-records", records},
    {"ssg/gift/get-latest-by-category", prize},
};

}  // namespace app::service
