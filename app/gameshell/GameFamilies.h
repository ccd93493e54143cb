// The families of games that go through levels, and how they differ. A game derives from one of these.
#pragma once
#include "app/gameshell/GameGuide.h"
#include "app/gameshell/LevelGame.h"

namespace app {

// Touch panel: three questions. The child may take its time, and hears the question again meanwhile.
class ZupGameBasePanel : public LevelGame {
 protected:
  ZupGameBasePanel() {
    pace = {.title = 4, .next = 3, .again = 3, .win = 3, .lose = 3, .end = 3};
    errorLeavesOpen = true;
    tipMaxTime = 40;
    ConstReplayQuestionTime = 12;
  }
  bool tipsPoint = false;  // a hint is a sound that wakes the child; in battles and in some games it shows the answer
  void DoTipContent() override {
    if (tipsPoint || IsPk()) LevelGame::DoTipContent();
  }
};

// Layered: ten layers of one puzzle, scored by those passed. Time counts only while the child may answer.
// Its scene holds the nodes `guide` and `levelLabel`, which the part "layers" brings.
class LHGameBasePanel : public LevelGame {
 public:
  FIELDS(LevelGame, guide, levelLabel)

 protected:
  LHGameBasePanel() {
    gameType = GamePrimaryType::PassLevel;
    maxGameIndex = 9;
    pace = {.title = 4, .next = 2, .again = 2, .win = 3, .lose = 0, .end = 2};
    countsFeedback = false;
  }
  Routine GameStart() override;
  virtual Routine SetLevelData() = 0;  // a layer, until its answer was judged

  bool hasGuide = false;        // on the first play the game leads it through the first layer
  bool isCanBreakGuide = true;  // the child may skip it
  Ref<GameGuide> guide;
  Ref<Node> levelLabel;

 private:
  Routine RefreshGame() override;
};

// Arcade quiz: things drive, fly or fall between the questions.
class GamePrimary : public LevelGame {
 protected:
  GamePrimary() {
    pace = {.title = 5, .next = 2, .again = 1.2, .win = 2, .lose = 2, .end = 2};
    refuseTime = 1.2;
  }
};

// Timing: the child presses at the right moment, and nobody helps it.
class GameRuvaBasePnl : public LevelGame {
 protected:
  GameRuvaBasePnl() { pace = {.title = 5, .next = 3, .again = 3, .win = 3, .lose = 3, .end = 5}; }
};

// Picture choice: a curtain falls behind the title and opens on the first of three pictures.
class PelmGameCommonBase : public LevelGame {
 protected:
  PelmGameCommonBase() {
    pace = {.title = 4.6, .next = 2, .again = 2, .win = 1.2, .lose = 1.2, .end = 0};
    tipsAgain = true;
  }
};

}  // namespace app
