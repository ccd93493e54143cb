#include "app/core/SysManager.h"

#include "app/core/GlobalConfig.h"
#include "engine/screen.h"

namespace app {

bool SysManager::IsIOS() const {
  return platForm & iOS || (IsEditor() && GlobalConfig::Instance()->channel() == ChannelEnum::apple_mobile);
}
bool SysManager::IsWScreen() const {
  const Vec size = Screen::size();
  return size.y > 0 && size.x >= 2 * size.y;
}

}  // namespace app
