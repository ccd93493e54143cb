// The platform that sells the app on its devices wants to know what is used, and by what kind of member.
#pragma once
#include "app/account/AuthManager.h"
#include "app/account/PlatformCallBack.h"
#include "app/core/GlobalConfig.h"

namespace app {

inline void logUsage(const std::string& resourceId, const std::string& resourceType) {
  if (!isChannel(ChannelEnum::zuvire_mobile)) return;
  PlatformCallBack::ZuvireLog("usage", resourceId, resourceType, membership().GetUnlockType(),
                              membership().GetUserVipType());
}

}  // namespace app
