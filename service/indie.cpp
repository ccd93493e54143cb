// Rankings of the stand-alone games, among the children of this service.
#include "service/Call.h"
#include "service/ranks.h"

namespace app::service {

// A game is ranked as a whole and, where it has grades, by grade.
static std::string rankingCode(Call& call) {
  const std::string grade = call.text("gradeCode", 50);
  return call.name("rankingCode") + (grade.empty() ? "" : " " + grade);
}

static Value rankingRows(Call& call, const std::string& code, const char* list) {
  return call.store.rows(R"(
      SELECT user AS userId, extra, rank() OVER (ORDER BY score DESC) AS rank,
        coalesce((SELECT value FROM kept WHERE user = ranking.user AND kind = 'user' AND key = 'nickname'), '小朋友') AS nickname,
        coalesce((SELECT value FROM kept WHERE user = ranking.user AND kind = 'user' AND key = 'headImage'), 'QB_prop_head1') AS headImage
      FROM ranking WHERE code = ? AND list = ? ORDER BY rank LIMIT 100)",
                         {code, list});
}

static bool keepBest(Call& call, const std::string& code, const char* list, const char* score, const char* extra) {
  const Value& points = call.body[score];
  if (points && points.kind() != Value::Int)
    throw Refusal{ReplyCode::badRequest, std::string(score) + " must be a whole number"};
  const std::string record = call.text(extra, 5000);
  if (record.empty()) return false;
  return bool(call.store.row(R"(
      INSERT INTO ranking VALUES (?, ?, ?, ?, ?) ON CONFLICT (code, list, user)
      DO UPDATE SET score = excluded.score, extra = excluded.extra WHERE excluded.score > score RETURNING 1 AS better)",
                             {code, list, call.user(), points.integer(), record}));
}

static Value addRanking(Call& call) {
  const std::string game = call.name("rankingCode"), grade = rankingCode(call);
  bool better = false;
  for (const std::string& code : grade == game ? std::vector{game} : std::vector{game, grade}) {
    better = keepBest(call, code, "all", "compositeScore", "extra");
    keepBest(call, code, "month", "monthScore", "monthExtra");
    keepBest(call, code, "activity", "activityScore", "activityExtra");
  }
  const Value own = ownOf(rankingRows(call, grade, "all"), call.user());
  return ok(map({{"extra", own["extra"]}, {"ranking", own["rank"]}, {"newRecord", better}, {"existActivity", false}}));
}

static Value allRankings(Call& call) {
  const std::string code = rankingCode(call);
  const auto ownIn = [&](const char* list) { return ownOf(rankingRows(call, code, list), call.user()); };
  const Value all = ownIn("all"), month = ownIn("month"), activity = ownIn("activity");
  if (!all) throw Refusal{ReplyCode::refused, "no record yet"};
  return ok(map({{"extra", all["extra"]},
                 {"monthExtra", month["extra"]},
                 {"activityExtra", activity["extra"]},
                 {"ranking", all["rank"]},
                 {"monthRanking", month["rank"]},
                 {"activityRanking", activity["rank"]}}));
}

static Value rankingList(Call& call) {
  const Value rows = rankingRows(call, rankingCode(call), "all");
  return ok(map({{"rankingList", rows}, {"currentUserRanking", ownOf(rows, call.user())}}));
}

static const Endpoints rankings{
    {"ssg/ranking/add-ranking-data", addRanking},
    {"ssg/ranking/get-ranking-item", allRankings},
    {"ssg/ranking/get-user-ranking-item", allRankings},
    {"ssg/ranking/get-ranking-list", rankingList},
    {"ssg/ranking/get-ranking-list-by-activity", rankingList},
};

}  // namespace app::service
