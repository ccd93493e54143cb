// The real player and the films that ship. These tests wait for what happens, however long the machine needs for it.
#include <sys/mman.h>
#include <unistd.h>
#include <zlib.h>

#include "app/baselib/site_test.h"
#include "app/media/MpvLibrary.h"
#include "app/media/viewer_test.h"
#include "app/ui/IVideoCtrl.h"
#include "engine/pictures.h"

namespace app {
namespace {

const std::string shippedFilm = Files::shipped("build/content") + "/film/FilmCounting.mp4";

// Each callback adds its word to one string, so a single comparison checks which events came, how
// often and in which order.
class RealPlayer : public ViewerTest {
 protected:
  // The control is made once and serves every address of a test, so the events and the fault of
  // the round before are cleared first. All handlers stand before SetAuth hands over the address.
  void Open(const std::string& address) {
    if (!video) {
      Node& screen = robot.world().canvas().add("screen");
      screen.size = {320, 180};
      video = IVideoCtrl::On(screen);
    }
    events.clear();
    fault.reset();
    video->Init();
    video->OnMetaDataReady = [this] { events += "length "; };
    video->OnFirstFrameReady = [this] { events += "picture "; };
    video->OnStarted = [this] { events += "start "; };
    video->OnFinishedPlaying = [this] { events += "end"; };
    video->OnFailed = [this](VideoFault why) { fault = why; };
    video->SetAuth(address, false);
  }
  // The whole string must match, spaces included. A fault also ends the wait, so a film that
  // cannot play fails here at once.
  bool Hears(const std::string& expected) {
    return Comes([&] { return events == expected || fault; }) && !fault;
  }
  // Sixteen alpha values from a grid of 4 by 4. A picture that covers the screen gives 255 in
  // each.
  std::string Shown() { return Pictures::alphas(video->node().get<Picture>().image, 4, 4); }

  Ref<IVideoCtrl> video;
  std::string events;
  std::optional<VideoFault> fault;
};

TEST_F(RealPlayer, PlaysAndSeeksAFileAndAStream) {
  // A path on the disk, a file over HTTP and an HLS playlist must all behave alike.
  for (const std::string& address :
       {shippedFilm, server.url() + "film/FilmShapes.mp4", server.url() + "film/LivePatterns/index.m3u8"}) {
    SCOPED_TRACE(address);
    Open(address);
    ASSERT_TRUE(Hears("length picture ")) << events;
    const float length = video->GetVideoDuration();
    ASSERT_GT(length, 15000);
    // A quarter can be compared exactly, since dividing a float by four loses no digits.
    EXPECT_EQ(video->GetTimeToProgress(length / 4), 0.25f);
    EXPECT_TRUE(Comes([&] { return Shown() == std::string(16, char(255)); }));

    // Forwards, backwards, then close to the end, which also keeps the playing below short: of
    // 20000 ms, 600 are left.
    for (const float place : {0.6f, 0.2f, 0.97f}) {
      video->SeekSlider(place);
      // The seek must count as running as soon as it is asked for, or the wait on the next line
      // would be over before it began.
      EXPECT_TRUE(video->IsSeeking());
      ASSERT_TRUE(Comes([&] { return !video->IsSeeking(); }));
      EXPECT_NEAR(video->GetPlayTime(), length * place, 200);
    }
    video->PlayVideo();
    // A second start, or another picture event after a seek, would spoil the match.
    ASSERT_TRUE(Hears("length picture start end")) << events;
    EXPECT_EQ(video->GetPlayTime(), video->GetVideoDuration());
  }
}

TEST_F(RealPlayer, TellsWhatItCannotPlay) {
  std::string whole, sound;
  ASSERT_TRUE(Files::read(shippedFilm, whole) && Files::read("build/content/builtin/sound/BGMMain.ogg", sound));
  Site site;
  site.Serve("/page.mp4", {"<html>sign in first</html>"});
  site.Serve("/sound.mp4", {sound});
  // The entry is a film that plays when it is opened directly, so the fault must come from the
  // list itself.
  site.Serve("/list.mp4", {"#EXTM3U\n" + shippedFilm + "\n"});
  // The first sixth of a good film, which must be told apart from a file that cannot be played at
  // all.
  site.Serve("/cut.mp4", {whole.substr(0, whole.size() / 6)});
  const std::pair<std::string, VideoFault> cases[] = {
      {server.url() + "film/none.mp4", VideoFault::Unplayable}, {site.url + "/page.mp4", VideoFault::Unplayable},
      {site.url + "/sound.mp4", VideoFault::Unplayable},        {site.url + "/list.mp4", VideoFault::Unplayable},
      {"av://lavfi:testsrc", VideoFault::Unplayable},           {site.url + "/cut.mp4", VideoFault::BrokeOff}};
  for (const auto& [address, expected] : cases) {
    Open(address);
    // Four times the speed shortens the wait for the cut film.
    video->SetPlaybackRate(4);
    video->PlayVideo();
    // Reaching the end stops the wait, too. The fault is then still empty and the next line
    // reports the mismatch.
    ASSERT_TRUE(Comes([&] { return fault || events.ends_with("end"); })) << address;
    EXPECT_EQ(fault, expected) << address;
  }
}

// Changes one byte in a loaded library and expects Rest to leave that byte alone.
TEST(MpvLibrary, LeavesCodeThatIsNoLongerAsInItsFile) {  // graphics drivers rewrite their own
  char* text = const_cast<char*>(zlibVersion());
  const auto page = uintptr_t(sysconf(_SC_PAGESIZE));
  // mprotect wants the start of a page, so the address is rounded down: with pages of 4096 bytes,
  // 0x7f1234 becomes 0x7f1000.
  ASSERT_EQ(mprotect(reinterpret_cast<void*>(uintptr_t(text) & ~(page - 1)), page, PROT_READ | PROT_WRITE), 0);
  const char before = std::exchange(*text, 'x');
  MpvLibrary::Rest();
  // Puts the old byte back and, in the same step, checks that the changed one was still there.
  EXPECT_EQ(std::exchange(*text, before), 'x');
}

TEST_F(RealPlayer, FromTheMapToAnEpisodeAndBack) {
  robot.start();
  ASSERT_TRUE(Sees("closeOrOpenMenuBtn", 120));
  child().run(3);
  ASSERT_TRUE(Taps({"closeOrOpenMenuBtn", "extraLesson", "水果朋友的一天", "MidPanel/btnPlay"}));
  ASSERT_TRUE(IsOn(UIPanelType::VideoPlayer));
  // From here on the helpers look at the panel's own control and not at one made by Open.
  video = IVideoCtrl::On(*child().see("videoPlayer"));
  ASSERT_TRUE(Comes([&] { return video->GetPlayTime() > 1000 && !Shown().empty(); }));
  // Leaves one page at a time and stops as soon as the map is in front. Five presses are the
  // limit, so a page that will not close fails the test below.
  for (int presses = 0; presses < 5 && !UIManager::Instance()->GetPanel(UIPanelType::MapPrimary)->inThisPanel;
       ++presses)
    Press({Key::Escape});
  EXPECT_TRUE(IsOn(UIPanelType::MapPrimary));
  EXPECT_TRUE(Sound::playing("BGMMain"));
}

}  // namespace
}  // namespace app
