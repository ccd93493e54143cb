/*
 * Checks the sound rules on the app's clock and then what truly comes out. Clips are made on the
 * spot as sine tones of half loudness, handed to Sound, and time is moved on by Player, so most
 * tests need no device. Two tests listen to the result instead: one reads what SDL's disk driver
 * wrote, the other the recording of eight tracks. Sound is all static and outlives a test, so
 * whatever a test adds or sets there has to be taken back before the next one.
 */
#include "engine/sound.h"

#include <gtest/gtest.h>

#include <cmath>
#include <cstdlib>
#include <cstring>
#include <filesystem>
#include <thread>

#include "engine/clock.h"
#include "engine/files.h"
#include "engine/measure.h"
#include "engine/player.h"

namespace eng {

class SoundTest : public testing::Test {
 protected:
  // The player drives this world, so the world is declared first: it is built before the player
  // and destroyed after it.
  World world;
  Player player{world};
  std::string folder = std::filesystem::temp_directory_path() / "sound_test.XXXXXX";

  // What TearDown takes away again. The file is kept beside the name, so that only this very clip
  // goes and not another of the same name.
  std::vector<std::pair<const char*, Sound::File>> added;

  // mkdtemp() writes the real letters over the six X in place, so from here on the string holds
  // the folder's true name.
  void SetUp() override { ASSERT_TRUE(mkdtemp(folder.data())); }
  void TearDown() override {
    for (const auto& [name, file] : added) Sound::remove(name, file);
    Files::remove(folder);
  }

