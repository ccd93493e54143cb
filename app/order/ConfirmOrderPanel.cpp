/*
 * Takes one product from its description to a paid order. The address, the points and the price
 * feed LeftToPay and MayOrder; the order then goes by points alone, through the host's cashier, or
 * through a channel the parent picks. These ways share Fill for the request and the cover, which
 * blocks a second order while one is running. The host answers through one shared slot,
 * PlatformCallBack::ThirdPayCallback, which is filled before the payment starts, and Succeed or
 * Failed takes up the answer.
 */
#include "app/order/ConfirmOrderPanel.h"

#include <algorithm>

#include "app/account/DoubtfulPayment.h"
#include "app/account/IntegralData.h"
#include "app/account/PayOtt.h"
#include "app/account/PlatformCallBack.h"
#include "app/core/GlobalConfig.h"
#include "app/core/ImageMgr.h"
#include "app/core/Log.h"
#include "app/data/DataMgr.h"
#include "app/data/WhileAlive.h"
#include "app/net/ID.h"
#include "app/order/DeliveryAddress.h"
#include "app/order/OrderChannelPanel.h"
#include "app/order/OrderConfig.h"
#include "app/order/QRPayPanel.h"
#include "app/ui/ForParents.h"
#include "app/ui/PanelMgr.h"
#include "service/Money.h"
#include "service/ReplyCode.h"

