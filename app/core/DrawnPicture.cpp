/*
 * Gives each new picture a path of its own and deletes the earlier ones of its kind from the data
 * folder. NewPath forms the name from the kind, a growing number and ".png"; forget finds old
 * pictures by that same pattern, so the two must change together.
 */
#include "app/core/DrawnPicture.h"

#include <algorithm>

#include "app/core/DateTime.h"
#include "engine/files.h"

namespace app {

static void forget(const std::string& kind) {
  for (const std::string& name : Files::list(Files::dataPath())) {
    // The digit keeps other files that merely begin alike: "info7.png" goes, "information.png"
    // stays. The length is tested first, as a shorter name has no character at that place.
    const bool isNumbered = name.size() > kind.size() && isdigit(uint8_t(name[kind.size()]));
    if (name.starts_with(kind) && isNumbered && name.ends_with(".png")) Files::remove(Files::dataPath() + "/" + name);
  }
}

std::string DrawnPicture::NewPath(const std::string& kind) {
  constexpr int64_t ticksInSecond = 10'000'000;  // they count from the year 1
  static int64_t last = 0;
  // The clock gives whole seconds, so a second picture within the same one takes last + 1. The
  // number also grows when the clock is set back.
  last = std::max(last + 1, (DateTime::Now().seconds - DateTime::Of(1, 1, 1).seconds) * ticksInSecond);
  forget(kind);
  return Files::dataPath() + "/" + kind + std::to_string(last) + ".png";
}

void DrawnPicture::ForgetAll() {
  for (const char* kind : {shared, information}) forget(kind);
}

}  // namespace app
