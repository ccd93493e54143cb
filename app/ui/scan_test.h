// A telephone's camera, held to the screen.
#pragma once
#include <SDL_image.h>
#include <zbar.h>

#include <filesystem>
#include <string>

#include "engine/files.h"
#include "engine/screen.h"

namespace app {

// The text of the QR code in a picture file; empty when none can be read.
inline std::string scanFile(const std::string& file) {
  SDL_Surface* loaded = IMG_Load(file.c_str());
  if (!loaded) return {};
  SDL_Surface* shot = SDL_ConvertSurfaceFormat(loaded, SDL_PIXELFORMAT_RGBA32, 0);
  const unsigned w = unsigned(shot->w);
  const unsigned h = unsigned(shot->h);
  std::string green(w * h, 0);  // stands for the brightness
  for (size_t i = 0; i < green.size(); ++i) green[i] = static_cast<const char*>(shot->pixels)[4 * i + 1];
  SDL_FreeSurface(shot);
  SDL_FreeSurface(loaded);

  zbar::ImageScanner scanner;
  scanner.set_config(zbar::ZBAR_NONE, zbar::ZBAR_CFG_ENABLE, 0);
  scanner.set_config(zbar::ZBAR_QRCODE, zbar::ZBAR_CFG_ENABLE, 1);
  zbar::Image image(w, h, "Y800", green.data(), green.size());
  return scanner.scan(image) > 0 ? image.symbol_begin()->get_data() : std::string();
}

inline std::string scanScreen(eng::World& world) {
  const std::string file = Files::temporaryPath("scan") + ".png";
  eng::Screen::save(world, file);
  const std::string text = scanFile(file);
  std::filesystem::remove(file);
  return text;
}

}  // namespace app
