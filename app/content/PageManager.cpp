/*
 * Turns the server's materials for the front page into tiles and keeps the device's count of
 * entries into them. A reply passes through itemOf, which takes the kind from typeOf, the address
 * from addressOf and, for games and units, works out the free entries still left. EnterPageItem
 * adds to the same stored record, so an entry shows in the tiles only when the list is asked for
 * again.
 */
#include "app/content/PageManager.h"

#include <utility>

#include "app/content/EnterGameInfo.h"
#include "app/core/DateTime.h"
#include "app/core/Log.h"
#include "app/data/GradeTool.h"
#include "app/data/Numbers.h"
#include "app/net/QEMBOParseHelper.h"
#include "app/net/WebMgr.h"
#include "app/ui/OstrelMaterialType.h"

namespace app {

APP_PART(PageManager)

void PageManager::EnterPageItem(const std::string& userId, const QEMBOPageItem& pageItem) {
  // In itemOf only Content and ContentList tiles get a code, so for the other kinds nothing is
  // counted.
  if (pageItem.code.empty()) return;
  QEMBOEnterGameInfo info = QEMBOEnterGameInfo::Load();
  info.userId = userId;
  info.maxDay = pageItem.freeRate;
  info.AddCount(pageItem.code, 1);
  info.Save();
}

// ---- tiles ----

void QEMBOPageItem::SetCode(std::string of) {
  code = std::move(of);
  const int grade = GradeTool::ToGameGrade(code);
  unit = grade > 0 ? GradeTool::ToUnitByGrade(grade) : 0;
  stage = grade > 0 ? GradeTool::ToLevelByGrade(grade) : 0;
  // sscanf leaves unit alone when the text does not match, so a game code keeps the unit of its
  // grade, while "QB_mobileUnit12_column" gives 12. The stage comes from the grade alone.
  std::sscanf(code.c_str(), "QB_mobileUnit%d_column", &unit);
}

static QEMBOPageItemType typeOf(const PageDetailResponseMaterial& material) {
  using enum QEMBOPageItemType;
  static const struct {
    const char *type, *objectCode;  // null: any
    QEMBOPageItemType is;
  } all[] = {{OstrelMaterialType::Column, "QB_Free_Lesson", FreeLesson},
             {OstrelMaterialType::Column, "QB_System_Lesson", SystemLesson},
             {OstrelMaterialType::Column, "QB_Extra_Lesson", ExtraLesson},
             {OstrelMaterialType::Column, "QB_Exp_Column", ExpLesson},
             {OstrelMaterialType::Viewpage, nullptr, H5Page},
             {OstrelMaterialType::Content, nullptr, Content},
             {OstrelMaterialType::Album, nullptr, Album},
             {OstrelMaterialType::Activity, nullptr, Activity},
             {OstrelMaterialType::ContentList, nullptr, ContentList},
             {OstrelMaterialType::ImageText, nullptr, Panel}};
  // The first row that fits wins. A column whose object code is in no row ends as Unknow, like a
  // type that is not listed.
  for (const auto& one : all)
    if (material.type == one.type && (!one.objectCode || material.objectCode == one.objectCode)) return one.is;
  return Unknow;
}
static int64_t ticksNow() {  // of 100 nanoseconds, since the year 1
  return (DateTime::Now().seconds - DateTime::Of(1, 1, 1).seconds) * 10'000'000;
}
static std::string addressOf(QEMBOPageItemType type, const PageDetailResponseMaterial& material) {
  if (type == QEMBOPageItemType::H5Page) return WebMgr::imageUrlPrefix + material.description;
  if (type == QEMBOPageItemType::Album)
    return PathUtility::ablumUrlPrefix + "?code=" + material.objectCode + "&f=" + std::to_string(ticksNow());
  const bool isWhole = material.path.find("http") != material.path.npos;
  return (isWhole ? "" : WebMgr::imageUrlPrefix) + material.path;
}
static QEMBOPageItem itemOf(const PageDetailResponseMaterial& material, QEMBOEnterGameInfo& entries) {
  const Value extra = jsonOf(material.extra);
  QEMBOPageItem item;
  item.type = typeOf(material);
  // A column of unknown code still gets its name and picture; any other unknown material goes back
  // bare, yet it keeps its place in the list.
  if (item.type == QEMBOPageItemType::Unknow && material.type != OstrelMaterialType::Column) return item;
  item.name = material.name;
  item.image = WebMgr::imageUrlPrefix + material.Image0Url();
  switch (item.type) {
    case QEMBOPageItemType::H5Page:
    case QEMBOPageItemType::Album: item.url = addressOf(item.type, material); break;
    case QEMBOPageItemType::Activity:
      item.activityCode = material.objectCode;
      item.url = addressOf(item.type, material);
      break;
    case QEMBOPageItemType::Panel:
      item.targetPanel = parseEnum(extra["target_panel"].text(), UIPanelType::Null);
      item.panelParam = asText(extra["param"]);
      break;
    case QEMBOPageItemType::Content:
    case QEMBOPageItemType::ContentList:
      item.SetCode(material.objectCode);
      readNumber(asText(extra["free_count"]), item.freeCount);
      readNumber(asText(extra["free_rate"]), item.freeRate);
      if (QEMBOEnterGameCount* entered = entries.Of(item.code)) {
        // freeCount changes from what is allowed to what is left: 3 allowed and 2 entered leave 1.
        // The loop then looks day by day for the first count below the allowance; with an
        // allowance of 0 no count could be below it, so the loop must not start.
        const int allowed = std::exchange(item.freeCount, item.freeCount - entered->GetCount());
        while (allowed > 0 && entered->GetCount(item.freeInDays) >= allowed) ++item.freeInDays;
      }
      break;
    default: break;
  }
  return item;
}

void PageManager::GetPageItemList(const std::string& userId, Handler<const std::vector<QEMBOPageItem>&> complete) {
  WebMgr::GetPageDetails(detailsWithExtra(userId, "QB_First_Column"), [=](const PageDetailsResponse& reply) {
    // Read when the reply is there, not when the list was asked for, so entries made while waiting
    // are counted too.
    QEMBOEnterGameInfo entries = QEMBOEnterGameInfo::Load();
    std::vector<QEMBOPageItem> items;
    for (const auto& material : QEMBOParseHelper::MaterialsOf(reply)) items.push_back(itemOf(material, entries));
    complete(items);
  });
}

}  // namespace app
