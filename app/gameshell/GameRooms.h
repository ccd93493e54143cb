// What the game shell asks of the rooms that keep scores, members, coins and prizes. They set it when the program
// starts. What nobody has set answers as for a child who has just begun, and keeps nothing; every callback comes in any
// case.
#pragma once
#include <string>
#include <vector>

#include "app/data/QEMBOStageScoreInfo.h"
#include "engine/handler.h"

namespace app {

struct GameRooms {
  // The child
  static inline std::string (*userId)() = [] { return std::string(); };
  static inline bool (*isMember)() = [] { return false; };
  static inline bool (*gameRemind)() = [] { return false; };     // the parent wants hints while the child thinks
  static inline bool (*playsFromUnit)() = [] { return false; };  // unit after unit, as the course leads
  static inline Handler<bool> setPlaysFromUnit;

  // The level
  static inline int (*calculateScore)(float rate, int seconds, int unit, int level) = [](float rate, int, int, int) {
    return int(rate * 100);
  };
  static inline ScoreTypeEnum (*scoreType)(int unit, int level) = [](int, int) { return ScoreTypeEnum::Judge; };
  static inline std::string (*abilityText)(int unit, ScoreTypeEnum) = [](int, ScoreTypeEnum) { return std::string(); };
  static inline std::vector<std::string> (*preloadSounds)(int grade) = [](int) { return std::vector<std::string>(); };

  // The score. It is kept on the device first; `done` tells whether the server has it, too.
  static inline Handler<const QEMBOStageScoreInfo&> keepScore;
  static inline Handler<const QEMBOStageScoreInfo&, bool /*isFree*/, Handler<bool>> postScore =
      [](const QEMBOStageScoreInfo&, bool, Handler<bool> done) { done(true); };
  static inline Handler<int /*grade*/> raiseGrade;
  static inline Handler<int /*unit*/, bool /*isFree*/> unlockToday;
  static inline Handler<int /*unit*/, int /*level*/, int /*seconds*/, bool /*isPass*/, std::string /*began*/> layerOver;

  // The result
  static inline int (*totalStars)() = [] { return 0; };
  static inline int (*unitAverage)(int unit) = [](int) { return 0; };
  static inline Handler<int /*coins*/, std::string /*reason*/> addCoins;
  static inline Handler<> countTopScore;  // one more S today
  // A prize that is due and that the child does not have yet; -1: none.
  static inline int (*levelPrize)(int grade) = [](int) { return -1; };
  static inline int (*unitGift)(int unit) = [](int) { return -1; };
  static inline Handler<int /*prize*/> showPrize;  // as a panel over the result, which goes on when that closes
  static inline Handler<Handler<>> countReview = [](Handler<> done) { done(); };  // one more unit played again today
  static inline Handler<int /*unit*/, bool /*isFree*/> unitOver;                  // perhaps it was today's task
  static inline Handler<int /*unit*/, bool /*isFree*/, Handler<const std::vector<int>&>> unitScores =  // by ability
      [](int, bool, Handler<const std::vector<int>&> done) { done(std::vector<int>(5)); };

  // The course
  static inline int (*maxOpenUnit)() = [] { return 42; };
  static inline int (*levelToResume)(int unit, bool isFree) = [](int, bool) { return 1; };
  static inline int (*challengeUnit)() = [] { return 1; };
  static inline Handler<int /*unit*/, bool /*isFree*/> taskBegins;
  static inline Handler<int /*unit*/, bool /*isFree*/, bool /*onlyScore*/> openUnitEnd;  // the report, or an offer

  // The app was opened for one thing and leaves to where the child came from.
  enum Entrance { None, Unit, Game };
  static inline Entrance (*entrance)() = [] { return None; };
  static inline int (*entranceUnit)() = [] { return 1; };
  static inline Handler<> exitEntrance;
};

}  // namespace app
