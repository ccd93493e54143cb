// A guest's first day: the five games of the day's task, each played by its own player, and what is left of them.
// Needs: order activity
#include "app/account/AccountManager.h"
#include "app/content/StageManager.h"
#include "app/net/ID.h"
#include "app/trial/Walk_test.h"
#include "app/ui/UIManager.h"
#include "engine/sound.h"

namespace app {

struct DayTaskRoad : testing::Test, Walk {
  DayTaskRoad() { robot = std::make_unique<Robot>(service); }
  ~DayTaskRoad() override { robot.reset(); }  // before the service
  void GoOnTo(const std::string& what) {
    GoOnUntil([&] { return bool(See(what)); });
  }
  int PlayWithAMistake(int level) {  // gives the score that the result shows
    Play(ComeTo(level), 1);
    Do("see coinLvPrize 10");
    const int score = std::stoi(See("coinLvPrize")->get<Text>().text);
    Tap("btn_confirm");
    return score;
  }

  void PlayUnitAfter(std::initializer_list<const char*> controls) {
    Sound::loadFolder("build/content/builtin/sound");
    Do("start");
    for (const char* control : controls) Tap(control);
    for (int level = 1; level <= 5; ++level) {
      const int score = PlayWithAMistake(level);
      sum += score;
      coins += score / 10 * 10;
    }
    const int average = sum / 5;
    ASSERT_GE(average, 30) << "too badly played for a star";
    const int stars = average > 90 ? 3 : average >= 70 ? 2 : 1;
    GoOnTo("unitStars");
    Do("wait 3");
    for (int star = 1; star <= 3; ++star)
      EXPECT_EQ(bool(See("unitStars/star" + std::to_string(star) + "/star")), star <= stars) << average;
  }
  void ExpectItAllAfterARestart() {
    Do("start");
    Tap("BtnLevel1");
    Do("see \"" + std::to_string(sum) + "分\" 5");
    for (int level = 1; level <= 5; ++level) Do("see btn_" + std::to_string(level) + "/Stars");
    EXPECT_EQ(QB::Account->GetUserInfo().coinsNum, coins);
  }

  service::Server service;
  int sum = 0, coins = 0;
};

TEST_F(DayTaskRoad, AGuestEarnsStarsAndCoinsThatStay) {
  PlayUnitAfter({"DayTaskBtn", "primary", "startBtn"});
  GoOnTo("previewBtn");
  Tap("previewBtn");
  Do("see unitCoinTxt 5");
  Do("wait 1");
  coins += std::stoi(See("unitCoinTxt")->get<Text>().text);
  ExpectItAllAfterARestart();
  EXPECT_TRUE(QB::Stage->IsDayTaskComplete(ID::usrId));
  Do("key back");
  Tap("taskBtn");
  Do("see 每日任务 5");
  for (const char* task : {"完成今天的课程", "玩三个小游戏", "学完一个单元"})
    EXPECT_TRUE(See(task)->parent()->child("status2").active()) << task << " has no reward waiting";
}

TEST_F(DayTaskRoad, SoDoesAFirstChallengeOfAUnit) {
  PlayUnitAfter({"BtnLevel1", "ClgBtn", "startBtn"});
  coins += 300;  // for the unit, although the app closes before anybody has told of it
  ExpectItAllAfterARestart();
}

}  // namespace app
