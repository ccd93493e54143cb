#include "app/gameshell/Child.h"

namespace app {

static Child::Nodes shownOf(Child& child, const char* part) {
  for (Node* scene : child.node("myScenes").children())
    if (scene->running()) return child.shown(scene->child(part));
  return {};
}

PLAYER(T10L4) {
  auto& seenAt = child.memory<std::map<float, std::string>>();
  child.waitUntil([&] {
    for (const Ref<Node>& animal : shownOf(child, "animals")) seenAt[animal->position.x] = animal->name();
    return !child.open().empty();
  });
  const float glowing = shownOf(child, "tips").at(0)->position.x;
  child.pick([&](Node& card) { return card.name() == seenAt[glowing]; });
}

TEST(T10L4, ShowsAllFourEachInItsPlaceButNoneOnceAPlaceGlows) {
  std::set<float> placesOfLion;
  for (uint64_t seed = 1; seed <= 6; ++seed) {
    GamePlayer play("T10L4", {.pkIndex = 3, .seed = seed});
    Child child(play);
    std::set<std::string> seen;
    child.waitUntil([&] {
      for (const Ref<Node>& animal : shownOf(child, "animals")) seen.insert(animal->name());
      return !shownOf(child, "tips").empty();
    });
    EXPECT_EQ(seen.size(), 4);
    EXPECT_TRUE(shownOf(child, "animals").empty());
    placesOfLion.insert(child.node("myScenes/2/animals/shizi").position.x);
  }
  EXPECT_EQ(placesOfLion.size(), 1);
}

}  // namespace app
