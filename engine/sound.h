// Sounds by clip name, case ignored. One source for each name: playing it again restarts it. How long a clip
// lasts and whether it plays is told by the app's clock, so tests and machines without sound behave alike.
#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/handler.h"

namespace eng {

struct Sound {
  enum Group : uint8_t { Music, Effect, Voice, Groups };

  // Bundles do this. Of two clips of one name the later is played, until it is removed.
  using File = std::shared_ptr<const std::string>;
  static void add(std::string_view clip, File oggFile);
  static File alias(std::string_view clip, std::string_view original);  // adds a known clip under a second name
  static std::string original(std::string_view clip);                   // its first name, in small letters
  static void remove(std::string_view clip, const File& oggFile = {});  // or all of that name; stops it, too
  static void loadFolder(const std::string& folder);  // its *.ogg: the names at once, a file when it is played
  // A sound that came from the web. MPEG audio becomes plain samples: this text, then 16 bits for each side in turn.
  // Null when it is neither that nor an Ogg file. A worker may do this.
  static File decoded(std::string file);
  static constexpr std::string_view plain = "PCM1";
  static constexpr int plainRate = 44100;
  static bool has(std::string_view clip);
  static File file(std::string_view clip);      // null when nobody has it
  static double length(std::string_view clip);  // seconds; 0 when unknown

  // False: nobody has the clip. It is noted once as missing and counts as finished.
  static bool play(std::string_view clip, Group group = Effect, bool loop = false, float volume = 1);
  static void playOver(std::string_view clip, float volume = 1);  // beside what plays under that name already
  static void stop(std::string_view clip);
  static void stopAll(Group group);
  static void stopAll();
  static bool playing(std::string_view clip);  // not while it is paused
  static std::vector<std::string> playing();   // names, in small letters
  static void pause(std::string_view clip, bool paused);
  static void volume(std::string_view clip, float volume);
  static void groupVolume(Group group, float volume);  // 0 to 1
  static void mute(Group group, bool muted);
  // When it has played to its end, or in the next frame if it does not play at all; never once it was stopped.
  static void then(std::string_view clip, Handler<> done);

  static void openDevice();  // Screen does this with its window; until then all runs the same, unheard
  static void closeDevice();
  static void deviceLost(unsigned device);  // SDL's number of it
  static void keepDevice();                 // each frame: what sounds goes on as soon as there is a device again
  static bool isHeard();
  static bool deviceHangs();  // the program must end without it, for it still uses what the end takes away
  // From now on a file gets what would be heard, by the app's clock: a WAV of eight tracks, two for each group as they
  // go in and two for what comes out. closeDevice() ends it. tools/loudness.py measures it.
  static void record(const std::string& file);
  static void advance();  // World does this, every frame
};

}  // namespace eng
