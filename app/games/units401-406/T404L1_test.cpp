/*
 * Sets layers 0, 2, 5 and 15 and times how long the cages take until a choice opens, to within 0.2
 * seconds. The focus must then stand at one fixed place.
 */
#include "app/games/units31-36/CageGame_test.h"

namespace app {

PLAYER(T404L1, .battleRound = 0) { followCages(child); }

TEST(T404L1, ShufflesEachLayerForItsOwnTime) {
  GamePlayer play("T404L1");
  Child child(play);
  play.run(4.5);
  for (const auto& [layer, seconds] : {std::pair{0, 4.5 + 6.3}, {2, 4 + 7.8}, {5, 4.5 + 5.7}, {15, 4.5 + 7.1}}) {
    play.game->OnGameLayerChange(layer);
    const double began = Time::now;
    ASSERT_TRUE(play.until(20, [&] { return !child.open().empty(); }));
    EXPECT_NEAR(Time::now - began, 0.2 + seconds, 0.2) << layer;
    EXPECT_EQ(Input::focus->position, (Vec{-388, 127}));
  }
}

}  // namespace app
