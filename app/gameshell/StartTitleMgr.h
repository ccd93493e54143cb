// A way for a game to open: the title with its name spoken, then what is to be done, then the first question.
//
//   start:   StartTitleMgr::Instance()->Init(StageTypeEnum::Primary, title, unit, level);
//            IntroduceMgr::Instance()->Init(unit, level);
//            StartTitleMgr::Instance()->PlayTitleAnim();
//   update:  StartTitleMgr::Instance()->ShowStartTitleUpdate();
//            IntroduceMgr::Instance()->IntroduceUpdate();
//            if (std::exchange(IntroduceMgr::Instance()->IsStart, false)) Ask();
//
// A game that is paused does not call the updates, and so keeps its title longer.
// Promised to others: nothing in the app itself uses this.
#pragma once
#include "app/core/DataTool.h"
#include "app/core/Singletons.h"

namespace app {

class StartTitleMgr : public Singleton<StartTitleMgr> {
 public:
  void Init(StageTypeEnum stage, Ref<Node> title, int unit, int level);
  void PlayTitleAnim();
  void ShowStartTitleUpdate();
  void HideStartTitle();

 private:
  Ref<Node> mTitle;
  StageTypeEnum stage = StageTypeEnum::None;
  int unit = 0, level = 0;
  bool mIsShowStartTitle = false;
  double mShowStartTitleTimer = 0;
};

class IntroduceMgr : public Singleton<IntroduceMgr> {
 public:
  void Init(int unit, int level);
  void StartPlayIntroduceSound();
  void IntroduceUpdate();
  bool IsStart = false;      // answering may begin; whoever has begun sets it back
  bool IsIntroduce = false;  // the rules are being told

 private:
  int unit = 0, level = 0;
  long startFrame = 0;
};

}  // namespace app
