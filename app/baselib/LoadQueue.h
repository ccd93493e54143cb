// What every loader keeps: requests that wait, and the few that are under way. A request has a `serialId` and a `uri`.
#pragma once
#include <deque>
#include <map>
#include <optional>
#include <string>
#include <vector>

namespace app {

struct LoadRequestInfo {
  int serialId = 0;
  std::string uri;
};

template <class Request> class LoadQueue {
 public:
  void Append(Request request) { waiting.push_back(Numbered(std::move(request))); }
  void Prepend(Request request) { waiting.push_front(Numbered(std::move(request))); }

  // The first one that waits is under way from now on. None: none waits, or enough are under way.
  std::optional<Request> Begin(int maxThread) {
    if (waiting.empty() || int(loading.size()) >= maxThread) return {};
    const Request request = std::move(waiting.front());
    waiting.pop_front();
    loading.emplace(request.serialId, request);
    return request;
  }
  void End(const Request& request) { loading.erase(request.serialId); }
  const std::map<int, Request>& UnderWay() const { return loading; }

  std::vector<LoadRequestInfo> Waiting() const {
    std::vector<LoadRequestInfo> rows;
    for (const Request& request : waiting) rows.push_back({request.serialId, request.uri});
    return rows;
  }
  std::vector<LoadRequestInfo> Loading() const {
    std::vector<LoadRequestInfo> rows;
    for (const auto& [serialId, request] : loading) rows.push_back({serialId, request.uri});
    return rows;
  }

 private:
  static Request Numbered(Request request) {
    request.serialId = s_serial++;
    return request;
  }
  static inline int s_serial = 0;  // one count for each kind of request
  std::deque<Request> waiting;
  std::map<int, Request> loading;
};

}  // namespace app
