// The stage games of units 7 to 9: the things to choose from come in one after the other, a tap is judged a moment
// later, and a stage may want several right answers, of which only the last earns the tick.
#pragma once
#include "app/core/Log.h"
#include "app/games/common/Staging.h"
#include "app/gameshell/StageGame.h"

namespace app {

class StageChoiceGame : public StageGame {
 protected:
  static constexpr double entryGap = 0.5;  // seconds from one thing to the next
  static constexpr double battleTipTime = 15;

  StageChoiceGame() {
    pace.tap = 0.3;
    introducesAgain = false;
    if (IsPk()) tipMaxTime = battleTipTime;
    choices.coneFrom = choices.coneTo = 60;
  }

  Nodes toShowList;  // the stage's choices, in the order of their places

  Node& OfStage(const std::string& name) const { return Numbered(name, gameLayer); }

  // Shuffles them over their places, where they wait unseen.
  void DealUnseen(const Nodes& choices) {
    toShowList = InitRandomList(choices);
    for (const Ref<Node>& choice : toShowList) choice->setActive(false);
    SetChoices(toShowList);
  }
  Routine EnterChoices() {
    for (const Ref<Node>& choice : toShowList) {
      Log::Debug("播放可选物体入场的声音");
      Say("T7L4ChoiceItem");
      Staging::enter(*choice);
      co_await seconds(entryGap);
    }
  }

  // For a right answer that is not the stage's last; AwaitAnswer() then takes the next one.
  Routine PraiseStep(double untilPraise, double untilNext) {
    CountRight();
    EndQuestion();
    co_await at(untilPraise);
    SoundMgr::Instance()->PlayCorrect();
    co_await at(untilNext);
  }
};

}  // namespace app
