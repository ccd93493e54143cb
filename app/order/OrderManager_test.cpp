/*
 * Runs the order code against canned answers and checks what comes out. The first test feeds
 * records straight to the parsing functions; the others share a fixture that maps page codes to
 * JSON, call the order manager, the order panel or the pay point store, and let the parent run
 * until the completions have come. Requests are counted by name to prove that answers are reused.
 * Where a result is read right after a call, the test also demands that the completion comes
 * within that call.
 */
#include "app/order/OrderManager.h"

#include "app/order/DSMgr.h"
#include "app/order/OrderPanel.h"
#include "app/order/parent_test.h"
#include "service/member_test.h"

namespace app {

// The second column matters for "qembo" alone: "year" after "qembo-dis" or "extra_course" still
// gives None, while "qembo-adv" is LessonHigh with no order type at all. For "qembo" an empty type
// is None and an unknown one, such as "gift", is Other.
TEST(OrderRecords, ProductsHaveTheirKindAndPrice) {
  using enum QEMBOOrderType;
  const struct {
    const char *product, *orderType;
    QEMBOOrderType type;
  } kinds[] = {{"qembo", "month_auto", Month}, {"qembo", "quarter@1", Season},
               {"qembo", "3year", Year},       {"qembo", "", None},
               {"qembo", "gift", Other},       {"qembo-adv", "", LessonHigh},
               {"qembo-dis", "year", None},    {"extra_course", "year", None}};
  for (const auto& kind : kinds) EXPECT_EQ(ParseOrderType(kind.product, kind.orderType), kind.type) << kind.orderType;

  ProductSkuListData sku;
  // Three shapes of a code: a list with a number among words, a bare string instead of a list, and
  // a list that ends in null.
  sku.extra = R"({"normalDsCode":["ds",289],"userDs":"290","qembo_OTT_VIP_giftCode":["gift",null]})";
  // Prices come in hundredths and lose their trailing zeros: 1990 becomes "19.9", 26800 becomes
  // "268", and 5 keeps its leading zeros as "0.05".
  for (const auto& [fen, yuan] : {std::pair{1990, "19.9"}, {5, "0.05"}, {26800, "268"}}) {
    sku.realPrice = fen;
    const QEMBOProductConfig product = ParseProductConfigBySkus({sku}).at(0);
    EXPECT_EQ(product.priceNormal, yuan);
    // Joining the three codes checks them at once: "289" can only come out if the bare string
    // "290" and the list ending in null both leave their fields empty.
    EXPECT_EQ(product.dsCodeNormal + product.dsCodeOrdered + product.giftCode, "289");
  }
}

// The columns refer to one another. QB_biggift_config_column sends qembo_year to the column
// QB_Own, and a SKU it doesn't list falls back to QB_BigGift_Column. Some rows are odd on purpose:
// a SKU the mall lacks, a button without text, a pay point cut short.
struct OrderColumns : ParentTest {
  OrderColumns()
      : ParentTest(
            {{"QB_ZMTH_Order_Column", R"([
            {"name": "year", "extra": {"qb_order_skuCode": "qembo_year", "qb_order_tag": "BigGiftVip", "gif1": "x"}},
            {"name": "gone", "extra": {"qb_order_skuCode": "no_such_sku"}},
            {"name": "board", "extra": {"qb_order_tag": "BigGiftPanel", "interval1": "0.25"}}])"},
             {"QB_biggift_config_column", R"([{"description": "qembo_year", "objectCode": "QB_Own"}])"},
             {"QB_Own", R"([{"imageUrl": {"img0": "own.png"}}])"},
             {"QB_BigGift_Column", R"([{"imageUrl": {"img0": "usual.png"}}])"},
             {"QB_Order_Btn_Column", R"([{"text": "kefu_btn", "imageUrl": {"img0": "help.png"}}, {"text": ""}])"},
             {"QB_Letter_Column",
              R"([{"imageUrl": {"img0": "1.png", "img10": "left.png"}}, {"imageUrl": {"img0": "2.png"}}])"},
             {"QB_course_list_column", R"([{"imageUrl": {"img0": "lesson.png"}}])"},
             {"QB_Own_Prices", R"({"groups": [{"name": "移动端", "materials": [{"extra":
            {"price": "12", "pricePayed": "9", "dsCode": "300", "orderType": "month", "productId": "qembo"}}]}]})"},
             {"QB_Pay_Buttons", R"({"onlineDate": "2020-01-01 00:00:00", "offlineDate": "2099-01-01 00:00:00",
            "groups": [{"name": "订购类型（Common）", "materials": [{"text": "1@2@300@qembo-bas"}]},
                       {"name": "订购类型(xiaomi_mobile,huawei_mobile) ", "materials": [{"text": "1@2@301@qembo-bas"},
                                                                                     {"text": "1@2"}]}]})"}}) {}
};

