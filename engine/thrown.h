// For whoever has to tell a routine's failure from its end.
#pragma once
#include "engine/routine.h"

namespace eng {

bool hasJustThrown(const Routine& routine);  // it is the latest that an exception has ended

}  // namespace eng
