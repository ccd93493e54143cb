/*
 * Looks through the system's network interfaces for one that is connected beyond this device,
 * without sending anything.
 */
#include "app/core/HostDevice.h"

#include <ifaddrs.h>
#include <net/if.h>

namespace app {

// An entry's address may be null or of another family, so both are checked before the flags count.
static bool leadsOut(const ifaddrs& card) {
  const bool hasAddress =
      card.ifa_addr && (card.ifa_addr->sa_family == AF_INET || card.ifa_addr->sa_family == AF_INET6);
  return hasAddress && (card.ifa_flags & IFF_RUNNING) && !(card.ifa_flags & IFF_LOOPBACK);
}

bool HostDevice::HasNetworkCard() {
  ifaddrs* all = nullptr;
  if (getifaddrs(&all) != 0) return true;  // a system that will not tell keeps nobody out
  bool found = false;
  for (const ifaddrs* card = all; card; card = card->ifa_next) found |= leadsOut(*card);
  // getifaddrs allocates the list, so it is freed once the last entry has been read.
  freeifaddrs(all);
  return found;
}

}  // namespace app
