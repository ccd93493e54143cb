// After a failed try in a game: go on, or stop and hand in the score.
#pragma once
#include "app/ui/BasePanel.h"

namespace app {

class QBPassGamePopPanel : public BasePanel {
 public:
  struct Param {
    float score = 0;
    Handler<> continueAction, passAction;
    static Param Create(float score, Handler<> continueAction, Handler<> passAction) {
      return {score, std::move(continueAction), std::move(passAction)};
    }
  };
  void wake() override;
  void OnEnter(const Args& args) override;
  void OnBackHandler() override { Continue(); }

 private:
  void Continue();
  void Pass();
  Param param;
};

}  // namespace app
