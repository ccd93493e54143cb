// The token of apps that hold the same key as this service: they send the id of their run enciphered with it.
#include <openssl/evp.h>

#include <memory>

#include "service/Call.h"

namespace app::service {

// Base64 of DES in ECB mode. DES is triple DES with one key three times. Empty when the key does not fit.
static std::string deciphered(const std::string& text, const std::string& key) {
  if (key.size() != 8 || text.empty() || text.size() % 4 != 0) return {};
  const std::string thrice = key + key + key;
  std::string secret(text.size(), 0), plain(text.size() + 8, 0);
  const auto bytes = [](auto& of) { return reinterpret_cast<uint8_t*>(const_cast<char*>(of.data())); };
  int size = EVP_DecodeBlock(bytes(secret), bytes(text), int(text.size())), rest = 0;
  size -= text.ends_with("==") ? 2 : text.ends_with('=');
  const std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> cipher(EVP_CIPHER_CTX_new(),
                                                                               EVP_CIPHER_CTX_free);
  if (size <= 0 || !EVP_DecryptInit_ex(cipher.get(), EVP_des_ede3_ecb(), nullptr, bytes(thrice), nullptr) ||
      !EVP_DecryptUpdate(cipher.get(), bytes(plain), &size, bytes(secret), size) ||
      !EVP_DecryptFinal_ex(cipher.get(), bytes(plain) + size, &rest))
    return {};
  return plain.substr(0, size_t(size + rest));
}

static Value token(Call& call) {
  if (deciphered(call.name("userId"), call.content.sharedKey).size() != 32)
    throw Refusal{ReplyCode::refused, "the id is not enciphered with the key of this service"};
  return ok("local");
}

static const Endpoints tokens{{"isg/token/get", token}};

}  // namespace app::service
