/*
 * Runs a SoundMgr on the canvas of a test world and checks which clips sound after its calls.
 * Before each test, the same two seconds of silence are registered under each name in clips; the
 * Player then moves the world on, frame by frame or by seconds. playing() turns the state into one
 * string that the tests compare. The registered clips and the static isPk do not belong to the
 * world, so TearDown takes them back.
 */
#include "app/core/SoundMgr.h"

#include <gtest/gtest.h>

#include "engine/files.h"
#include "engine/player.h"

namespace app {

class Sounds : public testing::Test {
 protected:
  World world;
  Player player{world};
  Ref<SoundMgr> sound;
  std::vector<std::string> clips{"BGMMain",   "BGMGame1",  "BGMGame2",  "BGMPKScene",
                                 "BGMReview", "EffectHit", "AskColour", "SoundAwardCoin"};

  void SetUp() override {
    // Being static, the encoded file is made once and shared by all the tests. 32000 bytes are
    // 16000 samples of 16 bits, which last two seconds at 8000 a second.
    static const auto silence = [] {  // of two seconds
      const std::string path = Files::temporaryPath("silence");
      const std::string make = "head -c 32000 /dev/zero | oggenc -Q -r -B 16 -C 1 -R 8000 -o " + path + " -";
      EXPECT_EQ(std::system(make.c_str()), 0);
      std::string file;
      Files::read(path, file);
      Files::remove(path);
      return std::make_shared<const std::string>(file);
    }();
    for (const std::string& clip : clips) Sound::add(clip, silence);
    sound = world.canvas().add<SoundMgr>();
    player.frame();
  }
  void TearDown() override {
    SoundMgr::isPk = nullptr;
    for (const std::string& clip : clips) Sound::remove(clip);
  }
  // Names come in the order of clips, not in the order in which they were started, so a test can
  // compare with a fixed text.
  std::string playing() {
    std::string names;
    for (const std::string& clip : clips)
      if (sound->isPlaying(clip)) names += (names.empty() ? "" : " ") + clip;
    return names;
  }
};

TEST_F(Sounds, OneMusicAtATime) {
  sound->PlayBGM("bgmreview");
  sound->PauseAllBGMClip();
  EXPECT_EQ(sound->CurPauseBgm, "BGMReview");
  sound->PlayBGM("BGMMain");
  EXPECT_EQ(playing(), "BGMMain");
  for (int i = 0; i < 10; ++i) {
    sound->PlayGameBGM();
    // Only the two game clips have names of eight letters, so a size of 8 means that exactly one
    // of them plays; both together would give 17.
    EXPECT_EQ(playing().size(), 8u) << playing();  // BGMGame1 or BGMGame2
  }
  sound->PauseAllBGMClip();
  EXPECT_EQ(playing(), "");
  sound->PlayPauseBGM();
  EXPECT_EQ(playing().size(), 8u) << playing();
  SoundMgr::isPk = [] { return true; };
  sound->PlayBGM("BGMMain");
  EXPECT_EQ(playing(), "BGMPKScene");
  SoundMgr::isPk = nullptr;
  // A name without a clip still ends the music that was playing.
  sound->PlayBGM("BGMNull");
  EXPECT_EQ(playing(), "");
}
TEST_F(Sounds, AGamesOwnMusicGoesOnAfterAPause) {
  // The alias is not in clips, so playing() would not show it and TearDown would not remove it;
  // the test does both by hand.
  const Sound::File alias = Sound::alias("T604L2Bgm", "BGMGame1");
  sound->PlayClip("T604L2Bgm", true);
  sound->PauseAllBGMClip();
  sound->StopAllClip();
  player.run(1);
  EXPECT_FALSE(sound->isPlaying("T604L2Bgm"));
  sound->PlayPauseBGM();
  EXPECT_TRUE(sound->isPlaying("T604L2Bgm"));
  Sound::remove("T604L2Bgm", alias);
}
TEST_F(Sounds, StoppingKeepsMusicAndAwards) {
  for (const char* clip : {"BGMMain", "EffectHit", "AskColour", "SoundAwardCoin"}) sound->PlayClip(clip);
  sound->StopAllClip();
  EXPECT_EQ(playing(), "BGMMain EffectHit SoundAwardCoin");
  sound->StopAllClip({"AskColour"});
  EXPECT_EQ(playing(), "BGMMain SoundAwardCoin");
}
TEST_F(Sounds, AWonGameIsNotPraisedLikeASingleAnswer) {
  // Adding the names to clips lets playing() see them and TearDown remove them.
  for (int praise = 1; praise <= 10; ++praise)
    Sound::add(clips.emplace_back("SoundCurrect" + std::to_string(praise)), Sound::file("BGMMain"));
  // Many rounds, because the choice may vary: if ten clips were equally likely, two of them would
  // stay out sixty times with a chance of 0.8^60, about 1.5 in a million.
  for (int time = 0; time < 60; ++time) {
    sound->PlaySoundGamePass();
    EXPECT_TRUE(playing().starts_with("SoundCurrect"));
    EXPECT_FALSE(sound->isPlaying("SoundCurrect5") || sound->isPlaying("SoundCurrect6"));
    sound->StopAllClip();
  }
}

TEST_F(Sounds, AQuestionIsRepeatedUntilItIsAnswered) {
  sound->PlayGameAskSound("AskColour");
  std::vector<int> starts;
  for (int tenth = 0; tenth < 250; ++tenth) {
    const bool before = sound->isPlaying("AskColour");
    player.run(0.1);
    // A start is a change from silent to playing within one step; tenth / 10 keeps whole seconds,
    // so steps 110 to 119 all count as 11.
    if (!before && sound->isPlaying("AskColour")) starts.push_back(tenth / 10);
  }
  EXPECT_EQ(starts, (std::vector{0, 11, 22}));
  sound->PlaySoundCorrect();
  player.run(30);
  EXPECT_EQ(playing(), "");
  EXPECT_LE(missing().size(), 1u);  // praise without a clip is silent, and noted once
}

}  // namespace app
