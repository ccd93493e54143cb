// Activities such as the lottery, and the materials won in them.
#pragma once
#include "app/net/records/Envelopes.h"

namespace app {

struct UF_ActivityPageRequest : Record {
  RequestText appCode, activityCode;
  FIELDS(Record, appCode, activityCode)
};
struct UF_ActivityPageResponse : DataReply<Value> {};
struct ActivityDO : Record {
  std::string activityCode, activityName, activityPath, beginDate, endDate, imageUrl, description;
  FIELDS(Record, activityCode, activityName, activityPath, beginDate, endDate, imageUrl, description)
};
struct UF_ActivityPageResponse0 : DataReply<ActivityDO> {};
struct UF_ActivityActionRequest : Record {
  RequestText appCode, activityCode, userId, actionCode, orderType, entry, orderCode, produceCount, cumulative, role,
      city;
  bool repeatAbleWinning = false, canWinning = false;
  FIELDS(Record, appCode, activityCode, userId, actionCode, orderType, entry, orderCode, repeatAbleWinning, canWinning,
         produceCount, cumulative, role, city)
};
struct UF_ActivityActionResponseData : Record {
  std::string materialName, materialCode;
  int materialCount = 0;
  bool prize = false;
  FIELDS(Record, materialName, materialCode, materialCount, prize)
};
struct UF_ActivityActionResponse : DataReply<UF_ActivityActionResponseData> {};
struct UF_ActivityGetUserMaterialRequest : Record {
  RequestText appCode, activityCode, userId;
  FIELDS(Record, appCode, activityCode, userId)
};
struct ActivityGetUserMaterialResponseData : Record {
  int count = 0;
  std::string materialCode, materialName;
  bool prize = false;
  FIELDS(Record, count, materialCode, materialName, prize)
};
struct UF_ActivityGetUserMaterialResponse : DataReply<std::vector<ActivityGetUserMaterialResponseData>> {};
struct GetSingleUserMaterialRequest : UF_ActivityGetUserMaterialRequest {
  RequestText materialCode;
  bool ranking = false;
  FIELDS(UF_ActivityGetUserMaterialRequest, materialCode, ranking)
};
struct UserMaterialRankDO : Record {
  std::string userId, materialCode, materialName;
  int materialCount = 0, originalCount = 0, rank = 0;
  FIELDS(Record, userId, materialCode, materialName, materialCount, originalCount, rank)
};
struct GetSingleUserMaterialResponse : DataReply<UserMaterialRankDO> {};

}  // namespace app
