// The tiles of the front page, and how often this device has entered them for free.
#pragma once
#include "app/core/GameEntry.h"
#include "app/core/NamedEnum.h"
#include "app/ui/UIPanelType.h"
#include "engine/fields.h"

namespace app {

NAMED_ENUM(QEMBOPageItemType, Unknow, FreeLesson, SystemLesson, ExtraLesson, ExpLesson, H5Page, Content, Album,
           Activity, ContentList, Panel)
struct QEMBOPageItem {
  QEMBOPageItemType type = QEMBOPageItemType::Unknow;
  std::string name, image;          // title, address of the picture
  std::string url;                  // of a web page, an album or an activity
  std::string code;                 // of a game or a unit
  int unit = 0, stage = 0;          // the same, 0 when it cannot be read
  int freeCount = 0, freeRate = 0;  // free entries left within so many days
  UIPanelType targetPanel = UIPanelType::Null;
  std::string panelParam;
};

class PageManager : public VexoManager {
 public:
  void GetPageItemList(const std::string& userId, Handler<const std::vector<QEMBOPageItem>&> complete);
  void EnterPageItem(const QEMBOPageItem& pageItem);  // a game's or unit's free entries become one less
};

}  // namespace app
