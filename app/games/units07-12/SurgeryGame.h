// The first two games in the doctor's surgery. They tell each level from its start to its end; only the time in which
// the child may answer counts, and a hint comes every ten seconds.
#pragma once
#include "app/core/Log.h"
#include "app/core/SoundMgr.h"
#include "app/gameshell/RoundGame.h"

namespace app {

class SurgeryGame : public RoundGame {
 protected:
  static constexpr double HINT_TIME = 10, mShowStartTitleTime = 4;  // seconds

  SurgeryGame() : RoundGame(mShowStartTitleTime) {
    tipMaxTime = HINT_TIME;
    tipsAgain = true;
    countsFeedback = false;
  }
  void Introduce() override {
    Log::Debug(IsPk() ? "PK模式" : "每日任务模式");
    question->setActive(false);  // each level speaks for itself
  }

  // Until the mark has gone; a battle is lost then.
  Routine GameFail() {
    CountMiss();
    SayVerdict(false);
    co_await ShowMark(false);
    if (IsPk()) End(false);
  }
  Routine GameWin() {
    constexpr double untilNextLevel = 3;  // seconds
    EndQuestion();
    Verdict(true);
    ShowRounds(currentRound);
    co_await seconds(untilNextLevel);
    if (!IsPk() && currentRound == roundCount) Log::Debug("通关");
  }
};

}  // namespace app
