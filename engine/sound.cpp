#include "engine/sound.h"

#include <SDL.h>
#include <vorbis/vorbisfile.h>

#include <algorithm>
#include <array>
#include <atomic>
#include <chrono>
#include <cmath>
#include <condition_variable>
#include <cstdio>
#include <cstring>
#include <map>
#include <mutex>
#include <stdexcept>
#include <thread>
#include <utility>

#include "engine/clock.h"
#include "engine/files.h"
#include "engine/guard.h"
#include "engine/lists.h"

namespace eng {

namespace {

using File = Sound::File;

// ---- what is heard: on the sound device's thread ----

constexpr int rate = Sound::plainRate, channels = 2;
constexpr int mixingRate = 32000;  // that of our music, which plays all the time and so needs no converting

// A clip on its way to the loudspeaker, decoded piece by piece: even long music takes next to no memory.
class Stream {
 public:
  std::atomic<float> volume = 1;
  std::atomic<bool> paused = false, stopped = false;

  const Sound::Group group;

  Stream(File file, Sound::Group group, bool loop, double from)
      : group(group), file_(std::move(file)), loop_(loop), from_(from) {}
  ~Stream() {
    if (ogg_.datasource) ov_clear(&ogg_);
    SDL_FreeAudioStream(converted_);
  }

  bool mixInto(float* out, int samples) {  // false: it has ended
    const float aim = paused || stopped ? 0 : volume.load();
    if (aim == 0 && heard_ == 0 && (paused || stopped)) return !stopped;
    if (!converted_ && !open()) return false;
    const int bytes = samples * int(sizeof(float));
    constexpr int piecesAhead = 10;  // many at once cost half as much as each by itself
    if (SDL_AudioStreamAvailable(converted_) < bytes)
      while (!ended_ && SDL_AudioStreamAvailable(converted_) < piecesAhead * bytes) decode();
    piece_.resize(size_t(samples));
    const int got = std::max(SDL_AudioStreamGet(converted_, piece_.data(), bytes), 0) / int(sizeof(float));
    // The volume glides: a jump would be heard as a click.
    for (int i = 0; i < got; ++i) out[i] += piece_[size_t(i)] * (heard_ + (aim - heard_) * float(i) / float(samples));
    heard_ = aim;
    return got == samples || !ended_;
  }

 private:
  bool open() {
    heard_ = from_ > 0 ? 0 : volume.load();
    if (isPlain_) {
      at_ = std::min(Sound::plain.size() + size_t(from_ * rate) * 4, file_->size());
      converted_ = SDL_NewAudioStream(AUDIO_S16SYS, channels, rate, AUDIO_F32SYS, channels, mixingRate);
      return converted_;
    }
    if (ov_open_callbacks(this, &ogg_, nullptr, 0, {read, seek, nullptr, tell}) != 0) {
      ogg_.datasource = nullptr;
      return false;
    }
    const vorbis_info* info = ov_info(&ogg_, -1);
    converted_ =
        SDL_NewAudioStream(AUDIO_S16SYS, uint8_t(info->channels), int(info->rate), AUDIO_F32SYS, channels, mixingRate);
    if (from_ > 0) ov_time_seek(&ogg_, from_);
    return converted_;
  }
  void decode() {
    char piece[4096];
    const long count = isPlain_ ? long(read(piece, 1, sizeof piece, this))
                                : ov_read(&ogg_, piece, sizeof piece, SDL_BYTEORDER == SDL_BIG_ENDIAN, 2, 1, nullptr);
    if (count > 0) {
      any_ = true;
      SDL_AudioStreamPut(converted_, piece, int(count));
    } else if (count == 0 && loop_ && any_) {
      any_ = false;
      if (isPlain_) at_ = Sound::plain.size();
      else ov_pcm_seek(&ogg_, 0);
    } else if (count != OV_HOLE) {
      ended_ = true;
      SDL_AudioStreamFlush(converted_);
    }
  }

