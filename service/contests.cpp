// What brings a child back tomorrow: sign-in, tasks, the tower, the turntable, and the ranks among others.
#include <algorithm>
#include <cstdlib>
#include <sstream>

#include "service/Call.h"

namespace app::service {

// ---- sign-in: the weekdays of this week, Monday is 1 ----

static Value signs(Call& call) {
  const std::string code = call.name("code");
  const Value all = call.allKept("sign " + code);
  const int today = std::atoi(call.time("%u").c_str());
  // Days are kept under their date, so a day some way back is found by taking 86400 seconds for
  // each from the present time.
  const auto signedOn = [&](int daysAgo) { return bool(all[call.time("%F", -86400 * daysAgo)]); };
  // On a Wednesday, today is 3 and day 1 lies two days back. A child that signed on Monday and
  // today gets "1,3".
  std::string week;
  for (int day = 1; day <= today; ++day)
    if (signedOn(today - day)) week += (week.empty() ? "" : ",") + std::to_string(day);
  // When today is not signed yet, counting starts with yesterday, so a row is not lost while the
  // day still lasts. Signed yesterday and the day before but not today gives 2.
  int inRow = 0;
  while (signedOn(inRow + !signedOn(0))) ++inRow;
  // signCount covers all days kept under this code, not just those of the week.
  return ok(map({{"signRecord", week},
                 {"signCount", int(all.size())},
                 {"isSign", int(signedOn(0))},
                 {"continueSignCount", inRow}}));
}

static Value sign(Call& call) {
  const std::string kind = "sign " + call.name("code"), today = call.time("%F");
  // A second request on the same day gives nothing again and only reports the record.
  if (!call.kept(kind, today)) {
    call.keep(kind, today, 1);
    if (const std::string rule = call.text("integralStrategyCode"); !rule.empty()) reward(call, rule, "签到奖励");
    // At least one is given, even if the request names no number.
    if (const std::string prop = call.text("propCode"); !prop.empty())
      call.count("prop", prop, std::max(1, call.number("propNumber")));
  }
  return signs(call);
}

// ---- tasks ----

static const char* taskKind(const Value& task) { return task["daily"].truth() ? "dailyTask" : "mainTask"; }
// An end of 0 means that the entry stays. What belongs to a daily task ends at midnight, so the
// task starts anew the next day.
static int64_t taskEnds(Call& call, const Value& task) { return task["daily"].truth() ? call.midnight() : 0; }

static Value taskRow(Call& call, const std::string& code, const Value& task) {
  const int progress = int(call.kept(taskKind(task), code).integer()), target = int(task["target"].integer());
  // That the reward was taken is an entry of its own beside the progress, under the same kind. It
  // decides before the progress does, so a later and lower progress does not open the task again.
  const bool taken = bool(call.kept(taskKind(task), code + " taken"));
  enum Status { Going = 1, Done = 2, Taken = 3 };
  const Status status = taken ? Taken : progress < target ? Going : Done;
  const std::string rule = task["reward"].text();
  const Value& coins = call.content.table("strategies")[rule]["integral"];
  // The progress shown stops at the target: 7 of 5 is told as 5.
  return map({{"code", code},
              {"name", task["name"]},
              {"description", rule},
              {"extra", ""},
              {"imageUrl", "{}"},
              {"process", std::min(progress, target)},
              {"reachCondition", target},
              {"status", status},
              {"type", taskKind(task)},
              {"integralStrategyDO", map({{"code", rule}, {"name", task["name"]}, {"integral", coins}})}});
}

static Value taskPage(Call& call) {
  Value daily = Value::list(), lasting = Value::list();
  for (const auto& [code, task] : call.content.table("tasks").members()) {
    Value& list = task["daily"].truth() ? daily : lasting;
    // The row is in the list before the size is read, so the first one gets 1. Daily and lasting
    // tasks are numbered separately.
    list.add(taskRow(call, code, task)).add("taskSequence", int(list.size()));
  }
  return ok(map({{"coinsNum", balance(call, "integral")}, {"dailyTaskList", daily}, {"mainTaskList", lasting}}));
}

static Value taskProgress(Call& call) {
  const std::string code = call.name("taskCode");
  const Value& task = call.content.table("tasks")[code];
  if (!task) throw Refusal{1, "there is no task " + code};
  // The number sent replaces the one kept; it is not added to it.
  call.keep(taskKind(task), code, call.number("progress"), taskEnds(call, task));
  return ok();
}

// A task pays once, and only when it is done.
static Value taskReward(Call& call) {
  // The code of the task comes inside "extra", which is itself JSON text.
  Value extra;
  parseJson(call.text("extra", 2000), extra);
  const std::string code = extra["taskCode"].text();
  const Value& task = call.content.table("tasks")[code];
  // The strategy asked for must be the task's own reward, so that a finished task cannot be used
  // to draw another one.
  const bool done = task && task["reward"].text() == call.name("strategyCode") &&
                    call.kept(taskKind(task), code).integer() >= task["target"].integer();
  if (!done || call.kept(taskKind(task), code + " taken")) throw Refusal{1, "this task has no reward waiting"};
  // Ends together with the progress, so a daily task can pay again the next day and a lasting one
  // cannot.
  call.keep(taskKind(task), code + " taken", 1, taskEnds(call, task));
  const int coins = reward(call, task["reward"].text(), task["name"].text());
  return ok(map({{"userCount", balance(call, "integral")}, {"integral", coins}}));
}

// ---- the tower: a game a floor, the next one opens when it is passed ----

static Value tower(Call& call, int floor) {
  const Value& all = call.content.table("tower");
  const int floors = int(all["games"].size());
  // Floors count from 1. Above the last one, targetPass is true and the last game is named: with
  // 12 floors, floor 13 still shows the game at index 11. Five floors share a rank: 1 to 5 give 1,
  // and 6 gives 2.
  return ok(map({{"targetPass", floor > floors},
                 {"targetProgress", floors},
                 {"progress", floor},
                 {"difficultyRank", (floor + 4) / 5},
                 {"contentCode", all["games"][size_t(std::min(floor, floors) - 1)]},
                 {"extra", toJson(all["costs"])}}));
}
// The floor after the highest one passed. It may lie one above the last floor, which tower()
// allows for.
static int floorNow(Call& call) { return int(call.kept("tower", "passed").integer()) + 1; }

static Value towerPay(Call& call, const char* cost) {
  // The cost is looked up by its name in the content and booked as a negative change, which throws
  // when the child has too few coins.
  const int coins = int(call.content.table("tower")["costs"][cost].integer());
  return ok(map({{"userCount", change(call, "integral", -coins, "tower", "")}, {"integral", -coins}}));
}

static void keepFloor(Call& call, int floor) {
  const std::string key = std::to_string(floor);
  const int score = std::atoi(call.text("score", 10).c_str());
  // Only a higher score replaces the one kept, so playing a floor again cannot make it worse. A
  // score of 0 is not kept at all.
  if (score > call.kept("floor", key).integer()) call.keep("floor", key, score);
}

static Value towerEnd(Call& call) {
  const int floor = floorNow(call);
  // Once the whole tower is passed nothing more is kept, so the number of passed floors does not
  // grow beyond the games.
  if (call.truth("pass") && floor <= int(call.content.table("tower")["games"].size())) {
    keepFloor(call, floor);
    call.keep("tower", "passed", floor);
  }
  // Read anew: after a pass this is the next floor, otherwise the same one again.
  return tower(call, floorNow(call));
}

static int passedFloor(Call& call) {
  const int floor = call.number("progress", 1);
  // With four floors passed the next is 5, so 4 can be played again and 5 is refused.
  if (floor >= floorNow(call)) throw Refusal{1, "this floor is not passed yet"};
  return floor;
}

// ---- the turntable: one of the slots that its column shows ----

static Value draw(Call& call) {
  // The slots are read from the text of the first material in the first group, so what can be won
  // is what the page shows.
  const Value& materials = call.content.column("QB_draw_activity_column")["groups"][size_t(0)]["materials"];
  std::vector<std::vector<std::string>> slots;  // type, code, count
  std::stringstream text(materials[size_t(0)]["text"].text());
  // Slots are parted by "@" and their parts by "%": "star%s1%5@none%x%0" makes two slots. One that
  // does not have exactly three parts is skipped.
  for (std::string slot; getline(text, slot, '@');) {
    std::vector<std::string> parts;
    std::stringstream of(slot);
    for (std::string part; getline(of, part, '%');) parts.push_back(part);
    if (parts.size() == 3) slots.push_back(parts);
  }
  // Has to come before the draw, whose upper limit would be -1 without slots.
  if (slots.empty()) throw Refusal{1, "there is nothing to win"};
  const auto& won = slots[size_t(chance(0, int(slots.size()) - 1))];
  // Wins are added up by their type for each activity. A "none" is told to the app but not kept.
  if (won[0] != "none") call.count("won " + call.name("activityCode"), won[0], std::atoi(won[2].c_str()));
  return ok(map({{"materialName", won[0]},
                 {"materialCode", won[1]},
                 {"materialCount", std::atoi(won[2].c_str())},
                 {"prize", won[0] != "none"}}));
}

static Value winnings(Call& call) {
  Value rows = Value::list();
  // One row for each material with its sum; single draws cannot be told apart any more.
  const Value all = call.allKept("won " + call.name("activityCode"));
  for (const auto& [name, count] : all.members())
    rows.add(map({{"materialCode", name}, {"materialName", name}, {"count", count}, {"prize", true}}));
  return ok(rows);
}

// ---- sharing, and how far a film was watched ----

// One record of a kind and code; the request's own fields make it.
static Value keepRecord(Call& call, const char* kind, const std::string& code,
                        std::initializer_list<const char*> fields) {
  // A kind holds one record for each code, so a later request replaces the earlier one.
  Value record = map({{"id", code + " " + call.user()}, {"userId", call.user()}, {"addTime", call.time()}});
  for (const char* field : fields) record.add(field, call.text(field));
  // These two are numbers and are left out when the request does not bring them, instead of being
  // told as 0.
  for (const char* field : {"position", "duration"})
    if (call.body[field]) record.add(field, call.number(field));
  call.keep(kind, code, record);
  return ok(record);
}
static Value record(Call& call, const char* kind, const std::string& code) {
  Value record;
  parseJson(call.kept(kind, code).text(), record);
  return ok(record);
}

// What an activity gave, as the app has told it.
static Value rewardLog(Call& call) {
  const int most = std::clamp(call.number("pageSize"), 1, 200);
  // The rows come from the log that the app has uploaded, not from the wins that draw() counts.
  const Value rows = call.store.rows(R"(
      SELECT content ->> 'userid' AS userid, content ->> 'prize' AS prize, time AS addDate FROM log
      WHERE path = 'activity/add-reward-log' AND userid = ? AND content ->> 'code' = ? ORDER BY id DESC LIMIT ?)",
                                     {call.name("userid"), call.name("code"), most});
  // The total is the number of rows just read, so the app sees a single page.
  return map({{"code", 0}, {"pb", pageOf(rows, 1, most, int(rows.size()))}});
}

