// Archives of whole folders.
#pragma once
#include <string>

#include "engine/handler.h"

namespace app {
using namespace eng;

struct Zip {  // both throw when it fails, with the reason
  // Packs a file, or all files of a folder, without making them smaller. Returns how many there are.
  static int Compress(const std::string& sourcePath, const std::string& targetFilePath);
  // `progress` hears after each file how many are there, of the fixed total 1000. An archive that names a place
  // outside the target folder is refused before anything is written.
  static void UnCompress(const std::string& sourceFilePath, const std::string& targetPath,
                         Handler<int, int> progress = {}, Handler<> complete = {});
};

struct Crc32 {
  static uint32_t GetCrc32(std::string_view msg);
};

}  // namespace app
