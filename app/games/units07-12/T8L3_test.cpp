#include "app/gameshell/Child.h"

namespace app {

static bool isWished(Child& child, const Node& piece) {
  return bool(Child::shown(child.node("wish")).at(0)->find(piece.name().substr(0, piece.name().find('('))));
}
static long wishedOn(Child& child, const Node& grill) {
  return std::ranges::count_if(grill.children().back()->children(),
                               [&](Node* piece) { return isWished(child, *piece); });
}

PLAYER(T8L3) {
  child.pick([&](Node& grill) {
    return 2 * wishedOn(child, grill) >
           wishedOn(child, child.node("doutuansShaokaojia")) + wishedOn(child, child.node("mimilesShaokaojia"));
  });
}

TEST(T8L3, ATapOnTheCookChoosesAndBothTablesAreCountedAloud) {
  for (int stage = 1; stage <= 3; ++stage) {
    GamePlayer play("T8L3", {.pkIndex = stage, .seed = uint64_t(stage)});
    Child child(play);
    std::vector<long> counts;
    for (const Ref<Node>& grill : child.choices()) {
      const std::vector<Node*>& pieces = grill->children().back()->children();
      ASSERT_EQ(pieces.size(), 12u);
      EXPECT_TRUE(isWished(child, *pieces.back()));
      counts.push_back(wishedOn(child, *grill));
    }
    play.tap(child.node(counts[0] > counts[1] ? "doutuan/body" : "mimile/body"));
    ASSERT_TRUE(play.until(12, [&] { return play.over(); }));
    EXPECT_EQ(play.battle, std::vector{PkResultTypeEnum::Win});
    for (long number = 2; number <= 7; ++number) {
      EXPECT_EQ(std::ranges::count(play.sounds, "t8l3n" + std::to_string(number)),
                (counts[0] >= number) + (counts[1] >= number));
    }
  }
}

}  // namespace app
