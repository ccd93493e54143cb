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

  // What the game fills in.
  virtual void StartGame(int gameLayer) = 0;           // sets the stage
  virtual void DoGameProgress() = 0;                   // asks; also after a wrong answer
  virtual Routine OnChoiceGame(Ref<Node> target) = 0;  // shows what the choice does, and calls one of the next two
  void OnAnswerCorrect() { answer = Right; }
  void OnAnswerError() { answer = Wrong; }
  virtual void DoGameFadeOut() {}  // clears the stage for the next one

  int gameLayer = 0;

 private:
  Routine Play() override;
  Routine AskStage();
  enum { None, Right, Wrong } answer = None;
};

}  // namespace app
