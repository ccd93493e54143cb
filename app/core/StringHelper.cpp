/*
 * Counts, shortens, splits, encodes and digests texts that are held as UTF-8 bytes. Length and
 * Left share one test for the first byte of a character, and the functions that shorten names
 * build on these two, so they do not cut through a character. AppendUrlParam takes a query apart
 * with Split and UrlDecode and puts it together with UrlEncode. The code-page functions join ICU's
 * conversion to Encode and Decode. Nothing here keeps state between calls.
 */
#include "app/core/StringHelper.h"

#include <openssl/evp.h>
#include <unicode/ucnv.h>

#include <algorithm>
#include <cmath>
#include <stdexcept>

namespace app {

// ---- counts and names ----

static bool begins(char c) { return (c & 0xC0) != 0x80; }  // a character, in UTF-8
// Bytes that continue a character have 10 as their top bits and are not counted: "é" is C3 A9, and
// only C3 counts.
size_t StringHelper::Length(std::string_view text) { return size_t(std::count_if(text.begin(), text.end(), begins)); }
// When length has come down to 0, the loop still takes continuing bytes, so the last character
// stays whole. Left("né!", 2) takes n, then C3, which brings length to 0, then A9, and stops
// before the "!".
std::string StringHelper::Left(std::string_view text, size_t length) {
  size_t end = 0;
  while (end < text.size() && (length > 0 || !begins(text[end]))) length -= begins(text[end++]);
  return std::string(text.substr(0, end));
}
// The ellipsis comes on top of length: a name of six characters cut at 5 has five and the "…".
std::string StringHelper::CutNickName(const std::string& name, size_t length) {
  return Length(name) > length ? Left(name, length) + "…" : name;
}
// Here the ellipsis takes one of the visible places: six characters with room for 5 become four
// and the "…".
void StringHelper::SetTextWithEllipsis(Text& text, const std::string& value, size_t characterVisibleCount) {
  text.text = Length(value) > characterVisibleCount ? Left(value, characterVisibleCount - 1) + "…" : value;
}
std::string StringHelper::LikeToString(int like) {
  if (like > 99999999) return "9999万";
  // Rounds to the nearest ten thousand: 34999 gives "3万" and 35000 gives "4万".
  return like > 10000 ? std::to_string(std::lround(like / 10000.)) + "万" : std::to_string(like);
}
std::string StringHelper::CoinNumString(int value) {
  if (value <= 100000) return std::to_string(value);
  // Thousands are tenths of the unit, rounded at 500: 123456 gives 123 and "12.3万", 123500 gives
  // 124 and "12.4万". Rounding before the split lets 199500 carry over to "20.0万".
  const int tenths = value / 1000 + (value % 1000 >= 500);
  return std::to_string(tenths / 10) + "." + std::to_string(tenths % 10) + "万";
}
std::string StringHelper::BrainToString(int value) {
  if (value <= 100000) return std::to_string(value);
  // Cuts where CoinNumString rounds: 129999 gives "12.9万" here and "13.0万" there. A tenth of 0 is
  // left out, so 120999 gives "12万".
  const int tenth = value > 1000000 ? 0 : value / 1000 % 10;
  return std::to_string(value / 10000) + (tenth ? "." + std::to_string(tenth) : "") + "万";
}
std::vector<std::string> StringHelper::Split(std::string_view text, char at) {
  std::vector<std::string> parts;
  while (!text.empty()) {
    const size_t end = std::min(text.find(at), text.size());
    if (end > 0) parts.emplace_back(text.substr(0, end));
    // The last part has no separator behind it, so end + 1 would go past the end, which
    // remove_prefix does not allow.
    text.remove_prefix(std::min(end + 1, text.size()));
  }
  return parts;
}
std::vector<std::string> StringHelper::SplitKeepingEmpty(std::string_view text, char at) {
  // Starting with one part makes an empty text give one empty part, where Split gives none; "a,,b"
  // gives three, where Split gives two.
  std::vector<std::string> parts(1);
  for (const char c : text)
    if (c == at) parts.emplace_back();
    else parts.back() += c;
  return parts;
}
std::string StringHelper::Without(std::string text, std::string_view part) {
  // Each search starts again from the front, so a part that forms only when its surroundings close
  // up goes too: "aabb" without "ab" becomes "ab" and then empty.
  for (size_t at; (at = text.find(part)) != text.npos;) text.erase(at, part.size());
  return text;
}
std::string StringHelper::TwoDigits(int number) { return (number < 10 ? "0" : "") + std::to_string(number); }
std::string StringHelper::ClockText(int seconds) {
  // Hours do not wrap into days, and TwoDigits pads but does not cut: 360000 seconds give
  // "100:00:00".
  return TwoDigits(seconds / 3600) + ":" + TwoDigits(seconds / 60 % 60) + ":" + TwoDigits(seconds % 60);
}
std::string StringHelper::Lower(std::string_view text) {
  std::string lower(text);
  for (char& c : lower)
    if (c >= 'A' && c <= 'Z') c += 'a' - 'A';
  return lower;
}

// ---- addresses ----

std::string StringExtention::CombineUrl(std::string_view url, std::string_view path) {
  if (url.ends_with('/')) url.remove_suffix(1);
  if (path.starts_with('/')) path.remove_prefix(1);
  return std::string(url) + "/" + std::string(path);
}
// Goes byte by byte, so "é" becomes "%C3%A9"; a blank becomes "%20", not "+". The casts matter
// because char may be negative, which isalnum does not accept and which would spoil the shift.
std::string StringExtention::UrlEncode(std::string_view text) {
  std::string encoded;
  for (const char c : text) {
    if (isalnum(uint8_t(c)) || std::string_view("-._~").find(c) != std::string_view::npos) {
      encoded += c;
    } else {
      encoded += '%';
      for (const int digit : {uint8_t(c) >> 4, c & 15}) encoded += "0123456789ABCDEF"[digit];
    }
  }
  return encoded;
}
std::string StringExtention::UrlDecode(std::string_view text) {
  std::string decoded;
  for (size_t i = 0; i < text.size(); ++i) {
    // A percent sign without two hexadecimal digits behind it stays as it is, so "100%" comes back
    // unchanged.
    if (text[i] == '%' && i + 2 < text.size() && isxdigit(uint8_t(text[i + 1])) && isxdigit(uint8_t(text[i + 2]))) {
      decoded += char(std::stoi(std::string(text.substr(i + 1, 2)), nullptr, 16));
      i += 2;
    } else {
      decoded += text[i] == '+' ? ' ' : text[i];
    }
  }
  return decoded;
}
// Replaces a key that is already there and keeps the fragment last: with key x and value 3,
// "a?x=1&y=2#top" becomes "a?y=2&x=3#top".
std::string StringExtention::AppendUrlParam(const std::string& url, const std::string& key, const std::string& value) {
  // A "?" behind the "#" belongs to the fragment, so mark goes no further than hash.
  const size_t hash = std::min(url.find('#'), url.size()), mark = std::min(url.find('?'), hash);
  std::string query;
  for (const std::string& pair : StringHelper::Split(std::string_view(url).substr(mark, hash - mark), '&')) {
    // The slice begins at the "?", which the first pair still carries; a bare "?" leaves an empty
    // pair that is skipped.
    const std::string known = pair.substr(pair.front() == '?');
    // Names are compared decoded, but the pairs that stay keep their spelling.
    if (!known.empty() && UrlDecode(known.substr(0, known.find('='))) != key) query += known + "&";
  }
  return url.substr(0, mark) + "?" + query + UrlEncode(key) + "=" + UrlEncode(value) + url.substr(hash);
}

// ---- Base64 and digests ----

std::string Base64Code::Encode(std::string_view bytes) {
  // Each three bytes begun take four characters: 4 bytes need 8 and the zero, so 9, and the resize
  // cuts back to 8.
  std::string text((bytes.size() + 2) / 3 * 4 + 1, 0);  // and the zero that the library adds
  text.resize(size_t(EVP_EncodeBlock(reinterpret_cast<uint8_t*>(text.data()),
                                     reinterpret_cast<const uint8_t*>(bytes.data()), int(bytes.size()))));
  return text;
}
bool Base64Code::Decode(std::string_view text, std::string& to) {
  if (text.size() % 4 != 0) return false;
  std::string bytes(text.size() / 4 * 3, 0);
  const int size = EVP_DecodeBlock(reinterpret_cast<uint8_t*>(bytes.data()),
                                   reinterpret_cast<const uint8_t*>(text.data()), int(text.size()));
  if (size < 0) return false;
  // EVP_DecodeBlock counts the padding as zero bytes: "TQ==" reports 3, and taking off 2 leaves
  // the single byte "M". On failure the function has returned before this, with the target
  // untouched.
  bytes.resize(size_t(size) - size_t(text.ends_with("==") ? 2 : text.ends_with('=')));
  to = std::move(bytes);
  return true;
}
static bool recode(const std::string& text, const std::string& from, const std::string& to, std::string& result) {
  UErrorCode status = U_ZERO_ERROR;
  result.resize(8 * text.size() + 8);
  const int size =
      ucnv_convert(to.c_str(), from.c_str(), result.data(), int(result.size()), text.data(), int(text.size()), &status);
  // With too little room, ICU returns the length it would need, and with an unknown code page 0,
  // so the status and not the size tells success.
  result.resize(size_t(size));
  return U_SUCCESS(status);
}
std::string Base64Code::EncodeBase64(const std::string& code_type, const std::string& code) {
  std::string bytes;
  return recode(code, "utf-8", code_type, bytes) ? Encode(bytes) : code;
}
std::string Base64Code::DecodeBase64(const std::string& code_type, const std::string& code) {
  std::string bytes, text;
  if (!Decode(code, bytes)) throw std::invalid_argument("this is not Base64: " + code);
  return recode(bytes, code_type, "utf-8", text) ? text : code;
}
std::string StringTool::CreateMD5Hash(std::string_view text) {
  uint8_t digest[EVP_MAX_MD_SIZE];
  unsigned size = 0;
  // MD5 sets size to 16, less than the buffer holds. Each byte gives its upper half first, so 0x0A
  // becomes "0A" and leading zeros are kept.
  EVP_Digest(text.data(), text.size(), digest, &size, EVP_md5(), nullptr);
  std::string digits;
  for (unsigned i = 0; i < size; ++i)
    for (const int digit : {digest[i] >> 4, digest[i] & 15}) digits += "0123456789ABCDEF"[digit];
  return digits;
}

}  // namespace app
