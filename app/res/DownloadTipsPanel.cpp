#include "app/data/DataMgr.h"
#include "app/ui/UIEventManager.h"
#include "app/ui/UIManager.h"

namespace app {

// Asks once whether lessons may be fetched. Its argument is what to do when they may.
class DownloadTipsPanel : public BasePanel {
  Ref<Node> no_btn, yes_btn;
  Handler<> download_permission_action;

 public:
  FIELDS(BasePanel, no_btn, yes_btn)

  void start() override {
    UIEventManager::AddOnClickHandler(no_btn, {this, &BasePanel::OnCloseButtonClick});
    UIEventManager::AddOnClickHandler(yes_btn, {this, &DownloadTipsPanel::Allow});
  }
  void OnEnter(const Args& args) override {
    BasePanel::OnEnter(args);
    if (const Handler<>* action = args.get<Handler<>>()) download_permission_action = *action;
    UIEventManager::SetAsDefault(yes_btn);
  }
  void Allow() {
    DataMgr::SetDownLoadState();
    const Handler<> action = download_permission_action;
    UIManager::Instance()->PopPanel(true);
    action();
  }
};
COMPONENT(DownloadTipsPanel)

}  // namespace app
