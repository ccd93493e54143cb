// Needs: activity
#include "app/course/visit_test.h"
#include "app/data/SettingManager.h"
#include "engine/sound.h"

namespace app {
namespace {

using enum UIPanelType;
// The tests that use toTask share one path: they reach the day's task, and the back key from there
// brings the first step of the tour, pkSpine.
struct NewChild : VisitTest {
  static constexpr const char* toTask =
      "start guided; see dayTaskBtn 20; wait 1; tap dayTaskBtn; see primary 3; wait 1; tap primary";
  // The argument goes into the JSON as a string, "1" or "0". The tests call this before they start
  // the app, so that it starts with these switches.
  void BeginOnFrontPage(const std::string& showsFreeLessons) {
    Serve({{"QB_Switch_Column", R"([{"text": "font_page", "extra": {"show": "1", "order": "1"}},
      {"text": "show_map_day_task_guide", "extra": {"bool": "0"}},
      {"text": "show_free_lesson", "extra": {"show": ")" +
                                    showsFreeLessons + "\"}}]"}});
  }
};

// A tap one second after a step appears must leave the step in place; after about three seconds a
// tap or the ok key leads on. A second guided start must not show the tour again.
TEST_F(NewChild, IsLedOverTheMapOnce) {
  ASSERT_TRUE(Play(toTask));
  ASSERT_TRUE(Reaches(DayTask));
  ASSERT_TRUE(Play("key back; see pkSpine 3; wait 1; tap MapIntroduceGuide; see pkSpine"));  // too early
  ASSERT_TRUE(Play("wait 3; tap MapIntroduceGuide; see taskSpine 1; wait 3.2; key ok; see homeSpine 1; gone pkSpine"));
  ASSERT_TRUE(Play("wait 3.2; tap 知道啦; gone MapPrimaryGuide 1"));
  EXPECT_EQ(Input::focus, player().see("DayTaskBtn"));
  ASSERT_TRUE(Play("start guided; see DayTaskBtn 20; see StartBtn 5; gone MapPrimaryGuide"));
}

// Pressing the button that a step points at moves the tour on to its next step and does not lead
// away from it.
TEST_F(NewChild, IsOnlyToldOfTheButtonsThatItPressesDuringTheTour) {
  ASSERT_TRUE(Play(toTask));
  ASSERT_TRUE(Reaches(DayTask));
  ASSERT_TRUE(Play("key back; see pkSpine 3; wait 3.2; tap pkSpine; see taskSpine 1; wait 3.2; tap taskSpine"));
  EXPECT_TRUE(Play("see homeSpine 1"));
}

// The question about leaving opens over the tour, whose own button appears behind it later. The
// focus must stay on the question until it is answered and then go to nextBtn.
TEST_F(NewChild, GoesOnWithTheTourAfterAPressOfTheBackKey) {
  ASSERT_TRUE(Play(toTask));
  ASSERT_TRUE(Reaches(DayTask));
  ASSERT_TRUE(Play("key back; see pkSpine 3; wait 1; key back; see 今天玩到这里吗？ 1; wait 3"));
  EXPECT_EQ(Input::focus, player().see("btn_cancel")) << "not the button that came in the dark behind it";
  ASSERT_TRUE(Play("key ok; see nextBtn 1; wait 0.2"));
  EXPECT_EQ(Input::focus, player().see("nextBtn"));
}

TEST_F(NewChild, ClosesAGuideWithTheBackKeyBeforeTheApp) {
  ASSERT_TRUE(Play("start guided; see dayTaskBtn 20; wait 1; key back; wait 1"));
  ASSERT_TRUE(Play("gone MapPrimaryGuide; gone 今天玩到这里吗？; key back; see 今天玩到这里吗？ 1"));
  // A second press of the back key right after the question has opened must not close it; one made
  // later does.
  ASSERT_TRUE(Play("key back; wait 0.5; see 今天玩到这里吗？; wait 1; key back; gone 今天玩到这里吗？ 1"));
}

// The app is started again in the middle of the tour, which must resume at pkSpine, the step that
// was open, and not count as done.
TEST_F(NewChild, WhoLeftDuringTheTourGoesOnWithItAtTheNextStart) {
  ASSERT_TRUE(Play("start guided; see dayTaskBtn 20; wait 1"));
  ASSERT_TRUE(Play(toTask));
  ASSERT_TRUE(Reaches(DayTask));
  ASSERT_TRUE(Play("key back; see pkSpine 3; start guided; see pkSpine 20; wait 3.2; tap nextBtn; see taskSpine 1"));
}

TEST_F(NewChild, IsNotDisturbedOnAnotherPageByAStepThatComesLate) {
  ASSERT_TRUE(Play(toTask));
  ASSERT_TRUE(Reaches(DayTask));
  const auto speaks = [&] { return player().until(5, [] { return Sound::playing("VoiceEnterPKGuide"); }); };
  // The slow service holds the step back until the child is already on HomePage, where its voice
  // must stay silent for the five seconds that speaks() listens.
  ASSERT_TRUE(Play("service slow; key back; wait 0.8; panel HomePage"));
  EXPECT_FALSE(speaks());
  ASSERT_TRUE(Play("service start; key back; see pkSpine 5"));
  EXPECT_TRUE(speaks());
}

TEST_F(NewChild, MayLookAroundFirst) {
  ASSERT_TRUE(Play("start; see DayTaskBtn 20; wait 2; gone MapPrimaryGuide; panel NewUserGuide"));
  ASSERT_TRUE(Play("wait 1; tap tourBtn; see nextBtn1 2; wait 1; tap nextBtn1; wait 1; key ok; see dayTaskBtn 1"));
  // The fallback is true, so false can only come from a stored value: the guide has been marked as
  // shown.
  EXPECT_FALSE(QB::Setting->GetBool(SettingKey::DayTaskGuide, true));
  // The hole in the dark layer must lie over the button it points at, to within 1.
  EXPECT_NEAR(Player::placeOf(*player().see("dayTaskBtn")).x, Player::placeOf(*player().see("hole")).x, 1);
  ASSERT_TRUE(Play("wait 1; tap dayTaskBtn; see primary 3"));
}

// The lesson comes first: the age group chosen on the way must be stored once the unit's title is
// reached. The next guided start then goes on with the way to the map, and back on the front page
// no guide is left.
TEST_F(NewChild, IsLedFromTheFrontPageToALessonAndToTheMap) {
  BeginOnFrontPage("1");
  ASSERT_TRUE(
      Play("start guided; see freeLessonItem 20; tap freeLessonItem/content; see middle 3; wait 1; tap primary"));
  ASSERT_TRUE(Play("see gameTip 3; wait 1; tap gameTip/lessonGameItem"));
  ASSERT_TRUE(Reaches(UnitTitle));
  EXPECT_EQ(QB::Account->GetUserInfo().ageGroup(), QEMBOAgeGroup::Low);
  ASSERT_TRUE(Play("start guided; see FontPageGuide/mapBtn 20; tap FontPageGuide/mapBtn; see homeSpine 5"));
  ASSERT_TRUE(Play("wait 3.2; tap 知道啦; wait 1; tap homePageBtn; see 去探险 2; wait 1; gone FontPageGuide"));
}

// Closing the first hint brings the one for the map. When the child later opens the free lessons
// by itself, it is asked for its age but gets the plain list, without gameTip.
TEST_F(NewChild, WhoDeclinesTheFreeLessonsIsShownTheMap) {
  BeginOnFrontPage("1");
  ASSERT_TRUE(
      Play("start guided; see freeLessonItem 20; tap closeBtn; see FontPageGuide/mapBtn 2; wait 1; tap closeBtn"));
  ASSERT_TRUE(Play("see mid/finger 3; tap 免费课; see primary 3; wait 1; tap primary; wait 2; gone gameTip; see 1-1"));
}

// With the switch at "0" the choice of age leads straight to the unit's title, with no list in
// between.
TEST_F(NewChild, PlaysAtOnceWhenTheListOfFreeLessonsIsSwitchedOff) {
  BeginOnFrontPage("0");
  ASSERT_TRUE(
      Play("start guided; see freeLessonItem 20; tap freeLessonItem/content; see middle 3; wait 1; tap primary"));
  EXPECT_TRUE(Reaches(UnitTitle));
}

}  // namespace
}  // namespace app
