// Sharing with friends and their help.
#pragma once
#include "app/net/records/Envelopes.h"

namespace app {

struct AddQemboUserShareRequest : Record {
  RequestText appCode, userId, code, name, description, endDate;
  FIELDS(Record, appCode, userId, code, name, description, endDate)
};
struct QemboUserShare : Record {
  std::string addTime, code, description, id, inviteCode, name, siteId, status, userId, endDate;
  FIELDS(Record, addTime, code, description, id, inviteCode, name, siteId, status, userId, endDate)
};
struct AddQemboUserShareResponse : DataReply<QemboUserShare> {};
struct GetQemboUserShareRequest : Record {
  RequestText appCode, userId, code;
  FIELDS(Record, appCode, userId, code)
};
struct GetQemboUserShareResponse : DataReply<QemboUserShare> {};
struct GetQemboUserShareHelpAllListShareRequest : Record {
  RequestText appCode, shareId;
  FIELDS(Record, appCode, shareId)
};
struct QemboUserShareHelpDO : Record {
  std::string id, addTime, imageUrl, name;
  FIELDS(Record, id, addTime, imageUrl, name)
};
struct GetQemboUserShareHelpAllListShareResponse : DataReply<std::vector<QemboUserShareHelpDO>> {};
struct AwardSharingUserRequest : Record {
  RequestText appCode, userId, openId, strategyCode;
  FIELDS(Record, appCode, userId, openId, strategyCode)
};
struct AwardSharingUserResponse : DataReply<std::string> {};

}  // namespace app
