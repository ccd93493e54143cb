/*
 * Feeds the robot lines of text against a service of its own, and checks both its verdict and the
 * words in which it explains a failure. One script goes through a whole game. Another is caught
 * from the app's log and must lead to the same screen again. The rest give lines that ought to
 * fail, log errors between lines, or change the window's shape.
 */
#include "app/trial/Robot.h"

#include <gtest/gtest.h>

#include <fstream>
#include <sstream>

#include "app/core/Log.h"
#include "app/ui/UIManager.h"
#include "engine/files.h"
#include "engine/random.h"
#include "engine/sound.h"

namespace app {

// Every line that the robot knows, on the way through a whole game.
static const char lines[] = R"(
# shadows: the child finds each animal's shadow, in the order that the ring shows
set seed 7
clock 2026-12-31 23:59
game T1L1
see "亮圈里是谁的影子？" 20
see Finger 10
shot robot-test.png
key right 2
key ok
wait 2
tap Button_2
wait 2
drag Button_1 Button_4
wait 0.5
tap Button_1
see "亮圈里是谁的影子？" 10
print score
print tree
print errors
print missing
print memory
key back
see "要离开游戏吗？" 3
tap "继续玩"
gone "要离开游戏吗？" 3
service slow
service stop
service start
window 1024x768
game T1L2 pk 2
see buttons/button1 20
tap buttons/button1
print sounds
service broken
service start
panel QuitApp
start
see DayTaskBtn 20
)";

TEST(Robot, PlaysEveryLine) {
  service::Server service;
  Robot robot(service);
  std::istringstream text(lines);
  const bool good = robot.play(text, "lines");
  EXPECT_TRUE(good) << robot.why();
  // A failed EXPECT lets the test go on, so the picture is removed even after a bad play and
  // cannot pass for a new one next time.
  EXPECT_GT(Files::size("robot-test.png"), 10000);
  Files::remove("robot-test.png");
}

// A parent tells of an odd round; the app's log has the lines that show it to a developer.
TEST(Robot, PlaysAgainWhatTheLogTellsOfAGame) {
  service::Server service;
  std::string told;
  const auto deal = [&](const std::string& lines) {
    Robot robot(service);
    EXPECT_TRUE(robot.signIn()) << robot.why();
    Random::begin();  // for an earlier game
    // The latest game to begin leaves its lines in `told`, without the heading. The keeper refers
    // to that variable of the test, so the former one is put back below.
    const auto keeper = std::exchange(Log::keeper, [&](const Log::Line& line) {
      constexpr std::string_view heading = "a game begins:\n";
      if (line.text.starts_with(heading)) told = line.text.substr(heading.size());
    });
    std::istringstream text(lines + "\nsee buttons/button1 20");
    EXPECT_TRUE(robot.play(text, "lines")) << robot.why();
    Log::keeper = keeper;
    return robot.player().screen();
  };
  // Declarators are initialized from left to right, so `again` gets what the first deal logged. It
  // has to be a copy, as the next deal overwrites `told`.
  const std::string question = deal("game T1L2 pk 2"), again = told;
  EXPECT_NE(again.find("game T1L2 pk 2"), again.npos) << again;
  // Another seed must give another screen, or the equality below would prove nothing.
  EXPECT_NE(deal("set seed 4\ngame T1L2 pk 2"), question);
  EXPECT_EQ(deal(again), question);
}

TEST(Robot, SaysWhatItMissed) {
  service::Server service;
  Robot robot(service);
  // The map hands out the lines in sorted order, "jump" first, so none may lean on the one written
  // above it.
  for (const auto& [line, why] :
       std::map<std::string, std::string>{{"see 恐龙", "expected \"恐龙\" to be seen"},
                                          {"tap 恐龙", "expected \"恐龙\", to be tapped"},
                                          {"panel Dinosaur", "expected the name of a panel, without \"Panel\""},
                                          {"jump", "expected a word that the robot knows, not 'jump'"},
                                          {"tap", "expected more words behind 'tap'"},
                                          {"wait long", "expected a number, not 'long'"},
                                          {"key ok .", "expected a number, not '.'"}}) {
    EXPECT_FALSE(robot.line(line)) << line;
    EXPECT_EQ(robot.why(), why);
  }
}

TEST(Robot, FailsAtALineDuringWhichAnythingWentWrong) {
  service::Server service;
  Robot robot(service);
  ASSERT_TRUE(robot.line("game T1L1")) << robot.why();
  Sound::play("没有配音的话");
  EXPECT_FALSE(robot.line("wait 0.1"));
  EXPECT_NE(robot.why().find("没有配音的话: add it to `voices` in T1L1.lua"), std::string::npos) << robot.why();
  // Logged between two lines, the fault counts against the next one and is then settled: the same
  // wait passes the second time.
  Log::Error("a fault");
  EXPECT_FALSE(robot.line("wait 0.1"));
  EXPECT_TRUE(robot.line("wait 0.1")) << robot.why();
}

TEST(Robot, OpensPagesAsLargeAsTheScreen) {
  service::Server service;
  Robot robot(service);
  for (const char* line : {"window 1024x768", "panel QuitApp"}) ASSERT_TRUE(robot.line(line)) << robot.why();
  // 1024x768 and 1280x960 are both 4:3. The page takes the window's shape, not its number of
  // pixels.
  EXPECT_EQ(UIManager::Instance()->Current()->node().size, (Vec{1280, 960}));
  ASSERT_TRUE(robot.line("window 1600x720"));
  EXPECT_EQ(UIManager::Instance()->Current()->node().size, (Vec{1600, 720}));
}

}  // namespace app
