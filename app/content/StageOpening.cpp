/*
 * Decides which units and levels a child may play now, from the server's configuration, the
 * finished grade, the units begun today and the plays used up. LoadOpening fetches these step by
 * step and has to run first; until then no unit counts as open. Two roads share this state:
 * members follow one running grade through the course, others a list of trial units with a free
 * grade of its own. Units begun go into one set per user and day, and the day's limit is compared
 * with the members' or the trial's share of it.
 */
#include "app/content/StageOpening.h"

#include "app/account/AccountManager.h"
#include "app/account/AuthManager.h"
#include "app/account/StartStep.h"
#include "app/content/GradeDataMgr.h"
#include "app/core/EditorGameData.h"
#include "app/core/StringHelper.h"
#include "app/data/ConfigManager.h"
#include "app/data/Curriculum.h"
#include "app/data/DataMgr.h"
#include "app/data/Numbers.h"
#include "app/data/SettingManager.h"
#include "app/net/ID.h"
#include "app/net/Outbox.h"
#include "app/net/records/Caches.h"
#include "app/net/records/Contents.h"
#include "app/net/records/Stages.h"
#include "service/ReplyCode.h"

namespace app {

// It has to stay above MAX_UNIT, since CountToday tells the two kinds apart by size alone.
static constexpr int freeMark = 1000;  // added to a unit of the free trial in the list of today's units
static constexpr int oneDay = 86400;   // seconds

// ---- the rules of today ----

void StageOpening::LoadOpening(const std::string& userId, Handler<> complete) {
  // An empty list makes LoadFreeUnits start afresh: units of an earlier load can no longer stand
  // in for an answer that fails.
  m_freeUnitList.clear();
  BeginWithKeptScores(userId);
  Signal<bool>& changed = QB::Auth->GetAuthInfo(userId).OnOrderValueChanged;
  const Handler<bool> goOn = {this, &StageOpening::MembershipChanged};
  // Removing before adding keeps a single registration when this runs again, so one purchase does
  // not reload everything twice.
  changed.remove(goOn);
  changed.add(goOn);
  // The units of today have to be in before the trial list is built, because LoadFreeUnits counts
  // them to decide whether another unit may begin.
  LoadUnLockUnitToday(userId, [=, this] {
    LoadUnitConfig(userId, [=, this] {
      LoadStageConfig(userId, [=, this] {
        // The trial list is only started here; complete does not wait for its answer.
        GetFreeUnitList(userId, QB::Account->GetUserInfo().ageGroup(), {});
        complete();
      });
    });
  });
}

void StageOpening::LoadUnitConfig(const std::string& userId, Handler<> complete) {
  UF_GetContentListRequest request;
  request.userId = userId;
  request.code = "QB_mobileUnit";
  const auto answered = Here([=, this](const UF_GetContentListResponse& reply) {
    if (reply.code == WebConnector::Failed) return complete();  // what is known stays
    m_unitConfigDic.clear();
    for (const UF_GetContentData& row : reply.data) {
      int unit = 0;
      std::sscanf(row.contentListCode.c_str(), "QB_mobileUnit%d", &unit);
      // sscanf also accepts "QB_mobileUnit07" or a wrong ending, so the code is built again from
      // the number and compared: only "QB_mobileUnit7_column" stands for unit 7.
      const bool isUnit = row.contentListCode == "QB_mobileUnit" + std::to_string(unit) + "_column";
      if (reply.code || !isUnit || unit < 1 || unit > MAX_UNIT) continue;
      // A unit without charge has no limit. For the others the second entry of freeCount is the
      // number of free plays, and one that cannot be read counts as 0: the unit is open but not
      // free.
      m_unitConfigDic[unit] = row.charge ? numberOr(asText(jsonOf(row.extra)["freeCount"][1]), 0) : unlimited;
      m_maxOpenUnit = std::max(m_maxOpenUnit, unit);
    }
    complete();
  });
  StageWebMgr::GetContentList(request, answered);
}

void StageOpening::LoadStageConfig(const std::string& userId, Handler<> complete) {
  GetUnitPlatformGameContentRequest request;
  request.userId = userId;
  // All grades are asked for in one request, their codes joined by commas.
  for (int grade = 1; grade <= GradeDataMgr::GRADE_MAX; ++grade)
    request.code += (grade > 1 ? "," : "") + GradeTool::ToGameCode(std::to_string(grade));
  const auto answered = Here([=, this](const auto& reply) {
    // A failure keeps the earlier counts, and complete still runs, or the chain in LoadOpening
    // would stop here.
    if (reply.code) return complete();
    m_stageConfigDic.clear();
    for (const ContentData& row : reply.data) {
      const int grade = GradeTool::ToGameGrade(row.code);
      const Value extra = jsonOf(row.extra);
      const bool isFree = StringHelper::Lower(extra["is_mobile_free"].text()) == "y";
      // Rows whose code gives no grade are passed over. emplace keeps the first of two rows for a
      // grade, while the units above take the last.
      if (grade > 0)
        m_stageConfigDic.emplace(grade, isFree ? unlimited : numberOr(asText(extra["mobile_free_count"]), 0));
    }
    complete();
  });
  WebMgr::GetUnitPlatformGameContentBatch(request, answered);
}

// Being listed is enough: a unit with 0 free plays is open too.
bool StageOpening::UnitIsOpen(int unit) const { return m_unitConfigDic.count(unit); }
int StageOpening::MaxOpenUnit() const { return m_maxOpenUnit; }

// ---- free for some plays ----

static int countOf(const std::map<int, int>& counts, int key) {
  const auto found = counts.find(key);
  return found == counts.end() ? 0 : found->second;
}
int StageOpening::GetUnitConfigFreeCount(int unit) const { return countOf(m_unitConfigDic, unit); }
int StageOpening::GetStageConfigFreeCount(int grade) const { return countOf(m_stageConfigDic, grade); }

void StageOpening::UpdateUnitPlayCount(const std::string& userId, int unit, int offset) {
  unitPlays.Add(userId, std::to_string(unit), offset);
}

bool StageOpening::UnitIsFree(const std::string& userId, int unit) const {
  // With 2 plays allowed, the unit is free after 0 or 1 plays and no longer after 2.
  return unitPlays.Of(userId, std::to_string(unit)) < GetUnitConfigFreeCount(unit);
}
bool StageOpening::StageIsFree(const std::string& userId, int unit, int stage) const {
  // The allowance is kept by grade but the plays by unit and level, so the pair is turned into a
  // grade for the first lookup only.
  const int allowed = GetStageConfigFreeCount(GradeTool::ToGradeFromUnitAndLevel(unit, stage));
  return levelPlays.Of(userId, LevelKey(unit, stage)) < allowed;
}
bool StageOpening::UnitAndStageIsFree(const std::string& userId, int unit) const {
  bool isFree = UnitIsFree(userId, unit);
  for (int level = 1; level <= GradeTool::levels && !isFree; ++level) isFree = StageIsFree(userId, unit, level);
  return isFree;
}

// ---- units begun today: on the server, so that another device knows of them ----

std::string StageOpening::TodayOf(const std::string& userId) {
  // The date is part of the key, so a new day starts with an empty set and nothing has to be
  // reset.
  return userId + "UnLockUnitTodayKey" + DateTime::Now().Text("%Y%m%d");
}
void StageOpening::LoadUnLockUnitToday(const std::string& userId, Handler<> complete) {
  GetCacheRequest request;
  request.userId = userId;
  request.key = TodayOf(userId);
  // The key is captured when the request is made: an answer that comes after midnight still goes
  // to the day it was asked for. Inserting into the set merges duplicates.
  const auto take = [this, key = request.key](const std::string& units) {
    for (const std::string& unit : StringHelper::Split(units, ',')) m_dayUnLockUnitDic[key].insert(unit);
  };
  // Lists still waiting in the outbox may be newer than the server's, so they are taken in as
  // well.
  for (const SetCacheRequest& kept : Outbox::Waiting(WebMgr::SetCache, userId))
    if (kept.key == request.key) take(kept.value);
  const auto answered = Here([=](const GetCacheResponse& reply) {
    // The answer is added, not put in place of the set, so units begun while the request was under
    // way stay.
    if (!reply.code) take(reply.data);
    complete();
  });
  WebMgr::GetCache(request, answered);
}
void StageOpening::SetUnLockUnitToday(const std::string& userId, int unit) {
  SetCacheRequest request;
  request.userId = userId;
  request.duration = oneDay;
  request.key = TodayOf(userId);
  std::set<std::string>& units = m_dayUnLockUnitDic[request.key];
  units.insert(std::to_string(unit));
  // The cache holds one text per key, so each change sends the whole set. Units 3 and trial 4 give
  // "1004,3", in the order of text, not of number.
  for (const std::string& one : units) request.value += (request.value.empty() ? "" : ",") + one;
  Outbox::Send(WebMgr::SetCache, request);
}
int StageOpening::CountToday(const std::string& userId, bool isFree) const {
  const auto today = m_dayUnLockUnitDic.find(TodayOf(userId));
  if (today == m_dayUnLockUnitDic.end()) return 0;
  // "1004" counts for the trial and "4" for members; isFree chooses which of them is counted.
  return int(std::count_if(today->second.begin(), today->second.end(),
                           [=](const std::string& unit) { return (std::atoi(unit.c_str()) > freeMark) == isFree; }));
}
int StageOpening::GetUnLockUnitToday(const std::string& userId) const { return CountToday(userId, false); }
int StageOpening::GetUnLockUnitTodayFree(const std::string& userId) const { return CountToday(userId, true); }

static int unitsPerDay() { return QB::Setting->GetInt(SettingKey::key_UnLockUnitPerDay, 1); }

void StageOpening::UpdateUnLockToday(const std::string& userId, int unit) {
  // Units before the finished ones do not use up the day. With five levels to a unit, grade 15
  // gives 3: unit 3 is noted, unit 2 is not.
  if (unit >= QB::Account->GetUserInfo().grade / GradeTool::levels) SetUnLockUnitToday(userId, unit);
}
void StageOpening::UpdateUnLockTodayFree(const std::string& userId, int unit) {
  const QEMBOUserInfo& user = QB::Account->GetUserInfo();
  // With five levels to a unit, adding 4 rounds up: free grade 5 gives place 1, and 6 gives place
  // 2. The minimum of 1 keeps the place from becoming 0, as it is lowered by one for the index.
  const size_t current = size_t(std::max(user.freeGrade(), 1) + 4) / GradeTool::levels;
  const int currentUnit = current <= m_freeUnitList.size() ? m_freeUnitList[current - 1].unit : 1;
  if (unit >= currentUnit) SetUnLockUnitToday(userId, unit + freeMark);
}

// ---- the day's task ----

bool StageOpening::IsDayTaskComplete(const std::string& userId) const {
  if (const EditorUserInfo* test = EditorGameData::Of(EditorFieldType::DayTaskComplete)) return test->dayTaskComplete;
  // Membership chooses the kind that counts, so trial units begun before a purchase do not fill a
  // member's day.
  return CountToday(userId, !QB::Auth->GetAuthInfo(userId).isOrdered()) >= unitsPerDay();
}
static void markDayTask(const std::string& userId, QEMBOTaskStatus status, const char* type) {
  // The account is changed at once and the server told through the outbox, so the screen need not
  // wait for an answer.
  QB::Account->UpdateDayTaskStatus(userId, status);
  UF_UpdateDayTaskRequest request;
  request.userId = userId;
  request.type = type;
  Outbox::Send(WebMgr::UpdateDayTask, request, {}, Outbox::OnlyToday);
}
void StageOpening::SetDayTaskStart(const std::string& userId) { markDayTask(userId, QEMBOTaskStatus::Start, "access"); }
void StageOpening::SetDayTaskFinish(const std::string& userId) {
  markDayTask(userId, QEMBOTaskStatus::Finish, "finish");
}
int StageOpening::GetCurrentTaskUnit() const {
  const int unit = Curriculum::UnitAfter(QB::Account->GetUserInfo().grade / GradeTool::levels);
  // The inner maximum keeps the result at 1 while no unit is configured and MaxOpenUnit is still
  // 0.
  return std::min(unit, std::max(MaxOpenUnit(), 1));
}
int StageOpening::GetOpenGrade() const {
  const int grade = QB::Account->GetUserInfo().grade;
  // Once the day's units are used up, the road ends at the grade reached; a beginner still gets
  // grade 1.
  if (GetUnLockUnitToday(ID::usrId) >= unitsPerDay()) return std::max(grade, 1);
  const int unit = GetCurrentTaskUnit(), before = (unit - 1) * GradeTool::levels;
  // When Curriculum skips a unit, before can exceed grade, and the difference is held at 0. With
  // five levels to a unit, grade 12 in unit 3 makes before 10 and asks for the level after 2;
  // level 3 then gives grade 13.
  const int level = Curriculum::LevelAfter(unit, std::max(grade - before, 0));
  return level ? before + level : grade;  // the whole course is finished
}

// What was played before the purchase may count from now on: that is up to the service.
void StageOpening::MembershipChanged(bool isMember) {
  if (!isMember) return;
  // The 2 has to match the number of requests below. The signal waits for both, since the road is
  // drawn from the grade and the scores together.
  const Handler<> known = afterAll(2, [] { RoadChanged(); });
  QB::Account->GetUserInfo(ID::usrId, [known](const auto&) { known(); });
  GetAllStageScore(ID::usrId, [known](const auto&) { known(); });
}

// ---- the free trial ----

void StageOpening::GetAllFreeStageScore(const std::string& userId,
                                        Handler<const std::vector<QEMBOStageScoreInfo>&> complete) {
  UF_FreeTrialInfoRequest request;
  request.userId = userId;
  const auto answered = Here([=, this](const UF_FreeTrialInfoResponse& reply) {
    // The user may have changed while the request was out; his successor's scores must not be
    // mixed with this answer.
    if (userId != ID::usrId) return complete({});
    m_freeStageScoreInfos.clear();
    TakeTrialScores(reply.data.trialUnitScoreList);
    // The list is read back from TrialScores after the answer was taken in, not copied from the
    // answer itself.
    for (const auto& [grade, score] : TrialScores()) m_freeStageScoreInfos.push_back(score);
    complete(m_freeStageScoreInfos);
  });
  WebMgr::GetFreeTrialInfo(request, answered);
}
void StageOpening::GetCurrentTaskUnitFree(const std::string& userId, QEMBOAgeGroup ageGroup,
                                          Handler<int, bool> complete) {
  GetFreeUnitList(userId, ageGroup, [=, this](const std::vector<QEMBOUnitDetail>& units) {
    if (units.empty()) return complete(1, false);
    // With five levels to a unit, free grade 7 gives index 1, the second unit. When all are
    // finished the index is held at the last unit, and the flag tells the caller so.
    const size_t next = size_t(QB::Account->GetUserInfo().freeGrade() / GradeTool::levels);
    complete(units[std::min(next, units.size() - 1)].unit, IsFinishAllFreeUnit());
  });
}
bool StageOpening::IsFinishAllUnit() const {
  // Without the first test, grade 0 would pass for a finished course before any unit is
  // configured.
  return MaxOpenUnit() > 0 && QB::Account->GetUserInfo().grade >= MaxOpenUnit() * GradeTool::levels;
}
QEMBOUnitScoreInfo StageOpening::GetAllFreeUnitAvgScore() const {
  const size_t finished = size_t(QB::Account->GetUserInfo().freeGrade() / GradeTool::levels);
  std::vector<QEMBOUnitScoreInfo> units;
  // The free grade can cover more units than the list holds, so the smaller number ends the loop.
  for (size_t i = 0; i < std::min(finished, m_freeUnitList.size()); ++i)
    units.push_back(GetFreeUnitScore(m_freeUnitList[i].unit));
  return AverageOf(units);
}
bool StageOpening::IsFinishAllFreeUnit() const {
  const int levels = int(m_freeUnitList.size()) * GradeTool::levels;
  return levels > 0 && QB::Account->GetUserInfo().freeGrade() >= levels;
}
int StageOpening::GetCurrentFreeUnit() const {
  if (m_freeUnitList.empty()) return 1;
  const int finished = QB::Account->GetUserInfo().freeGrade() / GradeTool::levels;
  // Two finished units give index 1; none gives the first unit. The remainder keeps the index
  // inside a list that has become shorter than the finished units.
  return m_freeUnitList[size_t(std::max(finished - 1, 0)) % m_freeUnitList.size()].unit;
}
int StageOpening::GetConfigStars(int unit) {
  for (const UnitUnlockStars& row : DataMgr::Instance()->UnitUnlockStarsList)
    if (int number; readNumber(row.code, number) && number == unit) return numberOr(row.value, 0);
  return 0;
}
bool StageOpening::NeedsStars(int unit) const {
  // The first six units never ask for stars, whatever the table holds.
  return unit > 6 && GradeDataMgr::GetUnitStepByUnit(unit) == unit && GetAllStars() < GetConfigStars(unit);
}

// ---- the lists of units ----

std::vector<QEMBOUnitDetail> StageOpening::GetSystemUnitList(const std::string&) const {
  constexpr int lastListed = 36;  // the map leads to the others
  const int open = GetOpenGrade(), openUnit = GradeTool::ToUnitByGrade(open);
  std::vector<QEMBOUnitDetail> units;
  for (int unit = 1; unit <= lastListed; ++unit) {
    units.push_back(GetUnitDetail(unit));
    for (QEMBOStageDetail& stage : units.back().stages) {
      // The lock is for a whole unit and the mask for single levels. If grade 13 is open and lies
      // in unit 3, units from 4 on are locked, and in unit 3 the levels above grade 13 are masked.
      stage.isLock = unit > openUnit;
      stage.isMask = stage.grade > open;
      if (const QEMBOStageScoreInfo* best = GetSystemStageScore(unit, stage.stage)) stage.scoreInfo = *best;
    }
    units.back().unitScoreInfo = GetSystemUnitScore(unit);
  }
  return units;
}

static int levelsPlayed(const std::map<int, QEMBOStageScoreInfo>& scores, int unit) {
  return int(std::count_if(scores.begin(), scores.end(), [=](const auto& one) { return one.second.unit == unit; }));
}
// One answer that failed at the start costs the child no free units.
void StageOpening::GetFreeUnitList(const std::string& userId, QEMBOAgeGroup ageGroup, FreeUnits complete) {
  // The result of loading the configuration is ignored, because the server may still name the
  // units of a trial already begun. If this object is gone by then, complete is not called.
  const Handler<bool> load = [=, this, self = Ref(this)](bool) {
    if (self) LoadFreeUnits(userId, ageGroup, complete);
  };
  const bool isMissing = ageGroup != QEMBOAgeGroup::UnKnow && !QB::Config->GetFreeUnitConfig(ageGroup);
  if (isMissing) QB::Config->LoadFreeTrailConfig(userId, load);
  else load(true);
}
void StageOpening::LoadFreeUnits(const std::string& userId, QEMBOAgeGroup ageGroup, FreeUnits complete) {
  UF_FreeTrialInfoRequest request;
  request.userId = userId;
  const auto answered = Here([=, this](const UF_FreeTrialInfoResponse& reply) {
    if (userId != ID::usrId) return complete({});
    std::vector<TrialUnitList> units;
    // A trial begun on the server goes first. After an error the known units are used again, and
    // without an error, or when no trial has begun, those configured for the age group.
    if (!reply.data.trialUnitList.empty()) {
      units = reply.data.trialUnitList;
      TakeTrialScores(reply.data.trialUnitScoreList);
    } else if (reply.code && reply.code != ReplyCode::noTrialBegun) {
      if (m_freeUnitList.empty()) return complete({});
      // Only the unit numbers are carried over; the levels played are counted again from
      // TrialScores below.
      for (const QEMBOUnitDetail& known : m_freeUnitList) units.emplace_back().unit = known.unit;
    } else if (const std::vector<int>* configured = QB::Config->GetFreeUnitConfig(ageGroup)) {
      for (const int unit : *configured) units.emplace_back().unit = unit;
    }
    // This comes before the counting, so that units out of range add nothing to the free grade.
    std::erase_if(units, [](const TrialUnitList& trial) { return trial.unit < 1 || trial.unit > MAX_UNIT; });

    int played = 0;
    for (TrialUnitList& unit : units) {
      // The larger number wins: 3 levels from the server and 4 scores known here make 4.
      unit.grade = std::max(unit.grade, levelsPlayed(TrialScores(), unit.unit));  // with those still on their way
      played += unit.grade;
    }
    // The free grade is the sum over the units, 5 and 2 making 7. It has to be set before
    // complete, whose receivers derive the current unit from it.
    QB::Account->UpdateUserFreeGrade(userId, played, {});

    m_freeUnitList.clear();
    bool mayBegin = GetUnLockUnitTodayFree(userId) < unitsPerDay();
    for (const TrialUnitList& trial : units) {
      // At most one unit is next: the first unfinished one, if the day's limit leaves room. With
      // five levels to a unit and 5, 2 and 0 played, it is the second, and the third stays locked.
      const bool isNext = mayBegin && trial.grade < GradeTool::levels;
      if (isNext) mayBegin = false;
      m_freeUnitList.push_back(FreeUnit(trial.unit, trial.grade, isNext));
    }
    complete(m_freeUnitList);
  });
  if (m_freeUnitList.empty()) WebMgr::GetFreeTrialInfo(request, answered);
  else WebMgr::GetFreeTrialInfo.Quietly(request, answered);
}
QEMBOUnitDetail StageOpening::FreeUnit(int unit, int played, bool isNext) const {
  QEMBOUnitDetail detail = GetUnitDetail(unit);
  for (QEMBOStageDetail& stage : detail.stages) {
    stage.isFree = true;
    stage.isLock = !played && !isNext;
    // After 2 levels played, levels 1 to 3 are clear and the later ones masked. A begun unit is
    // never locked, even when the day's limit is reached.
    stage.isMask = stage.isLock || stage.stage > played + 1;
    if (const QEMBOStageScoreInfo* score = GetFreeStageScore(unit, stage.stage)) stage.scoreInfo = *score;
  }
  detail.unitScoreInfo = GetFreeUnitScore(unit);
  return detail;
}

}  // namespace app
