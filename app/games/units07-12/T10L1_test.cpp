#include "app/gameshell/GamePlayer.h"
#include "engine/sound.h"
#include "engine/ui.h"

namespace app {

// What a child counts in the pictures, by the question it reads.
static int count(GamePlayer& play) {
  static const std::map<std::string, int> answers[] = {
      {{"有几只绵羊？", 3}, {"有几只袋鼠？", 2}, {"四条腿的动物有几只？", 7}, {"一共有几只动物？", 8}},
      {{"有几只猴子？", 3}, {"兔子和狐狸一共有几只？", 4}, {"树上有几只动物？", 4}, {"一共有几只动物？", 10}},
      {{"有几只青蛙？", 3}, {"水里有几只动物？", 4}, {"地上有几只动物？", 7}, {"一共有几只动物？", 14}},
  };
  for (size_t scene = 0; scene < 3; ++scene)
    if (play.game->node("picture/" + std::to_string(scene)).active())
      return answers[scene].at(play.game->node("question/Text").get<Text>().text);
  return 0;
}
static Node& number(GamePlayer& play, bool isRight) {
  for (Node* button : play.game->node("Buttons").children())
    if ((button->child("num").get<Text>().text == std::to_string(count(play))) == isRight) return *button;
  throw std::runtime_error("no such number");
}
static void waitForTheNumbers(GamePlayer& play) {
  const Ref<Button> first = play.game->node("btn1").get<Button>();
  ASSERT_TRUE(play.until(8, [&] { return first->usable(); })) << play.screen();
}

TEST(T10L1, IsPlayedToItsEnd) {
  for (uint64_t seed = 1; seed <= 20; ++seed) {
    GamePlayer play("T10L1", {.seed = seed});
    for (int scene = 1; scene <= 3; ++scene) {
      waitForTheNumbers(play);
      play.tap(number(play, false)), play.run(1.2);
      EXPECT_EQ(play.game->errorCount, scene);
      const int animals = count(play);
      play.tap(number(play, true)), play.run(animals * 0.5 + 0.1);
      EXPECT_TRUE(play.heard("T10L1num" + std::to_string(animals)));
      EXPECT_TRUE(play.see("duiSign/" + std::to_string(animals - 1)));
      EXPECT_FALSE(play.see("duiSign/" + std::to_string(animals)));
      play.run(2.7);
      EXPECT_EQ(play.game->currectCount, scene);
    }
    ASSERT_TRUE(play.until(3, [&] { return play.over(); })) << play.screen();
  }
}

TEST(T10L1, IsOnePictureInABattle) {
  for (const bool isRight : {true, false}) {
    GamePlayer play("T10L1", {.pkIndex = 3});
    waitForTheNumbers(play);
    EXPECT_TRUE(play.see("picture/2"));
    play.tap(number(play, isRight)), play.run(14);
    EXPECT_EQ(play.battle, std::vector{isRight ? PkResultTypeEnum::Win : PkResultTypeEnum::Lose});
  }
}

}  // namespace app
