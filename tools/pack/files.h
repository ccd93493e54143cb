// Files, hashes and bundles.
#pragma once
#include <filesystem>
#include <stdexcept>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace fs = std::filesystem;

struct CannotWrite : std::runtime_error {  // nor anything else, most likely
  using std::runtime_error::runtime_error;
};

std::string readFile(const fs::path& file);                    // empty when there is none
void writeFile(const fs::path& file, std::string_view bytes);  // written beside its place, then renamed
std::string hashOf(std::string_view bytes);                    // 24 hex digits

// What the app opens as one file: "KIT1", the number of entries, then for each the length of its name, its name,
// its size and its bytes, and last a checksum (engine/seal.h). Numbers have 32 bits, the lowest byte first.
// Deflated it is "KITZ", the size of all that and its zlib stream, then the checksum. That spares most of a scene's
// text, and the three kilobytes of tables with which every voice begins.
using Entries = std::vector<std::pair<std::string, std::string>>;
void writeBundle(const fs::path& file, const Entries& entries, bool isDeflated = false);
