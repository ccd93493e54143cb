// Reads the small texts that the server writes into the buttons of its pages. An option is read as
// jsonOf(extra)["button_style"].text().
#pragma once
#include <string>
#include <vector>

#include "engine/ui.h"

namespace app {
using namespace eng;
struct UnitColumnMaterials;

enum class HomeUnitFreeType { TotalFree, LoginFree, TimesFree, TimesLoginFree, NoFree };
struct DataOperation {  // who may use a button
  std::string keyCode;
  bool isCharge = true;
  int freeCount = 0;
  std::string corner;  // its label, two characters
};
struct UnifiedImgInfo {  // a button's picture, which may move
  int giftFrameCount = 1;
  float interval = 0.1f, offset = 0;  // seconds a frame; canvas units
  std::string texture2D;              // its id for Picture::image; empty: it could not be had
};
struct UnifiedMaterialExtra {  // the options that decide what kind of button a material becomes
  std::string Type, MaterialContentListType;
};
struct QBUnifiedMaterialExtraHelper {
  static UnifiedMaterialExtra GetExtra(const std::string& extra);
};
struct QBImgExraHelper {
  // Fetches a button's picture, which stays as long as its owner. Without a name nobody is called.
  static void GetImgExraInfo(int imageIndex, const std::string& picUrlName, const std::string& extra, Component& owner,
                             Handler<const UnifiedImgInfo&> complete);
};

struct QBDataDecodeHelper {
  static int ToUnit(const std::string& objectCode);               // "QB_mobileUnit12_column"; 1 when it cannot be read,
  static int ToGameIndex(const std::string& objectCode);          // as this grade of a game code
  static std::string ToCounter(const UnitColumnMaterials& tile);  // the name under which its free uses are counted
  // "是@3@限免": charged, three free uses, a label.
  static HomeUnitFreeType ParseFreeType(const std::string& description, DataOperation& dataOperation);
  static DataOperation ToOperation(const std::string& description);  // for this user: a trial member has one use
  static std::vector<std::string> ToPicList(const std::string& imageUrls);
  static Color GetExtraColor(const std::string& extra);                          // white when there is none
  static UnifiedImgInfo GetImgExraInfo(int imgIndex, const std::string& extra);  // of the first picture or the second
};

}  // namespace app
