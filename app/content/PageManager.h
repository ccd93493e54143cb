// The tiles of the front page, how often this device has entered them for free, and what the operators tell parents.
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

struct QEMBOQuestionInfo {
  int order = 0;  // from 1
  std::string question, answer;
};
struct QEMBOKeFuInfo {                              // the customer service; what the operators left out is empty
  std::string gzhName, phone, qq, wx, reportPhone;  // official account; its line of text; groups; for complaints
  std::string questionImgUrl;
  std::vector<QEMBOQuestionInfo> questions;  // in their order
};

class PageManager : public VexoManager {
 public:
  void GetPageItemList(const std::string& userId, Handler<const std::vector<QEMBOPageItem>&> complete);
  void EnterPageItem(const QEMBOPageItem& pageItem);  // a game's or unit's free entries become one less

  void GetKefuInfo(const std::string& userId, Handler<const QEMBOKeFuInfo&> complete);
  void GetKefuPhone(const std::string& userId, Handler<const std::string&> complete);  // the bare number; may be empty
  void GetFeeBackList(const std::string& userId, Handler<const std::vector<std::string>&> complete);

 private:
  QEMBOKeFuInfo m_keFuInfo;  // as it was loaded last
};

}  // namespace app
