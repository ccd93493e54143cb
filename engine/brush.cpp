#include <algorithm>
#include <bit>
#include <cmath>
#include <cstring>
#include <utility>

#include "engine/bitmap.h"

namespace eng {
namespace {

constexpr int lanes = 4;
using Bunch = uint32_t __attribute__((vector_size(4 * lanes)));
constexpr Bunch counting = {0, 1, 2, 3};

[[gnu::always_inline]] inline bool isZero(Bunch numbers) {
  using Two = uint64_t __attribute__((vector_size(4 * lanes)));
  return (Two(numbers)[0] | Two(numbers)[1]) == 0;
}

#include "engine/brush.inc"

}  // namespace

Brush Brush::narrow() { return {eng::draw, eng::copyWithBlueFirst}; }

}  // namespace eng
