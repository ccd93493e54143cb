#include "engine/controls.h"

namespace app {
using namespace eng;

// Characters of four bytes, most emoji among them, and the dingbats U+2702 to U+27B0.
static std::string WithoutEmoji(const std::string& text) {
  std::string clean;
  for (size_t at = 0, length; at < text.size(); at += length) {
    const unsigned char lead = static_cast<unsigned char>(text[at]);
    length = lead < 0x80 ? 1 : lead < 0xE0 ? 2 : lead < 0xF0 ? 3 : 4;
    const std::string letter = text.substr(at, length);
    if (length < 4 && !(letter >= "\u2702" && letter <= "\u27B0")) clean += letter;
  }
  return clean;
}

// Stands beside a text input, such as that of a child's name, and keeps out what neither the font nor the server knows.
class InputDelEmoji : public Component {
 public:
  void wake() override { node().get<TextInput>().changed.add({this, &InputDelEmoji::Clean}); }

 private:
  void Clean(std::string text) {
    if (const std::string clean = WithoutEmoji(text); clean != text) node().get<TextInput>().set(clean);
  }
};

COMPONENT(InputDelEmoji)

}  // namespace app
