/*
 * Runs the membership page from opening to a finished purchase. Entering it shows what is already
 * known of the membership, then RefreshPage loads the products for the platform into goodsList,
 * and QueryAuthList lays them out and marks those held. A tap goes through OnBuyClick to the
 * Android order manager or the iOS store, and both ways end in Bought or Failed. BtnIndex
 * remembers the place pressed, and popUpObj being active is itself the state "a payment is
 * running", so the cover must go up before a payment starts and come down once it has ended.
 */
#include "app/order/OrderPanel.h"

#include <algorithm>

#include "app/account/AccountManager.h"
#include "app/account/AuthManager.h"
#include "app/account/DoubtfulPayment.h"
#include "app/account/OrderDataMgr.h"
#include "app/account/OrderSource.h"
#include "app/account/PlatformCallBack.h"
#include "app/content/StageManager.h"
#include "app/core/GlobalConfig.h"
#include "app/core/ImageMgr.h"
#include "app/core/Log.h"
#include "app/core/SoundMgr.h"
#include "app/core/StringHelper.h"
#include "app/data/DataMgr.h"
#include "app/data/FreePlay.h"
#include "app/data/WhileAlive.h"
#include "app/net/ID.h"
#include "app/net/LogPnlName.h"
#include "app/order/ButtonEventUtils.h"
#include "app/order/OrderManager.h"
#include "app/ui/ForParents.h"
#include "app/ui/PanelMgr.h"
#include "app/ui/UIEventManager.h"
#include "app/ui/UIManager.h"
#include "service/Money.h"

