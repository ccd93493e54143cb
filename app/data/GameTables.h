// Which ability each game trains and how its time counts. The app ships with these tables and takes newer ones from the
// server at each start.
#pragma once
#include <array>

#include "app/core/BaseJson.h"
#include "app/data/QEMBOStageScoreInfo.h"
#include "service/Course.h"

namespace app {

struct GameScoreTypeJson : Record {
  std::string id, level, ScoreType, content, scoreStrategy;
  FIELDS(Record, id, level, ScoreType, content, scoreStrategy)
};
struct ScoreTimeWeight : Record {
  std::string scoreStrategyId, range1, range2, range3, range4, weight1, weight2, weight3, weight4;
  FIELDS(Record, scoreStrategyId, range1, range2, range3, range4, weight1, weight2, weight3, weight4)
};
struct PrimaryGameDetailJson : Record {
  int gameIndex = 0;  // the grade
  std::string trainingObjective;
  double trainingObjectiveShowTime = 0, trainingObjectiveHideTime = 0;  // seconds of the game
  FIELDS(Record, gameIndex, trainingObjective, trainingObjectiveShowTime, trainingObjectiveHideTime)
};

class GameScoreTypeJsonMgr : public BaseJsonRemote<GameScoreTypeJsonMgr, GameScoreTypeJson> {
 public:
  void wake() override;
  void Init(Handler<> complete);  // start-up waits for it
  ScoreTypeEnum GetScoreType(int unit, int level) const;
  std::string GetContentByUnitType(int unit, ScoreTypeEnum scoreType) const;  // empty when there is none, as below
  std::string GetContentByUnitLvl(int unit, int lvl) const;
  int GetScoreStrategy(int unit, int level) const;
  // Units in the table.
  int GetUnitLength() const { return int(jsonList.size() + levelsOfAUnit - 1) / levelsOfAUnit; }

 private:
  const GameScoreTypeJson* Row(int grade) const;
};

class ScoreTimeWeightJsonMgr : public BaseJsonRemote<ScoreTimeWeightJsonMgr, ScoreTimeWeight> {
 public:
  void wake() override;
  void start() override;
  std::array<int, 4> GetRanges(int id) const;  // limits in seconds, and what each earns
  std::array<float, 4> GetWeights(int id) const;
};

class PrimaryGameDetailJsonMgr : public BaseJsonRemote<PrimaryGameDetailJsonMgr, PrimaryGameDetailJson> {
 public:
  void wake() override;
  void start() override;
  const PrimaryGameDetailJson* GetGameDetail(int unit, int level) const {
    return GetGameDetail((unit - 1) * levelsOfAUnit + level);
  }
  const PrimaryGameDetailJson* GetGameDetail(int gameIndex) const;  // null when there is none
  std::string GetTrainGoal(int unit, int level) const;
};

}  // namespace app
