#include <algorithm>
#include <bit>
#include <cmath>
#include <cstring>
#include <utility>

#include "engine/bitmap.h"

#ifdef __x86_64__
#include <immintrin.h>

#ifdef __clang__
#pragma clang attribute push(__attribute__((target("avx2"))), apply_to = function)
#else
#pragma GCC push_options
#pragma GCC target("avx2")
#endif
namespace eng {
namespace {

constexpr int lanes = 8;
using Bunch = uint32_t __attribute__((vector_size(4 * lanes)));
constexpr Bunch counting = {0, 1, 2, 3, 4, 5, 6, 7};

[[gnu::always_inline]] inline bool isZero(Bunch numbers) {
  return _mm256_testz_si256(__m256i(numbers), __m256i(numbers));
}

#include "engine/brush.inc"

}  // namespace
}  // namespace eng
#ifdef __clang__
#pragma clang attribute pop
#else
#pragma GCC pop_options
#endif

eng::Brush eng::Brush::widest() {
  return __builtin_cpu_supports("avx2") ? Brush{eng::draw, eng::copyWithBlueFirst} : narrow();
}
#else
eng::Brush eng::Brush::widest() { return narrow(); }
#endif
