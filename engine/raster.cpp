// Drawing by the processor: each triangle row by row, four pixels at a time, into memory. Only what has changed goes to
// the window. A pixel comes out the same however the picture is cut into parts.
#include <algorithm>
#include <bit>
#include <cmath>
#include <cstring>
#include <thread>

#include "engine/device.h"

namespace eng {
namespace {

// ---- four pixels ----

constexpr int lanes = 4;
using Four = uint32_t __attribute__((vector_size(16)));  // pixels with red in the lowest byte, or numbers
using Places = int32_t __attribute__((vector_size(16)));
using Eight = uint16_t __attribute__((vector_size(16)));  // two channels of each pixel, with room for a product
constexpr Four counting = {0, 1, 2, 3};
static_assert(SDL_BYTEORDER == SDL_LIL_ENDIAN);

#define QUICK [[gnu::always_inline]] inline

struct Channels {
  Eight redBlue, greenAlpha;
};
QUICK Channels split(Four pixels) { return {Eight(pixels) & 0xFF, Eight(pixels) >> 8}; }
QUICK Four join(Channels of) { return Four(of.redBlue | of.greenAlpha << 8); }
QUICK Eight twice(Four numbers) { return Eight(numbers | numbers << 16); }
QUICK Channels forAllChannels(Four numbers) { return {twice(numbers), twice(numbers)}; }
QUICK bool isZero(Four numbers) {
  using Two = uint64_t __attribute__((vector_size(16)));
  return (Two(numbers)[0] | Two(numbers)[1]) == 0;
}

QUICK Eight times(Eight a, Eight b) {  // as parts of 255
  const Eight product = a * b + 128;
  return (product + (product >> 8)) >> 8;
}
QUICK Channels times(Channels a, Channels b) {
  return {times(a.redBlue, b.redBlue), times(a.greenAlpha, b.greenAlpha)};
}
QUICK Channels between(Channels from, Channels to, Eight part) {  // of 256
  const Eight rest = 256 - part;
  return {(from.redBlue * rest + to.redBlue * part + 128) >> 8,
          (from.greenAlpha * rest + to.greenAlpha * part + 128) >> 8};
}

QUICK Four blended(Four fresh, Four old, Blend blend) {
  const Four alpha = fresh >> 24;
  const Four kept = join(times(split(old), forAllChannels(blend == Blend::Cut ? alpha : 255 - alpha)));
  return blend == Blend::Over ? fresh + kept : kept;
}

QUICK Four load(const uint32_t* from) {
  Four pixels;
  std::memcpy(&pixels, from, sizeof pixels);
  return pixels;
}
QUICK void put(uint32_t* to, Four pixels, Blend blend) {
  if (blend == Blend::Over && isZero(pixels)) return;
  const bool hides = blend == Blend::Copy || (blend == Blend::Over && isZero(~pixels >> 24));
  if (!hides) pixels = blended(pixels, load(to), blend);
  std::memcpy(to, &pixels, sizeof pixels);
}

// Lays fourAt(x) on the pixels from x on, for a run of a row.
template <class Source> QUICK void putRun(uint32_t* row, int from, int to, Blend blend, Source fourAt) {
  int x = from;
  for (; x + lanes <= to; x += lanes) put(row + x, fourAt(x), blend);
  if (x == to) return;
  uint32_t last[lanes] = {};
  std::copy(row + x, row + to, last);
  put(last, fourAt(x), blend);
  std::copy_n(last, to - x, row + x);
}

// ---- sheets ----

struct Bitmap final : Sheet {
  // A spare row and a few pixels more let the last ones be read with their neighbours, which then count for nothing.
  Bitmap(int w, int h) : w(w), h(h), pixels(size_t(w) * size_t(h + 1) + lanes) {}
  uint32_t* row(int y) { return pixels.data() + size_t(y) * size_t(w); }
  const uint32_t* row(int y) const { return pixels.data() + size_t(y) * size_t(w); }
  const int w, h;
  std::vector<uint32_t> pixels;
};

constexpr int fineBits = 16, whole = 1 << fineBits;  // places in a picture, and shades, are in such parts

QUICK Places within(Places places, int last) {
  const Places low = {}, high = low + last;
  places = places < low ? low : places;
  return places > high ? high : places;
}

// The picture at four places, each mixed of the four pixels around it.
QUICK Four sample(const Bitmap& picture, Places u, Places v) {
  u = within(u, (picture.w - 1) * whole);
  v = within(v, (picture.h - 1) * whole);
  const Places columns = u >> fineBits, rows = v >> fineBits;
  const uint32_t *a = picture.row(rows[0]) + columns[0], *b = picture.row(rows[1]) + columns[1];
  const uint32_t *c = picture.row(rows[2]) + columns[2], *d = picture.row(rows[3]) + columns[3];
  const int below = picture.w;
  const Four upperLeft = {a[0], b[0], c[0], d[0]}, upperRight = {a[1], b[1], c[1], d[1]};
  const Four lowerLeft = {a[below], b[below], c[below], d[below]};
  const Four lowerRight = {a[below + 1], b[below + 1], c[below + 1], d[below + 1]};
  if (isZero((upperLeft ^ upperRight) | (upperLeft ^ lowerLeft) | (upperLeft ^ lowerRight))) return upperLeft;
  const Eight across = twice(Four(u >> 8) & 0xFF), down = twice(Four(v >> 8) & 0xFF);
  return join(between(between(split(upperLeft), split(upperRight), across),
                      between(split(lowerLeft), split(lowerRight), across), down));
}

// ---- a triangle ----

using Corners = const SDL_Vertex* [3];

// Something that changes evenly over a triangle, in fine parts, at the middles of pixels.
class Slope {
 public:
  template <class Of> Slope(const Corners& corners, Of valueOf) {
    const SDL_FPoint a = corners[0]->position, b = corners[1]->position, c = corners[2]->position;
    const double first = valueOf(*corners[0]), toB = valueOf(*corners[1]) - first, toC = valueOf(*corners[2]) - first;
    const double area = double(b.x - a.x) * (c.y - a.y) - double(c.x - a.x) * (b.y - a.y);
    const double across = (toB * (c.y - a.y) - toC * (b.y - a.y)) / area;
    down_ = (toC * (b.x - a.x) - toB * (c.x - a.x)) / area;
    anchor_ = int(std::clamp(a.x, 0.f, float(largest)));
    top_ = first + across * (anchor_ + 0.5 - a.x) + down_ * (0.5 - a.y);
    step_ = fine(across);
  }
  void goTo(int y) { atZero_ = fine(top_ + down_ * y) - step_ * uint32_t(anchor_); }
  int at(int x) const { return int(atZero_ + step_ * uint32_t(x)); }
  QUICK Places from(int x) const { return Places(uint32_t(at(x)) + counting * step_); }
  int step() const { return int(step_); }

