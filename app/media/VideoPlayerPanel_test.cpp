/*
 * Plays through the video page as a viewer would, by touch and by remote, with scripted films in
 * place of real ones. The films tell which addresses were opened, where the play stands and
 * whether it runs; the tests compare this with what the page shows, what the server was sent and
 * what the preferences keep. Waiting is done by letting the app's time run on until a condition
 * holds.
 */
#include "app/media/VideoPlayerPanel.h"

#include "app/account/EyeShieldManager.h"
#include "app/content/EntranceManager.h"
#include "app/media/viewer_test.h"
#include "app/ui/ScriptedFilm_test.h"

namespace app {
namespace {

using enum UIPanelType;

// Opens the series and leaves it again for the tests below, and holds the scripted films they
// steer.
class SeriesPlayer : public ViewerTest {
 protected:
  using ViewerTest::ViewerTest;
  bool Plays(const std::string& film) {
    // Looks at the film opened last, so an earlier one that still plays does not count.
    return Comes([&] { return films.IsPlaying() && films.opened.back().ends_with(film + ".mp4"); });
  }
  bool IsFull() { return child().see("blackBG")->size.x == 1280; }
  void Watch() {
    OpenSeries();
    ASSERT_TRUE(Plays("FilmCounting"));
  }
  void Leave() {
    // Two presses, because the video may have grown by itself: then the first only brings it back
    // into the frame.
    for (int presses = 0; presses < 2 && UIManager::Instance()->GetPanel(VideoPlayer); ++presses) Press({Key::Escape});
    ASSERT_TRUE(IsGone(VideoPlayer));
  }
  ScriptedFilms films;
};

TEST(VideoTimes, AreMinutesAndSeconds) {
  // Parts of a second are dropped, and minutes run on past the hour: 6000 seconds are 100:00.
  EXPECT_EQ(VideoViewPanel::ParseToStrTime(65999), "01:05");
  EXPECT_EQ(VideoViewPanel::ParseToStrTime(6000000), "100:00");
}

TEST_F(SeriesPlayer, PausesSeeksAndGoesOnToTheNextEpisodeByTouch) {
  ASSERT_TRUE(robot.line("member year"));
  Watch();
  ASSERT_TRUE(Sees("《水果朋友的一天》 第01集") && Sees("/ 01:00") && Taps({"btnPause"}));
  const double paused = films.at;
  // Longer than the five seconds after which a playing video would fill the screen.
  child().run(8);
  EXPECT_EQ(films.at, paused);
  EXPECT_FALSE(IsFull()) << "only a video that plays grows by itself";

  Slide("sliderProgress", 0.5f);
  EXPECT_TRUE(films.IsPlaying());
  // The film lasts 60 seconds, so the middle of the slider is expected near 29.4.
  EXPECT_NEAR(films.at, 0.49 * 60, 0.2);
  ASSERT_TRUE(Comes([&] { return IsFull(); }));
  ASSERT_TRUE(Sees("btnPlay", 60) && Taps({"btnPlay"})) << "at its end it is back in the frame";
  EXPECT_TRUE(Plays("FilmShapes"));
  ASSERT_TRUE(Taps({"第03集 晚安好习惯"}));
  EXPECT_TRUE(Plays("FilmBedtime"));
  // Three episodes were opened, but each must have closed the one before it.
  EXPECT_EQ(films.open, 1);
}

TEST_F(SeriesPlayer, EverythingIsDoneWithTheRemote) {
  Watch();
  Press({Key::Enter});
  EXPECT_FALSE(films.IsPlaying());
  // Down leads to the progress slider. Each step to the right takes hold and lets go, and letting
  // go starts the paused film again.
  Press({Key::Down, Key::Right, Key::Right});
  EXPECT_TRUE(films.IsPlaying());
  EXPECT_GT(films.at, 10);

  Press({Key::Up, Key::Right, Key::Down, Key::Down, Key::Left});
  EXPECT_NEAR(films.controls.volume, 0.9, 0.001);
  // Enter on the speaker mutes.
  Press({Key::Up, Key::Enter});
  EXPECT_EQ(films.controls.volume, 0);
  Press({Key::Up, Key::Left, Key::Down, Key::Down, Key::Left, Key::Left, Key::Right, Key::Enter});
  ASSERT_TRUE(Plays("FilmShapes"));
  Press({Key::Up, Key::Up, Key::Right, Key::Enter});
  ASSERT_TRUE(IsFull());

  child().run(0.6);     // until it sees where the ring has gone
  Press({Key::Enter});  // the lock
  // A closed lock shows for half a second, so by now it has vanished.
  child().run(1);
  // With the lock closed Escape only brings it back into view; Enter on it then opens it and
  // leaves the full screen.
  Press({Key::Escape});
  EXPECT_TRUE(IsFull() && child().see("closeImg"));
  Press({Key::Enter});
  EXPECT_FALSE(IsFull());
  Press({Key::Escape});
  EXPECT_TRUE(IsGone(VideoPlayer));
  EXPECT_EQ(films.open, 0);
}

TEST_F(SeriesPlayer, ALockedScreenIgnoresTaps) {
  Watch();
  ASSERT_TRUE(Taps({"btnVideo", "btnLock"}));
  child().run(1);
  EXPECT_FALSE(child().see("btnLock"));
  // The lock is out of sight, so these taps land on the video, and may do no more than show it.
  ASSERT_TRUE(Taps({"btnVideo", "btnVideo"}));
  EXPECT_TRUE(IsFull());
  ASSERT_TRUE(Taps({"btnLock"}) && Sees("btnPause"));
  EXPECT_FALSE(IsFull());
}

TEST_F(SeriesPlayer, TheSpeakerBringsBackTheVolume) {
  Watch();
  // Muted at 0.6 the volume returns to 60 percent. Dragged to 0 there is nothing to return to, and
  // it comes back at 10.
  for (const auto& [set, comesBack] : {std::pair{0.6f, 60}, {0.f, 10}}) {
    Slide("sliderAudio", set);
    if (set > 0) { ASSERT_TRUE(Taps({"btnAudio"})); }
    EXPECT_EQ(PlatformCallBack::GetPhoneVolume(), 0);
    ASSERT_TRUE(Taps({"btnMuteAudio"}));
    EXPECT_EQ(PlatformCallBack::GetPhoneVolume(), comesBack);
  }
  PlatformCallBack::SetPhoneVolume(1);  // the device's own keys
  EXPECT_EQ(child().see("sliderAudio")->get<Slider>().value, 1);
}

TEST_F(SeriesPlayer, TheFreePartEndsInTheOrderPageAndAYearOpensTheRest) {
  Watch();
  EXPECT_TRUE(Sees("shut")) << "the third wears a lock";
  // The locks on the strip come from the package itself, so only the opened episode has cost a
  // question.
  EXPECT_EQ(Sent("free-strategy/execute").size(), 1) << "only what is watched is asked for";
  ASSERT_TRUE(Taps({"第02集 形状在哪里"}) && Plays("FilmShapes") && Sees("可试看 00:12"));
  ASSERT_TRUE(IsOn(Order));
  EXPECT_NEAR(films.at, 12, 0.1);
  Press({Key::Escape});
  ASSERT_TRUE(IsOn(VideoPlayer));
  EXPECT_FALSE(IsFull() || films.IsPlaying());

  // 0.8 of 60 seconds is 48, well beyond the 12 that are free.
  Slide("sliderProgress", 0.8f);
  ASSERT_TRUE(IsOn(Order));
  Press({Key::Escape});
  ASSERT_TRUE(Taps({"第03集 晚安好习惯"}) && IsOn(Order)) << "nothing of it is free";
  Press({Key::Escape});
  // This membership does not cover the series, so play leads to the order page again.
  ASSERT_TRUE(robot.line("member month") && Taps({"btnPlay"}) && IsOn(Order));
  EXPECT_EQ(films.at, 0);

  ASSERT_TRUE(robot.line("member year"));
  Press({Key::Escape});
  // Nothing is tapped to start it: coming back as a member is enough.
  ASSERT_TRUE(Plays("FilmBedtime") && Taps({"btnPause"}));
  EXPECT_FALSE(films.IsPlaying() || child().see("freeTip") || child().see("shut"));
}

TEST_F(SeriesPlayer, GoesOnWhereItStoppedOnAnyDeviceAndAfterAKill) {
  Buy("CP_friends", "contentpkg", "cartoon");
  Watch();
  // Within five seconds of the end, so that the place is moved back to 55.
  ASSERT_TRUE(Taps({"第02集 形状在哪里"}) && Plays("FilmShapes") && Comes([&] { return films.at > 58; }));
  Leave();
  // The local note goes only after the server has confirmed. Reopening then shows that the
  // server's place is used.
  ASSERT_TRUE(Comes([&] { return !Preferences::has(ID::usrId + "videoUnsent_CP_friends"); }));
  OpenSeries();
  ASSERT_TRUE(Plays("FilmShapes"));
  EXPECT_NEAR(films.at, 55, 0.1) << "five seconds before the end";

  ASSERT_TRUE(Taps({"第03集 晚安好习惯"}) && Plays("FilmBedtime") && Comes([&] { return films.at > 20.5; }));
  ASSERT_TRUE(Comes([] { return Preferences::text(ID::usrId + "key_EnterVideoLog").ends_with("_3"); }));
  robot.start();
  lines.clear();
  Listen();
  ASSERT_TRUE(Comes([&] { return !Sent("update-last").empty(); }));
  const int64_t stopped = Sent("update-last").back()["vodDuration"].integer();
  // The panel was never left, so only the note in the preferences can tell the place. It holds
  // whole seconds, and 20.5 comes back as 20.
  Restart();
  OpenSeries();
  ASSERT_TRUE(Plays("FilmBedtime"));
  EXPECT_NEAR(films.at, 20, 0.1);
  EXPECT_EQ(stopped, 20) << "the trail closes the play that was left open";
}

TEST_F(SeriesPlayer, SaysWhyItCannotPlayAndTriesAgain) {
  Watch();
  ASSERT_TRUE(Comes([&] { return films.at > 30; }));
  films.stalls = true;
  ASSERT_TRUE(Sees("网络不太好，视频卡住了", 20));
  films.stalls = false;
  ASSERT_TRUE(Taps({"retryBtn"}) && Plays("FilmCounting"));
  // Trying again goes on from where it got stuck, not from the start.
  EXPECT_GT(films.at, 29);

  films.fault = MediaEvent::BrokeOff;
  ASSERT_TRUE(Sees("这个视频不完整，播不下去了"));
  Leave();
}

TEST_F(SeriesPlayer, TheWayBackWaitsTenSecondsForAVideoThatOpens) {
  films.opens = false;
  OpenSeries();
  Press({Key::Escape});
  EXPECT_TRUE(UIManager::Instance()->GetPanel(VideoPlayer));
  // While the film does not open, the first Escape was ignored; after ten seconds the way back is
  // free.
  child().run(10);
  Leave();
}

TEST_F(SeriesPlayer, RestsWithTheEyes) {
  Watch();
  UIManager::Instance()->PushPanel(PopWindow, false, {"休息"});
  ASSERT_TRUE(IsOn(PopWindow));
  QB::EyeShield->InvokeEnterEyeShieeldEvent();
  child().run(0.1);
  // Closing the window during the rest must not start the film; only the end of the rest does.
  UIManager::Instance()->PopPanel(true);
  child().run(1);
  EXPECT_FALSE(films.IsPlaying());
  QB::EyeShield->InvokeExitEyeShieeldEvent();
  EXPECT_TRUE(Plays("FilmCounting"));
}

TEST_F(SeriesPlayer, AnEntranceGrantsItsPlaysAndLeadsToTheMap) {
  const std::string entrance = "Video@Cartoon@CP_friends@3@1@source@exit2qembo";
  Restart(entrance);
  ASSERT_TRUE(Plays("FilmBedtime") && Sees("btnPlay", 70));
  ASSERT_TRUE(Taps({"btn_back"}) && IsGone(VideoPlayer));
  EXPECT_FALSE(QB::Entrance->IsEntrance());

  // The first run has used up the granted play, so the same entrance now ends at the order page.
  Restart(entrance);
  EXPECT_TRUE(Comes([] { return bool(UIManager::Instance()->GetPanel(Order)); }));
}

// A series with automatic play switched off, a first name of nine characters and a middle episode
// that is no longer there.
class ChangedSeries : public SeriesPlayer {
 protected:
  ChangedSeries()
      : SeriesPlayer({{"QB_Switch_Column", R"([{"text": "vedio_auto_play", "extra": {"auto_play": "0"}},
                                               {"text": "vedio_auto_next", "extra": {"auto_next": "1"}}])"},
                      {"films", R"({"series": {"CP_friends": ["a", "gone", "b"]}, "films": {
        "a": {"name": "一二三四五六七八九", "address": "http://example.org/a.mp4?key=secret", "picture": "none.webp", "free": 90},
        "b": {"name": "乙", "address": "film/b.mp4", "free": true}}})"}}) {}
};

TEST_F(ChangedSeries, WaitsForAPressPassesOverWhatIsOfflineAndRepeatsTheLast) {
  OpenSeries();
  ASSERT_TRUE(Sees("第01集 一二三四五六七八..."));
  child().run(2);
  EXPECT_TRUE(films.opened.empty());
  // One press is enough for two films: the first plays to its end, the missing one is passed over
  // and the third opens.
  ASSERT_TRUE(Taps({"btnPlay"}) && Comes([&] { return films.opened.size() == 2; }));
  // After the last episode the automatic next one is the same again, hence its address twice
  // below.
  ASSERT_TRUE(Comes([&] { return films.opened.size() == 3; }));
  const std::string last = server.url() + "film/b.mp4";
  EXPECT_EQ(films.opened, (std::vector<std::string>{"http://example.org/a.mp4?key=secret", last, last}));
  // The query of a film's address must not show up in the log.
  for (const std::string& line : lines) EXPECT_EQ(line.find("secret"), line.npos) << line;
}

TEST_F(SeriesPlayer, ASeriesThatIsNoLongerOfferedSaysSoAndCloses) {
  // A package without episodes gives the offline notice in place of a player.
  PanelMgr::OpenContentPkg("gone");
  EXPECT_TRUE(IsOn(QBPopOfflineVideo) && IsGone(VideoPlayer));
}

}  // namespace
}  // namespace app
