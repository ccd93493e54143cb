// How the service and the app alike count the course: unit 3, level 2 is stage 12.
#pragma once

namespace app {

constexpr int levelsOfAUnit = 5;

}  // namespace app
