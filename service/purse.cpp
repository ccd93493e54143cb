// Coins and points, props, gifts and orders.
#include <algorithm>
#include <cstdlib>

#include "service/Call.h"

namespace app::service {

// ---- coins and points ----

int balance(Call& call, const std::string& type) {
  // The purse is a ledger: no total is stored, a balance is the sum of the user's signed rows of
  // one type. Rows of +50 and -20 give 30.
  return int(
      call.store.row("SELECT sum(count) AS count FROM purse WHERE user = ? AND type = ?", {call.user(), type})["count"]
          .integer());
}

// Earns with a positive count and spends with a negative one, and returns what is left. The test
// comes before the insert, so a refused change leaves no row: with 30 in the purse, a count of -50
// would leave -20 and ends in 21502.
int change(Call& call, const std::string& type, int count, const std::string& source, const std::string& description) {
  const int left = balance(call, type) + count;
  if (left < 0) throw Refusal{21502, "there is not enough of " + type};
  // The extra text is taken from the request itself, so it lands in the row whichever endpoint
  // caused the change.
  call.store.rows(
      "INSERT INTO purse (user, type, count, source, description, extra, addTime) VALUES (?, ?, ?, ?, ?, ?, ?)",
      {call.user(), type, count, source, description, call.text("extra", 5000), call.time()});
  return left;
}

// A rule is listed, or names its coins at its end, as in "coins_50".
int reward(Call& call, const std::string& strategy, const std::string& description) {
  const Value& rule = call.content.table("strategies")[strategy];
  // rfind gives npos when there is no underscore, and npos + 1 wraps round to 0. In "coins_50" the
  // underscore is at 5, digits is 6 and atoi reads 50.
  const size_t digits = strategy.rfind('_') + 1;  // 0: there is none
  const int count = rule ? int(rule["integral"].integer()) : digits ? std::atoi(strategy.c_str() + digits) : 0;
  // Holds for listed rules and for names alike. Unlisted, "coins_" and a name without an
  // underscore both come to 0 and are refused here, "coins_1001" because it is above the limit.
  if (count < 1 || count > 1000) throw Refusal{1, "there is no reward " + strategy};
  // An unlisted reward goes to integral. What is returned is the size of the reward, not the new
  // balance.
  change(call, rule ? rule["type"].text() : "integral", count, strategy, description);
  return count;
}

static std::string typeAsked(Call& call) {
  const std::string type = call.text("type", 30);
  return type.empty() ? "integral" : type;
}

static Value consume(Call& call) {
  const int count = call.number("count");
  return ok(change(call, typeAsked(call), -count, call.text("source"), call.text("description")));
}

static Value logOf(Call& call, int first, int size) {
  // ORDER BY names purse.id in full because plain id would mean the text made by the CAST, and as
  // text 9 sorts above 10. Counts go out without their sign, which operation tells instead.
  Value rows = call.store.rows(R"(
      SELECT CAST(id AS TEXT) AS id, addTime, CAST(abs(count) AS TEXT) AS count, description, extra,
        CASE WHEN count < 0 THEN 'consume' ELSE 'add' END AS operation, source, type, user AS userId
      FROM purse WHERE user = ? AND type = ? ORDER BY purse.id DESC LIMIT ? OFFSET ?)",
                               {call.user(), call.name("integralType"), size, first});
  return rows;
}

Value pageOf(Value rows, int page, int size, int all) {
  // Rounds up, and an empty list still has one page: 41 rows at 20 a page give 60 / 20 = 3, no
  // rows give 19 / 20 = 0 and so 1. Without the max, next would be 0 there.
  const int last = std::max(1, (all + size - 1) / size);
  return map({{"current", page},
              {"first", 1},
              {"last", last},
              {"next", std::min(page + 1, last)},
              {"pageCount", last},
              {"pageSize", size},
              {"prev", std::max(page - 1, 1)},
              {"rowCount", all},
              {"start", (page - 1) * size},
              {"dataList", std::move(rows)}});
}
// Pages count from 1 and rows from 0: page 3 of size 20 starts at row 40.
struct Page {
  int number, size;
  int first() const { return (number - 1) * size; }
};
static Page pageAsked(Call& call) {
  // The lower bounds keep the offset from going negative and pageOf from dividing by 0; with the
  // upper ones the largest offset, 9999 * 20000 = 199,980,000, still fits an int.
  return {std::clamp(call.number("pageNumber"), 1, 10000), std::clamp(call.number("pageSize"), 1, 20000)};
}

