// What a lesson's game wins besides its score.
#pragma once

namespace app {

struct LessonPrizes {
  static constexpr int none = -1;
  static bool IsReplay();  // a level alone, for the fun of it
  static int Coins(int score) { return score / 10 * 10; }
  // Ids of prizes that are due and that the child does not have yet. A game that is only played again wins none.
  static int OfLevel(int unit, int level);
  static int OfUnit(int unit);

  // Gives all of it to the outbox when the game ends: nothing depends on the result being seen.
  static void Earn(int unit, int level, int score);
};

}  // namespace app
