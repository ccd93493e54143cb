// The little show before a battle: a rival is looked for, found and introduced. It cannot be cancelled.
#pragma once
#include <optional>

#include "app/pk/SeasonRankItemData.h"
#include "app/ui/BasePanel.h"

namespace app {

class PkSearchPanel : public BasePanel {
 public:
  struct Param {
    int integral = -1;                            // points that a match costs, for the pages that follow
    std::optional<SeasonRankItemData> rivalInfo;  // none: a rival is made up
    static Param Create(int integral) { return {integral}; }
    static Param Create(const SeasonRankItemData& rivalInfo) { return {.rivalInfo = rivalInfo}; }
  };
  Ref<Node> selfPanel, rivalPanel, rivalSearchPanel, rivalInfoPanel, rivalSearchIcon, searchTitle, findTitle;
  FIELDS(BasePanel, selfPanel, rivalPanel, rivalSearchPanel, rivalInfoPanel, rivalSearchIcon, searchTitle, findTitle)

  static std::string StreakText(int streak);
  static int RivalsStreak(int childsStreak);  // about as long, and never 0

  void OnEnter(const Args& args) override;
  void OnExit() override;

 private:
  void InitPanel();
  void ShowChallengeRivalInfo();
  void ShowRandomRivalInfo();
  void ShowRivalHeadInfo();
  void ShowFound();
  Routine ShowGameUI();

  Param mParam;
  std::string rivalHeadFrameUrl;
};

}  // namespace app
