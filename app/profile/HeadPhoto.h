// A photo of the album, made small for a head picture.
#pragma once
#include <optional>
#include <string>

namespace app {

struct HeadPhoto {
  static constexpr int side = 256;
  std::string rgba;  // row by row from the top

  static std::optional<HeadPhoto> From(const std::string& file);  // the file's content; none: that is no picture
  std::string Png() const;
  std::string Jpeg() const;
};

}  // namespace app
