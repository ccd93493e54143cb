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
  void* library = found(dlopen("libmpv.so.2", RTLD_LAZY | RTLD_LOCAL));
  MpvLibrary mpv;
#define MPV_FIND(name) mpv.name = reinterpret_cast<decltype(mpv.name)>(found(dlsym(library, "mpv_" #name)));
  MPV_FIND(create)
  MPV_FIND(initialize)
  MPV_FIND(terminate_destroy)
  MPV_FIND(set_option_string)
  MPV_FIND(command_async)
  MPV_FIND(get_property)
  MPV_FIND(observe_property)
  MPV_FIND(wait_event)
  MPV_FIND(error_string)
  MPV_FIND(render_context_create)
  MPV_FIND(render_context_set_update_callback)
  MPV_FIND(render_context_update)
  MPV_FIND(render_context_render)
  MPV_FIND(render_context_free)
#undef MPV_FIND
  return mpv;
}

const MpvLibrary& MpvLibrary::Get() {
  static const MpvLibrary library = load();
  return library;
}

}  // namespace app
