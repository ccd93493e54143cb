#include "tools/pack/pictures.h"

#include <librsvg/rsvg.h>
#include <webp/decode.h>
#include <webp/encode.h>

#include <algorithm>
#include <cstdint>
#include <map>
#include <memory>
#include <mutex>
#include <stdexcept>
#include <vector>

#include "tools/pack/files.h"

static const double pixelsPerUnit = 1.5;
static const fs::path store = "assets/art";
static const int largestModelled = 288;  // pixels; above it they would look blurred beside drawn ones

using Surface = std::unique_ptr<cairo_surface_t, decltype(&cairo_surface_destroy)>;
using Painter = std::unique_ptr<cairo_t, decltype(&cairo_destroy)>;

static Surface surface(int w, int h) {
  return {cairo_image_surface_create(CAIRO_FORMAT_ARGB32, w, h), cairo_surface_destroy};
}

static void paintSvg(cairo_t* painter, const std::string& svg, int w, int h) {
  GError* error = nullptr;
  RsvgHandle* handle = rsvg_handle_new_from_data((const guint8*)svg.data(), svg.size(), &error);
  const RsvgRectangle whole{0, 0, double(w), double(h)};
  const bool done = handle && rsvg_handle_render_document(handle, painter, &whole, &error);
  if (handle) g_object_unref(handle);
  if (done) return;
  const std::string why = error ? error->message : "unknown reason";
  g_clear_error(&error);
  throw std::runtime_error("cannot draw (" + why + "): " + svg.substr(0, 300));
}

static Surface drawn(const std::string& name, int pixels) {
  Surface image = surface(pixels, pixels);
  Painter painter(cairo_create(image.get()), cairo_destroy);
  paintSvg(painter.get(), readFile(store / "svg" / (name + ".svg")), pixels, pixels);
  return image;
}

static Surface modelled(const fs::path& file) {
  const std::string bytes = readFile(file);
  int w = 0, h = 0;
  WebPGetInfo((const uint8_t*)bytes.data(), bytes.size(), &w, &h);
  Surface image = surface(w, h);
  uint8_t* pixels = cairo_image_surface_get_data(image.get());
  const int stride = cairo_image_surface_get_stride(image.get());
  if (!WebPDecodeBGRAInto((const uint8_t*)bytes.data(), bytes.size(), pixels, size_t(stride) * h, stride))
    throw std::runtime_error(file.string() + " is no picture");
  for (uint8_t* pixel = pixels; pixel < pixels + size_t(stride) * h; pixel += 4)
    for (int c = 0; c < 3; ++c) pixel[c] = uint8_t((pixel[c] * pixel[3] + 127) / 255);
  cairo_surface_mark_dirty(image.get());
  return image;
}

static void makeSilhouette(cairo_surface_t* image, const std::string& tone) {
  const int color = std::stoi(tone.substr(1), nullptr, 16);
  Painter painter(cairo_create(image), cairo_destroy);
  cairo_set_operator(painter.get(), CAIRO_OPERATOR_IN);
  cairo_set_source_rgb(painter.get(), (color >> 16 & 255) / 255., (color >> 8 & 255) / 255., (color & 255) / 255.);
  cairo_paint(painter.get());
}

static std::string asLink(cairo_surface_t* image) {
  std::string png;
  auto append = [](void* to, const unsigned char* bytes, unsigned count) {
    static_cast<std::string*>(to)->append((const char*)bytes, count);
    return CAIRO_STATUS_SUCCESS;
  };
  cairo_surface_write_to_png_stream(image, append, &png);
  std::unique_ptr<gchar, decltype(&g_free)> text(g_base64_encode((const guchar*)png.data(), png.size()), g_free);
  return std::string("data:image/png;base64,") + text.get();
}

