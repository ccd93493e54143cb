// The code by which a parent follows the child's reports in WeChat.
#include "app/account/AccountManager.h"
#include "app/core/Log.h"
#include "app/data/DataMgr.h"
#include "app/report/QRMgr.h"
#include "app/share/Sharing.h"
#include "app/ui/ForParents.h"
#include "app/ui/PanelMgr.h"
#include "app/ui/UIEventManager.h"

namespace app {

// Shows either the code to scan or the success page, never both. OnEnter asks QRMgr for the
// picture and hands it three handlers, which tell the parent through loadingTxt how that went;
// OnResume looks whether the binding has come about.
struct WechatBindPanel : BasePanel {
  Ref<Picture> qrImage;
  Ref<Node> bindPnl, successPnl, closeBtn;
  Ref<Text> loadingTxt;
  FIELDS(BasePanel, qrImage, bindPnl, successPnl, closeBtn, loadingTxt)

  void start() override { UIEventManager::AddOnClickHandler(closeBtn, {this, &WechatBindPanel::OnBackHandler}); }
  void OnBackHandler() override { OnCloseButtonClick(); }
  void OnEnter(const Args& args) override {
    BasePanel::OnEnter(args);
    Input::focus = closeBtn;
    WebMgr::AddAccessLog("20180920_bind_button");
    ShowBound(false);
    // Without a way for the phone to reach this device no code is requested, so loadingTxt stays
    // visible with the reason.
    if (!Sharing::phonesReachService()) {
      loadingTxt->text = "手机连不上这台设备，\n这里暂时扫不了码。";
      return;
    }
    QRMgr::Instance()->QrDownLoad(qrImage, {this, &WechatBindPanel::OnLoaded}, {this, &WechatBindPanel::OnExpired},
                                  true, {this, &WechatBindPanel::OnFailed});
  }
  // Either sign of a binding is enough: the type held by DataMgr or the "Y" in the user's record.
  void OnResume() override {
    BasePanel::OnResume();
    ShowBound(DataMgr::Instance()->GetBindType() == BindType::WX || QB::Account->GetUserInfo().isBindWechat == "Y");
  }

  void ShowBound(bool isBound) {
    successPnl->setActive(isBound);
    bindPnl->setActive(!isBound);
  }
  // This hides the text's whole node, so whoever has something to say later must switch it on
  // again, as OnExpired does.
  void OnLoaded() { loadingTxt->node().setActive(false); }
  void OnFailed() { loadingTxt->text = Outcome::latest.Words("二维码没有加载出来，\n请稍后再试"); }
  void OnExpired() {
    const std::string message = "微信二维码失效，请返回成绩报告重新生成微信二维码！";
    Log::Debug(message);
    // The dead code is taken away so that nobody scans it.
    qrImage->image.clear();
    loadingTxt->text = "二维码已失效";
    loadingTxt->node().setActive(true);
    PanelMgr::OpenPopUp(message);
  }
};
FOR_PARENTS(WechatBindPanel)

// Where the reports are.
struct QBReportPopPanel : BasePanel {
  Ref<Node> confirmBtn;
  FIELDS(BasePanel, confirmBtn)

  void start() override {
    UIEventManager::AddOnClickHandler(confirmBtn, {this, &QBReportPopPanel::OnCloseButtonClick});
    Input::focus = confirmBtn;
  }
};
COMPONENT(QBReportPopPanel)

}  // namespace app
