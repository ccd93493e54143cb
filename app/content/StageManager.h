// The course: which units and levels the child may play today, and how well it has played them.
//
// A member learns unit after unit, as many new ones a day as the parents allow. Anybody else tries the free units of
// his age group. Levels may also be given away for some plays. Whatever a child has played can be played again.
#pragma once
#include <limits>
#include <map>
#include <set>

#include "app/content/QEMBOReportInfo.h"
#include "app/content/UnitDetails.h"
#include "app/core/GameEntry.h"
#include "app/data/Info.h"
#include "app/net/records/Reports.h"

namespace app {

struct GameUnitPlayLogInfo {
  std::string logType = "game", gameCode, unitCode, entryGameTime, extra;
  int duration = 0, level = 0;
  bool pass = false;
  double score = 0;
};

class StageManager : public VexoManager {
 public:
  using Done = Handler<bool>;
  using Text = std::string;
  static constexpr int MAX_UNIT = 42, unlimited = std::numeric_limits<int>::max();

  // ---- loading; the login does both ----
  void Initialize(const Text& userId, Done complete);  // the rules of today; always true
  void GetAllStageScore(const Text& userId, Handler<const std::vector<QEMBOStageScoreInfo>&> complete);
  void GetAllFreeStageScore(const Text& userId, Handler<const std::vector<QEMBOStageScoreInfo>&> complete);

  // ---- a level was played ----
  // The score goes through the Outbox. `complete` learns whether it has arrived now.
  void UpdateStageScore(const Text& userId, const QEMBOStageScoreInfo& scoreInfo, Done complete);
  void UpdateFreeStageScore(const Text& userId, const QEMBOStageScoreInfo& scoreInfo, Done complete);
  static inline Handler<const QEMBOStageScoreInfo&> ScoreUpdated;  // of the course, not of the free trial
  void RecordUnitGamePlayInfo(const GameUnitPlayLogInfo& playInfo, Done complete = {});

  // ---- scores; null or all zero when there is none ----
  const QEMBOStageScoreInfo* GetSystemStageScore(int unit, int level) const;  // the best, also of the trial
  const QEMBOStageScoreInfo* GetFreeStageScore(int unit, int level) const;
  QEMBOUnitScoreInfo GetUnitScore(int unit) const;  // as the last report told it
  QEMBOUnitScoreInfo GetSystemUnitScore(int unit) const;
  QEMBOUnitScoreInfo GetFreeUnitScore(int unit) const;
  QEMBOUnitScoreInfo GetUnitLatestScore(int unit) const;
  void GetUnitLatestScore(const Text& userId, int unit, Handler<const QEMBOUnitScoreInfo&> complete);  // asks anew
  void UpdateUnitMaxScore(const Text& userId, int unit, Done complete);                                // so, the best
  QEMBOUnitScoreInfo GetAllUnitAvgScore() const;      // of the finished units
  QEMBOUnitScoreInfo GetAllFreeUnitAvgScore() const;  // of those of the free trial
  int GetAllStars() const;
  int GetUnitStars(int unit) const;          // levels played, 0 to 5
  int GetGameStars(const Text& code) const;  // the score level, 0 to 5, of a game code
  static int GetConfigStars(int unit);       // needed to open the unit; 0: none
  bool NeedsStars(int unit) const;           // it opens a new age step, and the child has too few for that

  // ---- what is open ----
  bool UnitIsOpen(int unit) const;  // it is offered at all
  int MaxOpenUnit() const;
  bool UnitIsFree(const Text& userId, int unit) const;
  bool StageIsFree(const Text& userId, int unit, int stage) const;
  bool UnitAndStageIsFree(const Text& userId, int unit) const;  // the unit, or one of its levels
  int GetUnitConfigFreeCount(int unit) const;    // plays that anybody has for free; `unlimited` when there is no end
  int GetStageConfigFreeCount(int grade) const;  // the same for a level
  void UpdateUnitPlayCount(const Text& userId, int unit, int offset);
  std::vector<QEMBOUnitDetail> GetSystemUnitList(const Text& userId) const;  // the first 36 units
  void GetFreeUnitList(const Text& userId, QEMBOAgeGroup ageGroup,
                       Handler<const std::vector<QEMBOUnitDetail>&> complete);  // empty when it could not be had
  bool IsFinishAllUnit() const;
  bool IsFinishAllFreeUnit() const;