  Sound::File add(const char* name, Sound::File file) {
    Sound::add(name, file);
    return added.emplace_back(name, file).second;
  }
  // A steady tone of half the full loudness.
  Sound::File tone(double seconds) {
    // Raw 16-bit samples, one track at 8000 a second, which is what oggenc is told further down.
    // 0.5 seconds give 4000 samples, and 16384 is half of the 32768 that counts as full.
    std::string samples;
    for (int i = 0; i < int(seconds * 8000); ++i) {
      const auto sample = int16_t(16384 * std::sin(i * 0.3));
      samples.append(reinterpret_cast<const char*>(&sample), 2);
    }
    const std::string raw = folder + "/tone.raw", ogg = folder + "/tone.ogg";
    Files::write(raw, samples);
    const std::string command = "oggenc -Q -r -B 16 -C 1 -R 8000 -o " + ogg + " " + raw;
    EXPECT_EQ(std::system(command.c_str()), 0);
    std::string file;
    EXPECT_TRUE(Files::read(ogg, file));
    return std::make_shared<const std::string>(file);
  }
};

// Two values for each moment, left and right, hence i / 2: values 0 and 1 share one point of the
// wave. Half a second is 22050 * 2 = 44100 values, 88200 bytes after the mark at the front.
static Sound::File plainTone(double seconds) {  // the same, as it comes from the web
  std::string samples(Sound::plain);
  for (int i = 0; i < int(seconds * Sound::plainRate) * 2; ++i) {
    const auto sample = int16_t(16384 * std::sin(i / 2 * 0.05));
    samples.append(reinterpret_cast<const char*>(&sample), 2);
  }
  return std::make_shared<const std::string>(samples);
}

TEST_F(SoundTest, AnAliasThatTwoBundlesHoldOutlastsTheFirst) {  // as when a game is played again
  add("tune", tone(0.1));
  const Sound::File first = Sound::alias("ownTune", "tune"), second = Sound::alias("ownTune", "tune");
  Sound::remove("ownTune", first);
  EXPECT_TRUE(Sound::has("ownTune"));
  Sound::remove("ownTune", second);
  EXPECT_FALSE(Sound::has("ownTune"));
}

TEST_F(SoundTest, PlaysOnTheAppsClock) {
  add("Ding", tone(0.5));
  EXPECT_TRUE(Sound::has("dING"));
  EXPECT_NEAR(Sound::length("ding"), 0.5, 0.001);
  Time::scale = 0;  // a paused game does not silence it
  int ended = 0;
  EXPECT_TRUE(Sound::play("ding"));
  Sound::then("DING", [&] { ++ended; });
  player.run(0.4);
  EXPECT_TRUE(Sound::playing("Ding"));
  // The first Ding would end at 0.5. Begun again at 0.4, it lasts until 0.9 and so still plays at
  // 0.8. The first handler adds 1, the second 10, so exactly 10 at the end tells that only the
  // second was called.
  Sound::play("Ding");  // anew: what waited for the first one is not told
  player.run(0.4);
  EXPECT_TRUE(Sound::playing("Ding"));
  Sound::then("ding", [&] { ended += 10; });
  Sound::pause("ding", true);
  player.run(2);
  EXPECT_FALSE(Sound::playing("ding"));
  EXPECT_EQ(ended, 0);
  Sound::pause("ding", false);
  // It was paused 0.4 into its 0.5 seconds. The 2 seconds of pause do not count, so 0.15 more are
  // enough to end it.
  player.run(0.15);
  EXPECT_EQ(ended, 10);
  EXPECT_FALSE(Sound::playing("ding"));
}

TEST_F(SoundTest, LoopsOverlapsAndStops) {
  const Sound::File ding = add("Ding", tone(0.5));
  add("Song", tone(1));
  int ended = 0;
  Sound::play("Song", Sound::Music, true);
  Sound::then("Song", [&] { ++ended; });
  Sound::play("Ding");
  player.run(0.3);
  // The first Ding runs from 0 to 0.5, this one from 0.3 to 0.8. At 0.7 only the second is left,
  // and the name is listed once.
  Sound::playOver("Ding");
  player.run(0.4);  // the first has ended, the second goes on
  EXPECT_EQ(Sound::playing(), (std::vector<std::string>{"song", "ding"}));
  player.run(5);
  EXPECT_EQ(Sound::playing(), std::vector<std::string>{"song"});
  Sound::play("Ding", Sound::Voice);
  Sound::stopAll(Sound::Music);
  EXPECT_EQ(Sound::playing(), std::vector<std::string>{"ding"});
  Sound::remove("Ding", ding);
  EXPECT_TRUE(Sound::playing().empty());
  player.run(5);
  EXPECT_EQ(ended, 0);
}

TEST_F(SoundTest, MissingAndDamagedClipsAreNotedOnceAndHoldNobodyUp) {
  add("Ding", std::make_shared<const std::string>("OggS, but nothing more"));
  int ended = 0;
  // The third name is the first in other letters: each then() is answered, which makes three, but
  // the list of what is missing names it once.
  for (const char* name : {"Nobody", "Ding", "nobody"}) {
    EXPECT_FALSE(Sound::play(name));
    Sound::then(name, [&] { ++ended; });
  }
  EXPECT_EQ(ended, 0);
  player.frame();
  EXPECT_EQ(ended, 3);
  EXPECT_EQ(missing(), (std::vector<std::string>{"sound: nobody", "sound: ding (damaged)"}));
}

// The lengths 1, 2 and 3 tell which clip is the one in use. A folder's file gives way to an added
// clip even when the folder is loaded later, and comes forward once that clip is removed.
TEST_F(SoundTest, OfTwoClipsOfOneNameTheNewerPlays) {
  const Sound::File old = add("Song", tone(1));
  const Sound::File next = add("Song", tone(2));  // of the next game, opened before the old one has gone
  Sound::remove("Song", old);
  EXPECT_NEAR(Sound::length("Song"), 2, 0.01);
  Files::write(folder + "/Song.ogg", *tone(3));
  Sound::loadFolder(folder);
  EXPECT_NEAR(Sound::length("Song"), 2, 0.01);
  Sound::remove("song", next);
  EXPECT_NEAR(Sound::length("Song"), 3, 0.01);
}

// The device writes to a file what a child would hear.
struct HeardTest : SoundTest, testing::WithParamInterface<bool> {};
INSTANTIATE_TEST_SUITE_P(OggAndPlain, HeardTest, testing::Bool());

TEST_P(HeardTest, AtItsVolumeAndLength) {
  constexpr int rate = 32000;
  const std::string heard = folder + "/heard";
  setenv("SDL_AUDIODRIVER", "disk", 1);
  setenv("SDL_DISKAUDIOFILE", heard.c_str(), 1);
  setenv("SDL_DISKAUDIODELAY", "1", 1);
  // Both forms of the clip, Ogg and plain samples, must come out with the same loudness and
  // length.
  add("Ding", GetParam() ? plainTone(0.5) : tone(0.5));
  add("Song", tone(1));
  Sound::groupVolume(Sound::Effect, 0.6f);
  Sound::play("Ding", Sound::Effect, false, 0.8f);
  Sound::play("Song", Sound::Music);
  Sound::mute(Sound::Music, true);
  Sound::openDevice();  // later than the sounds began
  while (!Sound::isHeard()) std::this_thread::yield();
  player.frame();
  // A moment is two floats, 8 bytes, so rate * 8 is one second of output, enough for the half
  // second of Ding. The wait gives up after 20 seconds.
  const auto aSecondLater = Files::size(heard) + rate * 8;  // the device has been writing silence meanwhile
  for (const Stopwatch watch; Files::size(heard) < aSecondLater && watch.seconds() < 20;) std::this_thread::yield();
  Sound::closeDevice();
  Sound::mute(Sound::Music, false);
  Sound::groupVolume(Sound::Effect, 1);

  std::string file;
  ASSERT_TRUE(Files::read(heard, file));
  const auto* samples = reinterpret_cast<const float*>(file.data());
  float loudest = 0;
  int last = 0, first = -1;
  for (int i = 0; i < int(file.size() / sizeof(float)); ++i) {
    loudest = std::max(loudest, std::abs(samples[i]));
    if (std::abs(samples[i]) > 0.05f) {
      last = i;
      first = first < 0 ? i : first;
    }
  }
  // Had the muted Song been heard, the peak would be well above 0.24. The indexes count left and
  // right separately, hence the division by 2 before the one by the rate.
  EXPECT_NEAR(loudest, 0.5 * 0.6 * 0.8, 0.04);
  EXPECT_NEAR((last - first) / 2. / rate, 0.5, 0.05);
}

TEST_F(SoundTest, IsHeardAsSoonAsThereIsADevice) {
  const auto settle = [] {
    while (Sound::deviceHangs()) std::this_thread::yield();
    return Sound::isHeard();
  };
  // SDL has no driver of this name, so opening fails. The dummy driver below takes sound without
  // any hardware, so the second attempt can succeed on every machine.
  setenv("SDL_AUDIODRIVER", "no such driver", 1);
  Sound::openDevice();
  EXPECT_FALSE(settle());
  setenv("SDL_AUDIODRIVER", "dummy", 1);
  player.run(5);
  Sound::keepDevice();
  EXPECT_TRUE(settle());
  Sound::closeDevice();
}

// Music and effects step back while somebody speaks, and a loud moment is bent, not cut off.
TEST_F(SoundTest, LeavesRoomForTheVoice) {
  add("music", tone(4));
  add("effect", tone(4));
  add("voice", tone(1));
  const std::string file = folder + "/heard.wav";
  Sound::record(file);
  Sound::play("music", Sound::Music);
  Sound::play("effect", Sound::Effect);
  player.run(1.5);
  Sound::play("voice", Sound::Voice);
  player.run(2.4);
  Sound::closeDevice();

  std::string heard;
  ASSERT_TRUE(Files::read(file, heard));
  const auto loudest = [&](int track, double from, double to) {
    constexpr size_t header = 44, tracks = 8, perSecond = 32000;
    float most = 0;
    for (size_t at = size_t(from * perSecond); at < size_t(to * perSecond); ++at) {
      float value = 0;
      // Track 4 at 1.8 seconds begins at byte 44 + (57600 * 8 + 4) * 4 = 1843260.
      std::memcpy(&value, heard.data() + header + (at * tracks + size_t(track)) * sizeof value, sizeof value);
      most = std::max(most, std::abs(value));
    }
    return most;
  };
  // The voice speaks from 1.5 to 2.5. The windows lie before, within and after that, with some
  // distance to its ends, so that the change of loudness itself is not measured.
  EXPECT_NEAR(loudest(0, 1, 1.4), 0.5, 0.03);
  EXPECT_NEAR(loudest(0, 1.8, 2.4), 0.5 * 0.45, 0.03);
  EXPECT_NEAR(loudest(2, 1.8, 2.4), 0.5 * 0.55, 0.03);
  EXPECT_NEAR(loudest(4, 1.8, 2.4), 0.5, 0.03) << "the voice is as loud as it was";
  EXPECT_NEAR(loudest(0, 3.2, 3.6), 0.5, 0.03);
  // Even with music and effect lowered, 0.225 + 0.275 + 0.5 can add up to 1, so the output stays
  // below 0.89 only if its peaks are bent.
  EXPECT_LT(loudest(6, 0, 3.6), 0.89) << "full scale crackles";
}

}  // namespace eng
