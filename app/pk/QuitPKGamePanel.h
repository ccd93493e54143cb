// "Do you want to leave the battle?" Leaving counts as a loss.
#pragma once
#include "app/ui/BasePanel.h"

namespace app {

class QuitPKGamePanel : public BasePanel {
 public:
  struct Param {
    int integral = -1;  // the price of a match, for the battles' home page
    static Param Create(int integral) { return {integral}; }
  };
  Ref<Node> sheet, btn_cancel, btn_confirm;
  FIELDS(BasePanel, sheet, btn_cancel, btn_confirm)

  void wake() override;
  void OnEnter(const Args& args) override;
  void OnBackHandler() override { OnBtnCancelClick(); }

 private:
  void OnBtnCancelClick();
  void OnBtnConfirmClick();
  Routine QuitGame();
  Param param;
  bool press = false;  // one of the two buttons was taken
};

}  // namespace app
