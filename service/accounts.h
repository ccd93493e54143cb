// Closed accounts. Their numbers stay known, so that a device which was away brings nothing of the child back.
#pragma once
#include "service/Call.h"

namespace app::service {

bool isClosed(const Call& call, const std::string& user);
void refuseTheClosed(const Call& call);  // throws when the request tells of such a child

}  // namespace app::service
