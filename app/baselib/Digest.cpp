/*
 * Computes digests, enciphers and deciphers, makes random ids and reads versions. Both directions
 * of the cipher run through one function, yet Encrypt writes ECB as Base64 while Decrypt reads CBC
 * from hexadecimal digits, so the output of one is no input for the other. Unusable cipher input
 * throws, whereas a version text that is no number simply counts as 0.
 */
#include "app/baselib/Digest.h"

#include <openssl/evp.h>
#include <openssl/rand.h>

#include <charconv>
#include <cstdlib>
#include <memory>
#include <stdexcept>

#include "app/core/AppConfig.h"
#include "app/core/StringHelper.h"
#include "engine/files.h"

namespace app {

std::string MD5::encode(std::string_view source) { return StringHelper::Lower(StringTool::CreateMD5Hash(source)); }
std::string MD5::encodeFile(const std::string& file) {
  std::string content;
  if (!Files::read(file, content)) throw std::runtime_error("md5file() fail, error: cannot read " + file);
  return encode(content);
}

// ---- the cipher ----

const std::string& DESHelper::KEY() {
  // Read at the first call and kept from then on. Blanks at the end are cut because a final
  // newline would make 9 characters out of 8, which cipher refuses.
  static const std::string key = [] {
    std::string text;
    PathConfig::ReadBuiltin("Data/shared_key.txt", text);
    while (!text.empty() && isspace(uint8_t(text.back()))) text.pop_back();
    return text;
  }();
  return key;
}
static std::string cipher(const EVP_CIPHER* kind, bool encrypt, std::string_view content, std::string_view key) {
  if (key.size() != 8) throw std::invalid_argument("the cipher needs a key of 8 characters");
  // DES is triple DES with one key three times; by itself the library has put it aside.
  const std::string thrice = std::string(key) + std::string(key) + std::string(key);
  const auto* bytes = reinterpret_cast<const uint8_t*>(thrice.data());
  const std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> context(EVP_CIPHER_CTX_new(),
                                                                                EVP_CIPHER_CTX_free);
  // Leaves room for one more block, since padding adds 1 to 8 bytes: an empty text grows to 8
  // bytes and a text of 8 to 16.
  std::string result(content.size() + 8, 0);
  auto* to = reinterpret_cast<uint8_t*>(result.data());
  int size = 0, rest = 0;
  // When deciphering, a wrong key usually shows only in the last of the three calls, which checks
  // the padding.
  if (!EVP_CipherInit_ex(context.get(), kind, nullptr, bytes, bytes, encrypt) ||
      !EVP_CipherUpdate(context.get(), to, &size, reinterpret_cast<const uint8_t*>(content.data()),
                        int(content.size())) ||
      !EVP_CipherFinal_ex(context.get(), to + size, &rest))
    throw std::runtime_error("the text does not decipher with this key");
  // Cuts the buffer to what was really written: 16 bytes of cipher text get a buffer of 24, of
  // which a text of 9 bytes keeps 9.
  result.resize(size_t(size + rest));
  return result;
}
std::string DESHelper::Encrypt(std::string_view content, std::string_view key) {
  return Base64Code::Encode(cipher(EVP_des_ede3_ecb(), true, content, key));
}
std::string DESHelper::Decrypt(std::string_view hex, std::string_view key) {
  std::string bytes;
  for (size_t i = 0; i + 1 < hex.size(); i += 2) {
    const std::string digits(hex.substr(i, 2));
    // Checked by hand because strtol would also accept a sign or a blank, as in "+5".
    if (!isxdigit(uint8_t(digits[0])) || !isxdigit(uint8_t(digits[1])))
      throw std::invalid_argument("the cipher text is not hexadecimal");
    bytes += char(strtol(digits.c_str(), nullptr, 16));
  }
  return cipher(EVP_des_ede3_cbc(), false, bytes, key);
}

// ---- ids and versions ----

std::string UUID::Create() {
  char bytes[16];
  if (RAND_bytes(reinterpret_cast<uint8_t*>(bytes), sizeof bytes) != 1) throw std::runtime_error("no random numbers");
  return MD5::encode(std::string_view(bytes, sizeof bytes));
}

Version Version::ParseFrom(std::string_view text) {
  int parts[3] = {};
  for (int& part : parts) {
    const size_t end = std::min(text.find_first_of("._"), text.size());
    const char* const last = text.data() + end;
    // A part counts only if it is a number to its end, so "2x" gives 0. For a number too large for
    // int the pointer does reach the end, but the part keeps its initial 0.
    if (std::from_chars(text.data(), last, part).ptr != last) part = 0;
    // The limit keeps the view inside the text: after the last part it becomes empty, and the
    // parts still to come read as 0.
    text.remove_prefix(std::min(end + 1, text.size()));
  }
  return {parts[0], parts[1], parts[2]};
}
Version Version::ParseFrom(int a, int b, int c) { return {std::max(a, 0), std::max(b, 0), std::max(c, 0)}; }
Version Version::ParseFrom(DateTime time) {
  std::string digits = std::to_string(time.TimeStamp());
  // The later dot goes in first, so that the other does not shift its place: 1715342400 becomes
  // "17.15342400" and then "1.7.15342400".
  if (digits.size() > 2) digits.insert(2, ".");
  return ParseFrom(digits.insert(1, "."));
}
int Version::Compare(const Version& other) const {
  const auto order = *this <=> other;
  return order > 0 ? 1 : order < 0 ? -1 : 0;
}
std::string Version::ToString() const { return std::to_string(a) + "." + std::to_string(b) + "." + std::to_string(c); }

}  // namespace app
