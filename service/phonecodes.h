#pragma once
#include "service/Call.h"

namespace app::service {

bool isConfirmed(Call& call, const std::string& number);  // by its code, some minutes ago

}  // namespace app::service
