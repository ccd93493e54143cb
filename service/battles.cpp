// Battles: how many were won, and how many in a row.
#include <algorithm>

#include "service/Call.h"

namespace app::service {

static Value battleOver(Call& call) {
  const bool won = call.truth("winning");
  call.count("user", "pkCount");
  if (won) call.count("user", "pkWinCount");
  const int streak = won ? call.count("pk", "streak") : 0;
  call.keep("pk", "streak", streak);
  call.keep("user", "recordStreak", std::max<int64_t>(streak, call.kept("user", "recordStreak").integer()));
  return ok();
}

static const Endpoints battles{
    {"qembo/user/get-winning-streak", [](Call& call) { return ok(int(call.kept("pk", "streak").integer())); }},
    {"qembo/user/update-winning-probability", battleOver},
};

}  // namespace app::service
