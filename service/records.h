// One record of a kind and code for each user; the request's own fields make it. Both return the whole reply.
#pragma once
#include "service/Call.h"

namespace app::service {

Value keepRecord(Call& call, const char* kind, const std::string& code, std::initializer_list<const char*> fields);
Value record(Call& call, const char* kind, const std::string& code);

}  // namespace app::service
