/*
 * Keeps the scores of the levels in four maps by grade and works out sums, averages and stars from
 * them. A played level is written to the maps first and then sent through the Outbox, so pages can
 * show it without the network. The system map holds the best of lessons and trial, the free map
 * the trial alone, the latest map the last result, and m_stageScoreDic what the report shows.
 * BeginWithKeptScores has to run before the other calls for a user, since it empties all four;
 * answers of the service are merged in afterwards.
 */
#include "app/content/StageScores.h"

#include <set>

#include "app/account/AccountManager.h"
#include "app/account/AuthManager.h"
#include "app/content/EntranceManager.h"
#include "app/core/GlobalConfig.h"
#include "app/data/CacheManager.h"
#include "app/data/Curriculum.h"
#include "app/data/DataMgr.h"
#include "app/data/GameTables.h"
#include "app/data/Numbers.h"
#include "app/data/UnitSum.h"
#include "app/net/ID.h"
#include "app/net/Outbox.h"
#include "app/net/records/Caches.h"
#include "app/net/records/Logs.h"
#include "app/net/records/Stages.h"

namespace app {

static int gradeOf(const QEMBOStageScoreInfo& score) {
  return GradeTool::ToGradeFromUnitAndLevel(score.unit, score.stage);
}
// The ability type comes from the game table and not from the caller, so that scores from
// different sources agree on it.
static QEMBOStageScoreInfo scoreOf(int grade, int time, int correctCount, int errorCount, int score) {
  QEMBOStageScoreInfo info;
  info.unit = GradeTool::ToUnitByGrade(grade);
  info.stage = GradeTool::ToLevelByGrade(grade);
  info.scoreType = GameScoreTypeJsonMgr::Instance()->GetScoreType(info.unit, info.stage);
  info.time = time;
  info.correctCount = correctCount;
  info.errorCount = errorCount;
  info.score = score;
  return info;
}
// emplace leaves an existing entry alone and returns it, so a new level is stored as it is and a
// known one gives way to a strictly higher score. With 80 stored, another 80 changes nothing; 90
// replaces the whole record, with its time and answer counts.
static void raise(std::map<int, QEMBOStageScoreInfo>& scores, const QEMBOStageScoreInfo& score) {
  QEMBOStageScoreInfo& best = scores.emplace(gradeOf(score), score).first->second;
  if (best.score < score.score) best = score;
}
// The pointer leads into the map and ends when the map is cleared, so it is for use at once, not
// for keeping.
static const QEMBOStageScoreInfo* find(const std::map<int, QEMBOStageScoreInfo>& scores, int unit, int level) {
  const auto found = scores.find(GradeTool::ToGradeFromUnitAndLevel(unit, level));
  return found == scores.end() ? nullptr : &found->second;
}

// ---- scores that the service has not got yet ----

template <class Row> static std::vector<QEMBOStageScoreInfo> scoresOf(const std::vector<Row>& rows) {
  // Rows whose stageCode is no number are left out, so the result can be shorter than the rows.
  std::vector<QEMBOStageScoreInfo> scores;
  for (const Row& row : rows)
    if (int grade; readNumber(row.stageCode, grade))
      scores.push_back(scoreOf(grade, row.stageTime, row.correctCount, row.errorCount, row.stageScore));
  return scores;
}
template <class Row> static QEMBOStageScoreInfo trialScoreOf(const Row& row) {
  // In trial rows the field grade is the level within the unit; joined with the unit it gives the
  // grade that the maps use.
  const int grade = GradeTool::ToGradeFromUnitAndLevel(row.unit, row.grade);
  return scoreOf(grade, row.gradeTime, row.correctCount, row.errorCount, row.gradeScore);
}
static std::vector<QEMBOStageScoreInfo> keptScores(const std::string& userId) {
  // Reads back the requests that UpdateStageScore gave to the Outbox and that still wait there for
  // this user.
  return scoresOf(Outbox::Waiting(WebMgr::UpdateAllStagesScore, userId));
}

// From here on the best scores only rise: a list of the service may be older than the last lesson, or not come at all.
void StageScores::BeginWithKeptScores(const std::string& userId) {
  // All four go, as they may hold scores of another user. Waiting lessons then enter the system
  // map, trial levels the free map as well; m_stageScoreDic stays empty until GetAllStageScore or
  // UpdateUnitMaxScore fills it.
  for (Scores* scores : {&m_stageScoreDic, &m_systemStageScoreDic, &m_latestStageScoreDic, &m_freeStageScoreDic})
    scores->clear();
  for (const QEMBOStageScoreInfo& score : keptScores(userId)) raise(m_systemStageScoreDic, score);
  for (const auto& kept : Outbox::Waiting(WebMgr::UpdateFreeTrialUnit, userId)) RaiseFree(trialScoreOf(kept));
}
void StageScores::RaiseFree(const QEMBOStageScoreInfo& score) {
  raise(m_freeStageScoreDic, score);
  raise(m_systemStageScoreDic, score);  // the map and the unit's page show what was played, by whatever way
}
void StageScores::TakeTrialScores(const std::vector<TrialUnitScore>& rows) {
  for (const TrialUnitScore& row : rows) RaiseFree(trialScoreOf(row));
}

// ---- a level was played ----

void StageScores::UpdateStageScore(const std::string& userId, const QEMBOStageScoreInfo& scoreInfo, Done complete) {
  // m_stageScoreDic is left alone here: the report keeps its scores until UpdateUnitMaxScore takes
  // over the latest ones. The latest map is overwritten even by a lower score: after 90 and then
  // 70, the best is 90 and the latest 70.
  raise(m_systemStageScoreDic, scoreInfo);
  m_latestStageScoreDic[gradeOf(scoreInfo)] = scoreInfo;
  levelPlays.Add(userId, LevelKey(scoreInfo.unit, scoreInfo.stage), 1);
  // Called after the maps have changed, so that a listener already reads the new best from them.
  ScoreUpdated(scoreInfo);
  UF_UpdateStageInfoRequest request;
  request.userId = userId;
  request.stageCode = std::to_string(gradeOf(scoreInfo));
  request.stageScore = scoreInfo.score;
  request.stageTime = scoreInfo.time;
  request.stageType = nameOf(scoreInfo.scoreType);
  request.correctCount = scoreInfo.correctCount;
  request.errorCount = scoreInfo.errorCount;
  // A code of 0 means success. When complete gets false the score still counts here, because the
  // maps were changed before sending.
  Outbox::Send(WebMgr::UpdateAllStagesScore, request, [=](const UF_BaseResponse& reply) { complete(!reply.code); });
}

void StageScores::UpdateFreeStageScore(const std::string& userId, const QEMBOStageScoreInfo& scoreInfo, Done complete) {
  // Has to be asked before RaiseFree, which adds the level to the free map; afterwards the level
  // would be found and the free grade would stand still. A level new to the trial moves the free
  // grade on by one, playing it again does not.
  if (!GetFreeStageScore(scoreInfo.unit, scoreInfo.stage))
    QB::Account->UpdateUserFreeGrade(userId, QB::Account->GetUserInfo().freeGrade() + 1, {});
  RaiseFree(scoreInfo);
  m_latestStageScoreDic[gradeOf(scoreInfo)] = scoreInfo;
  UF_FreeTrialUnitRequest request;
  request.userId = userId;
  request.unit = scoreInfo.unit;
  // The level goes into grade, as trialScoreOf expects when it reads the request back from the
  // Outbox.
  request.grade = scoreInfo.stage;
  request.gradeScore = scoreInfo.score;
  request.gradeTime = scoreInfo.time;
  request.correctCount = scoreInfo.correctCount;
  request.errorCount = scoreInfo.errorCount;
  Outbox::Send(WebMgr::UpdateFreeTrialUnit, request, [=](const UF_BaseResponse& reply) { complete(!reply.code); });
}

// Goes straight to the service, not through the Outbox, and leaves the score maps alone. The order
// type and the entry are those at the time of this call.
void StageScores::RecordUnitGamePlayInfo(const GameUnitPlayLogInfo& playInfo, Done complete) {
  RecordUnitGameLogRequest request;
  request.logType = playInfo.logType;
  request.gameCode = playInfo.gameCode;
  request.unitCode = playInfo.unitCode;
  request.entryGameTime = playInfo.entryGameTime;
  request.extra = playInfo.extra;
  request.duration = playInfo.duration;
  request.level = playInfo.level;
  request.pass = playInfo.pass;
  request.score = playInfo.score;
  request.orderType = membership().OrderType();
  request.entry = QB::Entrance->GetEntranceInfo().entry;
  if (request.entry.empty()) request.entry = "portal";
  StageWebMgr::RecordGameUnitPlayLog(request, [=](const UF_BaseResponse& reply) { complete(reply.code == 0); });
}

// ---- scores that the service has ----

void StageScores::GetAllStageScore(const std::string& userId,
                                   Handler<const std::vector<QEMBOStageScoreInfo>&> complete) {
  UF_GetAllSatageInfoRequest request;
  request.userId = userId;
  // Taken before the request goes out: a score that is delivered meanwhile may leave the Outbox,
  // while the list was drawn up without it. Reading the Outbox in the answer could miss it on both
  // sides.
  const std::vector<QEMBOStageScoreInfo> kept = keptScores(userId);
  const auto answered = Here([=, this](const UF_GetAllSatageInfoResponse& reply) {
    if (userId != ID::usrId) return complete({});  // somebody else has signed in meanwhile
    if (!reply.code) TakeStageScores(reply.data);
    // Runs after TakeStageScores, which empties m_stageScoreDic, and also after a failed request,
    // so waiting lessons count in both cases. The caller gets the service's rows without them, or
    // an empty list on failure.
    for (const QEMBOStageScoreInfo& score : kept) RaiseStageScore(score);
    complete(reply.code ? std::vector<QEMBOStageScoreInfo>() : m_stageScoreInfos);
  });
  WebMgr::GetAllStagesScore(request, answered);
}

void StageScores::TakeStageScores(const std::vector<UF_GetAllSatageInfoResponseData>& rows) {
  // The player's statistics are emptied together with m_stageScoreDic, because RaiseStageScore
  // refills both. The system map is not emptied: it may hold newer lessons or trial scores that
  // the list lacks.
  DataMgr::Instance()->Player.scoresStatisList = Info::NoScores();
  m_stageScoreInfos.clear();
  m_stageScoreDic.clear();
  for (const UF_GetAllSatageInfoResponseData& row : rows) {
    int grade = 0;
    if (!readNumber(row.stageCode, grade)) continue;
    m_stageScoreInfos.push_back(scoreOf(grade, row.stageTime, row.correctCount, row.errorCount, row.stageScore));
    RaiseStageScore(m_stageScoreInfos.back());
    // With 60 for the stage and 85 for the system in a new row, the system map ends at 85 while
    // the report's map gets 60.
    raise(m_systemStageScoreDic,
          scoreOf(grade, row.systemStageTime, row.systemCorrectCount, row.systemErrorCount, row.systemStageScore));
    raise(m_systemStageScoreDic, m_stageScoreInfos.back());  // a service may fill in either
  }
}

static std::vector<std::string> gradesOf(int unit) {
  std::vector<std::string> codes;
  for (int level = 1; level <= GradeTool::levels; ++level)
    codes.push_back(std::to_string(GradeTool::ToGradeFromUnitAndLevel(unit, level)));
  return codes;
}
// Unlike in raise(), an equal score replaces the old one, so time and answer counts become those
// of the result passed last. A lower score returns before SetScore, which keeps the player's
// statistics in step with the map.
void StageScores::RaiseStageScore(const QEMBOStageScoreInfo& score) {
  const QEMBOStageScoreInfo* best = find(m_stageScoreDic, score.unit, score.stage);
  if (best && best->score > score.score) return;
  m_stageScoreDic[gradeOf(score)] = score;
  DataMgr::Instance()->Player.SetScore(ScoresStatis::Of(score));
}

// If the total was 300 and the latest scores raise it to 340, this gives 300 until
// UpdateUnitMaxScore runs again. For other units it is the present total.
int StageScores::BestBefore(int unit) const {
  return bestBefore.first == unit ? bestBefore.second : GetUnitScore(unit).totalScore;
}
// What this device knows counts at once: the pages that follow do not wait for an answer, which might never come.
void StageScores::UpdateUnitMaxScore(const std::string& userId, int unit, Done complete) {
  // Has to come before the loop, which raises the scores that this total is made of.
  bestBefore = {unit, GetUnitScore(unit).totalScore};
  for (const int level : Curriculum::Levels(unit))
    if (const QEMBOStageScoreInfo* latest = LatestScore(unit, level)) RaiseStageScore(*latest);
  UF_UpdateUnitMaxScoreRequest request;
  request.userId = userId;
  request.stageCodeList = gradesOf(unit);
  const auto answered = Here([=, this](const UF_UpdateUnitMaxScoreResponse& reply) {
    // The answer cannot lower what the loop above has set. It is ignored when another user has
    // signed in, though complete still learns whether the request succeeded.
    if (!reply.code && userId == ID::usrId)
      for (const QEMBOStageScoreInfo& score : scoresOf(reply.data)) RaiseStageScore(score);
    complete(reply.code == 0);
  });
  WebMgr::UpdateUnitMaxScore.Quietly(request, answered);
}

void StageScores::GetUnitLatestScore(const std::string& userId, int unit, Handler<const QEMBOUnitScoreInfo&> complete) {
  UF_GetUnitLatestScoreRequest request;
  request.userId = userId;
  request.stageCodeList = gradesOf(unit);
  const std::vector<QEMBOStageScoreInfo> kept = keptScores(userId);
  const auto answered = Here([=, this](const UF_GetUnitLatestScoreResponse& reply) {
    if (reply.code || userId != ID::usrId) return complete({});
    // The order matters: waiting scores are written last and replace the service's row for the
    // same level. They are not limited to the unit asked for.
    for (const std::vector<QEMBOStageScoreInfo>& scores : {scoresOf(reply.data), kept})
      for (const QEMBOStageScoreInfo& score : scores) m_latestStageScoreDic[gradeOf(score)] = score;
    complete(GetUnitLatestScore(unit));
  });
  WebMgr::GetUnitLatestScore.Quietly(request, answered);
}

// ---- sums, averages and stars ----

static QEMBOUnitScoreInfo sumOf(const std::map<int, QEMBOStageScoreInfo>& scores, int unit) {
  return sumOfUnit(unit, [&](int level) { return find(scores, unit, level); });
}
QEMBOUnitScoreInfo StageScores::GetUnitScore(int unit) const { return sumOf(m_stageScoreDic, unit); }
QEMBOUnitScoreInfo StageScores::GetSystemUnitScore(int unit) const { return sumOf(m_systemStageScoreDic, unit); }
QEMBOUnitScoreInfo StageScores::GetFreeUnitScore(int unit) const { return sumOf(m_freeStageScoreDic, unit); }
QEMBOUnitScoreInfo StageScores::GetUnitLatestScore(int unit) const {
  return sumOfUnit(unit, [=, this](int level) { return LatestScore(unit, level); });
}
// Played in this run, or before it, or on another device, whose best score serves.
const QEMBOStageScoreInfo* StageScores::LatestScore(int unit, int level) const {
  // Tried from the most recent source to the most general one: the latest map, the cache for the
  // present user, then the best score. Null is left when none of them has the level.
  if (const QEMBOStageScoreInfo* latest = find(m_latestStageScoreDic, unit, level)) return latest;
  if (const QEMBOStageScoreInfo* before = QB::Cache->GetStageScore(ID::usrId, unit, level)) return before;
  return GetSystemStageScore(unit, level);
}

const QEMBOStageScoreInfo* StageScores::GetSystemStageScore(int unit, int level) const {
  return find(m_systemStageScoreDic, unit, level);
}
const QEMBOStageScoreInfo* StageScores::GetFreeStageScore(int unit, int level) const {
  return find(m_freeStageScoreDic, unit, level);
}

// Adds up all units before dividing, so that answers weigh alike: 9 right of 10 and 10 right of 30
// give 19 / 40 = 0.475, not the mean of the two percentages.
QEMBOUnitScoreInfo StageScores::AverageOf(const std::vector<QEMBOUnitScoreInfo>& units) {
  QEMBOUnitScoreInfo all;
  std::map<ScoreTypeEnum, int> abilities, trainedIn;  // the sum of its scores; in so many units
  int levels = 0;
  for (const QEMBOUnitScoreInfo& unit : units) {
    // A set, so that a unit with two Memory games counts once for Memory; its abilityScore is
    // added once per unit too.
    std::set<ScoreTypeEnum> trained;
    for (const int level : Curriculum::Levels(unit.unit)) {
      ++levels;
      trained.insert(GameScoreTypeJsonMgr::Instance()->GetScoreType(unit.unit, level));
    }
    for (const ScoreTypeEnum ability : trained) ++trainedIn[ability];
    all.totalScore += unit.totalScore;
    all.totalTime += unit.totalTime;
    all.correctCount += unit.correctCount;
    all.errorCount += unit.errorCount;
    for (const auto& [ability, score] : unit.abilityScore) abilities[ability] += score;
  }
  const int answers = all.correctCount + all.errorCount;
  // With five levels to a full unit, units of 5 and 3 games with totals of 400 and 240 give 640 *
  // 5 / 8 = 400. Multiplying first loses less in the division, and max keeps an empty list from
  // dividing by zero.
  all.avgScore = all.totalScore * GradeTool::levels / std::max(levels, 1);  // as of a unit that has all its games
  if (answers > 0) {
    all.avgTime = all.totalTime / answers;
    all.correctPercent = float(all.correctCount) / float(answers);
  }
  using enum ScoreTypeEnum;
  // Memory scores of 80 and 60 in two units, beside a third without a Memory game, give 140 / 2 =
  // 70. For an ability that no unit trains, operator[] yields 0 and max makes the divisor 1.
  for (const ScoreTypeEnum ability : {Observe, Judge, Memory, Math, Logic})
    all.AddScore(ability, abilities[ability] / std::max(trainedIn[ability], 1));
  return all;
}
QEMBOUnitScoreInfo StageScores::GetAllUnitAvgScore() const {
  std::vector<QEMBOUnitScoreInfo> units;
  // The integer division leaves out the unit under way: with five levels to a unit, grade 13 gives
  // units 1 and 2.
  for (int unit = 1; unit <= QB::Account->GetUserInfo().grade / GradeTool::levels; ++unit)
    units.push_back(GetUnitScore(unit));
  return AverageOf(units);
}
int StageScores::GetAllStars() const {
  int stars = 0;
  for (int unit = 1; unit <= QB::Account->GetUserInfo().currentUnit() + 1; ++unit)
    stars += GetSystemUnitScore(unit).star();  // so that a star won again counts at once
  return stars;
}
int StageScores::GetUnitStars(int unit) const {
  int stars = 0;
  for (int level = 1; level <= GradeTool::levels; ++level) {
    const QEMBOStageScoreInfo* best = GetSystemStageScore(unit, level);
    // The condition adds 1 or 0: a level without a record and one with a score of 0 both add
    // nothing.
    stars += best && best->score > 0;
  }
  return stars;
}
int StageScores::GetGameStars(const std::string& code) const {
  const auto best = m_systemStageScoreDic.find(GradeTool::ToGameGrade(code));
  return best == m_systemStageScoreDic.end() || best->second.score < 1 ? 0 : best->second.scoreLevel();
}

// ---- counters that the server keeps for a day ----

static void getCounter(const std::string& userId, const char* key, Handler<bool, int> complete) {
  UF_GetDailyCachedDataRequest request;
  request.appCode = GlobalConfig::Instance()->appCode();
  request.userId = userId;
  request.key = key;
  // A key without a value is to come back as "0", which is a known 0. isNumber tells it from a
  // failed request, whose count is 0 as well.
  request.defaultValue = "0";
  WebMgr::GetDailyCachedData.Quietly(request, [=](const UF_TokenResponse& reply) {
    int count = 0;
    const bool isNumber = !reply.code && readNumber(reply.data, count);
    complete(isNumber, count);
  });
}
static void setCounter(const std::string& userId, const char* key, int count, Handler<bool> complete) {
  UF_UpdateDailyCachedDataRequest request;
  request.appCode = GlobalConfig::Instance()->appCode();
  request.userId = userId;
  request.key = key;
  request.value = std::to_string(count);
  WebMgr::UpdateDailyCachedData.Quietly(request, [=](const UF_TokenResponse& reply) { complete(reply.code == 0); });
}

static void getScoresS(Handler<bool, int> complete) {
  getCounter(ID::usrId, "gameS", [=, userId = ID::usrId](bool isKnown, int count) {
    // The user may change while the request runs; the count of the earlier one must not reach the
    // present player. complete is called either way.
    if (isKnown && userId == ID::usrId) DataMgr::Instance()->Player.sScoreCount = count;
    complete(isKnown, count);
  });
}
void StageScores::GetTodaySScoreCount(Handler<int> complete) {
  getScoresS([=](bool, int count) { complete(count); });
}
void StageScores::UpdateTodaySScoreCount(int offsetValue, Handler<int> complete) {
  constexpr int most = 10;
  getScoresS([=, userId = ID::usrId](bool isKnown, int count) {
    // An unknown count is not written back, as 0 plus the offset would overwrite the real one.
    // From 9, an offset of 1 stores 10, and the next call stops here with 10.
    if (!isKnown || count >= most) return complete(count);
    setCounter(userId, "gameS", count + offsetValue, [=](bool) { complete(count + offsetValue); });
  });
}
void StageScores::GetTodayReviewUnitTimes(const std::string& userId, Handler<int> complete) {
  getCounter(userId, "reviewedUnits", [=](bool, int count) { complete(count); });
}
void StageScores::UpdateTodayReviewUnitTimes(const std::string& userId, int times, Done complete) {
  // times replaces the stored count and is not added to it.
  setCounter(userId, "reviewedUnits", times, complete);
}

}  // namespace app
