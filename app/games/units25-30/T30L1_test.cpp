/*
 * Flies the flight model alone, without a game, to measure how many headings cross a gap, then
 * plays the real level to see how landings are counted.
 */
#include "app/games/units25-30/PlanetHopGame.h"
#include "app/games/units25-30/PlanetHopGame_test.h"

namespace app {

PLAYER(T30L1) { hopPlanets(child); }

TEST(T30L1, LeavesAWideWayAcrossEveryGap) {
  for (const float route : {180.f, -180.f}) {
    for (const std::optional<Vec> hole : {std::optional<Vec>(), {Vec{0, 360}}, {Vec{0, -360}}}) {
      int degrees = 0;
      for (float heading = -90; heading < 90; ++heading) {
        PlanetFlight flight = {Vec{-370, 0} + directionAt(heading) * PlanetFlight::standsAt,
                               PlanetFlight::Push(heading),
                               {420, route},
                               hole};
        while (!flight.IsLost() && !flight.HasArrived()) flight.Advance(0.02f);
        // The loop ends on loss or arrival, so a flight that is not lost has arrived. Of the 180
        // headings from -90 to 89, at least 25 must get across and at most 60 may.
        degrees += !flight.IsLost();
      }
      EXPECT_GE(degrees, 25);
      EXPECT_LE(degrees, 60);
    }
  }
}

TEST(T30L1, CountsNothingForALandingOnThePlanetThatItLeft) {
  GamePlayer play("T30L1");
  play.run(5.2);
  play.press(Key::Enter);
  play.game->node("spaceShip").position = {-370, -100};
  play.run(2);
  EXPECT_EQ(play.game->currectCount + play.game->errorCount, 0);
  EXPECT_EQ(play.game->node("level").position, Vec());
  Child child(play);
  while (!play.see("闯关成功！")) child.answer(true);
  EXPECT_EQ(play.game->currectCount, 7);
}

}  // namespace app
