#include "app/gameshell/Child.h"

namespace app {

PLAYER(T10L3) {
  child.pick([&](Node& option) {
    return option.name() == (child.see("没有水") ? "yugang" : child.see("太高") ? "kache" : "tiesiwang");
  });
}

TEST(T10L3, HintsEveryTenSecondsAndAsksEveryFifteen) {
  for (const bool remind : {true, false}) {
    GamePlayer play("T10L3", {.remind = remind});
    const auto times = [&](const char* clip) { return std::ranges::count(play.sounds, clip); };
    play.run(4.6 + 9.5);
    EXPECT_EQ(times("soundtips"), 0);
    EXPECT_EQ(times("t10l3findsuteable"), 1);
    play.run(11);
    EXPECT_EQ(times("soundtips"), remind ? 2 : 0);
    EXPECT_EQ(times("t10l3findsuteable"), 2);
  }
}

}  // namespace app