TEST_F(OrderColumns, ASpecialOfferComesFirst) {
  QEMBOOrderConfig page, gifts;
  // The second round has to be served from the products of the first, so the SKU request counted
  // below stays at one.
  for (int twice = 0; twice < 2; ++twice) {
    QB::Order->GetOrderConfig(ID::usrId, [&](const QEMBOOrderConfig& config) { page = config; });
    parent().run(1);
  }
  EXPECT_EQ(Sent("get-sku-by-code").size(), 1u);
  // Three rows give two products: "gone" is dropped because its SKU is unknown, while "board",
  // which names no SKU, stays.
  ASSERT_EQ(page.productConfigs.size(), 2u);
  EXPECT_EQ(page.productConfigs[0].price(), "268");
  QEMBOProductConfig& year = page.productConfigs[0];
  year.priceOrdered = "199";
  // The price for members needs both a matching membership and a value: with Year held it is
  // "199", and once priceOrdered is empty it falls back to "268".
  membership().vipTypes = {QEMBOVipType::Year};
  EXPECT_EQ(year.price(), "199");
  year.priceOrdered.clear();  // the mall names one price for all
  EXPECT_EQ(year.price(), "268");
  membership().vipTypes.clear();
  EXPECT_EQ(page.productConfigs[0].giftFrameCount, 1);
  EXPECT_EQ(page.productConfigs[1].interval, 0.25f);
  // Only the row tagged BigGiftVip counts as a gift here; "board", tagged BigGiftPanel, is left
  // out.
  QB::Order->GetBigGiftOrderConfig(ID::usrId, [&](const QEMBOOrderConfig& config) { gifts = config; });
  ASSERT_EQ(gifts.productConfigs.size(), 1u);
  EXPECT_EQ(gifts.productConfigs[0].name, "year");

  for (const auto& [sku, picture] : {std::pair{"qembo_year", "/own.png"}, {"qembo_month", "/usual.png"}}) {
    OrderManager::Urls urls;
    QB::Order->GetBigGiftConfig(ID::usrId, sku, [&](const OrderManager::Urls& found) { urls = found; });
    ASSERT_TRUE(parent().until(5, [&] { return !urls.empty(); }));
    EXPECT_TRUE(urls[0].ends_with(picture)) << urls[0];
  }
}

