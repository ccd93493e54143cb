#include "engine/pixelmemory.h"

#include <sys/mman.h>

#include <cstdlib>

namespace eng {

static constexpr size_t largePage = 2 << 20;

static size_t roundedDown(size_t bytes) { return bytes / largePage * largePage; }

PixelMemory::PixelMemory(size_t pixels, bool isAllUsed) {
  const size_t bytes = pixels * sizeof *pixels_;
  const size_t inLargePages = roundedDown(bytes + largePage / 4);  // the last may be a quarter empty
  if (inLargePages == 0) {
    pixels_ = static_cast<uint32_t*>(std::calloc(pixels, sizeof *pixels_));
    return;
  }
  mapped_ = bytes + 2 * largePage;  // to begin and end where such a page does; what is never touched costs nothing
  void* mapping = mmap(nullptr, mapped_, PROT_READ | PROT_WRITE, MAP_PRIVATE | MAP_ANONYMOUS, -1, 0);
  if (mapping == MAP_FAILED) return;
  mapping_ = mapping;
  pixels_ = reinterpret_cast<uint32_t*>(roundedDown(reinterpret_cast<uintptr_t>(mapping) + largePage - 1));
  if (isAllUsed) madvise(pixels_, inLargePages, MADV_HUGEPAGE);  // where the system has none, small ones do
}
PixelMemory::~PixelMemory() {
  if (mapping_) munmap(mapping_, mapped_);
  else std::free(pixels_);
}

}  // namespace eng
