// Small rules that several rooms share.
#pragma once
#include <string>
#include <vector>

#include "app/core/NamedEnum.h"
#include "engine/geometry.h"

namespace app {
using namespace eng;

NAMED_ENUM(StageTypeEnum, None, Primary, Medium, Advance, All)

struct DataTool {
  // Different numbers from minInclude to max - 1, in random order.
  static std::vector<int> GetRandomRange(int backCount, int minInclude, int max);
  static StageTypeEnum GetLocalStageType();
  static StageTypeEnum ConvertStageType(const std::string& stageTypeStr) {
    return parseEnum<StageTypeEnum>(stageTypeStr);
  }

  // Values that depend on the app's version: {"2_3_0": "1", "2_4_0": "0"}. The nearest version not above the
  // running one counts; empty when there is none.
  static std::string GetExtraValueOfCurrentVersion(const std::string& extra);
  static std::string getNearVersion(const std::vector<std::string>& versions, const std::string& targetVersion);
  static int compareVersion(const std::string& version1, const std::string& version2);
};

// For others: nothing in the app calls these. Pages and buttons count from 1, items from 0.
struct PageTool {
  static int PageConvertToIndex(int itemMax, int pageIndex, int btnIndex) {
    return btnIndex + itemMax * (pageIndex - 1) - 1;
  }
  static int ToPage(int index, int pageMax) { return index / pageMax + 1; }
  static int ToPageIndex(int index, int pageMax) { return index % pageMax + 1; }
};

struct IDTool {  // ids of two digits: the group, and the kind within it
  static int GetType(int ID) { return ID / 10; }
  static int GetTypeID(int ID) { return ID % 10; }
};

struct MathHelper {  // is the first of two places nearer to the target?
  static bool Compare(Vec target, Vec param1, Vec param2) {
    return squaredLength(param1 - target) < squaredLength(param2 - target);
  }
};

struct ChannelConfigData {  // switches of the channel's control column
  std::string orderButton = "0", popupDisplay = "1";
  bool IsOrderButton() const { return orderButton == "1"; }
  bool IsPopupDisplay() const { return popupDisplay == "1"; }
};

}  // namespace app
