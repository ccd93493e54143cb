// The parental lock: a sum that a young child cannot do, over the page that it guards. The scene takes it with
// `include "ui/lock"`; the page sets the two actions and calls Create.
#pragma once
#include <array>

#include "engine/routine.h"
#include "engine/ui.h"

namespace app {
using namespace eng;

enum class LockType { Addtion, Multiplication };

struct LockQuestion {
  std::string text;  // "7 X 8 = "
  int result = 0;
  std::array<int, 4> digits{};  // all different; those of the result are among them
  static LockQuestion Draw(LockType lockType);
};

class Lock : public Component {
 public:
  Ref<Node> closeBtn, exchangeBtn, errObj, moreObj;
  Ref<Text> tiMuLabel, resultLabel;
  std::vector<Ref<Node>> numArr;
  FIELDS(Component, closeBtn, exchangeBtn, errObj, moreObj, tiMuLabel, resultLabel, numArr)

  Handler<> closeAction, correctAction;  // it hides itself only before the second

  void Create(LockType lockType);
  void Create();  // shows it, with a new question
  void OnNumClick(Ref<Node> btn);
  void Hide() { node().setActive(false); }

  void wake() override;
  void update() override;

 private:
  // Who presses at random is right once in sixteen times. A parent looks at the sum first: so the digits come once
  // nobody has pressed anything for a moment. Whoever presses before, or is wrong, has to be right once more.
  static constexpr double timeToLook = 2;  // seconds
  static constexpr int mostInARow = 3;
  static inline int rightAnswersNeeded = 1;  // at the next lock, too, for a child that is sent away tries that one

  void CreateTiMu();
  void OnRightAnswer();
  void LetLook();
  void ShowDigits(bool areShown);
  void Doubt();
  int result = 0;
  LockType curLockType = LockType::Multiplication;
  Routine looking;
  bool isDoubted = false;  // this question counts once
};

}  // namespace app
