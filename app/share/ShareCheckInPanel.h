// Pop-ups that check the day in at once when the learning card is shared: that of the whole course, or of one unit.
#pragma once
#include "app/share/Sharing.h"
#include "app/share/SignManager.h"
#include "app/ui/BasePanel.h"

namespace app {

class ShareCommonPanel : public BasePanel {
 public:
  Ref<Node> closeBtn, shareGroup, shareFriend;
  int jifen = 5;      // points of a plain day
  int condation = 4;  // a longer run of days doubles them
  FIELDS(BasePanel, closeBtn, shareGroup, shareFriend, jifen, condation)

  void start() override;
  void OnEnter(const Args& args) override;

 protected:
  virtual UIPanelType PanelType() const { return UIPanelType::ShareCommon; }
  int unit = 0;
  GivenScore unitScore;

 private:
  void OnRecord(const SignRecord* record);
  void ShareContent(ShareTo type);
  Routine Finish();

  std::optional<DayStu> today;
  int signsUnderWay = 0;
};

class ShareSpecificPanel : public ShareCommonPanel {
 public:
  struct Param {
    int unit = 1;
    GivenScore unitScore;
    static Param Create(int unit, GivenScore unitScore = {}) { return {unit, std::move(unitScore)}; }
  };
  void OnEnter(const Args& args) override;
  void OnBackHandler() override { OnCloseButtonClick(); }

 private:
  UIPanelType PanelType() const override { return UIPanelType::ShareSpecific; }
};

}  // namespace app
