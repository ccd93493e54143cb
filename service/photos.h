#pragma once
#include "service/Call.h"

namespace app::service {

void forgetPhoto(Call& call);  // the one that the asking child wears

}  // namespace app::service
