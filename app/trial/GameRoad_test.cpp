// Every packed game, as a child goes through it in the app: loading screen, play, pauses, result, and back.
#include <gtest/gtest.h>

#include <algorithm>

#include "app/trial/Robot.h"
#include "app/core/AppConfig.h"
#include "app/gameshell/LessonGame.h"
#include "app/gameshell/LoadingGamePanel.h"
#include "app/ui/UIManager.h"
#include "engine/files.h"
#include "engine/random.h"
#include "engine/sound.h"

namespace app {

static std::vector<std::string> packedGames() {
  std::vector<std::string> games;
  for (const std::string& file : Files::list(PathConfig::builtin + "/../ab")) {
    int unit = 0, level = 0;
    if (sscanf(file.c_str(), "GamePrimaryT%dL%d.ab", &unit, &level) == 2)
      games.push_back("T" + std::to_string(unit) + "L" + std::to_string(level));
  }
  return games;
}

class GameRoad : public testing::Test {
 protected:
  GameRoad() : robot(service) {
    Sound::loadFolder(PathConfig::builtin + "/sound");
    robot.line("start");
    robot.line("wait 3");
  }
  void open(const std::string& name) {
    Random::seed(1);
    ASSERT_TRUE(robot.line("game " + name)) << robot.why();
    ASSERT_TRUE(child().until(10, [&] { return bool(game()); })) << child().screen();
  }
  Player& child() { return robot.player(); }
  static Ref<GameBasePanel> game() {
    const Ref<BasePanel> host = UIManager::Instance()->GetPanel(UIPanelType::LoadingGame);
    return host ? static_cast<LoadingGamePanel&>(*host).GetGameBasePanel() : Ref<GameBasePanel>();
  }
  void pauseAndGoOn() {
    child().press(Key::Escape);
    if (!child().until(1, [&] { return bool(child().see("继续玩")); })) return;  // it is over, or ends a guide first
    const float played = game()->timerCount;
    child().run(1);
    EXPECT_EQ(game()->timerCount, played);
    EXPECT_TRUE(child().tap("继续玩"));
    child().run(0.3);
    EXPECT_EQ(Time::scale, 1);
  }
  void expectNothingLeft() {
    child().run(1.5);
    EXPECT_FALSE(game());
    EXPECT_EQ(Time::scale, 1);
    EXPECT_TRUE(Input::arrowsMoveFocus && Input::enterClicks);
    for (const std::string& clip : Sound::playing()) EXPECT_EQ(clip.substr(0, 3), "bgm");
    EXPECT_EQ(errors().size() + missing().size(), wrong) << "see the log above";
    wrong = errors().size() + missing().size();
  }

  service::Server service;
  Robot robot;
  size_t wrong = 0;  // that was known before
};

struct Answer : LessonGame {  // what the game would hint at; any choice when there is nothing
  static Ref<Node> Of(LessonGame& game) {
    if (!(game.*&Answer::canChoice)) return {};
    return game.*&Answer::right ? game.*&Answer::right : Input::focus;
  }
};

static void choose(Player& child, Ref<Node> answer, bool byRemote) {
  if (!byRemote) return child.tap(*answer);
  for (int presses = 0; presses < 8 && Input::focus != answer; ++presses) {
    const Vec way = Input::focus ? child.placeOf(*answer) - child.placeOf(*Input::focus) : Vec{1, 0};
    const bool across = std::abs(way.x) > std::abs(way.y);
    child.press(across ? way.x > 0 ? Key::Right : Key::Left : way.y > 0 ? Key::Up : Key::Down);
  }
  child.press(Key::Enter);
}

TEST_F(GameRoad, LeadsFromItsLoadingScreenToItsResult) {
  for (const std::string& name : packedGames()) {
    for (const bool byRemote : {false, true}) {
      SCOPED_TRACE(name + (byRemote ? " by remote" : " by touch"));
      ASSERT_NO_FATAL_FAILURE(open(name));
      for (int choice = 0; choice < 400 && game() && !game()->isOverGame; ++choice) {
        if (choice == 5 || choice == 31) pauseAndGoOn();
        LessonGame& lesson = dynamic_cast<LessonGame&>(*game());
        if (const Ref<Node> answer = Answer::Of(lesson)) choose(child(), answer, byRemote);
        if (name == "T3L5" && choice > 60) lesson.TestGameWin();  // asks for a quick hand; its own test has one
        child().run(0.1 * Random::between(5, 15));
      }
      ASSERT_TRUE(child().until(5, [&] { return bool(child().see("继续")); })) << child().screen();
      child().run(1.2);
      byRemote ? child().press(Key::Enter) : void(child().tap("btn_confirm"));
      expectNothingLeft();
    }
  }
}

TEST_F(GameRoad, IsLeftAtAnyMoment) {
  int moment = 0;
  for (const std::string& name : packedGames()) {
    SCOPED_TRACE(name);
    ASSERT_NO_FATAL_FAILURE(open(name));
    child().run(0.7 + ++moment * 7 % 20);
    for (int press = 0; press < 3 && !child().see("离开"); ++press) child().press(Key::Escape), child().run(0.5);
    EXPECT_TRUE(child().tap("离开")) << child().screen();
    expectNothingLeft();
  }
}

}  // namespace app
