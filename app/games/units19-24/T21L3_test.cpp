/*
 * Remembers the patterns while the board shows them and hits the moles that carry them, in order
 * or reversed. The tests cover hits made faster than the cards fly and repeated hits on one mole.
 */
#include "app/gameshell/Child.h"

namespace app {

static void watch(Child& child, std::vector<std::string>& seen) {
  child.waitUntil([&] {
    const Child::Nodes shown = Child::shown(child.node("ShapSpines"));
    // Patterns appear one by one and vanish together, so the list is rebuilt while some are shown
    // and keeps all three afterwards.
    if (!shown.empty()) seen.clear();
    for (const Ref<Node>& pattern : shown) seen.push_back(Child::picture(*pattern));
    return !child.open().empty();
  });
}
static Ref<Node> moleWith(const Child::Nodes& moles, const std::string& pattern) {
  const auto shows = [&](const Ref<Node>& mole) { return Child::picture(*mole) == pattern; };
  EXPECT_EQ(std::ranges::count_if(moles, shows), 1);
  return *std::ranges::find_if(moles, shows);
}

PLAYER(T21L3) {
  std::vector<std::string>& seen = child.memory<std::vector<std::string>>();
  watch(child, seen);
  const auto isFull = [](Node* ring) { return ring->child("held").active(); };
  const size_t placed = size_t(std::ranges::count_if(child.node("yuanhuans").children(), isFull));
  // A wrong try goes backwards: third, second, first.
  const std::string wanted = seen.at(child.rightly() ? placed : 2 - placed);
  child.press(*moleWith(child.choices(), wanted));
}

TEST(T21L3, QuickHitsCountInTheirOrder) {
  GamePlayer play("T21L3");
  Child child(play);
  std::vector<std::string> seen;
  watch(child, seen);
  const Child::Nodes moles = child.choices();
  for (const std::string& pattern : seen) {
    play.tapAt(Player::placeOf(*moleWith(moles, pattern)));
    // Shorter than the 1.5 seconds a card takes to arrive, so the next hits have to queue.
    play.run(0.4);
  }
  EXPECT_TRUE(play.until(8, [&] { return play.game->currectCount == 1; }));
  EXPECT_EQ(play.game->errorCount, 0);
}

TEST(T21L3, AMoleHitTwiceFillsOneRing) {
  GamePlayer play("T21L3");
  Child child(play);
  // Only the first hit adds a pattern, so two rings stay empty and nothing is judged.
  for (int hits = 0; hits < 3; ++hits) child.press(*child.choices().front());
  child.wait(3);
  EXPECT_EQ(std::ranges::count(play.sounds, "t21l3imgmove"), 1);
  EXPECT_EQ(play.game->errorCount + play.game->currectCount, 0);
}

}  // namespace app
