// On their own channels the members of a voice platform are members of the app, too.
#pragma once
#include "app/account/AuthManager.h"

namespace app {

struct PlatformVip {
  bool isAnswered = true;                  // false: the platform could not be asked
  QEMBOVipType type = QEMBOVipType::None;  // None: no member there, or this channel has no such platform
  DateTime until;                          // where the platform tells it
  bool isChildVip = false;

  static void Ask(const std::string& userId, Handler<const PlatformVip&> complete);  // always calls back
};

}  // namespace app
