// A season is a month of ranks.
#include <algorithm>
#include <cstdlib>

#include "service/Call.h"
#include "service/ranks.h"

namespace app::service {

static Value season(Call& call) {
  const Value ranked = rivals(call);
  return ok(map({{"rankList", first(ranked, std::clamp(call.number("topNum"), 1, 200))},
                 {"userRank", ownOf(ranked, call.user())},
                 {"period", call.time("%Y.%m")},
                 {"season", std::atoi(call.time("%m").c_str())},
                 {"personalTopPlus", call.number("personalTopPlus")},
                 {"likeUserIdList", liked(call)}}));
}

static const Endpoints seasons{
    {"qembo/monthseason/get-current-rank-info", season},
};

}  // namespace app::service
