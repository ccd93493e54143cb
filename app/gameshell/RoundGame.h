// Games of rounds with several answers each. A battle or a challenge plays one round; a wrong answer loses it a moment
// later.
//
//   Routine OnStart(int round) override {
//     SetChoices(node("cards"));
//     for (const char* animal : animals[round - 1]) co_await ChooseRight(node(animal));
//   }
#pragma once
#include "app/gameshell/LessonGame.h"

namespace app {

class RoundGame : public LessonGame {
 protected:
  RoundGame() = default;
  explicit RoundGame(double title);  // the first round follows its title at once, and each introduces itself

  struct Pace {  // seconds since the start
    double title = 3, introduce = 4, start = 5;
    double roundEnd = 0.5;  // after each round
  } pace;

  // What the game fills in.
  virtual void Introduce();
  virtual Routine OnStart(int round) = 0;  // a whole round, from setting it up to its last answer

  // Lets the child choose until it is this one. Each wrong choice is refused.
  Routine ChooseRight(Ref<Node> expected);
  virtual void Refuse(Ref<Node> choice);  // it shakes, and may be tried again at once
  void Praise() const;                    // the voice alone
  void CountError();                      // a wrong answer, which loses a battle or a layer

  // For a game that acts each answer out, and tells the verdict somewhere within that story.
  static constexpr double untilReported = 1.5;  // seconds from a battle's verdict to its result
  void Count(bool isRight);
  void FinalVerdict(bool isRight, double delay = untilReported);  // a battle or a layer ends with it

 private:
  bool introduces = true;
  Routine Play() override;
  Routine PlayLayer(int gameLayer) override;
};

}  // namespace app