static Value logPage(Call& call) {
  const Page page = pageAsked(call);
  const Value all = call.store.row("SELECT count(*) AS count FROM purse WHERE user = ? AND type = ?",
                                   {call.user(), call.name("integralType")});
  return ok(pageOf(logOf(call, page.first(), page.size), page.number, page.size, int(all["count"].integer())));
}

static Value pointsForVouchers(Call& call) {
  const int vouchers = call.number("pointCount");
  if (!vouchers) throw Refusal{20805, "no vouchers were named"};
  // change would refuse this too, but with 21502; the test here gives the exchange a code of its
  // own.
  if (vouchers > balance(call, "voucher")) throw Refusal{20806, "there are not as many vouchers"};
  change(call, "voucher", -vouchers, "exchange", "");
  // One voucher makes one gold_coin. With 30 vouchers given and 10 gold_coin there before, current
  // is 40 and increment 30.
  return ok(map({{"current", change(call, "gold_coin", vouchers, "exchange", "")}, {"increment", vouchers}}));
}

static const Endpoints coins{
    {"ssg/integral/get-integral",
     [](Call& call) {
       return ok(map({{"count", balance(call, typeAsked(call))}}));
     }},
    {"ssg/integral/add-user-integral",
     [](Call& call) { return ok(reward(call, call.name("strategyCode"), call.text("description"))); }},
    {"ssg/integral/consume-user-integral", consume},
    {"ssg/integral/get-integral-log", [](Call& call) { return ok(logOf(call, 0, 20000)); }},
    {"ssg/integral/get-integral-log-by-page", logPage},
    {"ssg/integral/get-integral-strategy-info",
     [](Call& call) {
       const std::string code = call.name("code");
       Value rules = Value::list();
       if (const Value& rule = call.content.table("strategies")[code])
         rules.add(map({{"code", code}, {"name", rule["name"]}, {"integral", rule["integral"]}}));
       return ok(rules);
     }},
    {"qembo/user/exchange-integral-with-point", pointsForVouchers},
};

// ---- props: heads, skins, frames and tools ----

static const Value* propOf(Call& call, const std::string& code) {
  // The rows are searched by their code column. The pointer leads into the content table and is
  // null for an unknown code, so each caller tests it.
  for (const auto& prop : call.content.table("props").members())
    if (prop.value["code"].text() == code) return &prop.value;
  return nullptr;
}
static bool contains(const std::string& text, const std::string& part) { return text.find(part) != std::string::npos; }
static bool isType(const std::string& types, const Value& prop) {  // "store,storev2" asks for both
  // The commas on both sides allow whole names only: ",storev2," does not contain ",store,", while
  // ",store,storev2," does.
  return types.empty() || contains("," + types + ",", "," + prop["type"].text() + ",");
}

static Value propRow(const Value& prop, int count) {
  return map({{"id", prop["code"]},
              {"propCode", prop["code"]},
              {"propName", prop["name"]},
              {"propPrice", std::to_string(prop["price"].integer())},
              {"imageUrl", toJson(prop["images"])},
              {"description", prop["once"].truth() ? "1" : ""},
              {"isHad", count > 0 ? "true" : "false"},
              {"propCount", count}});
}

template <class Fits> static Value propRows(Call& call, Fits fits) {
  const Value owned = call.allKept("prop");
  Value rows = Value::list();
  for (const auto& prop : call.content.table("props").members()) {
    const int count = int(owned[prop.value["code"].text()].integer());
    if (fits(prop.value, count)) rows.add(propRow(prop.value, count));
  }
  return ok(rows);
}

static Value ownedProps(Call& call) {
  const Value owned = call.allKept("prop");
  Value rows = Value::list();
  for (const auto& [code, count] : owned.members()) {
    const Value* prop = propOf(call, code);
    // The null test has to come first, as prop is dereferenced in what follows; a count of 0, left
    // by useProp, hides the prop.
    if (!prop || count.integer() < 1) continue;
    const Value details = map({{"code", code},
                               {"name", (*prop)["name"]},
                               {"type", (*prop)["type"]},
                               {"imageUrl", toJson((*prop)["images"])},
                               {"propPrice", (*prop)["price"]}});
    rows.add(map({{"id", code},
                  {"propCode", code},
                  {"propCount", count},
                  {"propType", (*prop)["type"]},
                  {"userId", call.user()},
                  {"prop", details}}));
  }
  return ok(rows);
}

