// What decodes and sounds a video on this platform. Only IVideoCtrl's implementation uses it.
#pragma once
#include <memory>
#include <string>
#include <vector>

#include "app/core/NamedEnum.h"

namespace app {

NAMED_ENUM(MediaEvent, MetaDataReady, Started, FirstFrameReady, FinishedPlaying, Unplayable, BrokeOff, Stalled)

class MediaPlayer {  // of one video, from its opening to its closing
 public:
  struct Controls {
    bool isPaused = true, isMuted = false, loops = false;
    float volume = 1, rate = 1;
    bool operator==(const Controls&) const = default;
  };
  struct Image {
    int w = 0, h = 0;
    std::vector<uint32_t> pixels;  // red in the lowest byte; the highest means nothing
  };
  static inline std::unique_ptr<MediaPlayer> (*Open)(const std::string& path) = nullptr;  // returns at once

  virtual ~MediaPlayer() = default;
  virtual std::vector<MediaEvent> Advance(const Controls& controls) = 0;  // once a frame: what happened meanwhile
  // The newest, once, and good until the next call; null: none has come. Later ones come in that size.
  virtual const Image* TakeImage(int w, int h) = 0;
  virtual void Seek(double ms) = 0;
  virtual bool IsSeeking() const = 0;
  virtual double Position() const = 0;  // during a seek its target
  virtual double Duration() const = 0;  // 0 until it is known; that of a live stream grows
};

}  // namespace app
