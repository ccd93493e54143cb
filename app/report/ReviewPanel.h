// A unit's page between the map and its games: the child chooses a level, and sees how well it did.
#pragma once
#include "app/content/UnitDetails.h"
#include "app/ui/BasePanel.h"
#include "engine/routine.h"
#include "engine/ui.h"

namespace app {

class ReviewPanel : public BasePanel {
 public:
  struct Param {
    int unit = 1;
    bool isFreeLession = false;  // passed on to the game
    bool isEntrance = false;     // the host opened the app for this unit
    static Param Create(int unit, bool isFree, bool isEntrance = false) { return {unit, isFree, isEntrance}; }
  };

  Ref<Node> closeBtn, VoliceBtn, ClgBtn, clgFree, GameLevel, Radar, Score, questionImg, Finger;
  Ref<Picture> unitBg;
  Ref<Text> review_title, review_introduce, scoreCountText;
  std::vector<std::string> gamePictures, places, views;  // of all levels; where each unit happens, large and small
  FIELDS(BasePanel, closeBtn, VoliceBtn, ClgBtn, clgFree, GameLevel, Radar, Score, questionImg, Finger, unitBg,
         review_title, review_introduce, scoreCountText, gamePictures, places, views)

  void wake() override;
  void OnEnter(const Args& args) override;
  void OnResume() override;
  void OnExit() override;
  void OnBackHandler() override { OnCloseClick(); }
  void hidden() override { StopVoice(); }

 private:
  void Show();
  void ShowRadarInfo();
  void ShowUnitDetail();
  void ShowLevel(const QEMBOStageDetail& level);

  bool IsLevelFree(int level) const;
  bool IsTooEarly() const;  // the unit's turn comes tomorrow
  void OnBtnLevelClick(int level);
  void LoadingGame(int level);
  void OnClgBtnClick();
  void OfferMembership(Handler<> order);
  void OnCloseClick();

  void OnVoliceBtnClick();
  Routine Speak();
  void StopVoice();

  Param param;
  std::string voliceName;
  Routine speaking;
};

}  // namespace app
