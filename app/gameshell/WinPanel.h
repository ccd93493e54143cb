// The result of a game. After the last level of a unit it goes on to the result of the unit.
#pragma once
#include "app/data/QEMBOStageScoreInfo.h"
#include "app/ui/BasePanel.h"

namespace app {

class WinPanel : public BasePanel {
 public:
  struct Param {
    int unit = 1, level = 1;
    bool isFree = false;
    int score = 0;
    bool onlyScore = false;
    static Param Create(int unit, int level, bool isFree, int score) { return {unit, level, isFree, score}; }
  };
  Ref<Node> board, unitBoard, win_board, btn_confirm, levelStars, lvlScType, coinLvPrize, coinPrize, grade;
  Ref<Node> unitTxt, unitStars, abilities, scoreTypeTxt;
  FIELDS(BasePanel, board, unitBoard, win_board, btn_confirm, levelStars, lvlScType, coinLvPrize, coinPrize, grade,
         unitTxt, unitStars, abilities, scoreTypeTxt)
  void wake() override;
  void OnEnter(const Args& args) override;
  void OnResume() override;
  void OnExit() override;
  void OnBackHandler() override { GoOn(); }

 private:
  enum Stage { Waiting, LevelResult, UnitResult, Over };
  void ShowNothing();
  void ShowLevel();
  void ShowUnit();
  Routine ShowAbilities(QEMBOUnitScoreInfo scores);
  Routine telling;                         // them
  void Enter(Stage stage, double atMost);  // after that time it goes on by itself
  void GoOn();
  void AfterPrize();
  void LevelEnd();
  void Talk(int level, bool isUnitEnd);

  Param param;
  Stage stage = Waiting;
  bool pressed = false, showsPrize = false;
};

// The same for one game that the app was opened for: the score and a way out.
class WinSingleGamePanel : public BasePanel {
 public:
  struct Param {
    int score = 0, unit = 1, level = 1;
    static Param Create(int unit, int level, int score) { return {score, unit, level}; }
  };
  Ref<Node> win_board, btn_confirm, Score, GameType, levelStars, grade;
  FIELDS(BasePanel, win_board, btn_confirm, Score, GameType, levelStars, grade)
  void wake() override;
  void OnEnter(const Args& args) override;
  void OnExit() override;
  void OnBackHandler() override { Confirm(); }

 private:
  void Confirm();
};

}  // namespace app
