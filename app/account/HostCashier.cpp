// The desktop's stand-in for a pay service. It asks the order system what an order costs, lets the parent pay, cancel
// or play a bank that refuses, and tells the order system which it was. No money moves. As a telephone asks for a
// password, it asks the parents' question, so that no child buys alone.
#include "app/account/AccountManager.h"
#include "app/account/DoubtfulPayment.h"
#include "app/account/PlatformCallBack.h"
#include "app/core/AppConfig.h"
#include "app/core/GameEntry.h"
#include "app/core/GlobalConfig.h"
#include "app/core/Log.h"
#include "app/data/DataMgr.h"
#include "app/net/ID.h"
#include "app/net/OwnService.h"
#include "app/net/TrailManager.h"
#include "app/net/WebMgr.h"
#include "app/net/records/Logs.h"
#include "app/net/records/Orders.h"
#include "app/ui/ForParents.h"
#include "app/ui/InputMgr.h"
#include "app/ui/Lock.h"
#include "app/ui/UIEventManager.h"
#include "app/ui/UIManager.h"
#include "service/Money.h"
#include "service/ReplyCode.h"

namespace app {

namespace {

// The order counts. Paid must stay 0, since replyAsAndroid sends the number as the code and
// Pay::SaysPaid takes 0 for paid. End treats everything from Cancelled on, except Unknown, as not
// charged, so a new outcome belongs on the right side of Cancelled.
enum class Payment { Paid, PaidBefore, Cancelled, Refused, Failed, SoldOut, NotTaken, Unknown };

const char* wordFor(Payment outcome) {
  switch (outcome) {
    case Payment::Paid: return "付款成功";
    case Payment::PaidBefore: return "这笔订单已经付过款了";
    case Payment::Cancelled: return "已取消付款，没有扣款";
    case Payment::Refused: return "付款被拒绝，没有扣款";
    case Payment::SoldOut: return "库存不足，没有扣款";
    case Payment::NotTaken: return "这个服务不收模拟付款，没有扣款";
    case Payment::Unknown: return "还没有收到付款结果";
    default: return "付款没有成功，没有扣款";
  }
}

// Serves both as the reply to requests about an order and as the record of an order that the
// window has placed itself. A totalPrice of 0 means that the price is not known.
struct OrderState : GetOrderStateResponse {
  std::string name, productCode;
  int totalPrice = 0;
  void fields(FieldList& list) {
    GetOrderStateResponse::fields(list);
    OwnService::Add(list, "name, productCode, totalPrice", {name, productCode, totalPrice});
  }
};

}  // namespace

// One window for one payment. Begin opens it, then Place has an order made, or Charge takes one
// that exists; both lead to Offer, which shows the window. From there the way goes through
// AskParent, Accept and Accepted, or through Decline and Closed. Each way finishes in End, which
// reports the outcome to done.
class HostCashier : public Component {
 public:
  Ref<Node> window, sheet, payBtn, cancelBtn, refuseBtn;
  Ref<Text> goods, forWhom, amount, remark;
  Ref<Lock> lock;
  FIELDS(Component, window, sheet, payBtn, cancelBtn, refuseBtn, goods, forWhom, amount, remark, lock)

  static inline Ref<HostCashier> open;
  // Set by HostPay::MallPay alone. While it is there, PayCallBack gives it the reply instead of
  // ThirdPayCallback.
  Handler<const std::string&> mallReply;
  bool leavesOrderOpen = false;  // a code can be scanned again

  // Absent when another payment is under way, or the window is missing.
  static Ref<HostCashier> Begin(Handler<Payment> done);
  void Place(const std::string& url, const std::string& record);
  void Charge(const std::string& order);
  void End(Payment outcome);

  void wake() override;
  void update() override;

 private:
  void Placed(const UF_PlaceOrderResponse& reply);
  void Offer(const OrderState& order);
  void Show(bool isShown);
  void AskParent();
  void EndQuestion();
  void Tell(const char* path, Handler<const OrderState&> then);
  void Accept();
  void Accepted(const OrderState& order);
  void Decline(Payment why);
  // Where the order must stay open, or the service is a foreign one, the order is only read.
  // Closed then still learns whether it was paid.
  const char* DeclinePath() const {
    const bool closesOrder = !leavesOrderOpen && OwnService::IsHere();
    return closesOrder ? "/united/order/close" : "/united/order/get";
  }
  void Closed(const OrderState& order);

