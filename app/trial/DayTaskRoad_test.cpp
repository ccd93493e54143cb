// A guest's first day: the five games of the day's task, each played by its own player, and what is left of them.
// Needs: order activity
#include "app/account/AccountManager.h"
#include "app/content/StageManager.h"
#include "app/gameshell/Child.h"
#include "app/gameshell/LoadingGamePanel.h"
#include "app/net/ID.h"
#include "app/trial/Robot.h"
#include "app/ui/UIManager.h"
#include "engine/sound.h"

namespace app {

struct DayTaskRoad : testing::Test {
  void Do(const std::string& line) {
    if (!robot.line(line)) throw std::runtime_error(line + ": " + robot.why() + "\n" + robot.player().screen());
  }
  void Tap(const std::string& control) {
    Do("see " + control + " 20");
    Do("wait 1");
    Do("tap " + control);
  }
  void GoOnUntil(const std::function<bool()>& isThere) {  // through talks and prizes
    for (int pages = 0; !robot.player().until(25, isThere); ++pages) {
      if (pages > 3) throw std::runtime_error("the road ends here:\n" + robot.player().screen());
      robot.player().press(Key::Escape);
    }
  }
  void GoOnTo(const std::string& what) {
    GoOnUntil([&] { return bool(robot.player().see(what)); });
  }

  static Ref<GameBasePanel> Game() { return LoadingGamePanel::OpenGame(); }
  int Play(int level) {  // with one mistake; gives the score that the result shows
    GoOnUntil([&] { return Game() && Game()->gameLevel == level; });
    const Ref<GameBasePanel> game = Game();
    Child child(robot.player(), robot.world(), game);
    child.errs = [&] { return game->errorCount == 0; };
    child.deadline = Time::realNow + Ways().longest;
    while (!game->isOverGame && Time::realNow < child.deadline) child.turn();
    Do("see coinLvPrize 10");
    const int score = std::stoi(robot.player().see("coinLvPrize")->get<Text>().text);
    Tap("btn_confirm");
    return score;
  }

  void PlayUnitAfter(std::initializer_list<const char*> controls) {
    Sound::loadFolder("build/content/builtin/sound");
    Do("start");
    for (const char* control : controls) Tap(control);
    for (int level = 1; level <= 5; ++level) {
      const int score = Play(level);
      sum += score;
      coins += score / 10 * 10;
    }
    const int average = sum / 5;
    ASSERT_GE(average, 30) << "too badly played for a star";
    const int stars = average > 90 ? 3 : average >= 70 ? 2 : 1;
    GoOnTo("unitStars");
    Do("wait 3");
    for (int star = 1; star <= 3; ++star)
      EXPECT_EQ(bool(robot.player().see("unitStars/star" + std::to_string(star) + "/star")), star <= stars) << average;
  }
  void ExpectItAllAfterARestart() {
    Do("start");
    Tap("BtnLevel1");
    Do("see \"" + std::to_string(sum) + " 分\" 5");
    for (int level = 1; level <= 5; ++level) Do("see btn_" + std::to_string(level) + "/Stars");
    EXPECT_EQ(QB::Account->GetUserInfo().coinsNum, coins);
  }

  service::Server service;
  Robot robot{service};
  int sum = 0, coins = 0;
};

TEST_F(DayTaskRoad, AGuestEarnsStarsAndCoinsThatStay) {
  PlayUnitAfter({"primary", "DayTaskBtn", "startBtn"});
  GoOnTo("btn_next");
  coins += std::stoi(robot.player().see("coinText")->get<Text>().text);  // for the unit
  Tap("btn_next");
  GoOnTo("开通会员");
  ExpectItAllAfterARestart();
  EXPECT_TRUE(QB::Stage->IsDayTaskComplete(ID::usrId));
  Do("key back");
  Tap("taskBtn");
  Do("see 每日任务 5");
  for (const char* task : {"完成今天的课程", "玩三个小游戏", "学完一个单元"})
    EXPECT_TRUE(robot.player().see(task)->parent()->child("status2").active()) << task << " has no reward waiting";
}

TEST_F(DayTaskRoad, SoDoesAFirstChallengeOfAUnit) {
  PlayUnitAfter({"primary", "BtnLevel1", "ClgBtn", "startBtn"});
  ExpectItAllAfterARestart();
}

}  // namespace app
