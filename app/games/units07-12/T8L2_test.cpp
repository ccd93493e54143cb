#include "app/gameshell/Child.h"

namespace app {

PLAYER(T8L2) {
  child.pick([&](Node& item) {
    const Ref<Node> outline = child.see("outline_" + item.children().back()->name());
    return outline && outline->parent()->child("light").running();
  });
}

TEST(T8L2, TheSecondFoodIsWrongForTheFirstSlotAndOnlyTheSecondSlotEarnsTheTick) {
  GamePlayer play("T8L2");
  Child child(play);
  child.pick([](Node& item) { return bool(item.find("yumi")); });
  child.choices();
  EXPECT_EQ(play.game->errorCount, 1);
  EXPECT_TRUE(child.node("copies").children().empty());
  for (const int filled : {1, 2}) {
    child.answer(true);
    ASSERT_TRUE(play.until(3, [&] { return play.game->currectCount == filled; }));
    play.run(0.3);
    EXPECT_EQ(child.node("dui").running(), filled == 2);
  }
  EXPECT_TRUE(play.see("yu_Stage1") && play.see("yumi_Stage1"));
}

}  // namespace app
