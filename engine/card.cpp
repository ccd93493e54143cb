// Drawing by the graphics card, and the choice whether to.
#include <filesystem>
#include <string_view>

#include "engine/device.h"

namespace eng {
namespace {

struct CardSheet final : Sheet {
  explicit CardSheet(SDL_Texture* texture) : texture(texture) {}
  ~CardSheet() override { SDL_DestroyTexture(texture); }
  SDL_Texture* const texture;
};
SDL_Texture* textureOf(const Sheet* sheet) { return sheet ? static_cast<const CardSheet*>(sheet)->texture : nullptr; }

SDL_BlendMode modeOf(Blend blend) {
  const auto compose = [](SDL_BlendFactor ofNew, SDL_BlendFactor ofOld) {
    return SDL_ComposeCustomBlendMode(ofNew, ofOld, SDL_BLENDOPERATION_ADD, ofNew, ofOld, SDL_BLENDOPERATION_ADD);
  };
  switch (blend) {
    case Blend::Over: return compose(SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA);
    case Blend::Cut: return compose(SDL_BLENDFACTOR_ZERO, SDL_BLENDFACTOR_SRC_ALPHA);
    case Blend::CutAway: return compose(SDL_BLENDFACTOR_ZERO, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA);
    default: return SDL_BLENDMODE_NONE;
  }
}

class Card final : public Device {
 public:
  Card(SDL_Renderer* renderer, bool isHidden) : renderer_(renderer), isHidden_(isHidden) {}
  ~Card() override { SDL_DestroyRenderer(renderer_); }

  SDL_Point size() override {
    SDL_Point size = {};
    SDL_SetRenderTarget(renderer_, nullptr);
    SDL_GetRendererOutputSize(renderer_, &size.x, &size.y);
    return size;
  }

  std::unique_ptr<Sheet> make(int w, int h, bool isDrawnOn) override {
    const int access = isDrawnOn ? SDL_TEXTUREACCESS_TARGET : SDL_TEXTUREACCESS_STATIC;
    SDL_Texture* texture = SDL_CreateTexture(renderer_, SDL_PIXELFORMAT_RGBA32, access, w, h);
    return texture ? std::make_unique<CardSheet>(texture) : nullptr;
  }

  void write(Sheet& sheet, Box part, const void* rgba, int pitch) override {
    const SDL_Rect rect{part.x, part.y, part.w, part.h};
    SDL_UpdateTexture(textureOf(&sheet), &rect, rgba, pitch);
  }

  Pixels read(Sheet& sheet, Box part) override {
    Pixels pixels(part.w, part.h);
    const SDL_Rect rect{part.x, part.y, part.w, part.h};
    SDL_SetRenderTarget(renderer_, textureOf(&sheet));
    SDL_RenderReadPixels(renderer_, &rect, SDL_PIXELFORMAT_RGBA32, pixels.rgba.data(), part.w * 4);
    return pixels;
  }

  void draw(Sheet& onto, Box clip, const Triangles& triangles) override {
    const SDL_Rect rect{clip.x, clip.y, clip.w, clip.h};
    SDL_SetRenderTarget(renderer_, textureOf(&onto));
    SDL_RenderSetClipRect(renderer_, &rect);
    SDL_SetRenderDrawBlendMode(renderer_, modeOf(triangles.blend));
    SDL_Texture* picture = textureOf(triangles.picture);
    if (picture) prepare(picture, triangles.blend, triangles.exact);
    SDL_RenderGeometry(renderer_, picture, triangles.vertices.data(), int(triangles.vertices.size()),
                       triangles.indices.data(), int(triangles.indices.size()));
  }

  void show(Sheet& sheet, std::span<const Box>) override {
    if (isHidden_) {
      read(sheet, {0, 0, 1, 1});  // no display sets the pace: without a wait frames pile up in memory
      return;
    }
    SDL_SetRenderTarget(renderer_, nullptr);
    prepare(textureOf(&sheet), Blend::Copy, true);
    SDL_RenderCopy(renderer_, textureOf(&sheet), nullptr, nullptr);
    SDL_RenderPresent(renderer_);
  }

 private:
  static void prepare(SDL_Texture* picture, Blend blend, bool exact) {
    SDL_SetTextureBlendMode(picture, modeOf(blend));
    SDL_SetTextureScaleMode(picture, exact ? SDL_ScaleModeNearest : SDL_ScaleModeLinear);
  }

  SDL_Renderer* const renderer_;
  const bool isHidden_;
};

// Without one, Linux imitates it, at a cost of some 70 MB, a third of a second at the start and a good part of a core.
bool hasCard() {
  if (std::string_view(SDL_GetPlatform()) != "Linux") return true;
  for (const char* file : {"/dev/dri/renderD128", "/dev/nvidiactl", "/dev/dxg", "/dev/mali0"})
    if (std::error_code unreadable; std::filesystem::exists(file, unreadable)) return true;
  return false;
}

}  // namespace

std::unique_ptr<Device> Device::card(SDL_Window& window, bool isHidden) {
  constexpr uint32_t needed = SDL_RENDERER_ACCELERATED | SDL_RENDERER_TARGETTEXTURE;
  SDL_SetHint(SDL_HINT_RENDER_BATCHING, "1");
  SDL_Renderer* renderer = SDL_CreateRenderer(&window, -1, needed | (isHidden ? 0 : SDL_RENDERER_PRESENTVSYNC));
  return renderer ? std::make_unique<Card>(renderer, isHidden) : nullptr;
}

std::unique_ptr<Device> Device::forWindow(SDL_Window& window, bool isHidden) {
  const char* driver = SDL_GetHint(SDL_HINT_RENDER_DRIVER);
  const bool wantsCard = driver ? std::string_view(driver) != "software" : hasCard();
  if (auto chosen = wantsCard ? card(window, isHidden) : processor(window, isHidden)) return chosen;
  return wantsCard ? processor(window, isHidden) : card(window, isHidden);
}

}  // namespace eng
