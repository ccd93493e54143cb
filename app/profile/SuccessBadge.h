// "Saved", "copied": pops up, stays a moment and goes.
#pragma once
#include "engine/tween.h"

namespace app {
using namespace eng;

class SuccessBadge : public Component {
 public:
  void Show();
  void Hide();

 private:
  Tween successTweener;
};

}  // namespace app
