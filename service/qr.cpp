/*
 * Turns a text into the address of a QR picture and draws that picture from the address alone. The
 * text travels in the address as hex digits, so nothing is stored between the two steps: qrAddress
 * writes the digits, and qrPicture reads them back through textIn, has libqrencode make the code
 * and packs the dots as a PNG with zlib. Both directions share the folder and the ending. A path
 * or text that does not work out gives an empty string.
 */
#include "service/qr.h"

#include <qrencode.h>
#include <zlib.h>

#include <charconv>
#include <memory>

namespace app::service {

static constexpr std::string_view folder = "img/qr/", ending = ".png";
static constexpr int margin = 3, pixelsOfDot = 8;  // the margin in dots
static constexpr size_t longestText = 1000;

std::string qrAddress(const Call& call, const std::string& text) {
  std::string address = call.address + std::string(folder);
  // unsigned keeps the shift within 0 to 15 for bytes above 127; "A" is 0x41 and becomes 41.
  for (const unsigned char byte : text) address += {"0123456789abcdef"[byte >> 4], "0123456789abcdef"[byte & 15]};
  return address + std::string(ending);
}

static std::string textIn(std::string_view path) {
  if (!path.starts_with(folder) || !path.ends_with(ending)) return {};
  const std::string_view digits = path.substr(folder.size(), path.size() - folder.size() - ending.size());
  if (digits.size() % 2 || digits.size() > 2 * longestText) return {};
  std::string text;
  for (const char* pair = digits.data(); pair < digits.data() + digits.size(); pair += 2) {
    unsigned char byte = 0;
    // ptr stops at the first character that is no hex digit, so "4g" is turned down.
    if (std::from_chars(pair, pair + 2, byte, 16).ptr != pair + 2) return {};
    text += char(byte);
  }
  return text;
}

static std::string bigEndian(uint32_t number) {
  return {char(number >> 24), char(number >> 16), char(number >> 8), char(number)};
}
static const Bytef* bytesOf(const std::string& text) { return reinterpret_cast<const Bytef*>(text.data()); }
static std::string chunk(const std::string& kind, const std::string& content) {
  const std::string named = kind + content;
  return bigEndian(uint32_t(content.size())) + named +
         bigEndian(uint32_t(crc32(0, bytesOf(named), uInt(named.size()))));
}
static std::string greyPng(uint32_t side, const std::string& rows) {
  // The bound is the worst case; compress puts the real length into size, hence the resize.
  uLongf size = compressBound(rows.size());
  std::string packed(size, 0);
  if (compress(reinterpret_cast<Bytef*>(packed.data()), &size, bytesOf(rows), rows.size()) != Z_OK) return {};
  packed.resize(size);
  // The length is given because the text would otherwise end at its first zero byte.
  const std::string eightBitGrey("\x08\0\0\0\0", 5);
  return "\x89PNG\r\n\x1a\n" + chunk("IHDR", bigEndian(side) + bigEndian(side) + eightBitGrey) + chunk("IDAT", packed) +
         chunk("IEND", {});
}

std::string qrPicture(const std::string& path) {
  const std::string text = textIn(path);
  if (text.empty()) return {};
  const std::unique_ptr<QRcode, decltype(&QRcode_free)> code(
      QRcode_encodeData(int(text.size()), bytesOf(text), 0, QR_ECLEVEL_L), QRcode_free);
  if (!code) return {};
  const auto isDark = [&](int x, int y) {
    return std::min(x, y) >= 0 && std::max(x, y) < code->width && (code->data[y * code->width + x] & 1);
  };
  // A code 21 dots wide gives (21 + 6) * 8 = 216 pixels; pixel 24 is the first past the margin, as
  // 24 / 8 - 3 = 0.
  const int side = (code->width + 2 * margin) * pixelsOfDot;
  std::string rows;
  for (int y = 0; y < side; ++y) {
    rows += '\0';  // the row is not filtered
    for (int x = 0; x < side; ++x) rows += isDark(x / pixelsOfDot - margin, y / pixelsOfDot - margin) ? '\0' : '\xff';
  }
  return greyPng(uint32_t(side), rows);
}

static const Endpoints codes{
    {"isg/util/get-qr-code", [](Call& call) { return ok(qrAddress(call, call.text("url", longestText))); }},
};

}  // namespace app::service
