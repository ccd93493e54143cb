// Things kept in memory by name, until they are replaced or their cache is cleared.
//
//   QBCacheMgr::Instance()->GetCache("faces").Set(address, texture);
#pragma once
#include <any>
#include <map>

#include "app/core/Singletons.h"

namespace app {

struct QBCacheObjInfo {
  std::string key;
  std::any obj;
};

class QBCache {
 public:
  std::string name;

  void Set(const std::string& key, std::any value) { m_data[key] = std::move(value); }
  std::any Get(const std::string& key) const { return m_data.contains(key) ? m_data.at(key) : std::any(); }
  void Clear() { m_data.clear(); }  // what nobody else holds gives its memory back
  std::vector<QBCacheObjInfo> CacheObjs() const {
    std::vector<QBCacheObjInfo> rows;
    for (const auto& [key, obj] : m_data) rows.push_back({key, obj});
    return rows;
  }

 private:
  std::map<std::string, std::any> m_data;
};

class QBCacheMgr : public MonoSingleton<QBCacheMgr> {
 public:
  QBCache& GetCache(const std::string& name) {  // made on first request
    m_caches[name].name = name;
    return m_caches[name];
  }
  void Clear() {  // the caches themselves stay
    for (auto& [name, cache] : m_caches) cache.Clear();
  }
  std::vector<std::string> CacheNames() const {
    std::vector<std::string> names;
    for (const auto& [name, cache] : m_caches) names.push_back(name);
    return names;
  }

 private:
  std::map<std::string, QBCache> m_caches;
};

}  // namespace app