static const Endpoints records{
    {"activity/get-reward-log-list", rewardLog},
    {"qembo/share/add",
     [](Call& call) {
       return keepRecord(call, "share", call.name("code"), {"code", "name", "description", "endDate"});
     }},
    {"qembo/share/get", [](Call& call) { return record(call, "share", call.name("code")); }},
    {"ssg/playrecord/add-play-record",
     [](Call& call) {
       return keepRecord(call, "film", call.name("objectCode"), {"objectCodeType", "objectCode", "contentCode"});
     }},
    {"ssg/playrecord/get-play-record", [](Call& call) { return record(call, "film", call.name("objectCode")); }},
};

// The names with and without "mobile" lead to the same functions and so share their records.
static const Endpoints days{
    {"qembo/user/get-sign-record", signs},
    {"qembo/user/get-mobile-sign-record", signs},
    {"qembo/user/add-sign", sign},
    {"qembo/user/add-mobile-sign", sign},
    {"qembo/page/mobile-task-page", taskPage},
    {"ssg/task/list",
     [](Call& call) {
       // The numbers run through all tasks here, while the task page counts daily and lasting ones
       // apart. The size is read before the row is added, hence the 1.
       Value rows = Value::list();
       for (const auto& [code, task] : call.content.table("tasks").members())
         rows.add(map({{"code", code},
                       {"name", task["name"]},
                       {"description", task["reward"]},
                       {"type", taskKind(task)},
                       {"taskSequence", int(rows.size()) + 1}}));
       return ok(rows);
     }},
    {"ssg/task/accept-and-execute", taskProgress},
    {"ssg/integral/execute-strategy", taskReward},
    {"ssg/task/challenge-config", [](Call& call) { return tower(call, floorNow(call)); }},
    {"ssg/task/start-challenge", [](Call& call) { return towerPay(call, "start_cost_gold"); }},
    {"ssg/task/restart-challenge", [](Call& call) { return towerPay(call, "restart_cost_gold"); }},
    {"ssg/task/end-challenge", towerEnd},
    {"ssg/task/rechallenge", [](Call& call) { return tower(call, passedFloor(call)); }},
    {"ssg/task/end-rechallenge",
     [](Call& call) {
       // Only the score of the floor can change here. How far the tower is passed stays, and the
       // reply names the same floor again.
       const int floor = passedFloor(call);
       if (call.truth("pass")) keepFloor(call, floor);
       return tower(call, floor);
     }},
    {"ssg/task/challenge-records",
     [](Call& call) {
       // One row for each passed floor, the lowest first. A floor without a kept score is told as
       // "0".
       Value rows = Value::list();
       for (int floor = 1; floor < floorNow(call); ++floor)
         rows.add(map({{"contentCode", call.content.table("tower")["games"][size_t(floor - 1)]},
                       {"progress", floor},
                       {"score", std::to_string(call.kept("floor", std::to_string(floor)).integer())}}));
       return ok(rows);
     }},
    {"gsg/activity/execute-action", draw},
    {"gsg/activity/get-user-material", winnings},
    {"gsg/activity/get-single-user-material",
     [](Call& call) {
       const std::string material = call.name("materialCode");
       // Something that was never won is not an error: its count is 0.
       const int count = int(call.kept("won " + call.name("activityCode"), material).integer());
       return ok(map({{"userId", call.user()},
                      {"materialCode", material},
                      {"materialName", material},
                      {"materialCount", count},
                      {"originalCount", count},
                      {"rank", 1}}));
     }},
};

