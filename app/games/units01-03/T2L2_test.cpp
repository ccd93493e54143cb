#include "app/gameshell/Child.h"
#include "engine/sound.h"

namespace app {

PLAYER(T2L2) {
  child.pickAny([&](Node& card) { return child.reads(child.text(card)); });
}

TEST(T2L2, CountsARoundWhenAllItsFruitsAreFound) {
  GamePlayer play("T2L2");
  Child child(play);
  for (const int rounds : {1, 1, 2}) {
    child.answer(true);
    play.run(0.1);
    EXPECT_EQ(play.game->currectCount, rounds);
  }
  EXPECT_FALSE(play.see("question")) << "the line goes with its question";
}

TEST(T2L2, SaysItsQuestionToTheEndForAChildWhoKeepsMissing) {
  const char* question = "PrimaryIntroduceT2L2_1";
  GamePlayer play("T2L2");
  play.run(10);
  double heard = 0;
  play.eachFrame = [&] { heard += Sound::playing(question) ? Time::delta : 0; };
  for (int miss = 0; miss < 12; ++miss) Child(play).answer(false);
  EXPECT_GE(heard, Sound::length(question) - 0.1);
}

}  // namespace app
