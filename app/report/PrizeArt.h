// The picture of a medal, achievement or gift, wherever one is shown.
#pragma once
#include "engine/node.h"

namespace app {

// As large as the holder, in place of the prize that it showed before. What the child does not own yet is a pale
// shape. False: there is no such prize.
bool showPrize(eng::Node& holder, int id, bool isOwned = true);

}  // namespace app
