// What orders and gifts share.
#pragma once
#include "service/Call.h"

namespace app::service {

const Value& goods(Call& call, const char* kind, const std::string& code);  // refuses a code that the table lacks
void addMembership(Call& call, const std::string& orderType, int days);

}  // namespace app::service
