// The message pop-up: a text, a button to confirm and, when there is something to decline, one to cancel. It opens with
// a ToDoData, or with plain values: the message, a clip to speak it, seconds after which it closes.
//
//   UIManager::Instance()->PushPanel(UIPanelType::PopWindow, false, {"即将开放，敬请期待"});
#pragma once
#include "app/ui/BasePanel.h"
#include "engine/ui.h"

namespace app {

class PopWindowPanel : public BasePanel {
 public:
  struct ToDoData {
    std::string text, confirmBtnText, cancelBtnText;  // empty captions: those of the scene
    Text::Align textAnchor = Text::Center;
    bool isRegret = false;                                      // the friend who tells it does not smile
    int delay = -1;                                             // seconds after which it closes; up to 0: never
    std::string logContent = "QB_tanchuang_column", soundName;  // without a clip the text is told
    // btnHandler replaces what the confirm button does, also closing. closeHandler runs before the window closes by
    // confirming or by itself, cancelHandler after it was cancelled; without one there is no cancel button.
    Handler<> btnHandler, closeHandler, cancelHandler;
  };
  Ref<Node> btn_confirm, btn_cancel;
  Ref<Text> msg, txt_confirmBtn, txt_cancelBtn;
  FIELDS(BasePanel, btn_confirm, btn_cancel, msg, txt_confirmBtn, txt_cancelBtn)

  static void Regret(const std::string& text);  // opens it with what went wrong

  void start() override;
  void update() override;
  void OnEnter(const Args& args) override;

 private:
  void Show();
  void Confirm();
  void Cancel();
  void Close();
  ToDoData toDoData;
  double delay = -1;
};

}  // namespace app
