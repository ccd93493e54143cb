#include "app/games/units13-18/GuidedGame_test.h"

namespace app {

PLAYER(T14L1) {
  child.waitForControl();
  const bool practises = bool(child.see("totualFinger"));
  if (!practises) child.waitUntil([&] { return bool(child.see("ban_3")); });
  child.look();
  const std::string toy = Child::shown(child.node("wanju")).back()->name();
  Key way = Key::Up;
  for (const auto& [board, key] : {std::pair("ban_1", Key::Left), {"ban_2", Key::Down}, {"ban_3", Key::Right}})
    if (toy == "wanju_" + shownIn(child.node(board).child("kinds"))) way = key;
  if (!practises && !child.rightly()) way = way == Key::Up ? Key::Left : Key::Up;
  child.steer(way);
  child.wait(0.3);
}

TEST(T14L1, PractisesOnlyTheWayItShowsAndLaterHintsAtTheRightOne) {
  GamePlayer play("T14L1");
  Child child(play);
  child.waitForControl();
  play.press(Key::Left);
  play.run(2);
  EXPECT_EQ(child.node("wanju_zuqiu").position, Vec());
  play.tap(child.node("ban_2"));
  play.run(0.5);
  child.answer(true);
  child.waitForControl();
  EXPECT_EQ(play.game->currectCount + play.game->errorCount, 0);
  EXPECT_LT(play.game->timerCount, 2);
  play.run(9);
  EXPECT_EQ(shownIn(child.node("arrows")), "");
  play.run(1);
  const Vec arrow = Child::shown(child.node("arrows")).at(0)->position;
  play.drag(Vec(), arrow);
  play.run(1.5);
  EXPECT_EQ(play.game->currectCount, 1);
}

TEST(T14L1, AToyThatWentAstrayShowsWhereItBelongs) {
  GamePlayer play("T14L1", {.pkIndex = 1});
  Child child(play);
  child.waitForControl();
  play.run(1.2);  // until all boards are there
  const Ref<Node> toy = Child::shown(child.node("wanju")).back();
  const bool isWanted = toy->name().find("ganrao") == std::string::npos;
  play.press(isWanted ? Key::Up : Key::Left);
  ASSERT_TRUE(play.until(3, [&] { return bool(play.see("cuo")); }));
  play.run(0.6);
  ASSERT_TRUE(toy->running());
  EXPECT_EQ(isWanted, toy->position.y <= 0);
}

}  // namespace app
