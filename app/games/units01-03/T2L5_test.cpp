#include "app/gameshell/GamePlayer.h"

namespace app {

struct Question {
  const char *shape, *card;
};
static const Question rounds[3][3] = {{{"正方形", "Button_1"}, {"三角形", "Button_3"}, {"半圆形", "Button_4"}},
                                      {{"圆形", "Button_1"}, {"五角星", "Button_3"}, {"三角形", "Button_4"}},
                                      {{"半圆形", "Button_1"}, {"正方形", "Button_2"}, {"五角星", "Button_4"}}};
static std::string ask(const char* shape) { return "哪种水果切成了" + std::string(shape) + "？"; }

TEST(T2L5, IsPlayedToItsEnd) {
  GamePlayer play("T2L5");
  int right = 0;
  for (const auto& questions : rounds) {
    ASSERT_TRUE(play.until(9, [&] { return play.see(ask(questions[0].shape)) && play.see("ring1"); })) << play.screen();
    play.tap(questions[1].card), play.run(0.1);  // comes later
    EXPECT_EQ(play.game->currectCount, right);
    for (const Question& question : questions) {  // at once, while the last pieces still fly
      EXPECT_TRUE(play.see(ask(question.shape))) << play.screen();
      play.tap(question.card), play.run(0.1);
      EXPECT_EQ(play.game->currectCount, ++right);
    }
    play.tap(questions[2].card);
    play.run(3);
    EXPECT_TRUE(play.heard("PrimaryIntroduceT2L5_6"));
    EXPECT_TRUE(play.see("Image_2"));  // the bowl
  }
  ASSERT_TRUE(play.until(8, [&] { return play.over(); })) << play.screen();
  EXPECT_EQ(play.scores[0].errorCount, 3);
  EXPECT_EQ(play.game->currectCount, 9);
}

TEST(T2L5, IsOneRoundInABattle) {
  for (const bool isRight : {true, false}) {
    GamePlayer play("T2L5", {.pkIndex = 2});
    ASSERT_TRUE(play.until(9, [&] { return bool(play.see("ring1")); }));
    if (isRight)
      for (const Question& question : rounds[1]) play.tap(question.card), play.run(0.1);
    else play.tap("Button_2");
    ASSERT_TRUE(play.until(8, [&] { return play.over(); }));
    EXPECT_EQ(play.battle, std::vector{isRight ? PkResultTypeEnum::Win : PkResultTypeEnum::Lose});
  }
}

}  // namespace app
