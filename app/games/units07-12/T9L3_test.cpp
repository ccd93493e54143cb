/*
 * Notes the last point of each running wire under its colour and then picks the label that stands
 * there for the colour being read, while the test puts one wrong answer between two runs of right
 * ones and checks both counts.
 */
#include "app/gameshell/Child.h"

namespace app {

static const std::map<std::string, std::string> wires = {
    {"红色", "hongxian"}, {"橙色", "chengxian"}, {"黄色", "huangxian"}, {"绿色", "lvxian"}, {"蓝色", "lanxian"}};

PLAYER(T9L3) {
  auto& ends = child.memory<std::map<std::string, Vec>>();
  // The ends are gathered during the wait because only running wires are read; the pick below can
  // compare labels with nothing but these.
  child.waitUntil([&] {
    for (const auto& [colour, name] : wires) {
      Node& wire = *child.node(name).children().front();
      if (wire.running()) ends[colour] = wire.get<Shape>().points.back();
    }
    return !child.open().empty();
  });
  child.pick([&](Node& label) {
    return std::ranges::any_of(ends, [&](const auto& end) {
      return child.reads(end.first) && squaredLength(end.second - label.position) < 1;
    });
  });
}

TEST(T9L3, CountsTheWiresOfTheLastCircuitThoughATryFailed) {
  GamePlayer play("T9L3");
  Child child(play);
  for (int wire = 0; wire < 3 + 2; ++wire) child.answer(true);
  child.answer(false);
  ASSERT_TRUE(play.until(4, [&] { return bool(child.node("front").has<Picture>()); }))
      << "the old circuit is wiped away";
  for (int wire = 0; wire < 4 + 5; ++wire) child.answer(true);
  ASSERT_TRUE(play.until(5, [&] { return play.over(); }));
  EXPECT_EQ(play.game->currectCount, 1 + 5);
  EXPECT_EQ(play.game->errorCount, 1);
}

}  // namespace app