  static size_t read(void* to, size_t one, size_t count, void* self) {
    Stream& stream = *static_cast<Stream*>(self);
    const size_t size = std::min(one * count, stream.file_->size() - stream.at_);
    std::memcpy(to, stream.file_->data() + stream.at_, size);
    stream.at_ += size;
    return size / one;
  }
  static int seek(void* self, ogg_int64_t offset, int whence) {
    Stream& stream = *static_cast<Stream*>(self);
    const auto size = ogg_int64_t(stream.file_->size());
    const ogg_int64_t to = offset + (whence == SEEK_SET ? 0 : whence == SEEK_CUR ? ogg_int64_t(stream.at_) : size);
    if (to < 0 || to > size) return -1;
    stream.at_ = size_t(to);
    return 0;
  }
  static long tell(void* self) { return long(static_cast<Stream*>(self)->at_); }

  const File file_;
  const bool isPlain_ = file_->starts_with(Sound::plain), loop_;
  const double from_;
  size_t at_ = 0;
  OggVorbis_File ogg_ = {};
  SDL_AudioStream* converted_ = nullptr;
  std::vector<float> piece_;
  float heard_ = 0;                   // the volume at the end of the last piece
  bool any_ = false, ended_ = false;  // decoded anything since the beginning; nothing is left to decode
};

// Several sounds at once may exceed what a device can play. Cut off there they crackle, so they are bent.
float softly(float value) {
  constexpr float knee = 0.7f, rest = 0.86f - knee;
  const float size = std::abs(value);
  return size <= knee ? value : std::copysign(knee + rest * std::tanh((size - knee) / rest), value);
}

using Tracks = std::array<float*, Sound::Groups>;  // where the sounds of each group are added

class Speaker {
 public:
  ~Speaker() { close(); }
  void open() {
    if (!device_ && !recording_ && !hangs()) aside([this] { openNow(); });
  }
  void close() {
    waitForServer();
    if (!hangs() && device_) {
      aside([device = device_.exchange(0)] {
        SDL_CloseAudioDevice(device);
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
      });
      waitForServer();
    }
    if (recording_) endRecording();
    if (hangs()) return;  // it may still be mixing them
    streams_.clear();
    begun_.clear();
  }

  // Instead of the device a file gets all, by the app's clock.
  void record(const std::string& file) {
    close();
    recording_ = std::fopen(file.c_str(), "wb");
    if (!recording_) throw std::runtime_error("cannot write " + file);
    std::fseek(recording_, headerSize, SEEK_SET);
  }
  void hearFor(double seconds) {
    if (!recording_) return;
    due_ += seconds * mixingRate;
    const int frames = int(due_), samples = frames * channels;
    due_ -= frames;
    std::array<std::vector<float>, Sound::Groups> heard;
    for (auto& track : heard) track.resize(size_t(samples));
    mix({heard[0].data(), heard[1].data(), heard[2].data()}, samples);
    std::vector<float> written;
    for (int i = 0; i < samples; i += channels) {
      for (const auto& track : heard) written.insert(written.end(), {track[size_t(i)], track[size_t(i) + 1]});
      for (int side = 0; side < channels; ++side) {
        const size_t at = size_t(i + side);
        written.push_back(softly(heard[0][at] + heard[1][at] + heard[2][at]));
      }
    }
    std::fwrite(written.data(), sizeof(float), written.size(), recording_);
  }
  // The device may come only later, or go and come again.
  void noteLoss(SDL_AudioDeviceID device) {
    if (device == device_) isLost_ = true;
  }
  bool isDueAnew() {
    if (Time::realNow < nextTry_ || hangs()) return false;
    if (device_ && !isLost_) wait_ = firstWait;
    nextTry_ = Time::realNow + wait_;
    if (device_ && !isLost_) return false;
    wait_ = std::min(wait_ * 2, longestWait);
    return !device_ || SDL_GetNumAudioDevices(0) > 0;
  }
  bool isOpen() const { return device_ || recording_; }
  bool hangs() const { return isBusy_; }
  void play(std::shared_ptr<Stream> stream) {
    std::lock_guard guard(lock_);
    begun_.push_back(std::move(stream));
  }

 private:
  static constexpr int headerSize = 44;

