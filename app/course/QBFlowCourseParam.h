// What the course page is opened with.
#pragma once
#include <string>

namespace app {

struct QBFlowCourseParam {
  std::string columnName;  // a part of the code of the page that shows first
  bool fromEntrance = false;
};

}  // namespace app
