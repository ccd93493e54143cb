// "Do you want to leave the game?" The host says what follows; without its words the child goes to where the game was
// opened from.
#pragma once
#include "app/ui/BasePanel.h"

namespace app {

class QuitGamePanel : public BasePanel {
 public:
  struct Param {
    Handler<> confirmAction, cancleAction;
    static Param Create(Handler<> confirmAction, Handler<> cancleAction) {
      return {std::move(confirmAction), std::move(cancleAction)};
    }
  };
  Ref<Node> sheet, btn_cancel, btn_confirm;
  FIELDS(BasePanel, sheet, btn_cancel, btn_confirm)
  void wake() override;
  void OnEnter(const Args& args) override;
  void OnBackHandler() override { OnBtnCancelClick(); }

 private:
  void OnBtnCancelClick();
  void OnBtnConfirmClick();
  void LeaveGame();
  Param param;
};

}  // namespace app
