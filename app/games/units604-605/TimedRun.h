// A game whose challenge counts points and time over all its levels; a single level is ranked by neither.
#pragma once
#include "app/gameshell/MyUtil.h"
#include "app/indie/IndieLevelGame.h"

namespace app {

// Keeps the score and time of a run for TimedRunGame, which reads them when it fills a record.
// BeginLevel has to come before a level is played, Report at its end.
class TimedRunView : public IndieGameView {
 public:
  float challangeTime = 0;

 protected:
  void BeginLevel(int number) {
    level = number;
    // In the challenge only level 1 starts from zero; later levels go on with what has been
    // gathered.
    if (game->isChallangeModule && number > 1) return;
    score = 0;
    challangeTime = 0;
  }
  void Report(bool isCorrect) { game->ShowLevelResult({level, score, challangeTime, isCorrect}); }
  int level = 0;
};

class TimedRunGame : public IndieLevelGame {
 protected:
  void InitGame() override {
    QuitGameSendScore = true;
    IndieLevelGame::InitGame();
  }
  void FillRun(IndieScoreInfo& record, int goodScore) const {
    record.time = int(gameView->node().has<TimedRunView>()->challangeTime);
    // The score is compared before a single level's is set to zero below; the other way round it
    // would be judged as 0.
    record.resultLevel = record.score >= goodScore;
    record.isPass = true;
    if (!isChallangeModule) record.score = 0;
  }
  void WriteResult(const LevelEnd& end, LevelResultView::Result& result) override {
    result.score = "积分: " + std::to_string(end.score);
    if (isChallangeModule) result.time = "累计时间: " + MyUtil::GetTimeDes(end.time);
  }
};

}  // namespace app
