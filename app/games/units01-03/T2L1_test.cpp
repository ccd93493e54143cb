#include "app/gameshell/Child.h"

namespace app {

// Takes the first fruit of the order that is not yet on the plates often enough.
PLAYER(T2L1) {
  static const char* const fruits[] = {"香蕉", "苹果", "梨", "菠萝", "西瓜", "草莓"};  // as the cards lie
  child.pickAny([&](Node& card) {
    const std::string fruit = fruits[card.name().back() - '1'];
    int wanted = child.reads(fruit);
    for (const char* two : {"两个", "两根", "两块", "两颗"}) wanted += child.reads(two + fruit);
    for (const Ref<Node>& plate : child.shown(child.node("plates")))
      wanted -= plate->child("fruit").active() && child.picture(plate->child("fruit")) == child.picture(card);
    return wanted > 0;
  });
}

TEST(T2L1, JudgesWhenThePlatesAreFullAndAsksAgainInTheSameRound) {
  GamePlayer play("T2L1");
  Child child(play);
  for (int plate = 1; plate <= 2; ++plate) child.answer(true);
  for (int plate = 1; plate <= 4; ++plate) {
    EXPECT_EQ(play.game->errorCount, 0);
    EXPECT_FALSE(play.see("wish"));
    child.answer(plate > 1);
  }
  play.run(1);
  EXPECT_EQ(child.shown(child.node("wish/list")).size(), 4);  // what it should have been
  child.choices();
  EXPECT_EQ(play.game->errorCount, 1);
  EXPECT_EQ(child.shown(child.node("plates")).size(), 4);
  EXPECT_FALSE(play.see("Image_1/fruit"));
  EXPECT_FALSE(play.see("wish")) << "a question is told by voice alone";
}

}  // namespace app
