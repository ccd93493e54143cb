/*
 * Moves each request from a waiting deque into a map of those under way, as soon as fewer than
 * maxThread are there. The reply comes back by serialId to Answered, which sends the request again
 * or hands over the result, then frees the place and starts the next. Whatever frees a place has
 * to call StartNext, since nothing polls the queue.
 */
#include "app/baselib/QBHttpMgr.h"

#include <typeinfo>

#include "app/core/StringHelper.h"
#include "engine/guard.h"

namespace app {

static constexpr int firstErrorStatus = 400;

static HttpRequest toSend(const QBHttpRequest& from, int timeout) {
  HttpRequest to{.url = from.url, .method = from.method, .body = from.body};
  to.timeout = timeout;
  if (timeout > 0) to.stall = timeout;
  // Other methods leave `param` unused: what they send must be in `body`.
  if (from.method == "GET")
    for (const auto& [key, value] : from.param) to.url = StringExtention::AppendUrlParam(to.url, key, value);
  bool hasType = false;
  for (const auto& [name, value] : from.header) {
    to.headers.push_back(name + ": " + value);
    hasType |= StringHelper::Lower(name) == "content-type";
  }
  if (!hasType) to.headers.push_back("Content-Type:");  // else a body would go out as a form
  return to;
}

// Exactly one of data and errMsg is filled from the reply: status 404 gives "HTTP status 404" and
// no body, while a status from 1 to 399 counts as a success.
static QBHttpResponse responseTo(int serialId, const HttpReply& reply) {
  QBHttpResponse response{serialId, reply.status};
  if (reply.status == 0) response.errMsg = reply.error;
  else if (reply.status >= firstErrorStatus) response.errMsg = "HTTP status " + std::to_string(reply.status);
  else response.data = reply.body;
  return response;
}

int QBHttpMgr::SendRequest(QBHttpRequest request, Handler<const QBHttpResponse&> complete) {
  m_requests.push_back({.request = std::move(request), .complete = std::move(complete)});
  const int serialId = m_requests.back().serialId;
  StartNext();
  return serialId;
}

void QBHttpMgr::CancelRequest(int requestId) {
  std::erase_if(m_requests, [=](const HttpRequestInfo& info) { return info.serialId == requestId; });
  // A request that was still waiting is not in this map, so extract gives an empty handle and no
  // place has come free.
  const auto underWay = m_loadingRequests.extract(requestId);
  if (!underWay) return;
  Http::abort(underWay.mapped().webRequest);
  StartNext();
}

void QBHttpMgr::StartNext() {
  if (m_requests.empty() || int(m_loadingRequests.size()) >= maxThread) return;
  const int serialId = m_requests.front().serialId;
  // References into a std::map stay valid while other entries come and go, so `info` can be used
  // after the move.
  HttpRequestInfo& info = m_loadingRequests.emplace(serialId, std::move(m_requests.front())).first->second;
  m_requests.pop_front();
  Send(info);
}

void QBHttpMgr::Send(HttpRequestInfo& info) {
  const auto done = [self = Ref(this), serialId = info.serialId](const HttpReply& reply) {
    if (self) self->Answered(serialId, reply);
  };
  info.webRequest = Http::send(toSend(info.request, timeout), done);
}

void QBHttpMgr::Answered(int serialId, const HttpReply& reply) {
  HttpRequestInfo& info = m_loadingRequests.at(serialId);
  // With retry = 2 the counter lets late replies 1 and 2 send again, and the third is reported as
  // a failure. The request keeps its place meanwhile, and Send replaces webRequest so that a
  // cancel aborts the newest sending.
  if (reply.isLate && info.retry++ < retry) return Send(info);
  if (CheckConextActive(info.request.context.get()))
    guarded(this, "a reply", [&] { info.complete(responseTo(serialId, reply)); });
  m_loadingRequests.erase(serialId);
  StartNext();
}

bool QBHttpMgr::CheckConextActive(const QBContext* context) {
  // The type must match exactly: a context of a class derived from QBUIContext counts as active,
  // as does none at all.
  if (!context || typeid(*context) != typeid(QBUIContext)) return true;
  const Ref<Node> panel = static_cast<const QBUIContext*>(context)->gameObject;
  return panel && !panel->ended();
}

std::vector<QBHttpRequestObjInfo> QBHttpMgr::WaitingRequests() const {
  std::vector<QBHttpRequestObjInfo> rows;
  for (const HttpRequestInfo& info : m_requests) rows.push_back({info.serialId, info.request.url});
  return rows;
}
std::vector<QBHttpRequestObjInfo> QBHttpMgr::LoadingRequests() const {
  std::vector<QBHttpRequestObjInfo> rows;
  for (const auto& [serialId, info] : m_loadingRequests) rows.push_back({serialId, info.request.url});
  return rows;
}

}  // namespace app
