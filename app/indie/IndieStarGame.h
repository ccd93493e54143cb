// A stand-alone game whose levels earn stars. The service keeps these and the open levels in a record of their own. A
// child that has never passed the guide level, number 0, plays that first, whichever level it chose; the choice of a
// module offers it again. The view leads `gameGuide` through it, and calls PassGuide at its end.
//
// Its scene is indie_game { levels = 25, stars = "earned", guide = true, ... }.
#pragma once
#include "app/gameshell/HotIndieManager.h"
#include "app/indie/IndieLevelGame.h"

namespace app {

class IndieStarGame : public IndieLevelGame {
 public:
  IndieGameRecordInfo recordInfo;  // an empty one serves until the service has answered
  void StartGame(int levelIndex) override;

 protected:
  void InitGame() override;
  void FillRecord(IndieScoreInfo& record) override;  // a game adds `time`
  void WriteResult(const LevelEnd& end, LevelResultView::Result& result) override;

 private:
  void GetHistoryGameRecord() override;
  void LoadRecord();
  void TakeRecord(IndieGameRecordInfo stored);
  void StoreRecord();
  void SetGuiding(bool isGuiding);
  void KeepProgress(const LevelEnd& end) override;
  void OnGuideBtnClick() override;
  void LeaveLevel() override;
  LevelSelectView::Progress GetProgress() const override;

  bool isOutGuiding = false;  // the guide was asked for by its button, and leads back there
  bool hasArrived = false;
};

}  // namespace app
