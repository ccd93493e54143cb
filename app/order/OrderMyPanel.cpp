// The memberships and packs of lessons that run.
#include <algorithm>

#include "app/account/OrderDataMgr.h"
#include "app/core/SoundMgr.h"
#include "app/net/WebMgr.h"
#include "app/net/records/Orders.h"
#include "app/order/ClosablePanel.h"
#include "app/ui/ForParents.h"
#include "app/ui/ScrollList.h"

namespace app {

// Entering the page asks for the running orders, and the reply goes to Show, which sets the count
// and the notice and hands the list to the tiles. Each tile then gets its picture and name from
// KindOf.
class OrderMyPanel : public ClosablePanel {
 public:
  Ref<Text> num, noticeText;
  Ref<Node> orderNoTxt;
  Ref<ScrollList> tiles;
  // Indexed by Kind::picture, so it needs ten entries, 0 to 9; with fewer, at() throws when such a
  // card is shown.
  std::vector<std::string> imgs;
  FIELDS(ClosablePanel, num, noticeText, orderNoTxt, tiles, imgs)

  void OnEnter(const Args& args) override {
    ClosablePanel::OnEnter(args);
    SoundMgr::Instance()->StopAllClip();
    AuthenListRequest request;
    request.productCode = OrderDataMgr::PRODUCT;
    WebMgr::AuthenList(request, {this, &OrderMyPanel::Show});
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
    // The first match wins. Lesson packs match on the code alone, whereas PRODUCT also needs its
    // order type: "quarter@1" gives picture 6, but a type not listed here, such as "3year", ends
    // as the plain card.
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

  void Show(const AuthenListResponse& reply) {
    // A code other than 0 means the request failed, and its list is ignored. The notice then shows
    // as it does for an empty list, but with different words.
    const std::vector<FeepointList> orders = reply.code ? std::vector<FeepointList>() : reply.feepointList;
    num->text = reply.code ? "" : std::to_string(orders.size());  // nobody knows
    orderNoTxt->setActive(orders.empty());
    noticeText->text = reply.code ? reply.outcome().Words("订单没有加载出来，请稍后再看") : "还没有生效中的订单";
    tiles->node().setActive(true);
    // The closure keeps its own copy of the orders, since the local list ends with this method.
    tiles->bind = [orders, this](Ref<Node> tile, int index) { ShowTile(*tile, orders.at(size_t(index))); };
    tiles->Show(int(orders.size()));
  }
  void ShowTile(Node& tile, const FeepointList& order) {
    // "2030-05-01 10:00:00" becomes "2030-05-01"; a time without a space is kept whole, because
    // find then gives npos.
    const auto dayOf = [](const std::string& time) { return time.substr(0, time.find(' ')); };
    const Kind kind = KindOf(order);
    imageOf(tile.child("Image")) = imgs.at(kind.picture);
    setText(tile.child("name"), kind.name);
    setText(tile.child("bought"), dayOf(order.orderDate) + " 开通");
    setText(tile.child("until"), dayOf(order.expiredDate) + " 到期");
  }
};
FOR_PARENTS(OrderMyPanel)

}  // namespace app
