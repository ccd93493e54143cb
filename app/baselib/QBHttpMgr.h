// Plain HTTP requests in a queue: first come, first served, and only so many at once. They carry no token; the app's
// talk with its own servers is WebConnector's.
//
//   QBHttpMgr::Instance()->SendRequest({.url = address}, [](const QBHttpResponse& reply) { ... });
#pragma once
#include <deque>
#include <map>

#include "app/baselib/QBContext.h"
#include "app/core/Singletons.h"
#include "engine/http.h"

namespace app {

struct QBHttpRequest {
  std::string method = "GET";
  std::string url;
  Dictionary<std::string> header;
  Dictionary<std::string> param;  // the query of a GET, not yet encoded
  std::string body;               // its type belongs into `header`
  std::shared_ptr<QBContext> context;
};
struct QBHttpResponse {
  int serialId = 0;
  int code = 0;        // the status; 0: no reply came
  std::string data;    // after a success
  std::string errMsg;  // after a failure
};
struct QBHttpRequestObjInfo {
  int serialId = 0;
  std::string url;
};

class QBHttpMgr : public MonoSingleton<QBHttpMgr> {
 public:
  int maxThread = 1;
  int timeout = 30;  // seconds, for each sending
  int retry = 0;     // how often a request is sent again after a time-out

  int SendRequest(QBHttpRequest request, Handler<const QBHttpResponse&> complete);  // gives its id
  void CancelRequest(int requestId);                                                // its callback never comes
  std::vector<QBHttpRequestObjInfo> WaitingRequests() const;
  std::vector<QBHttpRequestObjInfo> LoadingRequests() const;
  static bool CheckConextActive(const QBContext* context);

 private:
  struct HttpRequestInfo {
    static inline int s_serial = 0;
    int serialId = s_serial++;
    QBHttpRequest request;
    Handler<const QBHttpResponse&> complete;
    uint64_t webRequest = 0;
    int retry = 0;
  };
  void StartNext();
  void Send(HttpRequestInfo& info);
  void Answered(int serialId, const HttpReply& reply);

  std::deque<HttpRequestInfo> m_requests;
  std::map<int, HttpRequestInfo> m_loadingRequests;
};

}  // namespace app
