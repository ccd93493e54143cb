#include "app/gameshell/Child.h"

namespace app {

static bool looksWrong(Node& area) { return area.find("odd") && area.find("odd")->running(); }

PLAYER(T12L1) { child.pickAny(looksWrong); }

TEST(T12L1, LeavesNothingOfEarlierRoomsAndCountsSixFinds) {
  GamePlayer play("T12L1");
  Child child(play);
  child.choices();
  EXPECT_LT(play.game->timerCount, 4);  // the title is no play
  child.answer(true);
  const Child::Nodes areas = child.choices();
  EXPECT_EQ(Child::text(child.node("differences")), "0/2");
  play.tapAt({-162, 88});  // between two areas, where one of the first room was
  play.run(1);
  EXPECT_EQ(play.game->errorCount, 0);
  ASSERT_EQ(areas.size(), 6);
  for (const Ref<Node>& area : areas) child.moveFocusTo(*area);

  const Ref<Node> found = *std::ranges::find_if(areas, [](const Ref<Node>& area) { return looksWrong(*area); });
  child.press(*found);
  child.choices();
  child.press(*found);
  play.run(0.6);
  EXPECT_EQ(play.game->errorCount, 1);
  EXPECT_FALSE(child.node("cuo").running());
  while (play.game->currectCount < 6) {
    child.answer(true);
    play.run(0.5);
  }
  EXPECT_TRUE(play.until(4, [&] { return play.over(); }));
}

}  // namespace app
