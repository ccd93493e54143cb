// Level scores, the best and the latest one of each, and the free trial.
#include <cstdlib>
#include <map>
#include <set>

#include "service/Call.h"
#include "service/Course.h"
#include "service/tasks.h"

namespace app::service {

// A better score replaces the best one; the latest one is replaced by every score.
static void keepScore(Call& call, const char* kind, const std::string& stage, const Value& score) {
  call.store.rows(R"(
      INSERT INTO score VALUES (?, ?, ?, ?, ?, ?, ?, ?, ?)
      ON CONFLICT (user, kind, stageCode) DO UPDATE SET stageType = excluded.stageType,
        stageTime = excluded.stageTime, correctCount = excluded.correctCount, errorCount = excluded.errorCount,
        stageScore = excluded.stageScore, createTime = excluded.createTime
      WHERE excluded.kind = 'latest' OR excluded.stageScore > stageScore)",
                  {call.user(), kind, stage, score["stageType"], score["stageTime"], score["correctCount"],
                   score["errorCount"], score["stageScore"], call.time()});
}

static void checkStage(const std::string& code) {
  if (code.size() > 5 || code.find_first_not_of("0123456789") != std::string::npos)
    throw Refusal{ReplyCode::badRequest, "a stage code must be a number"};
}

static int levelsScored(Call& call, int unit) {
  return int(call.store
                 .row(R"(
      SELECT count(DISTINCT stageCode) AS count FROM score WHERE user = ? AND (stageCode - 1) / ? + 1 = ?)",
                      {call.user(), levelsOfAUnit, unit})["count"]
                 .integer());
}

static void countDay(Call& call) {  // on which a game was played, not only the app opened
  const std::string today = call.time("%F");
  if (call.kept("user", "lastDay").text() == today) return;
  call.keep("user", "lastDay", today);
  call.count("user", "learnDay");
}

// Tells the tasks of a game that was played, given how many of its unit had a score before. True: it ends the unit.
static bool countGame(Call& call, int unit, int scoredBefore) {
  const int levels = call.content.levels(unit);
  const bool endsUnit = scoredBefore < levels && levelsScored(call, unit) == levels;
  countDay(call);
  countDeed(call, "game");
  if (endsUnit) countDeed(call, "unit");
  return endsUnit;
}

static Value updateScore(Call& call) {
  const std::string stage = call.name("stageCode");
  checkStage(stage);
  const Value score = map({{"stageType", call.text("stageType", 20)},
                           {"stageTime", call.number("stageTime")},
                           {"correctCount", call.number("correctCount")},
                           {"errorCount", call.number("errorCount")},
                           {"stageScore", call.number("stageScore")}});
  const int unit = (std::atoi(stage.c_str()) + levelsOfAUnit - 1) / levelsOfAUnit, scored = levelsScored(call, unit);
  for (const char* kind : {"latest", "best"}) keepScore(call, kind, stage, score);
  countGame(call, unit, scored);
  return ok();
}

static Value unitScores(Call& call, const char* kind) {  // where nothing else is known, what the trial gave
  Value rows = Value::list();
  for (const std::string& stage : call.texts("stageCodeList")) {
    const Value row = call.store.row(
        "SELECT * FROM score WHERE user = ? AND kind IN (?, 'trial') AND stageCode = ? ORDER BY kind = 'trial' LIMIT 1",
        {call.user(), kind, stage});
    if (row) rows.add(row);
  }
  return ok(rows);
}

// ---- the free trial: the units of the child's age group, level by level ----

static std::set<int> freeUnits(Call& call) {
  const Value group = call.kept("user", "ageGroup");
  std::set<int> units;
  for (const auto& [none, row] : call.content.table("free_trial").members()) {
    if (row["code"].text() != (group ? group.text() : "primary")) continue;
    for (const std::string& unit : split(row["value"].text(), ',')) units.insert(std::atoi(unit.c_str()));
  }
  return units;
}

static Value trialScores(Call& call) {
  return call.store.rows(R"(
      SELECT (stageCode - 1) / ?2 + 1 AS unit, (stageCode - 1) % ?2 + 1 AS grade, stageScore AS gradeScore,
        stageTime AS gradeTime, correctCount, errorCount
      FROM score WHERE user = ?1 AND kind = 'trial' ORDER BY 1, 2)",
                         {call.user(), levelsOfAUnit});
}

Value trialUnits(Call& call) {
  const Value scores = trialScores(call);
  if (!scores.size()) return {};
  std::map<int, int> played;
  for (int unit : freeUnits(call)) played[unit] = 0;
  for (const auto& [none, score] : scores.members()) ++played[int(score["unit"].integer())];
  Value units = Value::list();
  for (const auto& [unit, levels] : played)
    units.add(map({{"unit", unit}, {"grade", levels}, {"hasTrialed", levels > 0}}));
  return units;
}

static Value trial(Call& call) {
  const Value units = trialUnits(call);
  if (!units) throw Refusal{ReplyCode::noTrialBegun, "no trial progress"};
  return map({{"ageGroup", call.kept("user", "ageGroup")},
              {"freeTrialFlag", true},
              {"trialUnitList", units},
              {"trialUnitScoreList", trialScores(call)}});
}

static Value updateTrial(Call& call) {
  const int unit = call.number("unit", 1), level = call.number("grade", 1);
  if (unit > 999 || level > levelsOfAUnit) throw Refusal{ReplyCode::badRequest, "there is no such level"};
  const int scored = levelsScored(call, unit);
  keepScore(call, "trial", std::to_string((unit - 1) * levelsOfAUnit + level),
            map({{"stageTime", call.number("gradeTime")},
                 {"correctCount", call.number("correctCount")},
                 {"errorCount", call.number("errorCount")},
                 {"stageScore", call.number("gradeScore")}}));
  if (countGame(call, unit, scored)) countDeed(call, "dayTask");  // a guest's task of the day is a trial unit
  return ok(trial(call));
}

// Another age group has other units, so its trial begins anew. What was played before any was chosen stays.
static Value updateAgeGroup(Call& call) {
  const std::string group = call.name("ageGroup");
  const bool reset = call.truth("reset");
  const Value before = call.kept("user", "ageGroup");
  if (reset && before && before.text() != group)
    call.store.rows("DELETE FROM score WHERE user = ? AND kind = 'trial'", {call.user()});
  call.keep("user", "ageGroup", group);
  return ok(map({{"userId", call.user()}, {"ageGroup", group}, {"reset", reset}}));
}

static const Endpoints lessons{
    {"qembo/stage/update-stage-score", updateScore},
    {"qembo/stage/get-list",  // the best as both, or a replay would earn no stars on the map; the trial counts, too
     [](Call& call) {
       return ok(call.store.rows(R"(
           SELECT *, max(stageScore) AS systemStageScore, stageTime AS systemStageTime,
             correctCount AS systemCorrectCount, errorCount AS systemErrorCount
           FROM score WHERE user = ? AND kind IN ('best', 'trial')
           GROUP BY stageCode ORDER BY CAST(stageCode AS INTEGER))",
                                 {call.user()}));
     }},
    {"qembo/stage/update-unit-max-score", [](Call& call) { return unitScores(call, "best"); }},
    {"qembo/stage/list-latest-unit-stage-score", [](Call& call) { return unitScores(call, "latest"); }},
    {"qembo/user/get-free-trial-info", [](Call& call) { return ok(trial(call)); }},
    {"qembo/user/update-free-trial-unit", updateTrial},
    {"qembo/user/update-age-group", updateAgeGroup},
};

}  // namespace app::service