  Handler<Payment> done;
  OrderState placed;  // what the window's own order is for
  std::string orderId;
  // Keeps the reason while the request of Decline runs; Closed reports it unless the order turns
  // out to be paid.
  Payment declined = Payment::Failed;
  bool isParent = false;   // the question was answered
  bool isInDoubt = false;  // a payment went out, and no answer came
  Ref<Node> focusBefore;
};
FOR_PARENTS(HostCashier)

Ref<HostCashier> HostCashier::Begin(Handler<Payment> done) {
  // The running payment is left alone and the new done is not called, so the caller has only the
  // empty Ref to go by. A missing window, below, does report Failed through done.
  if (HostPay::IsPaying()) {
    PlatformCallBack::Toast("上一笔付款还没有完成");
    return {};
  }
  std::string error;
  const std::shared_ptr<Bundle> bundle = Bundle::open(PathConfig::builtin + "/UIPanel/HostCashier.ab", error);
  if (!bundle) {
    Log::Error("the window for payments is missing: " + error);
    done(Payment::Failed);
    return {};
  }
  open = UIManager::Instance()->TopLayer().add(bundle->make()).get<HostCashier>();
  open->done = done;
  // Both flags speak of the latest payment, so what the one before left in them is cleared here.
  HostPay::wasCancelled = HostPay::isUncharged = false;
  return open;
}

void HostCashier::wake() {
  UIEventManager::AddOnClickHandler(payBtn, {this, &HostCashier::AskParent});
  UIEventManager::AddOnClickHandler(cancelBtn, [this] { Decline(Payment::Cancelled); });
  UIEventManager::AddOnClickHandler(refuseBtn, [this] { Decline(Payment::Refused); });
  lock->closeAction = {this, &HostCashier::EndQuestion};
  // isParent is set first, so a second press on the pay button in this window asks no question
  // again. EndQuestion must come before Accept: it puts the focus on the cancel button, and hiding
  // the window afterwards gives the focus back to where it was before.
  lock->correctAction = [this] {
    isParent = true;
    EndQuestion();
    Accept();
  };
}
void HostCashier::update() {
  // While the window is hidden a request is running, and Esc does nothing. Otherwise the first Esc
  // closes an open question, and the next one cancels the payment.
  if (!window->active() || !InputMgr::GetKeyDown(KeyCodeInput::Esc)) return;
  if (lock->node().active()) EndQuestion();
  else Decline(Payment::Cancelled);
}

// It is away while a request runs, so that it can neither be pressed twice nor hide the no-network panel.
void HostCashier::Show(bool isShown) {
  // Showing a window that is already shown would store its own button in focusBefore, and the page
  // behind would not get its focus back.
  if (window->active() == isShown) return;
  window->setActive(isShown);
  UIManager::Instance()->PopLayer().interactable = !isShown;
  if (isShown) focusBefore = Input::focus;
  Input::focus = isShown ? cancelBtn : focusBefore;  // a child who presses OK twice buys nothing
}

void HostCashier::Tell(const char* path, Handler<const OrderState&> then) {
  GetOrderStateRequest request;
  request.orderId = orderId;
  WebConnector::HttpSendServer(addressOf(Server::Order, path), request, then);
}

void HostCashier::Place(const std::string& url, const std::string& record) {
  WebConnector::HttpSendServer<UF_PlaceOrderResponse>(url, record, {this, &HostCashier::Placed});
}
// An error code ends the payment before the order is looked at. Name, product and price are kept
// in placed, because a foreign service will not tell them when Offer asks.
void HostCashier::Placed(const UF_PlaceOrderResponse& reply) {
  if (reply.code) return End(reply.code == ReplyCode::soldOut ? Payment::SoldOut : Payment::Failed);
  const UF_PlaceOrderResponseDataOrder& order = reply.data.order;
  if (order.status == "paid") return End(Payment::Paid);  // points have covered it
  placed.totalPrice = order.totalPrice;
  if (!order.orderLineList.empty()) {
    placed.name = order.orderLineList.front().skuName;
    placed.productCode = order.orderLineList.front().productCode;
  }
  Charge(order.orderNo);
}

// The state is read before anything is offered, so an order that has been paid already is not
// offered again.
void HostCashier::Charge(const std::string& order) {
  orderId = order;
  Tell("/united/order/get", {this, &HostCashier::Offer});
}
void HostCashier::Offer(const OrderState& state) {
  // The status is judged before the code: a paid order ends as PaidBefore even if the reply
  // carries an error code.
  if (state.status == "paid") return End(Payment::PaidBefore);
  if (state.code) return End(Payment::Failed);
  const OrderState& order = OwnService::IsHere() ? state : placed;  // others tell no more than whether it is paid
  goods->text = order.name;
  const bool isMembership = order.productCode == OrderDataMgr::PRODUCT;
  constexpr float font = 28, cardWidth = 740;
  const std::string child = QB::Account->GetUserInfo().nickname;
  forWhom->text = isMembership ? "给“" + child + "”开通，其他孩子要另外开通" : "";
  forWhom->fit(font, cardWidth);
  // The price is 0 when a foreign service's order was not placed by this window, since placed is
  // then untouched. Words stand in for the sum.
  amount->text = order.totalPrice ? Money::price(order.totalPrice) + "元" : "按订单金额";
  if (!OwnService::IsHere()) remark->text = "这个服务不收模拟付款，在这里付不了款";
  Show(true);
  // Sent once per window, not each time that Show hides or shows it. End sends the true that
  // belongs to it, even for a payment that ended before it was offered.
  HostPay::OnApplicationFocus(false);
}

void HostCashier::AskParent() {
  if (isParent) return Accept();
  // The sheet under the question takes no presses until EndQuestion, which runs for a right answer
  // and for a closed question alike.
  sheet->interactable = false;
  lock->Create(LockType::Multiplication);
}
void HostCashier::EndQuestion() {
  lock->Hide();
  sheet->interactable = true;
  Input::focus = cancelBtn;
}

void HostCashier::Accept() {
  // A foreign service is not asked to pay at all. Decline then only reads the order's state.
  if (!OwnService::IsHere()) return Decline(Payment::NotTaken);
  Show(false);
  Tell("/united/order/pay", {this, &HostCashier::Accepted});
}
// Any reply other than WebConnector::Failed is a definite answer, so an order that is not paid is
// declined. After Failed the payment may have gone through, so the window returns with isInDoubt
// set, and a new press repeats the request for the same order.
void HostCashier::Accepted(const OrderState& order) {
  if (order.status == "paid") return End(Payment::Paid);
  if (order.code != WebConnector::Failed)
    return Decline(order.code == ReplyCode::soldOut ? Payment::SoldOut : Payment::Failed);
  isInDoubt = true;
  remark->text = "没有收到结果，请再点一次付款，不会重复购买";
  Show(true);
}

// The outcome is not reported yet. The order system is heard first, because it may know of a
// payment that the window does not.
void HostCashier::Decline(Payment why) {
  declined = why;
  Show(false);
  Tell(DeclinePath(), {this, &HostCashier::Closed});
}
// A paid order counts as Paid even after a cancel. If the order system answers without error, or
// no payment was in doubt, the reason given to Decline stands. Example: the pay request gets no
// answer, the parent cancels, and closing fails too; then DoubtfulPayment follows the order and
// the outcome is Unknown.
void HostCashier::Closed(const OrderState& order) {
  if (order.status == "paid") return End(Payment::Paid);
  if (!order.code || !isInDoubt) return End(declined);
  DoubtfulPayment::Instance()->Follow(orderId, DeclinePath());
  End(Payment::Unknown);
}

void HostCashier::End(Payment outcome) {
  if (outcome != Payment::Paid) PlatformCallBack::Toast(wordFor(outcome));
  HostPay::wasCancelled = outcome == Payment::Cancelled || outcome == Payment::NotTaken;
  // True for the outcomes from Cancelled (2) to NotTaken (6). Both flags are set before done runs,
  // so its handler can read them.
  HostPay::isUncharged = outcome >= Payment::Cancelled && outcome != Payment::Unknown;
  // The members are still used after this: done is called below, and PayCallBack looks up
  // mallReply through open, which is not cleared.
  node().destroy();
  done(outcome);
  HostPay::OnApplicationFocus(true);
}

// ---- the bridge ----

static void traceAsStore(Payment outcome) {
  OrderTraceLogRes trace;
  trace.group = "order";
  trace.action = "pay";
  // PaidBefore counts as a failure here, too.
  trace.result = outcome == Payment::Paid ? "success" : "fail";
  HostPay::HuaWeiOrderTraceCallBack(toJson(trace));
}

// The outcome's number goes out as both codes, so a cancelled payment is told as 2. The data field
// holds JSON as text, which its reader has to parse once more.
static void replyAsAndroid(Payment outcome) {
  if (isChannel(ChannelEnum::huawei_mobile)) traceAsStore(outcome);
  Value content = Value::map();
  content.add("responseContent", wordFor(outcome));
  Value reply = content;
  reply.add("code", int(outcome));
  reply.add("responseCode", int(outcome));
  reply.add("data", toJson(content));
  HostPay::PayCallBack(toJson(reply));
}

// Refused, Failed, SoldOut, NotTaken and Unknown all become "7".
static void replyAsAppStore(Payment outcome) {
  switch (outcome) {
    case Payment::Paid: return HostPay::PayCallBack("9");
    case Payment::PaidBefore: return HostPay::PayCallBack("5");
    case Payment::Cancelled: return HostPay::PayCallBack("2");
    default: return HostPay::PayCallBack("7");
  }
}

static void sellMonth(Handler<Payment> done) {
  UF_PlaceOrderRequest month;
  month.skuCode = "qembo_month";
  month.skuQuantity = 1;
  month.clientId = ID::usrId;
  month.channelCode = GlobalConfig::Instance()->channelStr();
  if (const Ref<HostCashier> cashier = HostCashier::Begin(done))
    cashier->Place(addressOf(Server::Api, UriName::uf_place_order), toJson(month));
}

// open still points to the last window after its end, so it has to be asked whether it has ended.
bool HostPay::IsPaying() { return HostCashier::open && !HostCashier::open->ended(); }

void HostPay::PayCallBack(const std::string& reply) {
  // The handler is taken out before it is called, so it hears one reply, and a later message goes
  // to ThirdPayCallback.
  if (HostCashier::open && HostCashier::open->mallReply) return std::exchange(HostCashier::open->mallReply, {})(reply);
  if (!ThirdPayCallback) Log::Warn("第三方支付回调为空");
  ThirdPayCallback(reply);
}

void HostPay::MallPay(const std::string& paramStr, Handler<const std::string&> callBack) {
  const Ref<HostCashier> cashier = HostCashier::Begin(replyAsAndroid);
  if (!cashier) return callBack({});
  // Set before the order is placed, so that each outcome from here on finds it.
  cashier->mallReply = callBack;
  cashier->Place(addressOf(Server::Api, UriName::uf_place_order), paramStr);
}

void HostPay::SignedPay(const std::string& record) {
  const Ref<HostCashier> cashier = HostCashier::Begin(replyAsAndroid);
  if (!cashier) return;
  if (OwnService::IsHere()) cashier->Place(addressOf(Server::Order, "/united/order/place"), record);
  else cashier->End(Payment::NotTaken);
}

void HostPay::GoodsPay(const std::string&, const std::string& paramStr) {
  if (const Ref<HostCashier> cashier = HostCashier::Begin(replyAsAndroid))
    cashier->Charge(jsonOf(paramStr)["orderId"].text());
}

void HostPay::ApplePay(const std::string&, const std::string& orderId) {
  if (const Ref<HostCashier> cashier = HostCashier::Begin(replyAsAppStore)) cashier->Charge(orderId);
}

void HostPay::IOSThirdPay(const std::string&, const std::string& sdkParameter) {
  // PaidBefore is told as "1", as is everything else but Paid.
  const auto reply = [](Payment outcome) { PayCallBack(outcome == Payment::Paid ? "0" : "1"); };
  if (const Ref<HostCashier> cashier = HostCashier::Begin(reply))
    cashier->Charge(jsonOf(sdkParameter)["orderId"].text());
}

void HostPay::ZuvirePay() {
  DataMgr::Instance()->Player.zuvirePayType = "month";
  sellMonth(replyAsAndroid);
}
void HostPay::ShowAligenieCashier() { sellMonth({}); }

void HostPay::ScanPayCode(const std::string& payURL) {
  const Ref<HostCashier> cashier = HostCashier::Begin({});
  if (!cashier) return;
  cashier->leavesOrderOpen = true;
  // The order's id is what follows the last '=': a text that ends in "id=A17" gives "A17". Without
  // a '=', rfind returns npos, adding 1 wraps it to 0, and the whole text is taken.
  cashier->Charge(payURL.substr(payURL.rfind('=') + 1));
}

// A native pay service needs these; the desktop's has no use for them.
void HostPay::SetWXAppId(const std::string& appId) { Log::Debug("SetWXAppId " + appId); }
void HostPay::RegisteOrderInfo(const std::string&, const std::string& appCode, const std::string& sourceCode,
                               const std::string&, const std::string&, const std::string&, const std::string&) {
  Log::Debug("RegisteOrderInfo " + appCode + " " + sourceCode);
}

void HostPay::HuaWeiOrderTraceCallBack(const std::string& msg) {
  Log::Info("HuaWeiOrderTraceCallBack  " + msg);
  QB::Trail->OrderTraceLog(msg);
}

const std::string& Pay::secretKey() {
  // Read at the first call and kept until the app ends. The text is cut at the first blank or line
  // break, so that a newline at the end of the file does not become part of the salt.
  static const std::string salt = [] {
    std::string text;
    PathConfig::ReadBuiltin("Data/pay_salt.txt", text);
    return text.substr(0, text.find_first_of(" \r\n"));
  }();
  return salt;
}

void Pay::MallPay(const std::string& parms) {
  // ThirdPayCallback is looked up when the reply comes, so the handler set at that moment hears
  // it.
  HostPay::MallPay(parms, [](const std::string& reply) { HostPay::ThirdPayCallback(reply); });
}

bool Pay::SaysPaid(const std::string& reply, const char* codeName) {
  const Value code = jsonOf(reply)[codeName];
  // Hosts may send the code as a number or as text: 0 and "0" both count as paid, 2 and "2" do
  // not.
  return code.kind() == Value::Int ? code.integer() == 0 : code.text() == "0";
}

}  // namespace app
