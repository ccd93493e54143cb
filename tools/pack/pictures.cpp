#include "tools/pack/pictures.h"

#include <librsvg/rsvg.h>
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
static const fs::path store = "build/cache/art";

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

// A stored picture, "name,pixels,colour", as an image inside another SVG. It is drawn on its own first: its many
// filters would otherwise each work on the whole canvas, and a meadow would take seconds.
static std::string drawStored(const std::string& wish) {
  const size_t first = wish.find(','), second = wish.find(',', first + 1);
  const std::string name = wish.substr(0, first), silhouette = wish.substr(second + 1);
  const int pixels = std::stoi(wish.substr(first + 1));
  Surface image = surface(pixels, pixels);
  Painter painter(cairo_create(image.get()), cairo_destroy);
  paintSvg(painter.get(), readFile(store / "svg" / (name + ".svg")), pixels, pixels);
  if (!silhouette.empty()) {
    const int color = std::stoi(silhouette.substr(1), nullptr, 16);
    cairo_set_operator(painter.get(), CAIRO_OPERATOR_IN);
    cairo_set_source_rgb(painter.get(), (color >> 16 & 255) / 255., (color >> 8 & 255) / 255., (color & 255) / 255.);
    cairo_paint(painter.get());
  }
  std::string png;
  auto append = [](void* to, const unsigned char* bytes, unsigned count) {
    static_cast<std::string*>(to)->append((const char*)bytes, count);
    return CAIRO_STATUS_SUCCESS;
  };
  cairo_surface_write_to_png_stream(image.get(), append, &png);
  std::unique_ptr<gchar, decltype(&g_free)> text(g_base64_encode((const guchar*)png.data(), png.size()), g_free);
  return std::string("data:image/png;base64,") + text.get();
}

static std::string storedPicture(const std::string& wish) {
  static std::map<std::string, std::string> known;
  static std::mutex lock;
  {
    std::lock_guard guard(lock);
    if (auto found = known.find(wish); found != known.end()) return found->second;
  }
  std::string image = drawStored(wish);
  std::lock_guard guard(lock);
  return known[wish] = std::move(image);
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

// Averages blocks of `over` times `over` pixels and turns them into plain red, green, blue and alpha.
static std::vector<uint8_t> shrink(cairo_surface_t* from, int w, int h, int over) {
  cairo_surface_flush(from);
  const uint8_t* pixels = cairo_image_surface_get_data(from);
  const int stride = cairo_image_surface_get_stride(from);
  std::vector<uint8_t> out(size_t(w) * h * 4);
  for (int y = 0; y < h; ++y)
    for (int x = 0; x < w; ++x) {
      unsigned sum[4] = {};
      for (int block = 0; block < over * over; ++block) {
        const uint8_t* pixel = pixels + (y * over + block / over) * stride + (x * over + block % over) * 4;
        for (int c = 0; c < 4; ++c) sum[c] += pixel[c];
      }
      uint8_t* to = &out[(size_t(y) * w + x) * 4];
      const unsigned alpha = sum[3];
      for (int c = 0; c < 3; ++c) to[c] = alpha ? std::min(255u, (sum[2 - c] * 255 + alpha / 2) / alpha) : 0;
      to[3] = (alpha + over * over / 2) / (over * over);
    }
  return out;
}

static std::string webp(const std::vector<uint8_t>& rgba, int w, int h) {
  WebPConfig config;
  WebPConfigPreset(&config, WEBP_PRESET_DRAWING, 88);
  config.use_sharp_yuv = 1;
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

std::string drawingId(const Drawing& drawing) {
  static const std::string version = hashOf(readFile(store / ".made") + readFile("tools/pack/pictures.cpp"));
  return hashOf(drawing.svg + version + std::to_string(drawing.w) + "x" + std::to_string(drawing.h));
}

std::string draw(const Drawing& drawing) {
  const int w = std::max(1, int(drawing.w * pixelsPerUnit + .5)), h = std::max(1, int(drawing.h * pixelsPerUnit + .5));
  const int over = drawing.w * drawing.h > 600 * 600 ? 1 : 2;  // small pictures: twice as large, then averaged
  Surface image = surface(w * over, h * over);
  Painter painter(cairo_create(image.get()), cairo_destroy);
  paintSvg(painter.get(), withStoredPictures(drawing.svg), w * over, h * over);
  return webp(shrink(image.get(), w, h, over), w, h);
}
