// Http::send by way of a proxy that the app names, such as "http://10.0.0.2:8888". Other requests follow the proxy of
// the environment, and take none to this device.
#pragma once
#include "engine/http.h"

namespace eng {

uint64_t sendThroughProxy(std::string proxy, HttpRequest request, Handler<const HttpReply&> done);

}  // namespace eng
