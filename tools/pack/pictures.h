// Draws pictures: SVG text in, WebP out, 1.5 pixels for each canvas unit.
#pragma once
#include <string>

struct Drawing {
  std::string svg;
  double w, h;  // canvas units, with the margin
};

const std::string& storeVersion();  // of all pictures that scenes name by words
std::string drawingId(const Drawing& drawing);
std::string draw(const Drawing& drawing);  // throws with the reason
