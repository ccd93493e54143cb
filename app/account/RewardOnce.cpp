/*
 * Pays a reward if its mark can be read and is still empty.
 */
#include "app/account/RewardOnce.h"

#include "app/account/AccountManager.h"
#include "app/net/ID.h"
#include "app/net/UserCache.h"

namespace app {

void RewardOnce::Give(Handler<bool> complete) const {
  // The handler works on copies, and gives nothing if another user has signed in meanwhile. The
  // mark must not be empty, or the reward would count as not given.
  UserCache::ReadQuietly(key, [reward = *this, userId = ID::usrId, complete](bool isRead, const std::string& mark) {
    if (!isRead || !mark.empty() || userId != ID::usrId) return complete(false);
    QB::Account->AddUserCoinOrIntegral(userId, reward.strategy, reward.description, complete);
    UserCache::Write(reward.key, reward.mark, reward.lasts);
  });
}

}  // namespace app
