// What start-up must know of the device before anything has been sent.
#pragma once

namespace app {

struct HostDevice {
  static inline bool isIOS = false;  // a desktop stands in for Android, unless it is started with --ios
  static bool HasNetworkCard();      // one that is connected, and leads beyond this device
  static inline bool (*isOnline)() = HasNetworkCard;
};

}  // namespace app
