// Large files, such as films: sent as they are read, and in the part that a player asks for.
#pragma once
#include <httplib.h>

namespace app::service {

void sendInRanges(const std::string& path, const char* type, const httplib::Request& request, httplib::Response& reply);

}  // namespace app::service
