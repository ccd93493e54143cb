#include "app/gameshell/Child.h"

namespace app {

using Counts = std::map<char, int>;  // by kind

static Counts germsSeen(Child& child) {
  Counts counts;
  for (const Node* germ : child.node("germsParent").children()) counts[germ->name().front()] += germ->running();
  return counts;
}
static void watchScan(Child& child) {
  child.waitUntil([&] {
    const Node& germs = child.node("germsParent");
    if (germs.running() && !germs.children().empty()) child.memory<Counts>() = germsSeen(child);
    return !child.open().empty();
  });
}
static int askedCount(Child& child) {
  return child.memory<Counts>().at(Child::shown(child.node("answerGermsParent")).at(0)->name().front());
}

PLAYER(T7L2) {
  watchScan(child);
  child.pick([&](Node& box) { return child.text(box) == std::to_string(askedCount(child)); });
}

TEST(T7L2, AsksForMoreGermsEachLevelAndHidesNoneBehindAnother) {
  for (int level = 1; level <= 3; ++level) {
    GamePlayer play("T7L2", {.pkIndex = level, .seed = uint64_t(level)});
    Child child(play);
    watchScan(child);
    child.wait(0.5);
    EXPECT_TRUE(askedCount(child) == level || askedCount(child) == level + 1);
    EXPECT_EQ(std::ranges::count(play.sounds, "t7l2scanner"), 2);
    for (const Node* one : child.node("germsParent").children()) {
      for (const Node* other : one->parent()->children())
        EXPECT_TRUE(one == other || squaredLength(one->position - other->position) >= 24 * 24);
    }
  }
}

TEST(T7L2, AMissShowsTheGermsButNoThirdScan) {
  GamePlayer play("T7L2");
  Child child(play);
  child.answer(false);
  play.run(0.5);
  EXPECT_TRUE(child.node("germsParent").running());
  child.choices();
  EXPECT_FALSE(child.node("germsParent").running());
  EXPECT_EQ(std::ranges::count(play.sounds, "t7l2scanner"), 2);
}

}  // namespace app
