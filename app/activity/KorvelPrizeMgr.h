// The tables of the regional edition.
// Promised to others: nothing in the app itself uses this.
#pragma once
#include "app/core/BaseJson.h"

namespace app {

struct KorvelConfig : Record {
  int unit = 0;  // the highest that is open
  FIELDS(Record, unit)
};
struct KorvelContentId : Record {  // row n belongs to unit n
  std::string name, contentId;
  FIELDS(Record, name, contentId)
};
struct KorvelPrize : Record {
  std::string userid, prizeName;
  FIELDS(Record, userid, prizeName)
};

struct KorvelPrizeMgr : BaseJson<KorvelPrizeMgr, KorvelPrize> {
  KorvelPrizeMgr() : BaseJson("korvelPrizeConfig") {}
  int Count() const { return int(jsonList.size()); }
  const KorvelPrize* GetInfo(int index) const {  // null: there is no such row
    if (index >= 0 && index < Count()) return &jsonList[size_t(index)];
    Log::Error((index < 0 ? "index有误：" : "KorvelPrizeMgr-index-溢出，index:") + std::to_string(index));
    return nullptr;
  }
};

}  // namespace app
