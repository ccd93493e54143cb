// Rankings of the stand-alone games, among the children of this service. Each keeps a child's best record: of all
// time, of each month and, where the game has an activity, of each of its seasons. A season is a month, too; the table
// "indie_activity" names its rules and prizes.
#include <algorithm>

#include "service/Month.h"
#include "service/ranks.h"

namespace app::service {

static constexpr int notRanked = -1, placesShown = 100;
static const std::string allTime = "all", unlisted = "unlisted";

// ---- lists ----

static std::string monthList(Call& call) { return "month " + Month::now(call).name(); }
static std::string seasonList(Call& call, int ago = 0) { return "activity " + Month::now(call).before(ago).name(); }

static const Value& activityTable(Call& call) { return call.content.table("indie_activity"); }
static int seasonNumber(Call& call, int ago = 0) {
  return Month::now(call).before(ago).countedFrom(int(activityTable(call)["firstYear"].integer()));
}
static bool hasActivity(Call& call) {
  const std::string game = call.name("rankingCode");
  return std::ranges::any_of(call.content.table("QB_indie_column").members(), [&](const Value::Member& offered) {
    return offered.value["objectCode"].text() == game && offered.value["extra"]["activity_info"].text() == "true";
  });
}

// A game is ranked as a whole and, where it has grades, by grade.
static std::string rankingCode(Call& call) {
  const std::string grade = call.text("gradeCode", 50);
  return call.name("rankingCode") + (grade.empty() ? "" : " " + grade);
}

// A record without a point is kept, for it may hold open levels, but has no place.
static const std::string standing = R"(
    SELECT * FROM (
      SELECT user AS userId, extra, iif(score > 0, row_number() OVER (ORDER BY score DESC, user), -1) AS rank
      FROM ranking WHERE code = ? AND list = ?))";

static Value bestRows(Call& call, const std::string& list, int count) {
  const Value rows =
      call.store.rows(standing + " WHERE rank > 0 ORDER BY rank LIMIT ?", {rankingCode(call), list, count});
  return shownBest(call, rows, count);
}
static Value ownRow(Call& call, const std::string& list) {
  const Value row = call.store.row(standing + " WHERE userId = ?", {rankingCode(call), list, call.user()});
  return row ? shownChild(call, row) : row;
}
static int64_t placeIn(const Value& row) { return row ? row["rank"].integer() : notRanked; }

// ---- records ----

struct Entry {
  int64_t score = 0;
  std::string extra;  // empty: there is none
};

// The score by which a list is ordered holds the time, too, and is never 0. What was won stands in the record.
static bool hasWonNothing(const std::string& extra) {
  static constexpr const char* winnings[] = {"score",  "totalScore", "gameScore", "recordsTotalScore",
                                             "target", "distance",   "floor",     "correctCount"};
  const Value record = jsonOf(extra);
  return record && std::ranges::none_of(winnings, [&](const char* won) { return record[won].integer() > 0; });
}

static Entry entrySent(Call& call, const char* score, const char* extra) {
  const Value& points = call.body[score];
  if (points && points.kind() != Value::Int)
    throw Refusal{ReplyCode::badRequest, std::string(score) + " must be a whole number"};
  const std::string record = call.text(extra, 5000);
  return {hasWonNothing(record) ? 0 : points.integer(), record};
}

static bool keepBest(Call& call, const std::string& code, const std::string& list, const Entry& entry) {
  if (entry.extra.empty()) return false;
  return bool(call.store.row(R"(
      INSERT INTO ranking VALUES (?, ?, ?, ?, ?) ON CONFLICT (code, list, user)
      DO UPDATE SET score = excluded.score, extra = excluded.extra WHERE excluded.score > score RETURNING 1 AS better)",
                             {code, list, call.user(), entry.score, entry.extra}));
}

static int64_t openLevelsIn(const std::string& extra) { return jsonOf(extra)["unlockLevel"].integer(); }

// The record of all time is also where a game finds its open levels. They stay open, whichever record is the better.
static bool keepBestOfAllTime(Call& call, const std::string& code, const Entry& entry) {
  const Value before = call.store.row("SELECT extra FROM ranking WHERE code = ? AND list = ? AND user = ?",
                                      {code, allTime, call.user()});
  const bool isBetter = keepBest(call, code, allTime, entry);
  const int64_t then = openLevelsIn(before["extra"].text()), now = openLevelsIn(entry.extra);
  if (then > 0 && now > 0 && then != now)
    call.store.rows(R"(UPDATE ranking SET extra = json_set(extra, '$.unlockLevel', ?)
                       WHERE code = ? AND list = ? AND user = ? AND json_valid(extra))",
                    {std::max(then, now), code, allTime, call.user()});
  return isBetter;
}

