#include "app/games/units13-18/GuidedGame_test.h"

namespace app {

// Into the lane of its letter; or, to err, into another one.
static void leadToCart(Child& child, const Ref<Node>& parcel) {
  const bool meansWell = child.rightly();
  float goal = 0;
  for (const char* carts : {"qianjingGame1", "qianjingGame2", "qianjingGame3"})
    for (const Ref<Node>& cart : Child::shown(child.node(carts)))
      if ((Child::text(*cart) == Child::text(*parcel)) == meansWell) goal = Child::placeOf(*cart).x;
  while (parcel && std::abs(goal - Child::placeOf(*parcel).x) > 20) {
    child.steer(goal < Child::placeOf(*parcel).x ? Key::Left : Key::Right);
    child.wait(0.15);
  }
}

PLAYER(T14L3) {
  child.waitForControl();
  if (child.see("jiantou")) return child.steer(Key::Left);
  if (child.see("jiantou2")) return child.steer(Key::Down);
  const Ref<Node> parcel = child.node("xiangzi").children().back();
  child.wait(0.5);
  leadToCart(child, parcel);
  if (parcel) child.steer(Key::Down);
  child.waitUntil([&] { return !parcel; });
  child.wait(0.1);
}

TEST(T14L3, ASecondPushForwardDoesNotThrowTheNextParcel) {
  GamePlayer play("T14L3", {.pkIndex = 1});
  Child child(play);
  child.waitForControl();
  const Node& parcels = child.node("xiangzi");
  const Ref<Node> first = parcels.children().back();
  leadToCart(child, first);
  play.press(Key::Down);
  child.waitUntil([&] { return !child.hasControl(); });
  play.press(Key::Down);
  child.waitUntil([&] { return !first; });
  const Ref<Node> next = parcels.children().back();
  play.run(2);
  EXPECT_TRUE(next);
}

TEST(T14L3, TakesAParcelAwayForAWrongLandingButNeverBelowNone) {
  GamePlayer play("T14L3");
  Child child(play);
  while (!play.heard("T14L3WupingKuaisuXiahua")) child.answer(true);
  for (const auto& [isRight, count] : {std::pair(false, "0/10"), {true, "1/10"}, {true, "2/10"}, {false, "1/10"}}) {
    child.answer(isRight);
    EXPECT_EQ(Child::text(child.node("counter")), count);
  }
  EXPECT_EQ(play.game->errorCount, 2);
  EXPECT_EQ(play.game->currectCount, 0);
}

}  // namespace app
