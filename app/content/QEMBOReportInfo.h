// What a unit's report says: the five abilities, the best and the weakest of them, and the texts that go with these.
#pragma once
#include "app/data/QEMBOStageScoreInfo.h"

namespace app {

struct QEMBOReportInfo : Record {
  std::string userId;
  ScoreTypeEnum goodEnum = {};
  std::string goodSound;
  int goodAdvice = 0, goodPercent = 0, goodScore = 0;
  ScoreTypeEnum poorEnum = {};
  std::string poorSound, poorAdvice;  // three numbers joined by "@"
  int poorPercent = 0, poorScore = 0;
  std::string soundConclusion;
  int characterInfo = 0, star = 0, totalScore = 0, unit = 0;
  int Logic = 0, Memory = 0, Observe = 0, Judge = 0, Math = 0;
  std::string soundServerUrl;
  int accuracy = 0, usedTime = 0;         // percent, seconds
  std::string poorInfos, recommendInfos;  // keys of resources joined by "@": "Math_0@Math_3"
  FIELDS(Record, userId, goodEnum, goodSound, goodAdvice, goodPercent, goodScore, poorEnum, poorSound, poorAdvice,
         poorPercent, poorScore, soundConclusion, characterInfo, star, totalScore, unit, Logic, Memory, Observe, Judge,
         Math, soundServerUrl, accuracy, usedTime, poorInfos, recommendInfos)
};

struct QEMBOReportResDetail {  // something to read or play that helps an ability
  std::string name, url;
  int id = 0;
  ScoreTypeEnum typeEnum = {};
};

}  // namespace app
