// For the engine's own files: fonts, lines, and texts as pixels. All measures are canvas units and the same with
// or without a window, so a page breaks its lines alike everywhere.
#pragma once
#include <string>
#include <vector>

#include "engine/ui.h"

namespace eng {

struct TextPiece {  // of one look and one font
  std::string text;
  Color color;
  bool black = false, rare = false;  // rare: the round font lacks these characters
  float width = 0;
};
std::vector<TextPiece> readMarks(const std::string& text, Color color, bool black);

struct TextLine {
  std::vector<TextPiece> pieces;
  float width = 0;
  float empty = 0;  // of it, at the end: the right half of a mark as wide as a character
};

struct TextLayout {
  explicit TextLayout(const Text& text);
  std::vector<TextLine> lines;
  float width = 0, step;  // of the widest line; from line to line
  float height() const { return step * float(lines.size()); }
};

// Colours are multiplied by their alpha.
struct Pixels {
  int w = 0, h = 0;
  std::vector<uint8_t> rgba;
  Pixels() = default;
  Pixels(int w, int h) : w(w), h(h), rgba(size_t(w) * size_t(h) * 4) {}
  uint8_t* at(int x, int y) { return rgba.data() + (size_t(y) * size_t(w) + size_t(x)) * 4; }
  void divideByAlpha();  // as picture files have them
};

// One line with its outline and shadow; `scale` is pixels for a unit. The line's middle lies in the picture's.
Pixels drawLine(const TextLine& line, const Text& look, float scale);

}  // namespace eng
