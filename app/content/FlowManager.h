// Pages that the server lays out: columns of groups of buttons, each group after a template. It also keeps how often a
// child has used what is free a few times.
#pragma once
#include <map>

#include "app/core/GameEntry.h"
#include "app/net/records/Contents.h"

namespace app {

enum class QEMBOFlMenuType { Unknown, Course };

struct QEMBOLayoutInfo {  // a rectangle in page units
  double location_x = 0, location_y = 0, width = 100, height = 100;
  bool autoLayout = false;
  double ringInerval = 5;
};
struct LayoutModeGrid : Record {  // a template; its children are the places of the buttons
  double location_x = 0, location_y = 0, width = 100, height = 100, ringInterval = 1;
  bool autoLayout = false;
  std::string ringIndex = "1";  // the buttons that use the place, counted from 1: "2-5"
  std::vector<LayoutModeGrid> childGridList;
  FIELDS(Record, location_x, location_y, width, height, ringInterval, autoLayout, ringIndex, childGridList)

  void Add(LayoutModeGrid grid) { childGridList.push_back(std::move(grid)); }
  std::vector<int> Positions() const;  // the numbers of `ringIndex`
  // The place that lists this button, else the first; without any places the template itself.
  const LayoutModeGrid& GetGridFromUnifedIndex(int unifedIndex) const;
};
enum class QEMBOBtnSelectEnum { DEFAULT, BOXGAME, POSTER };  // the option "button_type" of its group
struct QEMBOButtonUIData : FlowColumnMaterial {
  QEMBOLayoutInfo layoutInfo;
  bool isStarButton = false;
  QEMBOBtnSelectEnum selectEnum = QEMBOBtnSelectEnum::DEFAULT;
  int curFrameColumnIndex = 0;  // of its moving picture
};
struct QEMBOGroupUIData : FlowColumnGroup {
  LayoutModeGrid layoutModeGrid;
  QEMBOLayoutInfo layoutInfo;
  std::vector<QEMBOButtonUIData> buttonUIDatas;
};
struct QEMBOColumnUIData : FlowColumnData {
  std::vector<QEMBOGroupUIData> groupUIDatas;
};
struct QEMBOVideoContentDetail : Record {
  std::string name, image, code, contentUrl, contentId;
  std::string realUrl;  // the address that plays; whoever plays the video asks for it
  bool isOffline = false, isAnsMode = false;
  FIELDS(Record, name, image, code, realUrl, contentUrl, contentId, isOffline, isAnsMode)
  std::string ToString() const { return toJson(*this); }
};

class FlowManager : public VexoManager {
 public:
  // What could not be had answers as an empty one and is asked again the next time.
  void GetMenuCode(QEMBOFlMenuType menuType, Handler<const std::string& /*column*/> complete);
  void GetColumnData(const std::string& columnCode, Handler<const QEMBOColumnUIData&> complete);
  void GetVideoContentDetail(const std::string& contentCode, Handler<const QEMBOVideoContentDetail&> complete);
  void GetContentListDetail(const std::string& code, Handler<const std::vector<ContentItem>&> complete);

  // Free uses that this user has left, today or for good.
  int GetUFOperation(const std::string& key, int defaultCount, bool isFreeDay);
  void SetUseUFCount(const std::string& key, bool isFreeDay);

 private:
  void LoadTemplates(Handler<> complete);
  QEMBOColumnUIData Build(const FlowColumnData& column) const;
  std::map<QEMBOFlMenuType, std::string> menuCodes;
  std::map<std::string, QEMBOColumnUIData> columnDatas;
  std::map<std::string, QEMBOVideoContentDetail> contentDetails;
  std::map<std::string, std::vector<ContentItem>> ContentLists;
  Dictionary<LayoutModeGrid> templateDic;
};

}  // namespace app
