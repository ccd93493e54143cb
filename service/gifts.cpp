// The points shop and its gifts.
#include "service/Call.h"
#include "service/orders.h"

namespace app::service {

// The page of the points shop.
static Value freePage(Call& call) {
  // The column is chosen by the caller's pageCode, while both balances are read afresh for each
  // reply.
  const Value& page = call.content.column(call.name("pageCode"));
  if (!page) throw Refusal{ReplyCode::refused, "there is no such page"};
  return ok(map({{"goldCoinCount", balance(call, "gold_coin")},
                 {"voucherCount", balance(call, "voucher")},
                 {"qemboUserShareHelpList", Value::list()},
                 {"page", page}}));
}

// Trades points for days of membership. The checks come before the first change, so a gift refused
// for its kind or stock costs nothing.
static Value useGift(Call& call) {
  const std::string code = call.name("giftCode");
  const Value& gift = goods(call, "gifts", code);
  if (gift["effectiveDays"].integer() < 1) throw Refusal{ReplyCode::refused, "this gift is ordered, with an address"};
  // The count is kept under nobody, not the child, so all users draw on one stock. With a
  // giftAmount of 3, counts 0 to 2 pass and 3 is refused.
  const int exchanged = int(call.keptOf(nobody, "exchanged", code).integer());
  if (exchanged >= gift["giftAmount"].integer()) throw Refusal{ReplyCode::giftOutOfStock, "out of stock"};
  // The price is passed as a negative change: an integral of 200 becomes -200.
  change(call, "gold_coin", -int(gift["integral"].integer()), code, "积分购买" + gift["name"].text());
  call.keepOf(nobody, "exchanged", code, exchanged + 1);
  addMembership(call, "gift", int(gift["effectiveDays"].integer()));
  return ok("");
}

static const Endpoints gifts{
    {"ssg/gift/details", [](Call& call) { return ok(goods(call, "gifts", call.name("giftCode"))); }},
    {"qembo/gift/exchange-and-increase-ordering-time", useGift},
    {"qembo/page/mobile-free-page", freePage},
};

}  // namespace app::service
