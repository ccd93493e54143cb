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
  if (a.empty() || b.empty()) return a.empty() ? b : a;
  const int x = std::min(a.x, b.x), y = std::min(a.y, b.y);
  return {x, y, std::max(a.x + a.w, b.x + b.w) - x, std::max(a.y + a.h, b.y + b.h) - y};
}

static Box around(std::span<const SDL_Vertex> corners) {
  constexpr float far = 1e6f;
  float left = far, top = far, right = -far, bottom = -far;
  for (const SDL_Vertex& corner : corners) {
    left = std::min(left, corner.position.x);
    right = std::max(right, corner.position.x);
    top = std::min(top, corner.position.y);
    bottom = std::max(bottom, corner.position.y);
  }
  const int x = int(std::max(left, -far)) - 1, y = int(std::max(top, -far)) - 1;
  return {x, y, int(std::min(right, far)) + 2 - x, int(std::min(bottom, far)) + 2 - y};
}

DrawCommand& DrawList::command(DrawCommand::Kind kind, Box clip, float alpha) {
  DrawCommand& made = commands.emplace_back();
  made.kind = kind;
  made.clip = clip;
  if (kind != DrawCommand::Draw) {
    made.reach = clip;
    openLayers += kind == DrawCommand::Layer ? 1 : -1;
  }
  made.alpha = alpha;
  made.vertex = int(vertices.size());
  made.index = int(indices.size());
  return made;
}
void DrawList::merge(size_t layer, float alpha) {
  Box used;
  for (size_t i = layer + 1; i < commands.size(); ++i) used = join(used, commands[i].reach);
  commands[layer].clip = commands[layer].reach = used;
  command(DrawCommand::Merge, used, alpha);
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
void DrawList::add(DrawCommand& to, std::span<const SDL_Vertex> corners) {
  vertices.insert(vertices.end(), corners.begin(), corners.end());
  to.vertices += int(corners.size());
  to.reach = join(to.reach, meet(around(corners), to.clip));
}
void DrawList::fan(const SDL_Vertex* corners, int count, const Texture& texture, Box clip, const Text* text) {
  DrawCommand& to = open(texture, clip, text);
  for (int i = 2; i < count; ++i) indices.insert(indices.end(), {to.vertices, to.vertices + i - 1, to.vertices + i});
  add(to, {corners, size_t(count)});
  to.indices += 3 * (count - 2);
}
void DrawList::triangles(const std::vector<SDL_Vertex>& corners, const std::vector<int>& order, Box clip) {
  DrawCommand& to = open({}, clip, nullptr);
  for (int corner : order) indices.push_back(to.vertices + corner);
  add(to, corners);
  to.indices += int(order.size());
}
void DrawList::markSolid(SDL_FPoint a, SDL_FPoint b) {
  const Box& clip = commands.back().clip;
  const auto across = [&](float x) { return std::clamp(x, float(clip.x), float(clip.x + clip.w)); };
  const auto down = [&](float y) { return std::clamp(y, float(clip.y), float(clip.y + clip.h)); };
  const int left = int(std::ceil(across(std::min(a.x, b.x)))), top = int(std::ceil(down(std::min(a.y, b.y))));
  const Box solid{left, top, int(across(std::max(a.x, b.x))) - left, int(down(std::max(a.y, b.y))) - top};
  if (openLayers == 0 && !solid.empty()) commands.back().solid = solid;
}
void DrawList::clear() {
  openLayers = 0;
  vertices.clear();
  indices.clear();
  commands.clear();
}
bool DrawList::same(const DrawCommand& a, const DrawList& other, const DrawCommand& b) const {
  return a.texture.number == b.texture.number && sameTriangles(a, other, b) && sameCorners(a, other, b);
}
bool DrawList::sameTriangles(const DrawCommand& a, const DrawList& other, const DrawCommand& b) const {
  return a.kind == b.kind && a.clip == b.clip && a.alpha == b.alpha && a.vertices == b.vertices &&
         a.indices == b.indices && a.exact == b.exact && a.opaque == b.opaque &&
         std::equal(indices.begin() + a.index, indices.begin() + a.index + a.indices, other.indices.begin() + b.index);
}
bool DrawList::sameCorners(const DrawCommand& a, const DrawList& other, const DrawCommand& b) const {
  return a.vertices == 0 || std::memcmp(&vertices[size_t(a.vertex)], &other.vertices[size_t(b.vertex)],
                                        size_t(a.vertices) * sizeof(SDL_Vertex)) == 0;
}

// Where one command draws otherwise than its like in the other list. Like pictures in a row are one command, of which
// often one moves; and of a film often a few rows.
Box DrawList::differing(const DrawCommand& a, const DrawList& other, const DrawCommand& b) const {
  if (a.kind != DrawCommand::Draw || !sameTriangles(a, other, b)) return a.reach;
  if (a.texture.number != b.texture.number) {
    const Texture& newer = a.texture.number > b.texture.number ? a.texture : b.texture;
    const bool isRewritten = newer.former != 0 && newer.former == std::min(a.texture.number, b.texture.number);
    return isRewritten && sameCorners(a, other, b) ? onScreen(a, newer.rewritten) : a.reach;
  }
  Box all;
  for (int first = a.index; first < a.index + a.indices; first += 3) {
    SDL_Vertex own[3], theirs[3];
    for (int i = 0; i < 3; ++i) {
      const int corner = indices[size_t(first + i)];
      own[i] = vertices[size_t(a.vertex + corner)];
      theirs[i] = other.vertices[size_t(b.vertex + corner)];
    }
    if (std::memcmp(own, theirs, sizeof own) != 0) all = join(all, around(own));
  }
  return meet(all, a.clip);
}
Box DrawList::onScreen(const DrawCommand& command, Box ofTexture) const {
  const SDL_Vertex& corner = vertices[size_t(command.vertex)];
  const SDL_FPoint opposite = vertices[size_t(command.vertex) + 2].position;
  const bool isMirrored = corner.tex_coord.x != 0 || corner.tex_coord.y != 0 || opposite.x < corner.position.x ||
                          opposite.y < corner.position.y;
  if (!command.exact || isMirrored) return command.reach;
  ofTexture.x += int(corner.position.x);
  ofTexture.y += int(corner.position.y);
  return meet(ofTexture, command.reach);
}

// Gives `add` the pieces of the box that no command from that one on hides.
void DrawList::eachSeenOf(Box box, size_t firstAbove, const std::function<void(Box)>& add) const {
  if (box.empty()) return;
  for (size_t i = firstAbove; i < commands.size(); ++i) {
    if (commands[i].solid.empty()) continue;
    const Box hidden = meet(box, commands[i].solid);
    if (hidden.empty()) continue;
    const int right = hidden.x + hidden.w, bottom = hidden.y + hidden.h;
    for (const Box& piece : {Box{box.x, box.y, box.w, hidden.y - box.y},
                             {box.x, bottom, box.w, box.y + box.h - bottom},
                             {box.x, hidden.y, hidden.x - box.x, hidden.h},
                             {right, hidden.y, box.x + box.w - right, hidden.h}})
      eachSeenOf(piece, i + 1, add);
    return;
  }
  add(box);
}
std::vector<Box> DrawList::changes(const DrawList& before) const {
  std::vector<Box> parts;
  const auto area = [](Box box) { return long(box.w) * box.h; };
  auto add = [&](Box box) {
    if (box.empty()) return;
    for (size_t i = 0; i < parts.size();)
      if (area(join(parts[i], box)) > area(parts[i]) + area(box)) {
        ++i;    // it is quicker to draw what lies in both of them twice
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
  if (now.size() != then.size()) {
    for (size_t i = first; i < now.size() - last; ++i) add(now[i].reach);
    for (size_t i = first; i < then.size() - last; ++i) add(then[i].reach);
    return parts;
  }
  for (size_t i = first; i < now.size() - last; ++i) {
    if (same(now[i], before, then[i])) continue;
    eachSeenOf(differing(now[i], before, then[i]), i + 1, add);
    before.eachSeenOf(before.differing(then[i], *this, now[i]), i + 1, add);
  }
  return parts;
}

// ---- the painter ----

// Like all that holds textures, these outlive whoever lets go of a picture at the program's end.
static auto& device = *new std::unique_ptr<Device>;
static auto& sheets = *new std::vector<Texture>;  // the canvas, then a layer for each depth
static Box area{0, 0, 1280, 720};
static uint32_t textureNumber;
static bool isGrey;

static float brightness(float r, float g, float b) { return 0.3f * r + 0.59f * g + 0.11f * b; }
SDL_Color premultiplied(Color color, float alpha) {
  if (isGrey) color.r = color.g = color.b = brightness(color.r, color.g, color.b);
  alpha = std::clamp(alpha * color.a, 0.f, 1.f);
  auto byte = [=](float part) { return uint8_t(std::clamp(part, 0.f, 1.f) * alpha * 255 + .5f); };
  return {byte(color.r), byte(color.g), byte(color.b), byte(1)};
}

static void releaseSheets() {
  for (Texture& sheet : sheets) Painter::release(sheet);
  sheets.clear();
}

bool Painter::open(SDL_Window* window, bool hidden) {
  device = Device::forWindow(*window, hidden);
  return isOpen();
}
void Painter::close() {
  if (!device) return;
  StoredPicture::forgetTextures();
  TextPictures::forgetTextures();
  releaseSheets();
  device.reset();
}
bool Painter::isOpen() { return device != nullptr; }
size_t Painter::layers() { return sheets.empty() ? 0 : sheets.size() - 1; }
SDL_Point Painter::windowSize() { return device->size(); }
void Painter::grey(bool on) {
  if (std::exchange(isGrey, on) == on) return;
  StoredPicture::forgetTextures();
  TextPictures::forgetTextures();
  Screen::redraw();
}
void Painter::resize(int w, int h) {
  area = {0, 0, w, h};
  releaseSheets();
}

static Texture makeTexture(int w, int h, bool isDrawnOn = false) {
  std::unique_ptr<Sheet> sheet = device ? device->make(w, h, isDrawnOn) : nullptr;
  if (!sheet) {
    SDL_Log("No texture of %d x %d pixels: %s", w, h, SDL_GetError());
    return {};
  }
  return {sheet.release(), ++textureNumber, w, h};
}
void Painter::release(Texture& texture) { delete std::exchange(texture, {}).handle; }

// On a grey screen pictures lose their colours here, once, so that drawing them costs no more than ever.
static void fill(const Texture& to, Box part, const void* pixels, int pitch) {
  if (!isGrey) return device->write(*to.handle, part, pixels, pitch);
  std::vector<uint8_t> grey(size_t(part.w) * size_t(part.h) * 4);
  uint8_t* out = grey.data();
  for (int y = 0; y < part.h; ++y)
    for (int x = 0; x < part.w; ++x, out += 4) {
      const uint8_t* in = static_cast<const uint8_t*>(pixels) + y * pitch + x * 4;
      out[0] = out[1] = out[2] = uint8_t(brightness(in[0], in[1], in[2]) + .5f);
      out[3] = in[3];
    }
  device->write(*to.handle, part, grey.data(), part.w * 4);
}
Texture Painter::upload(const Pixels& pixels) {
  if (pixels.w == 0) return {};
  const Texture texture = makeTexture(pixels.w, pixels.h);
  if (texture.handle) fill(texture, {0, 0, pixels.w, pixels.h}, pixels.rgba.data(), pixels.w * 4);
  return texture;
}
// With a clear border, which gives turned and shrunk pictures soft edges, and measures that can be halved three times.
Texture Painter::uploadPicture(const SDL_Surface& picture) {
  const int w = (picture.w + 2 + 7) / 8 * 8, h = (picture.h + 2 + 7) / 8 * 8;
  const Texture texture = makeTexture(w, h);
  if (!texture.handle) return {};
  const std::vector<uint8_t> clear(size_t(std::max(w, h)) * 8 * 4);
  const Box inner{1, 1, picture.w, picture.h}, rims[] = {{0, 0, w, 1},
                                                         {0, picture.h + 1, w, h - picture.h - 1},
                                                         {0, 1, 1, picture.h},
                                                         {picture.w + 1, 1, w - picture.w - 1, picture.h}};
  for (const Box& rim : rims) device->write(*texture.handle, rim, clear.data(), rim.w * 4);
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
  const Texture texture = makeTexture(w, h);
  if (texture.handle) fill(texture, {0, 0, w, h}, picture.pixels, picture.pitch);
  return texture;
}

void Painter::rewrite(Texture& texture, const SDL_Surface& picture, Box part) {
  fill(texture, part, static_cast<const char*>(picture.pixels) + part.y * picture.pitch + part.x * 4, picture.pitch);
  texture.former = std::exchange(texture.number, ++textureNumber);
  texture.rewritten = part;
}

// Over all of the sheet, within `where`: a plain colour, or all of a picture.
static void cover(const Texture& sheet, Box where, SDL_Color color, Blend blend, const Texture& picture = {}) {
  static constexpr int indices[] = {0, 1, 2, 0, 2, 3};
  const float w = float(sheet.w), h = float(sheet.h);
  const SDL_Vertex corners[] = {
      {{0, 0}, color, {0, 0}}, {{w, 0}, color, {1, 0}}, {{w, h}, color, {1, 1}}, {{0, h}, color, {0, 1}}};
  if (!where.empty())
    device->draw(*sheet.handle, where, {corners, indices, picture.handle, blend, picture.w == sheet.w});
}

Texture Painter::halved(const Texture& texture) {  // each pixel the middle of four
  const Texture half = makeTexture(texture.w / 2, texture.h / 2, true);
  if (half.handle) cover(half, {0, 0, half.w, half.h}, premultiplied({}, 1), Blend::Copy, texture);
  return half;
}

// A guide with holes takes four layers as large as the screen, and most pages none.
static void releaseSpareSheets(size_t needed) {
  constexpr int patience = 60;  // frames that are drawn
  static int spareFor;
  spareFor = sheets.size() > needed ? spareFor + 1 : 0;
  if (spareFor < patience) return;
  for (; sheets.size() > needed; sheets.pop_back()) Painter::release(sheets.back());
}

static bool makeSheets(const DrawList& list) {  // false: there is no room for them
  size_t open = 1, needed = 1;
  for (const DrawCommand& command : list.commands) {
    if (command.kind == DrawCommand::Layer) needed = std::max(needed, ++open);
    else if (command.kind != DrawCommand::Draw) --open;
  }
  releaseSpareSheets(needed);
  while (sheets.size() < needed) {
    const Texture sheet = makeTexture(area.w, area.h, true);
    if (!sheet.handle) return false;
    sheets.push_back(sheet);
  }
  return true;
}

static Triangles trianglesOf(const DrawList& list, const DrawCommand& command) {
  return {std::span(list.vertices).subspan(size_t(command.vertex), size_t(command.vertices)),
          std::span(list.indices).subspan(size_t(command.index), size_t(command.indices)), command.texture.handle,
          command.opaque ? Blend::Copy : Blend::Over, command.exact};
}

static bool hides(const DrawCommand& command, Box part) { return meet(command.solid, part) == part; }
// The commands from the last one on that hides all of the part.
static std::span<const DrawCommand> seenIn(const DrawList& list, Box part) {
  size_t first = 0;
  for (size_t i = 0; i < list.commands.size(); ++i)
    if (hides(list.commands[i], part)) first = i;
  return std::span(list.commands).subspan(first);
}

static void runPart(const DrawList& list, Color background, Box part, const Painter::Before& before) {
  size_t depth = 0;
  const std::span<const DrawCommand> seen = seenIn(list, part);
  if (seen.empty() || !hides(seen.front(), part)) cover(sheets[0], part, premultiplied(background, 1), Blend::Copy);
  for (const DrawCommand& command : seen) {
    const Box where = meet(command.clip, part);
    if (command.kind == DrawCommand::Layer) {
      cover(sheets[++depth], where, {}, Blend::Copy);
    } else if (command.kind == DrawCommand::Draw) {
      if (meet(command.reach, part).empty()) continue;
      if (before) before(command);
      device->draw(*sheets[depth].handle, where, trianglesOf(list, command));
    } else {
      const Blend blend = command.kind == DrawCommand::Merge ? Blend::Over
                          : command.kind == DrawCommand::Cut ? Blend::Cut
                                                             : Blend::CutAway;
      --depth;
      cover(sheets[depth], where, premultiplied({}, command.alpha), blend, sheets[depth + 1]);
    }
  }
}
static void runShared(const DrawList& list, Color background, Box part) {
  long pixels = 0;
  for (const DrawCommand& command : seenIn(list, part)) {
    const Box drawn = meet(command.reach, part);
    pixels += long(drawn.w) * drawn.h;
  }
  device->share(part, pixels, [&](Box piece) { runPart(list, background, piece, nullptr); });
}

void Painter::run(const DrawList& list, Color background, const Before& before) {
  if (!makeSheets(list)) return;
  if (before) runPart(list, background, area, before);
  else runShared(list, background, area);
}
void Painter::renew(const DrawList& list, Color background, std::vector<Box> parts) {
  if (sheets.empty()) parts = {area};
  if (!makeSheets(list)) return;
  for (const Box& part : parts) runShared(list, background, part);
  device->show(*sheets[0].handle, parts);
}
Pixels Painter::read(Box part) {
  return sheets.empty() ? Pixels(part.w, part.h) : device->read(*sheets[0].handle, part);
}
Pixels Painter::runApart(const DrawList& list, int w, int h) {
  const Box screen = area;
  resize(w, h);
  run(list, {0, 0, 0, 0});
  const Pixels pixels = sheets.empty() ? Pixels() : read(area);
  resize(screen.w, screen.h);
  return pixels;
}

// ---- texts ----

static auto& blocks = *new std::unordered_map<std::string, TextPictures::Block>;
static size_t textBytes;
static long frameNumber;
static constexpr size_t mostTextBytes = 4 << 20;

static const std::string& keyOf(const Text& text, float scale) {  // good until the next call
  static std::string key;
  const Color &ink = text.color, &edge = text.edgeColor;
  const float numbers[] = {text.size, text.wrap, text.edge, scale,  ink.r,  ink.g,
                           ink.b,     ink.a,     edge.r,    edge.g, edge.b, edge.a};
  key.assign(reinterpret_cast<const char*>(numbers), sizeof numbers);
  key += char('0' + text.black + 2 * text.shadow);
  return key += text.text;
}
TextPictures::Block& TextPictures::block(const Text& text, float scale) {
  const std::string& key = keyOf(text, scale);
  auto found = blocks.find(key);
  if (found == blocks.end()) {
    found = blocks.emplace(key, Block{TextLayout(text), {}, scale}).first;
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
