// For the engine's own files: polygons, lines and flying bits as triangles whose edges fade over one pixel.
#pragma once
#include "engine/draw.h"
#include "engine/particles.h"

namespace eng {

void drawPolygon(DrawList& to, Box clip, std::vector<SDL_FPoint> points, Color color, float alpha);
void drawLine(DrawList& to, Box clip, std::vector<SDL_FPoint> points, bool closed, float width, Color color,
              float alpha);
void drawBit(DrawList& to, Box clip, Particles::Kind kind, int tone, const Frame& frame, float size, float alpha);

}  // namespace eng
