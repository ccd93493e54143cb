// What battles tell the seasons.
#pragma once
#include "service/Call.h"

namespace app::service {

void scoreInSeason(Call& call, int brainScore);  // the asking child takes part in this month's, with that value

}  // namespace app::service
