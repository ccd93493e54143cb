// A photo as the picker of a telephone gives it: upright, and cut to a square.
#pragma once
#include <string>

namespace app {

struct PickedPhoto {
  static std::string From(const std::string& file);  // both are a picture's content; none if that is no picture
};

}  // namespace app