// ---- ranks ----

// Alone on this machine a child would always be first: the made-up children keep it company, from easy to beat to hard.
static Value rivals(Call& call) {
  // The child goes in first. As the sort below is stable, it stays ahead of a made-up child with
  // the same value.
  std::vector<Value> all{userRecord(call)};
  const Value& names = call.content.table("names");
  for (const char* gender : {"F", "M"})
    for (size_t i = 0; i < names[gender].size(); ++i) {
      const std::string id = std::string("rival") + gender + std::to_string(i);
      // Likes for a made-up child are kept under its id like those of a real one. The id follows
      // from gender and place in the list, so changing the order of the names moves the likes to
      // others.
      const int likes = int(call.keptOf(id, "user", "likeCount").integer());
      // Girls get the even steps and boys the odd ones, so no two values are equal. At index 3 the
      // girl has step 6 and 20 + 36 * 3 = 128, the boy step 7 and 167.
      const int step = int(i) * 2 + (*gender == 'M');
      all.push_back(map({{"userId", id},
                         {"nickname", names[gender][i]},
                         {"gender", gender},
                         {"brainScore", 20 + step * step * 3},
                         {"headImage", "QB_prop_head" + std::to_string(step % 21 + 1)},
                         {"likeCount", likes}}));
    }
  std::stable_sort(all.begin(), all.end(), [](const Value& a, const Value& b) {
    return a["brainScore"].integer() > b["brainScore"].integer();
  });
  Value ranked = Value::list();
  for (Value& child : all) {
    // Ranks start at 1, since the size is read before the child is added. It is moved only after
    // its rank is set.
    child.add("rank", int(ranked.size()) + 1);
    ranked.add(std::move(child));
  }
  return ranked;
}

