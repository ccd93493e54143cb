// Records that several rooms hand to scripts.
#pragma once
#include "app/content/ExtraLessons.h"
#include "app/core/DateTime.h"
#include "app/data/ConfigManager.h"
#include "app/data/QEMBOStageScoreInfo.h"
#include "app/script/Crossing.h"

namespace app {

// A DateTime is listed with one field, its seconds, and with nothing of a calendar date. The lists
// here name fields one by one, so a field newly added to one of these types is not in its list
// until named.
SCRIPT_RECORD(DateTime, seconds)
SCRIPT_RECORD(QEMBOUnitScoreInfo, unit, totalTime, avgTime, correctCount, errorCount, correctPercent, totalScore,
              avgScore, levels, abilityScore)
SCRIPT_RECORD(QEMBOExtraLessonDetail, name, image, code, contentUrl, freeType, freeCount, freeDuration, offline)
SCRIPT_RECORD(QEMBOExtraPkgItem, subType, name, image, pkgCode, description, reviewImages, isFree, tags, flagType,
              liveTime, liveDuration, abilities, reason, perceptual, acharacter, feeling, habit, move)

}  // namespace app
