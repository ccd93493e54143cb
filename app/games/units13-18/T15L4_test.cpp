#include "app/gameshell/Skill_test.h"

namespace app {

// The child sees into which jar the pearl falls, and keeps its eyes on that one.
PLAYER(T15L4) {
  Ref<Node>& followed = child.memory<Ref<Node>>();
  child.waitUntil([&] {
    for (const Ref<Node>& jar : child.node("qiu").running() ? Child::shown(child.node("guanzis")) : Child::Nodes())
      if (squaredLength(Child::placeOf(*jar) - Child::placeOf(child.node("qiu"))) < 40 * 40) followed = jar;
    return !child.open().empty();
  });
  child.pick([&](Node& jar) { return followed == jar; });
}

TEST(T15L4, IsFollowedSlowerAfterLosses) { expectFollowedSlower("T15L4"); }

TEST(T15L4, MovesItsJarsAsOftenAsTheStageSaysAndLeavesThemInARow) {
  const struct {
    int stage, moves;
    std::vector<float> places;
  } cases[] = {{1, 8, {-420, 0, 420}}, {3, 10, {-467.64f, -155.88f, 155.88f, 467.64f}}};
  for (const auto& [stage, moves, places] : cases) {
    GamePlayer play("T15L4", {.pkIndex = stage});
    Child::Nodes jars = Child(play).choices();
    EXPECT_EQ(std::ranges::count(play.sounds, "t15l4guanzihuanwei"), moves);
    ASSERT_EQ(jars.size(), places.size());
    std::ranges::sort(jars, {}, [](Ref<Node> jar) { return jar->position.x; });
    for (size_t i = 0; i < jars.size(); ++i) EXPECT_LT(squaredLength(jars[i]->position - Vec{places[i], -90}), 0.01);
  }
}

}  // namespace app
