// Battles: how many were won, how many in a row, and the brain value that follows from them.
#include <algorithm>

#include "service/seasons.h"
#include "service/tasks.h"

namespace app::service {

// Wins in a row count upwards from 1, losses downwards from -1.
static int streakOf(Call& call) { return int(call.kept("pk", "streak").integer()); }

static Value battleOver(Call& call) {
  const bool won = call.truth("winning");
  call.count("user", "pkCount");
  if (won) call.count("user", "pkWinCount");
  countDeed(call, "battle");
  if (won) countDeed(call, "win");
  const int streak = won ? std::max(streakOf(call), 0) + 1 : std::min(streakOf(call), 0) - 1;
  call.keep("pk", "streak", streak);
  call.keep("user", "recordStreak", std::max<int64_t>(streak, call.kept("user", "recordStreak").integer()));
  return ok();
}

static Value updateBrain(Call& call) {
  const int brainScore = call.number("brainScore");
  call.keep("user", "brainScore", brainScore);
  scoreInSeason(call, brainScore);
  return ok();
}

static const Endpoints battles{
    {"qembo/user/get-winning-streak", [](Call& call) { return ok(streakOf(call)); }},
    {"qembo/user/update-winning-probability", battleOver},
    {"qembo/user/update-brain-score", updateBrain},
};

}  // namespace app::service
