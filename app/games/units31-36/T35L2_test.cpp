/*
 * Plays the bee game as a child would, by remembering which bees had a visible body while the
 * light was on, until the choices open. The player counts the remembered bees by picture and picks
 * the card of the largest group. The test checks for three rounds that the light reaches the whole
 * swarm and that the darts destroy one kind.
 */
#include "app/gameshell/Child.h"

namespace app {

using SeenBees = std::set<Ref<Node>>;

static void watchTheLight(Child& child, SeenBees& seen) {
  child.waitUntil([&] {
    for (const Node* slot : child.node("mifeng").children())
      for (Node* bee : slot->children())
        if (bee->child("body").running() && child.node("zhezhao").running()) seen.insert(bee);
    return !child.open().empty();
  });
}

PLAYER(T35L2) {
  SeenBees& seen = child.memory<SeenBees>();
  watchTheLight(child, seen);
  std::map<std::string, int> counts;
  for (const Ref<Node>& bee : seen)
    if (bee) ++counts[Child::picture(bee->child("body"))];
  const auto most = std::ranges::max_element(counts, {}, [](const auto& kind) { return kind.second; });
  child.pick([&](Node& card) { return Child::picture(card.child("body")) == most->first; });
}

TEST(T35L2, TheLightShowsEveryBeeAndTheDartsTakeOneKind) {
  for (int round = 1; round <= 3; ++round) {
    GamePlayer play("T35L2", {.pkIndex = round});
    Child child(play);
    SeenBees& seen = child.memory<SeenBees>();
    watchTheLight(child, seen);
    // Round 1 has 2 + 3 + 4 = 9 bees.
    EXPECT_EQ(int(seen.size()), 6 + 3 * round);
    child.answer(true);
    play.run(2.8 + 0.5 * (round + 3));
    // A destroyed bee leaves an empty Ref; the leading kind has round + 3 bees.
    EXPECT_EQ(std::ranges::count(seen, Ref<Node>()), round + 3);
  }
}

}  // namespace app
