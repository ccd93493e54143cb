// The store of pictures, known by their ids. Bundles fill it; pictures fetched or painted while the app runs
// are added by hand. Decoding happens off the main thread, memory on the graphics card is taken when a picture
// is first drawn and given back with the last holder.
#pragma once
#include <memory>
#include <string>

#include "engine/geometry.h"

namespace eng {

struct PictureInfo {
  float w = 0, h = 0, pad = 0;    // canvas units; pad is a margin outside w and h, for shadows
  float slice[4] = {0, 0, 0, 0};  // left, top, right, bottom: corners keep their size when stretched
};

// Keeps one picture in the store. An id held twice is one picture.
class PictureHold {
 public:
  PictureHold() = default;
  PictureHold(std::string id, std::shared_ptr<const std::string> file, const PictureInfo& info);  // WebP, PNG, JPEG
  PictureHold(PictureHold&& other) noexcept;
  PictureHold& operator=(PictureHold other) noexcept;
  ~PictureHold();
  const std::string& id() const { return id_; }
  explicit operator bool() const { return !id_.empty(); }

 private:
  std::string id_;
};

struct Pictures {
  static bool has(const std::string& id);
  static PictureInfo info(const std::string& id);  // all zero when unknown
  // Is this really a picture? If so, `size` learns its width and height.
  static bool decodable(const std::string& file, PictureInfo* size = nullptr);
  // How solid it is, 0 to 255: `w` by `h` places, row by row from the top, margins included. Empty: unknown, damaged.
  static std::string alphas(const std::string& id, int w, int h);
  // Pixels, row by row from the top, four bytes each (red, green, blue, alpha): for codes, drawings, captures.
  static PictureHold fromPixels(std::string id, int w, int h, std::string rgba, const PictureInfo& info);
};

}  // namespace eng
