// Games of three rounds in which a round that is lost is built anew. A battle or a challenge plays one, once.
//
//   Routine ResetGame() override { ...; if (chosen == right) Praise(); else Comfort(); co_await seconds(3); }
#pragma once
#include "app/games/common/StepGame.h"
#include "app/games/units31-36/Staging.h"

namespace app {

class RetryGame : public StepGame {
 protected:
  static constexpr double untilBattleIsWon = 3;  // seconds from the mark

  RetryGame() { coneFrom = 30; }

  virtual Routine GameStart() { co_return; }  // once, after the title
  virtual Routine ResetGame() = 0;            // one try at round `gameIndex`, to the end of its feedback; sets `isPass`
  virtual void PlaySoundCorrect() { SoundMgr::Instance()->PlayCorrect(); }
  int gameIndex = 0;

  void Praise() {
    isPass = true;
    CountRight();
    EndQuestion();
    PlaySoundCorrect();
    ShowMark(true);
    ShowRounds(currentRound);
  }
  void Comfort() {
    isPass = false;
    CountWrong();
    SoundMgr::Instance()->PlayError();
    ShowMark(false);
  }
  void ReportToBattle(bool isWin, double delay) {
    if (IsPk()) Settle(isWin, delay);
  }

  // The question is asked, and from the first one on the time counts.
  void BeginAsking() {
    isGameStart = true;
    AskTask();
  }

 private:
  Routine Play() override {
    co_await ShowTitle(titleTime);
    co_await GameStart();
    PlayRounds();
  }
  Routine PlayLayer(int round) override {
    gameIndex = round - 1;
    do {
      isPass = false;
      co_await ResetGame();
    } while (PlaysAgain());
  }
};

}  // namespace app
