/*
 * Answers rightly until the first layer's count goes up, gathering every meteor node seen on the
 * way. Three different ones must have appeared by then.
 */
#include "app/games/units25-30/MeteorGame_test.h"

namespace app {

PLAYER(T403L1, .stumbles = true, .battleRound = 0) { shootMeteors(child); }

TEST(T403L1, BeginsWithTheFirstLayerAndTakesThreeHitsForIt) {
  GamePlayer play("T403L1");
  Child child(play);
  std::set<Ref<Node>> seen;
  while (play.game->currectCount == 0) {
    child.answer(true);
    for (Node* meteor : play.game->node("meteors").children()) seen.insert(meteor);
  }
  EXPECT_TRUE(play.see("第1关"));
  EXPECT_EQ(seen.size(), 3u);
}

}  // namespace app