  void endRecording() {
    constexpr uint16_t tracks = channels * (Sound::Groups + 1), sampleSize = sizeof(float);
    const auto size = uint32_t(std::ftell(recording_));
    std::string header = "RIFF";
    const auto add = [&](auto number) { header.append(reinterpret_cast<const char*>(&number), sizeof number); };
    add(size - 8);
    header += "WAVEfmt ";
    add(uint32_t(16));
    add(uint16_t(3));  // samples are floats
    add(tracks);
    add(uint32_t(mixingRate));
    add(uint32_t(mixingRate * tracks * sampleSize));
    add(uint16_t(tracks * sampleSize));
    add(uint16_t(8 * sampleSize));
    header += "data";
    add(size - headerSize);
    std::rewind(recording_);
    std::fwrite(header.data(), 1, header.size(), recording_);
    std::fclose(std::exchange(recording_, nullptr));
  }
  // Some servers take too long for a frame, and one that hangs must not keep the app from closing.
  template <class Task> void aside(Task task) {
    isBusy_ = true;
    std::thread([this, task] {
      task();
      SDL_TLSCleanup();  // an error leaves its text in each thread
      const std::lock_guard guard(serverLock_);
      isBusy_ = false;
      serverAnswered_.notify_all();
    }).detach();
  }
  void waitForServer() {
    constexpr std::chrono::seconds patience(1);
    std::unique_lock guard(serverLock_);
    serverAnswered_.wait_for(guard, patience, [this] { return !isBusy_; });
  }
  void openNow() {
    SDL_AudioSpec wanted = {};
    wanted.freq = mixingRate;
    wanted.format = AUDIO_F32SYS;
    wanted.channels = channels;
    wanted.samples = 1024;
    wanted.userdata = this;
    wanted.callback = [](void* self, uint8_t* out, int size) {
      static_cast<Speaker*>(self)->fill(reinterpret_cast<float*>(out), size / int(sizeof(float)));
    };
    SDL_AudioDeviceID device = 0;
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) == 0) device = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
    if (device) {
      SDL_PauseAudioDevice(device, 0);
    } else {
      if (!isSilenceTold_) fprintf(stderr, "no sound is heard until there is a device: %s\n", SDL_GetError());
      SDL_QuitSubSystem(SDL_INIT_AUDIO);
    }
    isSilenceTold_ = !device;
    isLost_ = false;
    device_ = device;
  }
  void fill(float* out, int samples) {
    std::fill(out, out + samples, 0.f);
    mix({out, out, out}, samples);
    std::transform(out, out + samples, out, softly);
  }
  void mix(const Tracks& tracks, int samples) {
    {
      std::lock_guard guard(lock_);
      std::move(begun_.begin(), begun_.end(), std::back_inserter(streams_));
      begun_.clear();
    }
    std::erase_if(streams_, [&](const auto& stream) { return !stream->mixInto(tracks[stream->group], samples); });
  }

  std::atomic<SDL_AudioDeviceID> device_ = 0;
  std::atomic<bool> isBusy_ = false, isLost_ = false;
  bool isSilenceTold_ = false;
  static constexpr double firstWait = 3, longestWait = 24;  // seconds until the device is looked for again
  double wait_ = firstWait, nextTry_ = firstWait;
  std::mutex serverLock_;
  std::condition_variable serverAnswered_;
  std::FILE* recording_ = nullptr;
  double due_ = 0;  // samples that the recording still lacks
  std::mutex lock_;
  std::vector<std::shared_ptr<Stream>> begun_;    // guarded by it
  std::vector<std::shared_ptr<Stream>> streams_;  // of the device's thread alone
};

Speaker& speaker() {
  static Speaker only;
  return only;
}

// ---- what there is to play ----

struct Clip {
  std::vector<File> files;                // of bundles
  std::string path;                       // of a file on disk
  std::string original;                   // when this is a second name
  std::weak_ptr<const std::string> read;  // its content, while somebody plays it

  File file() {
    if (!files.empty()) return files.back();
    if (File known = read.lock()) return known;
    std::string content;
    if (path.empty() || !Files::read(path, content)) return nullptr;
    File made = std::make_shared<const std::string>(std::move(content));
    read = made;
    return made;
  }
};
std::map<std::string, Clip, std::less<>> clips;

std::string small(std::string_view name) {
  std::string text(name);
  for (char& c : text)
    if (c >= 'A' && c <= 'Z') c = char(c + 32);
  return text;
}

