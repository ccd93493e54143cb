// How a unit and its levels look in lists, cards and on the day's task: GetUnitDetail(3).title
#pragma once
#include <optional>

#include "app/data/GradeTool.h"
#include "app/data/QEMBOStageScoreInfo.h"

namespace app {

struct QEMBOStageDetail {  // a level's card
  int grade = 0, stage = 0;
  ScoreTypeEnum scoreType = {};
  std::string name, bgABName;  // the bundle of its picture
  bool isMask = false;         // covered: its turn comes after the levels before it
  bool isLock = false;         // its unit cannot be entered yet
  bool isFree = false;         // belongs to the free trial
  std::optional<QEMBOStageScoreInfo> scoreInfo;
  int unit() const { return GradeTool::ToUnitByGrade(grade); }
};

struct QEMBOUnitDetail {
  int unit = 0;
  std::string title, bgABName, introduce, introduceVoiceABName;
  std::vector<std::string> abilityDescs;
  std::vector<QEMBOStageDetail> stages;  // level 1 first
  QEMBOUnitScoreInfo unitScoreInfo;
  std::vector<std::string> prizeList;  // ids
};

QEMBOUnitDetail GetUnitDetail(int unit);
QEMBOStageDetail GetStageDetail(int unit, int stage);  // an empty card when there is no such level
std::string getUnitTargets(int unit);                  // what a child learns there, in numbered lines, for parents

}  // namespace app
