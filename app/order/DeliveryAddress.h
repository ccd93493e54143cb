// Where goods and prizes are sent. Of a user's addresses only the first is ever used.
#pragma once
#include <array>

#include "app/net/records/Contacts.h"
#include "engine/handler.h"

namespace app {

struct DeliveryAddress {
  bool isRead = false;                      // false: the server did not tell
  const ContactInfoData* record = nullptr;  // null: there is none. It lasts for the call.

  // Reads it anew, and keeps what it finds in DataMgr::playerContactInfo.
  static void Load(Handler<const DeliveryAddress&> complete);
};

// Province, city and area, of which each narrows the next. Names, not codes, tell the entries apart.
class CityListHand {
 public:
  enum Level { Province, City, Area, levels };

  void Init(std::vector<ProviceData> data);  // what is chosen already stays; without a choice, the first entries
  static const std::vector<CityData>& GetCityList(const std::vector<ProviceData>& proviceList,
                                                  const std::string& provinceName);
  static const std::vector<AreaData>& GetAreaList(const std::vector<CityData>& cityList, const std::string& cityName);

  std::vector<std::string> NamesAt(Level level) const;
  void Choose(Level level, const std::string& name);  // the levels below begin anew with their first entries
  std::array<std::string, levels> chosen;

  // ---- for others: nothing in the app calls these ----
  const std::vector<ProviceData>& GetProvinceList() const { return provinceList; }

 private:
  std::vector<ProviceData> provinceList;
};

}  // namespace app
