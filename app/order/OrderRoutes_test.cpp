// The order pages of other channels: web pages and voice platforms, through the host's bridge.
#include "app/content/EntranceManager.h"
#include "app/data/ConfigManager.h"
#include "app/order/parent_test.h"
#include "app/ui/lock_test.h"
#include "service/member_test.h"

namespace app {

// Configures three web pages and plays the page's part in the talk with the host. The first
// address already has a query and the second already has a userId, so that adding parameters to
// them is put to the test.
struct WebOrder : ParentTest {
  WebOrder()
      : ParentTest({{"QB_Switch_Column", "[]"}, {"QB_order_h5_column", R"([
          {"text": "H5Order", "extra": {"url": "https://example.org/order?a=1"}},
          {"text": "single_order", "extra": {"url": "https://example.org/one?userId=x"}},
          {"text": "DianQuanRecharge", "extra": {"url": "https://example.org/vouchers"}}])"}}) {
    // The slot outlives the fixture and captures `this`, which is why the destructor empties it.
    PlatformCallBack::SendToH5 = [this](const std::string& text) { answer = jsonOf(text)["data"]; };
  }
  ~WebOrder() override { PlatformCallBack::SendToH5 = {}; }
  // `data` is pasted in as raw JSON, giving for instance {"type":"pay","data":{...}}. The old
  // answer is cleared first, so a message that gets no reply cannot pass on the previous one.
  void PageSays(const std::string& type, const std::string& data = "{}") {
    answer = {};
    PlatformCallBack::H5MessageCallBack(R"({"type":")" + type + R"(","data":)" + data + "}");
    parent().run(1);
  }
  Value answer;
};

// Follows a purchase from the opened page to the membership, and counts how often the opener is
// told that the page was left.
TEST_F(WebOrder, APageSellsThroughTheHost) {
  int left = 0;
  PanelMgr::OpenOrderPanelMark(UIPanelType::ParentClass, "QB_x_album", "v", false, [&](std::string) { ++left; });
  ASSERT_TRUE(IsOn(UIPanelType::PreOrder));
  // The configured address has "?a=1", so the parameter must be joined with "&".
  EXPECT_EQ(webPage, "https://example.org/order?a=1&openParentClass=0");
  PageSays("getOrderInfo");
  // The album comes from the source "QB_x_album" given above.
  EXPECT_EQ(answer["sourceType"].text(), "album");
  PageSays("orderMade");
  // Demands two things at once: the answer is not true, and the user is still no member.
  EXPECT_FALSE(answer.truth(true) || userIsMember()) << "a page's word grants nothing";

  PageSays("pay", R"({"skuCode":"qembo_year","orderType":"year"})");
  ASSERT_TRUE(Taps({"payBtn"}));
  EXPECT_TRUE(IsOn(UIPanelType::ForceBind));
  EXPECT_TRUE(answer["isPaid"].truth() && membership().isYearMember());
  EXPECT_EQ(left, 1);
}

// On iOS the panel is on but webPage stays empty until the lock is passed, because OnEnter shows
// the lock instead of opening the page.
TEST_F(WebOrder, APackageIsSoldBehindTheLockOnIOS) {
  QB::Sys->platForm = SysManager::iOS;
  PanelMgr::OpenDramaOrderPanel("p 1", "series", "cartoon");
  ASSERT_TRUE(IsOn(UIPanelType::PreOrder));
  EXPECT_EQ(webPage, "");
  ASSERT_TRUE(passLock(parent()));
  // The configured userId=x must be replaced; a second userId behind it would leave two.
  EXPECT_EQ(webPage.find("userId=x"), webPage.npos);
  // Nothing has been bought yet, hence hasOrder=false and orderType=free.
  for (const std::string& part : {"userId=" + ID::usrId, std::string("hasOrder=false"),
                                  std::string("rightSubtype=cartoon"), std::string("orderType=free")})
    EXPECT_NE(webPage.find(part), webPage.npos) << webPage;

  // The purchase is made without the app hearing of it. Coming back makes Close read the
  // entitlement, so the membership is known by the time the next panel shows.
  ASSERT_TRUE(buyMembership(server, ID::usrId, "month"));  // out there
  ASSERT_TRUE(Taps({"回来了"}));
  ASSERT_TRUE(IsOn(UIPanelType::OrderDsc));
  EXPECT_TRUE(membership().isPayOrder());

  // The platform is still iOS, yet no lock appears, since the flag set by this route is used up in
  // OnEnter. The address stays bare because only a SingleOrder page gets parameters.
  PlatformCallBack::AppStoreOrderCallBack();  // whoever comes from the store is a parent
  ASSERT_TRUE(IsOn(UIPanelType::PreOrder));
  EXPECT_EQ(webPage, "https://example.org/order?a=1");
}

// Owning one package must open neither another package nor the membership.
TEST_F(WebOrder, APackageOfVideosIsNoMembership) {
  PanelMgr::OpenDramaOrderPanel("p1", "series", "cartoon");
  PageSays("pay", R"({"skuCode":"extra_package","rightCode":"p1"})");
  ASSERT_TRUE(Taps({"payBtn"}));
  ASSERT_TRUE(IsOn(UIPanelType::ForceBind));
  std::string owned;
  // `package` is a copy for each round, captured by value, as the answers come only after the
  // loop. The owned names are strung together, so "p1" also proves that p2 was refused; owning
  // both would give "p1p2".
  for (const std::string package : {"p1", "p2"})
    QB::Auth->AuthVedio(ID::usrId, package, "", "", [&, package](bool isOwned) { owned += isOwned ? package : ""; });
  parent().run(1);
  EXPECT_EQ(owned, "p1");
  EXPECT_FALSE(userIsMember());
}

// The page's own wish to close must take away the web panel and leave the one beneath it.
TEST_F(WebOrder, RechargingClosesOnePanel) {
  PanelMgr::Open(UIPanelType::PopVMoneyNoEnough);
  ASSERT_TRUE(Taps({"去充值"}));
  ASSERT_TRUE(IsOn(UIPanelType::PreOrder));
  EXPECT_EQ(webPage, "https://example.org/vouchers");
  PageSays("closeWebView");
  EXPECT_TRUE(IsOn(UIPanelType::PopVMoneyNoEnough));
}

// Needs no web pages; each test sets its channel before it opens a page.
struct VoiceOrder : ParentTest {};

// Going back after a paid answer must not count as a refusal: isPaid keeps Close from logging a
// failure.
TEST_F(VoiceOrder, ZuvireLogsNoFailureAfterSuccess) {
  SetChannel(ChannelEnum::zuvire_mobile);
  PanelMgr::OpenOrderPanelFromUnit(7);
  ASSERT_TRUE(Taps({"payBtn", "返回"}));
  ASSERT_TRUE(IsOn(UIPanelType::OrderDsc));
  EXPECT_TRUE(membership().isPayOrder());
  EXPECT_EQ(Sent("isg/log/order").size(), 1u);
  EXPECT_TRUE(Sent("isg/log/orderFail").empty());

  // PayComplete logs the refusal. The later timeout goes past the Close that would log again, so
  // the count stays at one.
  PanelMgr::OpenOrderPanelFromUnit(7);
  ASSERT_TRUE(Taps({"refuseBtn"}));
  EXPECT_TRUE(IsOn(UIPanelType::OrderDsc)) << "it goes by itself";
  EXPECT_EQ(Sent("isg/log/orderFail").size(), 1u);
}

// The wait of 12 is to outlast the page's 6 + 4 seconds: in a game, running out of time does not
// close it. After paying, the loading panel takes its place, so the order page must be gone.
TEST_F(VoiceOrder, ZuvireGoesOnToTheGameThatWasAskedFor) {
  SetChannel(ChannelEnum::zuvire_mobile);
  QB::Entrance->GetEntranceInfo().type = EntranceType::Game;
  PanelMgr::OpenOrderPanelFromGame(1, 1);
  parent().run(12);
  ASSERT_TRUE(Taps({"payBtn"}));
  EXPECT_TRUE(IsOn(UIPanelType::LoadingGame));
  EXPECT_FALSE(UIManager::Instance()->GetPanel(UIPanelType::OrderZuvire));
}

// Losing the focus to the cashier stops the countdown, so waiting 12 leaves the page open. The
// focus coming back ends it, and waiting once more shows that nothing calls the opener a second
// time.
TEST_F(VoiceOrder, AligenieWaitsForItsCashierAndLeavesOnce) {
  SetChannel(ChannelEnum::aligenie_mobile);
  int left = 0;
  PanelMgr::OpenOrderPanel("", "", false, [&](std::string) { ++left; });
  parent().run(12);
  EXPECT_EQ(left, 0);
  ASSERT_TRUE(Taps({"payBtn"}));
  ASSERT_TRUE(IsOn(UIPanelType::OrderDsc));
  EXPECT_TRUE(membership().isPayOrder());
  parent().run(12);
  EXPECT_EQ(left, 1);
}

}  // namespace app
