// While a ScriptedFilms exists, videos are not decoded: each is so many seconds of the app's own clock. Tests of pages
// then take no longer than others, and come out the same on every machine.
#pragma once
#include <algorithm>
#include <optional>
#include <utility>

#include "app/ui/MediaPlayer.h"
#include "engine/clock.h"

namespace app {

class ScriptedFilms {
 public:
  double seconds = 60;
  bool opens = true, stalls = false;  // false: it stays as it is when it is being opened
  std::optional<MediaEvent> fault;    // befalls the film that is open
  std::vector<std::string> opened;    // their addresses
  MediaPlayer::Controls controls;     // of the film that was open last
  double at = 0;                      // the same; seconds
  int open = 0;                       // how many are

  ScriptedFilms() {
    current = this;
    MediaPlayer::Open = [](const std::string& path) -> std::unique_ptr<MediaPlayer> {
      current->opened.push_back(path);
      return std::make_unique<Film>();
    };
  }
  ~ScriptedFilms() {
    MediaPlayer::Open = real;
    current = nullptr;
  }
  bool IsPlaying() const { return open > 0 && !controls.isPaused; }

 private:
  class Film : public MediaPlayer {
   public:
    Film() {
      ++current->open;
      current->at = 0;
    }
    ~Film() override {
      if (current) --current->open;
    }
    std::vector<MediaEvent> Advance(const Controls& controls) override {
      if (!current) return {};  // the app outlives its test
      ScriptedFilms& films = *current;
      films.controls = controls;
      isSeeking = false;
      if (films.fault) return {*std::exchange(films.fault, {})};
      if (!isLoaded && !films.opens) return {};
      if (!std::exchange(isLoaded, true)) return {MediaEvent::MetaDataReady, MediaEvent::FirstFrameReady};
      if (controls.isPaused || films.stalls || films.at >= films.seconds) return {};
      films.at = std::min(films.at + eng::Time::realDelta * controls.rate, films.seconds);
      if (films.at < films.seconds) return {};
      if (!controls.loops) return {MediaEvent::FinishedPlaying};
      films.at = 0;
      return {};
    }
    const Image* TakeImage(int, int) override { return nullptr; }
    void Seek(double ms) override {
      current->at = ms / 1000;
      isSeeking = true;
    }
    bool IsSeeking() const override { return isSeeking; }
    double Position() const override { return current->at * 1000; }
    double Duration() const override { return isLoaded ? current->seconds * 1000 : 0; }

   private:
    bool isLoaded = false, isSeeking = false;
  };
  static inline ScriptedFilms* current = nullptr;
  decltype(MediaPlayer::Open) const real = MediaPlayer::Open;
};

}  // namespace app
