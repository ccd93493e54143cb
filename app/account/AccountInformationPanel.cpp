// The settings' page on the account: who plays, what was bought, which accounts lead here.
#include "app/account/AccountManager.h"
#include "app/account/AuthManager.h"
#include "app/account/LoginModule.h"
#include "app/net/ID.h"
#include "app/ui/PanelMgr.h"
#include "app/ui/UIEventManager.h"
#include "engine/ui.h"

namespace app {

class AccountInformationPanel : public Component {
 public:
  Ref<Text> nickname, userId, membership, bound;
  Ref<Node> bindBtn, logoutBtn;
  FIELDS(Component, nickname, userId, membership, bound, bindBtn, logoutBtn)
  OPERATIONS(Component, OnResume)

  void start() override;
  void shown() override { OnResume(); }
  void OnResume();

 private:
  void LogOut();
};

void AccountInformationPanel::start() {
  UIEventManager::AddOnClickHandler(bindBtn, [] { PanelMgr::OpenLogin(); });
  UIEventManager::AddOnClickHandler(logoutBtn, {this, &AccountInformationPanel::LogOut});
}

void AccountInformationPanel::OnResume() {
  const QEMBOBindInfo& bindings = QB::Account->GetBindInfo();
  const QEMBOAuthInfo& held = QB::Auth->GetAuthInfo(ID::usrId);
  nickname->text = QB::Account->GetUserInfo().nickname;
  userId->text = ID::usrId;
  membership->text = !held.isOrdered()               ? "还不是会员"
                     : held.expiredDate.seconds == 0 ? "会员"
                                                     : "会员，到" + held.expiredDate.Text("%Y年%m月%d日");
  std::string names;
  if (bindings.IsBindWX()) names += "微信  ";
  if (const std::string phone = bindings.GetThirdIdByType(BindType::Phone); phone.size() > 7)
    names += "手机 " + phone.substr(0, 3) + "****" + phone.substr(phone.size() - 4);
  bound->text = names.empty() ? "还没有绑定" : names;
  logoutBtn->setActive(bindings.IsBindThird());
  bindBtn->position.x = bindings.IsBindThird() ? -logoutBtn->position.x : 0;
}

void AccountInformationPanel::LogOut() {
  logoutBtn->interactable = false;
  const Ref<Node> button = logoutBtn;
  QB::Account->LoginOut([=](const std::string& guest) {
    if (button) button->interactable = true;
    if (!guest.empty()) LoginModule::Instance()->Login([] { LoginModule::Instance()->JumpToMap(); });
  });
}

COMPONENT(AccountInformationPanel)

}  // namespace app
