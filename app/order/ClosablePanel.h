// A page that its close button and the remote's back key put away.
#pragma once
#include "app/ui/UIEventManager.h"
#include "app/ui/UIManager.h"

namespace app {

class ClosablePanel : public BasePanel {
 public:
  Ref<Node> closeBtn;
  FIELDS(BasePanel, closeBtn)

  void wake() override {
    BasePanel::wake();
    UIEventManager::AddOnClickHandler(closeBtn, {this, &ClosablePanel::Close});
  }
  void OnEnter(const Args& args) override {
    BasePanel::OnEnter(args);
    Input::focus = closeBtn;
  }
  void OnBackHandler() override { Close(); }

  // This page, whatever has come to lie on top of it.
  virtual void Close() {
    UIManager& ui = *UIManager::Instance();
    if (ui.Current().get() == this) return ui.PopPanel(true);
    for (const auto& [type, panel] : ui.PeekAllPanel())
      if (panel.get() == this) return ui.RemovePanel(type);
  }
};

}  // namespace app