template <class T> T number(const std::string& file, size_t at) {  // little end first
  T value = 0;
  for (size_t i = sizeof(T); i-- > 0;) value = T(value << 8 | uint8_t(file[at + i]));
  return value;
}
// The first page tells the samples a second, the last one how many there are; nothing needs decoding.
double lengthOf(const std::string& file) {
  if (file.starts_with(Sound::plain)) return double(file.size() - Sound::plain.size()) / 4 / rate;
  const size_t head = file.find("\x01vorbis"), last = file.rfind("OggS");
  if (!file.starts_with("OggS") || head > 300 || head + 16 > file.size() || last + 14 > file.size()) return 0;
  const auto perSecond = number<uint32_t>(file, head + 12);
  const auto samples = number<uint64_t>(file, last + 6);
  return perSecond > 0 && samples < uint64_t(1) << 40 ? double(samples) / perSecond : 0;
}

// ---- what plays: on the app's clock ----

struct Source {
  std::string clip;
  File file;
  Sound::Group group;
  float volume;
  bool loop;
  double ends;      // on Time::realNow
  double left = 0;  // while it is paused
  bool paused = false, over = false;
  std::vector<Handler<>> then;
  std::shared_ptr<Stream> stream;  // none without a sound device

  double length() const { return lengthOf(*file); }
};
std::vector<Source> sources;
std::vector<Handler<>> finished;  // to be told in the next frame
struct {
  float volume = 1;
  bool muted = false;
} groups[Sound::Groups];

float steppedBack = 0;  // music and effects do so while somebody speaks; 1 is all the way
float shareOf(Sound::Group group) {
  constexpr float least[Sound::Groups] = {0.45f, 0.55f, 1};
  return 1 - steppedBack * (1 - least[group]);
}

void tune(Source& source) {
  if (!source.stream) return;
  const auto& group = groups[source.group];
  source.stream->volume = group.muted ? 0 : source.volume * group.volume * shareOf(source.group);
  source.stream->paused = source.paused;
}
void hear(Source& source) {
  if (source.stream || !speaker().isOpen()) return;
  const double length = source.length(), left = source.paused ? source.left : source.ends - Time::realNow;
  source.stream = std::make_shared<Stream>(source.file, source.group, source.loop, std::max(length - left, 0.));
  tune(source);
  speaker().play(source.stream);
}
template <class F> void stopWhere(const F& which) {
  std::erase_if(sources, [&](const Source& source) {
    if (!which(source)) return false;
    if (source.stream) source.stream->stopped = true;
    return true;
  });
}
template <class F> void change(std::string_view clip, const F& f) {
  const std::string name = small(clip);
  for (Source& source : sources)
    if (source.clip == name) {
      f(source);
      tune(source);
    }
}
void pauseOne(Source& source, bool paused) {
  if (source.paused == paused) return;
  source.paused = paused;
  if (paused) source.left = source.ends - Time::realNow;
  else source.ends = Time::realNow + source.left;
}

bool begin(std::string_view clip, Source source) {
  source.clip = small(clip);
  if (!source.over) stopWhere([&](const Source& old) { return old.clip == source.clip && !old.over; });
  if (source.clip.empty()) return false;
  const auto known = clips.find(source.clip);
  source.file = known == clips.end() ? nullptr : known->second.file();
  const double length = source.file ? source.length() : 0;
  if (length <= 0) {
    noteMissing(Node("sound"), source.clip + (source.file ? " (damaged)" : ""));
    return false;
  }
  source.ends = Time::realNow + length;
  hear(sources.emplace_back(std::move(source)));
  return true;
}

}  // namespace

void Sound::add(std::string_view clip, File oggFile) { clips[small(clip)].files.push_back(std::move(oggFile)); }
Sound::File Sound::alias(std::string_view clip, std::string_view original) {
  const File known = file(original);
  if (!known) return nullptr;
  add(clip, known);
  clips[small(clip)].original = small(original);
  return known;
}
std::string Sound::original(std::string_view clip) {
  const auto known = clips.find(small(clip));
  return known == clips.end() || known->second.original.empty() ? small(clip) : known->second.original;
}
void Sound::remove(std::string_view clip, const File& oggFile) {
  const auto known = clips.find(small(clip));
  if (known == clips.end()) return;
  auto& files = known->second.files;
  if (oggFile && std::ranges::count(files, oggFile) > 1) {  // two bundles hold one alias: the other keeps it
    files.erase(std::ranges::find(files, oggFile));
    return;
  }
  std::erase_if(files, [&](const File& file) {
    if (oggFile && file != oggFile) return false;
    stopWhere([&](const Source& source) { return source.file == file; });
    return true;
  });
  if (known->second.files.empty() && known->second.path.empty()) clips.erase(known);
}
void Sound::loadFolder(const std::string& folder) {
  for (const std::string& name : Files::list(folder))
    if (name.ends_with(".ogg")) clips[small(name.substr(0, name.size() - 4))].path = folder + "/" + name;
}
bool Sound::has(std::string_view clip) { return clips.contains(small(clip)); }
Sound::File Sound::file(std::string_view clip) {
  const auto known = clips.find(small(clip));
  return known == clips.end() ? nullptr : known->second.file();
}
double Sound::length(std::string_view clip) {
  const File found = file(clip);
  return found ? lengthOf(*found) : 0;
}

