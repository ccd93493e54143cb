// Pictures that the app draws of a child's progress, to be shared or saved. Each lies in the app's own folder only
// until the next of its kind is drawn: who wants to keep one has it in the album.
#pragma once
#include <string>

namespace app {

struct DrawnPicture {
  static constexpr const char *shared = "share_", *information = "info";  // their kinds
  static std::string NewPath(const std::string& kind);
  static void ForgetAll();
};

}  // namespace app