 private:
  static constexpr int largest = 1 << 14;
  // Far outside the triangle it may wrap around; within, it comes out right again.
  static uint32_t fine(double value) { return uint32_t(std::llrint(std::clamp(value, -1e12, 1e12) * whole)); }
  double top_, down_;
  int anchor_;
  uint32_t step_, atZero_ = 0;
};

int firstPixelFrom(float place, int low, int high) {  // whose middle lies there or beyond
  return int(std::ceil(std::clamp(place - 0.5f, float(low), float(high))));
}

// Calls run(y, from, to) for the pixels whose middles it covers. Neighbours share no pixel and leave none out.
template <class Run> QUICK void eachRun(const Corners& corners, Box clip, Run run) {
  SDL_FPoint points[] = {corners[0]->position, corners[1]->position, corners[2]->position};
  std::ranges::sort(points, {}, &SDL_FPoint::y);
  const auto [top, middle, bottom] = points;
  const int last = firstPixelFrom(bottom.y, clip.y, clip.y + clip.h);
  for (int y = firstPixelFrom(top.y, clip.y, clip.y + clip.h); y < last; ++y) {
    const float height = float(y) + 0.5f;
    const auto crossing = [=](SDL_FPoint upper, SDL_FPoint lower) {
      const float x = upper.x + (lower.x - upper.x) * (height - upper.y) / (lower.y - upper.y);
      return firstPixelFrom(x, clip.x, clip.x + clip.w);
    };
    const int one = crossing(top, bottom), other = height < middle.y ? crossing(top, middle) : crossing(middle, bottom);
    if (one != other) run(y, std::min(one, other), std::max(one, other));
  }
}

uint32_t pixelOf(SDL_Color color) { return std::bit_cast<uint32_t>(color); }

void drawPlain(Bitmap& onto, Box clip, const Corners& corners, Blend blend) {
  const Four color = Four{} + pixelOf(corners[0]->color);
  eachRun(corners, clip,
          [&](int y, int from, int to) { putRun(onto.row(y), from, to, blend, [=](int) { return color; }); });
}

void drawShaded(Bitmap& onto, Box clip, const Corners& corners, Blend blend) {
  const auto shade = [&](uint8_t SDL_Color::*channel) {
    return Slope(corners, [=](const SDL_Vertex& corner) { return corner.color.*channel + 0.5; });
  };
  Slope shades[] = {shade(&SDL_Color::r), shade(&SDL_Color::g), shade(&SDL_Color::b), shade(&SDL_Color::a)};
  eachRun(corners, clip, [&](int y, int from, int to) {
    for (Slope& slope : shades) slope.goTo(y);
    putRun(onto.row(y), from, to, blend, [&](int x) {
      const Four alpha = Four(within(shades[3].from(x) >> fineBits, 255));
      Four pixels = alpha << 24;
      for (int channel = 0; channel < 3; ++channel) {
        const Four level = Four(within(shades[channel].from(x) >> fineBits, 255));
        pixels |= (level > alpha ? alpha : level) << 8 * channel;
      }
      return pixels;
    });
  });
}

void drawPicture(Bitmap& onto, Box clip, const Corners& corners, const Triangles& how) {
  const Bitmap& picture = static_cast<const Bitmap&>(*how.picture);
  Slope u(corners, [&](const SDL_Vertex& corner) { return double(corner.tex_coord.x) * picture.w - 0.5; });
  Slope v(corners, [&](const SDL_Vertex& corner) { return double(corner.tex_coord.y) * picture.h - 0.5; });
  const uint32_t color = pixelOf(corners[0]->color);
  const Channels tint = split(Four{} + color);
  const auto tinted = [=](Four pixels) { return color == UINT32_MAX ? pixels : join(times(split(pixels), tint)); };
  const bool goesAlong = how.exact && std::abs(u.step() - whole) < whole / 1024 && v.step() == 0;
  eachRun(corners, clip, [&](int y, int from, int to) {
    u.goTo(y);
    v.goTo(y);
    const int column = (u.at(from) + whole / 2) >> fineBits, row = (v.at(from) + whole / 2) >> fineBits;
    if (goesAlong && column >= 0 && column + (to - from) <= picture.w && row >= 0 && row < picture.h) {
      const uint32_t* source = picture.row(row) + column;
      putRun(onto.row(y), from, to, how.blend, [&](int x) { return tinted(load(source + (x - from))); });
    } else {
      putRun(onto.row(y), from, to, how.blend, [&](int x) { return tinted(sample(picture, u.from(x), v.from(x))); });
    }
  });
}

bool canBeSeen(const Corners& corners, Box clip) {
  const SDL_FPoint a = corners[0]->position, b = corners[1]->position, c = corners[2]->position;
  const auto [left, right] = std::minmax({a.x, b.x, c.x});
  const auto [top, bottom] = std::minmax({a.y, b.y, c.y});
  const double area = double(b.x - a.x) * (c.y - a.y) - double(c.x - a.x) * (b.y - a.y);
  return std::isnormal(area) && right > float(clip.x) && left < float(clip.x + clip.w) && bottom > float(clip.y) &&
         top < float(clip.y + clip.h);
}

// ---- the device ----

class Processor final : public Device {
 public:
  Processor(SDL_Window& window, bool isHidden) : window_(window), isHidden_(isHidden) {}

