// What the child may play, as its scores and the parents' limits allow.
//
// A member learns unit after unit, as many new ones a day as the parents allow. Anybody else tries the free units of
// his age group. Levels may also be given away for some plays. Whatever a child has played can be played again.
#pragma once
#include <limits>
#include <set>

#include "app/content/StageScores.h"
#include "app/content/UnitDetails.h"

namespace app {

class StageOpening : public StageScores {
 public:
  static constexpr int MAX_UNIT = 42, unlimited = std::numeric_limits<int>::max();

  // ---- what is open ----
  bool UnitIsOpen(int unit) const;  // it is offered at all
  int MaxOpenUnit() const;
  bool UnitIsFree(const std::string& userId, int unit) const;
  bool StageIsFree(const std::string& userId, int unit, int stage) const;
  bool UnitAndStageIsFree(const std::string& userId, int unit) const;  // the unit, or one of its levels
  int GetUnitConfigFreeCount(int unit) const;    // plays that anybody has for free; `unlimited` when there is no end
  int GetStageConfigFreeCount(int grade) const;  // the same for a level
  void UpdateUnitPlayCount(const std::string& userId, int unit, int offset);
  static int GetConfigStars(int unit);  // needed to open the unit; 0: none
  bool NeedsStars(int unit) const;      // it opens a new age step, and the child has too few for that
  std::vector<QEMBOUnitDetail> GetSystemUnitList(const std::string& userId) const;  // offered or not
  bool IsFinishAllUnit() const;

  // ---- the free trial ----
  using FreeUnits = Handler<const std::vector<QEMBOUnitDetail>&>;  // none when they could not be had
  static constexpr const char* noFreeUnits = "免费课暂时没有开放，请稍后再来吧！";
  void GetAllFreeStageScore(const std::string& userId, Handler<const std::vector<QEMBOStageScoreInfo>&> complete);
  void GetFreeUnitList(const std::string& userId, QEMBOAgeGroup ageGroup, FreeUnits complete);
  QEMBOUnitScoreInfo GetAllFreeUnitAvgScore() const;  // of its finished units
  int GetCurrentFreeUnit() const;                     // finished last
  bool IsFinishAllFreeUnit() const;

  // ---- today ----
  int GetCurrentTaskUnit() const;  // of a member: the first that is not finished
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
  static inline Signal<> RoadChanged{nullptr};  // by the service, when a guest has become a member

 protected:
  void LoadOpening(const std::string& userId, Handler<> complete);  // the rules of today

 private:
  void LoadUnLockUnitToday(const std::string& userId, Handler<> complete);
  void LoadUnitConfig(const std::string& userId, Handler<> complete);
  void LoadStageConfig(const std::string& userId, Handler<> complete);
  void SetUnLockUnitToday(const std::string& userId, int unit);
  void LoadFreeUnits(const std::string& userId, QEMBOAgeGroup ageGroup, FreeUnits complete);
  void MembershipChanged(bool isMember);
  static std::string TodayOf(const std::string& userId);
  int CountToday(const std::string& userId, bool isFree) const;
  QEMBOUnitDetail FreeUnit(int unit, int played, bool isNext) const;

  std::map<int, int> m_unitConfigDic, m_stageConfigDic;  // free plays by unit, by grade; a unit that is missing is shut
  int m_maxOpenUnit = 0;
  PlayCounts unitPlays{"key_UnitPlayCount"};
  std::map<std::string, std::set<std::string>>
      m_dayUnLockUnitDic;  // by user and date: units, those of the free trial + 1000
  std::vector<QEMBOStageScoreInfo> m_freeStageScoreInfos;
  std::vector<QEMBOUnitDetail> m_freeUnitList;
};

}  // namespace app
