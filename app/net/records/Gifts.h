// Gifts of the points shop, and the pendant that announces offers.
#pragma once
#include "app/net/records/Envelopes.h"
#include "app/net/records/Shares.h"

namespace app {

struct QemboMobileFreePageRequest : UF_BaseRequest {
  RequestText pageCode, shareCode, categoryCode, type;
  FIELDS(UF_BaseRequest, pageCode, shareCode, categoryCode, type)
};
struct PageMaterial : Record {
  std::string id, code, name, type, objectCode, imageUrl, description, path, extra, text;
  int sequence = 0;
  FIELDS(Record, id, code, name, type, objectCode, imageUrl, description, path, sequence, extra, text)
};
struct PageMaterialGroup : Record {
  std::string id, code, name, imageUrl, extra;
  int sequence = 0;
  std::vector<PageMaterial> materials;
  FIELDS(Record, id, code, name, imageUrl, sequence, materials, extra)
};
struct Page : Record {
  std::string id, code, name, type, path, imageUrl, description, onlineDate, offlineDate;
  std::vector<PageMaterialGroup> groups;
  FIELDS(Record, id, code, name, type, path, imageUrl, description, onlineDate, offlineDate, groups)
};
struct QemboMobileFreePage : Record {
  int goldCoinCount = 0, voucherCount = 0;
  std::vector<QemboUserShareHelpDO> qemboUserShareHelpList;
  Page page;
  FIELDS(Record, goldCoinCount, voucherCount, qemboUserShareHelpList, page)
};
struct QemboMobileFreePageResponse : DataReply<QemboMobileFreePage> {};
struct ExchangeRequest : Record {
  RequestText appCode, userId, propCode, propType, isFree;
  FIELDS(Record, appCode, userId, propCode, propType, isFree)
};
struct ExchangeResponse : DataReply<std::string> {};
struct UseGiftRequest : Record {
  RequestText appCode, source, userId, giftCode;
  FIELDS(Record, appCode, source, userId, giftCode)
};
// code 21502: too few points; 21503: out of stock
struct UseGiftResponse : DataReply<std::string> {};
struct DetailsGiftRequest : UF_BaseRequest {
  RequestText giftCode;
  FIELDS(UF_BaseRequest, giftCode)
};
struct GiftData : Record {
  std::string id, code, name, integralType, type, categoryCode, categoryName, beginDate, endDate, imageUrl, description,
      extra;
  int price = 0, giftAmount = 0, exchangeAmount = 0, integral = 0, effectiveDays = 0;
  FIELDS(Record, id, code, name, integralType, type, categoryCode, categoryName, price, giftAmount, exchangeAmount,
         integral, beginDate, endDate, effectiveDays, imageUrl, description, extra)
};
struct ResponseGift : DataReply<GiftData> {};
struct GetTypeExchangeGiftListRequest : UF_BaseRequest {
  RequestText categoryCode, status;
  FIELDS(UF_BaseRequest, categoryCode, status)
};
struct ExchangeGiftListResponseData : Record {
  std::string status, addTime, expireTime;
  GiftData gift;
  FIELDS(Record, status, addTime, expireTime, gift)
};
struct GetTypeExchangeGiftListResponse : DataReply<std::vector<ExchangeGiftListResponseData>> {};
struct PendantRequest : UF_BaseRequest {
  RequestText popupType, orderType;
  int loginCount = 0, period = 0;
  bool exceptPopupCount = false, renew = false;
  FIELDS(UF_BaseRequest, popupType, orderType, loginCount, exceptPopupCount, period, renew)
};
struct PendantResponseData : Record {
  std::string id, pagePath;
  FIELDS(Record, id, pagePath)
};
struct PendantResponse : DataReply<PendantResponseData> {};
struct PendantLogRequest : UF_BaseRequest {
  RequestText strategyId;
  FIELDS(UF_BaseRequest, strategyId)
};
struct PendantLogResponse : DataReply<std::string> {};

}  // namespace app
