#include "app/gameshell/Child.h"

namespace app {

PLAYER(T9L2) {
  static const std::map<std::string, std::string> uses = {
      {"pliers", "wire"},         {"trowel", "brick"},      {"axe", "wood"},
      {"wrench", "nut"},          {"screwdriver", "screw"}, {"fork", "spaghetti"},
      {"straight-ruler", "memo"}, {"drill", "holes"},       {"hammer", "nail"}};
  child.pick([&](Node& box) {
    return std::ranges::any_of(uses, [&](const auto& use) {
      const Ref<Node> thing = child.see(use.second);
      return child.see(use.first) && thing && box.contains(thing->worldPosition());
    });
  });
}

TEST(T9L2, AMissDealsAnewAndOnlyTheFirstTripOfTheBeltIsSlow) {
  GamePlayer play("T9L2");
  Child child(play);
  child.waitUntil([&] { return !child.open().empty(); });
  EXPECT_NEAR(play.game->timerCount, 6, 0.2);
  child.answer(false);
  const float missed = play.game->timerCount;
  child.waitUntil([&] { return !child.open().empty(); });
  EXPECT_NEAR(play.game->timerCount - missed, 0.3 + 3.5 + 3, 0.3);
  EXPECT_EQ(std::ranges::count(play.sounds, "t9l2ts"), 2);
}

}  // namespace app
