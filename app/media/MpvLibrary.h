// libmpv, loaded when the first video opens: with its decoders it would double the time and memory of the app's start.
#pragma once
#include <mpv/client.h>
#include <mpv/render.h>

namespace app {

#define MPV_FUNCTIONS(each)                                                                                            \
  each(create) each(initialize) each(terminate_destroy) each(set_option_string) each(command_async) each(get_property) \
      each(observe_property) each(wait_event) each(error_string) each(render_context_create)                           \
          each(render_context_set_update_callback) each(render_context_update) each(render_context_render)             \
              each(render_context_free)

struct MpvLibrary {
#define MPV_DECLARE(name) decltype(&mpv_##name) name = nullptr;
  MPV_FUNCTIONS(MPV_DECLARE)
#undef MPV_DECLARE

  static const MpvLibrary& Get();  // from any thread; throws when it is not installed
};

}  // namespace app
