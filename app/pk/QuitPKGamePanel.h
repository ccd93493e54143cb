// "Do you want to leave the battle?" Leaving counts as a loss.
#pragma once
#include "app/ui/QuitPanel.h"
#include "engine/ui.h"

namespace app {

class QuitPKGamePanel : public QuitPanel {
 public:
  struct Param {
    int integral = -1;  // the price of a match, for the battles' home page
    static Param Create(int integral) { return {integral}; }
  };
  Ref<Text> msg;
  FIELDS(QuitPanel, msg)
  void OnEnter(const Args& args) override;

 private:
  void OnBtnCancelClick() override;
  void OnBtnConfirmClick() override;
  Routine QuitGame();
  Param param;
  bool press = false;  // one of the two buttons was taken
};

}  // namespace app