  SDL_Point size() override {
    SDL_Point size = {};
    SDL_GetWindowSize(&window_, &size.x, &size.y);
    return size;
  }

  std::unique_ptr<Sheet> make(int w, int h, bool) override { return std::make_unique<Bitmap>(w, h); }

  void write(Sheet& sheet, Box part, const void* rgba, int pitch) override {
    for (int y = 0; y < part.h; ++y)
      std::memcpy(static_cast<Bitmap&>(sheet).row(part.y + y) + part.x, static_cast<const char*>(rgba) + y * pitch,
                  size_t(part.w) * 4);
  }

  Pixels read(Sheet& sheet, Box part) override {
    const Bitmap& from = static_cast<Bitmap&>(sheet);
    const Box there = meet(part, {0, 0, from.w, from.h});
    Pixels pixels(part.w, part.h);
    for (int y = there.y; !there.empty() && y < there.y + there.h; ++y)
      std::memcpy(pixels.at(there.x - part.x, y - part.y), from.row(y) + there.x, size_t(there.w) * 4);
    return pixels;
  }

  void draw(Sheet& sheet, Box clip, const Triangles& triangles) override {
    Bitmap& onto = static_cast<Bitmap&>(sheet);
    clip = meet(clip, {0, 0, onto.w, onto.h});
    for (size_t first = 0; first + 2 < triangles.indices.size(); first += 3) {
      const auto corner = [&](size_t number) { return &triangles.vertices[size_t(triangles.indices[first + number])]; };
      const Corners corners = {corner(0), corner(1), corner(2)};
      if (!canBeSeen(corners, clip)) continue;
      const uint32_t color = pixelOf(corners[0]->color);
      const bool isPlain = color == pixelOf(corners[1]->color) && color == pixelOf(corners[2]->color);
      if (triangles.picture) drawPicture(onto, clip, corners, triangles);
      else if (isPlain) drawPlain(onto, clip, corners, triangles.blend);
      else drawShaded(onto, clip, corners, triangles.blend);
    }
  }

