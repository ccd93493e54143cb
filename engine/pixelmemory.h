// For the engine's own files: room for the pixels of one picture, all of them clear.
//
// The system hands out fresh memory page by page, and for a picture as large as the screen those thousand steps take
// longer than decoding it. So a large one asks for large pages, and gives them back as soon as it goes.
#pragma once
#include <cstddef>
#include <cstdint>

namespace eng {

class PixelMemory {
 public:
  explicit PixelMemory(size_t pixels, bool isAllUsed = true);  // if not, only the pages that are used are taken
  PixelMemory(const PixelMemory&) = delete;
  ~PixelMemory();
  uint32_t* get() const { return pixels_; }  // null: there was no room

 private:
  uint32_t* pixels_ = nullptr;
  void* mapping_ = nullptr;  // around them, if they are many
  size_t mapped_ = 0;
};

}  // namespace eng
