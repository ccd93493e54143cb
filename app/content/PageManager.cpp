#include "app/content/PageManager.h"

#include <algorithm>
#include <numeric>
#include <utility>

#include "app/net/QEMBOParseHelper.h"
#include "app/core/DateTime.h"
#include "app/core/Log.h"
#include "app/data/GradeTool.h"
#include "app/data/Numbers.h"
#include "app/net/WebMgr.h"
#include "app/ui/OstrelMaterialType.h"
#include "engine/files.h"

namespace app {

APP_PART(PageManager)

// ---- entries, counted by day within a moving window ----

struct QEMBOEnterGameCount : Record {
  std::string code, startDay;  // the day of the newest count
  int maxDay = 0;
  std::vector<int> countList;  // newest day first
  FIELDS(Record, code, startDay, maxDay, countList)

  void Add(int entries) {
    const DateTime today = DateTime::Now().Date();
    DateTime newest = today;
    DateTime::Parse(startDay, newest);
    countList.insert(countList.begin(), size_t(std::clamp(today.DayOffSet(newest), 0, maxDay)), 0);
    if (newest <= today) startDay = today.Text("%Y-%m-%d");
    if (countList.empty()) countList.push_back(0);
    countList[0] += entries;
    countList.resize(std::min(countList.size(), size_t(std::max(maxDay, 0))));
  }
  int Sum(int inDays = 0) {  // as it will be then, when nothing is added
    Add(0);
    const size_t kept = size_t(std::max(maxDay - inDays, 0));
    return std::accumulate(countList.begin(), countList.begin() + ptrdiff_t(std::min(kept, countList.size())), 0);
  }
};
struct QEMBOEnterGameInfo : Record {  // of this device: a new user takes the counts over
  std::string userId;
  int maxDay = 0;
  std::vector<QEMBOEnterGameCount> enterCountList;
  FIELDS(Record, userId, maxDay, enterCountList)

  static constexpr const char* key = "key_enterGameInfo";
  static QEMBOEnterGameInfo Load() {
    QEMBOEnterGameInfo info;
    const std::string text = Preferences::text(key);
    if (!text.empty() && !fromJson(info, text))
      Log::Error("the counts of free entries cannot be read; they begin anew");
    return info;
  }
  QEMBOEnterGameCount* Of(const std::string& code) {
    for (QEMBOEnterGameCount& count : enterCountList)
      if (count.code == code) return &count;
    return nullptr;
  }
};

void PageManager::EnterPageItem(const std::string& userId, const QEMBOPageItem& pageItem) {
  if (pageItem.code.empty()) return;
  QEMBOEnterGameInfo info = QEMBOEnterGameInfo::Load();
  info.userId = userId;
  info.maxDay = pageItem.freeRate;
  QEMBOEnterGameCount* count = info.Of(pageItem.code);
  if (!count)
    count = &info.enterCountList.emplace_back(QEMBOEnterGameCount{{}, pageItem.code, "", pageItem.freeRate, {}});
  count->Add(1);
  Preferences::set(QEMBOEnterGameInfo::key, toJson(info));
}

// ---- tiles ----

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
  const Value extra = JsonOf(material.extra);
  QEMBOPageItem item;
  item.type = typeOf(material);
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
      item.code = material.objectCode;
      if (const int grade = GradeTool::ToGameGrade(item.code); grade > 0) {
        item.unit = GradeTool::ToUnitByGrade(grade);
        item.stage = GradeTool::ToLevelByGrade(grade);
      }
      std::sscanf(item.code.c_str(), "QB_mobileUnit%d_column", &item.unit);
      readNumber(asText(extra["free_count"]), item.freeCount);
      readNumber(asText(extra["free_rate"]), item.freeRate);
      if (QEMBOEnterGameCount* entered = entries.Of(item.code)) {
        const int allowed = std::exchange(item.freeCount, item.freeCount - entered->Sum());
        while (allowed > 0 && entered->Sum(item.freeInDays) >= allowed) ++item.freeInDays;
      }
      break;
    default: break;
  }
  return item;
}

void PageManager::GetPageItemList(const std::string& userId, Handler<const std::vector<QEMBOPageItem>&> complete) {
  PageDetailsRequest request;
  request.userId = userId;
  request.code = "QB_First_Column";
  request.showExtra = true;
  WebMgr::GetPageDetails(request, [=](const PageDetailsResponse& reply) {
    QEMBOEnterGameInfo entries = QEMBOEnterGameInfo::Load();
    std::vector<QEMBOPageItem> items;
    if (!reply.code)
      for (const auto& material : QEMBOParseHelper::MaterialsOf(reply.data)) items.push_back(itemOf(material, entries));
    complete(items);
  });
}

}  // namespace app