  void show(Sheet& sheet, std::span<const Box> changed) override {
    SDL_Surface* surface = isHidden_ ? nullptr : SDL_GetWindowSurface(&window_);
    if (!surface) return;
    const Bitmap& from = static_cast<Bitmap&>(sheet);
    std::vector<SDL_Rect> rects;
    for (const Box& box : changed) {
      const Box part = meet(box, {0, 0, std::min(from.w, surface->w), std::min(from.h, surface->h)});
      if (part.empty()) continue;
      copy(from, part, *surface);
      rects.push_back({part.x, part.y, part.w, part.h});
    }
    SDL_UpdateWindowSurfaceRects(&window_, rects.data(), int(rects.size()));
  }

  void share(Box part, const std::function<void(Box)>& drawPiece) override {
    constexpr int worthAThread = 200'000, mostThreads = 4;  // pixels
    static const int cores = std::clamp(int(std::thread::hardware_concurrency()), 1, mostThreads);
    const int bands = std::clamp(part.w * part.h / worthAThread, 1, cores);
    const auto band = [=](int number) {
      const int top = part.h * number / bands, bottom = part.h * (number + 1) / bands;
      return Box{part.x, part.y + top, part.w, bottom - top};
    };
    std::vector<std::jthread> others;
    for (int number = 1; number < bands; ++number) others.emplace_back(drawPiece, band(number));
    drawPiece(band(0));
  }

 private:
  static void copy(const Bitmap& from, Box part, SDL_Surface& to) {
    const auto rowOf = [&](int y) { return static_cast<char*>(to.pixels) + y * to.pitch; };
    if (to.format->format != SDL_PIXELFORMAT_XRGB8888) {
      SDL_ConvertPixels(part.w, part.h, SDL_PIXELFORMAT_RGBA32, from.row(part.y) + part.x, from.w * 4,
                        to.format->format, rowOf(part.y) + part.x * to.format->BytesPerPixel, to.pitch);
      return;
    }
    for (int y = part.y; y < part.y + part.h; ++y)  // nearly every display's order, four times as fast as the above
      putRun(reinterpret_cast<uint32_t*>(rowOf(y)), part.x, part.x + part.w, Blend::Copy, [&](int x) {
        const Four pixels = load(from.row(y) + x);
        return (pixels & 0xFF) << 16 | (pixels & 0xFF00) | (pixels >> 16 & 0xFF);
      });
  }

  SDL_Window& window_;
  const bool isHidden_;
};

}  // namespace

std::unique_ptr<Device> Device::processor(SDL_Window& window, bool isHidden) {
  SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");  // or the window's pixels would go through the imitated card
  if (!isHidden && !SDL_GetWindowSurface(&window)) return nullptr;
  return std::make_unique<Processor>(window, isHidden);
}

}  // namespace eng
