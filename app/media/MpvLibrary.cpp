#include "app/media/MpvLibrary.h"

#include <dlfcn.h>

#include <stdexcept>
#include <string>

namespace app {

static void* found(void* address) {
  if (!address) throw std::runtime_error(std::string("libmpv cannot be loaded: ") + dlerror());
  return address;
}

static MpvLibrary load() {
  const std::string file = "libmpv.so." + std::to_string(MPV_CLIENT_API_VERSION >> 16);
  void* library = found(dlopen(file.c_str(), RTLD_LAZY | RTLD_LOCAL));
  MpvLibrary mpv;
#define MPV_FIND(name) mpv.name = reinterpret_cast<decltype(mpv.name)>(found(dlsym(library, "mpv_" #name)));
  MPV_FUNCTIONS(MPV_FIND)
  return mpv;
}

const MpvLibrary& MpvLibrary::Get() {
  static const MpvLibrary library = load();
  return library;
}

}  // namespace app
