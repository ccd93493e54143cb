/*
 * Keeps encoded files by id and their pixels only while these are shown or fit into a budget.
 * Drawing calls texture() or fitted(), which take over a Decoding, perhaps already done by a
 * worker, and upload it. At the end of a frame frameDone() drops what was not wanted, starts the
 * decodings expected next and only then counts the frame. Holds count the users of an entry, which
 * goes with the last of them. The store has no lock: workers touch nothing but a Decoding, whose
 * state settles who decodes it.
 */
#include "engine/pictures.h"

#include <SDL_image.h>
#include <malloc.h>
#include <webp/decode.h>

#include <algorithm>
#include <atomic>
#include <cmath>
#include <cstring>
#include <unordered_map>
#include <utility>

#include "engine/draw.h"
#include "engine/pixelmemory.h"
#include "engine/worker.h"

namespace eng {

static std::unordered_map<std::string, StoredPicture>& store() {
  static auto* all = new std::unordered_map<std::string, StoredPicture>;  // outlives whoever holds one at the end
  return *all;
}
// The pointer outlasts the coming and going of other entries, as the map does not move its
// elements, but not the end of the picture's last hold.
StoredPicture* StoredPicture::find(const std::string& id) {
  const auto found = store().find(id);
  return found == store().end() ? nullptr : &found->second;
}

// Pictures note it in `wanted` when asked for, so equality means: wanted in this frame.
static long frameNumber;
static bool hasFreedPixels;  // since the system was last given its memory back

// ---- decoding ----

static constexpr int largest = 8192;                // pixels across; more would not fit a graphics card
static constexpr int64_t mostPixels = 4096 * 4096;  // a photograph fits; a few bytes may claim gigabytes

// Both limits count: 8192 x 2048 just passes, 8192 x 2049 has sides that are allowed but too many
// pixels. In 64 bits the product of two such sides cannot overflow.
static bool fits(int64_t w, int64_t h) { return w > 0 && h > 0 && w <= largest && h <= largest && w * h <= mostPixels; }

static int64_t numberAt(const std::string& file, size_t at, size_t bytes) {  // the highest byte first; 0 beyond the end
  int64_t number = 0;
  if (at + bytes > file.size()) return 0;
  // The cast keeps bytes from 0x80 up from becoming negative and filling the higher bits. 0x04
  // 0x38 gives 4 * 256 + 56 = 1080.
  for (size_t i = 0; i < bytes; ++i) number = number << 8 | uint8_t(file[at + i]);
  return number;
}
static bool isPngThatFits(const std::string& file) {
  constexpr size_t firstChunkAt = 12, widthAt = 16, heightAt = 20;
  // The order matters: both sizes read as 0 unless the file has at least 24 bytes, and compare()
  // would throw if it were shorter than 12.
  return file.starts_with("\x89PNG") && fits(numberAt(file, widthAt, 4), numberAt(file, heightAt, 4)) &&
         file.compare(firstChunkAt, 4, "IHDR") == 0;
}
// A row of segments, each 0xFF, its kind and its length. The one that begins the frame tells the size.
static bool isJpegThatFits(const std::string& file) {
  constexpr int mark = 0xFF, firstFrame = 0xC0, lastFrame = 0xC2, huffman = 0xC4, firstWithLength = 0xDB;
  constexpr size_t heightAt = 5, widthAt = 7;
  if (!file.starts_with("\xFF\xD8")) return false;
  // Beyond the end numberAt() gives 0, which is no mark, so a file that is cut off ends the loop.
  for (size_t at = 2; numberAt(file, at, 1) == mark;) {
    const int64_t kind = numberAt(file, at + 1, 1);
    if (kind >= firstFrame && kind <= lastFrame)
      return fits(numberAt(file, at + widthAt, 2), numberAt(file, at + heightAt, 2));
    if (kind != huffman && kind < firstWithLength) return false;
    // A repeated 0xFF is mere filling and is passed one byte at a time. A length includes its own
    // two bytes but not the mark and kind: a segment at 2 with length 16 is followed by one at 20.
    // Even a length of 0 moves on, so the loop cannot hang.
    at += kind == mark ? 1 : 2 + size_t(numberAt(file, at + 2, 2));
  }
  return false;
}

static bool multiplyByAlpha(SDL_Surface& surface) {  // true: nothing shines through
  unsigned least = 255;
  for (int y = 0; y < surface.h; ++y) {
    uint8_t* pixel = static_cast<uint8_t*>(surface.pixels) + y * surface.pitch;
    for (int x = 0; x < surface.w; ++x, pixel += 4)
      if (const unsigned alpha = pixel[3]; alpha < 255) {
        least = std::min(least, alpha);
        // Adding 127 rounds to the nearest: 201 at alpha 128 becomes 25855 / 255 = 101, where
        // plain division would give 100. The pixel must be four bytes with alpha last, as in
        // RGBA32.
        for (int i = 0; i < 3; ++i) pixel[i] = uint8_t((pixel[i] * alpha + 127) / 255);
      }
  }
  return least == 255;
}

static SDL_Surface* makeSurface(int w, int h) {
  auto memory = std::make_unique<PixelMemory>(size_t(w) * size_t(h));
  if (!memory->get()) return nullptr;
  SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormatFrom(memory->get(), w, h, 32, w * 4, SDL_PIXELFORMAT_RGBA32);
  // SDL does not free pixels that it was given, so the surface carries their owner along for
  // freeSurface(). If no surface came about, `memory` still owns them and frees them here.
  if (surface) surface->userdata = memory.release();
  return surface;
}
static void freeSurface(SDL_Surface* surface) {  // one of those, or any other
  // Taken out before the surface goes, and destroyed after it at the end of the scope. Surfaces
  // whose pixels are SDL's own have null here.
  const std::unique_ptr<PixelMemory> memory(surface ? static_cast<PixelMemory*>(surface->userdata) : nullptr);
  SDL_FreeSurface(surface);
}

// Our own pictures, at once in the size in which they are shown; w is 0 for all of their pixels.
static SDL_Surface* loadWebP(const std::string& file, int w, int h) {
  const auto* data = reinterpret_cast<const uint8_t*>(file.data());
  WebPDecoderConfig config;
  if (!WebPInitDecoderConfig(&config) || WebPGetFeatures(data, file.size(), &config.input) != VP8_STATUS_OK ||
      config.input.has_animation || !fits(config.input.width, config.input.height))
    return nullptr;
  config.options.use_scaling = w > 0;
  config.options.scaled_width = w;
  config.options.scaled_height = h;
  if (w == 0) {
    w = config.input.width;
    h = config.input.height;
  }
  SDL_Surface* surface = makeSurface(w, h);
  if (!surface) return nullptr;
  config.output.colorspace = MODE_RGBA;
  config.output.is_external_memory = 1;
  // The decoder writes straight into the surface, so there is no second buffer to copy from or to
  // free.
  config.output.u.RGBA = {static_cast<uint8_t*>(surface->pixels), surface->pitch, size_t(surface->pitch) * size_t(h)};
  if (WebPDecode(data, file.size(), &config) == VP8_STATUS_OK) return surface;
  freeSurface(surface);
  return nullptr;
}
// Only WebP heeds w and h; PNG and JPEG come in full size, and callers must go by the size of the
// surface they get. The headers of those two are checked before SDL_image may reserve memory for
// them.
static SDL_Surface* load(const std::string& file, int w = 0, int h = 0) {
  if (SDL_Surface* surface = loadWebP(file, w, h)) return surface;
  if (!isPngThatFits(file) && !isJpegThatFits(file)) {
    SDL_SetError("it is too large, or no WebP, PNG or JPEG");
    return nullptr;
  }
  SDL_Surface* raw = IMG_Load_RW(SDL_RWFromConstMem(file.data(), int(file.size())), 1);
  if (!raw || raw->format->format == SDL_PIXELFORMAT_RGBA32) return raw;
  SDL_Surface* surface = SDL_ConvertSurfaceFormat(raw, SDL_PIXELFORMAT_RGBA32, 0);
  SDL_FreeSurface(raw);
  return surface;
}

struct StoredPicture::Decoding {
  enum State { Waiting, Busy, Done };
  std::shared_ptr<const std::string> file;  // or the surface is there from the beginning
  int w = 0, h = 0;                         // wanted; 0: all pixels
  SDL_Surface* surface = nullptr;           // null when done: damaged
  bool opaque = false;
  std::atomic<int> state{Waiting};

