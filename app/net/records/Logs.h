// What the app reports about its use.
#pragma once
#include "app/net/records/Envelopes.h"

namespace app {

struct ZevrinBlackWhiteRequest : Record {
  RequestText userId;
  int type = 0;
  FIELDS(Record, userId, type)
};
struct ZevrinBlackWhiteResponse : Record {
  std::string result;
  FIELDS(Record, result)
};
struct AddLogKorvelRequest : Record {
  RequestText userid, terminalId, contentId, token, target, ip;
  FIELDS(Record, userid, terminalId, contentId, token, target, ip)
};
struct AddLogKorvelResponse : UF_BaseResponse {};
struct AddActivityLogRequest : Record {
  RequestText userid, score, code, sn, appVersion, carrier, platform, city, mobile, orderType, role, entry;
  int duration = 0, exp = 0, integral = 0;
  FIELDS(Record, userid, score, code, sn, appVersion, carrier, platform, city, duration, exp, integral, mobile,
         orderType, role, entry)
};
struct AddActivityLogResponse : UF_BaseResponse {
  bool mobileFlag = false;
  int rank = 0, exp = 0;
  FIELDS(UF_BaseResponse, mobileFlag, rank, exp)
};
struct AddRewardLogRequest : Record {
  RequestText userid, city, role, orderType, carrier, appVersion, platform, code, prize, mobile;
  FIELDS(Record, userid, city, role, orderType, carrier, appVersion, platform, code, prize, mobile)
};
struct AddRewardLogResponse : UF_BaseResponse {};
struct GetRewardLogListRequest : Record {
  bool pageable = false;
  int current = 0, pageSize = 0;
  RequestText appVersion, code, userid;
  FIELDS(Record, pageable, current, pageSize, appVersion, code, userid)
};
struct DataList : Record {
  std::string userid, prize, addDate, mobile;
  FIELDS(Record, userid, prize, addDate, mobile)
};
struct PB : Record {
  int current = 0, pageCount = 0, rowCount = 0, pageSize = 0, next = 0, prev = 0, first = 0, last = 0;
  std::vector<DataList> dataList;
  FIELDS(Record, current, pageCount, rowCount, pageSize, next, prev, first, last, dataList)
};
struct GetRewardLogListResponse : UF_BaseResponse {
  PB pb;
  FIELDS(UF_BaseResponse, pb)
};
struct AddOrderSuccessLogRequest : Record {
  RequestText appCode, areaCode, userId, orderType, sourceCode, sourceType, entry, platform, ip, apkVersion;
  FIELDS(Record, appCode, areaCode, userId, orderType, sourceCode, sourceType, entry, platform, ip, apkVersion)
};
struct AddOrderSuccessLogResponse : UF_BaseResponse {};
struct AddOrderFailedLogRequest : AddOrderSuccessLogRequest {};
struct AddOrderFailedLogResponse : UF_BaseResponse {};
struct UF_AddOrderFailedLogRequest : AddOrderSuccessLogRequest {
  RequestText role, orderCode, orderId, elementCode, elementType, contentCode, contentType, failReason;
  FIELDS(AddOrderSuccessLogRequest, role, orderCode, orderId, elementCode, elementType, contentCode, contentType,
         failReason)
};
struct UF_AddOrderFailedLogResponse : DataReply<std::string> {};
struct UF_CancelOrdingLogRequest : Record {
  RequestText appCode, userId, orderType, orderCode, areaCode, carrier, platform, ip, apkVersion;
  FIELDS(Record, appCode, userId, orderType, orderCode, areaCode, carrier, platform, ip, apkVersion)
};
struct UF_CancelOrdingLogResponse : DataReply<std::string> {};
struct OrderSuccessLogRequest : UF_BaseRequest {
  RequestText areaCode, role, orderType, sourceCode, sourceType, entry, platform, ip, apkVersion, payType, videoCode,
      contentCode, contentType;
  FIELDS(UF_BaseRequest, areaCode, role, orderType, sourceCode, sourceType, entry, platform, ip, apkVersion, payType,
         videoCode, contentCode, contentType)
};
struct OrderFailedLogRequest : UF_BaseRequest {
  RequestText areaCode, orderType, orderId, sourceCode, failReason, sourceType, entry, platform, ip, apkVersion,
      videoCode, contentCode, contentType;
  FIELDS(UF_BaseRequest, areaCode, orderType, orderId, sourceCode, failReason, sourceType, entry, platform, ip,
         apkVersion, videoCode, contentCode, contentType)
};
struct OrderSuccessLogResponse : UF_BaseResponse {};
struct OrderFailedLogResponse : UF_BaseResponse {};
struct UF_AddAccessLogRequest : AddOrderSuccessLogRequest {
  RequestText role, orderCode, accessCode, accessType, elementCode, elementType, logType;
  bool cachable = false;
  FIELDS(AddOrderSuccessLogRequest, role, orderCode, accessCode, accessType, elementCode, elementType, cachable,
         logType)
};
struct UF_AddAccessLogResponse : DataReply<std::string> {};
struct ButtonLogRequest : UF_BaseRequest {
  RequestText orderType, entry, buttonCode, buttonType, sourceCode, sourceType, areaCode, platform, ip, apkVersion,
      note, jsonData;
  FIELDS(UF_BaseRequest, orderType, entry, buttonCode, buttonType, sourceCode, sourceType, areaCode, platform, ip,
         apkVersion, note, jsonData)
};
struct ButtonLogResponse : UF_BaseResponse {};
struct OrderTraceLogRes : Record {
  std::string group, action, result;
  FIELDS(Record, group, action, result)
};
struct UF_UploadDeviceInfoRequest : UF_BaseRequest {
  RequestText mac, platform, apkVersion, brand, manufacturer, model, imei, packageName, resolution, entry, note,
      sdkVersionCode, sdkVersionName;
  FIELDS(UF_BaseRequest, mac, platform, apkVersion, brand, manufacturer, model, imei, packageName, resolution, entry,
         note, sdkVersionCode, sdkVersionName)
};
struct UF_UploadDeviceInfoResponse : UF_BaseResponse {};
struct VedioStartLogRequest : UF_BaseRequest {
  RequestText orderType, sourceCode, sourceType, metadataType, contentCode, contentType, vodType, entry, role,
      integralStrategyCode, areaCode, platform, ip, apkVersion;
  bool cachable = false;
  FIELDS(UF_BaseRequest, orderType, sourceCode, sourceType, metadataType, contentCode, contentType, vodType, entry,
         role, cachable, integralStrategyCode, areaCode, platform, ip, apkVersion)
};
struct VedioStartLogResponse : DataReply<std::string> {};
struct VedioEndLogRequest : UF_BaseRequest {
  int vodDuration = 0;
  FIELDS(UF_BaseRequest, vodDuration)
};
struct VedioEndLogResponse : DataReply<std::string> {};

}  // namespace app
