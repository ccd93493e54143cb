// Reads the small texts that the server writes into the buttons of its pages. An option is read as
// JsonOf(extra)["button_style"].text().
#pragma once
#include <string>

#include "engine/ui.h"

namespace app {
using namespace eng;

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
};

struct QBDataDecodeHelper {
  static int ToUnit(const std::string& objectCode);       // "QB_mobileUnit12_column"; 1 when it cannot be read,
  static int ToGameIndex(const std::string& objectCode);  // as this grade of a game code
  // "是@3@限免": charged, three free uses, a label.
  static HomeUnitFreeType ParseFreeType(const std::string& description, DataOperation& dataOperation);
  static DataOperation ToOperation(const std::string& description);  // for this user: a trial member has one use
  static Color GetExtraColor(const std::string& extra);              // white when there is none
  static UnifiedImgInfo GetImgExraInfo(int imgIndex, const std::string& extra);  // of the first picture or the second
};

}  // namespace app
