// The memberships and packs of lessons: those that run, and after them those that have ended.
#include <algorithm>

#include "app/account/OrderDataMgr.h"
#include "app/core/GlobalConfig.h"
#include "app/core/SoundMgr.h"
#include "app/data/WhileAlive.h"
#include "app/net/ID.h"
#include "app/net/WebMgr.h"
#include "app/net/records/Orders.h"
#include "app/order/ClosablePanel.h"
#include "app/ui/ScrollList.h"
#include "service/Money.h"

namespace app {

class OrderMyPanel : public ClosablePanel {
 public:
  Ref<Text> num, noticeText;
  Ref<Node> orderNoTxt;
  Ref<ScrollList> tiles;
  std::vector<std::string> imgs;
  FIELDS(ClosablePanel, num, noticeText, orderNoTxt, tiles, imgs)

  void OnEnter(const Args& args) override {
    ClosablePanel::OnEnter(args);
    SoundMgr::Instance()->StopAllClip();
    AuthenListRequest request;
    request.productCode = OrderDataMgr::PRODUCT;
    WebMgr::AuthenList(request, {this, &OrderMyPanel::AskPrices});
  }

 private:
  static constexpr size_t plainCard = 9;
  struct Kind {
    std::string code, orderType;  // an empty type stands for all
    size_t picture;
    const char* name;
  };
  static Kind KindOf(const FeepointList& order) {
    using Order = OrderDataMgr;
    static const Kind kinds[] = {
        {Order::PRODUCT_BAS, "", 0, "基础课程"},   {Order::PRODUCT_INC, "", 1, "提高课程"},
        {Order::PRODUCT_ADV, "", 2, "进阶课程"},   {Order::PRODUCT_ALL, "", 3, "全部课程"},
        {Order::PRODUCT_DIS, "", 4, "基础和提高"}, {Order::PRODUCT, "month", 5, "月卡"},
        {Order::PRODUCT, "quarter", 6, "季卡"},    {Order::PRODUCT, "quarter@1", 6, "季卡"},
        {Order::PRODUCT, "year", 7, "年卡"},       {Order::PRODUCT, "month_auto", 8, "连续包月"}};
    const auto found = std::ranges::find_if(kinds, [&](const Kind& kind) {
      return kind.code == order.code && (kind.orderType.empty() || kind.orderType == order.orderType);
    });
    return found == std::end(kinds) ? Kind{{}, {}, plainCard, "会员"} : *found;
  }

  struct Order {
    size_t picture;
    std::string name, bought, until;
    bool hasEnded = false;
  };
  using Paid = std::vector<ShoppingItemData>;

  // What was paid for them stands in another list; without it the page still tells what is held.
  void AskPrices(const AuthenListResponse& held) {
    constexpr int most = 100;
    const UF_ListUserGiftRequest all{{}, "", ID::usrId, GlobalConfig::Instance()->appCode(), 1, most};
    WebMgr::GetListUserGift.Quietly(
        all, whileAlive(this, [=, this](const UF_ListUserGiftResponse& paid) { Show(held, paid.data.dataList); }));
  }

  static std::string dayOf(const std::string& time) { return time.substr(0, time.find(' ')); }
  static std::string withPrice(const std::string& name, const ShoppingItemData& paid) {
    return name + "  " + Money::price(paid.totalPrice) + "元";
  }
  static std::vector<Order> OrdersOf(const std::vector<FeepointList>& held, Paid paid) {
    std::erase_if(paid,
                  [](const ShoppingItemData& one) { return one.groupName == "mall" || one.orderLineList.empty(); });
    std::vector<Order> orders;
    for (const FeepointList& one : held) {
      const Kind kind = KindOf(one);
      const auto price = std::ranges::find(paid, one.orderDate, &ShoppingItemData::payTime);
      const bool isKnown = price != paid.end();
      orders.push_back({kind.picture, isKnown ? withPrice(kind.name, *price) : kind.name,
                        dayOf(one.orderDate) + " 开通", dayOf(one.expiredDate) + " 到期"});
      if (isKnown) paid.erase(price);
    }
    for (const ShoppingItemData& one : paid)
      orders.push_back(
          {plainCard, withPrice(one.orderLineList.front().skuName, one), dayOf(one.payTime) + " 开通", "已到期", true});
    return orders;
  }

  void Show(const AuthenListResponse& reply, const Paid& paid) {
    const std::vector<FeepointList> held = reply.code ? std::vector<FeepointList>() : reply.feepointList;
    const std::vector<Order> orders = reply.code ? std::vector<Order>() : OrdersOf(held, paid);
    num->text = reply.code ? "" : std::to_string(held.size());  // nobody knows
    orderNoTxt->setActive(orders.empty());
    noticeText->text = reply.code ? reply.outcome().Words("订单没有加载出来，请稍后再看") : "还没有生效中的订单";
    tiles->node().setActive(true);
    tiles->bind = [orders, this](Ref<Node> tile, int index) { ShowTile(*tile, orders.at(size_t(index))); };
    tiles->Show(int(orders.size()));
  }
  void ShowTile(Node& tile, const Order& order) {
    tile.child("Image").get<Picture>().image = imgs.at(order.picture);
    tile.child("Image").alpha = order.hasEnded ? 0.5f : 1;
    tile.child("name").get<Text>().text = order.name;
    tile.child("bought").get<Text>().text = order.bought;
    tile.child("until").get<Text>().text = order.until;
  }
};
COMPONENT(OrderMyPanel)

}  // namespace app