namespace app {

namespace {

struct Term {
  const char *orderType, *name, *span;
};
// ShowGoods uses the position found here as the index into orderTypeImgs: the quarter is entry 1
// and takes picture 1. A new term therefore needs a picture at the same position.
constexpr Term terms[] = {{OrderDataMgr::order_type_year, "年卡", "365天"},  // in the order of their pictures
                          {OrderDataMgr::order_type_quarter, "季卡", "90天"},
                          {OrderDataMgr::order_type_month, "月卡", "30天"},
                          {OrderDataMgr::order_type_month_auto, "连续包月", "每30天"}};
// InitIOSPage adds the products in this order, so it is also the order of the places on screen.
// renewingPlace counts into this list from zero, and 2 is the third code; change the two together.
constexpr const char* storeSkus[] = {"qembo_mobile_VIP0004", "qembo_mobile_VIP0003", "qembo_mobile_VIP0001"};
constexpr const char* storeChannel = "apple_mobile";
constexpr size_t renewingPlace = 2;  // in the store's list
constexpr float placePitch = 284;

// The order type alone is not enough, because a course can carry the same type as a membership;
// the product id has to match too.
bool isHeld(const GoodsData& goods) {
  return OrderDataMgr::Instance()->IsContainProductOrderType(goods.productId, goods.orderType);
}

}  // namespace

// ---- coming and going ----

void OrderPanel::wake() {
  BasePanel::wake();
  Instance = this;
  defaultBg = bg->image;
  // Each handler gets its own copy of the page type, since the loop variable is gone by the time a
  // button is clicked.
  for (const auto& [button, page] : {std::pair{orderTipBtn, UIPanelType::OrderTip},
                                     {serviceTipBtn, UIPanelType::ServiceTip},
                                     {privateTipBtn, UIPanelType::PrivateTip},
                                     {btn_describe, UIPanelType::OrderDsc},
                                     {btn_myOrder, UIPanelType::OrderMy},
                                     {btn_letter, UIPanelType::Letter}})
    UIEventManager::AddOnClickHandler(button, [page = page] { PanelMgr::Open(page); });
  ButtonEventUtils::RegisterBtns({btn_describe, btn_myOrder});
  UIEventManager::AddOnClickHandler(closeBtn, {this, &OrderPanel::Close});
  UIEventManager::AddOnClickHandler(retryBtn, {this, &OrderPanel::RefreshPage});
  // The index is captured by value and is the same one that goodsList uses, so place and product
  // must keep the same order.
  for (int index = 0; index < int(btnLocations.size()); ++index)
    UIEventManager::AddOnClickHandler(btnLocations[size_t(index)], [=, this] { OnBuyClick(index); });
  // Only RaiseLock, called on iOS, brings the lock up.
  lockUI->node().setActive(false);
}
// The same object and method pair is given again in destroyed to take the handler off; change one
// and the other must follow.
void OrderPanel::start() { DoubtfulPayment::Instance()->TurnedOutPaid.add({this, &OrderPanel::RefreshPage}); }
void OrderPanel::destroyed() {
  // The instance is tested first, so that the panel can also be destroyed when there is none left
  // to unsubscribe from.
  if (const auto doubt = SingletonMono<DoubtfulPayment>::Instance())
    doubt->TurnedOutPaid.remove({this, &OrderPanel::RefreshPage});
}

// The argument may be a source name or a Param. Whichever is not given is reset, so a promise or
// source from an earlier visit does not linger; with no arguments at all both keep their values.
void OrderPanel::OnEnter(const Args& args) {
  BasePanel::OnEnter(args);
  if (args.size() > 0) {
    const std::string* source = args.get<std::string>();
    const PreOrderPanel::Param* given = args.get<PreOrderPanel::Param>();
    DataMgr::orderSourcePnlName = source ? *source : "";
    m_param = given ? *given : PreOrderPanel::Param();
    Log::Debug("add OrderSourcePnl log:" + DataMgr::orderSourcePnlName);
  }
  reason = FreePlay::TakeWord();
  hasSpoken = false;
  Arrive();
  // Writes the status from what is known now; the replies requested below bring it up to date.
  ShowStatus();
  Input::focus = closeBtn;
  if (QB::Sys->IsIOS()) RaiseLock();
  RefreshPage();
  // Without this test an early answer would replace the loading notice with "no packages found"
  // while the products are still on their way.
  const auto know = [this](bool) {
    if (!goodsList.empty()) QueryAuthList();
  };
  OrderDataMgr::Instance()->Authen(whileAlive(this, know));  // a membership may have ended meanwhile
}
// Coming back to the page repeats only the arrival steps; products and status stay as they were.
void OrderPanel::OnResume() {
  BasePanel::OnResume();
  Arrive();
}
void OrderPanel::Arrive() {
  DataMgr::isOrderPnl = false;
  SoundMgr::Instance()->StopAllClip();
  WebMgr::AddAccessLog(LogPnlName::briskorder_column);
}

// On iOS a parent must answer before anything can be bought. The offer stays without input until
// correctAction turns it on again, while closing the lock closes the whole page.
void OrderPanel::RaiseLock() {
  btnLocations.at(renewingPlace)->child("ImageAuto").setActive(true);
  lockUI->closeAction = {this, &OrderPanel::Close};
  lockUI->correctAction = [this] {
    offer->interactable = true;
    WebMgr::AddAccessLog(LogPnlName::briskorder_column);
  };
  offer->interactable = false;  // the remote must not get past it either
  lockUI->Create(LockType::Addtion);
  WebMgr::AddAccessLog(LogPnlName::QB_parentLock_column);
}

// Back does nothing while the cover is up, so that the page is still there to receive the result
// of the payment.
void OrderPanel::OnBackHandler() {
  if (!IsBuying()) Close();
}
void OrderPanel::Close() { UIManager::Instance()->PopPanel(UIPanelType::Order, true); }

void OrderPanel::OnExit() {
  BasePanel::OnExit();
  Hide();
  DataMgr::isOrderPnl = false;
  // Drops the handler that PayInStore or AwaitChannel left behind, so a late answer does not reach
  // a page that has been left.
  PlatformCallBack::ThirdPayCallback = {};
  SoundMgr::Instance()->StopAllClip();
  m_param.complete("OrderPanel");
}

// ---- what is offered ----

void OrderPanel::RefreshPage() {
  // Only an empty page shows the loading notice. A refresh after a purchase leaves the old
  // products in view until the new ones arrive.
  if (goodsList.empty()) ShowNotice("正在加载…", false);
  const Handler<> show{this, &OrderPanel::QueryAuthList};
  if (QB::Sys->IsIOS()) InitIOSPage(show);
  else if (QB::Sys->IsAndroid()) InitAndroidPage(show);
}

// Big gifts and products without an id are left out before places are given: of four products with
// one big gift, three remain, with indexes 0 to 2. The whole product config is kept in the entry
// because BuyByAndroid needs it for the payment.
void OrderPanel::InitAndroidPage(Handler<> complete) {
  const auto take = [=, this](const QEMBOOrderConfig& page) {
    ShowBackground(page.bgImgUrl);
    goodsList.clear();
    for (const QEMBOProductConfig& product : page.productConfigs)
      if (!product.isBigGift() && !product.productId.empty())
        goodsList.push_back({product.price(), product.dsCode(), product.orderType, product.productId, {}, product});
    complete();
  };
  QB::Order->GetOrderConfig(ID::usrId, whileAlive(this, take));
}

// Takes the first product of the reply and picks the codes of storeSkus out of it. Entries get no
// productConfig, so ShowGoods names them from terms, and no dsCode.
void OrderPanel::InitIOSPage(Handler<> complete) {
  const auto take = [=, this](const UF_GetProductListResponse& reply) {
    goodsList.clear();
    // goodsList is already cleared here, so QueryAuthList will show the notice with the retry
    // button.
    if (reply.data.productList.empty()) return complete();
    const UF_GetProductListResponseProduct& product = reply.data.productList.front();
    for (const std::string code : storeSkus) {
      const auto sku = std::ranges::find(product.skuList, code, &UF_GetProductListResponseSKU::code);
      // A code that the service does not offer is passed over, and the next one moves up into its
      // place.
      if (sku == product.skuList.end()) continue;
      goodsList.push_back({Money::price(sku->realPrice), {}, sku->skuBoss.orderType, OrderDataMgr::PRODUCT, code});
    }
    // The image field holds JSON text in itself, with one list for the iPad and one for other
    // devices; the second entry of the list is used.
    ShowBackground(jsonOf(product.defaultImage)["mobile"][QB::Sys->IsIPad() ? "img12" : "img11"][size_t(1)].text());
    complete();
  };
  WebMgr::GetProductList({{}, storeChannel, "QB_ios_briskorder_column", ID::usrId, GlobalConfig::Instance()->appCode()},
                         whileAlive(this, take));
}

// The page object is used again, so an empty path has to put back the picture saved in wake rather
// than leave the last one downloaded.
void OrderPanel::ShowBackground(const std::string& path) {
  if (path.empty()) bg->image = defaultBg;
  else ImageMgr::Instance()->Show(PathUtility::unitImgPrefix + path, bg);
}

// Runs after each load and again when Authen answers, so it must bear being repeated: it sets each
// place anew, and the voice is held back by hasSpoken.
void OrderPanel::QueryAuthList() {
  // Cleared before the voice and the status below, as both choose their words by whether reason is
  // empty.
  if (membership().isPayOrder()) reason.clear();  // nothing is used up any more
  // exchange returns the old value: false the first time, so the help is spoken, and true
  // afterwards. For a member the left side already decides, and hasSpoken stays as it is.
  if (!OrderDataMgr::Instance()->OrderedYQM() && !std::exchange(hasSpoken, true)) PlaySoundPayHelp();
  ShowStatus();
  if (goodsList.empty()) ShowNotice(Outcome::latest.Words("暂时没有找到会员套餐"), true);
  else notice->setActive(false);

  // Surplus products are not shown and surplus places are hidden: five products on four places
  // show four.
  const size_t shown = std::min(goodsList.size(), btnLocations.size());
  for (size_t index = 0; index < btnLocations.size(); ++index) {
    Node& place = *btnLocations[index];
    place.setActive(index < shown);
    if (index >= shown) continue;
    // Centres the row around zero. Three places stand at -284, 0 and 284, two at -142 and 142.
    // shown is at least 1 here, so the unsigned subtraction cannot wrap.
    place.position.x = (float(index) - float(shown - 1) / 2) * placePitch;
    ShowGoods(place, goodsList[index]);
  }
}

// Fills a place in two layers: first the built-in words and picture for a known term, then
// whatever the product config brings of its own. On iOS there is no config, so the first layer
// stands.
void OrderPanel::ShowGoods(Node& place, const GoodsData& goods) {
  Picture& picture = place.child("Image").get<Picture>();
  Text& name = place.child("name").get<Text>();
  // orderType is a std::string, so this compares the characters and not the pointers held in
  // terms.
  const auto term = std::ranges::find(terms, goods.orderType, &Term::orderType);
  // Another product with a yearly order type is still a course: it gets the name "课程" and no span.
  const bool isKnown = goods.productId == OrderDataMgr::PRODUCT && term != std::end(terms);
  if (isKnown) picture.image = orderTypeImgs.at(size_t(term - terms));
  name.text = isKnown ? term->name : "课程";
  setText(place.child("span"), isKnown ? term->span : "");
  if (const auto& product = goods.productConfig) {
    if (!product->name.empty()) name.text = product->name;
    if (!product->imgUrl.empty()) ImageMgr::Instance()->Show(product->imgUrl, picture);
  }

  Text& price = place.child("price").get<Text>();
  price.text = goods.price;
  Node& yuan = place.child("yuan");
  // Puts the currency sign right behind the price, both being placed by their centres. With a
  // price 60 wide and a sign 20 wide it moves 40 to the right. The text must be set before,
  // because its extent depends on it.
  yuan.position.x = price.node().position.x + (price.extent().x + yuan.size.x) / 2;
  place.child("order").setActive(isHeld(goods));
}

void OrderPanel::ShowNotice(const std::string& text, bool canRetry) {
  notice->setActive(true);
  noticeText->text = text;
  retryBtn->setActive(canRetry);
}

// A reason adds a line above the status, and the smaller size makes room for the two.
void OrderPanel::ShowStatus() {
  constexpr float oneLine = 28, twoLines = 24;
  status->text = reason.empty() ? Status() : reason + "\n" + Status();
  status->size = reason.empty() ? oneLine : twoLines;
  conditions->text = Conditions();
}

// For whom it is, and what the child begins with: the road is the same for all ages, the trial was not.
std::string OrderPanel::Conditions() {
  const QEMBOUserInfo& child = QB::Account->GetUserInfo();
  const int unit = QB::Stage->GetCurrentTaskUnit();
  const bool mayGoOn = QB::Stage->GetFreeStageScore(1, 1);  // the service decides whether the trial counts
  constexpr size_t longestName = 12;
  // A child with a grade continues at its unit, so unit 7 gives "，从第7单元学起". Without a grade, a
  // counted trial promises nothing about the start, and otherwise it is unit 1.
  const std::string begins = "给“" + StringHelper::CutNickName(child.nickname, longestName) + "”开通" +
                             (child.grade ? "，从第" + std::to_string(unit) + "单元学起"
                              : mayGoOn   ? ""
                                          : "，课程从第1单元开始");
  constexpr int firstForOlderOnes = 13;
  // The hint about skipping ahead is for early units only. At unit 12 a child of the middle age
  // group reads about unit 13; from unit 13 on the age counts as unknown and the general sentence
  // follows.
  const QEMBOAgeGroup age = unit < firstForOlderOnes ? child.ageGroup() : QEMBOAgeGroup::UnKnow;
  if (age == QEMBOAgeGroup::High) return begins + "；第25单元起适合7-8岁，在“训练”里往后翻就能玩";
  if (age == QEMBOAgeGroup::Mid) return begins + "；第13单元起适合5-6岁，在“训练”里往后翻就能玩";
  return begins + "；其他孩子要另外开通";
}
// The first case that fits wins: an unmet promise, a running membership, an end date in the past,
// a grade without any date, and last the offer to newcomers.
std::string OrderPanel::Status() const {
  const QEMBOAuthInfo& held = membership();
  const std::string until = held.expiredDate.Text("%Y年%-m月%-d日");
  // Zero seconds means that no date is known; until is then formatted but not used.
  const bool hasEnd = held.expiredDate.seconds;
  const auto& [line, needsYear] = m_param.promise;
  // A promise that needs a year stays on the page for someone who holds a quarter.
  const bool isKept = needsYear ? held.isYearMember() : held.isPayOrder();
  if (!line.empty() && !isKept) return line;
  if (held.isOrdered()) return hasEnd ? "您已是会员，有效期到" + until + "，再次购买可以顺延" : "您已是会员";
  if (hasEnd) return "会员已在" + until + "到期，续上以后每天接着学新单元";
  const bool wasMember = QB::Account->GetUserInfo().grade > 0;  // on another device, perhaps
  if (wasMember) return "会员已经到期，续上以后每天接着学新单元";
  return "每天一个新单元（家长可以多加几个），小游戏随时玩";
}

// reason is read after the wait, so what counts is its value at that moment. The same string
// serves as the text in ShowStatus and as the name of the clip.
Routine OrderPanel::PlaySoundPayHelp() {
  co_await seconds(0.2);
  if (reason.empty()) SoundMgr::Instance()->PlaySoundOrderPanel(userIsMember());
  else SoundMgr::Instance()->PlayClip(reason);
}

// ---- buying ----

const GoodsData* OrderPanel::GetGoodsData() const {
  // A negative BtnIndex becomes a huge size_t and gives null as well. The pointer leads into
  // goodsList and ends with the next clear, so whoever waits for a reply must copy the product.
  return size_t(BtnIndex) < goodsList.size() ? &goodsList[size_t(BtnIndex)] : nullptr;
}

void OrderPanel::OnBuyClick(int index) {
  Log::Debug("OnBuyClick  " + std::to_string(index));
  // Eager taps end here. BtnIndex is set only afterwards, so they cannot change which place the
  // running payment belongs to.
  if (IsBuying() || PlatformCallBack::IsPaying()) return;
  BtnIndex = index;
  const GoodsData* goods = GetGoodsData();
  if (!goods) return;
  // A subscription that renews itself cannot be usefully bought twice, while other terms held may
  // be bought again to extend them.
  const bool renewsItself =
      goods->productId == OrderDataMgr::PRODUCT && goods->orderType == OrderDataMgr::order_type_month_auto;
  if (renewsItself && isHeld(*goods)) PanelMgr::OpenPopUp("您已是续包月订购用户，无需重复订购。");
  else if (QB::Sys->IsIOS()) BuyByIOS(*goods);
  else if (goods->productConfig) BuyByAndroid(*goods->productConfig);
}

void OrderPanel::ShowCover(bool isShown) {
  popUpObj->setActive(isShown);
  offer->interactable = !isShown;
  // Gives the remote its place back, so that Enter tries the same product again. If the list has
  // shrunk meanwhile, the focus is left alone.
  if (!isShown && GetGoodsData()) Input::focus = btnLocations.at(size_t(BtnIndex));
}

// The membership is asked for first and the page refreshed in the answer; the other way round the
// new purchase would not yet be marked.
void OrderPanel::Bought() {
  ShowCover(false);
  PanelMgr::OpenPopUp("购买成功");
  OrderDataMgr::Instance()->Authen(whileAlive(this, [this](bool) { RefreshPage(); }));
}
// The word goes through DoubtfulPayment rather than straight to a pop-up, because a payment whose
// answer was lost is not told like a plain failure.
void OrderPanel::Failed(const std::string& word) {
  ShowCover(false);
  DoubtfulPayment::TellOf(word);
}

// The cover goes up before the token is fetched, which closes the gap in which a second tap could
// start another order.
void OrderPanel::BuyByAndroid(const QEMBOProductConfig& product) {
  ShowCover(true);
  OrderSourceLog& source = *OrderSourceLog::Instance();
  const QEMBOOrderSourceInfo from{source.GetOrderSourceCode(), QEMBOOrderSourceType::Column,
                                  source.GetOrderVideoCode()};
  // This holds a Ref instead of using whileAlive, since a payment that succeeds after the page is
  // gone must still renew the membership. An unpaid end without a page needs nothing.
  const auto ended = [self = Ref<OrderPanel>(this)](bool isPaid, const std::string&) {
    if (self && isPaid) self->Bought();
    else if (self) self->Failed("购买失败");
    else if (isPaid) OrderDataMgr::Instance()->Authen();  // the page was closed meanwhile
  };
  // The token text is not used; what matters is that Pay starts after the answer. The lambda owns
  // a copy of product, as goodsList may be rebuilt in between.
  WebConnector::GetUnSafeToken(
      whileAlive(this, [=](const std::string&) { QB::Order->Pay(ID::usrId, product, from, ended); }));
}

// The service first creates the order, and only its reply carries the ids that the store needs, so
// the payment goes on in PayInStore.
void OrderPanel::BuyByIOS(const GoodsData& goods) {
  ShowCover(true);
  const GlobalConfig& build = *GlobalConfig::Instance();
  OrderSourceLog& source = *OrderSourceLog::Instance();
  UF_PlaceOrderRequest order;
  order.appCode = build.appCode();
  order.channelCode = storeChannel;
  order.clientId = ID::usrId;
  order.clientName = QB::Account->GetUserInfo().nickname;
  order.payChannelType = "apple.app";
  order.skuQuantity = 1;
  order.skuCode = goods.sku;
  order.pageName = source.GetOrderSourceCode();
  order.pageType = source.GetOrderSourceType();
  order.videoCode = source.GetOrderVideoCode();
  order.entry = OrderEntry::Instance()->GetOrderEntry();
  order.test = build.isTest();
  order.apkVersion = order.epgVersion = build.VersionCode();
  // goods refers into goodsList, but the capture by value copies the product, which keeps it valid
  // if a refresh clears the list.
  WebMgr::PlaceOrder(order,
                     whileAlive(this, [=, this](const UF_PlaceOrderResponse& placed) { PayInStore(goods, placed); }));
}

void OrderPanel::PayInStore(const GoodsData& goods, const UF_PlaceOrderResponse& placed) {
  // An order without lines counts as failed even when the code is 0.
  if (placed.code || placed.data.order.orderLineList.empty()) {
    WebMgr::AddOrderFailedLog(goods.orderType, LogPnlName::targetTypeColumn);
    return Failed(placed.outcome().Words("下单异常"));
  }
  // Callback and order details have to be in place before ApplePay, since its answer comes through
  // this callback.
  PlatformCallBack::ThirdPayCallback =
      whileAlive(this, [=, this](const std::string& result) { StoreAnswered(goods, result); });
  const GlobalConfig& build = *GlobalConfig::Instance();
  const std::string orderSystem = PathUtility::bossUrlPrefix + "/";
  PlatformCallBack::RegisteOrderInfo(ID::deviceCode, build.appCode(), OrderSourceLog::Instance()->GetOrderSourceType(),
                                     build.VersionCode(), WebMgr::urlPrefix + "isg/log/orderFail", orderSystem,
                                     orderSystem);
  PlatformCallBack::ApplePay(placed.data.sdkParameter.orderConfigId, placed.data.sdkParameter.orderId);
}

// The store also tells of steps on the way; those change nothing.
void OrderPanel::StoreAnswered(const GoodsData& goods, const std::string& result) {
  // Only these five codes end a payment. Others, such as "3", leave the cover up and the callback
  // waiting.
  const bool isPaid = result == "9";
  const bool wasBought = result == "5";
  const bool hasFailed = result == "2" || result == "7" || result == "10";
  // The first final answer takes the cover down, so a second "9" is neither logged nor announced
  // again.
  if (!IsBuying()) return;
  if (isPaid) {
    WebMgr::AddOrderSuccessLog(goods.orderType);
    Bought();
  } else if (wasBought || hasFailed) {
    // "Already bought" is logged as a failed order too; only the word for the parent differs.
    WebMgr::AddOrderFailedLog(goods.orderType, LogPnlName::targetTypeColumn);
    Failed(wasBought ? "已经购买" : "购买失败");
  }
}

FOR_PARENTS(OrderPanel)

}  // namespace app
