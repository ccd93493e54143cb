/*
 * Plays the part of a parent on the login page: taps the buttons by their labels, types into the
 * fields and reads what the screen says. The service behind it belongs to the test and can be made
 * to refuse or to give a fixed answer. Binding by WeChat and by telephone are gone through with
 * their wrong turns, then the cases in which an account already has a child or a reply comes too
 * late. The last test leaves the page aside and follows coins and record between device and
 * service.
 */
#include "app/account/AccountManager.h"
#include "app/account/AuthManager.h"
#include "app/account/start_test.h"
#include "app/data/DataMgr.h"
#include "engine/controls.h"

namespace app {

class LoginTest : public StartTest {
 protected:
  void SetUp() override {
    StartTest::SetUp();
    ASSERT_TRUE(Start(2));
    // Pushed without arguments, so the page is in its binding form, over the map of a guest.
    UIManager::Instance()->PushPanel(UIPanelType::Login);
    ASSERT_TRUE(player->until(1, [&] { return bool(player->see("绑定微信")); }));
  }
  // The short runs before and after let the page settle, so a test can look at the screen right
  // after the tap.
  void Tap(const char* what) {
    player->run(0.2);
    ASSERT_TRUE(player->tap(what)) << what << "\n" << player->screen();
    player->run(0.2);
  }
  void SeeThatItIsBound() {
    ASSERT_TRUE(player->until(3, [&] { return bool(player->see("绑定好啦")); })) << player->screen();
    // The message lies over the map and has to be closed before the map counts as reached.
    Tap("btn_confirm");
    ASSERT_TRUE(player->until(3, IsOnMap)) << player->screen();
  }
  // The tap gives the field the focus. What is typed is added to what already stands there.
  void Type(const char* field, const std::string& text) {
    Tap(field);
    Input::typed(text);
  }
};

TEST_F(LoginTest, ByWeChatAfterTheAgreement) {
  const std::string before = ID::usrId;
  Tap("绑定微信");
  // The box is not ticked and there is no agreement page to open, so the hint is all that happens.
  EXPECT_TRUE(player->see("请先阅读并同意协议"));
  Tap("agree");
  Tap("绑定微信");
  // Cancelling comes back as an empty id, for which Bind() puts the explanation up again.
  Tap("取消");  // the host asks
  EXPECT_TRUE(player->see("绑定后，换设备也能接着玩。绑定过的号，会打开原来的地图"));
  Tap("绑定微信");
  Tap("允许");
  SeeThatItIsBound();
  EXPECT_TRUE(DataMgr::Instance()->isBindWeChat);
  EXPECT_EQ(ID::usrId, before);  // what the guest reached stays

  // With the account unbound the child is a guest once more, and signing out has to hand back the
  // same id.
  QB::Account->UnbindThird(BindType::WX, [](bool isDone) { EXPECT_TRUE(isDone); });
  ASSERT_TRUE(player->until(1, [] { return !QB::Account->GetBindInfo().IsBindThird(); }));

  std::string guest;
  QB::Account->LoginOut([&](const std::string& id, Outcome) { guest = id; });
  ASSERT_TRUE(player->until(1, [&] { return !guest.empty(); }));
  EXPECT_EQ(guest, before) << "without an account it can only be found here";
  ASSERT_TRUE(Start(2));
  EXPECT_EQ(ID::usrId, guest);
  EXPECT_TRUE(DataMgr::Instance()->isGuestModule);
}

TEST_F(LoginTest, ByTelephone) {
  // The reference becomes empty when its panel is removed, which is how the end of the test sees
  // that the old map has gone.
  const Ref<BasePanel> mapBefore = UIManager::Instance()->GetPanel(UIPanelType::MapPrimary);
  ASSERT_TRUE(mapBefore);
  Tap("agree");
  Tap("绑定手机号");
  // Seven digits are too few and are refused without asking the service. The four typed next
  // complete the eleven of 13800138000.
  Type("phone", "1380013");
  Tap("codeBtn");
  EXPECT_TRUE(player->see("请输入11位手机号"));
  Type("phone", "8000");
  Tap("codeBtn");
  const std::string told = player->see("message")->get<Text>().text;  // no message can reach a desktop
  // A second tap within the minute has to show the same message with the same code.
  Tap("codeBtn");
  EXPECT_TRUE(player->see(told));
  // The code is what follows the last space of the message.
  const std::string sent = told.substr(told.rfind(' ') + 1);
  ASSERT_EQ(sent.size(), 6u) << told;
  Type("code", "0");
  Tap("confirmBtn");
  EXPECT_TRUE(player->see("验证码不对，请照着输入 " + sent));
  player->press(Key::Backspace);
  Tap("code");
  player->press(Key::Backspace);
  Type("code", sent);
  // A service that refuses everything must not be mistaken for a wrong code.
  Break("all", Refused);
  Tap("confirmBtn");
  EXPECT_TRUE(player->see("服务没有回应，请再试一次")) << "the code is good still\n" << player->screen();
  Break("", None);
  Tap("confirmBtn");
  SeeThatItIsBound();
  EXPECT_EQ(DataMgr::Instance()->Player.phoneId, "13800138000");
  EXPECT_FALSE(mapBefore) << "a page of whoever played before lies below";
}

TEST_F(LoginTest, ALateReplyBringsNoRecordOfTheChildBefore) {
  const std::string before = ID::usrId;
  // Empty until the answer comes, so that "no answer yet" differs from "not signed in".
  std::optional<bool> isIn;
  QB::Account->Login(before, [&](bool done) { isIn = done; });
  // The user changes while the request is under way, so its record must not be taken over and the
  // login reports false.
  ID::usrId = "another";
  ASSERT_TRUE(player->until(3, [&] { return isIn.has_value(); }));
  EXPECT_FALSE(*isIn);
}

TEST_F(LoginTest, ACodeOnAnotherMachineIsToldSo) {
  // The reply names a file in a place that this device does not have, so the code cannot be read
  // here.
  answers["acc/phone/send-verifyCode"] = R"({"code":0,"phoneMessage":"/elsewhere/13800138000.txt"})";
  Tap("agree");
  Tap("绑定手机号");
  Type("phone", "13800138000");
  Tap("codeBtn");
  EXPECT_TRUE(player->see("验证码在运行服务的那台设备上：data/sms"));
}

TEST_F(LoginTest, AnAccountThatHasAChildAlreadySaysWhoseMapItOpens) {
  // The name marks the child, so that the message can be recognised later.
  QB::Account->UpdateUserInfo(ID::usrId, {.nickname = "小雨"}, {});
  const auto bind = [this] {
    // On the second round the box may be ticked already, and another tap would take the consent
    // away.
    if (!player->see("agree")->get<Toggle>().on) Tap("agree");
    Tap("绑定微信");
    Tap("允许");
  };
  bind();
  SeeThatItIsBound();
  QB::Account->LoginOut({});
  player->run(0.3);
  ASSERT_TRUE(Start(2));
  // After signing out, a guest plays. Binding the same account again leads away from this guest to
  // the child called 小雨.
  const std::string guest = ID::usrId;
  UIManager::Instance()->PushPanel(UIPanelType::Login);
  player->run(0.3);
  bind();
  const auto isTold = [&] { return player->screen().find("这个账号是“小雨”的") != std::string::npos; };
  EXPECT_TRUE(player->until(3, isTold)) << player->screen();
  EXPECT_NE(ID::usrId, guest);
}

TEST_F(LoginTest, CoinsAndRecordFollowTheService) {
  // A count of the calls that succeeded; within this test it hides the fixture's answers of the
  // same name. The -1 shows that no event has come yet.
  int answers = 0, told = -1;
  const auto good = [&](bool done) { answers += done; };
  QB::Event->Subscribe<CoinUpdateGameEventArgs>(
      [&](const GameEventArgs& args) { told = static_cast<const CoinUpdateGameEventArgs&>(args).currentCoins; });
  QB::Account->AddUserCoins(ID::usrId, 200, "通关奖励", good);
  player->run(0.3);
  // The event carries the new total, not the change.
  EXPECT_EQ(told, 200);
  QB::Account->AddUserCoins(ID::usrId, 201, "", good);  // no such reward
  QB::Account->UseUserCoins(ID::usrId, 50, good);
  QB::Account->UpdateUserAgeGroup(ID::usrId, QEMBOAgeGroup::Mid, good);
  player->run(0.3);
  // 200 - 50: the 201 coins without a valid reward were not added.
  EXPECT_EQ(told, 150);
  QB::Account->UpdateUserInfo(ID::usrId, {.nickname = "小梨", .sex = QEMBOSex::Boy}, good);
  player->run(0.3);
  // Five calls were made, and the one for the unknown reward failed.
  EXPECT_EQ(answers, 4);
  Break("all", Refused);
  QB::Account->AddUserCoins(ID::usrId, 10, "通关奖励", good);
  // 150 + 10, although the service refuses everything: the child sees earned coins without waiting
  // for it.
  EXPECT_TRUE(player->until(5, [&] { return told == 160; })) << "earned without a network, and not seen: " << told;
  Break("", None);

  ASSERT_TRUE(Start(2));
  const QEMBOUserInfo& user = QB::Account->GetUserInfo();
  // The service answers again, and the sign-in empties the outbox before it loads the coins, so
  // the ten are neither lost nor counted twice.
  EXPECT_EQ(user.coinsNum, 160);
  EXPECT_EQ(user.nickname, "小梨");
  EXPECT_EQ(user.sex(), QEMBOSex::Boy);
  EXPECT_EQ(user.ageGroup(), QEMBOAgeGroup::Mid);
}

}  // namespace app
