// Asks before a child leaves a game, a battle or the app. Its scene is a quit_panel of the kit.
#pragma once
#include "app/ui/BasePanel.h"
#include "app/ui/UIEventManager.h"

namespace app {

class QuitPanel : public BasePanel {
 public:
  Ref<Node> sheet, btn_cancel, btn_confirm;
  FIELDS(BasePanel, sheet, btn_cancel, btn_confirm)

  void wake() override {
    BasePanel::wake();
    UIEventManager::AddOnClickHandler(btn_cancel, {this, &QuitPanel::OnBtnCancelClick});
    UIEventManager::AddOnClickHandler(btn_confirm, {this, &QuitPanel::OnBtnConfirmClick});
  }
  void OnEnter(const Args& args) override {
    BasePanel::OnEnter(args);
    accessLog("QB_tanchuang_column");
    UIEventManager::SetAsDefault(btn_cancel);  // a press of OK by chance goes on playing
  }
  void OnBackHandler() override { OnBtnCancelClick(); }

 protected:
  virtual void OnBtnCancelClick() = 0;
  virtual void OnBtnConfirmClick() = 0;
};

}  // namespace app
