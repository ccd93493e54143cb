/*
 * Plays a lesson in which pictures belong on numbered boards in the order of their names. The
 * scripted child and both tests sort the open choices by name, so the front one is the next right
 * picture and the back one serves as a mistake. Each test ends by waiting for one counted success
 * without an error.
 */
#include "app/gameshell/Child.h"

namespace app {

static Child::Nodes picturesInOrder(Child& child) {
  Child::Nodes left = child.choices();
  std::ranges::sort(left, {}, [](const Ref<Node>& item) { return item->name(); });
  return left;
}

PLAYER(T19L3) {
  const Child::Nodes left = picturesInOrder(child);
  Node& item = child.rightly() ? *left.front() : *left.back();
  // Carrying needs a board as well: with four pictures left 5 - 4 gives tiban_1, with one left
  // tiban_4.
  if (child.byRemote) child.press(item);
  else child.carry(item, child.node("tiban_" + std::to_string(5 - left.size())));
}

TEST(T19L3, SendsHomeWhatIsDroppedBesideOrReplacedAndJudgesOnlyAFullBoard) {
  GamePlayer play("T19L3");
  Child child(play);
  const Child::Nodes items = picturesInOrder(child);
  const Vec home = items[3]->position;
  play.drag(Child::placeOf(*items[3]), {0, -290});
  EXPECT_EQ(child.choices().size(), 4u);
  EXPECT_EQ(items[3]->position, home);
  // Item 3 takes slot 1 and item 0 then displaces it. Slots 3 and 2 are filled next, so one slot
  // is left for the press of item 3 below.
  for (const auto& [item, slot] : {std::pair{3, 1}, {0, 1}, {2, 3}, {1, 2}}) {
    child.carry(*items[size_t(item)], child.node("tiban_" + std::to_string(slot)));
    child.choices();
  }
  EXPECT_EQ(items[3]->position, home);
  child.press(*items[3]);
  EXPECT_TRUE(play.until(3, [&] { return play.game->currectCount == 1; }));
  EXPECT_EQ(play.game->errorCount, 0);
}

TEST(T19L3, ATapLeavesAPlacedPictureWhereItIsAndQuickTapsKeepTheirOrder) {
  GamePlayer play("T19L3");
  Child child(play);
  const Child::Nodes items = picturesInOrder(child);
  child.press(*items[0]);
  EXPECT_EQ(child.choices().size(), 3u);
  play.tapAt(Player::placeOf(*items[0]));
  play.run(1);
  EXPECT_EQ(child.choices().size(), 3u);
  for (const size_t item : {1, 2, 3}) {
    play.tapAt(Player::placeOf(*items[item]));
    play.run(0.6);
  }
  EXPECT_TRUE(play.until(15, [&] { return play.game->currectCount == 1; }));
  EXPECT_EQ(play.game->errorCount, 0);
}

}  // namespace app
