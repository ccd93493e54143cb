/*
 * Finds answers by the solid that is visible beside a touch area and the name in the asked text.
 * The test sits through the prologue, then checks that an emptied pedestal costs no error and gets
 * no hint.
 */
#include "app/gameshell/Child.h"

namespace app {
namespace {

bool holdsAskedSolid(const Child& child, Node& touch) {
  static const std::pair<const char*, const char*> names[] = {
      {"changfangti", "长方体"}, {"yuanzhu", "圆柱"}, {"yuanzhui", "圆锥"}, {"zhengfangti", "正方体"}};
  for (const auto& [solid, name] : names)
    if (touch.parent()->child(solid).pose.alpha > 0) return child.reads(name);
  return false;
}

bool isEmpty(Node& touch) {
  const auto stands = [&](const char* solid) { return touch.parent()->child(solid).pose.alpha > 0; };
  return std::ranges::none_of(std::array{"changfangti", "yuanzhu", "yuanzhui", "zhengfangti"}, stands);
}

}  // namespace

PLAYER(T28L4) {
  // An empty pedestal holds no asked solid and would pass for a wrong answer, so it is left out
  // first.
  for (const Ref<Node>& touch : child.choices())
    if (!isEmpty(*touch) && holdsAskedSolid(child, *touch) == child.rightly()) return child.press(*touch);
  ADD_FAILURE() << "no such solid stands there";
}

TEST(T28L4, IgnoresAnEmptiedPedestalAndHintsAtTheOtherTwo) {
  GamePlayer play("T28L4");
  Child child(play);
  const Child::Nodes all = child.choices();
  // Of this sum, 29 is the page times 9 + 6 + 8 + 6, and 6 the reading time after them.
  EXPECT_NEAR(Time::now, 4 + 29 + 6 + 0.5, 0.4);
  EXPECT_EQ(std::ranges::count_if(all, [&](auto touch) { return holdsAskedSolid(child, *touch); }), 3);
  child.answer(true);
  child.choices();
  child.press(**std::ranges::find_if(all, [](auto touch) { return isEmpty(*touch); }));
  // Just longer than the tipMaxTime of 10 seconds.
  play.run(10.5);
  EXPECT_EQ(play.game->errorCount, 0);
  EXPECT_EQ(std::ranges::count_if(all, [](auto touch) { return touch->parent()->child("tip").active(); }), 2);
}

}  // namespace app
