/*
 * Turns the bytes of a picture file into the bytes of a PNG that is upright, square and at most
 * 512 pixels wide. The picture is decoded, its middle square is chosen, and each target pixel is
 * fetched from the place it had before turning. The turn comes from the Exif facts in the file's
 * bytes, which are read separately from the decoding. Any step that fails ends in an empty string.
 */
#include "app/account/PickedPhoto.h"

#include <SDL_image.h>

#include <algorithm>
#include <cstdint>
#include <memory>
#include <string_view>
#include <utility>

#include "engine/pictures.h"

namespace app {

using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;

// How the telephone was held: a JPEG notes it among its Exif facts, which are a TIFF of their own.
class Exif {
 public:
  // Keeps only a view into the file, so the file's bytes must outlive this object. Offsets inside
  // a TIFF count from its own beginning, hence the cut right after the mark. Without a JPEG start
  // or a mark the view stays empty, and Orientation answers 1.
  explicit Exif(std::string_view file) {
    // The length is given because the mark ends in two zero bytes, at which a plain C string would
    // stop.
    constexpr std::string_view mark("Exif\0\0", 6);
    const size_t at = file.starts_with("\xff\xd8") ? file.find(mark) : file.npos;
    if (at != file.npos) tiff = file.substr(at + mark.size());
    isBigEndian = tiff.starts_with("MM");
  }
  unsigned Orientation() const {  // 1 to 8; 1: upright
    constexpr unsigned upright = 1, tag = 0x112, entrySize = 12;
    // Byte 4 of a TIFF holds the offset of its first list, which begins with a two-byte count.
    // Each entry has 12 bytes: tag, type, count, and from byte 8 the value.
    const size_t list = Number(4, 4), entries = Number(list, 2);
    for (size_t entry = list + 2; entry < list + 2 + entries * entrySize; entry += entrySize)
      if (Number(entry, 2) == tag) return Number(entry + 8, 2);
    return upright;
  }

 private:
  unsigned Number(size_t at, size_t bytes) const {  // 0 beyond the end
    if (at + bytes > tiff.size()) return 0;
    unsigned value = 0;
    // Takes the most significant byte first in either byte order: 01 12 in a big-endian file and
    // 12 01 in a little-endian one both give 0x112. The cast keeps bytes above 0x7f from becoming
    // negative.
    for (size_t i = 0; i < bytes; ++i) value = value << 8 | uint8_t(tiff[at + (isBigEndian ? i : bytes - 1 - i)]);
    return value;
  }
  std::string_view tiff;
  bool isBigEndian = false;
};

struct Place {
  int x, y;
};
// Works backwards, from a pixel of the upright picture to its place in the stored one. With side 4
// and orientation 6, the target (3, 0) is swapped to (0, 3) and then mirrored to (0, 0). The swap
// must come before the mirroring. Values outside 2 to 8 change nothing.
static Place beforeTurning(Place to, int side, unsigned orientation) {  // within the square
  const int last = side - 1;
  const bool liesOnSide = orientation >= 5 && orientation <= 8;
  if (liesOnSide) std::swap(to.x, to.y);
  if (orientation == 2 || orientation == 3 || orientation == 7 || orientation == 8) to.x = last - to.x;
  if (orientation == 3 || orientation == 4 || orientation == 6 || orientation == 7) to.y = last - to.y;
  return to;
}

static uint32_t& pixel(SDL_Surface& surface, Place at) {
  // The pitch counts bytes and may include padding, so the row is found before the cast to pixels.
  // The surface must have four bytes per pixel.
  return reinterpret_cast<uint32_t*>(static_cast<char*>(surface.pixels) + at.y * surface.pitch)[at.x];
}

std::string PickedPhoto::From(const std::string& file) {
  constexpr int largest = 512;
  if (!eng::Pictures::decodable(file)) return {};
  const Surface decoded(IMG_Load_RW(SDL_RWFromConstMem(file.data(), int(file.size())), true), SDL_FreeSurface);
  if (!decoded) return {};
  // Brings every kind of picture to the four-byte layout that pixel() relies on.
  const Surface source(SDL_ConvertSurfaceFormat(decoded.get(), SDL_PIXELFORMAT_RGBA32, 0), SDL_FreeSurface);
  if (!source) return {};
  // Small pictures aren't enlarged. A photo of 4000 by 3000 gives square 3000, side 512, left 500
  // and top 0.
  const int square = std::min(source->w, source->h), side = std::min(square, largest);
  const int left = (source->w - square) / 2, top = (source->h - square) / 2;
  const Surface cut(SDL_CreateRGBSurfaceWithFormat(0, side, side, 32, SDL_PIXELFORMAT_RGBA32), SDL_FreeSurface);
  if (!cut) return {};
  const unsigned orientation = Exif(file).Orientation();
  for (int y = 0; y < side; ++y)
    for (int x = 0; x < side; ++x) {
      // The middle square covers the same area however the photo is turned, so it can be cut in
      // stored coordinates and turned within itself.
      const Place from = beforeTurning({x, y}, side, orientation);
      pixel(*cut, {x, y}) = pixel(*source, {left + from.x * square / side, top + from.y * square / side});
    }
  std::string picture(size_t(side) * size_t(side) * 5 + 4096, '\0');  // room even for noise
  SDL_RWops* to = SDL_RWFromMem(picture.data(), int(picture.size()));
  // The stream is left open because its position, read next, is the length of the PNG.
  const bool isSaved = IMG_SavePNG_RW(cut.get(), to, false) == 0;
  picture.resize(isSaved ? size_t(SDL_RWtell(to)) : 0);
  SDL_RWclose(to);
  return picture;
}

}  // namespace app
