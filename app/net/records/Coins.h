// Coins ("gold_coin") and points ("integral").
#pragma once
#include "app/net/records/Envelopes.h"

namespace app {

struct UF_CoinAddRequest : UF_BaseRequest {
  RequestText strategyCode, description, extra;
  FIELDS(UF_BaseRequest, strategyCode, description, extra)
};
struct UF_CoinAddResponse : DataReply<int> {};
struct UF_CoinGetRequest : UF_BaseRequest {
  RequestText type = "integral";
  FIELDS(UF_BaseRequest, type)
};
struct UF_CoinGetResponseData : Record {
  int count = 0;
  FIELDS(Record, count)
};
struct UF_CoinGetResponse : DataReply<UF_CoinGetResponseData> {};
struct UF_CoinUseRequest : UF_BaseRequest {
  int count = 0;
  RequestText source, description, extra, type = "integral";
  FIELDS(UF_BaseRequest, count, source, description, extra, type)
};
struct UF_CoinUseResponse : DataReply<int> {};
struct GetIntegralLogByPageRequest : UF_BaseRequest {
  RequestText type, integralType;
  int pageNumber = 1, pageSize = 10;
  FIELDS(UF_BaseRequest, type, integralType, pageNumber, pageSize)
};
struct IntegralLog : Record {
  std::string id, addTime, appCode, count, description, extra, operation, siteId, source, type, userId;
  FIELDS(Record, id, addTime, appCode, count, description, extra, operation, siteId, source, type, userId)
};
struct PaginationBeanIntegralLog : Record {
  int current = 0, first = 0, last = 0, next = 0, pageCount = 0, pageSize = 0, prev = 0, rowCount = 0, start = 0;
  std::vector<IntegralLog> dataList;
  FIELDS(Record, current, first, last, next, pageCount, pageSize, prev, rowCount, start, dataList)
};
struct GetIntegralLogByPageResponse : DataReply<PaginationBeanIntegralLog> {};
struct GetIntegralLogRequest : Record {
  RequestText appCode, userId, type, integralType;
  FIELDS(Record, appCode, userId, type, integralType)
};
struct GetIntegralLogResponse : DataReply<std::vector<IntegralLog>> {};
struct GetIntegralStrategyInfoRequest : Record {
  RequestText appCode, code;
  FIELDS(Record, appCode, code)
};
struct IntegralStrategyDO : Record {
  std::string code, name;
  int integral = 0;
  FIELDS(Record, code, name, integral)
};
struct GetIntegralStrategyInfoResponse : DataReply<std::vector<IntegralStrategyDO>> {};
struct ExchangeIntegralWithPointRequest : Record {
  RequestText appCode, userId;
  int pointCount = 0;
  FIELDS(Record, appCode, userId, pointCount)
};
struct ExchangeIntegralWithPointResult : Record {
  int current = 0, increment = 0;
  FIELDS(Record, current, increment)
};
// code 20805: nothing to exchange; 20806: too few points; 20807: no such user
struct ExchangeIntegralWithPointResponse : DataReply<ExchangeIntegralWithPointResult> {};

}  // namespace app
