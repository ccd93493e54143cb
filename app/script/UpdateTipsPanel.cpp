// Tells what is new in this channel's app.
#include "app/core/GlobalConfig.h"
#include "app/data/BuiltinTables.h"
#include "app/ui/UIEventManager.h"
#include "app/ui/UIManager.h"
#include "engine/files.h"
#include "engine/ui.h"

namespace app {

class UpdateTipsPanel : public BasePanel {
 public:
  Ref<Node> btn;
  Ref<Text> msg;
  FIELDS(BasePanel, btn, msg)

  void wake() override {
    BasePanel::wake();
    UIEventManager::AddOnClickHandler(btn, {this, &UpdateTipsPanel::Quit});
  }
  void OnEnter(const Args& args) override {
    BasePanel::OnEnter(args);
    UIEventManager::SetAsDefault(btn);
    Preferences::set("updateInfo", 0);
    msg->text = UpdateInfoJsonMgr::Instance()->GetInfo(GlobalConfig::Instance()->channel());
  }
  void OnBackHandler() override { Quit(); }

 private:
  void Quit() { UIManager::Instance()->PopPanel(true); }
};
COMPONENT(UpdateTipsPanel)

}  // namespace app
