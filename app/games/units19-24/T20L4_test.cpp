#include "app/gameshell/GamePlayer.h"
#include "engine/ui.h"

namespace app {

// Looks for the piece with the form of the hole, or for another. Both lists of pictures are in the same order.
static Node& piece(GamePlayer& play, int rock, bool isRight) {
  Value holes, pieces;
  getField(*play.game, "holes", holes), getField(*play.game, "pieces", pieces);
  const std::string& hole = play.game->node("cave" + std::to_string(rock) + "/hole").get<Picture>().image;
  size_t form = 0;
  while (holes[form].text() != hole) ++form;
  for (Node* option : play.game->node("options").children())
    if ((option->child("diamond").get<Picture>().image == pieces[form].text()) == isRight) return *option;
  throw std::runtime_error("no such piece");
}
static void driveToTheRock(GamePlayer& play) {
  const Ref<Button> last = play.game->node("btn4").get<Button>();
  ASSERT_TRUE(play.until(20, [&] { return last->usable(); })) << play.screen();
}

TEST(T20L4, IsPlayedToItsEnd) {
  for (uint64_t seed = 1; seed <= 10; ++seed) {
    GamePlayer play("T20L4", {.seed = seed});
    for (int rock = 1; rock <= 3; ++rock) {
      driveToTheRock(play);
      Node& wrong = piece(play, rock, false);
      const Vec home = wrong.child("diamond").worldPosition(), turned = wrong.child("diamond").rotation;
      EXPECT_EQ(turned.z == 0, rock == 1);
      play.tap(wrong);
      play.tap(piece(play, rock, true));  // too early
      play.run(4.5);
      EXPECT_EQ(play.game->errorCount, rock);
      EXPECT_LT(squaredLength(wrong.child("diamond").worldPosition() - home), 1e-4f);
      EXPECT_NEAR(wrong.child("diamond").rotation.z, turned.z, 0.1);
      play.tap(piece(play, rock, true));
      play.run(4.7);
      EXPECT_EQ(play.game->currectCount, rock);
    }
    ASSERT_TRUE(play.until(6, [&] { return play.over(); })) << play.screen();
  }
}

TEST(T20L4, IsPlayedWithTheRemote) {
  GamePlayer play("T20L4", {.remind = false});
  driveToTheRock(play);
  for (int i = 0; i < 3 && Input::focus != piece(play, 1, true); ++i) play.press(Key::Right);
  play.run(21);
  EXPECT_TRUE(play.heard("soundtips"));  // even where hints are switched off
  play.press(Key::Enter);
  play.run(5);
  EXPECT_EQ(play.game->currectCount, 1) << play.screen();
}

TEST(T20L4, IsOneRockInABattle) {
  for (const bool isRight : {true, false}) {
    GamePlayer play("T20L4", {.pkIndex = 3});
    driveToTheRock(play);
    play.tap(piece(play, 1, isRight));
    ASSERT_TRUE(play.until(11, [&] { return play.over(); })) << play.screen();
    play.run(5);
    EXPECT_EQ(play.battle, std::vector{isRight ? PkResultTypeEnum::Win : PkResultTypeEnum::Lose});
  }
}

}  // namespace app
