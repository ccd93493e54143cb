/*
 * Answers from the platform flags, the app's settings, the system's network entries and the screen
 * size.
 */
#include "app/core/SysManager.h"

#include "app/core/AppConfig.h"
#include "app/core/GlobalConfig.h"
#include "engine/files.h"
#include "engine/screen.h"

namespace app {

bool SysManager::IsIOS() const { return platForm & iOS || (IsEditor() && isChannel(ChannelEnum::apple_mobile)); }
std::string SysManager::GetPlatform() const { return AppConfig::platform(); }
std::string SysManager::MacId() {
  const std::string cards = "/sys/class/net/";
  for (const std::string& card : Files::list(cards)) {
    std::string address;
    Files::read(cards + card + "/address", address);
    // Colons and the line end must go before the test for zeros, or "00:00:00:00:00:00" would pass
    // as an address.
    std::erase_if(address, [](char c) { return !isxdigit(uint8_t(c)); });
    if (address.find_first_not_of('0') != address.npos) return address;  // the machine itself has zeros
  }
  return {};
}
bool SysManager::IsWScreen() const {
  const Vec size = Screen::size();
  // Without the first test, a size of 0 by 0 would count as wide.
  return size.y > 0 && size.x >= 2 * size.y;
}

}  // namespace app
