#include "app/data/CacheManager.h"

#include "app/baselib/Json.h"
#include "app/data/UnitSum.h"
#include "engine/files.h"

namespace app {

APP_PART(CacheManager)

static const char* const key_StageScore = "key_StageScore";

static std::string scoreKey(const std::string& userId, int unit, int stage) {
  return userId + "_" + std::to_string(unit) + "_" + std::to_string(stage);
}

void CacheManager::Load() {
  if (!m_stageScoreDic.empty()) return;
  const std::string stored = Preferences::text(key_StageScore);
  if (!stored.empty() && !Json::DicFromJson(stored, m_stageScoreDic))
    Log::Error("the scores kept on this device cannot be read; new ones replace them");
}

void CacheManager::CacheStageScore(const std::string& userId, int unit, int stage,
                                   const QEMBOStageScoreInfo& scoreInfo) {
  Load();
  m_stageScoreDic[scoreKey(userId, unit, stage)] = scoreInfo;
  Preferences::set(key_StageScore, Json::DicToJson(m_stageScoreDic));
}

const QEMBOStageScoreInfo* CacheManager::GetStageScore(const std::string& userId, int unit, int stage) {
  Load();
  const auto score = m_stageScoreDic.find(scoreKey(userId, unit, stage));
  return score == m_stageScoreDic.end() ? nullptr : &score->second;
}

QEMBOUnitScoreInfo CacheManager::GetUnitScore(const std::string& userId, int unit) {
  QEMBOUnitScoreInfo sum = sumOfUnit(unit, [&](int level) { return GetStageScore(userId, unit, level); });
  sum.avgTime = sum.totalTime / std::max(sum.played, 1);  // of a level; elsewhere it is that of an answer
  return sum;
}

}  // namespace app
