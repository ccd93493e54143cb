// What is for sale. products.json describes it, and says by "rehearsal" that nobody sends it: then its order is only
// tried, and the points come back. skus.json says of each form of it what it costs and what it gives:
//
//   realPrice (fen), linePrice (the most points that may be spent on it), remainQuantity (stock before any sale)
//   a membership: productId, orderType, days, ds (its pay point)
//   a voucher: redeemTypeCode
#include "service/Money.h"
#include "service/orders.h"

namespace app::service {

const Value& goods(Call& call, const char* kind, const std::string& code) {
  const Value& found = call.content.table(kind)[code];
  if (!found) throw Refusal{ReplyCode::refused, "there is nothing of the code " + code};
  return found;
}

int inStock(Call& call, const std::string& skuCode) {
  return int(goods(call, "skus", skuCode)["remainQuantity"].integer() - call.keptOf(nobody, "sold", skuCode).integer());
}

static Value labelled(const std::string& label, const Value& value) {
  Value pair = Value::list();
  pair.add(label);
  pair.add(value);
  return pair;
}

std::string picturesOf(const Value& good) {
  constexpr int places = 5;  // each page of the app reads a place of its own
  if (!good["picture"]) return {};
  Value pictures = Value::list();
  for (int place = 0; place < places; ++place) pictures.add(labelled("img" + std::to_string(place), good["picture"]));
  return toJson(map({{"mobile", pictures}}));
}

static std::string detailsOf(const Value& good) {
  Value pictures = Value::list();
  for (const auto& [none, picture] : good["details"].members()) pictures.add(labelled("detail", picture));
  return toJson(map({{"mobile", pictures}}));
}

static std::string attributesOf(const Value& sku) {
  Value to = Value::map();
  for (const auto& [attribute, value] : {std::pair<std::string, Value>{"normalDsCode", sku["ds"]},
                                         {"userDs", sku["ds"]},
                                         {"qembo_OTT_VIP_pricePayed", Money::price(int(sku["realPrice"].integer()))},
                                         {"qembo_OTT_VIP_productId", sku["productId"]},
                                         {"qembo_OTT_VIP_orderType", sku["orderType"]},
                                         {"qembo_OTT_VIP_giftCode", sku["giftCode"]},
                                         {"redeemTypeCode", sku["redeemTypeCode"]}})
    if (value) to.add(attribute, labelled(attribute, value));
  return toJson(to);
}

static Value bossOf(const Value& sku) {
  return map({{"productId", sku["productId"]}, {"orderType", sku["orderType"]}});
}

template <class Fits> static Value skuRows(Call& call, Fits fits) {
  Value rows = Value::list();
  for (const auto& [code, sku] : call.content.table("skus").members()) {
    if (!fits(code, sku)) continue;
    Value boss = Value::list();
    if (sku["orderType"]) boss.add(bossOf(sku));
    rows.add(map({{"code", code},
                  {"name", sku["name"]},
                  {"description", sku["description"]},
                  {"realPrice", sku["realPrice"]},
                  {"linePrice", sku["linePrice"]},
                  {"remainQuantity", inStock(call, code)},
                  {"extra", attributesOf(sku)},
                  {"skuBoss", boss}}));
  }
  return rows;
}

static Value productAsked(Call& call) {
  const std::string code = call.name("code");
  const bool isGiftOnly = !call.content.table("products")[code];  // the shops open the same page for a gift
  const Value& product = goods(call, isGiftOnly ? "gifts" : "products", code);
  const Value skus = skuRows(call, [&](const std::string&, const Value& sku) { return sku["product"].text() == code; });
  return ok(map({{"code", code},
                 {"name", product["name"]},
                 {"description", product["description"]},
                 {"realPrice", skus[size_t(0)]["realPrice"]},
                 {"linePrice", skus[size_t(0)]["linePrice"]},
                 {"defaultImage", picturesOf(product)},
                 {"detailImage", detailsOf(product)},
                 {"rehearsal", product["rehearsal"].truth()},
                 {"skuList", skus}}));
}

static Value skusAsked(Call& call) {  // several codes, joined by ","
  const std::string codes = call.text("code", 5000);
  return ok(skuRows(call, [&](const std::string& code, const Value&) { return lists(codes, code); }));
}

// The memberships that a store of apps sells.
static Value orderPage(Call& call) {
  Value skus = Value::list();
  for (const auto& [code, sku] : call.content.table("skus").members())
    if (sku["orderType"]) skus.add(map({{"code", code}, {"realPrice", sku["realPrice"]}, {"skuBoss", bossOf(sku)}}));
  Value products = Value::list();
  products.add(map({{"defaultImage", "{}"}, {"skuList", skus}}));
  return ok(map({{"productList", products}}));
}

static const Endpoints products{
    {"qembo/page/mobile-order-page", orderPage},
    {"ssg/mall/product/get-product-by-code", productAsked},
    {"ssg/mall/product/get-sku-by-code", skusAsked},
};

}  // namespace app::service
