// Videos, played by libmpv. It decodes and sounds on threads of its own, and tells when each picture is due; a thread
// of ours has that picture drawn into memory, where the app's next frame finds it.
#include <SDL.h>
#include <malloc.h>

#include <cmath>
#include <condition_variable>
#include <future>
#include <mutex>
#include <optional>
#include <thread>
#include <utility>

#include "app/core/Announce.h"
#include "app/core/Log.h"
#include "app/core/RealTime.h"
#include "app/media/MpvLibrary.h"
#include "app/ui/MediaPlayer.h"

namespace app {
namespace {

using Image = MediaPlayer::Image;

void check(int result, const std::string& doing) {
  if (result < 0) throw std::runtime_error(doing + ": " + MpvLibrary::Get().error_string(result));
}

// One instance of the library's player.
class Core {
 public:
  explicit Core(bool hasSound) {
    if (!handle) throw std::runtime_error("libmpv gives no player");
    static constexpr std::pair<const char*, const char*> options[] = {
        {"vo", "libmpv"},
        {"profile", "sw-fast"},
        {"vd-lavc-threads", "2"},  // each holds pictures of its own
        {"sws-allow-zimg", "no"},  // it takes more work to turn the colours into ours than to decode them
        {"pause", "yes"},
        {"keep-open", "yes"},  // the last picture stays, and the child can go back from there
        {"keep-open-pause", "no"},
        {"demuxer", "lavf"},  // no playlists of the library's own, which could name anything on this machine
        {"autoload-files", "no"},
        {"demuxer-max-bytes", "32MiB"},
        {"demuxer-max-back-bytes", "16MiB"},
        {"audio-fallback-to-null", "yes"},
        {"audio-display", "no"},
        {"tls-verify", "yes"}};
    for (const auto& [name, value] : options) check(mpv.set_option_string(get(), name, value), name);
    // A library that was built without scripts refuses these, and runs none either.
    for (const char* script :
         {"load-scripts", "ytdl", "osc", "load-stats-overlay", "load-osd-console", "load-auto-profiles"})
      mpv.set_option_string(get(), script, "no");
    if (!hasSound) check(mpv.set_option_string(get(), "ao", "null"), "ao");
    check(mpv.initialize(get()), "starting libmpv");
  }

  mpv_handle* get() const { return handle.get(); }
  void Command(std::initializer_list<const char*> words, uint64_t replyAs = 0) {  // waits for nothing
    std::vector<const char*> all(words);
    all.push_back(nullptr);
    mpv.command_async(get(), replyAs, all.data());
  }
  void Set(const char* property, const std::string& value) { Command({"set", property, value.c_str()}); }
  double Number(const char* property) const {  // 0 when it has none
    double number = 0;
    mpv.get_property(get(), property, MPV_FORMAT_DOUBLE, &number);
    return number;
  }
  bool Flag(const char* property, bool otherwise) const {
    int flag = otherwise;
    mpv.get_property(get(), property, MPV_FORMAT_FLAG, &flag);
    return flag;
  }

  const MpvLibrary& mpv = MpvLibrary::Get();

 private:
  const std::unique_ptr<mpv_handle, void (*)(mpv_handle*)> handle{mpv.create(), mpv.terminate_destroy};
};

class Projector {
 public:
  explicit Projector(const Core& core) : mpv(core.mpv) {
    mpv_render_param inMemory[] = {{MPV_RENDER_PARAM_API_TYPE, const_cast<char*>("sw")}, {}};
    check(mpv.render_context_create(&context, core.get(), inMemory), "drawing with libmpv");
    mpv.render_context_set_update_callback(
        context, [](void* self) { static_cast<Projector*>(self)->Raise(&Projector::hasNews); }, this);
    thread = std::thread(&Projector::Run, this);
  }
  ~Projector() {
    Raise(&Projector::isOver);
    thread.join();
    mpv.render_context_free(context);
  }

  const Image* Take(int w, int h) {
    const std::lock_guard alone(lock);
    if (w != wanted.w || h != wanted.h) {
      wanted = {w, h};
      isResized = true;
      changed.notify_one();
    }
    if (!std::exchange(isNew, false)) return nullptr;
    std::swap(newest, taken);
    return &taken;
  }

 private:
  void Raise(bool Projector::*flag) {
    const std::lock_guard alone(lock);
    this->*flag = true;
    changed.notify_one();
  }

