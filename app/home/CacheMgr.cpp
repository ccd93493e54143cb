/*
 * Looks answers up by key and sweeps out the expired ones once a minute; until that sweep, GetData
 * still returns them.
 */
#include "app/home/CacheMgr.h"

#include "app/core/AppPart.h"
#include "engine/routine.h"

namespace app {

Arg CacheMgr::GetData(const std::string& key) const {
  const auto found = datas.find(key);
  return found == datas.end() ? Arg() : found->second.data;
}
void CacheMgr::start() {
  every(60, [this] { std::erase_if(datas, [](const auto& entry) { return Time::now > entry.second.expired; }); });
}

APP_PART(CacheMgr)

}  // namespace app
