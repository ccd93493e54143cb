// The daily sign-in.
#pragma once
#include "app/net/records/Envelopes.h"

namespace app {

struct UF_SignGetRequest : UF_BaseRequest {
  RequestText code;
  FIELDS(UF_BaseRequest, code)
};
struct UF_SignGetResponseData : Record {
  std::string signRecord;
  int signCount = 0, isSign = 0;
  FIELDS(Record, signRecord, signCount, isSign)
};
struct UF_SignGetResponse : DataReply<UF_SignGetResponseData> {};
struct UF_SignInRequest : UF_BaseRequest {
  RequestText code, integralStrategyCode, propCode, propType, orderType, role, extra;
  int propNumber = 0;
  FIELDS(UF_BaseRequest, code, integralStrategyCode, propCode, propType, propNumber, orderType, role, extra)
};
struct UF_SignInResponseData : UF_SignGetResponseData {};
struct UF_SignInResponse : DataReply<UF_SignInResponseData> {};
struct UF_SignShareGetResponseData : UF_SignGetResponseData {
  int continueSignCount = 0;
  FIELDS(UF_SignGetResponseData, continueSignCount)
};
struct UF_SignShareGetResponse : DataReply<UF_SignShareGetResponseData> {};

}  // namespace app
