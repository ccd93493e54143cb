/*
 * Turns short configuration texts into maps, lists, numbers, operations and colours. The functions
 * keep no state, and a text that does not fit yields a default; those that read numbers or
 * operations also write to the log. Pictures and colours are handed on to QBDataDecodeHelper,
 * which takes JSON text, so an already parsed map is written out again for it.
 */
#include "app/activity/UnifiedDataDecodeHelper.h"

#include <cstdio>

#include "app/core/Log.h"
#include "app/core/StringHelper.h"
#include "app/data/Numbers.h"
#include "app/net/records/Envelopes.h"

namespace app {

UnifiedExtraMap UnifiedDataDecodeHelper::GetExtraMap(const std::string& extra) { return {jsonOf(extra)}; }

TextSplitChar UnifiedDataDecodeHelper::GetTextSplitChar(const std::string& text, char splitChar) {
  TextSplitChar parts{StringHelper::Split(text, splitChar)};
  // With '|' as the sign, "abc" gives an empty list, so Get(0, "x") returns "x" and not "abc".
  if (parts.list.size() < 2) parts.list.clear();
  return parts;
}

int UnifiedDataDecodeHelper::ToUnit(const std::string& objectCode) {
  Log::Debug("UnifiedConfigHelper-ToUnit:" + objectCode);
  int unit = 1;
  // The result is 1 as soon as the number is read; what follows it is not compared, so
  // "QB_npcUnit12" gives 12 too.
  if (std::sscanf(objectCode.c_str(), "QB_npcUnit%d_column", &unit) != 1)
    Log::Error("UnifiedConfigHelper-ToUnit Error");
  return unit;
}

int UnifiedDataDecodeHelper::ToGameIndex(const std::string& objectCode) {
  constexpr size_t digits = 3;
  Log::Debug("UnifiedConfigHelper-ToGameIndex:" + objectCode);
  int index = 1;
  if (objectCode.size() < digits) Log::Error("UnifiedConfigHelper-ToGameIndex Null");
  else if (!readNumber(objectCode.substr(objectCode.size() - digits), index))
    Log::Error("UnifiedConfigHelper-ToGameIndex Error");
  return index;
}

DataOperation UnifiedDataDecodeHelper::ToOperation(const std::string& description) {
  Log::Debug("UnifiedConfigHelper-ToOperation:" + description);
  DataOperation operation;
  const std::vector<std::string> parts = StringHelper::Split(description, '@');
  // An empty description is normal and is not logged. Parts after the third are ignored.
  if (parts.size() < 3) {
    if (!description.empty()) Log::Error("ToOperation Error description:" + description);
    return operation;
  }
  operation.isCharge = parts[0] == "是";
  readNumber(parts[1], operation.freeCount);
  operation.corner = parts[2];
  return operation;
}

std::vector<std::string> UnifiedDataDecodeHelper::ToPicList(const std::string& imageUrls) {
  return QBDataDecodeHelper::ToPicList(imageUrls);
}

UnifiedImgInfo UnifiedDataDecodeHelper::GetImgExraInfo(int imgIndex, const UnifiedExtraMap& map) {
  return map.Map ? QBDataDecodeHelper::GetImgExraInfo(imgIndex, toJson(map.Map)) : UnifiedImgInfo();
}

Color UnifiedDataDecodeHelper::GetExtraColor(const std::string& extra, const std::string& defaultColor) {
  // The map holds nothing but the colour, with the default already filled in when the extra names
  // none.
  Value chosen = Value::map();
  chosen.add("color", GetExtraMap(extra).Get("color", defaultColor));
  return QBDataDecodeHelper::GetExtraColor(toJson(chosen));
}

}  // namespace app
