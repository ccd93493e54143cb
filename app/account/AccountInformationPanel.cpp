// The settings' page on the account: who plays, what was bought, which accounts lead here.
#include "app/account/AccountManager.h"
#include "app/account/AuthManager.h"
#include "app/account/LoginModule.h"
#include "app/account/PlatformCallBack.h"
#include "app/data/DataMgr.h"
#include "app/net/ID.h"
#include "app/ui/ForParents.h"
#include "app/ui/PanelMgr.h"
#include "app/ui/PopWindowPanel.h"
#include "app/ui/UIEventManager.h"
#include "app/ui/UIManager.h"
#include "engine/ui.h"

namespace app {

// Each time it is shown or resumed, the page reads the bindings, the user record and the
// membership anew and derives its texts and the set of visible buttons from them. Binding is left
// to the login page; logging out and unbinding go through the account manager, whose answer comes
// later and may find the page gone. A successful logout hands the guest's id to the login module,
// while unbinding ends by running OnResume again.
class AccountInformationPanel : public Component {
 public:
  Ref<Text> nickname, userId, membership, bound, sharing;
  Ref<Node> bindBtn, bindWXBtn, bindPhoneBtn, logoutBtn, unbindBtn;
  FIELDS(Component, nickname, userId, membership, bound, sharing, bindBtn, bindWXBtn, bindPhoneBtn, logoutBtn,
         unbindBtn)
  OPERATIONS(Component, OnResume)

  void start() override;
  void shown() override { OnResume(); }
  void OnResume();

 private:
  void LogOut();
  void AskUnbind();
  void Unbind();
};

void AccountInformationPanel::start() {
  // All three open the same login page; they differ only in when OnResume shows them.
  for (const Ref<Node>& button : {bindBtn, bindWXBtn, bindPhoneBtn})
    UIEventManager::AddOnClickHandler(button, [] { PanelMgr::OpenLogin(); });
  UIEventManager::AddOnClickHandler(logoutBtn, {this, &AccountInformationPanel::LogOut});
  UIEventManager::AddOnClickHandler(unbindBtn, {this, &AccountInformationPanel::AskUnbind});
}

void AccountInformationPanel::OnResume() {
  const QEMBOBindInfo& bindings = QB::Account->GetBindInfo();
  const QEMBOAuthInfo& held = QB::Auth->GetAuthInfo(ID::usrId);
  nickname->text = QB::Account->GetUserInfo().nickname;
  userId->text = ID::usrId;
  // Zero seconds means that no date is known, and an empty text then selects the wording without
  // one, for members and others alike.
  const std::string end = held.expiredDate.seconds ? held.expiredDate.Text("%Y年%-m月%-d日") : "";
  if (held.isOrdered()) membership->text = end.empty() ? "会员" : "会员，有效期到" + end;
  else membership->text = end.empty() ? "还不是会员" : "已在" + end + "到期";
  std::string names;
  if (bindings.IsBindWX()) names += "微信  ";
  // More than seven characters are needed so that the first three and the last four do not
  // overlap: 13800001234 is shown as 138****1234.
  if (const std::string phone = bindings.GetThirdIdByType(BindType::Phone); phone.size() > 7)
    names += "手机 " + phone.substr(0, 3) + "****" + phone.substr(phone.size() - 4);
  bound->text = names.empty() ? "还没有绑定" : names;
  const bool isBound = bindings.IsBindThird(), isAllBound = bindings.IsBindWX() && bindings.IsBindPhone();
  // A guest sees bindBtn alone. With only a phone bound, logout, unbind and bindWXBtn are shown;
  // with both bound, just the first two.
  for (const Ref<Node>& button : {logoutBtn, unbindBtn}) button->setActive(isBound);
  bindBtn->setActive(!isBound);
  bindWXBtn->setActive(isBound && !bindings.IsBindWX());
  bindPhoneBtn->setActive(isBound && !bindings.IsBindPhone());
  sharing->text = isBound ? "换另一个孩子玩：退出登录，用那个孩子绑定的账号登录；\n第一次来的孩子，点“先逛一逛”。每个孩"
                            "子的进度都会留着。"
                          : "两个孩子轮流用？先给一个孩子绑定手机号，就能退出登录换人。\n"
                            "已经绑定过的孩子，点“绑定账号”，再用那个孩子绑定的手机号登录。";
  // While one of the two bind buttons is visible, logout stands mirrored to it: with bindWXBtn at
  // 200 it goes to -200.
  logoutBtn->position.x = isAllBound ? 0 : -bindWXBtn->position.x;
}

void AccountInformationPanel::LogOut() {
  logoutBtn->interactable = false;
  // The callback keeps this reference instead of the page, and tests it because the answer may
  // come after the page has closed.
  const Ref<Node> button = logoutBtn;
  QB::Account->LoginOut([=](const std::string& guest, Outcome outcome) {
    if (button) button->interactable = true;
    // LoginOut reports failure by an empty guest id.
    if (!guest.empty()) LoginModule::Instance()->LeaveAccount(guest);
    else PlatformCallBack::Toast(outcome.Words("没有退出，请再试一次"));
  });
}

// The one that was bound last goes first.
void AccountInformationPanel::AskUnbind() {
  PopWindowPanel::ToDoData window;
  const bool isLast = QB::Account->GetBindInfo().thirdIds.size() == 1;
  const std::string account = DataMgr::Instance()->GetBindType() == BindType::WX ? "微信" : "手机号";
  window.text = isLast ? "解除绑定后，这个孩子\n只能在登录过的设备上接着玩。\n确定解除吗？"
                       : "解除" + account + "以后，\n用它就找不回这个孩子的记录了。\n确定解除吗？";
  window.confirmBtnText = "解除绑定";
  window.cancelBtnText = "取消";
  window.btnHandler = [self = Ref(this)] {
    UIManager::Instance()->PopPanel(true);
    if (self) self->Unbind();
  };
  window.cancelHandler = [] {};
  UIManager::Instance()->PushPanel(UIPanelType::PopWindow, false, {window});
}
void AccountInformationPanel::Unbind() {
  unbindBtn->interactable = false;
  QB::Account->UnbindThird(DataMgr::Instance()->GetBindType(), [self = Ref(this)](Outcome outcome) {
    // UnbindThird has already read the bindings again when it reports success, so these no longer
    // hold the removed account. This runs even if the page is gone; only the redraw needs it.
    if (outcome) PayOtt::ParseUserBindInfo(QB::Account->GetBindInfo());
    else PlatformCallBack::Toast(outcome.Words("解除失败，请再试一次"));
    if (!self) return;
    self->unbindBtn->interactable = true;
    self->OnResume();
  });
}

FOR_PARENTS(AccountInformationPanel)

}  // namespace app
