// A message with a heading. Confirming closes it and runs the handler; so does a tap beside it or the back key with the
// other handler.
#pragma once
#include "app/ui/BasePanel.h"

namespace app {

class QBPopWindowPanel : public BasePanel {
 public:
  struct Param {
    std::string title = "提示", contentText;
    Handler<> confirmBtnHandler, cancelHandler;
    int width = 0;  // of the text; 0: as the scene has it
    static Param Create(std::string content, Handler<> confirmHandler = {}, Handler<> cancelHandler = {}) {
      return {"提示", std::move(content), std::move(confirmHandler), std::move(cancelHandler), 0};
    }
  };
  void wake() override;
  void OnEnter(const Args& args) override;
  void OnBackHandler() override;

 private:
  void Confirm();
  Param param;
};

}  // namespace app