namespace app {

// Channel type sent when WeChat is chosen but not installed; the reply then has to carry a qrCode
// to scan.
constexpr const char* payByCode = "weixin";

void ConfirmOrderPanel::wake() {
  ClosablePanel::wake();
  Instance = this;
  for (const Ref<Node> button : {addAdressBtn, reviseBtn})
    UIEventManager::AddOnClickHandler(button, [] { PanelMgr::Open(UIPanelType::AddAddress); });
  // The button named open shows that points are in use, so tapping it turns them off, and the
  // other way round.
  UIEventManager::AddOnClickHandler(openCoinBtn, [this] { UsePoints(false); });
  UIEventManager::AddOnClickHandler(closeCoinBtn, [this] { UsePoints(true); });
  UIEventManager::AddOnClickHandler(orderBtn, {this, &ConfirmOrderPanel::OnOrderBtnClick});
  UIEventManager::AddOnClickHandler(channelBtn, {this, &ConfirmOrderPanel::ChooseChannel});
  channelBtn->setActive(!QB::Sys->IsIOS());  // there the order button itself leads to the channels
  updateAddressState();
}

void ConfirmOrderPanel::OnEnter(const Args& args) {
  ClosablePanel::OnEnter(args);
  const auto* product = args.get<GetProductByCodeResponseProduct>();
  if (!product) return;
  productOrderData = *product;
  ShowGoal();
  giftName->text = product->name;
  description->text = product->description;
  const std::string picture = pictureUrl(jsonOf(product->defaultImage)["mobile"][size_t(0)][size_t(1)]);
  if (!picture.empty()) ImageMgr::Instance()->Show(picture, giftImg);
  // Sku() takes the front of this list, so nothing below may run while it is empty; MayOrder
  // refuses such a product.
  if (product->skuList.empty()) return;
  price->text = Money::price(Sku().realPrice) + "元";
  ShowAmount();
  ReadBalance();
}

void ConfirmOrderPanel::OnBackHandler() {
  // While an order is running the back key does nothing, so the page is there to take the answer.
  if (!cover->active()) Close();
}
void ConfirmOrderPanel::destroyed() { PlatformCallBack::ThirdPayCallback = {}; }

GoodsPaySuccessPanel::ToDoData ConfirmOrderPanel::Goods() const {
  const Value extra = jsonOf(Sku().extra);
  // The presence of the key alone makes a voucher, whatever its value, and a voucher does not
  // count as a rehearsal.
  const bool isVoucher = std::ranges::count(extra.members(), "redeemTypeCode", &Value::Member::key) > 0;
  return {productOrderData.name, isVoucher, productOrderData.rehearsal && !isVoucher};
}

// ---- the address ----

void ConfirmOrderPanel::updateAddressState() {
  // Counts as no address until the reply comes, so MayOrder holds back goods that must be sent.
  isHasAdress = false;
  DeliveryAddress::Load(whileAlive(this, [this](const DeliveryAddress& found) { ShowAddress(found.record); }));
}

void ConfirmOrderPanel::ShowGoal() {
  // Exactly one of these three shows, so this must run again whenever the product or the address
  // changes.
  rehearsal->setActive(!NeedsAddress());
  addAdressBtn->setActive(!isHasAdress && NeedsAddress());
  addressTrans->setActive(isHasAdress && NeedsAddress());
}

void ConfirmOrderPanel::ShowAddress(const ContactInfoData* address) {
  isHasAdress = address;
  ShowGoal();
  if (!address) return;
  realNameText->text = "收件人:" + address->realName;
  phoneText->text = "手机号码:" + address->phone;
  addressText->text = "收件地址:" + address->province + address->city + address->area + address->showAddress();
}

// ---- points ----

int ConfirmOrderPanel::UsablePoints(int balance, int deductible) {
  constexpr int step = 100;
  // Full cover is taken as it is: 6000 for 5050 gives 5050. A smaller balance is cut to whole
  // hundreds, 1234 to 1200 and 99 to 0. Division rounds toward zero, so -1 gives 0 as well.
  return balance >= deductible ? deductible : balance / step * step;
}

void ConfirmOrderPanel::ReadBalance() {
  IntegralData::Instance()->IntegralGet(whileAlive(this, [this](int balance) {
    usablePoints = UsablePoints(balance, Sku().linePrice);
    currentCoin->text = "（当前共计" + IntegralData::Told(balance) + "积分）";
    dikouText->text = "积分抵扣：可用" + std::to_string(usablePoints) + "积分抵用" +
                      std::to_string(usablePoints / Money::pointsPerYuan) + ".00元";
    ShowAmount();
  }));
}

void ConfirmOrderPanel::UsePoints(bool isOn) {
  useCoin = isOn;
  openCoinBtn->setActive(isOn);
  closeCoinBtn->setActive(!isOn);
  Input::focus = isOn ? openCoinBtn : closeCoinBtn;
  if (!productOrderData.skuList.empty()) ShowAmount();
}

int ConfirmOrderPanel::LeftToPay() const {
  // Whole yuan only, in fen: 200 points at ten to the yuan cover 2000, so a price of 4990 leaves
  // 2990 and one of 1990 leaves 0, not -10.
  const int covered = useCoin ? usablePoints / Money::pointsPerYuan * Money::fenPerYuan : 0;
  return std::max(0, Sku().realPrice - covered);
}
void ConfirmOrderPanel::ShowAmount() { actualyPayNumText->text = "实际金额:" + Money::toTheFen(LeftToPay()) + "元"; }

// ---- ordering ----

bool ConfirmOrderPanel::MayOrder() {
  if (cover->active() || PlatformCallBack::IsPaying()) return false;
  const bool isOffered = !productOrderData.skuList.empty(), hasGoal = isHasAdress || !NeedsAddress();
  if (!isOffered) PanelMgr::OpenPopUp("这件商品暂时不能购买");
  else if (!hasGoal) PanelMgr::OpenPopUp("请您先添加地址");
  return isOffered && hasGoal;
}

void ConfirmOrderPanel::OnOrderBtnClick() {
  if (QB::Sys->IsIOS()) return ChooseChannel();
  if (!MayOrder() || !QB::Sys->IsAndroid()) return;
  // A zero amount goes the way of points only if points are on, since Fill asks for a deduction
  // only then.
  if (useCoin && LeftToPay() == 0) OrderWithPoints();
  else OrderThroughHost();
}

void ConfirmOrderPanel::ChooseChannel() {
  if (!MayOrder()) return;
  if (useCoin && LeftToPay() == 0) OrderWithPoints();
  else PanelMgr::Open(UIPanelType::OrderChannel, {Handler<int>(this, &ConfirmOrderPanel::PlaceOrder)});
}

void ConfirmOrderPanel::Fill(UF_PlaceOrderRequest& order, const std::string& payChannelType) const {
  const GlobalConfig& build = *GlobalConfig::Instance();
  PlayerContactInfo contact = DataMgr::Instance()->playerContactInfo.value_or(PlayerContactInfo());
  // Goods in rehearsal go nowhere, so the request carries no name, phone or address even if one is
  // kept.
  if (!NeedsAddress()) contact = {};
  Value extra = Value::map();
  extra.add("price", Money::price(Sku().realPrice));
  order.channelCode = build.channelStr();
  order.clientAddress = contact.province + contact.city + contact.area + contact.detailAddress;
  order.clientId = ID::usrId;
  order.clientName = contact.realName;
  order.clientPhone = contact.phone;
  order.extra = toJson(extra);
  order.groupName = "mall";
  order.openId = ID::openId;
  order.payChannelType = payChannelType;
  order.skuCode = Sku().code;
  order.skuQuantity = 1;
  order.appCode = build.appCode();
  order.test = build.isTest();
  // Only the kind of points is named, not how many, so the reply's totalPrice tells what is still
  // owed.
  order.deductionType = useCoin ? IntegralData::goldType : "";
}

// On success the cover stays up for the caller to deal with; on failure Failed has already lowered
// it.
bool ConfirmOrderPanel::IsPlaced(const UF_PlaceOrderResponseAndroid& reply) {
  if (!reply.code) return true;
  Log::Info("pay failed " + reply.text);
  Failed(reply.code == ReplyCode::soldOut ? "库存不足" : reply.outcome().Words("下单异常"));
  return false;
}

void ConfirmOrderPanel::OrderWithPoints() {
  ShowCover(true);
  UF_PlaceOrderRequest order;
  Fill(order, PayDefine::WXPAY);
  const auto take = [this](const UF_PlaceOrderResponseAndroid& reply) {
    if (!IsPlaced(reply)) return;
    if (reply.data.order.totalPrice == 0) {
      Succeed();
      return;
    }
    ShowCover(false);  // the points have become fewer meanwhile
    // Reads the points again so that the amount is right and the next tap takes the way that still
    // fits it.
    ReadBalance();
  };
  WebMgr::PlaceOrderGoods(order, whileAlive(this, take));
}

void ConfirmOrderPanel::OrderThroughHost() {
  ShowCover(true);
  UF_PlaceOrderRequestAndroid order;
  Fill(order, PayDefine::WXPAY);
  order.token = WebConnector::Token();
  order.pageName = "QB_orderToy_column";
  order.pageType = "column";
  order.apkVersion = GlobalConfig::Instance()->VersionCode();
  order.baseApiUrl = WebMgr::urlPrefix;
  order.videoCode = Sku().code;
  // The callback must stand before the host is called, or a quick answer would find none.
  AwaitHost("code", "购买失败");
  Pay::MallPay(toJson(order));
}

void ConfirmOrderPanel::PlaceOrder(int channel) {
  ShowCover(true);
  const bool isByCode = channel == PayChannel::WeChat && !PlatformCallBack::IsWechatInstalled();
  UF_PlaceOrderRequest order;
  Fill(order, isByCode ? payByCode : PayChannel::typeOf(channel));
  if (QB::Sys->IsIOS()) order.test = false;
  const auto take = [=, this](const UF_PlaceOrderResponseAndroid& reply) {
    if (!IsPlaced(reply)) return;
    const Value& forHost = reply.data.sdkParameter;
    if (isByCode) {
      ShowCover(false);
      const QRPayPanel::ToDoData code{forHost["qrCode"].text(), forHost["orderId"].text(), Goods().isVGoods,
                                      productOrderData.name, Goods().isRehearsal};
      PanelMgr::Open(UIPanelType::QRPay, {code});
    } else if (QB::Sys->IsIOS()) {
      PayOnIOS(reply.data.order.payChannelType, toJson(forHost));
    } else {
      PayOnAndroid(channel, reply.data.order.payChannelType, toJson(forHost));
    }
  };
  WebMgr::PlaceOrderGoods(order, whileAlive(this, take));
}

void ConfirmOrderPanel::PayOnAndroid(int channel, const std::string& payType, const std::string& sdkParameter) {
  AwaitHost("responseCode", "下单异常");
  // XiaoMi pays only after a login that yields a uid above 0; otherwise the cover is lowered and
  // no payment starts.
  if (channel != PayChannel::XiaoMi) {
    PlatformCallBack::SetWXAppId(GlobalConfig::Instance()->wx.appId);
    return PlatformCallBack::GoodsPay(payType, sdkParameter);
  }
  PlatformCallBack::XiaoMiLoginCallback = whileAlive(this, [=, this](const XiaoMiResponse& user) {
    PlatformCallBack::XiaoMiLoginCallback = {};
    if (user.uid > 0) PlatformCallBack::GoodsPay(payType, sdkParameter);
    else ShowCover(false);
  });
  PlatformCallBack::XiaoMiLogin(true);
}

void ConfirmOrderPanel::PayOnIOS(const std::string& payType, const std::string& sdkParameter) {
  PlatformCallBack::ThirdPayCallback = whileAlive(this, [this](const std::string& res) {
    // "0" means paid and "1" means failed; any other value leaves the callback in place for the
    // next one.
    if (res != "0" && res != "1") return;  // a step on the way
    PlatformCallBack::ThirdPayCallback = {};
    if (res == "0") Succeed();
    else Failed("购买失败");
  });
  PlatformCallBack::SetWXAppId(GlobalConfig::Instance()->wx.appId);
  PlatformCallBack::IOSThirdPay(payType, sdkParameter);
}

void ConfirmOrderPanel::AwaitHost(const char* codeName, const std::string& failure) {
  PlatformCallBack::ThirdPayCallback = whileAlive(this, [=, this](const std::string& res) {
    PlatformCallBack::ThirdPayCallback = {};
    Log::Info("ThirdPayCallback-->>>" + res);
    if (Pay::SaysPaid(res, codeName)) Succeed();
    else Failed(failure);
  });
}

// ---- the end ----

void ConfirmOrderPanel::ShowCover(bool isShown) {
  // The cover's active state is also the busy flag that MayOrder and OnBackHandler read.
  cover->setActive(isShown);
  form->interactable = !isShown;
}
void ConfirmOrderPanel::Failed(const std::string& word) {
  ShowCover(false);
  DoubtfulPayment::TellOf(word);
}

// Payment can be confirmed while something else lies on top; the loop waits frame by frame until
// this page is in front, so that ShowSuccess can close it.
Routine ConfirmOrderPanel::Succeed() {
  while (!inThisPanel) co_await nextFrame();
  ShowSuccess(Goods());
}

void ConfirmOrderPanel::ShowSuccess(const GoodsPaySuccessPanel::ToDoData& bought) {
  UIManager& ui = *UIManager::Instance();
  bool replacesOpener = false;
  if (Instance && Instance->inThisPanel) {
    Instance->Close();
    // Asked after Close, when the page below is current: that page is replaced as well unless it
    // is MapPrimary.
    replacesOpener = ui.Current() != ui.GetPanel(UIPanelType::MapPrimary);
  }
  ui.PushPanel(UIPanelType::GoodsPaySuccess, replacesOpener, {bought});
}

FOR_PARENTS(ConfirmOrderPanel)

}  // namespace app