// A stored picture, "name,pixels,colour", as an image inside another SVG. It is made on its own first: its many
// filters would otherwise each work on the whole canvas, and a meadow would take seconds. Up to some size it is the
// modelled one, which needs no drawing; silhouettes, too, so that a thing and its shadow have one outline.
static std::string storedPicture(std::string wish) {
  static std::map<std::string, std::string> known;
  static std::mutex lock;
  const size_t first = wish.find(','), second = wish.find(',', first + 1);
  const std::string name = wish.substr(0, first), silhouette = wish.substr(second + 1);
  const int pixels = std::stoi(wish.substr(first + 1));
  const fs::path model = store / "modelled" / (name + ".webp");
  const bool isModelled = pixels <= largestModelled && fs::exists(model);
  if (isModelled) wish = name + silhouette;  // one for all sizes
  {
    std::lock_guard guard(lock);
    if (auto found = known.find(wish); found != known.end()) return found->second;
  }
  const Surface image = isModelled ? modelled(model) : drawn(name, pixels);
  if (!silhouette.empty()) makeSilhouette(image.get(), silhouette);
  std::string link = asLink(image.get());
  std::lock_guard guard(lock);
  return known[wish] = std::move(link);
}

static std::string withStoredPictures(const std::string& svg) {
  static const std::string mark = "\"art:";
  std::string out;
  size_t done = 0;
  for (size_t at; (at = svg.find(mark, done)) != std::string::npos;) {
    const size_t begin = at + mark.size(), end = svg.find('"', begin);
    out.append(svg, done, at + 1 - done) += storedPicture(svg.substr(begin, end - begin));
    done = end;
  }
  return out.append(svg, done);
}

// Plain red, green, blue and alpha
static std::vector<uint8_t> rgba(cairo_surface_t* from, int w, int h) {
  cairo_surface_flush(from);
  const uint8_t* pixels = cairo_image_surface_get_data(from);
  const int stride = cairo_image_surface_get_stride(from);
  std::vector<uint8_t> out(size_t(w) * h * 4);
  uint8_t* to = out.data();
  for (int y = 0; y < h; ++y)
    for (const uint8_t *pixel = pixels + y * stride, *end = pixel + w * 4; pixel < end; pixel += 4, to += 4) {
      const unsigned alpha = to[3] = pixel[3];
      for (int c = 0; c < 3; ++c) to[c] = alpha ? std::min(255u, (pixel[2 - c] * 255 + alpha / 2) / alpha) : 0;
    }
  return out;
}

static std::string webp(const std::vector<uint8_t>& rgba, int w, int h) {
  WebPConfig config;
  WebPConfigPreset(&config, WEBP_PRESET_DRAWING, 82);
  config.alpha_quality = 80;  // fewer would show as steps in soft shadows
  WebPPicture picture;
  WebPPictureInit(&picture);
  picture.width = w;
  picture.height = h;
  picture.use_argb = 1;
  WebPPictureImportRGBA(&picture, rgba.data(), w * 4);
  WebPMemoryWriter writer;
  WebPMemoryWriterInit(&writer);
  picture.writer = WebPMemoryWrite;
  picture.custom_ptr = &writer;
  const bool done = WebPEncode(&config, &picture);
  std::string out((const char*)writer.mem, writer.size);
  WebPMemoryWriterClear(&writer);
  WebPPictureFree(&picture);
  if (!done) throw std::runtime_error("cannot write a picture of " + std::to_string(w) + " x " + std::to_string(h));
  return out;
}

const std::string& storeVersion() {
  static const std::string version = [] {
    std::vector<fs::path> files;  // a folder is read in any order
    for (auto& entry : fs::recursive_directory_iterator(store))
      if (entry.is_regular_file()) files.push_back(entry.path());
    std::sort(files.begin(), files.end());
    std::string all;
    for (auto& file : files) (all += file.filename()) += readFile(file);
    return hashOf(all);
  }();
  return version;
}

std::string drawingId(const Drawing& drawing) {
  static const std::string version = hashOf(storeVersion() + readFile("tools/pack/pictures.cpp"));
  return hashOf(drawing.svg + version + std::to_string(drawing.w) + "x" + std::to_string(drawing.h));
}

std::string draw(const Drawing& drawing) {
  const int w = std::max(1, int(drawing.w * pixelsPerUnit + .5)), h = std::max(1, int(drawing.h * pixelsPerUnit + .5));
  Surface image = surface(w, h);
  Painter painter(cairo_create(image.get()), cairo_destroy);
  paintSvg(painter.get(), withStoredPictures(drawing.svg), w, h);
  return webp(rgba(image.get(), w, h), w, h);
}
