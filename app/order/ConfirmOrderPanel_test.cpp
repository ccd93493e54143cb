/*
 * Plays purchases through the pages, from the product to the paid order, by tapping buttons and
 * reading the screen. GoodsOrder prepares goods, address and points; Ask goes straight to the
 * service, both to set things up and to check what it kept. Vouchers does the same with goods of
 * its own, and the last test checks the rules for points and regions without a page.
 */
#include "app/order/ConfirmOrderPanel.h"

#include "app/account/IntegralData.h"
#include "app/order/DeliveryAddress.h"
#include "app/order/parent_test.h"
#include "app/ui/scan_test.h"

namespace app {

struct GoodsOrder : ParentTest {
  explicit GoodsOrder(Columns own = {}) : ParentTest(withGoodsThatAreSent(std::move(own))) {}
  static Columns withGoodsThatAreSent(Columns own) {
    own.merge(service::goodsThatAreSent());
    return own;
  }
  GetProductByCodeResponseProduct Product(const std::string& code) {
    GetProductByCodeResponseProduct product;
    EXPECT_TRUE(
        fromJson(product, toJson(Ask("ssg/mall/product/get-product-by-code", R"("code":")" + code + '"')["data"])));
    return product;
  }
  void Open(const GetProductByCodeResponseProduct& product) {
    PanelMgr::Open(UIPanelType::OrderTip);  // in place of the page that describes the goods
    ASSERT_TRUE(IsOn(UIPanelType::OrderTip));
    PanelMgr::Open(UIPanelType::ConfirmOrder, {product});
    ASSERT_TRUE(Sees(product.name));
    parent().run(1);
  }
  // Typed text joins what the field already holds: "1380000000" and then "0" make the 11 digits.
  void Write(const std::string& field, const std::string& text) {
    ASSERT_TRUE(Taps({field}));
    Input::typed(text);
    parent().run(0.1);
  }
  // The area is left empty, hence the two commas in a row.
  void HaveAddress() {
    Ask("gsg/user/add-contact-info", R"("realName":"王芳","phone":"13800000000","province":"江苏","city":"苏州",)"
                                     R"("address":"江苏,苏州,,花园路1号")");
  }
  int Points() { return int(Ask("ssg/integral/get-integral", R"("type":"gold_coin")")["data"]["count"].integer()); }
  void HavePoints(int least) {
    // Each round awards points once. It ends when there are enough or when an award no longer
    // raises the balance, so a service that stops giving fails the check below rather than looping
    // forever.
    for (int before = -1; before < Points() && (before = Points()) < least;)
      Ask("ssg/integral/add-user-integral", R"("strategyCode":")" + std::string(IntegralData::SHARE_NEW_USER) + '"');
    ASSERT_GE(Points(), least);
  }
};

TEST_F(GoodsOrder, AreSentToAnAddressAndPaidWithPointsAndMoney) {
  HavePoints(200);
  const int points = Points();
  Open(Product("toy_bear"));
  // Points are on from the start: 4990 fen less 2000 for 200 points.
  EXPECT_TRUE(Sees("实际金额:29.90元"));
  ASSERT_TRUE(Taps({"openCoinBtn"}));
  EXPECT_TRUE(Sees("实际金额:49.90元"));
  ASSERT_TRUE(Taps({"closeCoinBtn", "orderBtn"}));
  ASSERT_TRUE(Sees("请您先添加地址"));

  ASSERT_TRUE(Taps({"btn_confirm", "addAdressBtn"}));
  // Each step meets one complaint and then fills the field it names. The phone takes two steps:
  // ten digits, still refused, then the eleventh. The comma inside the detail must come back whole
  // on the order page.
  const struct {
    const char *complaint, *field, *text;
  } steps[] = {{"收件人不能为空", "shoujianren", "王芳"},
               {"手机号码不能为空", "phone", "1380000000"},
               {"请重新输入正确的手机号码！", "phone", "0"},
               {" 详细地址不能为空", "detailAddress", "花园路1号,3楼"}};
  for (const auto& step : steps) {
    ASSERT_TRUE(Taps({"saveBtn"}));
    ASSERT_TRUE(Sees(step.complaint));
    ASSERT_TRUE(Taps({"btn_confirm"}));
    Write(step.field, step.text);
  }
  ASSERT_TRUE(Taps({"dropdownSheng", "江苏", "dropdownShi", "苏州", "dropdownQu", "姑苏区", "saveBtn"}));
  ASSERT_TRUE(Sees("收件地址:江苏苏州姑苏区花园路1号,3楼"));

  ASSERT_TRUE(Taps({"orderBtn", "refuseBtn"}));
  ASSERT_TRUE(Sees("购买失败"));
  // A refused payment must cost no points; the same order page then serves for a second try.
  EXPECT_EQ(Points(), points);
  ASSERT_TRUE(Taps({"btn_confirm", "orderBtn", "payBtn"}));
  ASSERT_TRUE(Sees("恭喜获得抱抱小熊"));
  EXPECT_EQ(Points(), points - 200);
  EXPECT_EQ(Ask("ssg/mall/order/list-my-order")["data"]["dataList"][size_t(0)]["clientAddress"].text(),
            "江苏苏州姑苏区花园路1号,3楼");

  ASSERT_TRUE(Taps({"seeOrderBtn"}));
  for (const char* text : {"实付金额:29.9元", "原价：￥49.9元", "(-200积分)"}) EXPECT_TRUE(Sees(text));
  parent().press(Key::Escape);
  EXPECT_TRUE(IsOn(UIPanelType::OrderDsc));
}

// Puts a voucher on sale that 200 points cover: they are worth 2000 fen and the price is 1990.
// redeemTypeCode is the key that Goods() looks for.
struct Vouchers : GoodsOrder {
  Vouchers()
      : GoodsOrder(
            {{"skus", R"({"coupon": {"product": "toy_puzzle", "name": "兑换券", "realPrice": 1990, "linePrice": 200,
                                       "remainQuantity": 1, "redeemTypeCode": "shop"}})"}}) {}
};

TEST_F(Vouchers, ThatPointsCoverNeedNoCashierAndShowTheirCode) {
  HaveAddress();
  HavePoints(200);
  Open(Product("toy_puzzle"));
  EXPECT_TRUE(Sees("实际金额:0.00元"));
  ASSERT_TRUE(Taps({"orderBtn"}));
  ASSERT_TRUE(Sees("virtnameText"));
  EXPECT_FALSE(parent().see("seeOrderBtn"));
  EXPECT_EQ(PaidOrders(), 1u);

  const Value order = Ask("ssg/mall/order/list-my-order")["data"]["dataList"][size_t(0)];
  const std::string code = jsonOf(order["extra"].text())["redeem_key"].text();
  ASSERT_FALSE(code.empty());
  PanelMgr::Open(UIPanelType::GiftOrder);
  EXPECT_TRUE(Sees("兑换码:" + code));
}

TEST_F(GoodsOrder, ArePaidByScanningACode) {
  HaveAddress();
  Open(Product("toy_abacus"));
  ASSERT_TRUE(Taps({"channelBtn", "wxBtn"}));
  ASSERT_TRUE(Sees("qrImage"));
  parent().run(7);
  EXPECT_EQ(Sent("united/order/get").size(), 3u);
  const std::string order = Sent("united/order/get")[0]["orderId"].text();
  // The code drawn on the screen must name the same order that the page is asking about.
  EXPECT_EQ(scanScreen(robot.world()), "qembo://pay?order=" + order);

  ASSERT_TRUE(Taps({"scanBtn", "cancelBtn"}));
  EXPECT_TRUE(Sees("已取消付款，没有扣款"));
  parent().run(3);
  ASSERT_TRUE(Taps({"scanBtn", "payBtn"}));
  ASSERT_TRUE(Sees("恭喜获得彩珠算盘"));
  ASSERT_TRUE(Taps({"完成"}));
  EXPECT_TRUE(IsOn(UIPanelType::OrderDsc));
}

TEST_F(GoodsOrder, ALatePaidClosesNoOtherPage) {
  HaveAddress();
  Open(Product("toy_abacus"));
  ASSERT_TRUE(Taps({"channelBtn", "wxBtn"}));
  ASSERT_TRUE(Sees("qrImage"));
  PanelMgr::OpenPopUp("休息一下");
  parent().run(1);
  // Pays at the service while a message lies on top; the message must stay, and the success page
  // follows once it is closed.
  Ask("united/order/pay", R"("orderId":)" + toJson(Sent("united/order/get").at(0)["orderId"]));
  parent().run(7);
  ASSERT_TRUE(Sees("休息一下", 0));
  ASSERT_TRUE(Taps({"btn_confirm"}));
  EXPECT_TRUE(Sees("恭喜获得彩珠算盘"));
}

TEST_F(GoodsOrder, ACodeThatIsClosedRightAfterPayingStillCounts) {
  HaveAddress();
  Open(Product("toy_abacus"));
  ASSERT_TRUE(Taps({"channelBtn", "wxBtn"}));
  ASSERT_TRUE(Sees("qrImage"));
  parent().run(0.5);
  // The page is closed right after the payment, and the success must show all the same.
  Ask("united/order/pay", R"("orderId":)" + toJson(Sent("united/order/get").at(0)["orderId"]));
  ASSERT_TRUE(Taps({"QRPayPanel/sheet/closeBtn"}));
  EXPECT_TRUE(Sees("恭喜获得彩珠算盘"));
}

TEST_F(GoodsOrder, OnIOSGoThroughAChannelWhileTheyLast) {
  QB::Sys->platForm = SysManager::iOS;
  HaveAddress();
  Open(Product("toy_bear"));
  ASSERT_TRUE(Taps({"orderBtn", "aliBtn", "payBtn", "完成"}));
  // Another client takes 49 after the one bought above, which uses up the stock, so the next order
  // is refused as sold out.
  const Value rest = Ask("qembo/order/place-order", R"("clientId":"g2","skuCode":"toy_bear_1","skuQuantity":49)");
  server.answer("united/order/pay", toJson(rest["data"]["sdkParameter"]));
  Open(Product("toy_bear"));
  ASSERT_TRUE(Taps({"orderBtn", "aliBtn"}));
  EXPECT_TRUE(Sees("库存不足"));
  EXPECT_EQ(PaidOrders(), 1u);
}

TEST_F(GoodsOrder, AnAddressKeepsItsRegionWithoutTheList) {
  HaveAddress();
  PanelMgr::Open(UIPanelType::AddressDetail);
  ASSERT_TRUE(Sees("江苏苏州"));
  // From here the region list cannot load, so the region has to come from the kept address.
  server.set(service::Fault::Error);
  ASSERT_TRUE(Taps({"editorBtn"}));
  Write("detailAddress", "后门");
  ASSERT_TRUE(Taps({"saveBtn"}));
  ASSERT_TRUE(Sees("服务没有回应，请再试一次"));
  server.set(service::Fault::None);
  ASSERT_TRUE(Taps({"saveBtn"}));
  ASSERT_TRUE(IsOn(UIPanelType::AddressDetail));
  const Value kept = Ask("gsg/user/get-contact-info-list")["data"];
  // One record means the second save changed the address and did not add another.
  ASSERT_EQ(kept.size(), 1u);
  EXPECT_EQ(kept[size_t(0)]["address"].text(), "江苏,苏州,,花园路1号后门");
}

TEST(GoodsRules, PointsAndRegions) {
  for (const auto& [balance, deductible, usable] :
       {std::array{1234, 5000, 1200}, {6000, 5050, 5050}, {-1, 500, 0}, {99, 500, 0}})
    EXPECT_EQ(ConfirmOrderPanel::UsablePoints(balance, deductible), usable) << balance;

  std::vector<ProviceData> provinces;
  ASSERT_TRUE(fromJson(provinces, R"([{"name":"A","children":[{"name":"a","children":[{"name":"1"},{"name":"2"}]},
                                                               {"name":"b"}]}, {"name":"B"}])"));
  using Names = std::array<std::string, 3>;
  CityListHand regions;
  regions.Init(provinces);
  // Init takes the first name on each level when nothing was chosen before.
  EXPECT_EQ(regions.chosen, (Names{"A", "a", "1"}));
  regions.Choose(CityListHand::City, "b");
  // Choosing a level refills those below it: b has no children, so the area is empty.
  EXPECT_EQ(regions.chosen, (Names{"A", "b", ""}));
  regions.Choose(CityListHand::Province, "B");
  EXPECT_EQ(regions.chosen, (Names{"B", "", ""}));
}

}  // namespace app
