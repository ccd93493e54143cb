// Short-lived texts that the server keeps for a user.
#pragma once
#include "app/net/records/Envelopes.h"

namespace app {

// duration: seconds, 0 without end
struct SetCacheRequest : UF_BaseRequest {
  int duration = 0;
  RequestText key, value;
  FIELDS(UF_BaseRequest, duration, key, value)
};
struct SetCacheResponse : DataReply<std::string> {};
struct GetCacheRequest : UF_BaseRequest {
  RequestText key;
  FIELDS(UF_BaseRequest, key)
};
struct GetCacheResponse : DataReply<std::string> {};

}  // namespace app
