// The result of a battle, which was booked when it ended. It offers the tool that fits: double a win, or undo a loss.
#pragma once
#include <optional>

#include "app/account/PropManager.h"
#include "app/gameshell/PkQuestionMgr.h"
#include "app/pk/SeasonRankItemData.h"
#include "app/ui/BasePanel.h"
#include "engine/ui.h"

namespace app {

class PKOverPanel : public BasePanel {
 public:
  struct Param {
    std::string rivalHeadFrameUrl;  // these two are handed on to the next match
    int integral = -1;
    std::optional<SeasonRankItemData> rivalInfo;
    static Param Create(int integral, const std::string& rivalHeadFrameUrl) { return {rivalHeadFrameUrl, integral}; }
    static Param Create(int integral, const SeasonRankItemData& rivalInfo) { return {{}, integral, rivalInfo}; }
  };
  Ref<Node> root, WinUI, LoseUI, btn_again, btn_rank, btn_prop, protect, strengthen, closeBtn;
  Ref<Text> phoName, brainScore, addSubScoreText, propNumText;
  FIELDS(BasePanel, root, WinUI, LoseUI, btn_again, btn_rank, btn_prop, protect, strengthen, closeBtn, phoName,
         brainScore, addSubScoreText, propNumText)

  void wake() override;
  void OnEnter(const Args& args) override;
  void OnBackHandler() override { OnBtnCloseClick(); }

 private:
  bool IsWin() const { return result == PkResultTypeEnum::Win; }
  int CountOfFittingTool(const QEMBOPropInfo& tools) const {
    return IsWin() ? tools.strengthCount : tools.protectCount;
  }
  void ShowResult();
  void CountTools();
  void SetPropNumUI(int num) { propNumText->text = std::to_string(num); }
  void SetBrainScoreUI(int score) { brainScore->text = std::to_string(score); }
  void OnBtnPropClick();
  void AskForTools();
  void UseTool(const QEMBOPropInfo& tools);
  void OnBtnAgainClick();
  void OnBtnTopClick();
  void OnBtnCloseClick();

  Param mParam;
  PkResultTypeEnum result = PkResultTypeEnum::Null;
  int changeScore = 0;
  bool isPressProp = false;
};

}  // namespace app