// Gives an empty value when the user is not among the rows.
static Value ownOf(const Value& ranked, const std::string& user) {
  for (const auto& [none, child] : ranked.members())
    if (child["userId"].text() == user) return child;
  return {};
}
static Value first(const Value& rows, int count) {
  Value to = Value::list();
  for (size_t i = 0; i < rows.size() && int(i) < count; ++i) to.add(rows[i]);
  return to;
}
static Value liked(Call& call) {
  Value ids = Value::list();
  const Value all = call.allKept("like");
  for (const auto& [id, one] : all.members()) ids.add(id);
  return ids;
}

static Value rank(Call& call) {
  const Value ranked = rivals(call);
  const int size = std::clamp(call.number("pageSize"), 1, 200);
  // The page is always the first one, whatever page is asked for. The child's own row is looked up
  // in the whole list, so it is there even when its rank lies beyond the page.
  return ok(map({{"pb", pageOf(first(ranked, size), 1, size, size)},
                 {"qemboUser", ownOf(ranked, call.user())},
                 {"userList", liked(call)},
                 {"topNum", call.number("topNum")}}));
}

static Value season(Call& call) {
  const Value ranked = rivals(call);
  // Month and season only label the reply: the order comes from the same brain values as in
  // rank().
  return ok(map({{"rankList", first(ranked, std::clamp(call.number("topNum"), 1, 200))},
                 {"userRank", ownOf(ranked, call.user())},
                 {"period", call.time("%Y.%m")},
                 {"season", std::atoi(call.time("%m").c_str())},
                 {"personalTopPlus", call.number("personalTopPlus")},
                 {"likeUserIdList", liked(call)}}));
}

// ---- rankings of the stand-alone games, among the children of this service ----