static Value addRanking(Call& call) {
  const std::string game = call.name("rankingCode"), grade = rankingCode(call);
  const Entry total = entrySent(call, "compositeScore", "extra");
  const auto orTotal = [&](const Entry& own) { return own.extra.empty() ? total : own; };
  bool isBetter = false;
  for (const std::string& code : grade == game ? std::vector{game} : std::vector{game, grade}) {
    if (call.truth("notOnList")) {
      keepBest(call, code, unlisted, total);
      continue;
    }
    isBetter = keepBestOfAllTime(call, code, total);
    if (call.truth("monthList"))
      keepBest(call, code, monthList(call), orTotal(entrySent(call, "monthScore", "monthExtra")));
    if (hasActivity(call))
      keepBest(call, code, seasonList(call), orTotal(entrySent(call, "activityScore", "activityExtra")));
  }
  const Value own = ownRow(call, allTime);
  return ok(map({{"extra", own["extra"]},
                 {"ranking", placeIn(own)},
                 {"newRecord", isBetter && total.score > 0},
                 {"existActivity", hasActivity(call)}}));
}

static Value ownRecords(Call& call) {
  const Value all = ownRow(call, allTime), month = ownRow(call, monthList(call)),
              season = ownRow(call, seasonList(call));
  const Value best = all ? all : ownRow(call, unlisted);
  if (!best) throw Refusal{ReplyCode::refused, "no record yet"};
  return ok(map({{"extra", best["extra"]},
                 {"monthExtra", month["extra"]},
                 {"activityExtra", season["extra"]},
                 {"ranking", placeIn(all)},
                 {"monthRanking", placeIn(month)},
                 {"activityRanking", placeIn(season)}}));
}

static Value rankingOf(Call& call, const std::string& list) {
  return map({{"rankingList", bestRows(call, list, placesShown)}, {"currentUserRanking", ownRow(call, list)}});
}

// ---- activities ----

static int awardSize(Call& call) {
  const Value& awards = activityTable(call)["awards"];
  return int(awards[awards.size() - 1]["lastPlace"].integer());
}

static Value activityConfig(Call& call) {
  if (!hasActivity(call)) return {};
  const Month month = Month::now(call);
  const std::string code = call.name("rankingCode") + "_activity";
  return map({{"activityCode", code},
              {"activtyName", activityTable(call)["name"]},
              {"rankingCode", call.name("rankingCode")},
              {"beginTime", month.name() + "-01 00:00:00"},
              {"endTime", month.next().name() + "-01 00:00:00"},
              {"rankingSize", placesShown},
              {"seasonMonth", 1},
              {"awardSize", awardSize(call)},
              {"description", activityTable(call)["description"]},
              {"effectiveActivityCode", code + "_" + std::to_string(seasonNumber(call))}});
}

static Value seasonsWon(Call& call) {  // the latest first
  Value seasons = Value::list();
  for (int ago = 1; ago <= monthsInYear / 2; ++ago)
    if (const Value best = bestRows(call, seasonList(call, ago), awardSize(call)); best.size())
      seasons.add(map({{"season", seasonNumber(call, ago)},
                       {"rankList", best},
                       {"keepsake", activityTable(call)["keepsake"].truth()}}));
  return seasons;
}

static Value currentRanking(Call& call) {
  Value ranking = rankingOf(call, hasActivity(call) ? seasonList(call) : monthList(call));
  if (hasActivity(call)) ranking.add("activityConfig", activityConfig(call));
  ranking.add("haveWinnerList", seasonsWon(call).size() > 0);
  return ok(ranking);
}

static Value lastWinners(Call& call) {
  const std::string list = seasonList(call, 1);
  return ok(map({{"rankingList", bestRows(call, list, awardSize(call))},
                 {"winningRank", std::max<int64_t>(placeIn(ownRow(call, list)), 0)},
                 {"awardSize", awardSize(call)}}));
}

static Value ownPrize(Call& call) {
  const int64_t place = placeIn(ownRow(call, seasonList(call, 1)));
  for (const auto& [none, award] : activityTable(call)["awards"].members())
    if (place > 0 && place <= award["lastPlace"].integer())
      return ok(map({{"rank", place},
                     {"awardName", award["name"]},
                     {"awardImage", toJson(map({{"img0", award["image"]}}))},
                     {"expired", isTooLateToClaim(call, activityTable(call))},
                     {"keepsake", activityTable(call)["keepsake"].truth()}}));
  return ok(map({{"rank", notRanked}}));
}

static const Endpoints rankings{
    {"ssg/ranking/add-ranking-data", addRanking},
    {"ssg/ranking/get-ranking-item", ownRecords},
    {"ssg/ranking/get-user-ranking-item", ownRecords},
    {"ssg/ranking/get-ranking-list", [](Call& call) { return ok(rankingOf(call, allTime)); }},
    {"ssg/ranking/get-ranking-list-by-activity", currentRanking},
    {"ssg/ranking/get-activity-config", [](Call& call) { return ok(activityConfig(call)); }},
    {"ssg/ranking/list-activity-winner", [](Call& call) { return ok(seasonsWon(call)); }},
    {"ssg/ranking/list-latest-activity-winner", lastWinners},
    {"ssg/ranking/get-latest-user-rank-info", ownPrize},
};

}  // namespace app::service
