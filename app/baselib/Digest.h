// Digests, the cipher of the server's authorization records, ids and versions.
#pragma once
#include <compare>
#include <string>
#include <string_view>

#include "app/core/DateTime.h"

namespace app {

struct MD5 {
  static std::string encode(std::string_view source);      // 32 small hexadecimal digits
  static std::string encodeFile(const std::string& file);  // throws when it cannot be read
};

struct DESHelper {
  // 8 characters, a setting of the build: the built-in text "Data/shared_key.txt". The servers hold the same.
  static const std::string& KEY();
  static std::string Encrypt(std::string_view content, std::string_view key);  // ECB, as Base64
  static std::string Decrypt(std::string_view hex, std::string_view key);      // CBC, from hexadecimal digits
};

struct UUID {
  static std::string Create();  // 32 small hexadecimal digits
};

struct Version {
  int a = 0, b = 0, c = 0;
  static const Version Zero;
  static Version ParseFrom(std::string_view text);  // "2.3.1" or "2_3_1"; what is no number counts 0
  static Version ParseFrom(int a, int b, int c);
  static Version ParseFrom(DateTime time);  // a later one is newer
  int Compare(const Version& other) const;  // 1: this one is newer
  std::string ToString() const;
  auto operator<=>(const Version&) const = default;
};
inline const Version Version::Zero;

}  // namespace app
