// Play addresses of videos and how far the child has watched.
#pragma once
#include "app/net/records/Envelopes.h"

namespace app {

struct GetVideoUrlDecrptionRequest : UF_BaseRequest {
  RequestText playUrl, type = "aliCloud";
  int effectiveTime = 120;
  FIELDS(UF_BaseRequest, playUrl, type, effectiveTime)
};
struct GetVideoUrlDecrptionResponse : DataReply<std::string> {};
// duration: where the child stopped, in seconds
struct UF_UpdateVedioProgressRequest : UF_BaseRequest {
  RequestText role, objectCodeType, objectCode, contentCode;
  int position = 0, duration = 0;
  FIELDS(UF_BaseRequest, role, objectCodeType, objectCode, contentCode, position, duration)
};
struct UF_UpdateVedioProgressResponse : UF_BaseResponse {};
struct UF_GetVedioProgressRequest : UF_BaseRequest {
  RequestText objectCodeType, objectCode;
  FIELDS(UF_BaseRequest, objectCodeType, objectCode)
};
// position and duration (seconds) are null before the first play
struct UF_GetVedioProgressData : Record {
  std::string objectCodeType, objectCode, objectName, contentCode, contentName;
  Value position, duration;
  FIELDS(Record, objectCodeType, objectCode, objectName, contentCode, contentName, position, duration)
};
struct UF_GetVedioProgressResponse : DataReply<UF_GetVedioProgressData> {};

}  // namespace app