  void Run() {
    for (bool hasPicture = false;;) {
      std::unique_lock alone(lock);
      changed.wait(alone, [this] { return hasNews || isResized || isOver; });
      if (isOver) return;
      const bool mustRedraw = std::exchange(isResized, false) && hasPicture;
      hasNews = false;
      drawn.w = wanted.w;
      drawn.h = wanted.h;
      alone.unlock();
      if (!(mpv.render_context_update(context) & MPV_RENDER_UPDATE_FRAME) && !mustRedraw) continue;
      hasPicture = true;
      if (!Draw(drawn)) continue;
      alone.lock();
      std::swap(drawn, newest);
      isNew = true;
    }
  }

  bool Draw(Image& image) {  // returns at the moment at which the picture is due
    int size[] = {image.w, image.h};
    size_t stride = size_t(image.w) * 4;
    image.pixels.resize(size_t(image.w) * size_t(image.h));
    mpv_render_param into[] = {{MPV_RENDER_PARAM_SW_SIZE, size},
                               {MPV_RENDER_PARAM_SW_FORMAT, const_cast<char*>("rgb0")},
                               {MPV_RENDER_PARAM_SW_STRIDE, &stride},
                               {MPV_RENDER_PARAM_SW_POINTER, image.pixels.data()},
                               {}};
    return mpv.render_context_render(context, into) >= 0;
  }

  const MpvLibrary& mpv;
  mpv_render_context* context = nullptr;
  std::thread thread;
  // Three images go round, for fresh memory of that size costs more than the decoding.
  Image drawn, taken;  // of our thread; of the app's
  std::mutex lock;     // of what follows
  std::condition_variable changed;
  bool hasNews = false, isResized = false, isOver = false, isNew = false;
  Image wanted{64, 36};  // only its size
  Image newest;
};

struct Session {
  Core core;
  Projector projector{core};
  explicit Session(bool hasSound) : core(hasSound) {}
};

// The library opens more than that, such as devices and filters; an address from a server must not reach those.
bool isAddressOfVideo(const std::string& path) {
  return path.starts_with("http://") || path.starts_with("https://") || path.starts_with('/');
}

bool hasSoundDevice() {
  const char* driver = SDL_GetCurrentAudioDriver();
  return driver && std::string_view(driver) != "dummy";
}

class MpvPlayer : public MediaPlayer {
 public:
  explicit MpvPlayer(const std::string& path)
      : starting(std::async(std::launch::async, &MpvPlayer::Start, path, hasSoundDevice())) {}

  // To end the library's threads takes a moment, for which the screen need not stand still.
  ~MpvPlayer() override {
    static std::future<void> closing;  // the next one waits for it, and so does the end of the program
    closing = std::async(std::launch::async, [opened = std::move(session), opening = std::move(starting)]() mutable {
      opened.reset();
      opening = {};
      malloc_trim(0);  // a film's pictures and sound take 20 MB, which a game has better use for
      MpvLibrary::Rest();
    });
  }

  std::vector<MediaEvent> Advance(const Controls& controls) override {
    if (starting.valid() && starting.wait_for(std::chrono::seconds(0)) == std::future_status::ready) TakeSession();
    if (session) {
      Apply(controls);
      for (const mpv_event* event; (event = core().mpv.wait_event(core().get(), 0))->event_id;) Hear(*event);
      TellEnd();
    }
    return std::exchange(happened, {});
  }

  const Image* TakeImage(int w, int h) override {
    if (!session) return nullptr;
    if (hasFirstFrame && std::exchange(fitted, {w, h}) != std::pair{w, h}) Fit(w, h);
    return session->projector.Take(w, h);
  }

  void Seek(double ms) override {
    if (!hasFirstFrame) return;
    position = ms / 1000;
    seek = Seeking::Asked;
    core().Command({"seek", std::to_string(position).c_str(), "absolute+exact"}, SeekReply);
  }
  bool IsSeeking() const override { return seek != Seeking::No; }
  double Position() const override { return position * 1000; }
  double Duration() const override { return duration * 1000; }

 private:
  enum Reply : uint64_t { SeekReply = 1, PositionChange, DurationChange, EndChange };
  enum class Seeking { No, Asked, Begun };

