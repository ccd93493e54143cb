// An order is placed ("new"), and then either "paid" or "closed", once. Its price is that of its SKU, whatever the
// request says. Points, stock and what was bought change hands at the moment of payment, so an order that is never
// paid costs nothing. Who takes the money is the host's business; it tells the end here.
#include "service/orders.h"

#include <openssl/evp.h>

#include <algorithm>

#include "service/Money.h"

namespace app::service {

constexpr int mostAtOnce = 99;
constexpr const char* pointsType = "gold_coin";

// Orders name their buyer in a field of their own, or not at all.
template <class Deed> static auto asUser(const Call& call, const std::string& user, Deed deed) {
  const Value body = map({{"userId", user}});
  Call own = call.with(body);
  return deed(own);
}

struct Order {
  int64_t id;
  std::string user, status;
  Value content;

  const Value& line() const { return content["orderLineList"][size_t(0)]; }
  Value asSent() const {
    Value to = content;
    to.add("status", status);
    return to;
  }
};

static Order orderOf(const Value& row) {
  return {row["id"].integer(), row["user"].text(), row["status"].text(), jsonOf(row["content"].text())};
}
static Order orderAsked(Call& call) {
  const Value row = call.store.row("SELECT * FROM orders WHERE content ->> 'orderNo' = ?", {call.name("orderId")});
  if (!row) throw Refusal{ReplyCode::refused, "there is no such order"};
  return orderOf(row);
}
static void save(Call& call, const Order& order) {
  call.store.rows("UPDATE orders SET status = ?, content = ? WHERE id = ?", {order.status, order.content, order.id});
}

// ---- paying ----

static void checkOffered(Call& buyer, const std::string& skuCode, int quantity) {
  if (inStock(buyer, skuCode) < quantity) throw Refusal{ReplyCode::soldOut, "sold out"};
  if (goods(buyer, "skus", skuCode)["orderType"].text() == "month_auto" && holds(buyer, "month_auto"))
    throw Refusal{ReplyCode::refused, "the membership renews itself already"};
}

static bool isRehearsed(Call& buyer, const Value& line) {
  return buyer.content.table("products")[line["productCode"].text()]["rehearsal"].truth();
}

static void spendPoints(Call& buyer, const Order& order) {
  const int points = int(order.content["points"].integer());
  if (!points) return;
  change(buyer, pointsType, -points, "order", order.line()["skuName"].text());
  if (isRehearsed(buyer, order.line())) change(buyer, pointsType, points, "rehearsal", "只是试一试，积分还给你");
}

static void deliver(Call& buyer, Order& order, const Value& sku, int quantity) {
  Value extra = jsonOf(order.content["extra"].text());
  if (sku["days"])
    addMembership(buyer, sku["orderType"].text(), int(sku["days"].integer()) * quantity, sku["productId"].text());
  if (sku["product"].text() == "extraContent" && !extra["rightCode"].text().empty())
    buyer.keep("right", extra["rightCode"].text(), extra);
  if (sku["redeemTypeCode"]) {
    const std::string key = std::to_string(chance(10000000, 99999999));
    extra.set("redeem_key", key);
    order.content.set("extra", toJson(extra));
  }
}

static void settle(Call& buyer, Order& order) {
  const std::string skuCode = order.line()["skuCode"].text();
  const int quantity = int(order.line()["skuQuantity"].integer());
  checkOffered(buyer, skuCode, quantity);
  buyer.keepOf(nobody, "sold", skuCode, buyer.keptOf(nobody, "sold", skuCode).integer() + quantity);
  spendPoints(buyer, order);
  deliver(buyer, order, goods(buyer, "skus", skuCode), quantity);
  order.status = "paid";
  order.content.add("payTime", buyer.time());
  save(buyer, order);
}

static Value stateOf(const Order& order) {
  return map({{"code", ReplyCode::ok},
              {"status", order.status},
              {"name", order.line()["skuName"]},
              {"productCode", order.line()["productCode"]},
              {"totalPrice", order.content["totalPrice"]}});
}

static Value pay(Call& call) {
  Order order = orderAsked(call);
  if (order.status == "closed") throw Refusal{ReplyCode::refused, "the order was closed"};
  if (order.status == "new") asUser(call, order.user, [&](Call& buyer) { settle(buyer, order); });
  return stateOf(order);
}

static Value closeOrder(Call& call) {
  Order order = orderAsked(call);
  if (order.status == "new") {
    order.status = "closed";
    save(call, order);
  }
  return stateOf(order);
}

// ---- placing ----

// Who has fewer points than the goods allow spends whole hundreds. They count in whole yuan, and no more of them are
// taken than the price needs.
static int pointsToSpend(Call& buyer, const Value& sku, int price) {
  constexpr int step = 100;
  const int allowed = int(sku["linePrice"].integer());
  const int owned = balance(buyer, pointsType);
  const int usable = owned >= allowed ? allowed : owned / step * step;
  const int needed = (price + Money::fenPerPoint - 1) / Money::fenPerPoint;
  return std::min(usable / Money::pointsPerYuan * Money::pointsPerYuan, needed);
}

static Value describe(const Call& request, Call& buyer, const std::string& skuCode) {
  const Value& sku = goods(buyer, "skus", skuCode);
  const int quantity = std::clamp(request.number("skuQuantity"), 1, mostAtOnce);
  checkOffered(buyer, skuCode, quantity);
  const int price = int(sku["realPrice"].integer()) * quantity;
  const int points = request.text("deductionType") == pointsType ? pointsToSpend(buyer, sku, price) : 0;
  const int toPay = std::max(0, price - points * Money::fenPerPoint);

  Value lines = Value::list();
  lines.add(map({{"productCode", sku["product"]},
                 {"skuCode", skuCode},
                 {"skuName", sku["name"]},
                 {"skuDescription", sku["description"]},
                 {"skuImage", picturesOf(buyer.content.table("products")[sku["product"].text()])},
                 {"skuQuantity", quantity},
                 {"totalPrice", toPay}}));
  const Value asked = jsonOf(request.text("extra", 2000));
  Value extra = map({{"price", Money::price(price)},
                     {"rightCode", asked["rightCode"]},
                     {"rightType", asked["rightType"]},
                     {"rightSubtype", asked["rightSubtype"]}});
  if (isRehearsed(buyer, lines[size_t(0)])) extra.add("rehearsal", true);
  Value order = map({{"clientId", buyer.user()},
                     {"orderTime", buyer.time()},
                     {"itemQuantity", quantity},
                     {"totalPrice", toPay},
                     {"points", points},
                     {"extra", toJson(extra)},
                     {"orderLineList", lines}});
  for (const char* key :
       {"appCode", "channelCode", "clientAddress", "clientName", "clientPhone", "groupName", "payChannelType"})
    order.add(key, request.text(key, 2000));
  return order;
}

static Value place(const Call& request, Call& buyer, const std::string& skuCode) {
  Order order{0, buyer.user(), "new", describe(request, buyer, skuCode)};
  order.id =
      buyer.store.row("INSERT INTO orders (user, status) VALUES (?, 'new') RETURNING id", {order.user})["id"].integer();
  const std::string number = buyer.time("%Y%m%d%H%M%S") + std::to_string(order.id);
  order.content.add("orderNo", number);
  if (order.content["totalPrice"].integer() == 0) settle(buyer, order);
  else save(buyer, order);

  Value forHost = map({{"orderId", number}, {"orderConfigId", skuCode}});
  if (request.text("payChannelType") == "weixin") forHost.add("qrCode", "qembo://pay?order=" + number);
  return ok(map({{"order", order.asSent()}, {"sdkParameter", forHost}}));
}

static Value placeBySku(Call& call) {
  return asUser(call, call.name("clientId"), [&](Call& buyer) { return place(call, buyer, call.name("skuCode")); });
}

static std::string md5(const std::string& text) {
  unsigned char digest[EVP_MAX_MD_SIZE];
  unsigned size = 0;
  EVP_Digest(text.data(), text.size(), digest, &size, EVP_md5(), nullptr);
  std::string digits;
  for (unsigned i = 0; i < size; ++i) {
    digits += "0123456789abcdef"[digest[i] / 16];
    digits += "0123456789abcdef"[digest[i] % 16];
  }
  return digits;
}

// A pay channel names a membership by its product and type, and proves by a sign that the app has sent it.
static Value placeSigned(Call& call) {
  const std::string& salt = call.content.paySalt;
  const std::string ds = call.body["ds"] ? std::to_string(call.number("ds")) : "";
  if (salt.empty() || call.name("sign") != md5(call.user() + salt + ds + salt))
    throw Refusal{ReplyCode::refused, "the sign is wrong"};
  for (const auto& [code, sku] : call.content.table("skus").members())
    if (sku["productId"].text() == call.name("productId") && sku["orderType"].text() == call.name("orderType"))
      return place(call, call, code);
  throw Refusal{ReplyCode::refused, "there is no such membership"};
}

// ---- what was bought ----

static Value myOrders(Call& call) {
  const Page page = pageAsked(call);
  const Value all = call.store.rows(R"(SELECT * FROM orders
      WHERE user = ?1 AND status = 'paid' AND (?2 = '' OR content ->> 'groupName' = ?2) ORDER BY id DESC)",
                                    {call.user(), call.text("groupName")});
  Value rows = Value::list();
  for (int i = page.first(); i < std::min(page.first() + page.size, int(all.size())); ++i)
    rows.add(orderOf(all[size_t(i)]).asSent());
  return ok(pageOf(rows, page.number, page.size, int(all.size())));
}

static const Endpoints orders{
    {"ssg/mall/order/place-order", placeBySku},
    {"qembo/order/place-order", placeBySku},
    {"united/order/place", placeSigned},
    {"united/order/get", [](Call& call) { return stateOf(orderAsked(call)); }},
    {"united/order/pay", pay},
    {"united/order/close", closeOrder},
    {"ssg/mall/order/list-my-order", myOrders},
};

}  // namespace app::service
