#pragma once
#include "service/Call.h"

namespace app::service {

bool isConfirmed(Call& call, const std::string& number);  // by its code, some minutes ago
void forgetNumber(Call& call, const std::string& number);
void forgetNumbers(Call& call);  // all that were asked about: codes do not say whose they are

}  // namespace app::service
