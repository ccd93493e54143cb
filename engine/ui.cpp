#include "engine/ui.h"

#include <algorithm>
#include <charconv>
#include <cmath>

#include "engine/mesh.h"
#include "engine/pictures.h"
#include "engine/text.h"

namespace eng {

static bool parseColor(std::string_view hex, Color& to) {
  if (hex.empty() || hex[0] != '#' || (hex.size() != 7 && hex.size() != 9)) return false;
  float* const parts[] = {&to.r, &to.g, &to.b, &to.a};
  to.a = 1;
  for (size_t i = 0; 2 * i + 1 < hex.size(); ++i) {
    unsigned value = 0;
    const char* from = hex.data() + 2 * i + 1;
    if (std::from_chars(from, from + 2, value, 16).ptr != from + 2) return false;
    *parts[i] = float(value) / 255;
  }
  return true;
}
Color::Color(const char* hex) { parseColor(hex, *this); }
bool read(Color& to, const Value& from) { return !from || parseColor(from.text(), to); }
void write(const Color& from, Value& to) {
  auto byte = [](float part) { return unsigned(std::lround(std::clamp(part, 0.f, 1.f) * 255)); };
  char text[10];
  snprintf(text, sizeof text, "#%02X%02X%02X%02X", byte(from.r), byte(from.g), byte(from.b), byte(from.a));
  to = std::string(text, byte(from.a) == 255 ? 7 : 9);
}

void Picture::nativeSize() {
  const PictureInfo info = Pictures::info(image);
  node().size = {info.w, info.h};
}

Vec Text::extent() const {
  const TextLayout layout(*this);
  return {layout.width + 2 * edge, layout.height() + 2 * edge};
}
void Text::fit(float largest, float width) {
  size = largest;
  size *= std::min(1.f, width / std::max(extent().x, 1.f));
}
std::string Text::plain() const {
  std::string all;
  for (const TextPiece& piece : readMarks(text, color, black)) all += piece.text;
  return all;
}

COMPONENT(Picture)
COMPONENT(Text)
COMPONENT(PictureMesh)
COMPONENT(Shape)
COMPONENT(Mask)
COMPONENT(Group)

}  // namespace eng
