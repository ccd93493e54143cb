// The record of a game that stands alone. Unit and stage name its kind, and one table (IndieScoreKinds.cpp) tells for
// each kind which of the fields below it has, how it is ranked, merged into the child's history, and put into words.
#pragma once
#include <memory>

#include "app/core/DateTime.h"
#include "app/data/QEMBOStageScoreInfo.h"
#include "app/net/records/Envelopes.h"

namespace app {

enum class IndieRankScoreType { Total, Month, Activity };

struct IndieScoreField {
  std::string des, content;  // label and value
  bool operator==(const IndieScoreField&) const = default;
};
struct IndieReportInfo {
  std::vector<IndieScoreField> scoreFields;
  std::string bestDes;
};

struct IndieScoreInfo : QEMBOStageScoreInfo {
  using Shared = std::shared_ptr<IndieScoreInfo>;
  static constexpr int notRanked = -1;

  int ranking = 0, activityRanking = 0, monthRanking = 0;
  bool showReport = true;     // the game is over; otherwise a level was finished, and the next one follows
  bool onRankList = true;     // it may enter the lists
  bool isUpdateScore = true;  // the host sends it to the service
  int resultLevel = 0;        // 0: poor, 1: good
  FIELDS(QEMBOStageScoreInfo, ranking, activityRanking, monthRanking, showReport, onRankList, isUpdateScore,
         resultLevel)

  // What only some kinds have
  int totalScore = 0, passLevel = 0, unlockLevel = 0, challageLevel = 0, challangeLevel = 0, levelStar = 0;
  int difficult = 0, target = 0, stepSum = 0, recordsTotalScore = 0, rightRate = 0, timeSum = 0;
  int floor = 0, gameScore = 0, distance = 0;
  float accuracy = 0;  // 1: all were right

  // The child's history in the three lists. These have no history themselves.
  Shared totalScoreInfo, monthScoreInfo, activityScoreInfo;

  static Shared Create(int unit, int stage);      // with the defaults of its kind; null: there is no such kind
  static Shared Parse(const std::string& extra);  // null: it is no record
  std::string Extra() const;                      // the JSON text in which it travels

  int64_t CompositeScore(DateTime serverTime) const;  // by which the lists are ordered
  RequestText GradeCode() const;                      // null: its kind has no grades
  bool IsNotOnList() const;
  bool HasWonAnything() const;  // nought is nothing to be praised

  bool IsComsumGame() const;  // its results add up: the history is sent instead of the record
  Shared GetScoreInfo(IndieRankScoreType type) const;
  Shared CurrentRecord() const;  // of a history: that of the activity, else of the month, else of all time
  void SetHistoricalScore(Shared total, Shared month, Shared activity);
  void SetHistoricalScore(const Shared& historicalScore);
  void RecalculateScore();  // merges the record into its history, in place
  bool IsSameKind(const Shared& other) const { return other && other->unit == unit && other->stage == stage; }
  Shared Alone() const;  // a copy without history

  IndieReportInfo GetReportScoreFields(const Shared& bestInfo) const;
  std::vector<IndieScoreField> GetRankScoreFields() const;
  static std::string GetRankingDes(int rank);
  static std::string GetTimeDes(int time);
  static std::string GetBirdName(int level);  // of the flight, T603L3
};

// Adds the sums of `b` into `a`, for the kinds that count them up. Either may be null.
IndieScoreInfo::Shared operator+(IndieScoreInfo::Shared a, const IndieScoreInfo::Shared& b);

}  // namespace app
