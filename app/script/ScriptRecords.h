// Records that several rooms hand to scripts.
#pragma once
#include "app/core/DateTime.h"
#include "app/script/Crossing.h"

namespace app {

SCRIPT_RECORD(DateTime, seconds)

}  // namespace app
