/*
 * Makes textures and clips out of file contents, resizes pictures in memory and sorts addresses by
 * their scheme. The ways in from a bundle or a built-in file only find the bytes and pass them to
 * the FromFile functions, which test whether they decode. Callers therefore get null for missing
 * or unreadable data and have to check for it.
 */
#include "app/baselib/QBAssets.h"

#include <SDL_image.h>

#include <algorithm>
#include <cmath>
#include <filesystem>

#include "app/core/AppConfig.h"
#include "app/core/Log.h"
#include "app/core/StringHelper.h"

namespace app {

// ---- pictures ----

QBTexturePtr QBTexture::FromFile(const std::string& id, std::string file) {
  PictureInfo size;
  // The same call that tests the file also fills in its size. Only then is the content moved into
  // a shared text, which the hold and the texture both use.
  if (!Pictures::decodable(file, &size)) return nullptr;
  const auto shared = std::make_shared<const std::string>(std::move(file));
  return std::make_shared<const QBTexture>(QBTexture{PictureHold(id, shared, size), shared, size});
}

// Finds the entry behind the picture on the root of a scene, when the root has the wanted name,
// upper or lower case aside. The root's "pic" is an index into the "pics" of scene.json: 2 leads
// to the id of the third. Otherwise the result is empty.
static std::string entryOfScenePicture(const Bundle& bundle, const std::string& name) {
  const Value& root = bundle.scene();
  if (!root["pic"] || StringHelper::Lower(root["name"].text()) != StringHelper::Lower(name)) return {};
  Value whole;
  parseJson(*bundle.text("scene.json"), whole);
  return whole["pics"][size_t(root["pic"].integer())]["id"].text();
}

QBTexturePtr QBTexture::FromBundle(const std::string& id, const Bundle& bundle, const std::string& name) {
  // An entry with the very name wins over the scene's. The first one found decides: if it does not
  // decode, the other is not tried.
  for (const std::string& entry : {name, entryOfScenePicture(bundle, name)})
    if (const std::string* file = bundle.text(entry)) return FromFile(id, *file);
  return nullptr;
}

using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;
static constexpr int channels = 4;

static Surface pixelsOf(const std::string& file) {
  // The 1 makes the library close the stream, whether loading succeeds or not.
  const Surface read(IMG_Load_RW(SDL_RWFromConstMem(file.data(), int(file.size())), 1), SDL_FreeSurface);
  // Whatever the source format, the result has four bytes for each pixel, in the order red, green,
  // blue, alpha; sample counts on that.
  return {read ? SDL_ConvertSurfaceFormat(read.get(), SDL_PIXELFORMAT_RGBA32, 0) : nullptr, SDL_FreeSurface};
}

// Mixes the four pixels around a point by their nearness: at x = 1.25, column 1 weighs three
// quarters and column 2 one quarter. Columns and rows beyond the edge fall back to the last one.
// Rows are reached by pitch, since they may be longer than their pixels.
static float sample(const SDL_Surface& from, float x, float y, int channel) {
  const auto at = [&](int column, int row) {
    const int place = std::min(row, from.h - 1) * from.pitch + std::min(column, from.w - 1) * channels + channel;
    return float(static_cast<const uint8_t*>(from.pixels)[place]);
  };
  const int left = int(x), top = int(y);
  const float upper = std::lerp(at(left, top), at(left + 1, top), x - float(left));
  const float lower = std::lerp(at(left, top + 1), at(left + 1, top + 1), x - float(left));
  return std::lerp(upper, lower, y - float(top));
}

QBTexturePtr TextureExtension::ChangeSize(const QBTexture& texture, Vec targetSize) {
  const Surface source = texture.file ? pixelsOf(*texture.file) : Surface(nullptr, SDL_FreeSurface);
  if (!source) return nullptr;
  // Fractions are cut off and each side is at least 1, so a target of 0.5 still gives one pixel.
  const int w = std::max(1, int(targetSize.x)), h = std::max(1, int(targetSize.y));
  // From 100 columns to 40 the step is 2.5, so column 3 reads at 7.5, halfway between columns 7
  // and 8.
  const float stepX = float(source->w) / float(w), stepY = float(source->h) / float(h);
  std::string rgba;
  rgba.reserve(size_t(w * h * channels));
  for (int y = 0; y < h; ++y)
    for (int x = 0; x < w; ++x)
      for (int channel = 0; channel < channels; ++channel)
        rgba += char(std::lround(sample(*source, float(x) * stepX, float(y) * stepY, channel)));
  const PictureInfo size{float(w), float(h)};
  // The size is part of the id, so two sizes of one picture do not share an entry.
  const std::string id = texture.picture.id() + "@" + std::to_string(w) + "x" + std::to_string(h);
  // The result has pixels but no file, and so cannot itself be resized: ChangeSize returns null
  // for it.
  return std::make_shared<const QBTexture>(QBTexture{Pictures::fromPixels(id, w, h, std::move(rgba), size), {}, size});
}

// ---- clips ----

static std::string newKey(const std::string& name) {
  // The running number keeps two clips of one name apart, as "pop#1" and "pop#2".
  static int made = 0;
  return name + "#" + std::to_string(++made);
}

QBAudioClip::QBAudioClip(const std::string& name, Sound::File file) : name(name), key(newKey(name)) {
  Sound::add(key, std::move(file));
}
QBAudioClipPtr QBAudioClip::FromFile(const std::string& name, std::string file) {
  const Sound::File sound = Sound::decoded(std::move(file));
  return sound ? std::make_shared<const QBAudioClip>(name, sound) : nullptr;
}
QBAudioClipPtr QBAudioClip::FromBundle(const Bundle& bundle, const std::string& name) {
  const std::string* file = bundle.text(name + ".ogg");
  return file ? FromFile(name, *file) : nullptr;
}

// ---- addresses ----

static constexpr struct {
  // The kind is the index here, so the rows must stay in the order of Kind; the empty first row
  // stands for Unknown.
  std::string_view scheme, told;
} sources[] = {{}, {"resources://", "FromResources"}, {"data://", "FromDataPath"}, {"ab://", "FromAB"}};

QBSource::QBSource(const std::string& uri) {
  for (const Kind known : {Resources, Data, AB}) {
    if (!uri.starts_with(sources[known].scheme)) continue;
    kind = known;
    rest = uri.substr(sources[known].scheme.size());
  }
}
std::string QBSource::BundleUri() const { return rest.starts_with("http") ? rest : "file://" + rest; }
void QBSource::Tell(const std::string& what, const std::string& name) const {
  if (kind != Unknown) Log::Info(what + std::string(sources[kind].told) + " " + rest + " " + name);
}

bool QBResources::Read(const std::string& file, std::string& to) {
  // A name that Files::safeName refuses is not looked up at all.
  return Files::safeName(file) && PathConfig::ReadBuiltin(file, to);
}
std::shared_ptr<Bundle> QBResources::LoadTemplate(const std::string& path) {
  std::string file, error;
  return Read(path + ".ab", file) ? Bundle::read(std::move(file), error) : nullptr;
}
QBAudioClipPtr QBResources::LoadAudio(const std::string& path) {
  std::string file;
  if (!Read(path + ".ogg", file)) return nullptr;
  // The clip is called by the last part of its path: "sound/pop" gives "pop".
  return QBAudioClip::FromFile(std::filesystem::path(path).filename(), std::move(file));
}

}  // namespace app
