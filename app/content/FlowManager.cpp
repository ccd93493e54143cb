/*
 * Fetches menus, pages laid out by templates and the details of contents, and counts uses that are
 * free a few times. Each lookup first tries known() on a map in memory, then asks the server and
 * keeps a usable answer. Replies may outlive the manager, so they hold a Ref and test it before
 * touching its maps. A page needs the templates first: GetColumnData waits for LoadTemplates, and
 * Build then joins groups to templates and materials to places. The counters stand apart, in
 * Preferences.
 */
#include "app/content/FlowManager.h"

#include <algorithm>

#include "app/core/DateTime.h"
#include "app/core/Log.h"
#include "app/core/StringHelper.h"
#include "app/data/Numbers.h"
#include "app/data/SettingManager.h"
#include "app/net/ID.h"
#include "app/net/QEMBOParseHelper.h"
#include "app/net/WebMgr.h"
#include "engine/files.h"
#include "engine/lists.h"
#include "service/ReplyCode.h"

namespace app {

APP_PART(FlowManager)

// What a question has been answered with stays for the run; concurrent questions may ask twice.
template <class Key, class Data>
static bool known(const std::map<Key, Data>& in, const Key& key, const Handler<const Data&>& complete) {
  // On a hit complete runs before this returns, and the caller must then leave without sending a
  // request.
  const auto found = in.find(key);
  if (found == in.end()) return false;
  complete(found->second);
  return true;
}

void FlowManager::GetMenuCode(QEMBOFlMenuType menuType, Handler<const std::string&> complete) {
  if (known(menuCodes, menuType, complete)) return;
  const PageDetailsRequest request{.code = "QB_menu_manager_column",
                                   .filter = "data[groups[materials[description,type,objectCode,extra]]]"};
  const Ref<FlowManager> self = this;
  FlowWebMgr::GetFilterPageDetails(request, [=](const PageDetailsResponse& reply) {
    if (!self) return;
    if (reply.code) Log::Error(" 菜单管理栏目 =  " + request.code + " 数据获取出错");
    // One reply fills in all menu types. emplace keeps the first material of a type, and
    // descriptions other than "course_menu" share Unknown.
    for (const auto& material : QEMBOParseHelper::ParseTargetGroupQB(reply.data).materials)
      self->menuCodes.emplace(
          material.description == "course_menu" ? QEMBOFlMenuType::Course : QEMBOFlMenuType::Unknown,
          material.objectCode);
    // Looks again now that the map is filled. A type still missing is answered with an empty code
    // and not remembered, so the next call asks again.
    if (!known(self->menuCodes, menuType, complete)) complete("");
  });
}

// ---- pages ----

void FlowManager::GetColumnData(const std::string& columnCode, Handler<const QEMBOColumnUIData&> complete) {
  if (known(columnDatas, columnCode, complete)) return;
  const Ref<FlowManager> self = this;
  // This step also runs when no newer library could be had; Build then works with the templates
  // there are.
  LoadTemplates([=] {
    FlowColumnRequest request;
    request.code = columnCode;
    FlowWebMgr::GetFlowPageDetails(request, [=](const FlowColumnResponse& reply) {
      if (!self) return;
      if (reply.code) Log::Error(" 瀑布流栏目 =  " + columnCode + " 数据获取出错 ");
      const QEMBOColumnUIData page = self->Build(reply.data);
      // An empty page, as after an error, is handed out but not kept, so a later visit tries
      // again.
      if (!page.groupUIDatas.empty()) self->columnDatas.emplace(columnCode, page);
      complete(page);
    });
  });
}

// "1-3-5" gives 1, 3 and 5; parts that are no numbers are skipped. Positions count from 1.
std::vector<int> LayoutModeGrid::Positions() const {
  std::vector<int> positions;
  for (const std::string& one : StringHelper::Split(ringIndex, '-'))
    if (int number; readNumber(one, number)) positions.push_back(number);
  return positions;
}
// The first child that lists the position wins, then the first child at all, then the layout
// itself. The result refers into this layout and must not outlive it.
const LayoutModeGrid& LayoutModeGrid::GetGridFromUnifedIndex(int unifedIndex) const {
  for (const LayoutModeGrid& place : childGridList)
    if (isAmong(place.Positions(), unifedIndex)) return place;
  return childGridList.empty() ? *this : childGridList[0];
}
// With autoLayout the first child serves as the pattern for every material, whatever its position.
static const LayoutModeGrid& placeOf(const LayoutModeGrid& layout, size_t position) {
  const bool areAlike = layout.autoLayout && !layout.childGridList.empty();
  return areAlike ? layout.childGridList[0] : layout.GetGridFromUnifedIndex(int(position));
}
static QEMBOBtnSelectEnum selectEnumOf(const FlowColumnGroup& group) {
  const std::string type = jsonOf(group.extra)["button_type"].text();
  if (type == "boxgame") return QEMBOBtnSelectEnum::BOXGAME;
  return type == "poster" ? QEMBOBtnSelectEnum::POSTER : QEMBOBtnSelectEnum::DEFAULT;
}

QEMBOColumnUIData FlowManager::Build(const FlowColumnData& column) const {
  QEMBOColumnUIData page{column, {}};
  for (const FlowColumnGroup& group : column.groups) {
    const auto layout = std::find_if(templateDic.begin(), templateDic.end(),
                                     [&](const auto& one) { return one.first == group.templateCode; });
    // A group without a template is left out, and the rest of the page is still built.
    if (layout == templateDic.end()) {
      Log::Error(" 模板 = " + group.templateCode + " 与模板库匹配出错; 模板库不是最新模板库 ");
      continue;
    }
    const LayoutModeGrid& grid = layout->second;
    QEMBOGroupUIData& shown = page.groupUIDatas.emplace_back(QEMBOGroupUIData{group, grid, {}, {}});
    shown.layoutInfo = {grid.location_x, grid.location_y, grid.width, grid.height, grid.autoLayout, 1};
    const bool isStarButton = jsonOf(group.extra)["button_style"].text() == "btnStar";
    for (const FlowColumnMaterial& material : group.materials) {
      // The size before the push, plus 1, is this material's position. With children "1-3" and
      // "2", the third material finds size 2, asks for 3 and gets the first child.
      const LayoutModeGrid& place = placeOf(grid, shown.buttonUIDatas.size() + 1);
      const QEMBOLayoutInfo where{place.location_x,  place.location_y, place.width, place.height, false,
                                  place.ringInterval};
      shown.buttonUIDatas.push_back({material, where, isStarButton, selectEnumOf(group)});
    }
  }
  return page;
}

// ---- the library of templates: a file on the device, as old as its version says ----

void FlowManager::LoadTemplates(Handler<> complete) {
  if (!templateDic.empty()) return complete();
  std::string text;
  // Counts as there only if the file could be both read and parsed; templateDic is filled along
  // the way.
  const bool isThere = Files::read(PathUtility::flowTemplatePath(), text) && fromJson(templateDic, text);
  TemplateJsonUrlRequest request;
  // The version is sent only along with a usable file. Otherwise the server could answer that it
  // is current while there is nothing to show.
  if (isThere) request.version = QB::Setting->GetString(SettingKey::TemplateUrlVersion);
  const Ref<FlowManager> self = this;
  FlowWebMgr::GetTemplateJsonUrl(request, [=](const TemplateJsonUrlResponse& reply) {
    // A download is needed for a new version, or when the version is current but no usable file is
    // here. Other codes leave the templates from the device in use.
    const bool isNeeded = reply.code == 0 || (reply.code == ReplyCode::versionIsCurrent && !isThere);
    if (!self || !isNeeded || reply.data.jsonUrl.empty()) return complete();
    // The time makes the address differ from second to second, so a cache does not answer with an
    // older file.
    WebConnector::Download(reply.data.jsonUrl + "?time=" + DateTime::Now().Text("%Y%m%d%H%M%S"),
                           [=](const HttpReply& file) {
                             if (!self) return;
                             // Parsed into a separate map first, so an unreadable download leaves
                             // the present templates and file untouched.
                             if (Dictionary<LayoutModeGrid> newer; file.ok() && fromJson(newer, file.body)) {
                               self->templateDic = newer;
                               Files::write(PathUtility::flowTemplatePath(), file.body);
                               // Saved after the file: if the app stops in between, the old
                               // version merely leads to another download. The other way round, an
                               // old file would pass for the new one.
                               QB::Setting->SetString(SettingKey::TemplateUrlVersion, reply.data.version);
                             } else Log::Error("the library of templates cannot be read: " + reply.data.jsonUrl);
                             complete();
                           });
  });
}

// ---- contents ----

void FlowManager::GetVideoContentDetail(const std::string& contentCode,
                                        Handler<const QEMBOVideoContentDetail&> complete) {
  if (known(contentDetails, contentCode, complete)) return;
  UF_ContentDetailRequest request;
  request.code = contentCode;
  const Ref<FlowManager> self = this;
  PageWebMgr::GetContentDetail(request, [=](const UF_ContentDetailResponse& reply) {
    QEMBOVideoContentDetail detail;
    detail.isOffline = reply.code == ReplyCode::noLongerOffered;
    if (detail.isOffline) Log::Error(" 内容不存在或者已经下线 ： " + contentCode);
    if (!reply.code) {
      const std::string picture = jsonOf(reply.data.imageUrl)["img1"].text();
      detail.name = reply.data.name;
      detail.code = reply.data.code;
      if (!picture.empty()) detail.image = PathUtility::UnitImagePrefix() + picture;
      detail.contentUrl = reply.data.contentUrl0();
      detail.contentId = reply.data.contentUrl1();
    }
    // That a content was withdrawn is kept like a good answer; other errors are not, so they are
    // asked again.
    if (self && (!reply.code || detail.isOffline)) self->contentDetails.emplace(contentCode, detail);
    complete(detail);
  });
}
void FlowManager::GetContentListDetail(const std::string& code, Handler<const std::vector<ContentItem>&> complete) {
  if (known(ContentLists, code, complete)) return;
  ContentListRequest request;
  request.code = code;
  const Ref<FlowManager> self = this;
  FlowWebMgr::GetContentListDetails(request, [=](const ContentListResponse& reply) {
    if (self && !reply.code) self->ContentLists.emplace(code, reply.data.items);
    complete(reply.code ? std::vector<ContentItem>() : reply.data.items);
  });
}

// ---- uses that are free a few times ----

static std::string counterOf(const std::string& key, bool isFreeDay, int daysAgo = 0) {
  // The day is part of a daily counter's name, so a new day starts a new counter without any
  // reset.
  const std::string day = DateTime::Now().AddDays(-daysAgo).Text("%Y%m%d_");
  return (isFreeDay ? day : "") + key + "_uf_" + ID::usrId;
}
int FlowManager::GetUFOperation(const std::string& key, int defaultCount, bool isFreeDay) {
  const std::string counter = counterOf(key, isFreeDay);
  // defaultCount matters only when the counter is first made. A daily 3 becomes 1 after two calls
  // of SetUseUFCount, and the next day starts at 3 again. Yesterday's counter is removed at that
  // moment.
  if (!Preferences::has(counter)) {
    Preferences::remove(counterOf(key, true, 1));
    Preferences::set(counter, defaultCount);
  }
  return Preferences::integer(counter);
}
void FlowManager::SetUseUFCount(const std::string& key, bool isFreeDay) {
  const std::string counter = counterOf(key, isFreeDay);
  if (!Preferences::has(counter)) return;  // nobody has said yet how many there are
  // Stops at 0, so a use beyond the last free one does not make the count negative.
  Preferences::set(counter, std::max(Preferences::integer(counter) - 1, 0));
}

}  // namespace app
