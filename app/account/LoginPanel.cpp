// Where parents bind an account, so that several children can take turns on one device.
#include "app/account/AccountManager.h"
#include "app/account/LoginModule.h"
#include "app/account/PlatformCallBack.h"
#include "app/account/SentCode.h"
#include "app/core/SettingKey.h"
#include "app/net/ID.h"
#include "app/ui/ForParents.h"
#include "app/ui/PanelMgr.h"
#include "app/ui/UIEventManager.h"
#include "app/ui/UIManager.h"
#include "engine/controls.h"
#include "engine/files.h"
#include "engine/ui.h"
#include "service/ReplyCode.h"

namespace app {

// One page with two purposes. Opened without arguments it binds an account to the child who plays;
// opened with some it is the way in and also offers to play as a guest. WeChat and telephone both
// end in Bind(), which asks for the user behind the account, and Enter() then signs that user in.
// Answers may come after the page has closed, so the callbacks hold a Ref and stop when it is
// empty.
class LoginPanel : public BasePanel {
 public:
  Ref<Node> heading, ways, phoneView, wechatBtn, phoneBtn, guestBtn, codeBtn, waysBtn, confirmBtn, serviceBtn,
      privacyBtn, closeBtn;
  Ref<TextInput> phone, code;
  Ref<Toggle> agree;
  Ref<Text> message;
  FIELDS(BasePanel, heading, ways, phoneView, wechatBtn, phoneBtn, guestBtn, codeBtn, waysBtn, confirmBtn, serviceBtn,
         privacyBtn, closeBtn, phone, code, agree, message)

  void start() override;
  void OnEnter(const Args& args) override;
  void OnBackHandler() override;

