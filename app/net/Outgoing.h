// Whoever lets others use the app's managers looks over what these make it send: whichever way leads to a request, it
// comes by here.
#pragma once
#include "engine/http.h"

namespace app {

struct Outgoing {
  using Fill = eng::Handler<eng::HttpRequest&>;  // with what is about to go to that address
  static inline void (*check)(const std::string& url, const Fill& fill) = [](const std::string&, const Fill&) {};
};

}  // namespace app
