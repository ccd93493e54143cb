// Texts, pictures and switches of a screen that come straight from a content column. The columns used last are kept.
#pragma once
#include <deque>
#include <map>

#include "app/core/GameEntry.h"
#include "app/net/records/Columns.h"

namespace app {

struct StringKeyValuePair {  // the material whose field `key` has the text `value`; "index": the one at that place
  std::string key, value;
};

class WebPageColumnManager : public VexoManager {
 public:
  static constexpr size_t MAX_CACHE_COLUMN = 20;

  // A material as JSON; Null when there is none, or when the column could not be had.
  void GetPageDetail(const std::string& columnCode, const StringKeyValuePair& filter, Handler<const Value&> complete);
  // One of its fields, or what stands in its extra ("show"), its pictures ("img0") or another field ("extra/show").
  void GetPageItemConfig(const std::string& columnCode, const std::string& itemCode, const StringKeyValuePair& filter,
                         Handler<const std::string&> complete);  // empty when there is none

 private:
  struct Waiting {
    StringKeyValuePair filter;
    Handler<const Value&> complete;
  };
  std::deque<std::pair<std::string, Value>> columnConfigList;  // used last at the end
  std::map<std::string, std::vector<Waiting>> columnCallbackDic;
};

}  // namespace app
