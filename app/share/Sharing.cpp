/*
 * Takes one share request at a time through a chain of callbacks: SharePicture fills the card,
 * Capture has it drawn as a picture, and HandOver passes the file on. The request and its owner
 * stay in members during that chain, and isBusy guards them until HandOver begins. With WeChat
 * installed, the next focus event leads to onReturn; without it, a panel receives the path and
 * reports the saving.
 */
#include "app/share/Sharing.h"

#include <utility>

#include "app/account/PlatformCallBack.h"
#include "app/core/AppPart.h"
#include "app/core/Log.h"
#include "app/net/WebMgr.h"
#include "app/share/NoWeChatSharePanel.h"
#include "app/share/ShareTool.h"
#include "app/ui/UIManager.h"
#include "engine/screen.h"

namespace app {

APP_PART(Sharing)

bool (*Sharing::phonesReachService)() = [] {
  const std::string& address = WebMgr::urlPrefix;
  return address.find("//127.") == address.npos && address.find("//localhost") == address.npos;
};

void Sharing::wake() {
  SingletonMono::wake();
  Screen::focused.add({this, &Sharing::OnFocus});
}
void Sharing::destroyed() { Screen::focused.remove({this, &Sharing::OnFocus}); }

void Sharing::SharePicture(Component& owner, Request wanted) {
  // A second request would overwrite the owner and handlers that the running capture still needs.
  if (isBusy) return;
  const Ref<SignShareImage> card = SignShareImage::Instance();
  isBusy = true;
  asking = owner;
  request = std::move(wanted);
  card->Share(request.unit, request.unitScore, {this, &Sharing::Capture});
}
void Sharing::Capture() {
  constexpr int width = 720, height = 1558;
  ShareTool::Instance()->SignShareStartCapture(width, height, {this, &Sharing::HandOver});
}

void Sharing::HandOver(const std::string& path) {
  // Cleared ahead of the early returns, so that a vanished owner or a failed picture doesn't block
  // the next request.
  isBusy = false;
  if (!asking) return;
  if (path.empty()) return PlatformCallBack::Toast("图片没有生成，请再试一次");
  if (!PlatformCallBack::IsWechatInstalled()) {
    Log::Debug("reportpanel 没有安装微信");
    Log::Debug("没有微信分享测试内容:" + path);
    NoWeChatSharePanel::Param param = NoWeChatSharePanel::Param::Create(path);
    // Owner and handler are copied, because a later SharePicture may replace the members while the
    // panel is still open.
    param.OnShareComplete = [owner = asking, onSaved = request.onSaved] {
      if (owner) onSaved();
    };
    return UIManager::Instance()->PushPanelAsync(UIPanelType::NoWeChatShare, false, {param});
  }
  Log::Debug((request.type == ShareTo::Friend ? "好友分享测试内容:" : "朋友圈分享测试内容:") + path);
  if (!PlatformCallBack::ShareToWX(int(request.type), path)) return;
  // Reached only when ShareToWX reports success; otherwise neither handler of the request is
  // called.
  WhenBack(*asking, request.onReturn);
  request.onHandedOver();
}

void Sharing::WhenBack(Component& owner, Handler<> then) {
  waiting = owner;
  onReturn = then;
}
void Sharing::OnFocus() {
  // Emptying the slot first makes the handler run once; later focus events find no owner and stop
  // here.
  if (!std::exchange(waiting, {})) return;
  Log::Debug("分享回到游戏啦");
  onReturn();
}

}  // namespace app
