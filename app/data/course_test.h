// The app's tables of the course as tests know it: see service/course_test.h.
#pragma once
#include "app/core/AppConfig.h"
#include "app/core/Singletons.h"
#include "service/course_test.h"

namespace app {

class CourseTables {
 public:
  CourseTables() { forgetSingletons(); }  // they may have read the others already
  ~CourseTables() {
    PathConfig::builtin = shipped;
    forgetSingletons();
  }

 private:
  const std::string shipped = std::exchange(PathConfig::builtin, service::wholeCourse().content + "/builtin");
};

}  // namespace app
