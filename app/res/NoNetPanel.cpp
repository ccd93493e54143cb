#include "app/core/AppPart.h"
#include "app/core/GameRoot.h"
#include "app/core/SoundMgr.h"
#include "app/net/WebConnector.h"
#include "app/ui/UIEventManager.h"
#include "app/ui/UIManager.h"
#include "engine/ui.h"

namespace app {

// Tells the child that there is no network. With the argument "retry" all that waits for it can go on from here,
// with an action that one; otherwise the app can only be left.
class NoNetPanel : public BasePanel {
  Ref<Node> btn_quit, btn_retry, btn_quit_2;
  Ref<Text> msg;
  Args shown;
  Handler<> retryAction;
  bool isRetrying = false;

 public:
  FIELDS(BasePanel, btn_quit, btn_retry, btn_quit_2, msg)

  void start() override {
    for (const Ref<Node> quit : {btn_quit, btn_quit_2}) UIEventManager::AddOnClickHandler(quit, GameApplication::Quit);
    UIEventManager::AddOnClickHandler(btn_retry, {this, &NoNetPanel::OnBtnRetryClick});
  }

  void OnEnter(const Args& args) override {
    BasePanel::OnEnter(args);
    shown = args;
    const std::string* kind = args.get<std::string>();
    const Handler<>* action = args.get<Handler<>>();
    retryAction = action ? *action : Handler<>();
    const bool canRetry = action || (kind && *kind == "retry");
    btn_quit->setActive(canRetry);
    btn_retry->setActive(canRetry);
    btn_quit_2->setActive(!canRetry);
    if (!canRetry) msg->text = "请爸爸妈妈看看网络，再打开我吧";
    UIEventManager::SetAsDefault(canRetry ? btn_retry : btn_quit_2);
    if (const Ref<SoundMgr> sound = SoundMgr::Instance()) sound->PlayClip("NoNetwork");
  }

  // A page that was on its way when the network went may not hide the only way on.
  void update() override {
    BasePanel::update();
    UIManager& ui = *UIManager::Instance();
    if (NetCheck::reachable || shown.size() == 0 || ui.Current() == this) return;
    ui.PushPanel(UIPanelType::NoNet, false, std::exchange(shown, {}));
  }

  void OnBtnRetryClick() {
    if (std::exchange(isRetrying, true)) return;
    msg->text = "正在连接…";
    const Ref<NoNetPanel> self = this;
    WebConnector::Retry([self](bool isBack) {
      if (self) self->OnAnswer(isBack);
    });
  }
  void OnAnswer(bool isBack) {
    isRetrying = false;
    if (!isBack) {
      msg->text = "还是没有网络，等一会儿再试试吧";
      return;
    }
    WebConnector::NetworkIsBack();
    UIManager::Instance()->PopPanel(UIPanelType::NoNet, true);
    retryAction();
  }
};
COMPONENT(NoNetPanel)

// Lets whoever finds no network show the panel, for as long as the app runs.
struct NoNetwork : Component {
  void wake() override {
    WebConnector::ShowNoNetwork = [] { UIManager::Instance()->PushPanel(UIPanelType::NoNet, false, {"retry"}); };
  }
  ~NoNetwork() override { WebConnector::ShowNoNetwork = {}; }
};
APP_PART(NoNetwork)

}  // namespace app
