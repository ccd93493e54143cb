// Before a battle: would the child like to use a potion, so that the games give hints?
#include <utility>

#include "app/account/PropManager.h"
#include "app/core/AppConfig.h"
#include "app/core/SoundMgr.h"
#include "app/data/WhileAlive.h"
#include "app/gameshell/PkQuestionMgr.h"
#include "app/net/ID.h"
#include "app/ui/UIEventManager.h"
#include "app/ui/UIManager.h"

namespace app {

// Use sends the request, OnUsed takes its outcome, and CloseSoon shows the new count and leaves;
// Decline leaves directly. The choice stays behind in PkQuestionMgr's isNeedTips.
class PropTipsPanel : public BasePanel {
 public:
  Ref<Node> btn_confirm, btn_cancel, minusNum;
  Ref<Text> propTipsTxt;
  FIELDS(BasePanel, btn_confirm, btn_cancel, minusNum, propTipsTxt)

  void wake() override {
    BasePanel::wake();
    UIEventManager::AddOnClickHandler(btn_confirm, {this, &PropTipsPanel::Use});
    UIEventManager::AddOnClickHandler(btn_cancel, {this, &PropTipsPanel::Decline});
  }
  void OnEnter(const Args& args) override {
    BasePanel::OnEnter(args);
    UIEventManager::SetAsDefault(btn_confirm);
    SoundMgr::Instance()->PlayClip("PropTipsAsk");
    ShowCount();
  }

 private:
  static constexpr double untilCounted = 0.5, untilClosed = 1.2;  // seconds

  void ShowCount() {
    const auto show = [this](const QEMBOPropInfo& tools) { propTipsTxt->text = std::to_string(tools.tipCount); };
    QB::Prop->GetOwnedProp(ID::usrId, whileAlive(this, show));
  }
  void Use() {
    // Further taps do nothing while a request is out or after it succeeded, so one visit spends
    // one potion.
    if (std::exchange(isUsing, true)) return;
    // Shown before the reply, so the tap has an effect at once; OnUsed hides it again on failure.
    minusNum->setActive(true);
    QB::Prop->UseProp(ID::usrId, AppConfig::propCode_yaoshui, {this, &PropTipsPanel::OnUsed});
  }
  void OnUsed(Outcome outcome) {
    // A failure frees both buttons for another try, while success keeps them blocked until the
    // page closes.
    PkQuestionMgr::Instance()->isNeedTips = isUsing = outcome;
    minusNum->setActive(outcome);
    if (outcome) CloseSoon();
  }
  Routine CloseSoon() {
    co_await seconds(untilCounted);
    ShowCount();
    btn_confirm->interactable = btn_cancel->interactable = false;
    co_await seconds(untilClosed);
    while (!inThisPanel) co_await nextFrame();
    UIManager::Instance()->PopPanel(true);
  }
  void Decline() {
    // Leaving now would let the late reply overwrite the refusal.
    if (isUsing) return;
    PkQuestionMgr::Instance()->isNeedTips = false;
    UIManager::Instance()->PopPanel(true);
  }

  bool isUsing = false;
};
COMPONENT(PropTipsPanel)

}  // namespace app
