// What the game shell asks of the rooms that keep scores, members, coins and prizes. They set it when the program
// starts. What nobody has set answers as for a child who has just begun, and keeps nothing; every callback comes in any
// case.
#pragma once
#include <string>
#include <utility>

#include "app/data/QEMBOStageScoreInfo.h"
#include "app/ui/Args.h"
#include "app/ui/UIPanelType.h"
#include "engine/handler.h"

namespace app {

struct GameRooms {
  // The child
  static inline std::string (*userId)() = [] { return std::string(); };
  static inline bool (*isMember)() = [] { return false; };
  static inline int (*grade)() = [] { return 0; };  // reached in the course

  // The score of a level
  static inline int (*calculateScore)(float rate, int seconds, int unit, int level) = [](float rate, int, int, int) {
    return int(rate * 100);
  };
  static inline Handler<const QEMBOStageScoreInfo&, bool /*isFree*/, Handler<bool /*the server has it*/>> postScore =
      [](const QEMBOStageScoreInfo&, bool, Handler<bool> done) { done(false); };
  static inline Handler<int /*grade*/> raiseGrade;
  static inline Handler<int /*unit*/, bool /*isFree*/> unlockToday;
  static inline Handler<int /*unit*/, int /*level*/, int /*seconds*/, bool /*isPass*/, std::string /*began*/> layerOver;

  // The result
  static inline int (*totalStars)() = [] { return 0; };
  static inline int (*unitAverage)(int unit) = [](int) { return 0; };
  static inline Handler<int /*coins*/, std::string /*reason*/> addCoins;
  static inline Handler<> countTopScore;           // one more S today
  static inline Handler<int /*prize*/> showPrize;  // as a panel over the result, which goes on when that closes
  static inline Handler<Handler<>> countReview = [](Handler<> done) { done(); };  // one more unit played again today
  static inline Handler<int /*unit*/, bool /*isFree*/> unitOver;                  // perhaps it was today's task
  static inline Handler<int /*unit*/, bool /*isFree*/, Handler<const QEMBOUnitScoreInfo&>> unitScores =
      [](int, bool, Handler<const QEMBOUnitScoreInfo&> done) { done({}); };

  // The course
  static inline int (*maxOpenUnit)() = [] { return 42; };
  static inline int (*challengeUnit)() = [] { return 1; };
  static inline Handler<int /*unit*/> setChallengeUnit;
  static inline bool (*isDayTaskComplete)() = [] { return false; };
  static inline int (*freeScore)(int unit, int level) = [](int, int) { return 0; };  // of the free trial
  static inline Handler<int /*unit*/, bool /*isFree*/> taskBegins;                   // perhaps it is today's task
  // What follows the last words of a unit: the report, or an offer.
  static inline std::pair<UIPanelType, Args> (*afterUnit)(int unit, bool isFree, bool onlyScore) = [](int, bool, bool) {
    return std::pair(UIPanelType::MapPrimary, Args());
  };

  // The app was opened for one thing and leaves to where the child came from.
  enum Entrance { None, Unit, Game };
  static inline Entrance (*entrance)() = [] { return None; };
  static inline int (*entranceUnit)() = [] { return 1; };
  static inline Handler<> exitEntrance;
};

}  // namespace app
