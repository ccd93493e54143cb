#include <clocale>
#include <cwctype>

#include "engine/controls.h"

namespace app {
using namespace eng;

// Unicode has given it a meaning, as far as the system knows.
static bool isAssigned(char32_t code) {
  static const locale_t unicode = newlocale(LC_CTYPE_MASK, "C.UTF-8", nullptr);
  return !unicode || iswprint_l(code, unicode) || iswspace_l(code, unicode);
}

// Not those of four bytes, most emoji among them, nor dingbats, nor what has no common meaning.
static bool isPlain(const std::string& letter) {
  if (letter.size() == 1) return true;
  if (letter.size() > 3) return false;
  char32_t code = letter[0] & (letter.size() == 2 ? 0x1F : 0x0F);
  for (const char more : letter.substr(1)) code = code << 6 | (more & 0x3F);
  const bool isDingbat = code >= 0x2702 && code <= 0x27B0;
  const bool isPrivate = code >= 0xE000 && code <= 0xF8FF;
  return !isDingbat && !isPrivate && isAssigned(code);
}

static std::string withoutEmoji(const std::string& text) {
  std::string clean;
  for (size_t at = 0, length; at < text.size(); at += length) {
    const unsigned char lead = static_cast<unsigned char>(text[at]);
    length = lead < 0x80 ? 1 : lead < 0xE0 ? 2 : lead < 0xF0 ? 3 : 4;
    if (const std::string letter = text.substr(at, length); isPlain(letter)) clean += letter;
  }
  return clean;
}

// Stands beside a text input, such as that of a child's name, and keeps out what neither the font nor the server knows.
class InputDelEmoji : public Component {
 public:
  void wake() override { node().get<TextInput>().changed.add({this, &InputDelEmoji::Clean}); }

 private:
  void Clean(std::string text) {
    if (const std::string clean = withoutEmoji(text); clean != text) node().get<TextInput>().set(clean);
  }
};

COMPONENT(InputDelEmoji)

}  // namespace app
