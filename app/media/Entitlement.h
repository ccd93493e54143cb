// Who may watch extra lessons whole.
#pragma once
#include "app/account/AuthManager.h"
#include "app/data/ConfigManager.h"
#include "app/net/ID.h"

namespace app {

// Where packages are not sold, nobody is kept from them.
inline bool hasAllExtraLessons() { return !QB::Config->IsSingleOrderShow() || membership().isYearMember(); }

}  // namespace app
