// A new guest plays the trial's first unit, becomes a member, and comes back each morning for the course's next task.
// Every game is played by its own player. Two such mornings are part of every run; DAYS=50 plays on to the end of the
// course, which takes a while.
// Needs: order shop T4L1 T4L2 T4L3 T4L4 T4L5
#include "app/content/StageManager.h"
#include "app/data/Curriculum.h"
#include "app/data/GradeTool.h"
#include "app/gameshell/LoadingGamePanel.h"
#include "app/net/ID.h"
#include "app/trial/EveryGame_test.h"
#include "app/trial/Robot.h"
#include "app/ui/UIManager.h"
#include "engine/sound.h"

namespace app {
namespace {

constexpr int lastUnitOfTheCourse = 42;

// Runs each test twice, false for touch and true for the remote. The service is declared ahead of
// the robot that is built on it, so it is made first and destroyed last.
class WholeCourse : public testing::TestWithParam<bool> {
 protected:
  // Throws instead of noting a failure, because each later step builds on this one. The screen
  // goes into the message to show where the road ended.
  void Do(const std::string& line) {
    if (!robot.line(line)) throw std::runtime_error(line + ": " + robot.why() + "\n" + robot.player().screen());
  }
  void Press(const std::string& control) {
    Do("see " + control + " 20");
    Do("wait 1.2");
    Child child(robot.player(), robot.world(), {});
    child.byRemote = GetParam();
    child.press(*robot.player().see(control));
  }

  // Talks, prizes and pop-ups on the way are waited out, or closed.
  void GoOnUntil(double patience, const std::function<bool()>& isThere) {
    // Each Escape starts the patience anew. Eight pages may be closed this way; if the ninth wait
    // fails too, the test ends.
    constexpr int mostPages = 8;
    for (int pages = 0; !robot.player().until(patience, isThere); ++pages) {
      if (pages == mostPages) throw std::runtime_error("the road ends here:\n" + robot.player().screen());
      robot.player().press(Key::Escape);
    }
  }
  void ComeToTheMap() {
    const auto isOnTop = [] {
      UIManager& ui = *UIManager::Instance();
      return ui.Current() && ui.Current() == ui.GetPanel(UIPanelType::MapPrimary);
    };
    // Something may still come up over the map once it shows. So it must be on top after the pause
    // as well, or the whole wait begins again.
    do {
      GoOnUntil(4, isOnTop);
      Do("wait 3");
    } while (!isOnTop());
  }

  void BeginDay(int day) {
    // No month is shorter than 28 days, so the date is valid in each. Day 27 gives 2027-01-28 and
    // day 28 gives 2027-02-01.
    constexpr int daysAMonth = 28;
    char date[32];
    std::snprintf(date, sizeof date, "2027-%02d-%02d 09:00", 1 + day / daysAMonth, 1 + day % daysAMonth);
    Do(std::string("clock ") + date);
    Do("start");
    ComeToTheMap();
  }

  static Ref<GameBasePanel> Game() { return LoadingGamePanel::OpenGame(); }
  void Play(int unit, int level) {
    constexpr double longestTalk = 60;  // seconds
    const std::string name = GradeTool::ToGameName(unit, level);
    SCOPED_TRACE(name);
    // Any open game is not enough: between two levels the one just played may still be there, so
    // unit and level must both match.
    GoOnUntil(longestTalk, [&] { return Game() && Game()->gameUnit == unit && Game()->gameLevel == level; });
    const Ref<GameBasePanel> game = Game();
    Child child(robot.player(), robot.world(), game);
    child.byRemote = GetParam();
    child.deadline = Time::realNow + AnnouncedPlayer::all().at(name).ways.longest;
    // Running out of time is not reported here. The loop just ends, and the press below throws if
    // its button does not come.
    while (!game->isOverGame && Time::realNow < child.deadline) {
      if (game->GetPause()) Press("ContinueBtn");  // the offer to stop
      else child.turn();
    }
    Press("btn_confirm");
  }

  void PlayTheDaysTask(int unit) {
    Press("DayTaskBtn");
    Do("wait 1");
    // Looked for once and not waited for, since the question about the age need not come up.
    if (robot.player().see("你几岁啦？")) Press("primary");
    Press("startBtn");
    // The levels follow one another without a return to the map; the next Play waits for its own
    // game to open.
    for (const int level : Curriculum::Levels(unit)) Play(unit, level);
    ComeToTheMap();
    EXPECT_TRUE(QB::Stage->IsDayTaskComplete(ID::usrId)) << "unit " << unit;
  }

  service::Server service;
  Robot robot{service};
};

TEST_P(WholeCourse, LeadsFromUnitToUnit) {
  const int days = getenv("DAYS") ? std::stoi(getenv("DAYS")) : 2;
  Sound::loadFolder("build/content/builtin/sound");
  Do("set seed " + std::to_string(everyGame::seed()));
  BeginDay(0);
  PlayTheDaysTask(1);
  Do("member year");

  std::vector<int> units;
  for (int day = 1; day <= days; ++day) {
    BeginDay(day);
    // With DAYS=50 the course ends first, as units 2 to 42 are 41 at most.
    if (QB::Stage->IsFinishAllUnit()) break;
    PlayTheDaysTask(units.emplace_back(QB::Stage->GetCurrentTaskUnit()));
  }

  std::vector<int> course;  // after the trial's unit, which the purchase left finished
  // Builds the expected order without asking the stage manager. Units without levels are passed
  // over and take up no day, so for two days it is 2 and 3 if both have levels.
  for (int unit = 2; unit <= lastUnitOfTheCourse && int(course.size()) < days; ++unit)
    if (!Curriculum::Levels(unit).empty()) course.push_back(unit);
  EXPECT_EQ(units, course);
  // The scores are asked for after one more start, not in the session that earned them.
  Do("start");
  ComeToTheMap();
  for (const int unit : units)
    for (const int level : Curriculum::Levels(unit))
      EXPECT_TRUE(QB::Stage->GetSystemStageScore(unit, level)) << "no score of T" << unit << "L" << level;
}

TEST_P(WholeCourse, AGuestPlaysAUnitThatPointsHaveBoughtToItsEnd) {
  constexpr int unit = 4;
  Sound::loadFolder("build/content/builtin/sound");
  BeginDay(0);
  for (int shares = 0; shares < 2; ++shares)
    service.answer("ssg/integral/add-user-integral", R"({"strategyCode":"E5nYlFpl","userId":")" + ID::usrId + "\"}");
  for (const char* control : {"closeOrOpenMenuBtn", "storeBtn"}) {
    Do(std::string("tap ") + control);
    Do("wait 2");
  }
  Do("tap 热闹商店街");
  Press("startBtn");
  for (const int level : Curriculum::Levels(unit)) Play(unit, level);
  // A bought unit was opened from the shop, and must lead back there before the way to the map is
  // tried.
  GoOnUntil(4,
            [] { return UIManager::Instance()->Current() == UIManager::Instance()->GetPanel(UIPanelType::Shopping); });
  Do("see 已经解锁：1/12 3");
  ComeToTheMap();
  EXPECT_EQ(QB::Stage->GetCurrentTaskUnit(), 1) << "the course itself stays where it was";
}

INSTANTIATE_TEST_SUITE_P(By, WholeCourse, testing::Bool(), [](auto& way) { return way.param ? "Remote" : "Touch"; });

}  // namespace
}  // namespace app
