#include "engine/draw.h"

#include <algorithm>
#include <cmath>
#include <cstring>
#include <unordered_map>
#include <utility>

#include "engine/screen.h"

namespace eng {

// ---- the list ----

Box meet(const Box& a, const Box& b) {
  const int x = std::max(a.x, b.x), y = std::max(a.y, b.y);
  return {x, y, std::max(0, std::min(a.x + a.w, b.x + b.w) - x), std::max(0, std::min(a.y + a.h, b.y + b.h) - y)};
}
static Box join(const Box& a, const Box& b) {
  const int x = std::min(a.x, b.x), y = std::min(a.y, b.y);
  return {x, y, std::max(a.x + a.w, b.x + b.w) - x, std::max(a.y + a.h, b.y + b.h) - y};
}

DrawCommand& DrawList::command(DrawCommand::Kind kind, Box clip, float alpha) {
  DrawCommand& made = commands.emplace_back();
  made.kind = kind;
  made.clip = clip;
  made.alpha = alpha;
  made.vertex = int(vertices.size());
  made.index = int(indices.size());
  return made;
}
DrawCommand& DrawList::open(const Texture& texture, Box clip, const Text* text) {
  if (!commands.empty()) {
    DrawCommand& last = commands.back();
    if (last.kind == DrawCommand::Draw && last.texture.number == texture.number && last.clip == clip &&
        last.text == text && !last.exact && !last.opaque)
      return last;
  }
  DrawCommand& made = command(DrawCommand::Draw, clip);
  made.texture = texture;
  made.text = text;
  return made;
}
void DrawList::fan(const SDL_Vertex* corners, int count, const Texture& texture, Box clip, const Text* text) {
  DrawCommand& to = open(texture, clip, text);
  for (int i = 2; i < count; ++i) indices.insert(indices.end(), {to.vertices, to.vertices + i - 1, to.vertices + i});
  vertices.insert(vertices.end(), corners, corners + count);
  to.vertices += count;
  to.indices += 3 * (count - 2);
}
void DrawList::triangles(const std::vector<SDL_Vertex>& corners, const std::vector<int>& order, Box clip) {
  DrawCommand& to = open({}, clip, nullptr);
  for (int corner : order) indices.push_back(to.vertices + corner);
  vertices.insert(vertices.end(), corners.begin(), corners.end());
  to.vertices += int(corners.size());
  to.indices += int(order.size());
}
void DrawList::clear() {
  vertices.clear();
  indices.clear();
  commands.clear();
}
bool DrawList::same(const DrawCommand& a, const DrawList& other, const DrawCommand& b) const {
  if (a.kind != b.kind || a.clip != b.clip || a.texture.number != b.texture.number || a.alpha != b.alpha ||
      a.vertices != b.vertices || a.indices != b.indices || a.exact != b.exact || a.opaque != b.opaque)
    return false;
  return std::equal(indices.begin() + a.index, indices.begin() + a.index + a.indices,
                    other.indices.begin() + b.index) &&
         (a.vertices == 0 || std::memcmp(&vertices[size_t(a.vertex)], &other.vertices[size_t(b.vertex)],
                                         size_t(a.vertices) * sizeof(SDL_Vertex)) == 0);
}
Box DrawList::reach(const DrawCommand& command) const {
  if (command.kind != DrawCommand::Draw) return command.clip;
  float left = 1e6f, top = 1e6f, right = -1e6f, bottom = -1e6f;
  for (int i = command.vertex; i < command.vertex + command.vertices; ++i) {
    const SDL_FPoint p = vertices[size_t(i)].position;
    left = std::min(left, p.x);
    right = std::max(right, p.x);
    top = std::min(top, p.y);
    bottom = std::max(bottom, p.y);
  }
  const int x = int(std::max(left, -1e6f)) - 2, y = int(std::max(top, -1e6f)) - 2;
  return meet({x, y, int(std::min(right, 1e6f)) + 3 - x, int(std::min(bottom, 1e6f)) + 3 - y}, command.clip);
}
std::vector<Box> DrawList::changes(const DrawList& before) const {
  std::vector<Box> parts;
  auto add = [&](Box box) {
    if (box.empty()) return;
    for (size_t i = 0; i < parts.size();)
      if (meet(parts[i], box).empty()) {
        ++i;
      } else {  // the larger one may touch those passed already
        box = join(parts[i], box);
        parts.erase(parts.begin() + long(i));
        i = 0;
      }
    parts.push_back(box);
  };
  const std::vector<DrawCommand>&now = commands, &then = before.commands;
  size_t first = 0, last = 0;  // equal ones at both ends
  const size_t shorter = std::min(now.size(), then.size());
  while (first < shorter && same(now[first], before, then[first])) ++first;
  while (last < shorter - first && same(now[now.size() - 1 - last], before, then[then.size() - 1 - last])) ++last;
  const bool paired = now.size() == then.size();
  for (size_t i = first; i < now.size() - last; ++i)
    if (!paired || !same(now[i], before, then[i])) add(reach(now[i]));
  for (size_t i = first; i < then.size() - last; ++i)
    if (!paired || !same(now[i], before, then[i])) add(before.reach(then[i]));
  return parts;
}

// ---- the card ----

static SDL_Renderer* card;
static bool onlyStraight;  // the software renderer knows no colours multiplied by their alpha
static SDL_BlendMode over = SDL_BLENDMODE_BLEND, cut, cutAway;
static std::vector<Texture> layers;
static Texture canvas;  // what the display shows: only what changes is drawn anew
static Box area{0, 0, 1280, 720};
static uint32_t textureNumber;
static bool isGrey;

static float brightness(float r, float g, float b) { return 0.3f * r + 0.59f * g + 0.11f * b; }
SDL_Color premultiplied(Color color, float alpha) {
  if (isGrey) color.r = color.g = color.b = brightness(color.r, color.g, color.b);
  alpha *= color.a;
  const float f = onlyStraight ? 1 : alpha;
  auto byte = [](float part) { return uint8_t(std::clamp(part, 0.f, 1.f) * 255 + .5f); };
  return {byte(color.r * f), byte(color.g * f), byte(color.b * f), byte(alpha)};
}

bool Painter::open(SDL_Window* window, bool hidden) {
  SDL_SetHint(SDL_HINT_RENDER_SCALE_QUALITY, "linear");
  SDL_SetHint(SDL_HINT_RENDER_BATCHING, "1");
  card = SDL_CreateRenderer(window, -1, SDL_RENDERER_TARGETTEXTURE | (hidden ? 0 : SDL_RENDERER_PRESENTVSYNC));
  if (!card) card = SDL_CreateRenderer(window, -1, 0);
  if (!card) return false;
  SDL_RendererInfo info;
  SDL_GetRendererInfo(card, &info);
  onlyStraight = info.flags & SDL_RENDERER_SOFTWARE;
  auto compose = [](SDL_BlendFactor from, SDL_BlendFactor to) {
    return SDL_ComposeCustomBlendMode(from, to, SDL_BLENDOPERATION_ADD, from, to, SDL_BLENDOPERATION_ADD);
  };
  over = onlyStraight ? SDL_BLENDMODE_BLEND : compose(SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA);
  cut = compose(SDL_BLENDFACTOR_ZERO, SDL_BLENDFACTOR_SRC_ALPHA);
  cutAway = compose(SDL_BLENDFACTOR_ZERO, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA);
  return true;
}
void Painter::close() {
  if (!card) return;
  StoredPicture::forgetTextures();
  TextPictures::forgetTextures();
  for (Texture& layer : layers) release(layer);
  layers.clear();
  release(canvas);
  SDL_DestroyRenderer(std::exchange(card, nullptr));
}
SDL_Renderer* Painter::renderer() { return card; }
void Painter::grey(bool on) {
  if (std::exchange(isGrey, on) == on) return;
  StoredPicture::forgetTextures();
  TextPictures::forgetTextures();
  Screen::redraw();
}
bool Painter::straight() { return onlyStraight; }
void Painter::resize(int w, int h) {
  area = {0, 0, w, h};
  for (Texture& layer : layers) release(layer);
  layers.clear();
  release(canvas);
}

static Texture makeTexture(int w, int h, int access) {
  SDL_Texture* handle = card ? SDL_CreateTexture(card, SDL_PIXELFORMAT_RGBA32, access, w, h) : nullptr;
  if (!handle) {
    SDL_Log("No texture of %d x %d pixels: %s", w, h, SDL_GetError());
    return {};
  }
  SDL_SetTextureBlendMode(handle, over);
  SDL_SetTextureScaleMode(handle, SDL_ScaleModeLinear);
  return {handle, ++textureNumber, w, h};
}
// On a grey screen pictures lose their colours here, once, so that drawing them costs no more than ever.
static void fill(const Texture& to, const SDL_Rect& part, const void* pixels, int pitch) {
  if (!isGrey) {
    SDL_UpdateTexture(to.handle, &part, pixels, pitch);
    return;
  }
  std::vector<uint8_t> grey(size_t(part.w) * size_t(part.h) * 4);
  uint8_t* out = grey.data();
  for (int y = 0; y < part.h; ++y)
    for (int x = 0; x < part.w; ++x, out += 4) {
      const uint8_t* in = static_cast<const uint8_t*>(pixels) + y * pitch + x * 4;
      out[0] = out[1] = out[2] = uint8_t(brightness(in[0], in[1], in[2]) + .5f);
      out[3] = in[3];
    }
  SDL_UpdateTexture(to.handle, &part, grey.data(), part.w * 4);
}
Texture Painter::upload(const Pixels& pixels) {
  if (pixels.w == 0) return {};
  const Texture texture = makeTexture(pixels.w, pixels.h, SDL_TEXTUREACCESS_STATIC);
  if (!texture.handle) return {};
  const SDL_Rect all{0, 0, pixels.w, pixels.h};
  if (onlyStraight) {
    Pixels divided = pixels;
    divided.divideByAlpha();
    fill(texture, all, divided.rgba.data(), pixels.w * 4);
  } else {
    fill(texture, all, pixels.rgba.data(), pixels.w * 4);
  }
  return texture;
}
// With a clear border, which gives turned and shrunk pictures soft edges, and measures that can be halved three times.
Texture Painter::uploadPicture(const SDL_Surface& picture) {
  const int w = (picture.w + 2 + 7) / 8 * 8, h = (picture.h + 2 + 7) / 8 * 8;
  const Texture texture = makeTexture(w, h, SDL_TEXTUREACCESS_STATIC);
  if (!texture.handle) return {};
  const std::vector<uint8_t> clear(size_t(std::max(w, h)) * 8 * 4);
  const SDL_Rect inner{1, 1, picture.w, picture.h}, rims[] = {{0, 0, w, 1},
                                                              {0, picture.h + 1, w, h - picture.h - 1},
                                                              {0, 1, 1, picture.h},
                                                              {picture.w + 1, 1, w - picture.w - 1, picture.h}};
  for (const SDL_Rect& rim : rims) SDL_UpdateTexture(texture.handle, &rim, clear.data(), rim.w * 4);
  fill(texture, inner, picture.pixels, picture.pitch);
  return texture;
}
Texture Painter::uploadScaled(SDL_Surface& picture, int w, int h) {
  if (picture.w != w || picture.h != h) {
    SDL_Surface* scaled = SDL_CreateRGBSurfaceWithFormat(0, w, h, 32, picture.format->format);
    if (!scaled) return {};
    SDL_SoftStretchLinear(&picture, nullptr, scaled, nullptr);
    const Texture texture = uploadScaled(*scaled, w, h);
    SDL_FreeSurface(scaled);
    return texture;
  }
  const Texture texture = makeTexture(w, h, SDL_TEXTUREACCESS_STATIC);
  if (texture.handle) fill(texture, {0, 0, w, h}, picture.pixels, picture.pitch);
  return texture;
}
Texture Painter::halved(const Texture& texture) {  // each pixel the middle of four
  const int w = texture.w / 2, h = texture.h / 2;
  const Texture half = makeTexture(w, h, SDL_TEXTUREACCESS_TARGET);
  if (!half.handle) return {};
  SDL_Texture* before = SDL_GetRenderTarget(card);
  SDL_SetRenderTarget(card, half.handle);
  SDL_SetTextureBlendMode(texture.handle, SDL_BLENDMODE_NONE);
  SDL_RenderCopy(card, texture.handle, nullptr, nullptr);
  SDL_SetTextureBlendMode(texture.handle, over);
  SDL_SetRenderTarget(card, before);
  return half;
}
void Painter::release(Texture& texture) {
  if (texture.handle && card) SDL_DestroyTexture(texture.handle);
  texture = {};
}

static SDL_Texture* layer(size_t number) {
  while (layers.size() <= number) layers.push_back(makeTexture(area.w, area.h, SDL_TEXTUREACCESS_TARGET));
  return layers[number].handle;
}
static void clip(const Box& box) {
  const SDL_Rect rect{box.x, box.y, box.w, box.h};
  SDL_RenderSetClipRect(card, &rect);
}
static void lay(SDL_Texture* sheet, const Box& where, SDL_BlendMode how, float alpha) {
  const SDL_Rect rect{where.x, where.y, where.w, where.h};
  const uint8_t part = uint8_t(alpha * 255 + .5f), color = onlyStraight ? 255 : part;
  SDL_SetTextureBlendMode(sheet, how);
  SDL_SetTextureAlphaMod(sheet, part);
  SDL_SetTextureColorMod(sheet, color, color, color);
  SDL_RenderCopy(card, sheet, &rect, &rect);
}

static void fill(Color color, const Box& where) {
  const SDL_Color c = premultiplied(color, 1);
  const SDL_Rect rect{where.x, where.y, where.w, where.h};
  SDL_SetRenderDrawBlendMode(card, SDL_BLENDMODE_NONE);
  SDL_SetRenderDrawColor(card, c.r, c.g, c.b, c.a);
  SDL_RenderFillRect(card, &rect);
  SDL_SetRenderDrawBlendMode(card, over);
}

static void runPart(const DrawList& list, Color background, const Box& part, const Painter::Before& before) {
  std::vector<SDL_Texture*> sheets{SDL_GetRenderTarget(card)};
  clip(part);
  fill(background, part);
  for (const DrawCommand& command : list.commands) {
    const Box where = meet(command.clip, part);
    if (command.kind == DrawCommand::Layer) {
      sheets.push_back(layer(sheets.size() - 1));
      SDL_SetRenderTarget(card, sheets.back());
      clip(part);
      fill({0, 0, 0, 0}, part);
    } else if (command.kind == DrawCommand::Draw) {
      if (meet(list.reach(command), part).empty()) continue;  // the card would look at each of its pixels
      if (before) before(command);
      clip(where);
      if (command.texture.handle) {
        SDL_SetTextureBlendMode(command.texture.handle, command.opaque ? SDL_BLENDMODE_NONE : over);
        SDL_SetTextureScaleMode(command.texture.handle, command.exact ? SDL_ScaleModeNearest : SDL_ScaleModeLinear);
      }
      SDL_RenderGeometry(card, command.texture.handle, &list.vertices[size_t(command.vertex)], command.vertices,
                         &list.indices[size_t(command.index)], command.indices);
    } else {
      SDL_Texture* sheet = sheets.back();
      sheets.pop_back();
      SDL_SetRenderTarget(card, sheets.back());
      if (where.empty()) continue;
      clip(where);
      if (command.kind == DrawCommand::Merge) lay(sheet, where, over, command.alpha);
      else if (!onlyStraight) lay(sheet, where, command.kind == DrawCommand::Cut ? cut : cutAway, 1);
    }
  }
  SDL_RenderSetClipRect(card, nullptr);
}
void Painter::run(const DrawList& list, Color background, const Before& before) {
  runPart(list, background, area, before);
}
void Painter::renew(const DrawList& list, Color background, const std::vector<Box>& parts) {
  const bool isNew = !canvas.handle;
  if (isNew) canvas = makeTexture(area.w, area.h, SDL_TEXTUREACCESS_TARGET);
  SDL_SetRenderTarget(card, canvas.handle);
  if (isNew) runPart(list, background, area, nullptr);
  else
    for (const Box& part : parts) runPart(list, background, part, nullptr);
  SDL_SetRenderTarget(card, nullptr);
  if (!canvas.handle) return run(list, background);
  SDL_SetTextureBlendMode(canvas.handle, SDL_BLENDMODE_NONE);
  SDL_SetTextureScaleMode(canvas.handle, SDL_ScaleModeNearest);
  SDL_RenderCopy(card, canvas.handle, nullptr, nullptr);
}
Pixels Painter::read(Box part) {
  Pixels pixels(part.w, part.h);
  const SDL_Rect rect{part.x, part.y, part.w, part.h};
  SDL_RenderReadPixels(card, &rect, SDL_PIXELFORMAT_RGBA32, pixels.rgba.data(), part.w * 4);
  return pixels;
}
Pixels Painter::runApart(const DrawList& list, int w, int h) {
  const Box screen = area;
  resize(w, h);
  Texture target = makeTexture(w, h, SDL_TEXTUREACCESS_TARGET);
  Pixels pixels;
  if (target.handle) {
    SDL_SetRenderTarget(card, target.handle);
    run(list, {0, 0, 0, 0});
    pixels = read({0, 0, w, h});
    SDL_SetRenderTarget(card, nullptr);
    release(target);
  }
  resize(screen.w, screen.h);
  return pixels;
}

// ---- texts ----

static std::unordered_map<std::string, TextPictures::Block> blocks;
static size_t textBytes;
static long frameNumber;
static constexpr size_t mostTextBytes = 24 << 20;

static std::string keyOf(const Text& text, float scale) {
  const Color &fill = text.color, &edge = text.edgeColor;
  const float numbers[] = {text.size, text.wrap, text.edge, scale,  fill.r, fill.g,
                           fill.b,    fill.a,    edge.r,    edge.g, edge.b, edge.a};
  std::string key(reinterpret_cast<const char*>(numbers), sizeof numbers);
  key += char('0' + text.black + 2 * text.shadow);
  return key += text.text;
}
TextPictures::Block& TextPictures::block(const Text& text, float scale) {
  std::string key = keyOf(text, scale);
  auto found = blocks.find(key);
  if (found == blocks.end()) {
    found = blocks.emplace(std::move(key), Block{TextLayout(text), {}, scale}).first;
    found->second.lines.resize(found->second.layout.lines.size());
  }
  found->second.used = frameNumber;
  return found->second;
}
const TextPictures::Line& TextPictures::line(Block& block, const Text& text, size_t number) {
  Line& line = block.lines[number];
  if (!line.texture.handle && !block.layout.lines[number].pieces.empty()) {
    const Pixels pixels = drawLine(block.layout.lines[number], text, block.scale);
    line.texture = Painter::upload(pixels);
    line.margin = (float(pixels.w) - std::ceil(block.layout.lines[number].width * block.scale)) / 2;
    textBytes += pixels.rgba.size();
  }
  line.used = frameNumber;
  return line;
}
void TextPictures::frameDone() {
  ++frameNumber;
  for (long age = 600; textBytes > mostTextBytes && age > 0; age /= 2)
    for (auto& [key, block] : blocks)
      for (Line& line : block.lines)
        if (line.texture.handle && frameNumber - line.used > age) {
          textBytes -= size_t(line.texture.w) * size_t(line.texture.h) * 4;
          Painter::release(line.texture);
        }
  if (blocks.size() < 1000) return;
  std::erase_if(blocks, [](const auto& known) {  // only those that hold no textures any more
    return frameNumber - known.second.used > 60 && std::all_of(known.second.lines.begin(), known.second.lines.end(),
                                                               [](const Line& line) { return !line.texture.handle; });
  });
}
void TextPictures::forgetTextures() {
  for (auto& [key, block] : blocks)
    for (Line& line : block.lines) Painter::release(line.texture);
  blocks.clear();
  textBytes = 0;
}

}  // namespace eng
