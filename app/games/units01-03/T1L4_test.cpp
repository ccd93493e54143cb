#include "app/gameshell/Child.h"

namespace app {

PLAYER(T1L4) {
  child.pick([&](Node& slot) { return child.picture(slot) == child.picture(child.node("wish")); });
}

TEST(T1L4, JudgesWhenTheClawHasRisenAndPutsAWrongFruitBack) {
  GamePlayer play("T1L4");
  Child child(play);
  child.answer(false);
  play.run(4.9);
  EXPECT_EQ(play.game->errorCount, 0);
  for (const Ref<Node>& slot : child.choices()) EXPECT_TRUE(slot->find("fruit"));
  EXPECT_EQ(play.game->errorCount, 1);
}

TEST(T1L4, ServesFruitByFruitAndWhatIsEatenIsGone) {
  GamePlayer play("T1L4");
  Child child(play);
  const auto served = [&] {
    return std::ranges::count_if(child.node("fruits_locations").children(), [](const Node* slot) {
      const Ref<Node> fruit = slot->find("fruit");
      return fruit && fruit->scale.x > 0;
    });
  };
  ASSERT_TRUE(play.until(15, [&] { return bool(play.see("wish")); }));
  play.run(0.8);
  EXPECT_EQ(served(), 2);
  child.answer(true);
  play.run(7.15);
  EXPECT_EQ(served(), 0);
}

TEST(T1L4, GrabsWhenTheClawHasArrivedAlsoForWhoeverPressedBefore) {
  GamePlayer play("T1L4");
  Child(play).choices();
  play.press(Key::Right);
  play.run(0.2);
  play.press(Key::Enter);
  play.run(0.2);
  EXPECT_FALSE(play.heard("T1L4Claw"));
  play.run(0.6);
  EXPECT_TRUE(play.heard("T1L4Claw"));
}

}  // namespace app
