// Whether today's first login has been rewarded. The server remembers it, for a day.
#pragma once
#include <string>

#include "app/core/Singletons.h"

namespace app {

struct FirstLoginReawrdData : Singleton<FirstLoginReawrdData> {
  std::string GetKey() const;
  void Set(Handler<> callback) const;
  void Get(Handler<bool /*it was given*/> getRewardCallback) const;
};

}  // namespace app
