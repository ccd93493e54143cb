// Games of stages with one question each. A wrong answer asks the same stage again; a battle or a challenge plays one
// stage, and its first answer decides. A clock or a collision may answer too, at any moment: the first answer counts.
//
//   Routine StartGame(int stage) override { SetChoices(node("cards")); right = ...; co_return; }
//   Routine OnChoiceGame(Ref<Node> card) override { ...; Decide(card == right); co_return; }
#pragma once
#include "app/gameshell/LessonGame.h"

namespace app {

class StageGame : public LessonGame {
 protected:
  StageGame() { slowestTempo = 1; }

  struct Pace {  // seconds
    double title = 4;
    double prologue = 0;                         // before the first question, for a game that explains itself
    double tap = 0;                              // from a tap until it is judged; the OK key is judged at once
    double mark = 1, fadeOut = 2.5, next = 3.5;  // after a right answer
    double again = 1, lost = 2;                  // after a wrong one; the same in a battle
  } pace;
  bool introducesAgain = true;  // after a wrong answer, too
  bool startsAgain = false;     // after a wrong answer the stage is set anew

  // What the game fills in.
  virtual Routine StartGame(int gameLayer) = 0;  // sets the stage; the question opens when it ends
  virtual void DoGameProgress() {}               // asks; also after a wrong answer
  // Shows what the choice does, and calls one of the next two. A stage of several answers chooses on in here.
  virtual Routine OnChoiceGame(Ref<Node> /*target*/) { co_return; }
  void OnAnswerCorrect() { Decide(true); }
  void OnAnswerError() { Decide(false); }
  // Opens the input: the choices, unless a game steers (`return Act();`) or drags instead. It is stopped by the answer.
  virtual Routine AwaitAnswer();
  virtual bool IsStageDone() const { return true; }  // false: each of several right answers is praised, and it goes on
  virtual Routine ShowAgain() { co_return; }         // what the child had to remember, after each second miss
  virtual void DoGameFadeOut() {}                    // clears the stage for the next one

  int gameLayer = 0;

 private:
  Routine Play() override;
  Routine PlayLayer(int gameLayer) override;
  Routine AskStage();
};

}  // namespace app
