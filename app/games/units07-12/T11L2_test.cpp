#include "app/gameshell/Child.h"

namespace app {

PLAYER(T11L2) {
  child.pick([&](Node& suspect) { return suspect.name() == child.shown(child.node("trails")).at(0)->name(); });
}

TEST(T11L2, TellsABattleItsResultInTime) {
  for (const auto& [isRight, delay] : {std::pair(true, 2.7), {false, 1.2}}) {
    GamePlayer play("T11L2", {.pkIndex = 3});
    Child(play).answer(isRight);
    const double answered = Time::now;
    ASSERT_TRUE(play.until(5, [&] { return play.over(); }));
    EXPECT_NEAR(Time::now - answered, delay, 0.15);
  }
}

}  // namespace app
