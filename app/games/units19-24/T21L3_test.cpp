#include "app/gameshell/Child.h"

namespace app {

PLAYER(T21L3) {
  std::vector<std::string>& seen = child.memory<std::vector<std::string>>();
  child.waitUntil([&] {
    const Child::Nodes shown = Child::shown(child.node("ShapSpines"));
    if (!shown.empty()) seen.clear();
    for (const Ref<Node>& pattern : shown) seen.push_back(Child::picture(*pattern));
    return !child.open().empty();
  });
  const auto isFull = [](Node* ring) { return ring->child("held").active(); };
  const size_t placed = size_t(std::ranges::count_if(child.node("yuanhuans").children(), isFull));
  const std::string wanted = seen.at(child.rightly() ? placed : 2 - placed);
  const Child::Nodes moles = child.choices();
  ASSERT_EQ(std::ranges::count(moles, wanted, [](const Ref<Node>& mole) { return Child::picture(*mole); }), 1);
  for (const Ref<Node>& mole : moles)
    if (Child::picture(*mole) == wanted) child.press(*mole);
}

TEST(T21L3, AMoleHitTwiceFillsOneRing) {
  GamePlayer play("T21L3");
  Child child(play);
  for (int hits = 0; hits < 3; ++hits) child.press(*child.choices().front());
  child.wait(3);
  EXPECT_EQ(std::ranges::count(play.sounds, "t21l3imgmove"), 1);
  EXPECT_EQ(play.game->errorCount + play.game->currectCount, 0);
}

}  // namespace app
