// A season is a month of ranks. It holds the children who have battled in it, each with the brain value of its last
// battle, so it stands for good once the month is over. The table "seasons" names its prizes.
#include "service/seasons.h"

#include <algorithm>

#include "service/Month.h"
#include "service/ranks.h"

namespace app::service {

// Holds a month and nothing else: the scores lie in the kept rows of kind "season", under the
// month's key. Writing and reading must use the same key.
struct Season {
  Month month;

  static Season now(Call& call) { return {Month::now(call)}; }
  Season before(int count = 1) const { return {month.before(count)}; }
  std::string key() const { return month.name(); }
  int number(Call& call) const {
    return std::max(1, month.countedFrom(int(call.content.table("seasons")["firstYear"].integer())));
  }
  // SQLite reads a negative LIMIT as none.
  static constexpr int all = -1;
  // LIMIT cuts in the same order that row_number counts in, so a shortened list has the same ranks
  // as the full one.
  Value standing(Call& call, int most = all) const {  // nobody has a place without a point
    return call.store.rows(R"(
        SELECT userId, brainScore, row_number() OVER (ORDER BY brainScore DESC, userId) AS rank FROM (
          SELECT user AS userId, value AS brainScore FROM kept
          WHERE kind = 'season' AND key = ? AND value > 0 ORDER BY value DESC, user LIMIT ?)
        ORDER BY rank)",
                           {key(), most});
  }
  // Counts who is ahead instead of numbering the whole month. Its rule for equal values must stay
  // that of standing, the smaller user first: with a at 999, b and c at 998, two are ahead of c,
  // which is third.
  Value ownResult(Call& call) const {  // Null: the child has won nothing
    const Value score = call.kept("season", key());
    if (score.integer() < 1) return {};
    const Value better = call.store.row(R"(
        SELECT count(*) AS count FROM kept
        WHERE kind = 'season' AND key = ?1 AND (value > ?2 OR (value = ?2 AND user < ?3)))",
                                        {key(), score, call.user()});
    return map({{"userId", call.user()}, {"brainScore", score}, {"rank", better["count"].integer() + 1}});
  }
};

void scoreInSeason(Call& call, int brainScore) { call.keep("season", Season::now(call).key(), brainScore); }

static Value current(Call& call) {
  const Season season = Season::now(call);
  // Taken whole, so that shownSelf finds the child's place even below the "topNum" that are
  // listed.
  const Value standing = season.standing(call);
  return ok(map({{"rankList", shownBest(call, standing, call.number("topNum"))},
                 {"userRank", shownSelf(call, standing)},
                 {"period", season.key() + "-01"},
                 {"season", season.number(call)},
                 {"personalTopPlus", call.number("personalTopPlus")},
                 {"likeUserIdList", liked(call)}}));
}

// ---- prizes ----

static constexpr int prizePlaces = 10;

static const Value& prizes(Call& call) { return call.content.table("seasons"); }

static Value withAward(Call& call, Value row) {
  // The first award whose lastPlace reaches the rank wins, so the table must list them from the
  // best down. With last places 1, 2, 3 and 10, rank 4 gets the fourth award, and rank 11 leaves
  // the row without awardName, which callers read as no prize.
  for (const auto& [none, award] : prizes(call)["awards"].members())
    if (row["rank"].integer() <= award["lastPlace"].integer()) {
      row.add("awardName", award["name"]);
      row.add("awardImage", award["image"]);
      break;
    }
  return row;
}

static Value halfYear(Call& call) {
  Value months = Value::list();
  // Begins one month ago, as the running month has no winners yet. Months in which nobody has a
  // point are left out below.
  for (int ago = 1; ago <= monthsInYear / 2; ++ago) {
    const Season season = Season::now(call).before(ago);
    const Value best = shownBest(call, season.standing(call, prizePlaces), prizePlaces);
    Value winners = Value::list();
    for (const auto& [none, child] : best.members()) winners.add(withAward(call, child));
    if (winners.size()) months.add(map({{"month", season.month.inYear()}, {"rankList", winners}}));
  }
  return ok(months);
}

// ---- the season before ----

static Value ownLastResult(Call& call) {
  const Value own = Season::now(call).before().ownResult(call);
  // Null stays Null: withAward would read its missing rank as 0 and give it the first award.
  return own ? withAward(call, own) : own;
}
// Each pop-up comes once a season.
static bool isFirstTime(Call& call, const char* popUp) {
  // The key of the running month is stored, so the mark goes stale by itself when the next one
  // begins.
  const std::string season = Season::now(call).key();
  if (call.kept("seasonPopUp", popUp).text() == season) return false;
  call.keep("seasonPopUp", popUp, season);
  return true;
}

static Value lastResult(Call& call) {
  Value result = ownLastResult(call);
  // isFirstTime stays last in the chain, because it uses up the season's one showing: a request
  // without "popup" or a child without an award must not spend it.
  const bool show = call.truth("popup") && result["awardName"] && isFirstTime(call, "result");
  if (result["awardName"]) {
    result.add("expired", isTooLateToClaim(call, prizes(call)));
    result.add("keepsake", prizes(call)["keepsake"].truth());
  }
  return ok(map({{"show", show},
                 {"userRank", result},
                 {"season", Season::now(call).before().number(call)},
                 {"userId", call.user()}}));
}

static Value needsAddress(Call& call) {
  return ok(ownLastResult(call)["awardName"] && lacksAddress(call, prizes(call)) &&
            !isTooLateToClaim(call, prizes(call)));
}

static Value lastBest(Call& call) {
  constexpr int podium = 3;
  const Season season = Season::now(call).before();
  const Value best = shownBest(call, season.standing(call, podium), podium);
  // At least two children must have scored, and the asking one must have battled in that season;
  // whether it won a prize does not matter.
  const bool isNews = best.size() > 1 && call.kept("season", season.key());
  return ok(map({{"show", isNews && isFirstTime(call, "best")},
                 {"rankList", best},
                 {"season", season.number(call)},
                 {"userId", call.user()}}));
}

static const Endpoints seasons{
    {"qembo/monthseason/get-current-rank-info", current},
    {"qembo/monthseason/get-half-year-rank-list", halfYear},
    {"qembo/monthseason/get-user-pervious-rank-info", lastResult},
    {"qembo/monthseason/get-pervious-rank-info", lastBest},
    {"qembo/monthseason/check-need-fill-address", needsAddress},
};

}  // namespace app::service
