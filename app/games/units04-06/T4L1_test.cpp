/*
 * Plays T4L1 by looking up the word for each picture's node name and picking the goods whose word
 * the question contains. The test checks that a miss keeps the wish and that three purchases end
 * up in the cart.
 */
#include "app/gameshell/Child.h"

namespace app {

PLAYER(T4L1) {
  static const std::map<std::string, std::string> called = {
      {"glass-of-milk", "牛奶"}, {"honey-pot", "蜂蜜"},  {"egg", "鸡蛋"},
      {"umbrella", "雨伞"},      {"toothbrush", "牙刷"}, {"running-shoe", "鞋子"},
      {"soccer-ball", "足球"},   {"crayon", "蜡笔"},     {"teddy-bear", "小熊"}};
  // at() throws for a picture that the table lacks.
  child.pick([&](Node& goods) { return child.reads(called.at(goods.child("picture").nth(0).name())); });
}

TEST(T4L1, KeepsItsWishAfterAMissAndPutsEachPurchaseIntoTheCart) {
  GamePlayer play("T4L1");
  Child child(play);
  child.answer(false);
  const std::string wish = child.text(child.node("question"));
  child.choices();
  EXPECT_TRUE(child.reads(wish));
  for (int stall = 1; stall <= 3; ++stall) child.answer(true);
  ASSERT_TRUE(play.until(6, [&] { return play.over(); }));
  EXPECT_EQ(child.node("load").children().size(), 3);
}

}  // namespace app
