// A curtain between two pages of a script: it closes, the script changes what lies beneath, and it goes.
#pragma once
#include "app/ui/BasePanel.h"

namespace app {

class QBExpCutToBlockPanel : public BasePanel {
 public:
  struct Param {
    Handler<> onFullScreen, onComplete;
    static Param Create(Handler<> fullscreen, Handler<> complete) {
      return {std::move(fullscreen), std::move(complete)};
    }
  };
  void OnEnter(const Args& args) override;

 private:
  Routine Play(Param param);
};

}  // namespace app
