// QR codes. A page shows one on a square node of at least 256 units:
//
//   node { "qrImage", size = 300, run = { QRPicture = {} } }      Ref<QRPicture> qrImage;  qrImage->Show(link);
#pragma once
#include <memory>
#include <string>

#include "engine/pictures.h"
#include "engine/ui.h"

namespace app {
using namespace eng;

struct QRCreater {
  // The picture lasts as long as somebody holds it; its id() goes into Picture::image. A text that is empty or too
  // long for a code, or that could not be fetched, is logged, and no response comes.
  using Response = Handler<std::shared_ptr<PictureHold>>;

  // Four bytes a pixel, row by row: dark on white, with the quiet margin. Empty when the text does not fit.
  static std::string Encode(const std::string& textForEncoding, int width, int height);
  static void Download(const std::string& url, int w, int h, Response response);  // of the address itself, at once
  static void Download(const std::string& url, Response response);                // of the text found there
  static void DownloadCo(const std::string& url, int width, int height, Response response);
};

struct PrizeQRCreater : QRCreater {
  static constexpr int size = 256;
  static void DownloadNoEncode(const std::string& url, Response response);  // of the address itself, at once
  static void Download(const std::string& url, Response response) { DownloadCo(url, size, size, response); }
};

class QRPicture : public Component {
 public:
  bool Show(const std::string& text);  // false: there is no code for that text, and the place is empty

 private:
  std::shared_ptr<PictureHold> code;
};

}  // namespace app
