/*
 * Finds the differences as a child would, by comparing the look of each right-hand spot with its
 * twin on the left. The test taps one twin twice and expects the count to stay at one find.
 */
#include "app/gameshell/Child.h"

namespace app {

// The twins' names differ only in the letter, B on the one side and A on the other.
static Node& leftTwinOf(Child& child, const Node& spot) {
  std::string name = spot.name();
  std::ranges::replace(name, 'B', 'A');
  return child.node(name);
}
static std::string lookOf(const Node& spot) {
  for (const Node* look : spot.children())
    if (look->running()) return Child::picture(*look);
  return "";
}
static bool differs(Child& child, const Node& spot) { return lookOf(spot) != lookOf(leftTwinOf(child, spot)); }

PLAYER(T8L5) {
  child.pickAny([&](Node& spot) { return differs(child, spot); });
}

TEST(T8L5, TheLeftPictureAnswersTooAndAFindChosenAgainIsNoMiss) {
  GamePlayer play("T8L5", {.pkIndex = 3});
  Child child(play);
  Child::Nodes spots = child.choices();
  EXPECT_EQ(spots.size(), 9u);
  std::erase_if(spots, [&](Ref<Node> spot) { return !differs(child, *spot); });
  ASSERT_EQ(spots.size(), 3u);
  // The second tap hits a difference already found, which must neither count again nor end the
  // game.
  for (int taps = 0; taps < 2; ++taps) {
    play.tap(leftTwinOf(child, *spots.front()));
    play.run(4);
    EXPECT_TRUE(play.see("1/3"));
  }
  EXPECT_FALSE(play.over());
}

}  // namespace app
