// Drawing by the processor: into memory, from where only what has changed goes to the window.
#include <algorithm>
#include <bit>
#include <cstring>
#include <thread>

#include "engine/bitmap.h"

namespace eng {

static int blockBitsFor(int w) {
  constexpr int blocks = 64;
  return int(std::bit_width(unsigned(std::max(Bitmap::spare, (w + blocks - 1) / blocks) - 1)));
}

// Memory that is never drawn on, as is most of a layer's, is never taken from the system.
Bitmap::Bitmap(int w, int h, bool isDrawnOn)
    : w(w),
      h(h),
      pitch(w + spare),
      memory(size_t(pitch) * size_t(h + 1), !isDrawnOn),
      pixels(memory.get()),
      blockBits(blockBitsFor(w)),
      inked(size_t(h) + 1, isDrawnOn ? UINT64_MAX : 0) {}

bool Bitmap::isSolid(Box part) const {
  if (meet(part, {0, 0, w, h}) != part) return false;
  const auto hides = [](uint32_t pixel) { return pixel >> 24 == UINT8_MAX; };
  for (int y = part.y; y < part.y + part.h; ++y)
    if (!std::all_of(row(y) + part.x, row(y) + part.x + part.w, hides)) return false;
  return true;
}

void Bitmap::write(Box part, const void* rgba, int bytesInRow) {
  for (int y = part.y; y < part.y + part.h; ++y) {
    std::memcpy(row(y) + part.x, static_cast<const char*>(rgba) + (y - part.y) * bytesInRow, size_t(part.w) * 4);
    for (int block = part.x >> blockBits; block << blockBits < part.x + part.w; ++block) {
      const uint32_t* const begin = row(y) + (block << blockBits);
      const uint32_t* const end = row(y) + std::min((block + 1) << blockBits, w);
      if (std::any_of(begin, end, std::identity())) inked[size_t(y)] |= uint64_t(1) << block;
    }
  }
}

namespace {

class Processor final : public Device {
 public:
  Processor(SDL_Window& window, bool isHidden) : window_(window), isHidden_(isHidden) {}

  SDL_Point size() override {
    SDL_Point size = {};
    SDL_GetWindowSize(&window_, &size.x, &size.y);
    return size;
  }

  std::unique_ptr<Sheet> make(int w, int h, bool isDrawnOn) override {
    auto bitmap = std::make_unique<Bitmap>(w, h, isDrawnOn);
    return bitmap->pixels ? std::move(bitmap) : nullptr;
  }

  void write(Sheet& sheet, Box part, const void* rgba, int pitch) override {
    static_cast<Bitmap&>(sheet).write(part, rgba, pitch);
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
    brush_.draw(static_cast<Bitmap&>(sheet), clip, triangles);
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

  void share(Box part, long pixels, const std::function<void(Box)>& drawPiece) override {
    constexpr long worthAThread = 1'000'000;  // pixels
    constexpr int mostThreads = 4;
    static const int cores = std::clamp(int(std::thread::hardware_concurrency()), 1, mostThreads);
    const int bands = std::clamp(int(pixels / worthAThread), 1, cores);
    const auto band = [=](int number) {
      const int top = part.h * number / bands, bottom = part.h * (number + 1) / bands;
      return Box{part.x, part.y + top, part.w, bottom - top};
    };
    std::vector<std::jthread> others;
    for (int number = 1; number < bands; ++number) others.emplace_back(drawPiece, band(number));
    drawPiece(band(0));
  }

 private:
  void copy(const Bitmap& from, Box part, SDL_Surface& to) const {
    const auto rowOf = [&](int y) { return static_cast<char*>(to.pixels) + y * to.pitch; };
    if (to.format->format != SDL_PIXELFORMAT_XRGB8888) {
      SDL_ConvertPixels(part.w, part.h, SDL_PIXELFORMAT_RGBA32, from.row(part.y) + part.x, from.pitch * 4,
                        to.format->format, rowOf(part.y) + part.x * to.format->BytesPerPixel, to.pitch);
      return;
    }
    for (int y = part.y; y < part.y + part.h; ++y)  // nearly every display's order, four times as fast as the above
      brush_.copyWithBlueFirst(from.row(y) + part.x, reinterpret_cast<uint32_t*>(rowOf(y)) + part.x, part.w);
  }

  const Brush brush_ = Brush::widest();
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
