#include "app/gameshell/Child.h"
#include "engine/sound.h"

namespace app {

static std::string thrown(Child& child) {
  for (const char* name : {"timu1", "timu2", "timu3"})
    if (child.node(name).running()) return child.picture(child.node(name));
  return "";
}

PLAYER(T11L5) {
  child.pick([&](Node& relic) { return child.picture(relic) == thrown(child); });
}

TEST(T11L5, ChasesLongOnlyOnceAndThrowsAgainAfterAMiss) {
  GamePlayer play("T11L5");
  Child child(play);
  const auto untilOpen = [&] {
    const double began = Time::now;
    play.until(30, [&] { return !child.open().empty(); });
    return Time::now - began;
  };
  EXPECT_NEAR(untilOpen(), 4 + 13.1, 0.3);
  const std::string first = thrown(child);
  child.answer(false);
  EXPECT_NEAR(untilOpen(), 0.3 + 6.5 + 9.5, 0.3);
  EXPECT_TRUE(play.heard("T11L5Wupingsui"));
  EXPECT_EQ(thrown(child), first);

  child.byRemote = true;
  for (int miss = 0; miss < 3; ++miss) {
    child.answer(false);
    untilOpen();
    for (const Ref<Node>& relic : child.open())
      EXPECT_LE(Input::focus->position.x, relic->position.x) << "not the first of the new row";
  }
}

TEST(T11L5, TheChaseIsHeardAgainAfterAMissButNotInTheSecondHall) {
  GamePlayer play("T11L5");
  Child child(play);
  const auto isHeardAfterAMiss = [&] {
    play.until(30, [&] { return !child.open().empty(); });
    child.answer(false);
    play.run(8);
    return Sound::playing("T11L5Paobu");
  };
  EXPECT_TRUE(isHeardAfterAMiss());
  play.until(30, [&] { return !child.open().empty(); });
  child.answer(true);
  EXPECT_FALSE(isHeardAfterAMiss());
}

}  // namespace app
