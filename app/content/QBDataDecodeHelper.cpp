/*
 * Decodes the texts that the server attaches to buttons and tiles: object codes, descriptions of
 * free uses and JSON options. The functions keep no state, and a text that cannot be read gives a
 * default, in some cases with a log entry, so callers get a value in place of an error. The one
 * that fetches a picture answers through its handler.
 */
#include "app/content/QBDataDecodeHelper.h"

#include <vector>

#include "app/account/AuthManager.h"
#include "app/core/Log.h"
#include "app/core/StringHelper.h"
#include "app/data/Numbers.h"
#include "app/net/records/Columns.h"
#include "app/net/records/Envelopes.h"
#include "app/res/ResourcesMgr.h"
#include "app/ui/OstrelMaterialType.h"

namespace app {

int QBDataDecodeHelper::ToUnit(const std::string& objectCode) {
  int unit = 1;
  if (std::sscanf(objectCode.c_str(), "QB_mobileUnit%d_column", &unit) != 1)
    Log::Error("QEMBODataDecodeHelper ToUnit Error");
  return unit;
}
int QBDataDecodeHelper::ToGameIndex(const std::string& objectCode) {
  // A game code ends in its grade, written with five digits: "QB1009900012" gives 12.
  constexpr size_t digits = 5;
  int grade = 1;
  if (objectCode.size() < digits) Log::Error("QEMBODataDecodeHelper ToGameIndex Null");
  else if (!readNumber(objectCode.substr(objectCode.size() - digits), grade))
    Log::Error("QEMBODataDecodeHelper ToGameIndex Error");
  return grade;
}

std::string QBDataDecodeHelper::ToCounter(const UnitColumnMaterials& tile) {
  if (tile.type == OstrelMaterialType::ContentList) return tile.id;
  // Codes with QB count by grade, so two of them with the same last five digits share a counter.
  const bool isGame = tile.objectCode.starts_with("QB");
  return isGame ? std::to_string(ToGameIndex(tile.objectCode)) : tile.objectCode;
}

HomeUnitFreeType QBDataDecodeHelper::ParseFreeType(const std::string& description, DataOperation& to) {
  to = {};
  const std::vector<std::string> pieces = StringHelper::Split(description, '@');
  // Without a second piece the text says nothing of free uses, and the record keeps its defaults:
  // charged, none free.
  if (pieces.size() < 2) return HomeUnitFreeType::NoFree;
  to.isCharge = pieces[0] == "是";
  readNumber(pieces[1], to.freeCount);
  if (pieces.size() > 2) to.corner = StringHelper::Left(pieces[2], 2);
  if (to.isCharge) return to.freeCount > 0 ? HomeUnitFreeType::TimesFree : HomeUnitFreeType::NoFree;
  // Not charged: "否@0" is TotalFree, a negative count is LoginFree and "否@3" is TimesLoginFree.
  // Any first piece other than 是 leads here.
  return to.freeCount == 0  ? HomeUnitFreeType::TotalFree
         : to.freeCount < 0 ? HomeUnitFreeType::LoginFree
                            : HomeUnitFreeType::TimesLoginFree;
}
DataOperation QBDataDecodeHelper::ToOperation(const std::string& description) {
  DataOperation operation;
  // A trial member's single use does not depend on the description, which is not read at all; the
  // corner therefore stays empty.
  if (QB::Auth->EqualAuth(QEMBOVipType::Experience)) {
    operation.isCharge = false;
    operation.freeCount = 1;
  } else ParseFreeType(description, operation);
  return operation;
}

Color QBDataDecodeHelper::GetExtraColor(const std::string& extra) {
  std::string text = jsonOf(extra)["color"].text();
  if (text.empty()) return {};
  for (char& c : text)  // "255,128,0,255", with any mark between the numbers
    if (c < '0' || c > '9') c = ' ';
  int part[4];
  if (std::sscanf(text.c_str(), "%d %d %d %d", part, part + 1, part + 2, part + 3) != 4) {
    Log::Error("文字颜色解析出错 设置默认白色");
    return Color();
  }
  // Each part goes from 0..255 to 0..1, so 128 becomes about 0.5. Larger numbers are not cut off
  // here.
  return {float(part[0]) / 255, float(part[1]) / 255, float(part[2]) / 255, float(part[3]) / 255};
}

UnifiedImgInfo QBDataDecodeHelper::GetImgExraInfo(int imgIndex, const std::string& extra) {
  UnifiedImgInfo info;
  const Value options = jsonOf(extra);
  const std::string number = std::to_string(imgIndex + 1);
  // Set before the options are read, so that an "offset2" from the server replaces the 18. Index 0
  // reads "gif1", index 1 reads "gif2".
  if (imgIndex > 0) info.offset = 18;
  readNumber(asText(options["gif" + number]), info.giftFrameCount);
  readNumber(asText(options["interval" + number]), info.interval);
  readNumber(asText(options["offset" + number]), info.offset);
  return info;
}

void QBImgExraHelper::GetImgExraInfo(int imageIndex, const std::string& picUrlName, const std::string& extra,
                                     Component& owner, Handler<const UnifiedImgInfo&> complete) {
  if (picUrlName.empty()) return;
  ResourcesMgr::Instance()->RequestPic(picUrlName, owner, [=](const std::string& picture) {
    UnifiedImgInfo info = QBDataDecodeHelper::GetImgExraInfo(imageIndex, extra);
    info.texture2D = picture;
    complete(info);
  });
}

std::vector<std::string> QBDataDecodeHelper::ToPicList(const std::string& imageUrls) {
  const Value pictures = jsonOf(imageUrls);
  std::vector<std::string> names;
  // Only the values count; the keys of the JSON object are dropped, and so are empty names.
  for (const auto& [key, name] : pictures.members())
    if (!name.text().empty()) names.push_back(name.text());
  return names;
}

UnifiedMaterialExtra QBUnifiedMaterialExtraHelper::GetExtra(const std::string& extra) {
  const Value options = jsonOf(extra);
  return {options["type"].text(), options["materialContentListType"].text()};
}

}  // namespace app
