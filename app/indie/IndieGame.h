// The frame of every game that stands alone: its title, then the game runs itself and hands records to its host. Games
// with a choice of levels stand on IndieLevelGame.h; an endless one directly on this:
//
//   struct GamePrimaryT604L4 : IndieGame {
//     void InitGame() override { QuitGameSendScore = true; }
//     void GameStart() override { gameView->ShowView(); }
//     void Over() {
//       const auto record = NewRecord(true, true);
//       record->floor = floor;
//       Send(record);
//     }
//   };
//
// Pause, focus keeping, the one voice at a time, marks and the mechanics of app/games/common/ are those of the lesson
// games; IsControl() tells whether the child may play. The scene is `include "indiegame"`.
#pragma once
#include "app/data/IndieScoreInfo.h"
#include "app/gameshell/GameBgmMgr.h"
#include "app/gameshell/GameGuide.h"
#include "app/gameshell/LessonGame.h"
#include "app/gameshell/RecycleGoPool.h"

namespace app {

class IndieGame : public LessonGame {
 public:
  Ref<RecycleGoPool> pool;   // of the scene's `templates`
  Ref<GameGuide> gameGuide;  // with `guide = true` in the scene
  FIELDS(LessonGame, pool)

  int gameIndex = 0;  // of the level that is played, from 0
  bool isPlayLeftRightSound = true;

  GameBgmMgr& Music() const { return node().get<GameBgmMgr>(); }
  using LessonGame::Hush;
  using LessonGame::NextQuestion;
  using LessonGame::Say;
  using LessonGame::Worded;
  void ShowResultAni(bool isCorrect) { ShowMark(isCorrect); }
  void ShowLoss();         // of a run whose last record leaves at once: the host's report waits until it has been seen
  double untilReport = 0;  // seconds
  bool JudgeInThisPanel() const { return !inThisPanel || inThisPanel(); }  // no pop-up of the host covers the game
  int GetLevel() const override { return gameIndex + 1; }
  virtual void KeepRun() {}  // the child leaves where the free levels end: what it has won counts, as after a miss
  virtual void GameOver(bool isSuccess);  // by whoever hosts it: the level ends as if the child had passed or missed it

  void start() override;
  void update() override;

 protected:
  virtual void InitGame() {}     // once, while the title shows
  virtual void GameStart() = 0;  // the title is gone, and the input is open
  virtual void PauseAction(bool /*isPause*/) {}
  // The back key. While EnableQuitGame() is true it is the host's instead, which asks whether to leave.
  virtual void CheckViewEsc() {}

  // With the game's unit and level, the counters and the time played.
  IndieScoreInfo::Shared NewRecord(bool showReport, bool isUpdateScore) const;
  void Send(IndieScoreInfo::Shared record);  // to the host; one with `showReport` is the last
  static bool IsTestScene();                 // the game runs without the app around it: nothing can be fetched

 private:
  Routine Play() override;
  Routine PlayLayer(int) override { co_return; }  // it has neither rounds nor layers
};

}  // namespace app
