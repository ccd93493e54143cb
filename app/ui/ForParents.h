// What only parents do, such as paying, the limits on play and closing the account. A page for them, or a part of one,
// says so itself, in place of COMPONENT:
//
//   FOR_PARENTS(SetPanel)
//
// No script makes such a thing, or shows a page of its own in its place.
#pragma once
#include <algorithm>
#include <string_view>
#include <vector>

#include "engine/node.h"

namespace app {

struct ForParents {
  explicit ForParents(std::string_view component) { All().push_back(component); }
  static bool Is(std::string_view component) { return std::ranges::count(All(), component); }

 private:
  static std::vector<std::string_view>& All() {
    static std::vector<std::string_view> all;
    return all;
  }
};
#define FOR_PARENTS(Type) \
  COMPONENT(Type)         \
  static const app::ForParents forParents##Type(#Type);

}  // namespace app
