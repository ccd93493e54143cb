// Reads the small texts that operators write into the materials of a column.
#pragma once
#include "app/content/QBDataDecodeHelper.h"
#include "app/data/Numbers.h"
#include "engine/value.h"

namespace app {

struct UnifiedExtraMap {
  Value Map;
  bool ContainsKey(const std::string& key) const { return bool(Map[key]); }
  std::string Get(const std::string& key, const std::string& defaultValue = {}) const {
    return ContainsKey(key) ? asText(Map[key]) : defaultValue;
  }
};

struct TextSplitChar {
  std::vector<std::string> list;
  TextSplitChar& Add(const std::string& item) {
    list.push_back(item);
    return *this;
  }
  std::string Get(size_t index, const std::string& defaultValue = {}) const {
    return index < list.size() && !list[index].empty() ? list[index] : defaultValue;
  }
};

struct UnifiedDataDecodeHelper {
  static UnifiedExtraMap GetExtraMap(const std::string& extra);
  static TextSplitChar GetTextSplitChar(const std::string& text, char splitChar);  // a single part counts as none
  static int ToUnit(const std::string& objectCode);                                // "QB_npcUnit12_column"; else 1
  static int ToGameIndex(const std::string& objectCode);                           // its last three digits; else 1
  static DataOperation ToOperation(const std::string& description);                // "是@3@限免"
  static std::vector<std::string> ToPicList(const std::string& imageUrls);
  static UnifiedImgInfo GetImgExraInfo(int imgIndex, const UnifiedExtraMap& map);
  static Color GetExtraColor(const std::string& extra, const std::string& defaultColor);  // "255,128,0,255"
};

}  // namespace app
