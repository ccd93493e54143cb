// The families of games that go through levels, and how they differ. A game derives from one of these.
#pragma once
#include <cmath>

#include "app/gameshell/GameGuide.h"
#include "app/gameshell/LevelGame.h"

namespace app {

// Touch panel: three questions. The child may take its time, and hears the question again meanwhile.
class ZupGameBasePanel : public LevelGame {
 protected:
  ZupGameBasePanel() {
    pace = {.title = 4, .next = 3, .again = 3, .win = 3, .lose = 3, .end = 3};
    errorLeavesOpen = true;
    tipMaxTime = 40, ConstReplayQuestionTime = 12;
  }
};

// Layered: ten layers of one puzzle, scored by those passed. On the first play a guide leads through the first layer.
// Its scene holds the nodes `guide` and `levelLabel`, which the part "layers" brings.
class LHGameBasePanel : public LevelGame {
 public:
  FIELDS(LevelGame, guide, levelLabel)

 protected:
  LHGameBasePanel() {
    gameType = GamePrimaryType::PassLevel;
    maxGameIndex = 9;
    pace = {.title = 4, .next = 2, .again = 2, .win = 3, .lose = 0, .end = 2};
    tipMaxTime = HUGE_VAL;  // only some of these games give hints
  }
  Routine GameStart() override;
  virtual Routine SetLevelData() = 0;  // a layer, until its answer was judged

  Ref<GameGuide> guide;
  Ref<Node> levelLabel;

 private:
  Routine RefreshGame() override;
};

// Arcade quiz: things drive, fly or fall between the questions. Hints come whatever the family has set.
class GamePrimary : public LevelGame {
 protected:
  GamePrimary() {
    pace = {.title = 5, .next = 2, .again = 1.2, .win = 2, .lose = 2, .end = 2};
    refuseTime = 1.2, tipMaxTime = 20, tipsAlways = true;
  }
};

// Timing: the child presses at the right moment, and nobody helps it.
class GameRuvaBasePnl : public LevelGame {
 protected:
  GameRuvaBasePnl() {
    pace = {.title = 5, .next = 3, .again = 3, .win = 3, .lose = 3, .end = 5};
    tipMaxTime = HUGE_VAL;
  }
};

// Picture choice: a curtain falls behind the title and opens on the first of three pictures.
class PelmGameCommonBase : public LevelGame {
 protected:
  PelmGameCommonBase() {
    pace = {.title = 4.6, .next = 2, .again = 2, .win = 1.2, .lose = 1.2, .end = 0};
    tipsAgain = true, ConstReplayQuestionTime = 15;
  }
};

}  // namespace app
