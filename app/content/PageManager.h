// The tiles of the front page, how often this device has entered them for free, what the operators tell parents, and
// the extra lessons.
#pragma once
#include <optional>

#include "app/content/ExtraLessons.h"
#include "app/core/GameEntry.h"
#include "app/core/NamedEnum.h"
#include "app/ui/UIPanelType.h"
#include "engine/fields.h"

namespace app {

NAMED_ENUM(QEMBOPageItemType, Unknow, FreeLesson, SystemLesson, ExtraLesson, ExpLesson, H5Page, Content, Album,
           Activity, ContentList, Panel)
struct QEMBOPageItem {
  QEMBOPageItemType type = QEMBOPageItemType::Unknow;
  std::string name, image;  // title, address of the picture
  std::string url;          // of a web page, an album or an activity
  std::string code;         // of a game or a unit
  std::string activityCode;
  int unit = 0, stage = 0;          // the same, 0 when it cannot be read
  int freeCount = 0, freeRate = 0;  // free entries left within so many days
  int freeInDays = 0;               // when none is left, until the next one
  UIPanelType targetPanel = UIPanelType::Null;
  std::string panelParam;
  void SetCode(std::string of);  // and the unit and stage that it names
};

struct QEMBOQuestionInfo {
  int order = 0;  // from 1
  std::string question, answer;
};
struct QEMBOKeFuInfo {                              // the customer service; what the operators left out is empty
  std::string gzhName, phone, qq, wx, reportPhone;  // official account; its line of text; groups; for complaints
  std::string questionImgUrl;
  std::vector<QEMBOQuestionInfo> questions;  // in their order
  void Clear() { *this = {}; }
};

class PageManager : public VexoManager {
 public:
  void GetPageItemList(const std::string& userId, Handler<const std::vector<QEMBOPageItem>&> complete);
  void EnterPageItem(const std::string& userId,
                     const QEMBOPageItem& pageItem);  // a game's or unit's free entries become one less

  void GetKefuInfo(const std::string& userId, Handler<const QEMBOKeFuInfo&> complete);
  void GetKefuPhone(const std::string& userId, Handler<const std::string&> complete);  // the bare number; may be empty
  void GetFeeBackList(const std::string& userId, Handler<const std::vector<std::string>&> complete);

  using ExtraMenus = std::vector<QEMBOPageExtraMenu>;
  using ExtraPackages = std::vector<QEMBOExtraPkgItem>;
  void GetExtraLessonMenu(const std::string& userId, Handler<const ExtraMenus&> complete);
  void GetExtraLessonMenu(Handler<const ExtraMenus&> complete) const {
    complete(m_extraMenus);
  }  // as it was loaded last
  // Those of one column of the menu; they are asked for once a run.
  void GetExtraPkgList(const std::string& userId, const std::string& key, Handler<const ExtraPackages&> complete);
  std::string LengthOf(const std::string& pkgCode) const;  // of a package in the list handed out last
  void GetMyExtraLessionList(const std::string& userId,
                             Handler<const ExtraPackages&> complete);  // bought; after the menu

  // A refused request gives an empty record; one that is lost on its way calls nobody.
  void GetExtraPkgDetail(const std::string& userId, const std::string& pkgCode,
                         Handler<const QEMBOExtraPkgDetail&> complete);
  void GetExtraLessonDetail(const std::string& userId, const std::string& lessonCode,
                            Handler<const QEMBOExtraLessonDetail&> complete);
  void GetContentFreeStrategy(const std::string& userId, const std::string& contentCode,
                              Handler<const QEMBOExtraLessonDetail&> complete);
  void GetVideoUrlDecrption(const std::string& videoUrl,
                            Handler<const std::string&> complete);  // only when there is one

  int EnterPkgItem(const std::string& userId, const std::string& pkgCode, const std::string& contentCode);  // its views
  void StudyLiveComplete(const std::string& userId, const std::string& pkgCode);
  std::optional<QEMBOLiveStatus> GetLiveStatus(const std::string& userId, const std::string& pkgCode) const;

  // The server keeps one place in each package, in the unit in which it was sent; the device keeps the latest of all.
  void SaveVideoProgress(const std::string& userId, const std::string& pkgCode, const std::string& contentCode,
                         int seconds, Handler<bool> complete);
  void GetVideoProgress(const std::string& userId, const std::string& pkgCode,
                        Handler<const std::string& /*content*/, int> complete);
  void GetVideoProgress(const std::string& userId, const std::string& pkgCode, const std::string& contentCode,
                        Handler<int> complete);
  void SaveVideoProgressLocal(const std::string& userId, const std::string& pkgCode, const std::string& contentCode,
                              int seconds);
  void GetLastestVideoProgressLocal(const std::string& userId, Handler<const QEMBOVideoProgressInfo*> complete) const;

 private:
  void HandOut(const ExtraPackages& packages, const Handler<const ExtraPackages&>& complete);

  QEMBOKeFuInfo m_keFuInfo;  // as it was loaded last
  ExtraMenus m_extraMenus;
  std::map<std::string, ExtraPackages> m_extraItemsDic;     // by column
  std::map<std::string, QEMBOExtraPkgItem> m_extraItemDic;  // the list handed out last, by package
  ExtraPackages m_myExtraLessionItems;
  QEMBOExtraPkgDetail m_extraPkgDetail;
  int lastestSaveVideoSeconds = 0;
};

}  // namespace app