  Decoding() = default;
  Decoding(std::shared_ptr<const std::string> file, int w, int h) : file(std::move(file)), w(w), h(h) {}
  ~Decoding() { freeSurface(surface); }
  void run() {  // by whoever comes first, a worker or the main thread that cannot wait
    int expected = Waiting;
    // Only one thread gets from Waiting to Busy. Any other returns at once, perhaps before the
    // surface is there, which is why finish() waits as well.
    if (!state.compare_exchange_strong(expected, Busy)) return;
    // Without a file the pixels are already in place and only need their alpha multiplied in.
    if (file) surface = load(*file, w, h);
    if (!surface) SDL_Log("A picture of %zu bytes cannot be read: %s", file ? file->size() : 0, SDL_GetError());
    else opaque = multiplyByAlpha(*surface);
    // Must come after surface and opaque are written: whoever reads Done may then read both
    // without a lock.
    state = Done;
    state.notify_all();
  }
  void finish() {
    run();
    // After run() the state is Busy or Done, never Waiting. This blocks only while a worker is in
    // the middle of it.
    state.wait(Busy);
  }
};

using Decodings = std::vector<std::weak_ptr<StoredPicture::Decoding>>;
// Weak pointers let a decoding that was replaced or dropped before its turn be skipped. The lock
// keeps one alive while it runs, even if the store lets go of it meanwhile.
static void decodeAside(Decodings all) {  // one after the other, those that are still wanted by then
  Worker::run(
      [all = std::move(all)] {
        for (const auto& asked : all)
          if (const auto decoding = asked.lock()) decoding->run();
        return true;
      },
      [](bool) {});
}

// True means that there is nothing to wait for, also when there is no file or no painter; false
// asks the caller to come again. A decoding under way in another size is replaced.
bool StoredPicture::prefetch(int across, int down) {
  wanted = frameNumber;
  const bool isThere = across ? fit.w == across && fit.h == down : !textures.empty();
  if (isThere || !file || !Painter::isOpen()) return true;
  if (decoding && decoding->w == across && decoding->h == down) return decoding->state == Decoding::Done;
  decoding = std::make_shared<Decoding>(file, across, down);
  decodeAside({decoding});
  return false;
}
std::shared_ptr<StoredPicture::Decoding> StoredPicture::decoded(int across, int down) {
  // Work begun by prefetch() is used only if it has the same size. Pixels without a file have one
  // size and serve every request.
  if (!decoding || (file && (decoding->w != across || decoding->h != down)))
    decoding = std::make_shared<Decoding>(file, across, down);
  decoding->finish();
  opaque = decoding->opaque;
  if (file) hasFreedPixels = true;
  // Pixels from a file pass to the caller and are freed after the upload, since the file can bring
  // them back.
  return file ? std::exchange(decoding, nullptr) : decoding;  // pixels that are in no file stay
}

const Texture& StoredPicture::texture(float texelsPerPixel) {
  wanted = frameNumber;
  if (textures.empty()) {
    const std::shared_ptr<Decoding> own = decoded(0, 0);
    const SDL_Surface* surface = own->surface;
    w = surface ? float(surface->w) : 0;
    h = surface ? float(surface->h) : 0;
    // A damaged picture gets an empty texture, so it is not decoded again for each drawing and
    // there is always an element to return.
    textures.push_back(surface ? Painter::uploadPicture(*surface) : Texture());
  }
  // Each level halves the size. The 0.35 switches to the smaller one early, from about 1.57 texels
  // per pixel: 1.5 gives floor(0.93) = 0, 1.6 gives floor(1.03) = 1. The highest level is 3, an
  // eighth.
  const size_t level = size_t(std::clamp(std::floor(std::log2(texelsPerPixel) + 0.35f), 0.f, 3.f));
  while (textures.size() <= level && textures[0].handle) textures.push_back(Painter::halved(textures.back()));
  return textures[std::min(level, textures.size() - 1)];
}

const Texture& StoredPicture::fitted(int across, int down) {
  wanted = frameNumber;
  // Only one fitted size is kept, so a picture asked for in two sizes by turns is decoded for each
  // call.
  if (fit.w == across && fit.h == down) return fit;
  const std::shared_ptr<Decoding> own = decoded(across, down);
  Painter::release(fit);
  if (own->surface) fit = Painter::uploadScaled(*own->surface, across, down);
  fit.w = across;
  fit.h = down;  // a damaged one is not tried again
  return fit;
}

// Alpha is set before comparing; otherwise a source with other alpha bytes would seem changed each
// time. Differing bits gather in `differs`, with no branch per pixel. Of 10 pixels, two rounds
// take 8 and the last loop takes 2.
static bool copySolid(const uint32_t* from, uint32_t* to, int count) {  // true: it was different there
  constexpr uint32_t solid = 0xFF000000;
  constexpr int lanes = 4;
  using Four = uint32_t __attribute__((vector_size(4 * lanes)));
  Four differs = {};
  int x = 0;
  for (; x + lanes <= count; x += lanes) {
    Four fresh, old;  // rows begin anywhere
    std::memcpy(&fresh, from + x, sizeof fresh);
    std::memcpy(&old, to + x, sizeof old);
    fresh |= solid;
    differs |= fresh ^ old;
    std::memcpy(to + x, &fresh, sizeof fresh);
  }
  for (; x < count; ++x) differs[0] |= std::exchange(to[x], from[x] | solid) ^ (from[x] | solid);
  return differs[0] | differs[1] | differs[2] | differs[3];
}
// Copies the rows that differ, and tells which those were.
static Box takeChangedRows(SDL_Surface& to, const uint32_t* pixels) {
  // These starts give a negative height if no row differs. If only rows 3 and 7 do, the box begins
  // at 3 and is 5 high, with the equal rows between them included.
  int first = to.h, last = -1;
  for (int y = 0; y < to.h; ++y, pixels += to.w)
    if (copySolid(pixels, reinterpret_cast<uint32_t*>(static_cast<char*>(to.pixels) + y * to.pitch), to.w)) {
      first = std::min(first, y);
      last = y;
    }
  return {0, first, to.w, last + 1 - first};
}
void StoredPicture::showFrame(int across, int down, const uint32_t* pixels) {
  if (!decoding || !decoding->surface || decoding->surface->w != across || decoding->surface->h != down) {
    releaseTextures();
    info = {float(across), float(down)};
    decoding = std::make_shared<Decoding>();
    decoding->surface = SDL_CreateRGBSurfaceWithFormat(0, across, down, 32, SDL_PIXELFORMAT_RGBA32);
    decoding->opaque = true;
    // Done from the start, so run() never touches it: solid pixels need no multiplying.
    decoding->state = Decoding::Done;
    if (!decoding->surface) return;
  }
  const Box changed = takeChangedRows(*decoding->surface, pixels);
  if (changed.empty()) return;
  // Rows can be rewritten only if the fitted texture is the sole one and has the frame's size.
  // Otherwise all go, and the next drawing uploads anew from the surface kept in `decoding`.
  const bool isShownAsItIs = textures.empty() && fit.handle && fit.w == across && fit.h == down;
  if (isShownAsItIs) Painter::rewrite(fit, *decoding->surface, changed);
  else releaseTextures();
}

void StoredPicture::releaseTextures() {
  for (Texture& texture : textures) Painter::release(texture);
  textures.clear();
  Painter::release(fit);
}
void StoredPicture::forgetTextures() {
  for (auto& [id, picture] : store()) picture.releaseTextures();
}

// ---- how many pixels are kept ----

static constexpr size_t bytesPerPixel = 4;
static size_t bytesOf(const Texture& texture) { return size_t(texture.w) * size_t(texture.h) * bytesPerPixel; }
static size_t decodedSize(const std::string& file, SDL_Point size) {  // of our own pictures; 0 for others
  if (size.x == 0) WebPGetInfo(reinterpret_cast<const uint8_t*>(file.data()), file.size(), &size.x, &size.y);
  return size_t(size.x) * size_t(size.y) * bytesPerPixel;
}

size_t StoredPicture::bytes() const {
  size_t all = bytesOf(fit);
  for (const Texture& texture : textures) all += bytesOf(texture);
  // The state is asked first, as a worker may still be writing the surface; unfinished work counts
  // as nothing.
  if (decoding && decoding->state == Decoding::Done && decoding->surface)
    all += size_t(decoding->surface->pitch) * size_t(decoding->surface->h);
  return all;
}
size_t StoredPicture::decodedBytes() {
  size_t all = 0;
  for (const auto& [id, picture] : store()) all += picture.bytes();
  return all;
}
void StoredPicture::forgetPixels() {
  // Must be asked before the release, after which there is nothing left to count.
  hasFreedPixels |= bytes() > 0;
  releaseTextures();
  decoding.reset();
}

// Spares what was wanted in this frame and what has no file to be decoded from again. A picture
// that one of its holders has just left goes at once, even if others still hold it.
void StoredPicture::forgetUnseen() {
  std::vector<StoredPicture*> unseen;
  for (auto& [id, picture] : store()) {
    const bool isLeft = std::exchange(picture.isLeft, false);
    if (picture.wanted == frameNumber || !picture.file) continue;
    if (isLeft) picture.forgetPixels();
    else if (picture.bytes() > 0) unseen.push_back(&picture);
  }
  std::ranges::sort(unseen, std::greater(), &StoredPicture::wanted);
  size_t kept = 0;
  for (StoredPicture* picture : unseen) {
    // Sorted with the last seen first, and the sum also counts those forgotten. With pictures of 4
    // MB and a limit of 10, the sums are 4, 8 and 12: the third goes, and so does every older one.
    kept += picture->bytes();
    if (kept > mostUnseenBytes) picture->forgetPixels();
  }
}

static std::vector<StoredPicture::Wish> expected;

void StoredPicture::expect(std::vector<Wish> wishes) { expected = std::move(wishes); }
void StoredPicture::decodeExpected() {
  size_t room = mostUnseenBytes * 2 / 3;  // the rest is for what has just been seen
  Decodings all;
  // The list is emptied, so each wish gets one chance; what finds no room now is decoded when it
  // is drawn.
  for (const Wish& wish : std::exchange(expected, {})) {
    StoredPicture* picture = find(wish.id);
    if (!picture || !picture->file || picture->decoding || picture->bytes() > 0) continue;
    const size_t size = decodedSize(*picture->file, wish.size);
    // Goes on rather than stops, since a smaller picture further down may still fit.
    if (size > room) continue;
    room -= size;
    // Makes it count as just seen, or the next forgetUnseen() would drop it among the first.
    picture->wanted = frameNumber;
    picture->decoding = std::make_shared<Decoding>(picture->file, wish.size.x, wish.size.y);
    all.push_back(picture->decoding);
  }
  if (!all.empty()) decodeAside(std::move(all));
}

// Not at once: the next pictures often follow, and fresh memory costs more time than decoding them does.
static void giveMemoryBack() {
  constexpr int patience = 20;  // frames
  static int waited;
  if (!hasFreedPixels || ++waited < patience) return;
  malloc_trim(0);
  hasFreedPixels = false;
  waited = 0;
}

// The number rises last: if it rose before forgetUnseen(), the pictures just drawn would count as
// unseen.
void StoredPicture::frameDone() {
  forgetUnseen();
  decodeExpected();
  giveMemoryBack();
  ++frameNumber;
}

// ---- the store ----

PictureHold::PictureHold(std::string id, std::shared_ptr<const std::string> file, const PictureInfo& info)
    : id_(std::move(id)) {
  StoredPicture& picture = store()[id_];
  ++picture.holders;
  picture.isLeft = false;
  // The first file stays; one that comes later under the same id is ignored.
  if (file && !picture.file) {
    picture.releaseTextures();  // it may have been asked for before it was there
    picture.decoding.reset();
    picture.file = std::move(file);
  }
  if (info.w > 0) picture.info = info;  // shared pictures come without: the scenes that use them know
}
PictureHold::PictureHold(PictureHold&& other) noexcept : id_(std::exchange(other.id_, {})) {}
// The new hold exists before the old one ends with the parameter, so a picture held by both never
// drops to zero holders in between.
PictureHold& PictureHold::operator=(PictureHold other) noexcept {
  std::swap(id_, other.id_);
  return *this;
}
PictureHold::~PictureHold() {
  StoredPicture* picture = id_.empty() ? nullptr : StoredPicture::find(id_);
  if (!picture) return;
  picture->isLeft = true;
  if (--picture->holders > 0) return;
  picture->forgetPixels();
  store().erase(id_);
}

bool Pictures::has(const std::string& id) { return StoredPicture::find(id) != nullptr; }
PictureInfo Pictures::info(const std::string& id) {
  const StoredPicture* picture = StoredPicture::find(id);
  return picture ? picture->info : PictureInfo();
}
bool Pictures::decodable(const std::string& file, PictureInfo* size) {
  SDL_Surface* surface = load(file);
  if (surface && size) {
    size->w = float(surface->w);
    size->h = float(surface->h);
  }
  freeSurface(surface);
  return surface != nullptr;
}
std::string Pictures::alphas(const std::string& id, int w, int h) {
  StoredPicture* picture = StoredPicture::find(id);
  if (!picture) return {};
  // Decoded aside, leaving the store's own pixels alone. A WebP comes in w by h already; others
  // are sampled below: with w 10 and a surface 40 wide, place 5 reads column 20.
  SDL_Surface* own = picture->file ? load(*picture->file, w, h) : nullptr;
  const SDL_Surface* surface = own ? own : picture->decoding ? picture->decoding->surface : nullptr;
  std::string all(surface ? size_t(w) * size_t(h) : 0, '\0');
  for (size_t i = 0; i < all.size(); ++i) {
    const int x = int(i) % w * surface->w / w, y = int(i) / w * surface->h / h;
    all[i] = static_cast<const char*>(surface->pixels)[y * surface->pitch + x * 4 + 3];
  }
  freeSurface(own);
  return all;
}
PictureHold Pictures::fromPixels(std::string id, int w, int h, std::string rgba, const PictureInfo& info) {
  PictureHold hold(std::move(id), nullptr, info);
  StoredPicture& picture = *StoredPicture::find(hold.id());
  picture.releaseTextures();  // new content under a known name
  picture.file.reset();
  picture.decoding = std::make_shared<StoredPicture::Decoding>();
  // The bytes must match exactly, 24 for 2 x 3. If they do not, the hold is still returned, but
  // its picture has no surface and is treated as damaged.
  if (w > 0 && h > 0 && w <= largest && h <= largest && rgba.size() == size_t(w) * size_t(h) * 4) {
    SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormat(0, w, h, 32, SDL_PIXELFORMAT_RGBA32);
    // Row by row, as the surface's rows may be longer than w * 4 bytes.
    for (int y = 0; surface && y < h; ++y)
      std::copy_n(rgba.data() + size_t(y) * size_t(w) * 4, w * 4,
                  static_cast<char*>(surface->pixels) + y * surface->pitch);
    // The state stays Waiting, so the first use runs the decoding, which multiplies by alpha
    // exactly once.
    picture.decoding->surface = surface;
  } else {
    SDL_Log("Picture %s: %zu bytes are not %d x %d pixels", hold.id().c_str(), rgba.size(), w, h);
  }
  return hold;
}

}  // namespace eng
