// libmpv, loaded when the first video opens: with its decoders it would double the time and memory of the app's start.
// What we use of it is declared here, as its second version keeps it, for the package with its headers would bring
// every machine that compiles the app a hundred others.
#pragma once
#include <cstdint>

extern "C" {
struct mpv_handle;
struct mpv_render_context;

enum mpv_format : int { MPV_FORMAT_FLAG = 3, MPV_FORMAT_DOUBLE = 5 };

enum mpv_event_id : int {
  MPV_EVENT_COMMAND_REPLY = 5,
  MPV_EVENT_END_FILE = 7,
  MPV_EVENT_FILE_LOADED = 8,
  MPV_EVENT_SEEK = 20,
  MPV_EVENT_PLAYBACK_RESTART = 21,
  MPV_EVENT_PROPERTY_CHANGE = 22
};
struct mpv_event {
  mpv_event_id event_id;
  int error;
  uint64_t reply_userdata;
  void* data;
};
struct mpv_event_property {
  const char* name;
  mpv_format format;
  void* data;
};
struct mpv_event_end_file {  // its first fields
  int reason, error;
};

enum mpv_render_param_type : int {
  MPV_RENDER_PARAM_API_TYPE = 1,
  MPV_RENDER_PARAM_SW_SIZE = 17,
  MPV_RENDER_PARAM_SW_FORMAT = 18,
  MPV_RENDER_PARAM_SW_STRIDE = 19,
  MPV_RENDER_PARAM_SW_POINTER = 20
};
struct mpv_render_param {
  mpv_render_param_type type;
  void* data;
};
inline constexpr uint64_t MPV_RENDER_UPDATE_FRAME = 1;
}

namespace app {

struct MpvLibrary {
  mpv_handle* (*create)();
  int (*initialize)(mpv_handle*);
  void (*terminate_destroy)(mpv_handle*);
  int (*set_option_string)(mpv_handle*, const char* name, const char* value);
  int (*command_async)(mpv_handle*, uint64_t replyAs, const char** words);
  int (*get_property)(mpv_handle*, const char* name, mpv_format, void* value);
  int (*observe_property)(mpv_handle*, uint64_t replyAs, const char* name, mpv_format);
  mpv_event* (*wait_event)(mpv_handle*, double seconds);
  const char* (*error_string)(int error);
  int (*render_context_create)(mpv_render_context**, mpv_handle*, mpv_render_param*);
  void (*render_context_set_update_callback)(mpv_render_context*, void (*)(void* context), void* context);
  uint64_t (*render_context_update)(mpv_render_context*);
  int (*render_context_render)(mpv_render_context*, mpv_render_param*);
  void (*render_context_free)(mpv_render_context*);

  static const MpvLibrary& Get();  // from any thread; throws when it is not installed
  // When no film plays: the decoders' code counts no longer as the app's memory. What is still called comes back by
  // itself. Unloading them would be simpler, but some leave behind more than they took.
  static void Rest();
};

}  // namespace app
