#include "app/gameshell/GamePlayer.h"
#include "engine/ui.h"

namespace app {

// Reads the recipe and the plate, goes where the wanted food comes down, and keeps clear of the others.
struct Cook : GamePlayer {
  using GamePlayer::GamePlayer;

  Node& plate() { return game->node("panzi"); }
  int layers() {
    int count = 0;
    for (Node* layer : plate().children()) count += layer->active();
    return count;
  }
  bool isNext(Node& food) {
    for (const char* round : {"ti1", "ti2", "ti3"}) {
      const std::vector<Node*>& recipe = game->node(round).children();
      if (game->node(round).active() && layers() < int(recipe.size()))
        return food.get<Picture>().image == recipe[size_t(layers())]->get<Picture>().image;
    }
    return false;
  }
  void cook(bool isRight = true) {
    const int count = layers();
    const float top = placeOf(count ? *plate().children()[size_t(count - 1)] : plate()).y;
    int goTo = 0;
    for (int column = 1; column <= 4; ++column) {
      Node& food = game->node("shiwu_" + std::to_string(column));
      const float height = food.position.y - top;
      const bool comes = height > -60 && height < 120;
      if (comes && isNext(food) == isRight) {
        goTo = column;
        break;
      }
      if (!comes) goTo = column;
    }
    if (goTo) tap("Button_" + std::to_string(goTo));
    run(0.1);
  }
};

TEST(T3L5, IsPlayedToItsEnd) {
  for (uint64_t seed = 1; seed <= 4; ++seed) {
    Cook play("T3L5", {.seed = seed});
    for (int i = 0; i < 6000 && !play.over(); ++i) play.cook();
    ASSERT_TRUE(play.over()) << play.screen();
    EXPECT_EQ(play.scores[0].errorCount, 0);
    EXPECT_EQ(play.game->currectCount, 5 + 5 + 6);
  }
}

TEST(T3L5, BeginsTheBurgerAnewAfterAWrongFood) {
  Cook play("T3L5");
  while (play.layers() < 2) play.cook();
  while (play.game->errorCount == 0) play.cook(false);
  EXPECT_EQ(play.layers(), 2);
  play.run(4.2);
  EXPECT_EQ(play.layers(), 0);
  EXPECT_TRUE(play.see("ti1"));
  while (play.layers() < 1) play.cook();
  EXPECT_EQ(play.game->errorCount, 1);
}

TEST(T3L5, MovesThePlateByKeysAndSwipes) {
  Cook play("T3L5", {.pkIndex = 1});
  play.run(8);
  const auto column = [&] { return play.run(0.2), play.plate().position.x; };
  const float second = column();
  play.press(Key::Right);
  const float third = column();
  EXPECT_GT(third, second);
  play.drag({200, 0}, {60, 10});
  EXPECT_EQ(column(), second);
  play.press(Key::Left), play.press(Key::Left), play.press(Key::Left);  // no further than the first
  play.press(Key::Right);
  EXPECT_EQ(column(), second);
}

TEST(T3L5, IsOneRoundInABattle) {
  for (const bool isRight : {true, false}) {
    Cook play("T3L5", {.pkIndex = 3});
    for (int i = 0; i < 3000 && !play.over(); ++i) play.cook(isRight);
    EXPECT_EQ(play.battle, std::vector{isRight ? PkResultTypeEnum::Win : PkResultTypeEnum::Lose});
  }
}

}  // namespace app
