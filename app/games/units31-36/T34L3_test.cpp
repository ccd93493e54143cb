/*
 * Counts balls by where they lie, independently of the game's own counters, and answers from that.
 * The tests compare both counts over several throws and cover an empty basket.
 */
#include "app/gameshell/Child.h"
#include "engine/physics.h"

namespace app {

// Those of a colour that have come down between the basket's walls.
static int ballsInTheBasket(Child& child, const char* colour) {
  int count = 0;
  // A ball changes its parent from Parent to EnterParent on its way in, so both groups are
  // searched.
  for (const char* group : {"Parent", "EnterParent"}) {
    for (const Node* ball : child.node(group).children()) {
      // Measured in the basket's frame, so the limits hold wherever it stands.
      const Vec place = child.node("lankuang").frame().in(ball->worldPosition());
      count += ball->name().starts_with(colour) && std::abs(place.x) < 160 && std::abs(place.y) < 150;
    }
  }
  return count;
}

PLAYER(T34L3) {
  child.choices();
  // Three reds and five greens give -2, so the card for more greens is picked.
  const int lead = ballsInTheBasket(child, "hong") - ballsInTheBasket(child, "lv");
  child.pick([&](Node& card) { return child.text(card) == (lead > 0 ? "红球多" : lead < 0 ? "绿球多" : "一样多"); });
}

TEST(T34L3, CountsTheBallsThatLieInTheBasket) {
  for (int round = 1; round <= 3; ++round) {
    // Four seeds for each of three rounds vary the number and spread of throws.
    for (uint64_t seed = 1; seed <= 4; ++seed) {
      GamePlayer play("T34L3", {.pkIndex = round, .seed = seed});
      Child child(play);
      child.choices();
      const int reds = ballsInTheBasket(child, "hong"), greens = ballsInTheBasket(child, "lv");
      EXPECT_GE(reds + greens, 2) << "the throws do not come down at the basket";
      EXPECT_EQ(child.text(child.node("HongText")), "红色球=" + std::to_string(reds));
      EXPECT_EQ(child.text(child.node("LvText")), "绿色球=" + std::to_string(greens));
    }
  }
}

TEST(T34L3, ShowsZerosWhenNoBallEnters) {
  GamePlayer play("T34L3");
  Child child(play);
  child.answer(true);
  child.node("court").get<Physics>().gravity.y = -40;  // the next throws fall short
  // With no ball in, 0 equals 0 and the card for equal numbers is right, hence two correct answers
  // below.
  child.answer(true);
  play.run(1.3);
  EXPECT_TRUE(play.see("红色球=0"));
  EXPECT_TRUE(play.see("绿色球=0"));
  play.run(0.5);
  EXPECT_EQ(play.game->currectCount, 2);
}

}  // namespace app