static Value addProp(Call& call) {
  const std::string code = call.name("propCode");
  // Without this test a count could be kept for a code that the lists, which go by the props
  // table, do not show.
  if (!propOf(call, code)) throw Refusal{1, "there is no prop " + code};
  call.count("prop", code, std::max(1, call.number("propNumber")));
  return ok();
}

static Value addPropsOfType(Call& call) {
  const std::string type = call.name("propType");
  for (const auto& prop : call.content.table("props").members())
    if (prop.value["type"].text() == type && !call.kept("prop", prop.value["code"].text()))
      call.keep("prop", prop.value["code"].text(), std::max(1, call.number("propNumber")));
  return ok();
}

static Value useProp(Call& call) {
  const std::string code = call.name("propCode");
  if (call.kept("prop", code).integer() < 1) throw Refusal{1, "none of these is left"};
  call.count("prop", code, -1);
  return ok();
}

static Value imagesOf(Call& call) {
  const std::string part = call.name("code"), key = call.text("imageUrlKey");
  Value images = Value::map();
  for (const auto& prop : call.content.table("props").members())
    if (const Value& image = prop.value["images"][key == "img1" ? 1 : 0];
        image && contains(prop.value["code"].text(), part))
      images.add(prop.value["code"].text(), image);
  return ok(images);
}

static const Endpoints props{
    {"ssg/prop/list-prop", ownedProps},
    {"ssg/prop/list-prop-user",
     [](Call& call) {
       return propRows(call, [types = call.text("propType")](const Value& prop, int) { return isType(types, prop); });
     }},
    {"ssg/prop/list-owned-with-code",
     [](Call& call) {
       return propRows(call, [part = call.text("code")](const Value& prop, int count) {
         return count > 0 && contains(prop["code"].text(), part);
       });
     }},
    {"ssg/prop/provide-prop", addProp},
    {"ssg/prop/provide-prop-by-type", addPropsOfType},
    {"ssg/prop/consume-prop", useProp},
    {"ssg/prop/list-image-url-with-contain-code", imagesOf},
    {"ssg/prop/details",
     [](Call& call) {
       const Value* prop = propOf(call, call.name("propCode"));
       if (!prop) throw Refusal{1, "there is no such prop"};
       return ok(map({{"code", (*prop)["code"]}, {"name", (*prop)["name"]}, {"imageUrl", toJson((*prop)["images"])}}));
     }},
    {"qembo/user/list-all-photo-frame-mark-had",
     [](Call& call) {
       Value rows = Value::list();
       for (const auto& [none, prop] : call.content.table("props").members()) {
         const std::string code = prop["code"].text();
         if (!contains(code, "photoframe")) continue;
         const Value images = map({{"img0", prop["images"][0]}, {"img1", prop["images"][1]}});
         rows.add(map({{"propCode", code},
                       {"propName", prop["name"]},
                       {"imageUrl", toJson(images)},
                       {"had", call.kept("prop", code).integer() > 0}}));
       }
       return ok(rows);
     }},
};

// ---- gifts, products, orders ----

static const Value& goods(Call& call, const char* kind, const std::string& code) {
  // Here the code is the key of the table, where propOf searches a column. A missing entry is
  // refused, so callers use the row untested.
  const Value& found = call.content.table(kind)[code];
  if (!found) throw Refusal{1, "there is nothing of the code " + code};
  return found;
}

// Membership is what an order that went through has bought. Who sold it is not this machine's business: the host
// takes the payment, and the app reports it.
static void addMembership(Call& call, const std::string& orderType, int days) {
  // Memberships live in the orders table as rows of status 'member', one for each grant; the
  // latest expiry among them counts.
  const Value last = call.store.row(
      "SELECT max(content ->> 'expires') AS time FROM orders WHERE user = ? AND status = 'member'", {call.user()});
  const int64_t start = std::max(call.now, last["time"].integer());  // a running membership is prolonged
  // Days are added in seconds, 86400 to the day. With 10 days still running, 31 more make an
  // expiry 41 days from now; after an expired membership they count from now.
  call.store.rows(
      "INSERT INTO orders (user, status, content) VALUES (?, 'member', ?)",
      {call.user(), map({{"orderType", orderType}, {"orderDate", call.time()}, {"expires", start + days * 86400}})});
}

