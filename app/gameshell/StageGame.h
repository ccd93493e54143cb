// Games of three stages with one question each. A wrong answer asks the same stage again; a battle plays one stage, and
// its first answer decides.
#pragma once
#include "app/gameshell/LessonGame.h"

namespace app {

class StageGame : public LessonGame {
 protected:
  struct Pace {  // seconds
    double title = 4;
    double prologue = 0;                         // before the first question, for a game that explains itself
    double tap = 0;                              // from a tap until it is judged; the OK key is judged at once
    double mark = 1, fadeOut = 2.5, next = 3.5;  // after a right answer
    double again = 1, lost = 2;                  // after a wrong one; the same in a battle
  } pace;
  bool introducesAgain = true;  // after a wrong answer, too

  // What the game fills in.
  virtual Routine StartGame(int gameLayer) = 0;  // sets the stage; the question opens when it ends
  virtual void DoGameProgress() {}               // asks; also after a wrong answer
  // Shows what the choice does, and calls one of the next two. A stage of several answers chooses on in here.
  virtual Routine OnChoiceGame(Ref<Node> target) = 0;
  void OnAnswerCorrect() { answer = Right; }
  void OnAnswerError() { answer = Wrong; }
  virtual void DoGameFadeOut() {}  // clears the stage for the next one

  int gameLayer = 0;

 private:
  Routine Play() override;
  Routine PlayLayer(int gameLayer) override;
  Routine AskStage();
  enum { None, Right, Wrong } answer = None;
};

}  // namespace app
