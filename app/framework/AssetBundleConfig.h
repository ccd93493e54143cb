// Which bundle holds which asset. It is the JSON text "assetbundleconfig" in the bundle of that name.
// Promised to others: nothing in the app itself uses this.
#pragma once
#include <zlib.h>

#include "engine/fields.h"

namespace app {
using namespace eng;

inline uint32_t crcOf(std::string_view text) {
  return uint32_t(crc32_z(0, reinterpret_cast<const Bytef*>(text.data()), text.size()));
}

struct ABBase : Record {
  std::string Path;
  int64_t Crc = 0;  // of the path
  std::string ABName, AssetName;
  std::vector<std::string> ABDependce;  // bundles that must be there with it
  FIELDS(Record, Path, Crc, ABName, AssetName, ABDependce)
};

struct AssetBundleConfig : Record {
  std::vector<ABBase> ABList;
  FIELDS(Record, ABList)
};

}  // namespace app
