// A unit before the child plays it: its games, the abilities it trains, its prizes. Its button begins the unit.
#pragma once
#include "app/content/UnitDetails.h"
#include "app/ui/BasePanel.h"
#include "engine/ui.h"

namespace app {

class DayTaskPanel : public BasePanel {
 public:
  struct Param {
    int unit = 1;  // beyond the highest that is open, that one shows
    bool isFree = false, onlyScore = false;
    static Param Create(int unit, bool isFree) { return {unit, isFree}; }
  };
  // From where the child comes is set before: GamePlayMode.
  static void Open(int unit, bool isFree = false, bool onlyScore = false);
  // Today's task of this child; what it still lacks for it, stars or a membership, is told instead.
  static void OpenToday(bool isDestroyPrevious = false);
  static void OfferCourse();  // to a guest who has finished the units of the trial

  Ref<Node> closeBtn, startBtn, scores, questionImg, games, medal, gift;
  Ref<Text> introduceTitleTxt, dayTaskIntroduceTxt, prizesText;
  std::vector<std::string> gamePictures, giftPictures;  // of all levels, of all units
  FIELDS(BasePanel, closeBtn, startBtn, scores, questionImg, games, medal, gift, introduceTitleTxt, dayTaskIntroduceTxt,
         prizesText, gamePictures, giftPictures)
  void wake() override;
  void OnEnter(const Args& args) override;
  void OnResume() override;
  void OnExit() override;
  void OnBackHandler() override;

 private:
  void Show();
  void ShowScores();
  void ShowUnit();
  void StartUnit();
  Param param;
};

}  // namespace app