bool Sound::play(std::string_view clip, Group group, bool loop, float volume) {
  return begin(clip, {.group = group, .volume = volume, .loop = loop});
}
void Sound::playOver(std::string_view clip, float volume) {
  begin(clip, {.group = Effect, .volume = volume, .over = true});
}
void Sound::stop(std::string_view clip) {
  stopWhere([name = small(clip)](const Source& source) { return source.clip == name; });
}
void Sound::stopAll(Group group) {
  stopWhere([=](const Source& source) { return source.group == group; });
}
void Sound::stopAll() {
  stopWhere([](const Source&) { return true; });
}
bool Sound::playing(std::string_view clip) {
  return std::ranges::any_of(
      sources, [name = small(clip)](const Source& source) { return source.clip == name && !source.paused; });
}
std::vector<std::string> Sound::playing() {
  std::vector<std::string> names;
  for (const Source& source : sources)
    if (!source.paused && !isAmong(names, source.clip)) names.push_back(source.clip);
  return names;
}
void Sound::pause(std::string_view clip, bool paused) {
  change(clip, [=](Source& source) { pauseOne(source, paused); });
}
void Sound::volume(std::string_view clip, float volume) {
  change(clip, [=](Source& source) { source.volume = volume; });
}
void Sound::groupVolume(Group group, float volume) {
  groups[group].volume = std::clamp(volume, 0.f, 1.f);
  for (Source& source : sources) tune(source);
}
void Sound::mute(Group group, bool muted) {
  groups[group].muted = muted;
  for (Source& source : sources) tune(source);
}
void Sound::then(std::string_view clip, Handler<> done) {
  const std::string name = small(clip);
  for (size_t i = sources.size(); i-- > 0;)
    if (sources[i].clip == name) return sources[i].then.push_back(std::move(done));
  finished.push_back(std::move(done));
}

void Sound::openDevice() { speaker().open(); }
void Sound::deviceLost(unsigned device) { speaker().noteLoss(device); }
void Sound::keepDevice() {
  if (!speaker().isDueAnew()) return;
  closeDevice();
  openDevice();
}
bool Sound::isHeard() { return speaker().isOpen(); }
bool Sound::deviceHangs() { return speaker().hangs(); }
void Sound::closeDevice() {
  speaker().close();
  for (Source& source : sources) source.stream.reset();
}
void Sound::record(const std::string& file) {
  closeDevice();
  speaker().record(file);
}

static void leaveRoomForTheVoice() {
  constexpr float backASecond = 7, forthASecond = 2.7f;
  const bool speaks =
      std::ranges::any_of(sources, [](const Source& source) { return source.group == Sound::Voice && !source.paused; });
  const float step = float(Time::realDelta) * (speaks ? backASecond : -forthASecond);
  const float aim = std::clamp(steppedBack + step, 0.f, 1.f);
  if (aim == steppedBack) return;
  steppedBack = aim;
  for (Source& source : sources) tune(source);
}
void Sound::advance() {
  leaveRoomForTheVoice();
  std::vector<Handler<>> calls = std::exchange(finished, {});
  std::erase_if(sources, [&](Source& source) {
    hear(source);
    if (source.paused || source.ends > Time::realNow + 1e-9) return false;
    if (source.loop) {
      source.ends += source.length();
      return false;
    }
    std::ranges::move(source.then, std::back_inserter(calls));
    return true;  // the device plays its last moment to the end
  });
  speaker().hearFor(Time::realDelta);
  for (const Handler<>& call : calls) guarded(nullptr, "a sound's end", call);
}

}  // namespace eng
