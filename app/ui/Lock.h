// The parental lock: a sum that a young child cannot do, over the page that it guards. The scene takes it with
// `include "ui/lock"`; the page sets the two actions and calls Create.
#pragma once
#include <array>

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
  Ref<Node> closeBtn, exchangeBtn, errObj;
  Ref<Text> tiMuLabel, resultLabel;
  std::vector<Ref<Node>> numArr;
  FIELDS(Component, closeBtn, exchangeBtn, errObj, tiMuLabel, resultLabel, numArr)

  Handler<> closeAction, correctAction;  // it hides itself only before the second

  void Create(LockType lockType);
  void Create();  // shows it, with a new question
  void OnNumClick(Ref<Node> btn);
  void Hide() { node().setActive(false); }

  void wake() override;

 private:
  void CreateTiMu();
  int result = 0;
  LockType curLockType = LockType::Multiplication;
};

}  // namespace app
