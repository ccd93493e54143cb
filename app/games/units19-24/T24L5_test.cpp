#include "app/games/units19-24/Stopwatch_test.h"
#include "app/gameshell/Child.h"

namespace app {

PLAYER(T24L5) {
  child.pick([&](Node& card) {
    return Child::text(card) == std::to_string(child.node("cubeP/tilted/turned").children().size());
  });
}

TEST(T24L5, ABattleReportsItsOneDuelAsWonOrLost) {
  for (const bool isWon : {true, false}) {
    GamePlayer play("T24L5", {.pkIndex = 2});
    Child child(play);
    for (const bool isRight : {false, false, isWon}) child.answer(isRight);
    EXPECT_FALSE(play.until(10, [&] { return lessonOf(play).canChoice; }));
    EXPECT_EQ(play.battle, std::vector{isWon ? PkResultTypeEnum::Win : PkResultTypeEnum::Lose});
    EXPECT_TRUE(play.scores.empty());
  }
}

TEST(T24L5, AfterAStackIsDoneChoosingOpensOnlyWithNewCards) {
  GamePlayer play("T24L5");
  Child child(play);
  child.answer(true);
  EXPECT_NEAR(secondsUntilOpen(play), 0.5 + 0.8 + 1 + 1.2, aFewFrames);
  for (int miss = 0; miss < 3; ++miss) child.answer(false);
  play.sounds.clear();
  secondsUntilOpen(play);
  EXPECT_TRUE(play.heard("T24L5NPCF"));
  EXPECT_TRUE(play.heard("T24L5SmallIn"));
  EXPECT_EQ(play.game->errorCount, 3);
}

}  // namespace app