// A game is ranked as a whole and, where it has grades, by grade.
static std::string rankingCode(Call& call) {
  // Game and grade are joined by a space, as in "sums 2". Without a grade the code is the game's
  // alone.
  const std::string grade = call.text("gradeCode", 50);
  return call.name("rankingCode") + (grade.empty() ? "" : " " + grade);
}

static Value rankingRows(Call& call, const std::string& code, const char* list) {
  // Equal scores share a rank and the next one skips: 50, 50, 40 give 1, 1, 3. Only the first 100
  // rows come back, so ownOf() finds nothing for a child below them. Name and picture fall back to
  // fixed ones where none is kept.
  return call.store.rows(R"(
      SELECT user AS userId, extra, rank() OVER (ORDER BY score DESC) AS rank,
        coalesce((SELECT value FROM kept WHERE user = ranking.user AND kind = 'user' AND key = 'nickname'), '小朋友') AS nickname,
        coalesce((SELECT value FROM kept WHERE user = ranking.user AND kind = 'user' AND key = 'headImage'), 'QB_prop_head1') AS headImage
      FROM ranking WHERE code = ? AND list = ? ORDER BY rank LIMIT 100)",
                         {code, list});
}

static bool keepBest(Call& call, const std::string& code, const char* list, const char* score, const char* extra) {
  const Value& points = call.body[score];
  // A score may be missing, but one that is sent as text or as a fraction is refused.
  if (points && points.kind() != Value::Int) throw Refusal{400, std::string(score) + " must be a whole number"};
  const std::string record = call.text(extra, 5000);
  // Without its extra text a list is not touched, so a request can bring a score for some of the
  // three lists only.
  if (record.empty()) return false;
  // There is one row for each code, list and child, and only a higher score overwrites it. A row
  // comes back when one was inserted or improved, so the first score counts as better and an equal
  // one does not.
  return bool(call.store.row(R"(
      INSERT INTO ranking VALUES (?, ?, ?, ?, ?) ON CONFLICT (code, list, user)
      DO UPDATE SET score = excluded.score, extra = excluded.extra WHERE excluded.score > score RETURNING 1 AS better)",
                             {code, list, call.user(), points.integer(), record}));
}

static Value addRanking(Call& call) {
  const std::string game = call.name("rankingCode"), grade = rankingCode(call);
  bool better = false;
  // With a grade the result counts twice, for the game as a whole and for the grade. The grade
  // comes last, so newRecord tells of the grade, or of the game where there is none.
  for (const std::string& code : grade == game ? std::vector{game} : std::vector{game, grade}) {
    better = keepBest(call, code, "all", "compositeScore", "extra");
    keepBest(call, code, "month", "monthScore", "monthExtra");
    keepBest(call, code, "activity", "activityScore", "activityExtra");
  }
  // Read after the scores are kept, so the rank already includes this result.
  const Value own = ownOf(rankingRows(call, grade, "all"), call.user());
  return ok(map({{"extra", own["extra"]}, {"ranking", own["rank"]}, {"newRecord", better}, {"existActivity", false}}));
}

static Value allRankings(Call& call) {
  const std::string code = rankingCode(call), user = call.user();
  const Value all = ownOf(rankingRows(call, code, "all"), user), month = ownOf(rankingRows(call, code, "month"), user),
              activity = ownOf(rankingRows(call, code, "activity"), user);
  // Only the lasting list is required. A child without a row for the month or the activity gets
  // empty members for them.
  if (!all) throw Refusal{1, "no record yet"};
  return ok(map({{"extra", all["extra"]},
                 {"monthExtra", month["extra"]},
                 {"activityExtra", activity["extra"]},
                 {"ranking", all["rank"]},
                 {"monthRanking", month["rank"]},
                 {"activityRanking", activity["rank"]}}));
}

static Value rankingList(Call& call) {
  const Value rows = rankingRows(call, rankingCode(call), "all");
  // The child's own row is searched among the rows sent, so it is empty for a child that is not in
  // the list.
  return ok(map({{"rankingList", rows}, {"currentUserRanking", ownOf(rows, call.user())}}));
}

// Several names lead to one function: the list by activity is the lasting one, too.
static const Endpoints ranks{
    {"qembo/user/get-rank", rank},
    {"qembo/monthseason/get-current-rank-info", season},
    {"ssg/ranking/add-ranking-data", addRanking},
    {"ssg/ranking/get-ranking-item", allRankings},
    {"ssg/ranking/get-user-ranking-item", allRankings},
    {"ssg/ranking/get-ranking-list", rankingList},
    {"ssg/ranking/get-ranking-list-by-activity", rankingList},
};

}  // namespace app::service
