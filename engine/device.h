// For the engine's own files: what turns triangles into pixels. That is the graphics card or, on a machine without one,
// the processor. Places are pixels from the top left corner; colours are RGBA, multiplied by their alpha.
#pragma once
#include <SDL.h>

#include <functional>
#include <memory>
#include <span>

#include "engine/text.h"

namespace eng {

struct Box {
  int x = 0, y = 0, w = 0, h = 0;
  bool operator==(const Box&) const = default;
  bool empty() const { return w <= 0 || h <= 0; }
};
Box meet(const Box& a, const Box& b);

struct Sheet {  // pixels, where a device keeps them
  virtual ~Sheet() = default;
  virtual bool isSolid(Box) const { return false; }  // true: it is known that nothing shines through there
};

enum class Blend : uint8_t {
  Copy,     // hides what was there
  Over,     // lies upon it
  Cut,      // leaves only what it covers
  CutAway,  // leaves only what it does not cover
};

struct Triangles {
  std::span<const SDL_Vertex> vertices;  // of one colour within a triangle that has a picture
  std::span<const int> indices;
  const Sheet* picture = nullptr;
  Blend blend = Blend::Over;
  bool exact = false;  // pixel for pixel
};

class Device {
 public:
  // The hint SDL_RENDER_DRIVER overrules the choice: "software", or one of the card's drivers such as "opengl".
  static std::unique_ptr<Device> forWindow(SDL_Window& window, bool isHidden);  // null: it cannot be drawn in

  virtual ~Device() = default;
  virtual SDL_Point size() = 0;                                           // of the window
  virtual std::unique_ptr<Sheet> make(int w, int h, bool isDrawnOn) = 0;  // null: there is no room
  virtual void write(Sheet& sheet, Box part, const void* rgba, int pitch) = 0;
  virtual Pixels read(Sheet& sheet, Box part) = 0;
  virtual void draw(Sheet& onto, Box clip, const Triangles& triangles) = 0;
  virtual void show(Sheet& sheet, std::span<const Box> changed) = 0;  // in the window, which is as large
  // Has all of the part drawn, perhaps in pieces and side by side. It takes so many pixels, those one upon
  // the other counted.
  virtual void share(Box part, long /*pixels*/, const std::function<void(Box)>& drawPiece) { drawPiece(part); }

 private:
  static std::unique_ptr<Device> card(SDL_Window& window, bool isHidden);
  static std::unique_ptr<Device> processor(SDL_Window& window, bool isHidden);
};

}  // namespace eng
