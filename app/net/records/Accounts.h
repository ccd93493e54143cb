// The account system: device users, outside logins (thirdType "wx", "apple", "xiaomi", "vivo", "phone"), SMS codes.
#pragma once
#include "app/net/OwnService.h"
#include "app/net/records/Envelopes.h"

namespace app {

struct ZuvireNormalVipInfo : Record {
  std::string userId;
  int isVip = 0;
  bool isChildVip = false;
  int64_t endTimestamp = 0;
  FIELDS(Record, userId, isVip, isChildVip, endTimestamp)
};
struct CreateDeviceRequest : UF_BaseRequest {
  RequestText apkVersion, epgVersion, product;
  FIELDS(UF_BaseRequest, apkVersion, epgVersion, product)
};
struct CreateDeviceResponseData : Record {
  std::string uid, deviceCode;
  FIELDS(Record, uid, deviceCode)
};
struct CreateDeviceResponse : UF_BaseResponse {
  CreateDeviceResponseData userInfo;
  FIELDS(UF_BaseResponse, userInfo)
};
struct PlatformDeviceBindRequest : Record {
  RequestText deviceCode, product;
  FIELDS(Record, deviceCode, product)
};
struct PlatformDeviceBindResponseData : Record {
  std::string uid, product, deviceCode;
  Dictionary<std::string> thridIds;
  FIELDS(Record, uid, product, deviceCode, thridIds)
};
struct PlatformDeviceBindResponse : Record {
  int code = 0;
  std::string guest;
  Dictionary<PlatformDeviceBindResponseData> userMap;
  FIELDS(Record, code, guest, userMap)
};
struct PlatformDeviceUnBindRequest : Record {
  RequestText deviceCode, deviceType, uid;
  FIELDS(Record, deviceCode, deviceType, uid)
};
struct PlatformDeviceUnBindResponse : UF_BaseResponse {};
struct UF_GetBindUidRequest : Record {
  RequestText apkVersion, epgVersion, product, thirdId, thirdType;
  FIELDS(Record, apkVersion, epgVersion, product, thirdId, thirdType)
};
struct UF_GetBindUidResponse : UF_BaseResponse {
  std::vector<std::string> bindList;
  FIELDS(UF_BaseResponse, bindList)
};
struct UF_GetBindListByUidRequest : Record {
  RequestText apkVersion, epgVersion, deviceType, uid;
  FIELDS(Record, apkVersion, epgVersion, deviceType, uid)
};
struct UF_GetBindListByUidResponseUserInfo : PlatformDeviceBindResponseData {};
struct UF_GetBindListByUidResponse : UF_BaseResponse {
  UF_GetBindListByUidResponseUserInfo userInfo;
  FIELDS(UF_BaseResponse, userInfo)
};
struct PlatformGetWXBindRequest : Record {
  RequestText userid;
  FIELDS(Record, userid)
};
struct PlatformGetWXBindResponse : Record {
  int code = 0;
  std::string value;
  FIELDS(Record, code, value)
};
struct PlatformAccessTokenRequest : Record {
  RequestText code, grantType, type;
  FIELDS(Record, code, grantType, type)
};
struct PlatformAccessTokenResponseData : Record {
  std::string accessToken, errMsg, openId, refreshToken, scope, text;
  int code = 0, errCode = 0, expiresIn = 0;
  FIELDS(Record, accessToken, code, errCode, errMsg, expiresIn, openId, refreshToken, scope, text)
};
struct PlatformAccessTokenResponse : DataReply<PlatformAccessTokenResponseData> {};
struct PlatformGetWXUserInfoRequest : Record {
  RequestText accessToken, openId, lang = "zh_CN";
  FIELDS(Record, accessToken, openId, lang)
};
struct PlatformGetWXUserInfoResponseData : Record {
  std::string city, country, errMsg, headImgUrl, nickName, openId, province, sex, text, unionId;
  int code = 0, errCode = 0;
  FIELDS(Record, city, code, country, errCode, errMsg, headImgUrl, nickName, openId, province, sex, text, unionId)
};
struct PlatformGetWXUserInfoResponse : Record {
  int code = 0;
  std::string value;
  PlatformGetWXUserInfoResponseData data;
  FIELDS(Record, code, value, data)
};
struct PlatformWXBindRequest : Record {
  RequestText apkVersion, cacheableLog = "{}", deviceCode, deviceType, epgVersion, product, thirdId, thirdType, uid,
                          unionid;
  FIELDS(Record, apkVersion, cacheableLog, deviceCode, deviceType, epgVersion, product, thirdId, thirdType, uid,
         unionid)
};
struct PlatformWXBindResponse : UF_BaseResponse {
  std::string bindUid;
  FIELDS(UF_BaseResponse, bindUid)
};
struct PlatformLogoutRequest : Record {
  RequestText apkVersion, deviceCode, epgVersion, product, uid;
  FIELDS(Record, apkVersion, deviceCode, epgVersion, product, uid)
};
struct PlatformLogoutResponse : UF_BaseResponse {
  std::string guestUid;
  FIELDS(UF_BaseResponse, guestUid)
};
struct UF_GetMobileVerifyRequest : Record {
  RequestText apkVersion, epgVersion, phoneNumber, product, type;
  FIELDS(Record, apkVersion, epgVersion, phoneNumber, product, type)
};
// code 501: asked too often
struct UF_GetMobileVerifyResponse : UF_BaseResponse {
  Own<std::string> phoneMessage;  // the file in which the message lies, where none can be sent
  FIELDS(UF_BaseResponse, phoneMessage)
};
struct UF_ConfirmVerifyRequest : UF_GetMobileVerifyRequest {
  RequestText verifyCode;
  FIELDS(UF_GetMobileVerifyRequest, verifyCode)
};
struct UF_ConfirmVerifyResponse : UF_BaseResponse {};
struct UF_UnbindRequest : UF_GetBindUidRequest {
  RequestText cacheableLog, uid;
  FIELDS(UF_GetBindUidRequest, cacheableLog, uid)
};
struct UF_UnbindResponse : UF_BaseResponse {};
struct UF_CancelUserRequest : UF_BaseRequest {
  RequestText apkVersion, deviceCode, deviceType, epgVersion, productId;
  FIELDS(UF_BaseRequest, apkVersion, deviceCode, deviceType, epgVersion, productId)
};
struct CancelUserResult : Record {
  std::string guestId;
  FIELDS(Record, guestId)
};
struct UF_CancleUserResponse : DataReply<CancelUserResult> {};
struct HuaWeiResponse : Record {
  std::string openId;
  FIELDS(Record, openId)
};
struct XiaoMiResponse : Record {
  std::string headImg, nickName;
  int64_t uid = 0;
  FIELDS(Record, headImg, nickName, uid)
};
struct ZuvireUserInfoResponseData : Record {
  bool isPuzzleVip = false, isChildPuzzleVip = false;
  std::string userId, userName, avatar;
  FIELDS(Record, isPuzzleVip, userId, userName, avatar, isChildPuzzleVip)
};
struct ZuvireVipInfo : Record {
  std::string name;
  int64_t endTimestamp = 0;
  FIELDS(Record, name, endTimestamp)
};
struct ZuvireUserInfoResponse : Record {
  ZuvireUserInfoResponseData data;
  std::string msg, status;
  std::vector<ZuvireVipInfo> privileges;
  FIELDS(Record, data, msg, status, privileges)
  ZuvireNormalVipInfo userInfo() const { return {{}, data.userId, data.isPuzzleVip, data.isChildPuzzleVip}; }
};
struct PayResponse : Record {
  int responseCode = 0;
  FIELDS(Record, responseCode)
};
// code 300: under way; 200: done; 201: download failed; 202: writing failed
struct AndroidDownLoadResponse : Record {
  int code = 0, progress = 0;
  std::string url;
  FIELDS(Record, code, url, progress)
};
struct ReceiveExperienceVipData : Record {
  std::string status, expireTime;
  FIELDS(Record, status, expireTime)
};
struct ReceiveExperienceVipResponse : DataReply<ReceiveExperienceVipData> {};

}  // namespace app
