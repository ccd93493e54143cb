// What other endpoints share with battles.
#pragma once
#include "service/Call.h"

namespace app::service {

// A request may bring the brain value that follows from it. Both are kept in one step, or neither. Returns the whole
// reply, which names the value that was kept: by that the app knows a service which does not understand it.
Value keepBrainScore(Call& call);

}  // namespace app::service
