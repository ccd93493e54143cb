// Products, their orders, and the membership that they buy.
#include <algorithm>

#include "service/Call.h"
#include "service/orders.h"

namespace app::service {

const Value& goods(Call& call, const char* kind, const std::string& code) {
  const Value& found = call.content.table(kind)[code];
  if (!found) throw Refusal{ReplyCode::refused, "there is nothing of the code " + code};
  return found;
}

// Membership is what an order that went through has bought. Who sold it is not this machine's business: the host
// takes the payment, and the app reports it.
void addMembership(Call& call, const std::string& orderType, int days) {
  const Value last = call.store.row(
      "SELECT max(content ->> 'expires') AS time FROM orders WHERE user = ? AND status = 'member'", {call.user()});
  const int64_t start = std::max(call.now, last["time"].integer());  // a running membership is prolonged
  call.store.rows(
      "INSERT INTO orders (user, status, content) VALUES (?, 'member', ?)",
      {call.user(), map({{"orderType", orderType}, {"orderDate", call.time()}, {"expires", start + days * 86400}})});
}

static Value orderPaid(Call& call) {
  const std::string type = call.text("orderType", 50);
  call.store.rows(R"(UPDATE orders SET status = 'paid'
      WHERE id = (SELECT max(id) FROM orders WHERE user = ? AND status = 'new'))",
                  {call.user()});
  for (const auto& [part, days] : {std::pair{"month", 31}, {"quarter", 92}, {"year", 366}})
    if (contains(type, part)) {
      addMembership(call, type, days);
      break;
    }
  return ok();
}

static Value memberships(Call& call) {
  Value rows = Value::list();
  const Value all = call.store.rows(R"(SELECT id, content ->> 'orderType' AS type, content ->> 'orderDate' AS date,
      content ->> 'expires' AS expires FROM orders WHERE user = ? AND status = 'member' AND expires > ?)",
                                    {call.user(), call.now});
  for (const auto& [none, row] : all.members())
    rows.add(map({{"code", "qembo"},
                  {"orderId", std::to_string(row["id"].integer())},
                  {"orderType", row["type"]},
                  {"orderDate", row["date"]},
                  {"expiredDate", call.time("%F %T", row["expires"].integer() - call.now)}}));
  return map({{"code", ReplyCode::ok}, {"feepointList", rows}});
}

static Value placeOrder(Call& call) {
  const std::string sku = call.name("skuCode"), user = call.name("clientId");
  const int quantity = std::clamp(call.number("skuQuantity"), 1, 99);
  const Value& good = goods(call, "skus", sku);
  if (good["remainQuantity"].integer() < quantity) throw Refusal{ReplyCode::soldOut, "sold out"};
  const int price = int(good["realPrice"].integer()) * quantity;
  Value lines = Value::list();
  lines.add(map({{"skuCode", sku},
                 {"skuName", good["name"]},
                 {"skuDescription", good["description"]},
                 {"skuQuantity", quantity},
                 {"totalPrice", price}}));
  call.store.rows("INSERT INTO orders (user, status) VALUES (?, 'new')", {user});
  const std::string number = std::to_string(call.store.row("SELECT max(id) AS id FROM orders")["id"].integer());
  Value order =
      map({{"orderNo", number}, {"orderTime", call.time()}, {"itemQuantity", quantity}, {"totalPrice", price}});
  for (const char* key : {"appCode", "channelCode", "clientAddress", "clientId", "clientName", "clientPhone", "extra",
                          "groupName", "payChannelType"})
    order.add(key, call.text(key, 2000));
  order.add("orderLineList", lines);
  call.store.rows("UPDATE orders SET content = ? WHERE id = ?", {order, number});
  order.add("status", "new");
  return ok(map({{"order", order}, {"sdkParameter", map({{"orderId", number}, {"orderConfigId", sku}})}}));
}

static Value myOrders(Call& call) {
  const Page page = pageAsked(call);
  const Value all = call.store.rows(
      "SELECT status, content FROM orders WHERE user = ? AND status IN ('new', 'paid') ORDER BY id DESC",
      {call.user()});
  Value rows = Value::list();
  for (int i = page.first(); i < std::min(page.first() + page.size, int(all.size())); ++i) {
    Value order;
    if (!parseJson(all[size_t(i)]["content"].text(), order)) continue;
    order.add("status", all[size_t(i)]["status"]);
    rows.add(order);
  }
  return ok(pageOf(rows, page.number, page.size, int(all.size())));
}

static Value product(Call& call) {
  const std::string code = call.name("code");
  Value product = goods(call, "products", code), skus = Value::list();
  for (const auto& [none, sku] : call.content.table("skus").members())
    if (sku["product"].text() == code) skus.add(sku);
  product.add("skuList", skus);
  return ok(product);
}

// The page of the orders that a store of apps takes.
static Value orderPage(Call& call) {
  Value skus = Value::list(), products = Value::list();
  for (const auto& [code, sku] : call.content.table("skus").members())
    skus.add(map({{"code", code}, {"realPrice", sku["realPrice"]}, {"skuBoss", sku["skuBoss"][size_t(0)]}}));
  products.add(map({{"defaultImage", "{}"}, {"skuList", skus}}));
  return ok(map({{"productList", products}}));
}

static const Endpoints orders{
    {"qembo/page/mobile-order-page", orderPage},
    {"ssg/mall/product/get-product-by-code", product},
    {"ssg/mall/product/get-sku-by-code",
     [](Call& call) {
       const std::string codes = "," + call.name("code") + ",";
       Value rows = Value::list();
       for (const auto& [code, sku] : call.content.table("skus").members())
         if (contains(codes, "," + code + ",")) rows.add(sku);
       return ok(rows);
     }},
    {"ssg/mall/order/place-order", placeOrder},
    {"qembo/order/place-order", placeOrder},
    {"ssg/mall/order/list-my-order", myOrders},
    {"united/order/get",
     [](Call& call) {
       const Value order = call.store.row("SELECT status FROM orders WHERE id = ?", {call.name("orderId")});
       if (!order) throw Refusal{ReplyCode::refused, "there is no such order"};
       return map({{"code", ReplyCode::ok}, {"status", order["status"]}});
     }},
    {"isg/log/order", orderPaid},
    {"united/order/unexpired-feepoint-list", memberships},
    {"united/order/auth",
     [](Call& call) {
       if (!memberships(call)["feepointList"].size()) throw Refusal{ReplyCode::refused, "no membership"};
       return ok();
     }},
};

}  // namespace app::service
