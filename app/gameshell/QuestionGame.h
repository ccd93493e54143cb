// Games of three questions, one after the other. Each is shown, answered, and followed by what the answer does. A wrong
// answer leads to the same question again; in a battle the first answer decides.
#pragma once
#include "app/gameshell/LessonGame.h"

namespace app {

class QuestionGame : public LessonGame {
 protected:
  QuestionGame() { tipsAgain = true; }

  // What the game fills in.
  virtual Routine ShowSubject(int question) = 0;                     // shows the question; then the choice opens
  virtual Routine BeforeJudged(Ref<Node>) { co_return; }             // what the choice sets going first
  virtual Routine ShowAnswer(Ref<Node> choice, bool isCurrect) = 0;  // until the next question, or this one again

  bool introduces = true;   // the introduction is spoken before the first question, which waits for its end
  bool showsAgain = false;  // after a wrong answer the question is shown anew, not only opened
  double endWaiting = 1.5;  // seconds after the last answer
  int mSubjectCount = 1;    // the question

 private:
  Routine Play() override;
  Routine PlayLayer(int question) override;
};

}  // namespace app
