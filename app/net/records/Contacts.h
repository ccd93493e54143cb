// Delivery addresses, and the regions they are chosen from.
#pragma once
#include "app/net/records/Envelopes.h"

namespace app {

struct UF_AddContactInfoRequest : Record {
  RequestText appCode, userId, address, phone, realName, province, city, area;
  FIELDS(Record, appCode, userId, address, phone, realName, province, city, area)
};
struct UF_AddContactInfoResponse : DataReply<std::string> {};
struct UF_GetContactInfoRequest : UF_BaseRequest {};
struct ContactInfoData : UF_AddContactInfoRequest {
  std::string id;
  FIELDS(UF_AddContactInfoRequest, id)
  // Street and house. The address is "province,city,area,detail", and the detail may hold commas of its own.
  std::string showAddress() const {
    size_t detail = 0;
    for (int region = 0; region < 3; ++region) {
      const size_t comma = address.find(',', detail);
      if (comma == address.npos) return address.substr(0, address.find(','));
      detail = comma + 1;
    }
    return address.substr(detail);
  }
};
struct UF_GetContactInfoReponse : DataReply<std::vector<ContactInfoData>> {};
struct UF_UpdateContactInfoRequest : UF_AddContactInfoRequest {
  int64_t userContactId = 0;
  FIELDS(UF_AddContactInfoRequest, userContactId)
};
struct UF_UpdateContactInfoResponse : DataReply<std::string> {};
struct UF_GetCityListRequest : Record {};
struct AreaData : Record {
  std::string code, name;
  std::vector<std::string> children;
  FIELDS(Record, code, name, children)
};
struct CityData : Record {
  std::string code, name;
  std::vector<AreaData> children;
  FIELDS(Record, code, name, children)
};
struct ProviceData : Record {
  std::string code, name;
  std::vector<CityData> children;
  FIELDS(Record, code, name, children)
};
struct UF_GetCityListResponse : DataReply<std::vector<ProviceData>> {};

}  // namespace app
