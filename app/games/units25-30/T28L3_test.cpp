/*
 * Plays the portrait game by comparing the clip visible on a card with the one on the question
 * panel, and checks how an early tap behaves.
 */
#include "app/gameshell/Child.h"

namespace app {
namespace {

std::string whoIsOn(const Node& panel) {
  for (const Node* figure : panel.children())
    for (const Node* look : figure->children())
      if (look->running() && look->pose.alpha > 0) return look->name();
  return "";
}

}  // namespace

PLAYER(T28L3) {
  child.pick([&](Node& card) { return whoIsOn(card) == whoIsOn(child.node("timu")); });
}

TEST(T28L3, ACardThatIsTouchedTooEarlyBouncesAtOnceAndCountsInAMoment) {
  GamePlayer play("T28L3");
  play.run(5);
  Node& card = play.game->node("daan/1");
  play.tap(card);
  play.run(0.08);
  // Shrinking from 0.6 to 0.5 takes 0.1 seconds, so 0.08 seconds in it is past halfway.
  EXPECT_LT(card.scale.x, 0.55);
  play.run(2);
  EXPECT_FLOAT_EQ(card.scale.x, 0.6f);
  EXPECT_EQ(play.game->currectCount + play.game->errorCount, 1);
}

}  // namespace app
