// A stopwatch for the stories that follow an answer.
#pragma once
#include "app/gameshell/Child.h"
#include "app/gameshell/LessonGame.h"

namespace app {

inline constexpr double aFewFrames = 0.2;  // seconds: each wait of a story ends on a frame

inline LessonGame& lessonOf(GamePlayer& play) { return *play.game->node().has<LessonGame>(); }

inline double secondsUntil(GamePlayer& play, const std::function<bool()>& done) {
  const double began = Time::now;
  EXPECT_TRUE(play.until(90, done)) << play.screen();
  return Time::now - began;
}
inline double secondsUntilOpen(GamePlayer& play) {
  return secondsUntil(play, [&] { return lessonOf(play).canChoice || lessonOf(play).IsControl(); });
}

// A battle that its first answer decides: its one report comes so long after that.
inline void expectBattleEnds(const std::string& game, bool isRight, double after) {
  GamePlayer play(game, {.pkIndex = 1});
  Child(play).answer(isRight);
  EXPECT_NEAR(secondsUntil(play, [&] { return play.over(); }), after, aFewFrames) << isRight;
  EXPECT_EQ(play.battle, std::vector{isRight ? PkResultTypeEnum::Win : PkResultTypeEnum::Lose});
}

}  // namespace app
