/*
 * Loads and keeps what the order pages need: the page layout, the mall's SKUs, big gifts, and the
 * orders a user holds. For the main page the column comes first, then the SKUs it names, and
 * ParseOrderConfig joins the two into m_orderConfig. Lookups of single products go through
 * WithOrderPage, which loads that page if it holds no products yet. Results reach callers through
 * handlers, which may run at once when the answer is already held. Many failures appear simply as
 * empty results.
 */
#include "app/order/OrderManager.h"

#include <algorithm>

#include "app/account/AuthManager.h"
#include "app/core/Log.h"
#include "app/data/WhileAlive.h"
#include "app/net/QEMBOParseHelper.h"
#include "app/net/WebMgr.h"
#include "engine/clock.h"

namespace app {

APP_PART(OrderManager)

using Tag = QEMBOProductConfig::Tag;

// The pointer leads into the vector itself, so it holds only until that vector is changed or
// filled again.
template <class Fits>
static const QEMBOProductConfig* firstThat(const std::vector<QEMBOProductConfig>& all, Fits fits) {
  const auto found = std::ranges::find_if(all, fits);
  return found == all.end() ? nullptr : &*found;
}

// ---- the order page ----

void OrderManager::GetOrderConfig(const std::string& userId, Handler<const QEMBOOrderConfig&> complete) {
  BatchPageDetailsRequest request;
  request.userId = userId;
  request.codes = {"QB_ZMTH_Order_Column", "QB_Order_Column"};  // a special offer comes first
  request.showExtra = true;
  const auto take = [=, this](const BatchPageDetailsResponse& reply) {
    // The old products go before the reply is judged, so a failure hands on a page without
    // products rather than an outdated one.
    m_orderConfig.Clear();
    // A page counts only if its code is filled in; the first such page wins.
    const auto page = std::ranges::find_if(reply.data, [](const auto& one) { return !one.code.empty(); });
    if (reply.code || page == reply.data.end()) return complete(m_orderConfig);
    LoadOrderPage(userId, *page, [=, this] { complete(m_orderConfig); });
  };
  WebMgr::GetQEMBOBatchPageDetails(request, whileAlive(this, take));
}

void OrderManager::GetOrderConfig(const std::string& userId, const std::string& code,
                                  Handler<const QEMBOOrderConfig*> complete) {
  const auto take = [=, this](const PageDetailsResponse& reply) {
    // Null marks a failure, and the page held so far is left untouched.
    if (reply.code) return complete(nullptr);
    // No SKUs are requested on this path; products are matched against those that
    // m_productConfigDic already holds.
    ParseOrderConfig(reply.data);
    complete(&m_orderConfig);
  };
  WebMgr::GetPageDetails(detailsWithExtra(userId, code), whileAlive(this, take));
}

void OrderManager::LoadOrderPage(const std::string& userId, const PageDetailResponseData& page, Handler<> complete) {
  const Materials materials = QEMBOParseHelper::MaterialsOf(page);
  std::string skus;
  // Joins the codes with commas, as in "a,b,c", so that one request covers the whole page.
  for (size_t i = 0; i < materials.size(); ++i) skus += (i ? "," : "") + ParseOrderProductConfig(materials[i]).skuCode;
  Log::Debug("GetOrderConfig " + std::to_string(materials.size()));
  // The SKUs must be there before the page is parsed, because ParseOrderConfig drops most products
  // that it cannot match.
  LoadProductConfig(userId, skus, [=, this] {
    ParseOrderConfig(page);
    complete();
  });
}

void OrderManager::LoadProductConfig(const std::string& userId, const std::string& skus, Handler<> complete) {
  // A filled list is not requested again. A failed request leaves it empty, so the next call tries
  // once more.
  if (!m_productConfigDic.empty()) return complete();
  GetProductBySkuRequest request;
  request.userId = userId;
  request.code = skus;
  const auto take = [=, this](const GetProductBySkuResponse& reply) {
    if (!reply.code) m_productConfigDic = ParseProductConfigBySkus(reply.data);
    // Runs after a failure too; otherwise the page waiting for the SKUs would never complete.
    complete();
  };
  WebMgr::GetProductBySku(request, whileAlive(this, take));
}

const QEMBOProductConfig* OrderManager::GetProductConfig(const std::string& skuCode) const {
  // Products such as a gift panel may carry no code, and an empty one must not match a SKU whose
  // code is empty as well.
  if (skuCode.empty()) return nullptr;
  return firstThat(m_productConfigDic, [&](const Product& sku) { return sku.skuCode == skuCode; });
}

void OrderManager::ParseOrderConfig(const PageDetailResponseData& pageDetail) {
  m_orderConfig.Clear();
  const Value pictures = jsonOf(QEMBOParseHelper::ParseTargetGroup(pageDetail).imageUrl);
  if (pictures["img0"]) m_orderConfig.bgImgUrl = pictures["img0"].text();
  for (const PageDetailResponseMaterial& material : QEMBOParseHelper::MaterialsOf(pageDetail)) {
    Product product = ParseOrderProductConfig(material);
    const Product* sku = GetProductConfig(product.skuCode);
    Log::Debug("ParseOrderConfig " + product.skuCode + " " + (sku ? toJson(*sku) : ""));
    if (sku) product.TakeTerms(*sku);
    // Without a SKU there is no price to sell at, so the product is left out. A BigGiftPanel entry
    // stays because its mere presence matters to GetBigGiftOrderConfig.
    if (sku || product.tag == Tag::BigGiftPanel) m_orderConfig.productConfigs.push_back(product);
  }
}

// ---- single products ----

void OrderManager::WithOrderPage(const std::string& userId, Handler<> then) {
  // Products already held are used as they are. After a failed load, then still runs and finds no
  // products.
  if (!m_orderConfig.productConfigs.empty()) return then();
  GetOrderConfig(userId, [=](const QEMBOOrderConfig&) { then(); });
}

void OrderManager::GetBigGiftOrderConfig(const std::string& userId, Handler<const QEMBOOrderConfig&> complete) {
  WithOrderPage(userId, [=, this] {
    const std::vector<Product>& all = m_orderConfig.productConfigs;
    QEMBOOrderConfig gifts;
    // An untagged gift is returned alone and takes precedence. Failing that, a BigGiftPanel entry
    // lets all BigGiftVip products through: one panel and two such products give two. With
    // neither, the result is empty.
    if (const Product* gift =
            firstThat(all, [](const Product& one) { return one.isBigGift() && one.tag == Tag::Unknown; }))
      gifts.productConfigs = {*gift};
    else if (std::ranges::count(all, Tag::BigGiftPanel, &Product::tag))
      std::ranges::copy_if(all, std::back_inserter(gifts.productConfigs),
                           [](const Product& one) { return one.tag == Tag::BigGiftVip; });
    complete(gifts);
  });
}

void OrderManager::GetSingleBigGiftOrderConfig(const std::string&, const std::string& skuCode,
                                               Handler<const Product*> complete) {
  // Answers at once from the SKUs already loaded and sends no request. An empty skuCode accepts
  // the first big gift; null means that none fits.
  complete(firstThat(m_productConfigDic, [&](const Product& sku) {
    return sku.isBigGift() && (skuCode.empty() || sku.skuCode == skuCode);
  }));
}

const QEMBOProductConfig* OrderManager::GetYearProductConfig() const {
  const auto isYear = [](const Product& product) { return product.type == QEMBOOrderType::Year; };
  const Product* offered = firstThat(m_orderConfig.productConfigs, isYear);
  // The page decides which yearly product is offered, but the SKU's own entry is returned, without
  // the name and pictures from the column. If the page offers none, the first yearly SKU serves.
  if (offered && !offered->skuCode.empty()) return GetProductConfig(offered->skuCode);
  return firstThat(m_productConfigDic, isYear);
}
void OrderManager::GetYearOrderConfig(const std::string& userId, Handler<const Product*> complete) {
  WithOrderPage(userId, [=, this] { complete(GetYearProductConfig()); });
}

void OrderManager::GetSingleOrderConfig(const std::string& userId, Handler<const Product&> complete) {
  GetProductByCodeRequest request;
  request.userId = userId;
  request.code = "extraContent";
  const auto take = [=, this](const GetProductByCodeResponse& reply) {
    // The last SKU of the list is the one used. After a failure or an empty list the handler gets
    // the previous product, or a blank one if there was none.
    if (!reply.code && !reply.data.skuList.empty())
      m_singleProductConfig = ParseProductConfigBySkus(reply.data.skuList).back();
    complete(m_singleProductConfig);
  };
  WebMgr::GetProduct(request, whileAlive(this, take));
}

// ---- buttons and pictures ----

void OrderManager::ReadColumn(const std::string& userId, const std::string& code, Handler<const Materials&> complete) {
  const auto take = [=](const PageDetailsResponse& reply) { complete(QEMBOParseHelper::MaterialsOf(reply)); };
  WebMgr::GetPageDetails(detailsRequest(userId, code), whileAlive(this, take));
}

static OrderManager::Urls picturesOf(const std::vector<PageDetailResponseMaterial>& materials) {
  OrderManager::Urls urls;
  // Gives one address for each material, in the same order.
  for (const auto& material : materials) urls.push_back(PathUtility::UnitImagePrefix() + material.Image0Url());
  return urls;
}
void OrderManager::ReadPictures(const std::string& userId, const std::string& code, Handler<const Urls&> complete) {
  ReadColumn(userId, code, [=](const Materials& materials) { complete(picturesOf(materials)); });
}

void OrderManager::GetOrderBtnConfig(const std::string& userId,
                                     Handler<const std::vector<QEMBOOrderBtnConfig>&> complete) {
  ReadColumn(userId, "QB_Order_Btn_Column", [=](const Materials& materials) {
    std::vector<QEMBOOrderBtnConfig> buttons;
    std::ranges::transform(materials, std::back_inserter(buttons), parseOrderBtnConfig);
    complete(buttons);
  });
}

void OrderManager::GetParentLetter(const std::string& userId, Handler<const QEMBOLetterConfig&> complete) {
  ReadColumn(userId, "QB_Letter_Column", [=](const Materials& materials) {
    // The arrows come from the first material, while the letter's pages are taken from all of
    // them, the first included. An empty column gives empty arrow addresses.
    const Value arrows = materials.empty() ? Value() : jsonOf(materials.front().imageUrl);
    complete({{}, pictureUrl(arrows["img10"]), pictureUrl(arrows["img11"]), picturesOf(materials)});
  });
}

void OrderManager::GetLessonDesc(const std::string& userId, Handler<const Urls&> complete) {
  ReadPictures(userId, "QB_course_list_column", complete);
}

void OrderManager::LoadBigGiftListConfig(const std::string& userId, Handler<> complete) {
  if (!m_bigGiftListDic.empty()) return complete();
  ReadColumn(userId, "QB_biggift_config_column", [=, this](const Materials& materials) {
    for (const PageDetailResponseMaterial& material : materials)
      if (!material.description.empty()) m_bigGiftListDic.emplace(material.description, material.objectCode);
    complete();
  });
}
void OrderManager::GetBigGiftConfig(const std::string& userId, const std::string& skuCode,
                                    Handler<const Urls&> complete) {
  LoadBigGiftListConfig(userId, [=, this] {
    const auto own = m_bigGiftListDic.find(skuCode);
    // A gift without a column of its own shows the pictures of the common one.
    if (own == m_bigGiftListDic.end()) return ReadPictures(userId, "QB_BigGift_Column", complete);
    Log::Debug(" columnCode : " + own->second);
    ReadPictures(userId, own->second, complete);
  });
}

// ---- what the user has ordered ----

void OrderManager::GetOrderList(const std::string&, Handler<const std::vector<QEMBOOrderInfo>&> complete) {
  constexpr double fresh = 1;  // seconds: several checks in a row cost one request
  // With a reply at 10.0 s, a call at 10.6 s is served from memory and one at 11.2 s asks again.
  // An empty list is not reused, so a user without orders is looked up on each call.
  if (!m_orderInfos.empty() && Time::realNow - m_orderInfosTimestamp < fresh) return complete(m_orderInfos);
  // Set before sending, so calls that arrive within a second of this one get the earlier list, if
  // it has entries, instead of sending another request.
  m_orderInfosTimestamp = Time::realNow;
  OrderListRequest request;
  request.productCode = codeOf(QEMBOProductId::VIP);
  const auto take = [=, this](const OrderListResponse& reply) {
    m_orderInfos.clear();
    for (const FeepointList& order : reply.feepointList) {
      const QEMBOOrderType type = ParseOrderType(order.code, order.orderType);
      // On a failure every entry is skipped and the list ends up empty. Orders for products that
      // ParseOrderType does not know are left out too.
      if (reply.code || type == QEMBOOrderType::None) continue;
      m_orderInfos.push_back(
          {{}, type, order.code, order.orderType, order.description, order.orderDate, order.expiredDate});
    }
    // Set again so that the second counts from the reply, however long it took.
    m_orderInfosTimestamp = Time::realNow;
    complete(m_orderInfos);
  };
  OrderWebMgr::GetOrderList(request, whileAlive(this, take));
}

void OrderManager::CheckProductOrdered(const std::string& userId, QEMBOOrderType orderType, Handler<bool> complete) {
  GetOrderList(userId, [=](const std::vector<QEMBOOrderInfo>& held) {
    // A failed request looks the same as not having ordered: both give false.
    complete(std::ranges::count(held, orderType, &QEMBOOrderInfo::type) > 0);
  });
}

void OrderManager::GetOrderMyList(const std::string&, Handler<const std::vector<QEMBOOrderMyListInfo>&> complete) {
  OrderMyListRequest request;
  request.pageNumber = 1;
  // Asks for a single entry, so the handler gets one order at most, and none after a failure.
  request.pageSize = 1;
  // The reply touches no member of the manager, so unlike the others it needs no whileAlive.
  OrderWebMgr::GetOrderMyList(request, [=](const OrderMyListResponse& reply) {
    std::vector<QEMBOOrderMyListInfo> orders;
    if (!reply.code)
      for (const OrderMyDataList& order : reply.data.dataList) orders.push_back({order.payTime, order.status});
    complete(orders);
  });
}

}  // namespace app
