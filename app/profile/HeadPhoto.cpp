#include "app/profile/HeadPhoto.h"

#include <SDL_image.h>

#include <algorithm>
#include <cmath>
#include <memory>

#include "engine/pictures.h"

namespace app {

using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;
static constexpr int bytesPerPixel = 4, jpegQuality = 90;

// Rounded up, the last places of a small picture would lie beyond its edge.
static int sourceOf(int place, int length) {
  return std::min(int(std::ceil(float(length) / HeadPhoto::side * float(place))), length - 1);
}

// How the telephone was held: a JPEG notes it among its Exif facts, which are a TIFF of their own.
class Exif {
 public:
  explicit Exif(std::string_view file) {
    constexpr std::string_view mark("Exif\0\0", 6);
    const size_t at = file.starts_with("\xff\xd8") ? file.find(mark) : file.npos;
    if (at != file.npos) tiff = file.substr(at + mark.size());
    isBigEndian = tiff.starts_with("MM");
  }
  unsigned Orientation() const {  // 1 to 8; 1: upright
    constexpr unsigned upright = 1, tag = 0x112, entrySize = 12;
    const size_t list = Number(4, 4), entries = Number(list, 2);
    for (size_t entry = list + 2; entry < list + 2 + entries * entrySize; entry += entrySize)
      if (Number(entry, 2) == tag) return Number(entry + 8, 2);
    return upright;
  }

 private:
  unsigned Number(size_t at, size_t bytes) const {  // 0 beyond the end
    if (at + bytes > tiff.size()) return 0;
    unsigned value = 0;
    for (size_t i = 0; i < bytes; ++i) value = value << 8 | uint8_t(tiff[at + (isBigEndian ? i : bytes - 1 - i)]);
    return value;
  }
  std::string_view tiff;
  bool isBigEndian = false;
};

struct Place {
  int x, y;
};
static Place beforeTurning(Place to, unsigned orientation) {  // within the square
  constexpr int last = HeadPhoto::side - 1;
  const bool liesOnSide = orientation >= 5 && orientation <= 8;
  if (liesOnSide) std::swap(to.x, to.y);
  if (orientation == 2 || orientation == 3 || orientation == 7 || orientation == 8) to.x = last - to.x;
  if (orientation == 3 || orientation == 4 || orientation == 6 || orientation == 7) to.y = last - to.y;
  return to;
}

std::optional<HeadPhoto> HeadPhoto::From(const std::string& file) {
  if (!eng::Pictures::decodable(file)) return {};
  const Surface decoded(IMG_Load_RW(SDL_RWFromConstMem(file.data(), int(file.size())), true), SDL_FreeSurface);
  if (!decoded) return {};
  const Surface source(SDL_ConvertSurfaceFormat(decoded.get(), SDL_PIXELFORMAT_RGBA32, 0), SDL_FreeSurface);
  if (!source) return {};
  const int square = std::min(source->w, source->h);  // in the middle, so that no face is squeezed
  const int left = (source->w - square) / 2, top = (source->h - square) / 2;
  const unsigned orientation = Exif(file).Orientation();
  HeadPhoto photo;
  for (int y = 0; y < side; ++y)
    for (int x = 0; x < side; ++x) {
      const Place from = beforeTurning({x, y}, orientation);
      const size_t row = size_t(top + sourceOf(from.y, square)) * size_t(source->pitch);
      const size_t column = size_t(left + sourceOf(from.x, square)) * bytesPerPixel;
      photo.rgba.append(static_cast<const char*>(source->pixels) + row + column, bytesPerPixel);
    }
  return photo;
}

template <class Save> static std::string encoded(std::string rgba, Save save) {
  constexpr int side = HeadPhoto::side;
  const Surface picture(
      SDL_CreateRGBSurfaceWithFormatFrom(rgba.data(), side, side, 32, side * bytesPerPixel, SDL_PIXELFORMAT_RGBA32),
      SDL_FreeSurface);
  std::string file(2 * rgba.size(), '\0');  // room even for noise
  SDL_RWops* to = SDL_RWFromMem(file.data(), int(file.size()));
  const bool isSaved = picture && save(picture.get(), to) == 0;
  file.resize(isSaved ? size_t(SDL_RWtell(to)) : 0);
  SDL_RWclose(to);
  return file;
}

std::string HeadPhoto::Png() const {
  return encoded(rgba, [](SDL_Surface* picture, SDL_RWops* to) { return IMG_SavePNG_RW(picture, to, false); });
}
std::string HeadPhoto::Jpeg() const {
  return encoded(rgba,
                 [](SDL_Surface* picture, SDL_RWops* to) { return IMG_SaveJPG_RW(picture, to, false, jpegQuality); });
}

}  // namespace app
