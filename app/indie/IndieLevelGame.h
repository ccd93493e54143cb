// The frame of a stand-alone game with levels. The child chooses between the challenge, in which levels follow each
// other until one is lost, and single levels, each of which opens the next. The frame has the menus, the pause, result
// and failure, the back key, the child's history and the records; the game is a view that plays one level:
//
//   struct GameViewT604L2 : IndieGameView {
//     void ShowView(int level) override { ... game->ShowLevelResult({.level = level, .score = score, .isPass = true});
//     }
//   };
//   struct GamePrimaryT604L2 : IndieLevelGame {
//     void FillRecord(IndieScoreInfo& record) override { record.resultLevel = record.score > 19; }
//     void WriteResult(const LevelEnd& end, LevelResultView::Result& result) override { result.score = ...; }
//   };
//
// Its scene is indie_game { levels = 30, view = node { "GameView", ... } }.
#pragma once
#include "app/indie/IndieGame.h"
#include "app/indie/IndieViews.h"

namespace app {

class IndieLevelGame;

struct LevelEnd {
  int level = 0, score = 0;
  float time = 0;  // seconds
  bool isPass = false;
  int levelStar = 3;
  std::string why = {};  // the clip that tells why it was lost; empty: the failure's own does
};

// Before ShowView and ResumeView the frame has shown the view, opened its input and withdrawn the offer to quit; before
// PauseView it has shut the input.
class IndieGameView : public Component {
 public:
  static float moreHeight();  // so much more than usual has a less wide screen: for the board, whose cells are small
  Ref<IndieLevelGame> game;
  int score = 0;  // goes into the record

  virtual void Init() {}                 // once, while it is still hidden
  virtual void ShowView(int level) = 0;  // from 1; 0 is a guide level
  virtual void PauseView() {}            // also when its level has ended or is left
  virtual void ResumeView() {}
  virtual bool IsCanExit() const { return true; }  // false: the back key does nothing now
};

class IndieLevelGame : public IndieGame {
 public:
  enum class ViewType {
    GameView,
    LevelExitView,
    LevelResultView,
    LevelSelectView,
    ModuleView,
    GameFaildView,
    SignView
  };

  int levelCount = 0;
  Ref<ModuleSelectView> moduleView;
  Ref<LevelSelectView> levelSelectView;
  Ref<LevelExitView> levelExitView;
  Ref<LevelResultView> levelResultView;
  Ref<GameFaildView> faildView;
  Ref<Node> backBtn;
  FIELDS(IndieGame, levelCount, moduleView, levelSelectView, levelExitView, levelResultView, faildView, backBtn)

  bool isChallangeModule = true;
  bool isGameOver = false;  // no level is in play; a view may set it when it knows that before it reports
  int curUnlockLevel = 1;   // so many levels are open
  int challengeLevel = 0;   // other than 0: the challenge is this one level, and ends with it

  ViewType curViewType() const { return viewType; }
  virtual void StartGame(int levelIndex);
  virtual void ShowLevelResult(const LevelEnd& end);  // the view's report, once for each level
  void PauseGameView(ViewType inFront);               // for a view of the game's own, which the back key closes, too
  void ResumeGameView();
  bool isSign() const { return levelExitView->IsSign(); }
  void KeepRun() override;
  bool OnGameQuit() override;  // for games that set QuitGameSendScore

 protected:
  // The record has the counters, `level`, `unlockLevel`, the view's `score` and the time since the game began.
  virtual void FillRecord(IndieScoreInfo& record) = 0;
  virtual void WriteResult(const LevelEnd& end, LevelResultView::Result& result) = 0;  // it has its line on the level

  void InitGame() override;
  void GameStart() override;
  void PauseAction(bool isPause) override;
  void CheckViewEsc() override;
  virtual void GetHistoryGameRecord();
  virtual void TakeHistory(const IndieScoreInfo& history);
  virtual void MissHistory() {}
  virtual void KeepProgress(const LevelEnd& end);  // a level was passed
  virtual void OnGuideBtnClick() {}
  virtual void OnNextLevel() { StartGame(gameIndex + 1); }
  virtual void ExitGameView();
  virtual void LeaveLevel();  // to the choice of levels
  virtual LevelSelectView::Progress GetProgress() const { return {curUnlockLevel}; }
  virtual void SendScore(bool showReport, bool isUpdateScore);

  void ShowModuleView();
  void ShowLevelSelectView();
  void ShowResultView(const LevelEnd& end);
  void ShowFaildView();
  void SayWhyLost();
  void HideLevel();  // and all that lies over it

  static constexpr double untilUnlock = 0.35;  // seconds after a level was passed
  double untilResult = 0;                      // the same
  Ref<IndieGameView> gameView;
  LevelEnd lastEnd;               // of the level begun last; not passed while it is played
  bool isResultViewExit = false;  // the child has pressed the back key on its result
  IndieScoreInfo::Shared historicalScoreInfo;

 private:
  void PutInFront(ViewType type);
  void OnChallangeModule();
  void OnLevelSelectMoudle();
  void ShowLevelExitView();
  void OnLevelExitViewBack();

  ViewType viewType = ViewType::ModuleView;
  Ref<Node> focusInPlay;
};

}  // namespace app
