#include <gtest/gtest.h>

#include <random>

#include "engine/bitmap.h"

namespace eng {
namespace {

constexpr int side = 61;  // no whole number of bunches
constexpr int quad[] = {0, 1, 2, 0, 2, 3};

// Clear, of one colour, and of all colours and alphas, side by side: each has a way of its own through the brush.
void paint(Bitmap& picture, std::mt19937& dice) {
  for (int y = 0; y < picture.h; ++y)
    for (int x = 0; x < picture.w; ++x) {
      const uint32_t alpha = dice() % 256;
      const auto channel = [&] { return uint32_t(dice() % (alpha + 1)); };
      const uint32_t any = alpha << 24 | channel() << 16 | channel() << 8 | channel();
      const uint32_t pixel = y < 8 || (y > 30 && x < 47) ? 0 : x < 20 ? 0xFF204060 : any;
      picture.write({x, y, 1, 1}, &pixel, sizeof pixel);
    }
}

std::vector<uint32_t> drawn(const Brush& brush, const Triangles& triangles, std::initializer_list<Box> parts) {
  Bitmap canvas(side, side, true);
  for (int y = 0; y < side; ++y) std::fill_n(canvas.row(y), side, 0xFF806040);
  for (const Box& part : parts) brush.draw(canvas, part, triangles);
  std::vector<uint32_t> pixels;
  for (int y = 0; y < side; ++y) pixels.insert(pixels.end(), canvas.row(y), canvas.row(y) + side);
  return pixels;
}

TEST(Brushes, GiveTheSamePixelsWhateverTheirWidthAndTheParts) {
  std::mt19937 dice(1);
  Bitmap picture(64, 40, false);
  paint(picture, dice);
  const auto place = [&] { return std::uniform_real_distribution<float>(-20, side + 20)(dice); };
  for (int round = 0; round < 400; ++round) {
    const float left = place(), top = place(), right = place(), bottom = place(), slant = round % 3 ? 0 : place() / 4;
    const SDL_Color tint = round % 5 ? SDL_Color{255, 255, 255, 255} : SDL_Color{90, 20, 120, 130};
    const SDL_Vertex corners[] = {{{left, top}, tint, {0, 0}},
                                  {{right, top + slant}, tint, {1, 0}},
                                  {{right, bottom + slant}, tint, {1, 1}},
                                  {{left, bottom}, tint, {0, 1}}};
    const Triangles triangles{corners, quad, &picture, Blend(round % 4)};
    const int cut = int(dice() % side);
    const std::vector<uint32_t> atOnce = drawn(Brush::narrow(), triangles, {{0, 0, side, side}});
    const Box parts[] = {{cut, 0, side - cut, side}, {0, 0, cut, side}};
    ASSERT_TRUE(drawn(Brush::narrow(), triangles, {parts[0], parts[1]}) == atOnce) << round;
    ASSERT_TRUE(drawn(Brush::widest(), triangles, {parts[0], parts[1]}) == atOnce) << round;
  }
}

}  // namespace
}  // namespace eng
