/*
 * Finds the odd picture as a child would, by comparing families, and checks how long a battle
 * lasts after the answer. A card's family is found by looking for its picture among the members
 * under sets.
 */
#include "app/gameshell/Child.h"

namespace app {

static std::string familyOf(Child& child, const Node& card) {
  for (const Node* family : child.node("sets").children())
    for (const Node* member : family->children())
      if (Child::picture(*member) == Child::picture(card)) return family->name();
  return "";
}

PLAYER(T19L4) {
  child.pick([&](Node& card) {
    const auto isKin = [&](const Node* other) { return familyOf(child, *other) == familyOf(child, card); };
    // The card itself is counted too, so a count of one means that no other card shares its
    // family.
    return std::ranges::count_if(card.parent()->children(), isKin) == 1;
  });
}

TEST(T19L4, TellsABattleWhenTheHitHasLanded) {
  const struct {
    int round;
    bool wins;
    double seconds;
  } cases[] = {{1, true, 2.1}, {3, true, 3.6}, {2, false, 2.3}};
  for (const auto& [round, wins, seconds] : cases) {
    GamePlayer play("T19L4", {.pkIndex = round});
    Child(play).answer(wins);
    const double answered = Time::now;
    ASSERT_TRUE(play.until(5, [&] { return play.over(); }));
    EXPECT_NEAR(Time::now - answered, seconds, 0.15);
  }
}

}  // namespace app
