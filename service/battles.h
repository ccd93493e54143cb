// What other endpoints share with battles.
#pragma once
#include "service/Call.h"

namespace app::service {

// A request may bring the brain value that follows from it. Both are kept in one step, or neither. Returns the reply.
Value keepBrainScore(Call& call);

// "1-1-1,1-1-2": what the child has played, for in a battle nobody explains a game, and the first two units.
std::string questionsFor(Call& call);

}  // namespace app::service
