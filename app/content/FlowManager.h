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
};
struct QEMBOButtonUIData : FlowColumnMaterial {
  QEMBOLayoutInfo layoutInfo;
  bool isStarButton = false;
};
struct QEMBOGroupUIData : FlowColumnGroup {
  LayoutModeGrid layoutModeGrid;
  QEMBOLayoutInfo layoutInfo;
  std::vector<QEMBOButtonUIData> buttonUIDatas;
};
struct QEMBOColumnUIData : FlowColumnData {
  std::vector<QEMBOGroupUIData> groupUIDatas;
};
struct QEMBOVideoContentDetail {
  std::string name, image, code, contentUrl, contentId;
  bool isOffline = false;
};

class FlowManager : public VexoManager {
 public:
  using Text = std::string;
  // What could not be had answers as an empty one and is asked again the next time.
  void GetMenuCode(QEMBOFlMenuType menuType, Handler<const Text& /*column*/> complete);
  void GetColumnData(const Text& columnCode, Handler<const QEMBOColumnUIData&> complete);
  void GetVideoContentDetail(const Text& contentCode, Handler<const QEMBOVideoContentDetail&> complete);
  void GetContentListDetail(const Text& code, Handler<const std::vector<ContentItem>&> complete);

  // Free uses that this user has left, today or for good.
  int GetUFOperation(const Text& key, int defaultCount, bool isFreeDay);
  void SetUseUFCount(const Text& key, bool isFreeDay);

 private:
  void LoadTemplates(Handler<> complete);
  void FetchTemplates(const Text& url, const Text& version, Handler<> complete);
  QEMBOColumnUIData Build(const FlowColumnData& column) const;
  std::map<QEMBOFlMenuType, Text> menuCodes;
  std::map<Text, QEMBOColumnUIData> columnDatas;
  std::map<Text, QEMBOVideoContentDetail> contentDetails;
  std::map<Text, std::vector<ContentItem>> ContentLists;
  Dictionary<LayoutModeGrid> templateDic;
};

}  // namespace app