  // ---- today ----
  int GetCurrentTaskUnit() const;  // of a member
  void GetCurrentTaskUnitFree(const Text& userId, QEMBOAgeGroup ageGroup,
                              Handler<int /*unit*/, bool /*all are finished*/> complete);
  bool IsDayTaskComplete(const Text& userId) const;
  void SetDayTaskStart(const Text& userId);
  void SetDayTaskFinish(const Text& userId);
  void UpdateUnLockToday(const Text& userId, int unit);  // its last level was finished
  void UpdateUnLockTodayFree(const Text& userId, int unit);
  int GetUnLockUnitToday(const Text& userId) const;
  int GetUnLockUnitTodayFree(const Text& userId) const;
  int GetCurrentFreeUnit() const;                                       // finished last
  void GetTodaySScoreCount(Handler<int> complete);                      // results of level S
  void UpdateTodaySScoreCount(int offsetValue, Handler<int> complete);  // it stops at 10
  void GetTodayReviewUnitTimes(const Text& userId, Handler<int> complete);
  void UpdateTodayReviewUnitTimes(const Text& userId, int times, Done complete);

  // ---- reports ----
  void GetReportDetails(int unit, bool isUnitEnd, bool isFree, Handler<const QEMBOReportInfo&> complete);
  const QEMBOReportInfo& GetDayReportInfo() const { return dayReportInfo; }
  const QEMBOReportResDetail* GetReportPoorDetail(const Text& key) const;  // null: none
  const QEMBOReportResDetail* GetReportRecommendDetail(const Text& key) const;
  void GetReportJson(Handler<const std::vector<ReportJsons>&> complete);
  void GetReportAdviceJson(Handler<const std::vector<ReportAdviceJson>&> complete);
  void GetReportScoreLevelJson(Handler<const std::vector<ReportScoreLevelJson>&> complete);

  void wake() override;

 private:
  using Scores = std::map<int, QEMBOStageScoreInfo>;  // by grade
  using Resources = std::map<Text, QEMBOReportResDetail>;
  using Plays = std::map<Text, int>;
  static constexpr const char *unitPlays = "key_UnitPlayCount", *stagePlays = "key_StagePlayCount";

  static Text StageKey(int unit, int stage) { return std::to_string(unit) + "-" + std::to_string(stage); }
  void SetStageScore(const QEMBOStageScoreInfo& score);
  template <class F> auto Here(F then) {  // silent once this object is gone
    return [self = Ref<StageManager>(this), then](const auto& reply) {
      if (self) then(reply);
    };
  }
  void LoadUnLockUnitToday(const Text& userId, Handler<> complete);
  void LoadUnitConfig(const Text& userId, Handler<> complete);
  void LoadStageConfig(const Text& userId, Handler<> complete);
  void LoadReportTexts();
  void LoadReportColumn(const Text& userId, const char* column, Resources& to);
  void SetUnLockUnitToday(const Text& userId, int unit);
  void RaiseFree(const QEMBOStageScoreInfo& score);
  void BeginWithKeptScores(const Text& userId);
  void TakeTrialScores(const std::vector<struct TrialUnitScore>& rows);
  Plays& PlaysOf(const char* table, const Text& userId) const;
  void CountPlay(const char* table, const Text& userId, const Text& key, int offset) const;
  static Text TodayOf(const Text& userId);
  int CountToday(const Text& userId, bool isFree) const;
  QEMBOUnitDetail FreeUnit(int unit, int played, bool isNext) const;

  std::vector<QEMBOStageScoreInfo> m_stageScoreInfos, m_freeStageScoreInfos;
  Scores m_stageScoreDic, m_systemStageScoreDic, m_latestStageScoreDic, m_freeStageScoreDic;
  std::pair<int, int> bestBefore;  // unit and total score before the server was asked for the best again

  std::map<int, int> m_unitConfigDic, m_stageConfigDic;  // free plays by unit, by grade; a unit that is missing is shut
  int m_maxOpenUnit = 0;
  mutable std::map<Text, Plays> m_playCounts;         // by table and user
  std::map<Text, std::set<Text>> m_dayUnLockUnitDic;  // by user and date: units, those of the free trial + 1000
  std::vector<QEMBOUnitDetail> m_freeUnitList;

  QEMBOReportInfo dayReportInfo;
  Resources poorInfoDic, recommendInfoDic;
  std::vector<ReportJsons> reportJsons;
  std::vector<ReportAdviceJson> reportAdviceJsons;
  std::vector<ReportScoreLevelJson> reportScoreLevelJsons;
};

}  // namespace app
