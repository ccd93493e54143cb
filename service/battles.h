// What other endpoints share with battles.
#pragma once
#include "service/Call.h"

namespace app::service {

// A request may bring the brain value that follows from it. Both are kept in one step, or neither.
void keepBrainScore(Call& call);

}  // namespace app::service
