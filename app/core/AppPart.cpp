/*
 * Collects the component types that APP_PART registers before main begins.
 */
#include "app/core/AppPart.h"

#include <algorithm>

namespace app {

// A local static is made on first call, so it exists whichever source registers first.
static std::vector<const ComponentType*>& parts() {
  static std::vector<const ComponentType*> all;
  return all;
}
AppPart::AppPart(const ComponentType& type) { parts().push_back(&type); }
std::vector<const ComponentType*> AppPart::All() {
  std::vector<const ComponentType*> all = parts();
  // Registration order between sources is not fixed; sorting by name makes it so.
  std::sort(all.begin(), all.end(), [](auto* one, auto* other) { return one->name < other->name; });
  return all;
}

}  // namespace app
