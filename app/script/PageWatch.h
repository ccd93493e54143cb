// Scripts turn no page unasked, so nobody is thrown out of one; and a package that leaves nothing to press has failed.
#pragma once
#include <string>
#include <utility>

#include "engine/input.h"

namespace app {

struct PageWatch {
  enum Result { Unused, Served, LedNowhere };
  static void Begin();  // the scripts are about to run
  static Result EndsWith();
  // Over their own page scripts open and close what they like; elsewhere only when a press has called one of them.
  static bool MayTurn(const std::string& what);
  struct Question {  // the app asks the scripts about a page: the press is for that page, and calls none of them
    const bool clicks = std::exchange(eng::Input::clicks, false);
    ~Question() { eng::Input::clicks = clicks; }
  };
};

}  // namespace app