 private:
  void ShowPurpose();
  void ShowPhone(bool show);
  void Say(const std::string& text) { message->text = text; }
  void IfAgreed(Handler<> then);
  void GetCode();
  void TellCode();
  void TellWrongCode();
  void ConfirmCode();
  void Bind(BindType type, const std::string& id);
  void BindWeChat(const std::string& id) { Bind(BindType::WX, id); }
  void Enter(Handler<> then = {});
  bool isStart = false;     // nothing lies below to go back to; else the child who plays gets an account
  std::string explanation;  // of what happens here
  std::string number;       // for which a code was asked last
  double nextCode = 0;      // when it may have another one
};

void LoginPanel::start() {
  const auto on = [](Ref<Node> button, Handler<> click) { UIEventManager::AddOnClickHandler(button, click); };
  on(wechatBtn, [this] {
    IfAgreed([this] { PlatformCallBack::Login(BindType::WX, {this, &LoginPanel::BindWeChat}); });
  });
  on(phoneBtn, [this] { IfAgreed([this] { ShowPhone(true); }); });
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
  // The tick counts for the running app at once; it is stored for later starts when IfAgreed()
  // goes on.
  agree->changed.add([](bool isOn) { ID::isAgreeProtocol = isOn; });
}

void LoginPanel::OnEnter(const Args& args) {
  BasePanel::OnEnter(args);
  // Any argument means that no child is signed in, so there is nothing to close the page for.
  isStart = args.size() > 0;
  closeBtn->setActive(!isStart);
  const std::string* why = args.get<std::string>();
  const bool isChange = why && *why == "logged out";  // else the account was closed: the device begins anew
  // An earlier consent ticks the box in advance, except after an account was closed: then the
  // parent has to agree anew.
  const bool agreedBefore = (!isStart || isChange) && !Preferences::text(SettingKey::AggrementVersion).empty();
  agree->set(ID::isAgreeProtocol || agreedBefore, false);
  if (isChange) explanation = "换谁来玩？用手机号登录，新来的孩子点“先逛一逛”";
  else explanation = isStart ? " " : "绑定后，换设备也能接着玩。绑定过的号，会打开原来的地图";
  ShowPurpose();
  ShowPhone(false);
}
void LoginPanel::ShowPurpose() {
  const auto write = [](const Ref<Node>& on, const char* text) { setText(on->child("Text"), text); };
  write(heading, isStart ? "家长登录" : "绑定账号");
  write(wechatBtn, isStart ? "微信登录" : "绑定微信");
  write(phoneBtn, isStart ? "手机号登录" : "绑定手机号");
  write(confirmBtn, isStart ? "登录" : "绑定");
  guestBtn->setActive(isStart);
  ways->position.y = isStart ? 0 : -50;  // two stand in the middle, too
}
// Goes back one level at a time, from the telephone view to the choice of ways and from there out
// of the page. At the start the choice is the last level, and nothing happens.
void LoginPanel::OnBackHandler() {
  if (loading->active()) return;  // what has been asked for would happen all the same
  if (phoneView->active()) ShowPhone(false);
  else if (!isStart) UIManager::Instance()->PopPanel(true);
}
// Exactly one of the two views is active, and OnBackHandler() tells from that where it is.
void LoginPanel::ShowPhone(bool show) {
  ways->setActive(!show);
  phoneView->setActive(show);
  Say(show ? "请输入11位手机号，再点“获取”收验证码" : explanation);
  UIEventManager::SetAsDefault(show ? Ref<Node>(phone->node()) : wechatBtn);
}

// Runs `then` once there is consent: at once if the box is ticked, after the agreement page if
// there is one, and otherwise not at all, with a hint to the parent. That page can stay open for
// long, hence the check whether this one still exists.
void LoginPanel::IfAgreed(Handler<> then) {
  const Handler<> goOn = [then, self = Ref<LoginPanel>(this)] {
    if (!self) return;
    LoginModule::GiveConsent();
    self->agree->set(true);
    then();
  };
  if (agree->on) goOn();
  else if (LoginModule::CanShowAgreement()) LoginModule::Instance()->AskForConsent("LoginPanel", goOn);
  else Say("请先阅读并同意协议");
}

// ---- by telephone ----

void LoginPanel::GetCode() {
  if (phone->text.size() != 11) return Say("请输入11位手机号");
  const bool isNumberAgain = phone->text == number;
  // The same number within 60 seconds gets the earlier code shown again, without a new message.
  // Asked at second 100, a tap at 130 repeats it and a tap at 160 sends another; a different
  // number does not wait.
  if (isNumberAgain && Time::realNow < nextCode) return TellCode();
  number = phone->text;
  // Set before the answer is there, so that an impatient second tap sends nothing.
  nextCode = Time::realNow + 60;
  const Ref<LoginPanel> self = this;
  QB::Account->GetVerifyCode(number, [=](int reply) {
    if (!self) return;
    if (!reply) return self->TellCode();
    // Nothing was sent, so the parent may try again at once.
    self->nextCode = 0;
    self->Say(reply == ReplyCode::askedTooOften ? "发送太频繁，请稍后再试"
                                                : Outcome::Of(reply).Words("发送失败，请再试一次"));
  });
}
// Where no message arrives, the code stays readable for as long as it is needed.
void LoginPanel::TellCode() {
  // The message found on this device comes first, then the hint to the service's machine; without
  // either, a real message is on its way.
  const std::string& message = PlatformCallBack::lastMessage;
  if (!message.empty()) Say("这台设备收不到短信，验证码是 " + message);
  else if (SentCode::isElsewhere) Say("验证码在运行服务的那台设备上：data/sms");
  else Say("验证码已发送，请稍等");
}
// The service says only that it refused, so the reason is found here, from the simplest on: the
// number was changed after asking, the code differs from the one sent, or it is the right one and
// has run out.
void LoginPanel::TellWrongCode() {
  const std::string& message = PlatformCallBack::lastMessage;
  if (phone->text != number) return Say("先点“获取”，再输入验证码");
  if (code->text != message)
    return Say(message.empty() ? "验证码不对，请再看一看" : "验证码不对，请照着输入 " + message);
  // Ends the wait of 60 seconds, or GetCode() would show the expired code again.
  nextCode = 0;
  Say("验证码过期了，请点“获取”再要一个");
}
void LoginPanel::ConfirmCode() {
  if (phone->text.size() != 11 || code->text.empty()) return Say("请输入手机号和验证码");
  const Ref<LoginPanel> self = this;
  // While this is shown, OnBackHandler() does nothing.
  ShowLoading(true);
  QB::Account->ConfirmVerifyCode(phone->text, code->text, [=](Outcome outcome) {
    if (!self) return;
    self->ShowLoading(false);
    // A confirmed number serves as the id of the account. A refusal is about the code; any other
    // failure is told in its own words, and the code can be tried again.
    if (outcome) self->Bind(BindType::Phone, self->phone->text);
    else if (outcome == Outcome::Refused) self->TellWrongCode();
    else self->Say(outcome.Words());
  });
}

// ---- the account leads to a user ----

static bool hasPlayed(const QEMBOUserInfo& user) {
  // One sign of progress is enough; a guest without any is not worth mentioning to the parent.
  return user.learnDay > 0 || user.grade > 0 || user.freeGrade() > 0 || user.coinsNum > 0;
}

// The account had a child already, who now stands in the place of the guest.
static void tellWhoseMap(bool isGuestLeft) {
  const std::string guest = "\n刚才玩的孩子还在这台设备上：退出登录，再点“先逛一逛”，就能接着玩。";
  PanelMgr::OpenPopUp("这个账号是“" + QB::Account->GetUserInfo().nickname + "”的，现在打开的是这个孩子的地图。" +
                      (isGuestLeft ? guest : ""));
}

static void tellBound() { PanelMgr::OpenPopUp("绑定好啦！\n换一台设备，用这个账号登录，也能接着玩。"); }

void LoginPanel::Bind(BindType type, const std::string& id) {
  if (id.empty()) return Say(explanation);  // the parent has thought better of it
  const Ref<LoginPanel> self = this;
  // Worked out before the request, while the account data still describes the guest.
  const bool isGuestLeft = !QB::Account->GetBindInfo().IsBindThird() && hasPlayed(QB::Account->GetUserInfo());
  ShowLoading(true);
  // The id from before the request tells the cases apart. If the same user comes back, the account
  // was bound to this child; if another does, the account had a child already, whose map opens
  // now.
  QB::Account->BindThird(type, id, [=, guest = ID::usrId](const std::string& user, Outcome outcome) {
    if (!self) return;
    self->ShowLoading(false);
    if (user.empty()) self->Say(outcome.Words("登录失败，请再试一次"));
    else if (self->isStart) self->Enter();
    else if (user == guest) self->Enter(tellBound);
    else self->Enter([isGuestLeft] { tellWhoseMap(isGuestLeft); });
  });
}
// The loading sign is not taken away here, as the page itself gives way to the map. `then` runs
// after that, so its message appears over the new page.
void LoginPanel::Enter(Handler<> then) {
  ShowLoading(true);
  LoginModule::Instance()->ChangeAccount(then);
}

FOR_PARENTS(LoginPanel)

}  // namespace app
