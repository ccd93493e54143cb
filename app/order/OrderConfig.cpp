/*
 * Translates what operators and the mall supply into the products and buttons of an order page.
 * Column materials give a product its look, its tag and a SKU code; the mall's SKUs give it
 * prices, pay codes and order type. The two halves are parsed separately, and TakeTerms joins them
 * once the SKU code has been matched. Texts that name a tag, a button or an order type are turned
 * into enum values here as well.
 */
#include "app/order/OrderConfig.h"

#include <algorithm>

#include "app/account/AuthManager.h"
#include "app/account/OrderDataMgr.h"
#include "app/data/Numbers.h"
#include "app/net/PathUtility.h"
#include "service/Money.h"

namespace app {

// The value whose text stands at its place in the list; the first value, which has no text, when none does.
template <class Enum> static Enum byText(std::initializer_list<const char*> texts, const std::string& text) {
  // The list must follow the order of the enum, whose value 0 means no match: "BigGiftVip" stands
  // at index 2 and becomes 3, Tag::BigGiftVip. Only an exact match counts.
  const auto found = std::ranges::find(texts, text);
  return found == texts.end() ? Enum() : Enum(found - texts.begin() + 1);
}

QEMBOProductConfig::Tag TryParseProductTag(const std::string& text) {
  return byText<QEMBOProductConfig::Tag>(
      {"XiaoMiVip", "XiaoMiBg", "BigGiftVip", "BigGiftBg", "BigGiftPanel", "BigGiftOldSign"}, text);
}
QEMBOOrderBtnType TryParseOrderBtnType(const std::string& text) {
  return byText<QEMBOOrderBtnType>({"letter_btn", "desc_btn", "myOrder_btn", "login_btn", "kefu_btn", "back_btn"},
                                   text);
}

std::string codeOf(QEMBOOrderType type) {
  using Order = OrderDataMgr;
  // Indexed by the enum's value, so a new QEMBOOrderType needs its text at the same place here.
  static constexpr const char* codes[] = {"",
                                          "month",
                                          "quarter",
                                          "year",
                                          "month_auto",
                                          "3year",
                                          Order::PRODUCT_ALL,
                                          Order::PRODUCT_BAS,
                                          Order::PRODUCT_INC,
                                          Order::PRODUCT_ADV,
                                          ""};
  return codes[int(type)];
}

QEMBOOrderType ParseOrderType(const std::string& productId, const std::string& orderType) {
  using enum QEMBOOrderType;
  // Lesson packs are known by their product id alone, whatever the orderType says.
  for (const QEMBOOrderType pack : {LessonAll, LessonLow, LessonMid, LessonHigh})
    if (productId == codeOf(pack)) return pack;
  if (productId != codeOf(QEMBOProductId::VIP) || orderType.empty()) return None;
  // The term may be any part of the text, so "month_auto" gives Month and "3year" gives Year;
  // AutoMonth and ThreeYear are not among the results.
  for (const QEMBOOrderType term : {Month, Season, Year})
    if (orderType.find(codeOf(term)) != orderType.npos) return term;
  // A VIP order with an unfamiliar term is still an order, which sets it apart from None.
  return Other;
}

const std::string& QEMBOProductConfig::price() const {
  // Members without a price of their own pay the normal one.
  return membership().isPayOrder() && !priceOrdered.empty() ? priceOrdered : priceNormal;
}
const std::string& QEMBOProductConfig::dsCode() const { return userIsMember() ? dsCodeOrdered : dsCodeNormal; }

// Copies the commercial terms and leaves name, pictures, tag and skuCode as the column set them. A
// new term read from the SKUs must be added here too, or it will not reach the order page.
void QEMBOProductConfig::TakeTerms(const QEMBOProductConfig& sku) {
  type = sku.type;
  productId = sku.productId;
  orderType = sku.orderType;
  priceNormal = sku.priceNormal;
  realPrice = sku.realPrice;
  dsCodeNormal = sku.dsCodeNormal;
  priceOrdered = sku.priceOrdered;
  dsCodeOrdered = sku.dsCodeOrdered;
  giftCode = sku.giftCode;
}

// ---- from a column ----

std::string pictureUrl(const Value& path) {
  // Without this check an absent picture would yield the bare prefix, which callers could not tell
  // from a real address.
  return path.text().empty() ? "" : PathUtility::UnitImagePrefix() + path.text();
}

QEMBOProductConfig ParseOrderProductConfig(const PageDetailResponseMaterial& material) {
  QEMBOProductConfig product;
  product.name = material.name;
  const Value pictures = jsonOf(material.imageUrl);
  product.imgUrl = pictureUrl(pictures["img0"]);
  product.selectedUrl = pictureUrl(pictures["img1"]);
  product.tagUrl = pictureUrl(pictures["img10"]);
  product.orderedTagUrl = pictureUrl(pictures["img3"]);
  const Value extra = jsonOf(material.extra);
  // The key by which the mall's terms are found later; prices and pay codes are still empty here.
  product.skuCode = extra["qb_order_skuCode"].text();
  product.tag = TryParseProductTag(extra["qb_order_tag"].text());
  readNumber(extra["gif1"].text(), product.giftFrameCount);
  readNumber(extra["interval1"].text(), product.interval);
  return product;
}

QEMBOOrderBtnConfig parseOrderBtnConfig(const PageDetailResponseMaterial& material) {
  const Value pictures = jsonOf(material.imageUrl);
  const auto url = [&](const char* key) {
    return pictures[key] ? PathUtility::UnitImagePrefix() + pictures[key].text() : "";
  };
  return {{}, TryParseOrderBtnType(material.text), material.name, url("img0"), url("img1")};
}

// ---- from the mall ----

std::string parseExtraAttr(const Value& extraData, const std::string& key) {
  const Value& attribute = extraData[key];  // [its label, its value]
  // Takes the second element: ["DS", "289"] gives "289". An attribute that is missing or not a
  // list gives an empty text.
  return attribute.kind() == Value::List ? textOf(attribute[size_t(1)]) : "";
}

std::vector<QEMBOProductConfig> ParseProductConfigBySkus(const std::vector<ProductSkuListData>& skuList) {
  std::vector<QEMBOProductConfig> products;
  for (const ProductSkuListData& sku : skuList) {
    QEMBOProductConfig& product = products.emplace_back();
    product.skuCode = sku.code;
    product.priceNormal = Money::price(sku.realPrice);
    // Kept in fen beside the yuan text: a realPrice of 19900 is stored as "19900", while
    // priceNormal shows the same sum in yuan.
    product.realPrice = std::to_string(sku.realPrice);
    const Value extra = jsonOf(sku.extra);
    product.dsCodeNormal = parseExtraAttr(extra, "normalDsCode");
    product.priceOrdered = parseExtraAttr(extra, "qembo_OTT_VIP_pricePayed");
    product.dsCodeOrdered = parseExtraAttr(extra, "userDs");
    product.productId = parseExtraAttr(extra, "qembo_OTT_VIP_productId");
    product.orderType = parseExtraAttr(extra, "qembo_OTT_VIP_orderType");
    product.giftCode = parseExtraAttr(extra, "qembo_OTT_VIP_giftCode");
    // Has to come after productId and orderType, from which it is worked out.
    product.type = ParseOrderType(product.productId, product.orderType);
  }
  return products;
}

}  // namespace app
