// The connector's second way for what it posts: through a proxy, where a developer can watch the traffic. `--proxy URL`
// switches it on. Tokens, renewals and the no-network panel work as on the usual way.
#pragma once
#include "engine/proxy.h"

namespace app {
using namespace eng;

struct WebProxy {
  static inline bool proxyState = false;
  static inline std::string address;

  static void HttpWebRequestPost(HttpRequest request, Handler<const HttpReply&> done) {
    request.method = "POST";
    sendThroughProxy(address, std::move(request), std::move(done));
  }
  static void HttpWebRequestPostM(const std::string& url, std::vector<HttpPart> form, Handler<const HttpReply&> done) {
    HttpWebRequestPost({.url = url, .form = std::move(form), .timeout = 0}, std::move(done));
  }
};

}  // namespace app
