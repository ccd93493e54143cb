// What this device remembers by itself: the scores of the levels last played, which survive a restart, and small values
// that screens hand to each other during one run.
#pragma once
#include <map>

#include "app/core/GameEntry.h"
#include "app/data/QEMBOStageScoreInfo.h"

namespace app {

class CacheManager : public VexoManager {
 public:
  void CacheStageScore(const std::string& userId, int unit, int stage, const QEMBOStageScoreInfo& scoreInfo);
  const QEMBOStageScoreInfo* GetStageScore(const std::string& userId, int unit, int stage);  // null: none
  QEMBOUnitScoreInfo GetUnitScore(const std::string& userId, int unit);
  void Clear() { m_stageScoreDic.clear(); }  // from memory alone

  bool GetBool(const std::string& key, bool defaultValue = false) const { return Get(boolCacheDic, key, defaultValue); }
  int GetInt(const std::string& key, int defaultValue = 0) const { return Get(intCacheDic, key, defaultValue); }
  std::string GetString(const std::string& key, const std::string& defaultValue = {}) const {
    return Get(stringCacheDic, key, defaultValue);
  }
  void SetBool(const std::string& key, bool value) { boolCacheDic[key] = value; }
  void SetInt(const std::string& key, int value) { intCacheDic[key] = value; }
  void SetString(const std::string& key, const std::string& value) { stringCacheDic[key] = value; }

 private:
  template <class T> static T Get(const std::map<std::string, T>& from, const std::string& key, const T& otherwise) {
    const auto at = from.find(key);
    return at == from.end() ? otherwise : at->second;
  }
  void Load();
  std::map<std::string, QEMBOStageScoreInfo> m_stageScoreDic;  // "user_unit_level"
  std::map<std::string, std::string> stringCacheDic;
  std::map<std::string, int> intCacheDic;
  std::map<std::string, bool> boolCacheDic;
};

}  // namespace app
