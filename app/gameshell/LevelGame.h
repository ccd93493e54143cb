// Lesson games that go through levels, three or ten: each is shown, played and judged; then the next one follows, or
// the same again. In a battle one level and its first answer are the whole game. The families below it differ in pace,
// in how long a child may hesitate, and in what a miss leads to.
//
//   Routine RefreshGame() override {
//     ...                                             // shows level `gameIndex`, sets the choices and `right`
//     co_await Choose();
//     if (chosen == right) Correct();                 // or: co_await ChooseRight(); Correct();
//     else Error();                                   // the level again
//   }
//
// A game that steers or plays on a board ends its level with `co_await Act();`. Correct() and Error() end that, from
// wherever they are called, and only the first of them counts.
#pragma once
#include <optional>

#include "app/gameshell/LessonGame.h"

namespace app {

class LevelGame : public LessonGame {
 public:
  void OnGameLayerChange(int gameLayer) override;  // the host leads to another level
  void OpenCtrl() override;
  int GetLevel() const override { return gameIndex + 1; }

 protected:
  LevelGame() { slowestTempo = 1; }

  struct Pace {  // seconds
    double title = 4;
    double next = 3, again = 2;  // after a level was passed, or not
    double win = 3, lose = 2;    // from the mark to the end of a battle
    double end = 3;              // from the last mark to the score
  } pace;
  int maxGameIndex = 2;
  int RoundsToWin() const override { return maxGameIndex + 1; }
  bool errorLeavesOpen = false;   // Error() does not end Act(), unless the level is lost by it
  int popPassPanelGameIndex = 3;  // games that are scored by levels offer to stop from there on, after a miss

  // What the game fills in.
  virtual Routine GameStart() { co_return; }  // before the first level: a guide, an entrance
  virtual Routine RefreshGame() = 0;          // a level, until its last answer was judged

  int gameIndex = 0;  // the level, from 0; -1: for practice, it does not count
  void Answer(bool isRight);
  void Correct() { Answer(true); }
  void Error() { Answer(false); }
  Routine ChooseRight();  // lets the child try until it takes `right`; each miss is an error
  virtual Routine Refuse(Ref<Node> /*choice*/) { co_return; }  // shows why it does not fit
  double refuseTime = 1;                                       // seconds until the child may try again
  void PlayBlink();                                            // a flash over the scene, for what changes behind it

  void SetCanChoice(bool can) override;

 private:
  Routine Play() override;
  Routine PlayLayer(int gameLayer) override;
  Routine PlayLevels();
  Routine PlayLevel();
  Routine OfferPass();

  bool IsPassed() const { return verdict == true; }
  std::optional<bool> verdict;  // on the level as it stands; absent: it may still be answered
  bool asksToGoOn = false;
  int levelScore = 0;
};

}  // namespace app
