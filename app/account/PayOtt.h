// The one pay and account service of this build, behind the login and the order pages.
#pragma once
#include "app/account/AccountManager.h"
#include "app/net/records/Orders.h"
#include "app/ui/Args.h"

namespace app {

struct PayDefine {  // names of the ways to pay
  static constexpr const char *ALIPAY = "alipay.app.v2", *WXPAY = "weixin.app", *XIAOMIPAY = "xiaomi.app";
};

class PayOtt {
 public:
  void Init(Handler<> complete) { complete(); }
  void GetUserId(Handler<const std::string&> callback);  // and which outside accounts lead to it, in DataMgr

  static void ParseUserBindInfo(const QEMBOBindInfo& bound);

  // Held products: all are told to the orders, then the handler hears once whether the user is a member.
  void RegisterAuthCallback(Handler<int, bool> handler) { authCallback = handler; }
  void AuthAction();

  void PayAction();                          // opens the order page of this build
  void PushPayPanel(const Args& fromWhere);  // the same, and the usage trail learns where the wish to buy arose
  void PayExit(bool isSuccess, const std::string& response);
  void PayCallBack(const std::string& json);  // a PayCallBackData
  static int ProductIndex(const std::string& productId);
  std::string GetOrderType() const { return "free"; }
  std::vector<int> orderTypeList;
  std::string payProductId;  // of the last reply

  // Moments at which the pay services of other editions have work to do.
  void AuthCallBackEnd(int /*orderIndex*/, bool /*isSuccess*/) {}
  void PayCallBackEnd(int /*orderIndex*/, bool /*isSuccess*/, const std::string& /*responseContent*/) {}

  static inline Handler<const std::string& /*address*/> openH5Order;  // the order room sets it

  // ---- for others: nothing in the app calls these ----
  void BeforeEnterOrderPnl() { PayAction(); }
  void AddOrderType(int productIndex);
  int PayPanelInit() { return 0; }
  void CancelOrder() {}
  void AppQuit() {}

 private:
  Handler<int, bool> authCallback;
};

}  // namespace app