static Value orderPaid(Call& call) {
  const std::string type = call.text("orderType", 50);
  // Marks the user's newest order that is still new. If there is none, max gives NULL and no row
  // matches.
  call.store.rows(R"(UPDATE orders SET status = 'paid'
      WHERE id = (SELECT max(id) FROM orders WHERE user = ? AND status = 'new'))",
                  {call.user()});
  // The first part found in the type decides and ends the loop; a type with none of them brings no
  // membership. The first pair is spelled out so that the element type can be deduced for the
  // braced ones after it.
  for (const auto& [part, days] : {std::pair{"month", 31}, {"quarter", 92}, {"year", 366}})
    if (contains(type, part)) {
      addMembership(call, type, days);
      break;
    }
  return ok();
}

static Value memberships(Call& call) {
  Value rows = Value::list();
  // ->> gives a JSON number as an SQL integer, so expires is compared with now as a number.
  const Value all = call.store.rows(R"(SELECT id, content ->> 'orderType' AS type, content ->> 'orderDate' AS date,
      content ->> 'expires' AS expires FROM orders WHERE user = ? AND status = 'member' AND expires > ?)",
                                    {call.user(), call.now});
  for (const auto& [none, row] : all.members())
    rows.add(map({{"code", "qembo"},
                  {"orderId", std::to_string(row["id"].integer())},
                  {"orderType", row["type"]},
                  {"orderDate", row["date"]},
                  {"expiredDate", call.time("%F %T", row["expires"].integer() - call.now)}}));
  // Built without ok, with feepointList next to the code; united/order/auth reads the list from
  // this same value.
  return map({{"code", 0}, {"feepointList", rows}});
}

static Value placeOrder(Call& call) {
  const std::string sku = call.name("skuCode"), user = call.name("clientId");
  // A quantity of 0 or less is taken as 1 and 250 is cut to 99, so the price below is multiplied
  // by at least 1.
  const int quantity = std::clamp(call.number("skuQuantity"), 1, 99);
  const Value& good = goods(call, "skus", sku);
  if (good["remainQuantity"].integer() < quantity) throw Refusal{10303, "sold out"};
  const int price = int(good["realPrice"].integer()) * quantity;
  Value lines = Value::list();
  lines.add(map({{"skuCode", sku},
                 {"skuName", good["name"]},
                 {"skuDescription", good["description"]},
                 {"skuQuantity", quantity},
                 {"totalPrice", price}}));
  // The order number is the row's id, so the row goes in first without content and gets it below,
  // once the number is known. No other insert into orders may come between this line and the
  // max(id) that follows.
  call.store.rows("INSERT INTO orders (user, status) VALUES (?, 'new')", {user});
  const std::string number = std::to_string(call.store.row("SELECT max(id) AS id FROM orders")["id"].integer());
  Value order =
      map({{"orderNo", number}, {"orderTime", call.time()}, {"itemQuantity", quantity}, {"totalPrice", price}});
  for (const char* key : {"appCode", "channelCode", "clientAddress", "clientId", "clientName", "clientPhone", "extra",
                          "groupName", "payChannelType"})
    order.add(key, call.text(key, 2000));
  order.add("orderLineList", lines);
  // Stored before status is added: the status lives in its column, which orderPaid changes alone,
  // and a copy in the content would stay at new. myOrders adds it from the column.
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
  // Cuts the page out of the full list, whose size pageOf needs anyway. A page past the end is
  // empty: with 5 orders, page 2 of size 20 starts at 20 and the loop does not run.
  for (int i = page.first(); i < std::min(page.first() + page.size, int(all.size())); ++i) {
    Value order;
    // An order whose content can't be read is left out of the list but still counted in rowCount.
    if (!parseJson(all[size_t(i)]["content"].text(), order)) continue;
    order.add("status", all[size_t(i)]["status"]);
    rows.add(order);
  }
  return ok(pageOf(rows, page.number, page.size, int(all.size())));
}

