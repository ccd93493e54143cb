// Battles: how many were won, how many in a row, and the brain value that follows from them.
#include "service/battles.h"

#include <algorithm>
#include <climits>
#include <cstdlib>
#include <set>

#include "service/Course.h"
#include "service/Streak.h"
#include "service/seasons.h"
#include "service/tasks.h"

namespace app::service {

static int streakOf(Call& call) { return int(call.kept("pk", "streak").integer()); }

// Each device of a child brings changes, and any of them late. An older app brings the value that follows, which may be
// older than what another device has won since.
static int64_t brainScoreAfter(Call& call, int64_t before) {
  if (call.body["brainChange"]) return before + call.number("brainChange", INT_MIN);
  return std::max<int64_t>(before, call.number("brainScore"));
}
Value keepBrainScore(Call& call) {
  if (!call.body["brainChange"] && !call.body["brainScore"]) return ok();
  const int64_t after = brainScoreAfter(call, call.kept("user", "brainScore").integer());
  const int brainScore = int(std::clamp<int64_t>(after, 0, INT_MAX));
  call.keep("user", "brainScore", brainScore);
  scoreInSeason(call, brainScore);
  return ok();
}

std::string questionsFor(Call& call) {
  constexpr int firstUnits = 2;
  std::set<int> grades;
  for (int grade = 1; grade <= firstUnits * levelsOfAUnit; ++grade) grades.insert(grade);
  const Value played =
      call.store.rows("SELECT DISTINCT stageCode AS grade FROM score WHERE user = ?", {call.text("userId")});
  for (const auto& [none, row] : played.members()) grades.insert(std::atoi(row["grade"].text().c_str()));

  std::string list;
  for (const int grade : grades) {
    if (!call.content.hasGame(grade)) continue;
    const int unit = (grade - 1) / levelsOfAUnit + 1, level = (grade - 1) % levelsOfAUnit + 1;
    for (int round = 1; round <= roundsOfALevel(unit); ++round)
      list +=
          (list.empty() ? "" : ",") + std::to_string(unit) + "-" + std::to_string(level) + "-" + std::to_string(round);
  }
  return list;
}

static Value battleOver(Call& call) {
  const bool won = call.truth("winning");
  call.count("user", "pkCount");
  if (won) call.count("user", "pkWinCount");
  countDeed(call, "battle");
  if (won) countDeed(call, "win");
  const int streak = streakAfter(streakOf(call), won);
  call.keep("pk", "streak", streak);
  call.keep("user", "recordStreak", std::max<int64_t>(streak, call.kept("user", "recordStreak").integer()));
  return keepBrainScore(call);
}

static const Endpoints battles{
    {"qembo/user/get-winning-streak", [](Call& call) { return ok(streakOf(call)); }},
    {"qembo/user/update-winning-probability", battleOver},
    {"qembo/user/update-brain-score", keepBrainScore},
};

}  // namespace app::service
