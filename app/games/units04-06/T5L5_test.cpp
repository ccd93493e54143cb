/*
 * Sorts items by the ending of their names and carries them to a bin. The tests cover the edge of
 * a bin, the spoken explanations, the wording for a remote and a lost battle.
 */
#include "app/gameshell/Child.h"

namespace app {

PLAYER(T5L5) {
  Node& item = *child.choices().front();
  const bool isRecyclable = item.name().ends_with("_ke");
  // Swaps the bins when the child is meant to be wrong.
  child.carry(item, child.node(isRecyclable == child.rightly() ? "leftBin" : "rightBin"));
  child.wait(1);
}

TEST(T5L5, SendsHomeWhatIsDroppedBesideOrWrongly) {
  GamePlayer play("T5L5");
  play.run(6);
  Node& peel = *play.see("peel");
  const Vec home = peel.position;
  const struct {
    Vec drop;
    // A bin reaches up to -196 + 227 = 31. A drop at 35 is beside it and costs nothing, while one
    // at 25 is in the wrong bin and counts as an error.
    int errors;
  } cases[] = {{{0, -100}, 0}, {{-232, 35}, 0}, {{-232, 25}, 1}};
  for (const auto& [drop, errors] : cases) {
    play.drag(home, drop);
    play.run(1.5);
    EXPECT_LT(squaredLength(peel.position - home), 1);
    EXPECT_EQ(play.game->errorCount, errors);
  }
  EXPECT_EQ(play.game->currectCount, 0);
}

TEST(T5L5, CountsEachItemAndNamesEachBinOnceAStage) {
  GamePlayer play("T5L5");
  Child child(play);
  while (play.game->currectCount < 4 + 5 + 6) child.answer(true);
  ASSERT_TRUE(play.until(6, [&] { return play.over(); })) << play.screen();
  EXPECT_EQ(play.scores[0].errorCount, 0);
  // Three stages, and each bin is explained once in each of them.
  for (const char* clip : {"primaryintroducet5l5_2", "primaryintroducet5l5_3"})
    EXPECT_EQ(std::ranges::count(play.sounds, clip), 3);
}

TEST(T5L5, AsksAChildWithARemoteToPutAndNotToDrag) {
  GamePlayer play("T5L5", {.pkIndex = 3});
  Input::focusShows = true;  // as after any key
  EXPECT_TRUE(play.until(8, [&] { return bool(play.see("能回收的放进蓝桶，厨余垃圾放进绿桶！")); })) << play.screen();
}

TEST(T5L5, LosesABattleAfterRightDropsToo) {
  GamePlayer play("T5L5", {.pkIndex = 3});
  Child child(play);
  // The two right drops must not save the battle from the wrong one after them.
  for (const bool isRight : {true, true, false}) child.answer(isRight);
  play.run(2);
  EXPECT_EQ(play.battle, std::vector{PkResultTypeEnum::Lose});
}

}  // namespace app
