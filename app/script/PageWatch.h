// Scripts turn no page unasked, so nobody is thrown out of one.
#pragma once
#include <string>
#include <utility>

#include "app/ui/UIPanelType.h"
#include "engine/input.h"

namespace app {

struct PageWatch {
  static bool HasPressed();  // just now, on something that has called a script
  // Over their own page scripts open and close what they like; elsewhere only when a press has called one of them.
  static bool MayTurn(const std::string& what);
  static bool MayOpen(UIPanelType type);
  struct Question {  // the app asks the scripts about a page, or tells it something: the press itself calls none of
                     // them
    const bool clicks = std::exchange(eng::Input::clicks, false);
    ~Question() { eng::Input::clicks = clicks; }
  };
};

}  // namespace app
