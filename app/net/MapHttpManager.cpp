#include "app/net/MapHttpManager.h"

namespace app {

static constexpr int statusOk = 200, unauthorized = 401;

void MapHttpManager::Query(Answered complete, bool mayRepeat) {
  const PageDetailsRequest column{{}, bodyAppCode, "QB_map_btn_column"};
  const QBHttpRequest request{
      .url = url, .header = Header, .param = {{"appCode", queryAppCode}}, .body = toJson(column)};
  m_queue = QBHttpMgr::Instance();
  m_requestIds.push_back(m_queue->SendRequest(request, [=, this](const QBHttpResponse& reply) {
    if (reply.code == statusOk) return complete(true, reply.data);
    if (reply.code != unauthorized || !mayRepeat) return complete(false, reply.errMsg);
    std::erase_if(Header, [](const auto& line) { return line.first == "Token"; });
    Header.emplace_back("Token", placeholderToken);
    Query(complete, false);  // a third try would carry the same token
  }));
}

// The latest first: each one that is taken off the wire would let a waiting one onto it.
void MapHttpManager::CancelRequests() {
  if (!m_queue || m_queue->ended()) return;
  for (auto id = m_requestIds.rbegin(); id != m_requestIds.rend(); ++id) m_queue->CancelRequest(*id);
}

}  // namespace app
