// A small client of the base library's request queue, to learn from: it asks a test server for one content column.
#pragma once
#include "app/baselib/QBHttpMgr.h"

namespace app {

class MapHttpManager {
 public:
  struct PageDetailsRequest : Record {
    std::string appCode, code;
    bool showExtra = false, showTags = false;
    FIELDS(Record, appCode, code, showExtra, showTags)
  };
  using Answered = Handler<bool /*ok*/, const std::string& /*the reply, or what went wrong*/>;

  Dictionary<std::string> Header;
  std::string url;  // of the test server
  std::string bodyAppCode = "test0app", queryAppCode = "1000000001", placeholderToken = "123";

  void QueryMapInfo(Answered complete) { Query(std::move(complete), true); }
  void CancelRequests();
  ~MapHttpManager() { CancelRequests(); }

 private:
  void Query(Answered complete, bool mayRepeat);
  Ref<QBHttpMgr> m_queue;
  std::vector<int> m_requestIds;
};

}  // namespace app
