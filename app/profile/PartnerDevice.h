// Speakers and displays of other makers: they bring their own privacy pages, and have no album.
#pragma once
#include "app/core/GlobalConfig.h"

namespace app {

inline bool isPartnerDevice() {
  using enum ChannelEnum;
  const ChannelEnum channel = GlobalConfig::Instance()->channel();
  return channel == zuvire_mobile || channel == hangyan_mobile || channel == xiaoai_mobile ||
         channel == aligenie_mobile || channel == duvuzadi_mobile;
}

}  // namespace app
