// How well the child has played: the scores of the levels, and the stars, sums and averages that follow from them.
#pragma once
#include <map>

#include "app/content/PlayCounts.h"
#include "app/core/GameEntry.h"
#include "app/data/Info.h"

namespace app {

struct GameUnitPlayLogInfo {
  std::string logType = "game", gameCode, unitCode, entryGameTime, extra;
  int duration = 0, level = 0;
  bool pass = false;
  double score = 0;
};

class StageScores : public VexoManager {
 public:
  using Done = Handler<bool>;

  // ---- a level was played ----
  // The score goes through the Outbox. `complete` learns whether it has arrived now.
  void UpdateStageScore(const std::string& userId, const QEMBOStageScoreInfo& scoreInfo, Done complete);
  void UpdateFreeStageScore(const std::string& userId, const QEMBOStageScoreInfo& scoreInfo, Done complete);
  static inline Handler<const QEMBOStageScoreInfo&> ScoreUpdated;  // of the course, not of the free trial
  void RecordUnitGamePlayInfo(const GameUnitPlayLogInfo& playInfo, Done complete = {});

  // ---- scores; null or all zero when there is none ----
  void GetAllStageScore(const std::string& userId, Handler<const std::vector<QEMBOStageScoreInfo>&> complete);
  const QEMBOStageScoreInfo* GetSystemStageScore(int unit, int level) const;  // the best, also of the trial
  const QEMBOStageScoreInfo* GetFreeStageScore(int unit, int level) const;
  QEMBOUnitScoreInfo GetUnitScore(int unit) const;  // as the last report told it
  QEMBOUnitScoreInfo GetSystemUnitScore(int unit) const;
  QEMBOUnitScoreInfo GetFreeUnitScore(int unit) const;
  QEMBOUnitScoreInfo GetUnitLatestScore(int unit) const;  // as far as this device knows, also without the network
  void GetUnitLatestScore(const std::string& userId, int unit,
                          Handler<const QEMBOUnitScoreInfo&> complete);         // asks anew
  void UpdateUnitMaxScore(const std::string& userId, int unit, Done complete);  // so, the best
  QEMBOUnitScoreInfo GetAllUnitAvgScore() const;                                // of the finished units
  int GetAllStars() const;
  int GetUnitStars(int unit) const;                 // levels played, 0 to 5
  int GetGameStars(const std::string& code) const;  // the score level, 0 to 5, of a game code

  // ---- counted today ----
  void GetTodaySScoreCount(Handler<int> complete);                      // results of level S
  void UpdateTodaySScoreCount(int offsetValue, Handler<int> complete);  // it stops at 10
  void GetTodayReviewUnitTimes(const std::string& userId, Handler<int> complete);
  void UpdateTodayReviewUnitTimes(const std::string& userId, int times, Done complete);

 protected:
  using Scores = std::map<int, QEMBOStageScoreInfo>;  // by grade

  template <class F> auto Here(F then) {  // silent once this object is gone
    return [self = Ref<StageScores>(this), then](const auto& reply) {
      if (self) then(reply);
    };
  }
  void BeginWithKeptScores(const std::string& userId);
  void TakeTrialScores(const std::vector<struct TrialUnitScore>& rows);
  static std::string LevelKey(int unit, int level) { return std::to_string(unit) + "-" + std::to_string(level); }
  const Scores& TrialScores() const { return m_freeStageScoreDic; }
  int BestBefore(int unit) const;  // its total before the server was asked for the best again
  static QEMBOUnitScoreInfo AverageOf(const std::vector<QEMBOUnitScoreInfo>& units);

  PlayCounts levelPlays{"key_StagePlayCount"};

 private:
  void TakeStageScores(const std::vector<struct UF_GetAllSatageInfoResponseData>& rows);
  void RaiseStageScore(const QEMBOStageScoreInfo& score);
  const QEMBOStageScoreInfo* LatestScore(int unit, int level) const;
  void RaiseFree(const QEMBOStageScoreInfo& score);

  std::vector<QEMBOStageScoreInfo> m_stageScoreInfos;
  Scores m_stageScoreDic, m_systemStageScoreDic, m_latestStageScoreDic, m_freeStageScoreDic;
  std::pair<int, int> bestBefore;  // unit and total score
};

}  // namespace app
