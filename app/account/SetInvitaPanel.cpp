// The settings' page that invites other families: shares the operators' page of invitation.
#include "app/account/PlatformCallBack.h"
#include "app/data/ConfigManager.h"
#include "app/ui/UIEventManager.h"
#include "engine/ui.h"

namespace app {

struct SetInvitaPanel : Component {
  Ref<Node> friendBtn, momentsBtn;
  FIELDS(Component, friendBtn, momentsBtn)

  void start() override {
    // The handlers capture nothing, as Share is static, so they don't depend on this component.
    // The number goes on to the platform: 0 from the friends' button, 1 from the moments' button.
    UIEventManager::AddOnClickHandler(friendBtn, [] { Share(0); });
    UIEventManager::AddOnClickHandler(momentsBtn, [] { Share(1); });
  }
  static void Share(int type) {
    const QEMBOH5Config* page = QB::Config->GetH5Config(QEMBOH5Type::InvitaUrl);
    // Without a configured address there is nothing to share, so a toast takes the place of the
    // share.
    if (!page || page->url.empty()) return PlatformCallBack::Toast("邀请活动还没有开始");
    PlatformCallBack::ShareWebpageToWX(type, page->url, "脑力小世界", "和我一起来玩吧，每天变聪明一点点！", "");
  }
};
COMPONENT(SetInvitaPanel)

}  // namespace app
