// Games that act each answer out at their own pace, and tell the verdict somewhere within that story.
#pragma once
#include <algorithm>

#include "app/core/SoundMgr.h"
#include "app/gameshell/RoundGame.h"

namespace app {

class StoryGame : public RoundGame {
 protected:
  static constexpr double untilReported = 1.5;  // seconds from a battle's verdict to its result

  StoryGame() { pace = {.title = 4, .introduce = 4, .start = 4, .roundEnd = 0}; }
  void Introduce() override {}

  void Count(bool isRight) {
    if (isRight) ++currectCount;
    else ++errorCount;
  }
  // The same, and a battle or a layer ends with it.
  void FinalVerdict(bool isRight, double delay = untilReported) {
    Verdict(isRight);
    if (firstAnswerDecides()) Settle(isRight, delay);
  }

  std::string Clip(int number) const { return introduction() + "_" + std::to_string(number); }
};

}  // namespace app
