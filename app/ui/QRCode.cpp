/*
 * Draws text as a QR code into a block of pixels and hands it out as a picture. A direct request
 * encodes the given text and answers before it returns, while DownloadCo first fetches an address
 * and encodes the body of the reply. Both ways end in the four-argument Download, which calls
 * response only when Encode gave pixels.
 */
#include "app/ui/QRCode.h"

#include <qrencode.h>

#include <algorithm>

#include "app/core/Log.h"
#include "engine/http.h"

namespace app {

constexpr int quietModules = 4;  // the white margin by which a camera finds the code
constexpr int bytesPerPixel = 4;
constexpr std::string_view ink = "\x2A\x14\x58\xFF";

std::string QRCreater::Encode(const std::string& textForEncoding, int width, int height) {
  const std::unique_ptr<QRcode, decltype(&QRcode_free)> code(
      QRcode_encodeString8bit(textForEncoding.c_str(), 0, QR_ECLEVEL_M), QRcode_free);
  // libqrencode gives null for an empty text and for one beyond the capacity of a code.
  if (!code) return {};
  // Whole pixels a module: uneven ones are hard to scan.
  const int module = std::min(width, height) / (code->width + 2 * quietModules);
  // A code of 25 modules in 256 pixels gets 256 / 33 = 7 pixels a module; below one pixel it
  // cannot be drawn.
  if (module < 1) return {};

  const int side = code->width * module;
  const int left = (width - side) / 2;
  const int top = (height - side) / 2;
  std::string pixels(size_t(width) * size_t(height) * bytesPerPixel, '\xFF');
  for (int y = 0; y < side; ++y)
    for (int x = 0; x < side; ++x) {
      // Only the lowest bit of a libqrencode module tells dark from light; the others carry flags.
      const bool isDark = code->data[y / module * code->width + x / module] & 1;
      if (isDark) ink.copy(&pixels[size_t((top + y) * width + left + x) * bytesPerPixel], bytesPerPixel);
    }
  return pixels;
}

void QRCreater::Download(const std::string& url, int w, int h, Response response) {
  std::string pixels = Encode(url, w, h);
  if (pixels.empty()) return Log::Warn("no QR code can be made of a text of " + std::to_string(url.size()) + " bytes");
  static int made = 0;
  const std::string id = "qr:" + std::to_string(++made);
  response(std::make_shared<PictureHold>(Pictures::fromPixels(id, w, h, std::move(pixels), {float(w), float(h)})));
}

void QRCreater::Download(const std::string& url, Response response) {
  constexpr int size = 255;
  DownloadCo(url, size, size, response);
}

void QRCreater::DownloadCo(const std::string& url, int width, int height, Response response) {
  Log::Info("request:" + url);
  Http::send({.url = url}, [=](const HttpReply& reply) {
    if (reply.ok()) return Download(reply.body, width, height, response);
    Log::Warn("response 出错, error:" + (reply.status ? std::to_string(reply.status) : reply.error));
  });
}

void PrizeQRCreater::DownloadNoEncode(const std::string& url, Response response) {
  Log::Debug("二维码地址:" + url);
  QRCreater::Download(url, size, size, response);
}

bool QRPicture::Show(const std::string& text) {
  // No response comes on failure, so without this the former picture would stay and Show would
  // return true.
  code.reset();
  PrizeQRCreater::DownloadNoEncode(text, [this](std::shared_ptr<PictureHold> made) { code = made; });
  node().own<Picture>().image = code ? code->id() : "";
  return bool(code);
}

COMPONENT(QRPicture)

}  // namespace app
