/*
 * Counts the matches finished today and pays a reward at the fifth. Learn reads the reward and the
 * count from the user's cache and keeps them with the key of their day. CountMatch adds to them
 * directly while that key is today's, and otherwise learns first and counts in the callback.
 */
#include "app/pk/PkToday.h"

#include "app/account/AccountManager.h"
#include "app/account/IntegralData.h"
#include "app/core/AppPart.h"
#include "app/data/Numbers.h"
#include "app/net/ID.h"
#include "app/net/UserCache.h"
#include "app/pk/PKManager.h"

namespace app {

APP_PART(PkToday)

void PkToday::Learn(Handler<> known) {
  const PKDataCache& keys = *PKDataCache::Instance();
  const std::string count = keys.GetPK5Key(), reward = keys.GetPK5RewardKey();
  const Ref<PkToday> self = this;
  UserCache::ReadQuietly(reward, [=](bool hasReward, const std::string& points) {
    UserCache::ReadQuietly(count, [=, wasRewarded = numberOr(points, 0) > 0](bool hasCount, const std::string& played) {
      // Both reads must succeed, or a failed one would pass for no matches and overwrite the real
      // count.
      if (!self || !hasReward || !hasCount) return;
      self->day = count;
      self->matches = numberOr(played, 0);
      self->isRewarded = wasRewarded;
      known();
    });
  });
}

void PkToday::CountMatch() {
  if (day == PKDataCache::Instance()->GetPK5Key()) Count();
  else Learn({this, &PkToday::Count});
}

void PkToday::Count() {
  constexpr int matchesNeeded = 5, points = 3;
  if (isRewarded) return;
  UserCache::Write(day, std::to_string(++matches), UserCache::oneDay);
  if (matches < matchesNeeded) return;
  // Set before the requests go out, so a further match returns at the top and cannot earn twice.
  isRewarded = hasNews = true;
  QB::Account->AddUserCoinOrIntegral(ID::usrId, IntegralData::INTEGRAL_PK5, "今日对战达到5次", {});
  UserCache::Write(PKDataCache::Instance()->GetPK5RewardKey(), std::to_string(points), UserCache::oneDay);
}

}  // namespace app
