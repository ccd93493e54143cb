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
  static constexpr int MAX_UNIT = 42, unlimited = std::numeric_limits<int>::max();

  // ---- loading; the login does both ----
  void Initialize(const std::string& userId, Done complete);  // the rules of today; always true
  void GetAllStageScore(const std::string& userId, Handler<const std::vector<QEMBOStageScoreInfo>&> complete);
  void GetAllFreeStageScore(const std::string& userId, Handler<const std::vector<QEMBOStageScoreInfo>&> complete);

  // ---- a level was played ----
  // The score goes through the Outbox. `complete` learns whether it has arrived now.
  void UpdateStageScore(const std::string& userId, const QEMBOStageScoreInfo& scoreInfo, Done complete);
  void UpdateFreeStageScore(const std::string& userId, const QEMBOStageScoreInfo& scoreInfo, Done complete);
  static inline Handler<const QEMBOStageScoreInfo&> ScoreUpdated;  // of the course, not of the free trial
  void RecordUnitGamePlayInfo(const GameUnitPlayLogInfo& playInfo, Done complete = {});

  // ---- scores; null or all zero when there is none ----
  const QEMBOStageScoreInfo* GetSystemStageScore(int unit, int level) const;  // the best, also of the trial
  const QEMBOStageScoreInfo* GetFreeStageScore(int unit, int level) const;
  QEMBOUnitScoreInfo GetUnitScore(int unit) const;  // as the last report told it
  QEMBOUnitScoreInfo GetSystemUnitScore(int unit) const;
  QEMBOUnitScoreInfo GetFreeUnitScore(int unit) const;
  QEMBOUnitScoreInfo GetUnitLatestScore(int unit) const;
  void GetUnitLatestScore(const std::string& userId, int unit,
                          Handler<const QEMBOUnitScoreInfo&> complete);         // asks anew
  void UpdateUnitMaxScore(const std::string& userId, int unit, Done complete);  // so, the best
  QEMBOUnitScoreInfo GetAllUnitAvgScore() const;                                // of the finished units
  QEMBOUnitScoreInfo GetAllFreeUnitAvgScore() const;                            // of those of the free trial
  int GetAllStars() const;
  int GetUnitStars(int unit) const;                 // levels played, 0 to 5
  int GetGameStars(const std::string& code) const;  // the score level, 0 to 5, of a game code
  static int GetConfigStars(int unit);              // needed to open the unit; 0: none
  bool NeedsStars(int unit) const;                  // it opens a new age step, and the child has too few for that

  // ---- what is open ----
  bool UnitIsOpen(int unit) const;  // it is offered at all
  int MaxOpenUnit() const;
  bool UnitIsFree(const std::string& userId, int unit) const;
  bool StageIsFree(const std::string& userId, int unit, int stage) const;
  bool UnitAndStageIsFree(const std::string& userId, int unit) const;  // the unit, or one of its levels
  int GetUnitConfigFreeCount(int unit) const;    // plays that anybody has for free; `unlimited` when there is no end
  int GetStageConfigFreeCount(int grade) const;  // the same for a level
  bool IsOpenToGuests(int unit) const;  // free, or a unit of the trial whose turn has come; a purchase closes none
  void UpdateUnitPlayCount(const std::string& userId, int unit, int offset);
  std::vector<QEMBOUnitDetail> GetSystemUnitList(const std::string& userId) const;  // all, offered or not
  using FreeUnits = Handler<const std::vector<QEMBOUnitDetail>&>;                   // none when they could not be had
  static constexpr const char* noFreeUnits = "免费课暂时没有开放，请稍后再来吧！";
  void GetFreeUnitList(const std::string& userId, QEMBOAgeGroup ageGroup, FreeUnits complete);
  bool IsFinishAllUnit() const;
  bool IsFinishAllFreeUnit() const;

  // ---- today ----
  int GetCurrentTaskUnit() const;  // of a member; it passes over what was finished as a guest
  int GetOpenGrade() const;        // the next level of the course; after the day's last new unit, the last one played
  void GetCurrentTaskUnitFree(const std::string& userId, QEMBOAgeGroup ageGroup,
                              Handler<int /*unit*/, bool /*all are finished*/> complete);
  bool IsDayTaskComplete(const std::string& userId) const;
  void SetDayTaskStart(const std::string& userId);
  void SetDayTaskFinish(const std::string& userId);
  void UpdateUnLockToday(const std::string& userId, int unit);  // its last level was finished
  void UpdateUnLockTodayFree(const std::string& userId, int unit);
  int GetUnLockUnitToday(const std::string& userId) const;
  int GetUnLockUnitTodayFree(const std::string& userId) const;
  int GetCurrentFreeUnit() const;                                       // finished last
  void GetTodaySScoreCount(Handler<int> complete);                      // results of level S
  void UpdateTodaySScoreCount(int offsetValue, Handler<int> complete);  // it stops at 10
  void GetTodayReviewUnitTimes(const std::string& userId, Handler<int> complete);
  void UpdateTodayReviewUnitTimes(const std::string& userId, int times, Done complete);

  // ---- reports ----
  void DrawReport(int unit, bool isFree);  // at each end of the unit; what chance decides stays until the next one
  void GetReportDetails(int unit, bool isUnitEnd, bool isFree, Handler<const QEMBOReportInfo&> complete);
  const QEMBOReportInfo& GetDayReportInfo() const { return dayReportInfo; }
  const QEMBOReportResDetail* GetReportPoorDetail(const std::string& key) const;  // null: none
  const QEMBOReportResDetail* GetReportRecommendDetail(const std::string& key) const;
  void GetReportJson(Handler<const std::vector<ReportJsons>&> complete);
  void GetReportAdviceJson(Handler<const std::vector<ReportAdviceJson>&> complete);
  void GetReportScoreLevelJson(Handler<const std::vector<ReportScoreLevelJson>&> complete);

  void wake() override;

 private:
  using Scores = std::map<int, QEMBOStageScoreInfo>;  // by grade
  using Resources = std::map<std::string, QEMBOReportResDetail>;
  using Plays = std::map<std::string, int>;
  static constexpr const char *unitPlays = "key_UnitPlayCount", *stagePlays = "key_StagePlayCount";

  static std::string StageKey(int unit, int stage) { return std::to_string(unit) + "-" + std::to_string(stage); }
  void SetStageScore(const QEMBOStageScoreInfo& score);
  template <class F> auto Here(F then) {  // silent once this object is gone
    return [self = Ref<StageManager>(this), then](const auto& reply) {
      if (self) then(reply);
    };
  }
  void LoadUnLockUnitToday(const std::string& userId, Handler<> complete);
  void LoadUnitConfig(const std::string& userId, Handler<> complete);
  void LoadStageConfig(const std::string& userId, Handler<> complete);
  void LoadReportTexts();
  void LoadReportColumn(const std::string& userId, const char* column, Resources& to);
  void SetUnLockUnitToday(const std::string& userId, int unit);
  void LoadFreeUnits(const std::string& userId, QEMBOAgeGroup ageGroup, FreeUnits complete);
  void RaiseFree(const QEMBOStageScoreInfo& score);
  bool IsFinishedAsGuest(int unit) const;
  void MembershipChanged(bool isMember);
  void GoOnBehindTrial();
  void BeginWithKeptScores(const std::string& userId);
  void TakeTrialScores(const std::vector<struct TrialUnitScore>& rows);
  Plays& PlaysOf(const char* table, const std::string& userId) const;
  void CountPlay(const char* table, const std::string& userId, const std::string& key, int offset) const;
  static std::string TodayOf(const std::string& userId);
  int CountToday(const std::string& userId, bool isFree) const;
  QEMBOUnitDetail FreeUnit(int unit, int played, bool isNext) const;

  std::vector<QEMBOStageScoreInfo> m_stageScoreInfos, m_freeStageScoreInfos;
  Scores m_stageScoreDic, m_systemStageScoreDic, m_latestStageScoreDic, m_freeStageScoreDic;
  std::pair<int, int> bestBefore;  // unit and total score before the server was asked for the best again

  std::map<int, int> m_unitConfigDic, m_stageConfigDic;  // free plays by unit, by grade; a unit that is missing is shut
  int m_maxOpenUnit = 0;
  mutable std::map<std::string, Plays> m_playCounts;  // by table and user
  std::map<std::string, std::set<std::string>>
      m_dayUnLockUnitDic;  // by user and date: units, those of the free trial + 1000
  std::vector<QEMBOUnitDetail> m_freeUnitList;

  QEMBOReportInfo dayReportInfo;
  Resources poorInfoDic, recommendInfoDic;
  std::vector<ReportJsons> reportJsons;
  std::vector<ReportAdviceJson> reportAdviceJsons;
  std::vector<ReportScoreLevelJson> reportScoreLevelJsons;
};

}  // namespace app
