// Short-lived texts that the server keeps for a user.
#pragma once
#include "app/net/records/Envelopes.h"

namespace app {

// duration: seconds, 0 without end
struct SetCacheRequest : UF_BaseRequest {
  int duration = 0;
  std::string key, value;
  FIELDS(UF_BaseRequest, duration, key, value)
};
struct SetCacheResponse : DataReply<std::string> {};
struct GetCacheRequest : UF_BaseRequest {
  std::string key;
  FIELDS(UF_BaseRequest, key)
};
struct GetCacheResponse : DataReply<std::string> {};

}  // namespace app
