/*
 * Drives the video pages as a child would, by taps, keys and slides, with scripted films in place
 * of real ones. A case opens its page through PanelMgr or starts the app with an entrance, then
 * checks which page is on, what it shows and where the film stands. The steps within a case build
 * on one another, so an ASSERT ends it where the rest would mean nothing.
 */
#include "app/content/EntranceManager.h"
#include "app/media/viewer_test.h"
#include "app/ui/ScriptedFilm_test.h"

namespace app {
namespace {

using enum UIPanelType;

class SingleVideo : public ViewerTest {
 protected:
  bool Plays() {
    return Comes([&] { return films.IsPlaying(); });
  }
  ScriptedFilms films;
};
class LiveClass : public SingleVideo {};
class ParentsClass : public SingleVideo {};

TEST_F(LiveClass, AGuestGetsItsFreePartAndNoMore) {
  PanelMgr::OpenContentVideo("CP_live_1", true, "source");
  ASSERT_TRUE(Plays());
  // The slider goes to the end of a film of 60 seconds, but the free part is over at 12: the order
  // page opens and the film stands at 12.
  Slide("sliderProgress", 1);
  ASSERT_TRUE(IsOn(Order));
  Press({Key::Escape});
  ASSERT_TRUE(Sees("00:12/01:00") && Taps({"btnPlay"}) && IsOn(Order));
  EXPECT_NEAR(films.at, 12, 0.1);

  ASSERT_TRUE(robot.line("member month"));
  Press({Key::Escape});
  // The wait is as long as the whole film, so it runs out wherever it was resumed; btnPlay must
  // then start it from the beginning.
  ASSERT_TRUE(Plays() && Sees("btnPlay", 60) && Taps({"btnPlay"}));
  EXPECT_TRUE(films.IsPlaying() && films.at < 1) << "once more";
}

TEST_F(LiveClass, APaidItemOfAColumnOpensTheOrderPageAtOnce) {
  PanelMgr::OpenSingleVideo(false, "CP_live_1", 0, "source");
  // The empty list shows that no film was even opened before the order page came.
  EXPECT_TRUE(IsOn(Order) && films.opened.empty());
}

TEST_F(LiveClass, ItsControlsGoAwayComeBackAndCanBeLocked) {
  Buy("CP_live_1", "content", "live");
  PanelMgr::OpenContentVideo("CP_live_1", true, "source");
  ASSERT_TRUE(Plays() && Sees("一起找规律"));
  child().run(15);
  EXPECT_FALSE(child().see("btnPause") || child().see("btn_back"));
  Press({Key::Enter});
  EXPECT_TRUE(films.IsPlaying() && child().see("btn_back")) << "the first key only brings them back";
  Press({Key::Enter});
  EXPECT_FALSE(films.IsPlaying());

  ASSERT_TRUE(Taps({"btnPlay", "btnLock"}));
  child().run(6);
  // With the lock on, a tap on the film brings closeImg but none of the locked controls, and
  // Escape still leaves.
  ASSERT_TRUE(Taps({"btnVideo"}) && Sees("closeImg"));
  EXPECT_FALSE(child().see("btnPause") || child().see("btn_back"));
  Press({Key::Escape});
  EXPECT_TRUE(IsGone(LivePlay));
}

TEST_F(LiveClass, AnEntranceWithoutPlaysLeftEndsWithTheOrderPage) {
  const std::string entrance = "Video@Live@CP_live_1@1@1@source@exit2qembo";
  Restart(entrance);
  ASSERT_TRUE(Plays() && Sees("btnPlay", 70));
  EXPECT_EQ(films.at, 60);

  // The first run has used up the play of this entrance, so the same one now leads to the order
  // page, and the film stays at 0.
  Restart(entrance);
  ASSERT_TRUE(Comes([] { return bool(UIManager::Instance()->GetPanel(Order)); }) && IsOn(Order));
  Press({Key::Escape});
  EXPECT_TRUE(IsGone(LivePlay) && !QB::Entrance->IsEntrance());
  EXPECT_EQ(films.at, 0);
}

TEST_F(ParentsClass, LeadsFromTheWindowToTheWholeScreenAndBack) {
  PanelMgr::Open(Webview);  // a web page asks for it, and gives way
  ASSERT_TRUE(IsOn(Webview));
  PanelMgr::OpenPanel("ParentClass");
  ASSERT_TRUE(IsGone(Webview));
  ASSERT_TRUE(Plays());
  ASSERT_TRUE(Taps({"consultBtn"}) && Sees("未安装微信，无法咨询"));
  child().run(0.4);
  Press({Key::Enter});
  ASSERT_TRUE(Plays());
  ASSERT_TRUE(Taps({"parentBtn"}) && IsOn(ParentClassFull) && Plays());
  EXPECT_TRUE(films.opened.back().ends_with("FilmCompany.mp4"));

  // Paused first, so that playing adds nothing to the sum: two steps forward and one back leave a
  // single step, 15 seconds.
  ASSERT_TRUE(Taps({"pause"}));
  const double paused = films.at;
  ASSERT_TRUE(Taps({"advance", "advance", "retreat"}));
  EXPECT_NEAR(films.at, paused + 15, 0.01);
  ASSERT_TRUE(Taps({"multiple", "speed75"}) && Sees("multiple/rate"));
  EXPECT_TRUE(child().see("0.75x") && !child().see("speed75"));
  EXPECT_EQ(films.controls.rate, 0.75f);

  ASSERT_TRUE(Taps({"orderBtn"}) && IsOn(Order));
  Press({Key::Escape});
  ASSERT_TRUE(Plays());
  Press({Key::Escape});
  ASSERT_TRUE(IsOn(ParentClass) && Plays());
  Press({Key::Escape});
  EXPECT_TRUE(IsOn(OrderDsc)) << "the order page that it came from is forgotten";
  EXPECT_EQ(films.open, 0);
  EXPECT_EQ(Sent("isg/log/button").size(), 3u);
}

TEST_F(ParentsClass, WaitsEightSecondsForItsVideoAndReturnsToTheOrderPage) {
  // With no film to come, Escape must do nothing at first, and lead back once 8 seconds have
  // passed.
  films.opens = false;
  PanelMgr::OpenPanel("ParentClass");
  ASSERT_TRUE(IsOn(ParentClass));
  Press({Key::Escape});
  EXPECT_TRUE(UIManager::Instance()->GetPanel(ParentClass));
  child().run(8);
  Press({Key::Escape});
  EXPECT_TRUE(IsOn(Order));
}

}  // namespace
}  // namespace app
