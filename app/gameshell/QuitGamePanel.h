// "Do you want to leave the game?" The host says what follows; without its words the child goes to where the game was
// opened from.
#pragma once
#include "app/ui/QuitPanel.h"

namespace app {

class QuitGamePanel : public QuitPanel {
 public:
  struct Param {
    Handler<> confirmAction, cancleAction;
    std::string loss = {};  // what leaving costs; else the lesson's stars
    static Param Create(Handler<> confirmAction, Handler<> cancleAction) {
      return {std::move(confirmAction), std::move(cancleAction)};
    }
  };
  void OnEnter(const Args& args) override;

 private:
  void OnBtnCancelClick() override;
  void OnBtnConfirmClick() override;
  void LeaveGame();
  Param param;
};

}  // namespace app
