/*
 * Plays the lesson by adding up: the player reads from the board what each vehicle is worth and
 * picks the reactor with the highest sum. The test draws loads with six seeds in a battle and
 * expects different totals, and no open choice after a miss.
 */
#include "app/gameshell/Child.h"

namespace app {

static int powerOf(Child& child, Node& area) {
  int total = 0;
  for (const Node* vehicle : area.parent()->child("load").children()) {
    // The name up to the bracket is the kind, which also names the text with its worth on the
    // board.
    const std::string kind = vehicle->name().substr(0, vehicle->name().find('('));
    // The boards of other rounds hang there too, so only the active one is read.
    for (Node* board : child.node("tiban").children())
      if (board->active()) total += std::stoi(Child::text(board->child("worth_" + kind)).substr(2));
  }
  return total;
}

PLAYER(T26L3) {
  int most = 0;
  for (const Ref<Node>& area : child.choices()) most = std::max(most, powerOf(child, *area));
  child.pick([&](Node& area) { return powerOf(child, area) == most; });
}

TEST(T26L3, LoadsThreeToFiveVehiclesOfDifferentTotalsAndStaysShutAfterALostBattle) {
  for (uint64_t seed = 1; seed <= 6; ++seed) {
    GamePlayer play("T26L3", {.pkIndex = 3, .seed = seed});
    Child child(play);
    std::set<int> totals;
    for (const Ref<Node>& area : child.choices()) {
      totals.insert(powerOf(child, *area));
      const size_t count = area->parent()->child("load").children().size();
      EXPECT_TRUE(count >= 3 && count <= 5) << count;
    }
    EXPECT_EQ(totals.size(), 3u);
    child.answer(false);
    play.run(1.5);
    EXPECT_TRUE(child.open().empty());
  }
}

}  // namespace app
