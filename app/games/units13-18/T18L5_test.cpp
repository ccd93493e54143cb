/*
 * Plays T18L5 by remembering the figure that is shown alone and picking that same node later, and
 * checks when choosing opens on each level and how the figures then stand.
 */
#include "app/gameshell/Skill_test.h"

namespace app {

PLAYER(T18L5) {
  Ref<Node>& followed = child.memory<Ref<Node>>();
  child.waitUntil([&] {
    const Child::Nodes figures = Child::shown(child.node("npcPanel"));
    if (figures.size() == 1) followed = figures.front();
    return !child.open().empty();
  });
  child.pick([&](Node& figure) { return followed == figure; });
}

TEST(T18L5, IsFollowedSlowerAfterLosses) { expectFollowedSlower("T18L5"); }

TEST(T18L5, EachLevelHasItsFiguresAndItsTimeAndAllEndMaskedInARow) {
  const struct {
    size_t figures;
    double opens;
  } levels[] = {{3, 8.5}, {4, 9.9}, {4, 11.3}};
  // The opening times follow the show: five swaps of 1.4 s plus 1 s, then 0.5 s in StartSelect,
  // give 8.5.
  for (const int level : {1, 2, 3}) {
    GamePlayer play("T18L5", {.pkIndex = level});
    Child child(play);
    play.run(5 + 3 + levels[level - 1].opens - 0.1);
    EXPECT_TRUE(child.open().empty());
    play.run(0.3);
    std::set<long> places;
    for (const Ref<Node>& figure : child.open())
      if (figure->child("mask").alpha == 1 && std::abs(figure->position.y) < 1)
        places.insert(std::lround(figure->position.x));
    EXPECT_EQ(places.size(), levels[level - 1].figures);
  }
}

}  // namespace app
