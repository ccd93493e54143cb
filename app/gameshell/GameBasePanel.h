// The contract between a mini-game and whatever shows it: a lesson, a battle, the tower, an activity.
//
// The host makes the game's scene, calls Init and sets its handlers; start() follows in the next frame. The game counts
// answers and seconds. When it is over it calls GameOverSendScore or, in a battle, PkOver. Each end is reported once,
// whatever still runs; after the scene is destroyed nothing of it runs. A game's own start() and destroyed() call those
// of the base.
#pragma once
#include <climits>
#include <memory>
#include <optional>

#include "app/core/DateTime.h"
#include "app/data/GamePlayMode.h"
#include "app/data/QEMBOStageScoreInfo.h"
#include "app/gameshell/PkQuestionMgr.h"
#include "engine/node.h"
#include "engine/routine.h"

namespace app {

struct IndieScoreInfo;

class GameBasePanel : public Component {
 public:
  // Counted by the game
  int errorCount = 0, currectCount = 0;
  float timerCount = 0;  // seconds of play
  GamePrimaryType gameType = GamePrimaryType::TimeRate;
  int score = 0;  // 0 to 100; set by games of the type PassLevel
  bool isPass = false;
  std::shared_ptr<IndieScoreInfo> indieScoreInfo;  // of a game that stands alone: its host gets this record

  int gameUnit = 0, gameLevel = 0;
  bool isFreeLesson = false;
  bool onlyScore = false;  // a replay: the score is kept, nothing is unlocked by it
  int subjectIndex = 1;

  // ---- the host's side ----
  void Init(int unit, int level, bool isFree = false, bool onlyScore = false);
  void InitFromHome(int unit, int level) {  // the tower's, which logs by itself
    gameUnit = unit;
    gameLevel = level;
  }
  Handler<const QEMBOStageScoreInfo&> OnGameOverHandler;  // the host takes the score itself; unset: it is a lesson
  Handler<> OnGameQuitHandler;
  bool (*inThisPanel)() = nullptr;  // is the host's the current screen? Unset: yes
  bool isOverGame = false;
  bool EnableQuitGame() const { return enableQuitGame; }
  void EnableQuitGame(bool enable);
  Signal<bool> onEnableQuitGameChange{this};
  void SetPause(bool isPause);  // time stands still at once, input is shut in the next frame
  bool GetPause() const { return isPause; }
  bool IsGuiding = false;                      // a guide shows the child what to do
  bool backSkipsGuide = false;                 // and the back key ends that, not the game
  bool QuitGameSendScore = false;              // the game wants to be asked when the child leaves it:
  virtual bool OnGameQuit() { return false; }  // true: it sends its score and ends by itself
  void TestGameWin();                          // for developers: over at once, with a random score
  virtual void LevelEndSendScore(bool /*isPass*/) {}
  // Set by the lesson's road. The first books what was earned, the second shows it.
  static inline Handler<GameBasePanel&, const QEMBOStageScoreInfo&> lessonWon, lessonOver;

  // Challenges, units 401 to 406: the host names a layer, 1 to 10. The game plays it at once, reports it with `isPass`
  // and its number, and stands still until the host names the next one, or the same again.
  virtual void OnInit() {}
  virtual void OnGameLayerChange(int gameLayer);
  bool isChallenge() const { return gameUnit > 400 && gameUnit < 600; }
  void DayUpLevelEndSendScore(bool isPass);  // the tower logs each layer by this

  // ---- the game's side ----
  void GameOverSendScore();
  void PkOver(bool isWin);  // in a battle, where a game is one round
  static bool IsPk();
  // The round to begin with: a battle chooses it, otherwise the first. Never beyond the game's last.
  int GetSubjectIndex(int rounds = INT_MAX) const;
  void SetSubjectIndex(int index) { subjectIndex = index; }
  virtual int GetLevel() const { return subjectIndex; }
  bool isTips() const;  // may it give hints while the child thinks?
  void isTips(bool tips) { isNeedTips = tips; }
  void RegisterGetPauseEvent(Handler<bool> listener) { getPauseEvent.add(std::move(listener)); }
  void UnRegisterGetPauseEvent() { getPauseEvent.clear(); }
  virtual void OnResume() {}

  void start() override;
  void destroyed() override;

 protected:
  // Its delayed calls are the shell's own: they come although the game stops all that it has set going.
  Component& shell();
  // Once, when the last round is won: the child may close the app while the game still celebrates. So many seconds of
  // play are still to pass.
  void BookLesson(double toPass = 0);
  static constexpr double untilResult = 0.5;  // seconds from the game's end
  bool isNeedTips = true;

 private:
  QEMBOStageScoreInfo Score(double toPass = 0);
  void LessonOver();
  std::optional<QEMBOStageScoreInfo> booked;
  Ref<Component> shellCalls;
  bool battleHeard = false;
  bool enableQuitGame = false, pausing = false, isPause = false, enterKeyStateCache = true;
  Signal<bool> getPauseEvent{this};
  DateTime levelStartTime;  // or when the last layer was told
};

}  // namespace app
