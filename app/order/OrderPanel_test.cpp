/*
 * Plays a parent at the membership page against a simulated service and checks what is seen, what
 * was sent and what was paid. The fixture opens the page as from a game and waits for its
 * products; the tests then tap or use the remote, and set faults on the server to lose replies.
 * They cover a plain purchase, cancelled, refused and lost payments, random pressing, the iOS
 * store and the direct channels. Payments are simulated, so PaidOrders and the membership show
 * whether one really counted.
 */
#include "app/order/OrderPanel.h"

#include "app/account/AccountManager.h"
#include "app/account/DoubtfulPayment.h"
#include "app/account/LoginModule.h"
#include "app/core/AppConfig.h"
#include "app/net/UriName.h"
#include "app/order/parent_test.h"
#include "app/ui/remote_test.h"

namespace app {

struct Membership : ParentTest {
  // Seeing the third place means that the products have arrived. A failed ASSERT here leaves only
  // this helper and not the test that called it.
  void Open() {
    PanelMgr::OpenOrderPanelFromGame(3, 2);
    ASSERT_TRUE(Sees("place3"));
  }
};

// Follows one purchase from the paid level to the game and on through a new sign-in, which shows
// that the service holds the membership and not just the page.
TEST_F(Membership, AGuestBuysAtAPaidLevelAndStaysAMember) {
  robot.start();
  Listen();
  ASSERT_TRUE(Taps({"BtnLevel2", "btn_1"}));
  ASSERT_TRUE(Sees("29.9"));
  ASSERT_TRUE(Taps({"place2"}));
  ASSERT_TRUE(Sees("79元"));
  ASSERT_TRUE(Sees("本机模拟付款，不会真的扣款"));
  ASSERT_TRUE(Taps({"payBtn"}));
  ASSERT_TRUE(Sees("购买成功"));
  ASSERT_TRUE(Taps({"btn_confirm"}));
  // Only the quarter just bought may be marked, since isHeld compares the order type and not
  // merely whether there is a membership.
  EXPECT_TRUE(Sees("place2/order"));
  EXPECT_FALSE(parent().see("place1/order"));

  const std::vector<Value> logs = Sent("isg/log/order");
  ASSERT_EQ(logs.size(), 1u);
  EXPECT_EQ(logs[0]["sourceCode"].text(), "20191203_orderSource_2_1_game");
  EXPECT_EQ(logs[0]["videoCode"].text(), "QB1009900006");
  EXPECT_EQ(logs[0]["payType"].text(), "free");

  ASSERT_TRUE(Taps({"btn_myOrder"}));
  ASSERT_TRUE(IsOn(UIPanelType::OrderMy));
  // 90 days is the span that terms gives for a quarter.
  EXPECT_TRUE(Sees(DateTime::Now().AddDays(90).Text("%Y-%m-%d 到期")));
  // Going back must uncover the order page first and then the review page that it was opened from.
  for (const UIPanelType below : {UIPanelType::Order, UIPanelType::Review}) {
    parent().press(Key::Escape);
    ASSERT_TRUE(IsOn(below));
    parent().run(0.2);
  }
  ASSERT_TRUE(Taps({"btn_1"}));
  EXPECT_TRUE(IsOn(UIPanelType::LoadingGame));

  ASSERT_TRUE(robot.signIn());
  EXPECT_TRUE(membership().Holds(QEMBOVipType::Season));
  EXPECT_EQ(AppConfig::orderStatus, "quarter@1");
}

TEST_F(Membership, HasEndedForWhoLearntAsAMemberOnAnotherDevice) {
  // A grade without any purchase leaves no end date, which brings Status to its case for former
  // members.
  QB::Account->UpdateUserGrade(ID::usrId, 5, {});
  Open();
  EXPECT_TRUE(Sees("会员已经到期，续上以后每天接着学新单元"));
}

// Whether its levels count from the purchase on is up to the service.
TEST_F(Membership, PromisesNoFirstUnitToWhoHasPlayedThere) {
  Open();
  EXPECT_TRUE(Sees("课程从第1单元开始"));
  // The score is reported to the service directly; the sign-in after it makes the app load it
  // before the page is opened again.
  Ask("qembo/user/update-free-trial-unit", R"("unit":1,"grade":1,"gradeScore":80)");
  ASSERT_TRUE(robot.signIn());
  Open();
  EXPECT_FALSE(parent().see("课程从第1单元开始")) << parent().screen();
}

TEST_F(Membership, IsBoughtWithTheRemoteAlone) {
  Open();
  const auto press = [&](std::initializer_list<Key> keys) {
    for (const Key key : keys) {
      parent().press(key);
      parent().run(0.4);
    }
  };
  // The focus starts on closeBtn, so one step down and three to the right reach the year.
  press({Key::Down, Key::Right, Key::Right, Key::Right, Key::Enter});
  ASSERT_TRUE(Sees("268元"));
  press({Key::Escape});
  ASSERT_TRUE(Sees("已取消付款，没有扣款"));
  // Enter alone is enough, because ShowCover put the focus back on the place pressed before.
  press({Key::Enter});
  ASSERT_TRUE(Sees("268元"));
  // Escape must close the question and leave the cashier open underneath.
  press({Key::Right, Key::Right, Key::Enter, Key::Escape});  // the parents' question goes first
  EXPECT_FALSE(parent().see("tiMuLabel"));
  ASSERT_TRUE(Sees("268元"));
  press({Key::Right, Key::Right, Key::Enter});
  ASSERT_TRUE(passLock(parent(), [this](Node& digit) { chooseByRemote(parent(), digit); }));
  ASSERT_TRUE(Sees("购买成功"));
  EXPECT_TRUE(membership().isYearMember());
}

TEST_F(Membership, IsNotBoughtByWhoPressesAtRandomForFiveMinutes) {
  for (const bool byRemote : {true, false}) {
    int answers = 0;
    // Each way of pressing gets its own 300 seconds on the clock of the test.
    for (const double end = Time::realNow + 300; Time::realNow < end;) {
      if (!parent().see("tiMuLabel")) {  // it has closed the question: it comes back to it at once
        if (!UIManager::Instance()->IsOnTop(UIPanelType::Order)) Open();
        // Brings the question back as fast as it can, from an open cashier or by choosing the
        // quarter again, so that the time is spent on guessing.
        if (parent().see("payBtn") || parent().tap("place2")) parent().until(3, [&] { return parent().tap("payBtn"); });
      }
      answers += pressAtRandom(parent(), byRemote);
    }
    // Without this the test would also pass if the question had hardly ever been reached.
    EXPECT_GT(answers, 5) << "it has tried the question, too";
    EXPECT_EQ(PaidOrders(), 0u);
    EXPECT_FALSE(userIsMember());
  }
  parent().press(Key::Escape);
  ASSERT_TRUE(Taps({"payBtn"})) << "a parent still gets through";
  EXPECT_TRUE(Sees("购买成功"));
}

TEST_F(Membership, APaymentThatFailsSaysSoAndGrantsNothing) {
  Open();
  for (const auto& [choice, word] :
       {std::pair{"cancelBtn", "已取消付款，没有扣款"}, {"refuseBtn", "付款被拒绝，没有扣款"}}) {
    ASSERT_TRUE(Taps({"place1", choice}));
    EXPECT_TRUE(Sees(word));
    parent().run(1);
    // Both choices end unpaid, but only a refusal may show the failure pop-up with its picture;
    // after a cancel the cashier's own word is enough.
    const bool hasFailed = bool(parent().see("购买失败"));  // who cancels has not failed
    EXPECT_EQ(hasFailed, choice == std::string("refuseBtn"));
    EXPECT_EQ(hasFailed, bool(parent().see("sorryFriend")));
    EXPECT_EQ(Sent("isg/log/orderFail").back()["failReason"].text(), word);
    ASSERT_TRUE(!hasFailed || Taps({"btn_confirm"}));
    parent().run(3);
  }
  // Empty, malformed and unexpected replies must count as not paid, even the bare word "paid".
  for (const char* reply : {"", "{}", R"({"data":"{}"})", R"({"code":null})", "0", "paid"}) {
    ASSERT_TRUE(Taps({"place1"}));
    ASSERT_TRUE(Sees("payBtn"));
    PlatformCallBack::PayCallBack(reply);
    EXPECT_TRUE(Sees("购买失败")) << reply;
    // The made-up reply does not close the simulated cashier, so it is cancelled before the pop-up
    // is confirmed.
    ASSERT_TRUE(Taps({"cancelBtn", "btn_confirm"}));
    parent().run(3);
  }
  server.set(service::Fault::Error);
  ASSERT_TRUE(Taps({"place1"}));
  EXPECT_TRUE(Sees("购买失败"));
  EXPECT_FALSE(userIsMember());
  EXPECT_EQ(PaidOrders(), 0u);
  EXPECT_TRUE(Sent("isg/log/order").empty());
}

TEST_F(Membership, ALostAnswerAndEagerFingersBuyOnce) {
  Open();
  parent().run(0.5);
  // The node is kept, so the second and third taps aim at the same place even though the cover is
  // up by then.
  Node& month = *parent().see("place1");
  for (int taps = 0; taps < 3; ++taps) parent().tap(month);
  ASSERT_TRUE(Sees("payBtn"));
  server.set(service::Fault::Error);  // it pays, and its answer is lost
  ASSERT_TRUE(Taps({"payBtn"}));
  ASSERT_TRUE(Sees("没有收到结果，请再点一次付款，不会重复购买"));
  server.set(service::Fault::None);
  // The second try pays the order that already exists: one order placed and one paid, although the
  // button was pressed twice.
  ASSERT_TRUE(Taps({"payBtn"}));
  ASSERT_TRUE(Sees("购买成功"));
  EXPECT_EQ(PaidOrders(), 1u);
  EXPECT_EQ(Sent("order/place-order").size(), 1u);
}

TEST_F(Membership, ACancelAfterALostAnswerIsFollowedToItsEnd) {
  Open();
  for (const bool hasActed : {false, true}) {
    ASSERT_TRUE(Taps({"place1"}));
    ASSERT_TRUE(Sees("payBtn"));
    // In the first round the order is closed at the service beforehand, so the payment cannot take
    // effect; in the second it does. The page gets the same lost answer both times and has to find
    // out which it was.
    if (!hasActed) Ask("united/order/close", R"("orderId":)" + toJson(Sent("united/order/get").back()["orderId"]));
    server.set(service::Fault::Error);
    ASSERT_TRUE(Taps({"payBtn", "cancelBtn"}));
    ASSERT_TRUE(Sees(DoubtfulPayment::word));
    ASSERT_TRUE(Taps({"btn_confirm"}));
    // Gives the follow-up time to ask while the server still fails; the answer can come only after
    // the fault is lifted.
    parent().run(7);
    server.set(service::Fault::None);
    EXPECT_TRUE(Sees(hasActed ? "刚才的付款已经成功" : "刚才的付款没有成功，没有扣款"));
    parent().run(3);
    EXPECT_EQ(userIsMember(), hasActed);
    EXPECT_EQ(bool(parent().see("place1/order")), hasActed);
    EXPECT_EQ(PaidOrders(), size_t(hasActed));
  }
}

TEST_F(Membership, TheHuaweiStoreLeavesATrace) {
  Open();
  SetChannel(ChannelEnum::huawei_mobile);
  ASSERT_TRUE(Taps({"place1", "payBtn", "btn_confirm"}));
  // Other buttons may have been logged as well, so one matching entry is enough.
  EXPECT_TRUE(std::ranges::any_of(Sent(UriName::uf_buttonLog),
                                  [](const Value& log) { return log["buttonCode"].text() == "order_pay"; }));
}

TEST_F(Membership, AnEmptyPageOffersAnotherTry) {
  // Set before opening, so that the first load already fails and the page stays without products.
  server.set(service::Fault::Error);
  PanelMgr::OpenOrderPanelFromUnit(7);
  ASSERT_TRUE(Sees("retryBtn"));
  server.set(service::Fault::None);
  ASSERT_TRUE(Taps({"retryBtn"}));
  EXPECT_TRUE(Sees("268"));
}

TEST_F(Membership, OnIOSAParentBuysInTheStore) {
  // Must come before Open, because OnEnter asks for the platform to decide about the lock.
  QB::Sys->platForm = SysManager::iOS;
  Open();
  // Until the lock is passed the offer takes no input, so the tap finds nothing to press.
  EXPECT_FALSE(parent().tap("place1"));
  ASSERT_TRUE(passLock(parent()));
  EXPECT_TRUE(Sees("place3/ImageAuto"));
  ASSERT_TRUE(Taps({"place3", "cancelBtn"}));
  ASSERT_TRUE(Sees("已取消付款，没有扣款"));
  parent().run(3);
  ASSERT_TRUE(Taps({"place3"}));
  ASSERT_TRUE(Sees("25.9元"));
  // "3" is a step on the way: the cover has to stay, and the payment can still be finished.
  PlatformCallBack::PayCallBack("3");
  EXPECT_TRUE(Sees("popUpObj"));
  ASSERT_TRUE(Taps({"payBtn"}));
  ASSERT_TRUE(Sees("购买成功"));
  ASSERT_TRUE(Taps({"btn_confirm"}));
  ASSERT_TRUE(Sees("place3/order"));
  EXPECT_TRUE(membership().isAutoMonth);
  EXPECT_EQ(Sent("isg/log/order").at(0)["sourceType"].text(), "game");

  // The renewing month is held now, so the tap stops at the pop-up and the number of paid orders
  // stays at one.
  ASSERT_TRUE(Taps({"place3"}));
  EXPECT_TRUE(Sees("您已是续包月订购用户，无需重复订购。"));
  EXPECT_EQ(PaidOrders(), 1u);
  ASSERT_TRUE(Taps({"btn_confirm", "orderTipBtn"}));
  ASSERT_TRUE(Sees("contentLabel"));
  // The page joins number and unit with non-breaking spaces; a search with ordinary ones would not
  // find the text.
  EXPECT_NE(parent().see("contentLabel")->get<Text>().text.find("至少\u00A024\u00A0小时"), std::string::npos);
}

TEST_F(Membership, AChannelTakesASignedOrder) {
  Open();
  const std::string record = OrderPanel::ChannelPayRecord({"1", " 289 ", "year", "qembo"}, "weixin.app");
  const std::string child = R"("userId":")" + ID::usrId;
  // The spaces around 289 must survive in the record, while the sign equals that of the trimmed
  // text.
  EXPECT_NE(record.find(child + R"(","ds": 289 ,"orderCount":1,"renewal":true,)"), record.npos) << record;
  EXPECT_EQ(jsonOf(record)["sign"].text(), OrderPanel::CreateSign("289", ID::usrId));
  EXPECT_FALSE(jsonOf(OrderPanel::ChannelPayRecord({"1", "", "year", "qembo"}, "weixin.app"))["ds"]);

  // Hands the panel the page's own method, so the button runs through selectChannelComplete as it
  // would for a parent.
  PanelMgr::Open(UIPanelType::OrderChannel,
                 {Handler<int>(OrderPanel::Instance.get(), &OrderPanel::selectChannelComplete)});
  ASSERT_TRUE(Sees("aliBtn"));
  EXPECT_FALSE(parent().see("xiaoMiBtn"));
  ASSERT_TRUE(Taps({"aliBtn", "refuseBtn"}));
  ASSERT_TRUE(Sees("下单异常"));
  ASSERT_TRUE(Taps({"btn_confirm"}));
  // Called directly, since the panel shows no Xiaomi button here; the sign-in has to be allowed
  // before the cashier opens.
  OrderPanel::Instance->XiaoMiPay();
  ASSERT_TRUE(Taps({"允许", "payBtn"}));
  EXPECT_TRUE(Sees("place1/order"));
  EXPECT_EQ(Sent("united/order/place").back()["payChannelType"].text(), "xiaomi.app");
  for (const std::string& line : lines) EXPECT_EQ(line.find(Pay::secretKey()), line.npos);
}

TEST_F(Membership, SecondThoughtsAndThanksLeadOn) {
  Open();
  PanelMgr::Open(UIPanelType::OrderOut);
  ASSERT_TRUE(Taps({"noBtn"}));
  EXPECT_TRUE(IsOn(UIPanelType::OrderDsc));
  Open();
  // Reports a paid exit without going through a purchase, which leads to the page of thanks; going
  // back from there must find the order page closed.
  LoginModule::Instance()->paySdk->PayExit(true, "");
  ASSERT_TRUE(Taps({"btn_back"}));
  EXPECT_TRUE(Sees("BtnLevel1"));
  EXPECT_FALSE(UIManager::Instance()->GetPanel(UIPanelType::Order));
}

}  // namespace app
