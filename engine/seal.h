// A file that shows when it is damaged: its last four bytes are the CRC-32 of all before them, the lowest byte first.
// The packer includes this, too.
#pragma once
#include <zlib.h>

#include <string>
#include <string_view>

namespace eng {

constexpr size_t sealSize = 4;

inline std::string sealOf(std::string_view content) {
  const uLong sum = crc32_z(0, reinterpret_cast<const Bytef*>(content.data()), content.size());
  return {char(sum), char(sum >> 8), char(sum >> 16), char(sum >> 24)};
}
inline std::string sealed(const std::string& content) { return content + sealOf(content); }

inline bool unseal(std::string& file) {  // leaves the content; false: it is not what was sealed
  if (file.size() < sealSize || !file.ends_with(sealOf({file.data(), file.size() - sealSize}))) return false;
  file.resize(file.size() - sealSize);
  return true;
}

}  // namespace eng
