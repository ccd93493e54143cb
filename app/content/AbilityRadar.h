// Fills the kit's radar with what a child can do.
#pragma once
#include "app/data/QEMBOStageScoreInfo.h"
#include "engine/node.h"

namespace app {
void showAbilities(Node& radar, const QEMBOUnitScoreInfo& scores);
}
