/*
 * Checks that the land is redrawn for a new late layer but kept when the same layer starts again.
 */
#include "app/games/units19-24/RunnerGame_test.h"

namespace app {

PLAYER(T401L2, .battleRound = 0) { runPastBarriers(child); }

TEST(T401L2, ChangesItsLandWithEachLateLayerButNotForARepeat) {
  GamePlayer play("T401L2");
  play.game->OnInit();
  play.run(7.5);
  EXPECT_TRUE(play.see("25 s"));
  std::string before;
  int layerBefore = 0;
  for (const int layer : {4, 4, 5, 6, 12}) {
    play.game->OnGameLayerChange(layer);
    play.run(3.2);
    const Child::Nodes lands = Child::shown(play.game->node("Backgrounds"));
    ASSERT_EQ(lands.size(), 1u);
    // Both exchanges yield the previous round's value, so the land must repeat exactly when the
    // layer does.
    EXPECT_EQ(std::exchange(before, lands[0]->name()) == lands[0]->name(), std::exchange(layerBefore, layer) == layer);
  }
  EXPECT_TRUE(play.see("45 s"));
}

}  // namespace app
