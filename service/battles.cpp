// Battles: how many were won, how many in a row, and the brain value that follows from them.
#include "service/battles.h"

#include <algorithm>

#include "service/Streak.h"
#include "service/seasons.h"
#include "service/tasks.h"

namespace app::service {

static int streakOf(Call& call) { return int(call.kept("pk", "streak").integer()); }

Value keepBrainScore(Call& call) {
  Value reply = ok();
  if (!call.body["brainScore"]) return reply;
  const int brainScore = call.number("brainScore");
  call.keep("user", "brainScore", brainScore);
  scoreInSeason(call, brainScore);
  reply.add("brainScore", brainScore);
  return reply;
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
