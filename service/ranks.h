// What ranks, seasons and the stand-alone games share.
#pragma once
#include "service/Call.h"

namespace app::service {

// A standing is a list of {userId, brainScore, rank}, the best first. These add what others may see of a child.
Value shownChild(Call& call, Value row);
Value shownBest(Call& call, const Value& standing, int count);
Value shownSelf(Call& call, const Value& standing);  // rank 0 when the asking child is not in it

// Of the prizes in a season's table. "keepsake" says that the app shows them; others are sent, and have to be claimed
// by giving an address within the first "claimDays" of the next month.
bool lacksAddress(Call& call, const Value& season);
bool isTooLateToClaim(Call& call, const Value& season);

Value liked(Call& call);  // the ids of those whom the asking child has liked today

}  // namespace app::service