  static std::unique_ptr<Session> Start(const std::string& path, bool hasSound) {
    if (!isAddressOfVideo(path)) throw std::runtime_error("that is no address of a video");
    auto session = std::make_unique<Session>(hasSound);
    Core& core = session->core;
    core.mpv.observe_property(core.get(), PositionChange, "time-pos", MPV_FORMAT_DOUBLE);
    core.mpv.observe_property(core.get(), DurationChange, "duration", MPV_FORMAT_DOUBLE);
    core.mpv.observe_property(core.get(), EndChange, "eof-reached", MPV_FORMAT_FLAG);
    core.Command({"loadfile", path.c_str()});
    return session;
  }

  Core& core() { return session->core; }

  void TakeSession() {
    try {
      session = starting.get();
    } catch (const std::exception& error) { Fail(error.what()); }
  }

  void Fail(const std::string& why) {
    Log::Warn("the video cannot be played: " + why);
    happened.push_back(hasFirstFrame ? MediaEvent::BrokeOff : MediaEvent::Unplayable);
  }

  // A film that all but fills its place fills it: rounding would leave a black line beside it.
  void Fit(int w, int h) {
    constexpr double line = 2;  // pixels
    const double ownWidth = h * core().Number("video-params/aspect");
    core().Set("keepaspect", std::abs(w - ownWidth) <= line ? "no" : "yes");
  }

  void Apply(const Controls& controls) {
    if (std::exchange(applied, controls) == controls) return;
    core().Set("volume", std::to_string(controls.volume * 100));
    core().Set("speed", std::to_string(controls.rate));
    core().Set("mute", controls.isMuted ? "yes" : "no");
    core().Set("loop-file", controls.loops ? "inf" : "no");
    core().Set("pause", controls.isPaused ? "yes" : "no");
  }

  void Hear(const mpv_event& event) {
    switch (event.event_id) {
      case MPV_EVENT_FILE_LOADED: return Loaded();
      case MPV_EVENT_PLAYBACK_RESTART: return Arrived();
      case MPV_EVENT_PROPERTY_CHANGE:
        return Changed(Reply(event.reply_userdata), static_cast<mpv_event_property*>(event.data)->data);
      case MPV_EVENT_END_FILE:  // a video that is played through stays open
        return Fail(core().mpv.error_string(static_cast<mpv_event_end_file*>(event.data)->error));
      case MPV_EVENT_SEEK:
        if (seek == Seeking::Asked) seek = Seeking::Begun;
        return;
      case MPV_EVENT_COMMAND_REPLY:
        if (event.reply_userdata == SeekReply && event.error < 0) seek = Seeking::No;
        return;
      default: return;
    }
  }

  void Loaded() {
    if (core().Flag("current-tracks/video/image", true)) return Fail("it has no moving pictures");
    duration = core().Number("duration");
    happened.push_back(MediaEvent::MetaDataReady);
  }

  void Arrived() {  // at the beginning, or where a seek was to lead
    if (!std::exchange(hasFirstFrame, true)) happened.push_back(MediaEvent::FirstFrameReady);
    if (seek != Seeking::Begun) return;
    seek = Seeking::No;
    position = core().Number("time-pos");
    isAtEnd = core().Flag("eof-reached", false);
    isEndTold = false;
  }

  void Changed(Reply property, const void* value) {
    if (!value) return;
    if (property == DurationChange) duration = *static_cast<const double*>(value);
    if (property == PositionChange && !IsSeeking()) position = std::max(0., *static_cast<const double*>(value));
    if (property == EndChange) isAtEnd = *static_cast<const int*>(value);
  }

  void TellEnd() {
    constexpr double slack = 2;  // seconds by which the length in a file's head may be out
    if (!isAtEnd || !hasFirstFrame || IsSeeking() || std::exchange(isEndTold, true)) return;
    if (core().Number("time-pos") < duration - slack) return Fail("it ends before its length");
    position = duration;
    happened.push_back(MediaEvent::FinishedPlaying);
  }

  const RealTime realTime;
  std::future<std::unique_ptr<Session>> starting;
  std::unique_ptr<Session> session;
  std::vector<MediaEvent> happened;
  std::optional<Controls> applied;
  std::pair<int, int> fitted;
  double position = 0, duration = 0;  // seconds
  Seeking seek = Seeking::No;
  bool hasFirstFrame = false, isAtEnd = false, isEndTold = false;
};

}  // namespace

ANNOUNCE(mpvPlayer) {
  MediaPlayer::Open = [](const std::string& path) -> std::unique_ptr<MediaPlayer> {
    return std::make_unique<MpvPlayer>(path);
  };
}

}  // namespace app