TEST_F(OrderColumns, GiveProductsButtonsAndPictures) {
  ASSERT_TRUE(buyMembership(server, ID::usrId, "month"));
  OrderManager& orders = *QB::Order;
  // A set, because the completions may come in any order; the comparison at the end asks only that
  // each has told its part.
  std::set<std::string> told;
  // Keeps what follows the last slash. Without a slash, rfind gives npos, adding 1 wraps to 0, and
  // the whole text is kept.
  const auto file = [](const std::string& url) { return url.substr(url.rfind('/') + 1); };
  orders.GetYearOrderConfig(ID::usrId, [&](const auto* year) { told.insert(year ? year->skuCode : "no year"); });
  orders.GetSingleOrderConfig(ID::usrId, [&](const auto& single) { told.insert(single.skuCode); });
  orders.GetLessonDesc(ID::usrId, [&](const auto& urls) { told.insert(file(urls.at(0))); });
  orders.GetOrderMyList(ID::usrId, [&](const auto& list) { told.insert(list.at(0).Status); });
  orders.GetParentLetter(ID::usrId, [&](const auto& letter) {
    // The arrow is img10 of the first row and the letter's second page is img0 of the second row,
    // hence "left.png 2.png".
    told.insert(file(letter.leftArrowUrl) + " " + file(letter.letterUrls.at(1)));
  });
  orders.GetOrderBtnConfig(ID::usrId, [&](const auto& buttons) {
    EXPECT_EQ(buttons.at(0).type, QEMBOOrderBtnType::KeFu);
    // A button with an empty text is still listed, as Unknown, so positions in the list match the
    // rows of the column.
    EXPECT_EQ(buttons.at(1).type, QEMBOOrderBtnType::Unknown);
    told.insert(file(buttons[0].imgUrl));
  });
  parent().run(2);
  EXPECT_EQ(told,
            (std::set<std::string>{"qembo_year", "extra_package", "lesson.png", "paid", "left.png 2.png", "help.png"}));
}

TEST_F(OrderColumns, APageMayCarryPricesOfItsOwn) {
  PanelMgr::OpenOrderPanelFromUnit(2);
  ASSERT_TRUE(Sees("268"));
  // The panel must be open before this, as Instance is used directly. The new page states its
  // prices in the rows themselves, so "12" and pay point 300 replace what the mall gave.
  OrderPanel::Instance->InitPage("QB_Own_Prices", {OrderPanel::Instance.get(), &OrderPanel::QueryAuthList});
  EXPECT_TRUE(Sees("12"));
  EXPECT_EQ(OrderPanel::Instance->goodsList.at(0).dsCode, "300");
}

TEST_F(OrderColumns, ChecksInARowCostOneRequest) {
  ASSERT_TRUE(buyMembership(server, ID::usrId, "quarter"));
  std::string held;
  const auto check = [&](QEMBOOrderType type) {
    QB::Order->CheckProductOrdered(ID::usrId, type, [&](bool isHeld) { held += isHeld ? '+' : '-'; });
  };
  check(QEMBOOrderType::Season);
  ASSERT_TRUE(parent().until(5, [&] { return !held.empty(); }));
  // Nothing runs between this check and the comparison, so the answer must come from the list
  // fetched for the first one.
  check(QEMBOOrderType::Year);
  EXPECT_EQ(held, "+-");
  EXPECT_EQ(Sent("unexpired-feepoint-list").size(), 1u);
}

TEST_F(OrderColumns, TheLastGroupOfAChannelGivesItsPayPoints) {
  // oppo_mobile is named in no group and gets 300 from the common one; huawei_mobile is named in
  // the second, whose 301 must win over both the common group and the value left by the round
  // before.
  for (const auto& [channel, ds] : {std::pair{ChannelEnum::oppo_mobile, 300}, {ChannelEnum::huawei_mobile, 301}}) {
    bool isTaken = false;
    DSMgr::Instance()->InitPage(channel, "QB_Pay_Buttons", [&](bool taken) { isTaken = taken; });
    ASSERT_TRUE(parent().until(5, [&] { return isTaken; }));
    EXPECT_EQ(DSMgr::Instance()->GetDS("qembo-bas"), ds);
  }
  EXPECT_EQ(DSMgr::Instance()->GetDS("qembo-adv"), -1);
  EXPECT_EQ(ChannelDSConfig::Instance()->GetDS(ChannelEnum::mobile_qembo).size(), 3u);
  EXPECT_EQ(ChannelDSConfig::Instance()->GetDSFree(ChannelEnum::mobile_qembo).size(), 7u);
}

}  // namespace app
