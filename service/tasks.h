// What the other areas tell the tasks.
#pragma once
#include "service/Call.h"

namespace app::service {

// The asking child has done this once more. assets/columns/tasks.json says which tasks count which deed.
void countDeed(Call& call, const std::string& deed);

}  // namespace app::service
