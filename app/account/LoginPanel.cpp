// Where parents bind an account, so that several children can take turns on one device.
#include "app/account/AccountManager.h"
#include "app/account/LoginModule.h"
#include "app/account/PlatformCallBack.h"
#include "app/core/SettingKey.h"
#include "app/net/ID.h"
#include "app/ui/PanelMgr.h"
#include "app/ui/UIEventManager.h"
#include "app/ui/UIManager.h"
#include "engine/controls.h"
#include "engine/files.h"
#include "engine/ui.h"
#include "service/ReplyCode.h"

namespace app {

class LoginPanel : public BasePanel {
 public:
  Ref<Node> ways, phoneView, wechatBtn, phoneBtn, guestBtn, codeBtn, waysBtn, confirmBtn, serviceBtn, privacyBtn,
      closeBtn;
  Ref<TextInput> phone, code;
  Ref<Toggle> agree;
  Ref<Text> message;
  FIELDS(BasePanel, ways, phoneView, wechatBtn, phoneBtn, guestBtn, codeBtn, waysBtn, confirmBtn, serviceBtn,
         privacyBtn, closeBtn, phone, code, agree, message)

  void start() override;
  void OnEnter(const Args& args) override;
  void OnBackHandler() override;

 private:
  void ShowPhone(bool show);
  void Say(const std::string& text) { message->text = text; }
  void IfAgreed(Handler<> then);
  void GetCode();
  void ConfirmCode();
  void Bind(BindType type, const std::string& id);
  void BindWeChat(const std::string& id) { Bind(BindType::WX, id); }
  void Enter();
  bool isStart = false;  // nothing lies below to go back to
  double nextCode = 0;   // when another code may be asked for
};

void LoginPanel::start() {
  const auto on = [](Ref<Node> button, Handler<> click) { UIEventManager::AddOnClickHandler(button, click); };
  on(wechatBtn, [this] {
    IfAgreed([this] { PlatformCallBack::Login(BindType::WX, {this, &LoginPanel::BindWeChat}); });
  });
  on(phoneBtn, [this] {
    IfAgreed([this] {
      ShowPhone(true);
      Say("请输入11位手机号，收一个验证码");
    });
  });
  on(guestBtn, [this] {
    IfAgreed([this] {
      Preferences::set("isGuest", 1);
      Enter();
    });
  });
  on(codeBtn, {this, &LoginPanel::GetCode});
  on(waysBtn, [this] { ShowPhone(false); });
  on(confirmBtn, {this, &LoginPanel::ConfirmCode});
  on(serviceBtn, [] { PanelMgr::Open(UIPanelType::ServiceTip); });
  on(privacyBtn, [] { PanelMgr::Open(UIPanelType::PrivateTip); });
  on(closeBtn, {this, &LoginPanel::OnBackHandler});
  agree->changed.add([](bool isOn) { ID::isAgreeProtocol = isOn; });
}

void LoginPanel::OnEnter(const Args& args) {
  BasePanel::OnEnter(args);
  isStart = args.size() > 0;
  closeBtn->setActive(!isStart);
  const std::string* why = args.get<std::string>();
  const bool isChange = why && *why == "logged out";  // else the account was closed: the device begins anew
  const bool agreedBefore = (!isStart || isChange) && !Preferences::text(SettingKey::AggrementVersion).empty();
  agree->set(ID::isAgreeProtocol || agreedBefore, false);
  Say(isChange ? "换谁来玩？用手机号登录，新来的孩子点“先逛一逛”" : " ");
  ShowPhone(false);
}
void LoginPanel::OnBackHandler() {
  if (loading->active()) return;  // what has been asked for would happen all the same
  if (phoneView->active()) ShowPhone(false);
  else if (!isStart) UIManager::Instance()->PopPanel(true);
}
void LoginPanel::ShowPhone(bool show) {
  ways->setActive(!show);
  phoneView->setActive(show);
  UIEventManager::SetAsDefault(show ? Ref<Node>(phone->node()) : wechatBtn);
}

void LoginPanel::IfAgreed(Handler<> then) {
  if (agree->on) return then();
  if (!LoginModule::CanShowAgreement()) return Say("请先阅读并同意协议");
  LoginModule::showAgreement([then, self = Ref<LoginPanel>(this)] {
    if (!self) return;
    self->agree->set(true);
    then();
  });
}

// ---- by telephone ----

void LoginPanel::GetCode() {
  if (phone->text.size() != 11) return Say("请输入11位手机号");
  if (Time::realNow < nextCode) return Say("验证码已发送，请稍等");
  nextCode = Time::realNow + 60;
  const Ref<LoginPanel> self = this;
  QB::Account->GetVerifyCode(phone->text, [=](int reply) {
    if (!self) return;
    if (reply) self->nextCode = 0;
    const std::string& message = PlatformCallBack::lastMessage;
    self->Say(!reply && !message.empty()          ? "这台设备收不到短信，验证码是 " + message
              : !reply                            ? "验证码已发送"
              : reply == ReplyCode::askedTooOften ? "发送太频繁，请稍后再试"
                                                  : "发送失败，请再试一次");
  });
}
void LoginPanel::ConfirmCode() {
  if (phone->text.size() != 11 || code->text.empty()) return Say("请输入手机号和验证码");
  const Ref<LoginPanel> self = this;
  ShowLoading(true);
  QB::Account->ConfirmVerifyCode(phone->text, code->text, [=](bool isRight) {
    if (!self) return;
    self->ShowLoading(false);
    if (isRight) self->Bind(BindType::Phone, self->phone->text);
    else self->Say("验证码不对，请再看一看");
  });
}

// ---- the account leads to a user ----

void LoginPanel::Bind(BindType type, const std::string& id) {
  if (id.empty()) return Say("没有登录");
  const Ref<LoginPanel> self = this;
  ShowLoading(true);
  QB::Account->BindThird(type, id, [=](const std::string& user) {
    if (!self) return;
    self->ShowLoading(false);
    if (user.empty()) self->Say("登录失败，请再试一次");
    else self->Enter();
  });
}
void LoginPanel::Enter() {
  ShowLoading(true);
  LoginModule::Instance()->ChangeAccount();
}

COMPONENT(LoginPanel)

}  // namespace app
