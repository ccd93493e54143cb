#include "engine/text.h"

#include <SDL.h>
#include <SDL_ttf.h>
#include <unicode/ubrk.h>

#include <algorithm>
#include <cmath>
#include <filesystem>
#include <unordered_map>

#include "engine/files.h"

namespace eng {

namespace fs = std::filesystem;

// ---- fonts ----

enum Face { Bold, Black, RareBold, Faces };

static std::string fontFolder() {
  const std::string folder = Files::shipped("build/content/builtin/fonts") + "/";
  return Files::exists(folder + "tangyuan-700.ttf") ? folder : "";
}

struct Font {
  TTF_Font* font = nullptr;
  int pixels = 0, outline = 0;
  std::unordered_map<char32_t, float> widths;  // for size 1
  static constexpr int reference = 128;        // measured once, at this size

  TTF_Font* at(int size, int edge = 0) {
    if (size != pixels) TTF_SetFontSize(font, pixels = size);
    if (edge != outline) TTF_SetFontOutline(font, outline = edge);
    return font;
  }
  bool has(char32_t c) const { return font && TTF_GlyphIsProvided32(font, c); }
  float width(char32_t c) {
    auto [known, isNew] = widths.try_emplace(c, 0.f);
    if (isNew && font) {
      int advance = 0;
      TTF_GlyphMetrics32(at(reference), c, nullptr, nullptr, nullptr, nullptr, &advance);
      known->second = float(advance) / reference;
    }
    return known->second;
  }
};

static TTF_Font* openFont(const std::string& file, int index = 0) {
  TTF_Font* font = fs::exists(file) ? TTF_OpenFontIndex(file.c_str(), Font::reference, index) : nullptr;
  if (font) TTF_SetFontHinting(font, TTF_HINTING_NONE);
  return font;
}
static Font& face(int which) {
  static Font* fonts = [] {
    TTF_Init();
    static Font all[Faces];
    const std::string folder = fontFolder();
    all[Bold].font = openFont(folder + "tangyuan-700.ttf");
    all[Black].font = openFont(folder + "tangyuan-900.ttf");
    // The third face in the collection is the one for mainland China.
    all[RareBold].font = openFont("/usr/share/fonts/opentype/noto/NotoSansCJK-Bold.ttc", 2);
    if (!all[RareBold].font) all[RareBold].font = openFont(folder + "rare.ttf");
    if (!all[Bold].font) {
      SDL_Log("The app's fonts are missing: build the content first. Texts are drawn with the system's font.");
      if (!all[RareBold].font) SDL_Log("There is no system font either: install fonts-noto-cjk.");
    }
    return all;
  }();
  return fonts[which];
}
static Font& faceFor(const TextPiece& piece) { return face(piece.rare ? RareBold : piece.black ? Black : Bold); }

// ---- characters ----

static char32_t next(std::string_view text, size_t& at) {  // decodes one character; a damaged one reads as U+FFFD
  const uint8_t first = uint8_t(text[at++]);
  const int more = first < 0x80 ? 0 : first >= 0xF0 ? 3 : first >= 0xE0 ? 2 : first >= 0xC0 ? 1 : -1;
  if (more < 0) return 0xFFFD;
  char32_t c = more == 0 ? first : first & (0x3F >> more);
  for (int i = 0; i < more; ++i) {
    if (at >= text.size() || (uint8_t(text[at]) & 0xC0) != 0x80) return 0xFFFD;
    c = c << 6 | (uint8_t(text[at++]) & 0x3F);
  }
  return c;
}
static void append(std::string& to, char32_t c) {
  if (c < 0x80) return to.push_back(char(c));
  const int more = c < 0x800 ? 1 : c < 0x10000 ? 2 : 3;
  to.push_back(char((0xFF00 >> (more + 1) & 0xFF) | (c >> 6 * more)));
  for (int i = more; i-- > 0;) to.push_back(char(0x80 | (c >> 6 * i & 0x3F)));
}
static bool oneOf(const char32_t* set, char32_t c) { return std::char_traits<char32_t>::find(set, 64, c) != nullptr; }
static bool closes(char32_t c) {  // never begins a line
  static constexpr char32_t set[64] = U"，。！？：；、）》”’】」』…—～·,.!?:;)]}%";
  return c && oneOf(set, c);
}
static bool opens(char32_t c) {  // never ends one
  static constexpr char32_t set[64] = U"（《“‘【「『([{";
  return c && oneOf(set, c);
}
static bool wordPart(char32_t c) { return c > ' ' && c < 0x2E80 && !closes(c) && !opens(c); }

std::vector<TextPiece> readMarks(const std::string& text, Color color, bool black) {
  std::vector<TextPiece> pieces;
  std::vector<Color> colors{color};
  int bold = 0;
  bool standard = false;  // <s>骨</s>: in the form that schools teach, which the round font does not always keep
  auto startsWith = [&](size_t at, std::string_view what) { return text.compare(at, what.size(), what) == 0; };
  std::string plain;
  auto flush = [&] {
    if (!plain.empty()) pieces.push_back({std::move(plain), colors.back(), black || bold > 0, standard});
    plain.clear();
  };
  for (size_t i = 0; i < text.size();) {
    size_t mark = 0;
    if (text[i] == '<') {
      Color inner;
      if (startsWith(i, "<b>")) {
        flush();
        ++bold;
        mark = 3;
      } else if (startsWith(i, "</b>") && bold > 0) {
        flush();
        --bold;
        mark = 4;
      } else if (startsWith(i, standard ? "</s>" : "<s>")) {
        flush();
        mark = standard ? 4 : 3;
        standard = !standard;
      } else if (startsWith(i, "</c>") && colors.size() > 1) {
        flush();
        colors.pop_back();
        mark = 4;
      } else if (const size_t end = text.find('>', i); startsWith(i, "<c=") && end != text.npos)
        if (read(inner, Value(text.substr(i + 3, end - i - 3)))) {
          flush();
          colors.push_back(inner);
          mark = end + 1 - i;
        }
    }
    if (mark == 0) plain += text[i++];
    i += mark;
  }
  flush();
  return pieces;
}

// ---- lines ----

struct Letter {
  char32_t c;
  const TextPiece* look;
  bool rare;
  float width;
};

static std::vector<Letter> spell(const std::vector<TextPiece>& pieces, float size) {
  constexpr size_t most = 50000;  // no page shows more, and to break it into lines would take minutes
  std::vector<Letter> letters;
  for (const TextPiece& piece : pieces)
    for (size_t at = 0; at < piece.text.size() && letters.size() < most;) {
      const char32_t c = next(piece.text, at);
      if (c == '\r' || c == 0xFE0F) continue;
      Font& usual = face(piece.black ? Black : Bold);
      const bool rare = c != '\n' && (piece.rare || !usual.has(c));
      letters.push_back({c, &piece, rare, c == '\n' ? 0 : (rare ? face(RareBold) : usual).width(c) * size});
    }
  return letters;
}

// The end of what must stay together from here on: a word or a character, with the marks that cling to it.
static size_t unitEnd(const std::vector<Letter>& all, size_t from) {
  size_t i = from;
  auto pass = [&](auto kind) {
    const size_t before = i;
    while (i < all.size() && kind(all[i].c)) ++i;
    return i > before;
  };
  pass(opens);
  if (!pass(wordPart) && i < all.size() && all[i].c != '\n') ++i;
  while (pass(closes) && all[i - 1].c < 0x80 && pass(wordPart)) {}  // "3.5", "10:30"
  return std::max(i, from + 1);
}

static TextLine makeLine(const std::vector<Letter>& all, size_t from, size_t to) {
  TextLine line;
  while (to > from && all[to - 1].c == ' ') --to;
  const TextPiece* look = nullptr;
  for (size_t i = from; i < to; ++i) {
    if (all[i].look != look || line.pieces.back().rare != all[i].rare)
      line.pieces.push_back({"", all[i].look->color, all[i].look->black, all[i].rare});
    look = all[i].look;
    append(line.pieces.back().text, all[i].c);
    line.pieces.back().width += all[i].width;
    line.width += all[i].width;
  }
  constexpr std::u32string_view halfEmpty = U"！？，。、；：";
  if (to > from && halfEmpty.find(all[to - 1].c) != halfEmpty.npos) line.empty = all[to - 1].width / 2;
  return line;
}

// Where the word begins that a break at `end` would cut, as in 学|习, or part from its particle, as in 课程|哦, or from
// a last character that would stand alone.
static size_t wordStart(const std::vector<Letter>& all, size_t begin, size_t end) {
  constexpr size_t longestWord = 8;
  constexpr std::u16string_view particles = u"的了着过吧吗呢啦哦呀啊们";
  UErrorCode error = U_ZERO_ERROR;
  static UBreakIterator* const words = ubrk_open(UBRK_WORD, "zh", nullptr, 0, &error);
  if (!words) return end;
  std::u16string line;
  for (size_t i = begin; i < std::min(all.size(), end + longestWord) && all[i].c != '\n'; ++i)
    line += all[i].c < 0x10000 ? char16_t(all[i].c) : u'\uFFFC';
  ubrk_setText(words, line.data(), int(line.size()), &error);
  const auto staysWhole = [&](size_t at) {
    return !ubrk_isBoundary(words, int(at)) || particles.find(line[at]) != particles.npos || closes(line[at]) ||
           opens(line[at - 1]) || std::all_of(line.begin() + long(at) + 1, line.end(), closes);
  };
  int at = int(end - begin);
  while (at > 0 && staysWhole(size_t(at))) at = ubrk_preceding(words, at);
  return at > 0 ? begin + size_t(at) : end;
}

static float widthUntilBreak(const std::vector<Letter>& all, size_t from) {
  float width = 0;
  for (size_t i = from; i < all.size() && all[i].c != '\n'; ++i) width += all[i].width;
  return width;
}

// Where to break a line that is full at `end`: a short text reads best when its last line begins with a clause, and no
// word is cut unless that saves a line.
static size_t lineEnd(const std::vector<Letter>& all, size_t begin, size_t end, float most) {
  constexpr float shortText = 3;  // lines; within a longer one, a short line would look like its end
  size_t paragraph = begin;
  while (paragraph > 0 && all[paragraph - 1].c != '\n') --paragraph;
  const bool isShort = widthUntilBreak(all, paragraph) <= shortText * most;
  for (size_t i = end; isShort && i > begin + (end - begin) / 3; --i)
    if (closes(all[i - 1].c)) {
      if (widthUntilBreak(all, i) <= most) return i;
      break;
    }
  const auto linesFrom = [&](size_t i) { return std::ceil(widthUntilBreak(all, i) / most); };
  const size_t word = wordStart(all, begin, end);
  return linesFrom(word) > linesFrom(end) ? end : word;
}

TextLayout::TextLayout(const Text& text) : step(text.size * 1.32f) {
  const std::vector<TextPiece> pieces = readMarks(text.text, text.color, text.black);
  const std::vector<Letter> all = spell(pieces, text.size);
  const float most = text.wrap > 0 ? text.wrap : HUGE_VALF;
  size_t begin = 0;
  float taken = 0;
  auto breakAt = [&](size_t end, size_t then) {
    lines.push_back(makeLine(all, begin, end));
    width = std::max(width, lines.back().width);
    begin = then;
    taken = 0;
  };
  for (size_t i = 0; i < all.size();) {
    if (all[i].c == '\n') {
      breakAt(i, i + 1);
      ++i;
      continue;
    }
    size_t end = unitEnd(all, i);
    float needed = 0, full = 0;  // closing marks may hang out over the edge
    for (size_t k = i; k < end; ++k) {
      full += all[k].width;
      if (!closes(all[k].c) && all[k].c != ' ') needed = full;
    }
    if (taken + needed > most && i > begin) {
      const size_t end = lineEnd(all, begin, i, most);
      breakAt(end, end);
      while (begin < all.size() && all[begin].c == ' ') ++begin;
      i = begin;
      continue;
    }
    if (needed > most) {  // longer than a line: cut where it is full
      for (end = i, full = 0; end < all.size() && (end == i || full + all[end].width <= most); ++end)
        full += all[end].width;
    }
    taken += full;
    i = end;
  }
  breakAt(all.size(), all.size());
}

// ---- pixels ----

void Pixels::divideByAlpha() {
  for (size_t i = 0; i < rgba.size(); i += 4)
    for (size_t c = 0; c < 3; ++c)
      if (const int alpha = rgba[i + 3]; alpha > 0) rgba[i + c] = uint8_t(std::min(255, rgba[i + c] * 255 / alpha));
}

static void stamp(Pixels& to, const SDL_Surface& coverage, int left, int top, Color color) {
  const float r = color.r * color.a, g = color.g * color.a, b = color.b * color.a;
  const int parts[] = {int(r * 255 + .5f), int(g * 255 + .5f), int(b * 255 + .5f), int(color.a * 255 + .5f)};
  for (int y = std::max(0, -top); y < coverage.h && top + y < to.h; ++y) {
    const auto* from = static_cast<const uint8_t*>(coverage.pixels) + y * coverage.pitch;
    for (int x = std::max(0, -left); x < coverage.w && left + x < to.w; ++x) {
      const int alpha = from[x * 4 + 3];
      if (alpha == 0) continue;
      uint8_t* pixel = to.at(left + x, top + y);
      const int under = 255 - alpha * parts[3] / 255;
      for (int i = 0; i < 4; ++i) pixel[i] = uint8_t((alpha * parts[i] + pixel[i] * under + 127) / 255);
    }
  }
}

Pixels drawLine(const TextLine& line, const Text& look, float scale) {
  constexpr float largest = 1 << 13;  // pixels; what is larger nobody reads, and it would fill the memory
  if (line.width * scale > largest || look.size * scale > largest / 4) return {};
  const int size = std::max(1, int(std::lround(look.size * scale))), edge = int(std::lround(look.edge * scale));
  const int drop = look.shadow ? int(std::lround(look.size * scale * 0.07f)) : 0;
  Font& usual = face(look.black ? Black : Bold);
  TTF_Font* measured = (usual.font ? usual : face(RareBold)).at(size);
  if (!measured) return {};
  const int height = TTF_FontHeight(measured), base = TTF_FontAscent(measured), margin = edge + drop + 2;
  Pixels pixels(int(std::ceil(line.width * scale)) + 2 * margin, height + 2 * margin);
  auto draw = [&](int outline, int down, auto colorOf) {
    float x = float(margin);
    for (const TextPiece& piece : line.pieces) {
      Font& font = faceFor(piece);
      SDL_Surface* made = font.font
                              ? TTF_RenderUTF8_Blended(font.at(size, outline), piece.text.c_str(), {255, 255, 255, 255})
                              : nullptr;
      if (made) {
        const int top = margin + base - TTF_FontAscent(font.at(size, 0)) - outline;
        stamp(pixels, *made, int(std::lround(x)) - outline, top + down, colorOf(piece));
        SDL_FreeSurface(made);
      }
      x += piece.width * scale;
    }
  };
  const Color rim = look.edgeColor, dark(rim.r * .62f, rim.g * .62f, rim.b * .7f, rim.a);
  if (drop > 0) draw(edge, drop, [&](const TextPiece&) { return dark; });
  if (edge > 0) draw(edge, 0, [&](const TextPiece&) { return rim; });
  draw(0, 0, [](const TextPiece& piece) { return piece.color; });
  return pixels;
}

}  // namespace eng
