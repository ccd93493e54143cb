/*
 * Fetches content columns, keeps their materials as JSON and picks one material or one item of it
 * for the caller. A request for a kept column is answered at once from columnConfigList; otherwise
 * the caller waits in columnCallbackDic, and one reply serves all who wait for that column.
 * GetPageItemConfig builds on GetPageDetail and only adds the search within the material.
 */
#include "app/content/WebPageColumnManager.h"

#include <algorithm>

#include "app/core/Log.h"
#include "app/data/Numbers.h"
#include "app/net/QEMBOParseHelper.h"
#include "app/net/WebMgr.h"

namespace app {

APP_PART(WebPageColumnManager)

static const Value& choose(const Value& materials, const StringKeyValuePair& filter) {
  // Static, because the function returns a reference that must outlive the call.
  static const Value none;
  if (size_t index; filter.key == "index" && readNumber(filter.value, index)) return materials[index];
  for (const auto& [_, material] : materials.members())
    if (material[filter.key] && textOf(material[filter.key]) == filter.value) return material;
  return none;
}

void WebPageColumnManager::GetPageDetail(const std::string& columnCode, const StringKeyValuePair& filter,
                                         Handler<const Value&> complete) {
  const auto known = std::find_if(columnConfigList.begin(), columnConfigList.end(),
                                  [&](const auto& column) { return column.first == columnCode; });
  if (known != columnConfigList.end()) {
    // Moves the column found to the end and the later ones forward by one: A B C becomes B C A
    // when A is used. So the front is the one unused for longest.
    std::rotate(known, known + 1, columnConfigList.end());
    // The callback gets a material of a separate Value that lasts until it returns, since it may
    // ask for columns itself and so change the list.
    return complete(choose(Value(columnConfigList.back().second), filter));
  }
  std::vector<Waiting>& waiting = columnCallbackDic[columnCode];
  waiting.push_back({filter, complete});
  if (waiting.size() > 1) return;  // it has been asked for

  const PageDetailsRequest request{
      .code = columnCode, .filter = "data[groups[materials[name,text,objectCode,imageUrl,description,extra]]]"};
  const Ref<WebPageColumnManager> self = this;
  WebMgr::GetQEMBOPageDetails(request, [=](const PageDetailsResponse& reply) {
    if (!self) return;
    Value materials;
    // By way of JSON text the typed records become a Value, whose fields can be looked up by name.
    parseJson(toJson(QEMBOParseHelper::ParseTargetGroupQB(reply.data).materials), materials);
    // An error or an empty column is not kept, so the next caller asks the server again.
    if (!reply.code && materials.size()) {
      self->columnConfigList.emplace_back(columnCode, materials);
      if (self->columnConfigList.size() >= MAX_CACHE_COLUMN) self->columnConfigList.pop_front();
    }
    // The waiting list is emptied before anyone is called. A callback that asks for this column
    // again then starts a list of its own and is not lost in the one being walked.
    for (const Waiting& one : std::exchange(self->columnCallbackDic[columnCode], {}))
      one.complete(choose(materials, one.filter));
  });
}

void WebPageColumnManager::GetPageItemConfig(const std::string& columnCode, const std::string& itemCode,
                                             const StringKeyValuePair& filter, Handler<const std::string&> complete) {
  GetPageDetail(columnCode, filter, [=](const Value& material) {
    if (material[itemCode]) return complete(textOf(material[itemCode]));
    const size_t slash = itemCode.find('/');
    // rfind with position 0 gives 0, which is false, when the code begins with "img". So "img0" is
    // looked up in imageUrl, "show" in extra, and "extra/show" names its field itself. That field
    // holds JSON as text.
    const std::string field = slash != itemCode.npos     ? itemCode.substr(0, slash)
                              : itemCode.rfind("img", 0) ? "extra"
                                                         : "imageUrl";
    const Value item = jsonOf(material[field].text())[slash == itemCode.npos ? itemCode : itemCode.substr(slash + 1)];
    if (!item) Log::Error("the column " + columnCode + " has no item " + itemCode);
    complete(textOf(item));
  });
}

}  // namespace app
