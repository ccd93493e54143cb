// For the engine's own files: pixels in memory, and how the processor draws on them.
#pragma once
#include <vector>

#include "engine/device.h"
#include "engine/pixelmemory.h"

namespace eng {

// Its pixels have red in the lowest byte. They are handled several at once, so each row has spare ones at its end, and
// there is a spare row: those are read along with their neighbours, and count for nothing.
struct Bitmap final : Sheet {
  static constexpr int spare = 16;
  Bitmap(int w, int h, bool isDrawnOn);
  uint32_t* row(int y) { return pixels + size_t(y) * size_t(pitch); }
  const uint32_t* row(int y) const { return pixels + size_t(y) * size_t(pitch); }
  bool isSolid(Box part) const override;
  void write(Box part, const void* rgba, int bytesInRow);

  const int w, h, pitch;
  const PixelMemory memory;
  uint32_t* const pixels;  // null: there was no room
  // A bit for each block of a row that may hold anything, so that what is clear need not be fetched from memory.
  const int blockBits;  // a block is two to this power wide
  std::vector<uint64_t> inked;
};

// All brushes give the same pixels, and a pixel comes out the same however a picture is cut into parts.
struct Brush {
  void (*draw)(Bitmap& onto, Box clip, const Triangles& triangles);
  void (*copyWithBlueFirst)(const uint32_t* from, uint32_t* to, int count);

  static Brush narrow();  // four pixels at a time, which every processor can do
  static Brush widest();  // eight, where this one can
};

}  // namespace eng
