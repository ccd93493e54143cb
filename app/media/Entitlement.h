// Who may watch extra lessons whole.
#pragma once
#include "app/account/AuthManager.h"
#include "app/data/ConfigManager.h"
#include "app/net/ID.h"

namespace app {

inline const QEMBOAuthInfo& heldByUser() { return QB::Auth->GetAuthInfo(ID::usrId); }

// Where packages are not sold, nobody is kept from them.
inline bool hasAllExtraLessons() { return !QB::Config->IsSingleOrderShow() || heldByUser().isYearMember(); }

}  // namespace app
