// What the app asks about itself: upgrades, start picture, server time, settings lists.
#pragma once
#include "app/net/records/Envelopes.h"

namespace app {

struct UF_GetAppLuanchRequest : Record {
  RequestText appCode;
  FIELDS(Record, appCode)
};
struct UF_GetAppLuanchResponseData : Record {
  std::string imageUrl, startupUrl, imageStartTime, imageEndTime;
  FIELDS(Record, imageUrl, startupUrl, imageStartTime, imageEndTime)
};
struct UF_GetAppLuanchResponse : DataReply<UF_GetAppLuanchResponseData> {};
struct GetUnitUnlockStarsConfigRequest : Record {
  RequestText appCode, pcode;
  FIELDS(Record, appCode, pcode)
};
struct UnitUnlockStars : Record {
  int type = 0;
  std::string code, name, value, description;
  FIELDS(Record, type, code, name, value, description)
};
struct GetUnitUnlockStarsConfigResponse : DataReply<std::vector<UnitUnlockStars>> {};
struct PlatformAPKUpgradeRequest : UF_BaseRequest {
  RequestText apkVersion, mac, updateType;
  int apkVersionCode = 0;
  FIELDS(UF_BaseRequest, apkVersion, mac, apkVersionCode, updateType)
};
struct PlatformAPKUpgradeResponseData : Record {
  std::string apkUrl, apkVersion, description, jumpUrl, updateMode, updateStrategy, updateType;
  FIELDS(Record, apkUrl, apkVersion, description, jumpUrl, updateMode, updateStrategy, updateType)
};
struct PlatformAPKUpgradeResponse : DataReply<PlatformAPKUpgradeResponseData> {};
struct UF_GetServerTimeRequest : UF_BaseRequest {
  RequestText format;
  FIELDS(UF_BaseRequest, format)
};
struct UF_GetServerTimeResponse : DataReply<std::string> {};
struct UF_GetActivityProcessingRequest : UF_BaseRequest {
  RequestText activityCode;
  FIELDS(UF_BaseRequest, activityCode)
};
struct UF_GetActivityProcessingResponse : DataReply<bool> {};
struct UF_GetFreeTrailConfigRequest : UF_BaseRequest {
  RequestText pcode;
  FIELDS(UF_BaseRequest, pcode)
};
struct UF_GetFreeTrailConfig : Record {
  std::string code, value;
  FIELDS(Record, code, value)
};
struct UF_GetFreeTrailConfigResponse : DataReply<std::vector<UF_GetFreeTrailConfig>> {};
struct UF_ListImageByCodeRequest : UF_BaseRequest {
  RequestText code, imageUrlKey;
  FIELDS(UF_BaseRequest, code, imageUrlKey)
};
// data: picture path by prop code
struct UF_ListImageByCodeResponse : DataReply<Value> {};

}  // namespace app
