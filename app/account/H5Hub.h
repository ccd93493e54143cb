// Messages between a web page and the app, {"type": ..., "data": ...} both ways. An answer bears the type of its
// question. The room that knows what a message asks for announces it:
//
//   H5Hub::On("getOrderInfo", [](const Value& data, H5Hub::Answer answer) { ... });
#pragma once
#include "engine/handler.h"
#include "engine/value.h"

namespace app {
using namespace eng;

struct H5Hub {
  using Answer = Handler<const Value& /*data*/>;
  static void On(const std::string& type, Handler<const Value& /*data*/, Answer> handler);
  static void ClosePages();  // the host's web view, and the panels that wait for it
};

}  // namespace app
