/*
 * Fetches the user's first address and runs the three-level choice of province, city and area.
 * Load passes its result to a handler after copying it to DataMgr. CityListHand holds the region
 * tree and one chosen name a level; the lists for the lower levels are found by walking down the
 * tree along those names.
 */
#include "app/order/DeliveryAddress.h"

#include <algorithm>

#include "app/account/PlayerMgr.h"
#include "app/core/Log.h"
#include "app/data/DataMgr.h"
#include "engine/lists.h"

namespace app {

void DeliveryAddress::Load(Handler<const DeliveryAddress&> complete) {
  PlayerMgr::Instance()->GetAddressInfo([complete](bool isRead) {
    // A reference into PlayerMgr's own list, not a copy, which is why the record handed on must
    // not be kept after the handler returns.
    const std::vector<ContactInfoData>& all = PlayerMgr::Instance()->AddressList();
    if (!isRead || all.empty()) {
      Log::Info(isRead ? "收件人信息为空，提示去填写" : "获取收件人信息失败");
      return complete({isRead});
    }
    const ContactInfoData& first = all.front();
    // Filled before complete runs, so the handler can already read it. A failed read or an empty
    // list leaves the earlier contact in place.
    DataMgr::Instance()->playerContactInfo = {first.showAddress(), first.realName, first.province, first.city,
                                              first.area,          first.phone,    first.id};
    complete({true, &first});
  });
}

template <class Region> static const auto& childrenOf(const std::vector<Region>& regions, const std::string& name) {
  // An unknown name leads to this empty region. It is static because the caller receives a
  // reference to its children, which must outlive the call.
  static const Region nowhere;
  const auto found = std::ranges::find(regions, name, &Region::name);
  return (found == regions.end() ? nowhere : *found).children;
}
template <class Region> static std::vector<std::string> namesOf(const std::vector<Region>& regions) {
  std::vector<std::string> names;
  for (const Region& region : regions)
    if (!isAmong(names, region.name)) names.push_back(region.name);
  return names;
}

const std::vector<CityData>& CityListHand::GetCityList(const std::vector<ProviceData>& proviceList,
                                                       const std::string& provinceName) {
  return childrenOf(proviceList, provinceName);
}
const std::vector<AreaData>& CityListHand::GetAreaList(const std::vector<CityData>& cityList,
                                                       const std::string& cityName) {
  return childrenOf(cityList, cityName);
}

void CityListHand::Init(std::vector<ProviceData> data) {
  provinceList = std::move(data);
  if (chosen[Province].empty() && !provinceList.empty()) Choose(Province, provinceList.front().name);
}

std::vector<std::string> CityListHand::NamesAt(Level level) const {
  if (level == Province) return namesOf(provinceList);
  const std::vector<CityData>& cities = GetCityList(provinceList, chosen[Province]);
  return level == City ? namesOf(cities) : namesOf(GetAreaList(cities, chosen[City]));
}

void CityListHand::Choose(Level level, const std::string& name) {
  // Stores the name and compares it with the old one in a single step. Choosing the same name
  // again leaves the lower levels alone.
  if (std::exchange(chosen[level], name) == name) return;
  // Runs from the top down, since NamesAt reads the choices above the level it lists. A new
  // province (0) first sets the city (1) and then the area (2) of that city; a new area changes
  // nothing else.
  for (int below = level + 1; below < levels; ++below) {
    const std::vector<std::string> names = NamesAt(Level(below));
    // An empty list clears the choice, so no name from the former branch stays behind.
    chosen[size_t(below)] = names.empty() ? "" : names.front();
  }
}

}  // namespace app
