// The record of a game that stands alone. Such a game fills it, and derives what it has of its own.
#pragma once
#include "app/data/QEMBOStageScoreInfo.h"

namespace app {

struct IndieScoreInfo : QEMBOStageScoreInfo {
  bool showReport = false;  // the game is over; otherwise a level was finished, and the next one follows
  FIELDS(QEMBOStageScoreInfo, showReport)
};

}  // namespace app
