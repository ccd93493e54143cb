// What is drawn: pictures, texts, shapes and masks. A picture or text fills its node's rectangle; sizes are
// in canvas units.
#pragma once
#include "engine/node.h"

namespace eng {

struct Color {
  float r = 1, g = 1, b = 1, a = 1;
  Color() = default;
  Color(float r, float g, float b, float a = 1) : r(r), g(g), b(b), a(a) {}
  Color(const char* hex);  // "#RRGGBB" or "#RRGGBBAA"
  bool operator==(const Color&) const = default;
};
bool read(Color& to, const Value& from);  // in scenes and records: the hex text
void write(const Color& from, Value& to);

struct Picture : Component {
  std::string image;  // the picture's id in the store, see pictures.h; empty: nothing is drawn
  Color tint;
  bool flipX = false, flipY = false;
  bool tiled = false;      // repeats at its own size instead of stretching
  bool keepShape = false;  // as large as fits, instead of stretching
  bool covers = false;     // as small as covers all, instead of stretching: backgrounds
  enum Fill : uint8_t { Whole, FromLeft, FromRight, FromBottom, FromTop, Clockwise } fill = Whole;
  friend constexpr int membersOf(Fill) { return Clockwise + 1; }
  float filled = 1;  // how much of it shows, 0 to 1, when fill is not Whole
  FIELDS(Component, image, tint, flipX, flipY, tiled, keepShape, covers, fill, filled)
  void nativeSize();  // gives the node the picture's own size
};

inline std::string& imageOf(Node& node) { return node.get<Picture>().image; }

// Marks inside the text: <b>bold</b>, <c=#FF5D6E>coloured</c>, and <s>骨</s> in the form that schools teach. Anything
// else in angle brackets is plain text.
struct Text : Component {
  enum Align : uint8_t { Center, Left, Right };
  friend constexpr int membersOf(Align) { return Right + 1; }
  std::string text;
  float size = 32;
  bool black = false;  // the heavier of the two weights
  Color color{"#3D2C6B"};
  Align align = Center;
  float wrap = 0;  // width at which lines break; 0: one line for each "\n"
  float edge = 0;  // width of the outline
  Color edgeColor{"#3D2C6B"};
  bool shadow = false;
  FIELDS(Component, text, size, black, color, align, wrap, edge, edgeColor, shadow)
  Vec extent() const;                    // what the text takes up as it stands
  void fit(float largest, float width);  // as large as there is room
  std::string plain() const;             // without the marks
};

inline void setText(Node& label, std::string text) { label.get<Text>().text = std::move(text); }
inline void setText(Node& label, int number) { setText(label, std::to_string(number)); }

// A filled polygon or, with a width, a line through the points; in the node's own units.
struct Shape : Component {
  std::vector<Vec> points;
  Color color;
  float width = 0;
  bool closed = true;
  FIELDS(Component, color, width, closed)
};

// What lies below the node shows only inside it: inside its rectangle or, with a picture, where that is solid.
struct Mask : Component {
  std::string image;
  bool inverted = false;
  FIELDS(Component, image, inverted)
};

// The node and all below it fade as one picture: overlapping parts do not shine through each other.
struct Group : Component {};

}  // namespace eng
