// A reward that a child gets once, or once a day. The service keeps a mark of it. Reward and mark leave in one frame,
// so that neither arrives without the other, whenever the app closes.
#pragma once
#include <string>

#include "engine/handler.h"

namespace app {
using namespace eng;

struct RewardOnce {
  std::string strategy, description;  // of the server's rule that pays it
  std::string key, mark = "true";
  int lasts = 0;  // seconds that the mark is kept; 0: for ever

  void Give(Handler<bool /*it was given now*/> complete) const;
};

}  // namespace app
