#include "app/gameshell/GamePlayer.h"
#include "engine/sound.h"

namespace app {

// One game of each family, left at any moment, also during a pause: it falls silent, and the app works as before.
TEST(GameFamilies, LeaveNothingBehind) {
  for (const char* name : {"T10L1", "T12L5", "T20L4", "T33L2", "T41L1"}) {
    for (int moment = 0; moment < 10; ++moment) {
      GamePlayer play(name, {.seed = uint64_t(moment)});
      play.run(0.7 + moment * 2.3);
      if (moment % 3 == 0) {
        play.game->SetPause(true);
        play.run(0.1);
      }
      play.game->node().destroy();
      play.run(2.5);
      for (const std::string& clip : Sound::playing()) EXPECT_EQ(clip.substr(0, 3), "bgm") << name << " at " << moment;
      EXPECT_EQ(Time::scale, 1);
      EXPECT_TRUE(Input::arrowsMoveFocus && Input::enterClicks) << name;
    }
  }
}

}  // namespace app