static Value product(Call& call) {
  const std::string code = call.name("code");
  // Taken by value because skuList is added to it below; the row from goods is const and belongs
  // to the content.
  Value product = goods(call, "products", code), skus = Value::list();
  for (const auto& [none, sku] : call.content.table("skus").members())
    if (sku["product"].text() == code) skus.add(sku);
  product.add("skuList", skus);
  return ok(product);
}

// The pages of the points shop and of the orders that a store of apps takes.
static Value freePage(Call& call) {
  const Value& page = call.content.column(call.name("pageCode"));
  if (!page) throw Refusal{1, "there is no such page"};
  return ok(map({{"goldCoinCount", balance(call, "gold_coin")},
                 {"voucherCount", balance(call, "voucher")},
                 {"qemboUserShareHelpList", Value::list()},
                 {"page", page}}));
}

static Value orderPage(Call& call) {
  Value skus = Value::list(), products = Value::list();
  // The skus all go under a single product, whichever product they name, and of skuBoss only the
  // first entry is sent.
  for (const auto& [code, sku] : call.content.table("skus").members())
    skus.add(map({{"code", code}, {"realPrice", sku["realPrice"]}, {"skuBoss", sku["skuBoss"][size_t(0)]}}));
  products.add(map({{"defaultImage", "{}"}, {"skuList", skus}}));
  return ok(map({{"productList", products}}));
}

static Value useGift(Call& call) {
  const std::string code = call.name("giftCode");
  const Value& gift = goods(call, "gifts", code);
  if (gift["giftAmount"].integer() < 1) throw Refusal{21503, "out of stock"};
  // Paid first: change throws when there is too little gold_coin, so addMembership is reached only
  // after the price is taken.
  change(call, "gold_coin", -int(gift["integral"].integer()), code, gift["name"].text());
  addMembership(call, "gift", int(gift["effectiveDays"].integer()));
  return ok("");
}

static Value contact(Call& call) {  // a new one, or the one of that id
  const int64_t asked = call.body["userContactId"].integer();
  Value all = call.allKept("contact");
  // An id of 0 asks for a new address, numbered one above the count: with 2 kept it gets "3". This
  // stays unique as long as no contact is removed.
  const std::string id = std::to_string(asked ? asked : int64_t(all.size()) + 1);
  if (asked && !all[id]) throw Refusal{1, "there is no such address"};
  Value to = map({{"id", id}, {"userId", call.user()}});
  // The whole address is written anew, so a change must send each field and not just the one that
  // differs.
  for (const char* key : {"appCode", "area", "city", "phone", "province", "realName", "address"})
    to.add(key, call.text(key));
  call.keep("contact", id, to);
  return ok("");
}

static const Endpoints shop{
    {"ssg/gift/details", [](Call& call) { return ok(goods(call, "gifts", call.name("giftCode"))); }},
    {"qembo/gift/exchange-and-increase-ordering-time", useGift},
    {"qembo/page/mobile-free-page", freePage},
    {"qembo/page/mobile-order-page", orderPage},
    {"ssg/mall/product/get-product-by-code", product},
    {"ssg/mall/product/get-sku-by-code",
     [](Call& call) {
       // Wrapped in commas so that whole codes match: in ",a10,b2," the code a1 is not found.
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
       if (!order) throw Refusal{1, "there is no such order"};
       return map({{"code", 0}, {"status", order["status"]}});
     }},
    {"isg/log/order", orderPaid},
    {"united/order/unexpired-feepoint-list", memberships},
    {"united/order/auth",
     [](Call& call) {
       if (!memberships(call)["feepointList"].size()) throw Refusal{1, "no membership"};
       return ok();
     }},
    {"gsg/user/add-contact-info", contact},
    {"gsg/user/update-contact-info", contact},
    {"gsg/user/get-contact-info-list",
     [](Call& call) {
       Value rows = Value::list();
       const Value all = call.allKept("contact");
       // Each address is read back from its JSON text, which has the id in it; one that does not
       // parse is passed over.
       for (const auto& [id, text] : all.members())
         if (Value one; parseJson(text.text(), one)) rows.add(one);
       return ok(rows);
     }},
};

}  // namespace app::service
