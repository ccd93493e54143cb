// The goods that were bought: what they cost, the points spent on them, the code that redeems a voucher.
#include <cmath>

#include "app/core/GlobalConfig.h"
#include "app/core/ImageMgr.h"
#include "app/core/Log.h"
#include "app/data/Numbers.h"
#include "app/net/ID.h"
#include "app/net/WebMgr.h"
#include "app/order/ClosablePanel.h"
#include "app/order/OrderConfig.h"
#include "app/ui/ForParents.h"
#include "app/ui/ScrollList.h"
#include "service/Money.h"

namespace app {

// Lists the user's mall orders. Entering the panel and tapping retryBtn both run InitData, whose
// reply goes to Show; Show gives the list its number of rows and a function, ShowRow, that fills
// one of them.
class GiftOrderPanel : public ClosablePanel {
 public:
  Ref<Node> nobuyText, retryBtn;
  Ref<Text> noticeText;
  Ref<ScrollList> rows;
  // The image a row shows when its order has no picture address.
  std::string noPicture;
  FIELDS(ClosablePanel, nobuyText, retryBtn, noticeText, rows, noPicture)

  void wake() override {
    ClosablePanel::wake();
    UIEventManager::AddOnClickHandler(retryBtn, {this, &GiftOrderPanel::InitData});
  }
  void OnEnter(const Args& args) override {
    ClosablePanel::OnEnter(args);
    InitData();
  }
  std::string AccessName() const override { return "QB_mallMyOrder_column"; }

 private:
  void InitData() {
    constexpr int most = 100;
    nobuyText->setActive(false);
    // Asks for the first page alone, so at most 100 orders are listed.
    WebMgr::GetListUserGift({{}, "mall", ID::usrId, GlobalConfig::Instance()->appCode(), 1, most},
                            {this, &GiftOrderPanel::Show});
  }

  void Show(const UF_ListUserGiftResponse& reply) {
    Log::Info(reply.code ? "我的订单列表 failed!" : "我的订单列表 successed!");
    std::vector<ShoppingItemData> orders = reply.data.dataList;
    // ShowRow reads the first order line without checking, so orders that have none must be gone
    // before the rows are bound.
    std::erase_if(orders, [](const ShoppingItemData& order) { return order.orderLineList.empty(); });
    nobuyText->setActive(orders.empty());
    // The notice tells a failed request from an empty list, and retryBtn appears only for the
    // former.
    noticeText->text = reply.code ? reply.outcome().Words("订单没有加载出来") : "还没有买过商品";
    retryBtn->setActive(reply.code);
    rows->node().setActive(true);
    // The orders are captured by value, since the rows may need them after this reply is gone.
    rows->bind = [orders, this](Ref<Node> row, int index) { ShowRow(*row, orders.at(size_t(index))); };
    rows->Show(int(orders.size()));
  }

  void ShowRow(Node& row, const ShoppingItemData& order) {
    const auto write = [&](const char* label, const std::string& text) { setText(row.child(label), text); };
    const OrderLineListData& line = order.orderLineList.front();
    const Value extra = jsonOf(order.extra);
    // An order that names no full price counts as "0"; the points below then come out at zero or
    // less and are shown as 0.
    const std::string fullPrice = extra["price"] ? asText(extra["price"]) : "0";
    // Points spent are the full price in points less the sum paid in points. If a yuan were 100
    // points and a point 1 fen, a price of "30" and a payment of 2500 fen would give 3000 - 2500 =
    // 500. lround keeps a product that falls just under a whole number from losing a point.
    const long points =
        std::lround(std::atof(fullPrice.c_str()) * Money::pointsPerYuan) - line.totalPrice / Money::fenPerPoint;
    write("name", line.skuName);
    write("des", line.skuDescription);
    write("orderId", order.orderNo);
    const bool isRehearsal = extra["rehearsal"].truth();
    write("actualyPayText", "实付金额:" + Money::price(line.totalPrice) + "元" + (isRehearsal ? "（模拟）" : ""));
    write("price", "原价：￥" + fullPrice + "元");
    // A negative difference is shown as 0 points. "已还" is added only where a rehearsal had points
    // to give back.
    write("payCoin", "(-" + std::to_string(std::max(points, 0L)) + "积分)" + (isRehearsal && points > 0 ? "已还" : ""));
    write("code", extra["redeem_key"] ? "兑换码:" + asText(extra["redeem_key"]) : "");

    constexpr size_t placeInOrders = 4;
    Picture& picture = row.child("giftImg").get<Picture>();
    // Put up before the address is known, so an order without a picture shows this image and not
    // whatever the row held before.
    picture.image = noPicture;
    const std::string url = pictureUrl(jsonOf(line.skuImage)["mobile"][placeInOrders][size_t(1)]);
    if (!url.empty()) ImageMgr::Instance()->Show(url, picture);
  }
};
FOR_PARENTS(GiftOrderPanel)

}  // namespace app
