// What the pages around the stand-alone games hand each other.
#pragma once
#include "app/activity/PageParts.h"
#include "app/indie/IndieManager.h"

namespace app {

struct IndieGameParam {  // of a game's page, its host and its result
  int unit = 601, level = 1;
  bool fromEntrance = false, fromHome = false;
  int homeFreeCount = 0;
  bool isCharge = true;
  int freeCount = 0;  // plays a day
  int freeLevel = 0;  // from which a child without a paid membership is stopped; 0: never

  // Uses up one of the day's free plays, or opens the order page when the child may not have one.
  bool TakeFreePlay() const;
};

struct IndieListParam {
  bool fromEntrance = false;
};

struct IndieWinParam {
  IndieGameParam game;
  IndieScoreInfo::Shared scoreInfo, bestScoreInfo;
  bool isNewRecord = false, isShowRankBtn = true;
};

struct IndieDialogParam {
  Handler<> confirmHandler, cancelHandler;
  Handler<> onResumeHandler = {};  // the order page has closed
  int unit = 0, level = 0;
};

struct IndieActivityRuleParam {
  std::optional<IndieActivityConfigInfo> activityConfigInfo;
};

struct IndieAddressParam {
  int rank = 0;
};

// A page that its "backBtn" and the back key leave.
struct IndiePage : BasePanel {
  void wake() override {
    BasePanel::wake();
    parts::onClick(node("backBtn"), {this, &IndiePage::OnBackHandler});
  }
  void OnBackHandler() override { OnCloseButtonClick(); }
};

}  // namespace app
