/*
 * Turns the bytes of an image file into a square of 256 by 256 RGBA pixels, and that square into a
 * PNG or JPEG held in memory. From decodes, converts to one pixel layout and picks one source
 * pixel for each place. Png and Jpeg share encoded and differ in the writer they pass. A failure
 * gives no photo from From and an empty string from the writers.
 */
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
  // For a length of 100, place 255 gives 99.6, rounded up to 100, and is held at 99; for 1000 it
  // gives 997.
  return std::min(int(std::ceil(float(length) / HeadPhoto::side * float(place))), length - 1);
}

std::optional<HeadPhoto> HeadPhoto::From(const std::string& file) {
  if (!eng::Pictures::decodable(file)) return {};
  const Surface decoded(IMG_Load_RW(SDL_RWFromConstMem(file.data(), int(file.size())), true), SDL_FreeSurface);
  if (!decoded) return {};
  // Whatever the file held, each pixel now has four bytes in the order red, green, blue, alpha, on
  // which the copying below relies.
  const Surface source(SDL_ConvertSurfaceFormat(decoded.get(), SDL_PIXELFORMAT_RGBA32, 0), SDL_FreeSurface);
  if (!source) return {};
  HeadPhoto photo;
  for (int y = 0; y < side; ++y)
    for (int x = 0; x < side; ++x) {
      // Rows are stepped by pitch, since they may be padded. Height and width are scaled
      // separately, so an oblong picture is squeezed, not cropped.
      const size_t row = size_t(sourceOf(y, source->h)) * size_t(source->pitch);
      const size_t column = size_t(sourceOf(x, source->w)) * bytesPerPixel;
      photo.rgba.append(static_cast<const char*>(source->pixels) + row + column, bytesPerPixel);
    }
  return photo;
}

// Taken by value because SDL wants writable pixels and the surface uses this memory without
// copying it.
template <class Save> static std::string encoded(std::string rgba, Save save) {
  constexpr int side = HeadPhoto::side;
  const Surface picture(
      SDL_CreateRGBSurfaceWithFormatFrom(rgba.data(), side, side, 32, side * bytesPerPixel, SDL_PIXELFORMAT_RGBA32),
      SDL_FreeSurface);
  std::string file(2 * rgba.size(), '\0');  // room even for noise
  SDL_RWops* to = SDL_RWFromMem(file.data(), int(file.size()));
  const bool isSaved = picture && save(picture.get(), to) == 0;
  // The write position is the length of the file, and must be read before the stream is closed.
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
