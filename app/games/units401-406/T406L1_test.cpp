/*
 * Plays the maze chase with a scripted child, checks mazes without the game, and listens for the
 * flight sound across a game over.
 */
#include "app/games/units25-30/MazeChaseGame_test.h"
#include "app/games/units401-406/T406L1Maze.h"
#include "engine/sound.h"

namespace app {

PLAYER(T406L1, .battleRound = 0) {
  clearMaze(child, {"Walls", "Enemys", "PlayerPrefab(Clone)", "EndCollider", 0.53, 0.37});
}

TEST(MazeT406L1, JoinsAllCellsBetweenMirroredRows) {
  Random::seed(1);
  for (const auto& [width, height] : {std::pair(7, 4), {8, 5}, {9, 6}}) {
    T406L1::MazeT406L1 maze(width, height);
    for (int time = 0; time < 200; ++time) {
      maze.ResetMazeInfo();
      size_t openSides = 0;
      for (const auto& column : maze.AllCellList)
        for (const T406L1::CellT406L1& cell : column) openSides += cell.moveDirList.size();
      // For 7 by 4 cells, 27 passages listed by both their cells make 54. The walk ends with two
      // cells still on its stack, so the count also shows that nothing beside those or the start
      // was left out.
      ASSERT_EQ(openSides, size_t(2 * (width * height - 1)));
      ASSERT_EQ(maze.StartCell->y + maze.EndCell->y, height - 1);
    }
  }
}

TEST(T406L1, EndsTheSoundOfTheFlightWhenTheTimeIsUp) {
  GamePlayer play("T406L1");
  play.game->OnGameOverHandler = [](const QEMBOStageScoreInfo&) {};
  play.run(5);
  for (bool isTimeUp = false; !isTimeUp;) {  // in some mazes an enemy finds the ship sooner
    play.game->OnGameLayerChange(10);
    play.run(1);
    EXPECT_TRUE(Sound::playing("T29L5FeichuanFei"));
    ASSERT_TRUE(play.until(35, [&] { return !play.game->node("steering").active(); }));
    EXPECT_FALSE(Sound::playing("T29L5FeichuanFei"));
    isTimeUp = play.game->node("TimeOverImg").active();
  }
}

}  // namespace app
