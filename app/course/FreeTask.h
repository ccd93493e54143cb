// Today's unit of the free trial. When there are no free units the child is told so, and nothing else happens.
#pragma once
#include "app/data/Info.h"
#include "engine/handler.h"

namespace app {

struct FreeTask {
  static void Ask(QEMBOAgeGroup ageGroup, eng::Handler<int /*unit*/, bool /*all are finished*/> then);
  static void Start(QEMBOAgeGroup ageGroup);  // with that the age group is kept
};

}  // namespace app
