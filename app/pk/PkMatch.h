// The child's side of a battle: it asks one question after the other, counts the steps up the ladder and ends the
// match, once. Games see only PkQuestionMgr, whose answers arrive here; the ladder and the rival are PKScenePanel's.
#pragma once
#include <optional>

#include "app/gameshell/GameHost.h"
#include "app/pk/PKManager.h"

namespace app {

class PKScenePanel;

class PkMatch : public SingletonMono<PkMatch> {
 public:
  static constexpr int topStep = 7;  // both begin on the first

  bool isStartPk = false;  // the start signal is over
  bool isPKOver = false;   // decided or left: nothing changes the result any more
  PkResultTypeEnum pkResult = PkResultTypeEnum::Null;
  int brainChange = 0;   // that the result has brought
  int currectCount = 1;  // the child's step
  int currentIndex = 1;  // counts the questions, right or wrong
  bool isLoadingGame = true;
  double loadingTimer = 0;
  bool isLoadAllGame = false;  // for developers: shows every game in turn instead of a match

  bool HasBegun() const { return currentIndex > 1 || !isLoadingGame; }  // the child has seen a question

  // ---- the scene ----
  void SetScenePnl(PKScenePanel& scene, GameHost& gameHost);
  void Register(Handler<> restart, Handler<int> climb);
  void RegisterPropEvent(Handler<> action) { propTipsEvent = std::move(action); }
  void ClimbAction(int lv) { climbEvent(std::max(lv, 1)); }
  void RestartGame() { restartGameEvent(); }
  void PtopTipsAction() { propTipsEvent(); }

  // ---- the questions ----
  void Reset();
  void Init(Handler<> complete);  // a new match; `complete` comes when its questions are drawn
  void RandomQuestion(Handler<> complete);
  std::vector<std::string>& Questions();  // drawn first when there are none
  int GetUnit(int n) { return Question(n).unit; }
  int GetLevel(int n) { return Question(n).level; }
  int GetIndex(int n) { return Question(n).index; }
  void AddQuestions();

  // ---- playing ----
  void PlayNextPKGame();
  void LoadGame(int n);
  void UnloadGame(const std::string& message = {});
  void PlayIntervalWaiting();  // these two in every frame in which the child can play
  void TestGameWin();
  void NextGame(PkResultTypeEnum result);
  void PkDelayGameOver(PkResultTypeEnum result, double waitTime);
  void WinOneGame();
  void LoseOneGame();
  void AddIndex() { ++currentIndex; }
  void AddCurrectCount() { ++currectCount; }

  // ---- the end ----
  void Decide(PkResultTypeEnum result);  // one of the two is at the top: the match is booked, and its page follows
  void SetPkOver();                      // nothing more is loaded or answered
  void ShowPKResultUI();

 private:
  QEMBOPKGameInfo Question(int n);
  void DrawFromServerLists(Handler<> complete);
  void OnGameMade(GameBasePanel& game);
  void OnGameFailed();
  void PrefetchFollowing();
  bool IsRunning() const;
  void GiveBackPotion();
  Routine ShowResultSoon();
  Routine ShowEveryGame();

  Ref<PKScenePanel> pnl;
  Ref<GameHost> host;
  Handler<> restartGameEvent, propTipsEvent;
  Handler<int> climbEvent;
  std::optional<std::vector<std::string>> questions;
  QEMBOPKGameInfo asked;
  int failuresInARow = 0;
  int gameIndex = 0;        // the grade that isLoadAllGame has come to
  double timeCounting = 0;  // since the game was shown
  bool isPlayIntervalWaiting = false;
  double playIntervalWaitingTimer = 0;
};

}  // namespace app
