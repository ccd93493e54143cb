// How payments reach the host, and its replies the app. PlatformCallBack has all of this.
//
// The desktop's host pays in a window of its own, in which no money moves: see HostCashier.cpp. It takes one payment
// at a time.
#pragma once
#include <string>
#include <vector>

#include "app/account/OrderDataMgr.h"
#include "engine/handler.h"

namespace app {
using namespace eng;

struct HostPay {
  // Hears the result of all payments but MallPay's. A page sets it before it pays, and clears it when it closes.
  static inline Handler<const std::string&> ThirdPayCallback;
  static void PayCallBack(const std::string& reply);  // the host's message
  static bool IsPaying();
  static inline bool wasCancelled = false;  // by the parent, who has been told: nothing has failed
  static inline bool isUncharged = false;   // the latest payment has ended, and the host knows that it took nothing

  // ---- Android: {"code": 0, "responseCode": 0} when it was paid ----
  static void MallPay(const std::string& paramStr,
                      Handler<const std::string&> callBack);  // the host places the order, too
  static void WXPay(const std::string& /*userId*/, const std::string& paramStr) { SignedPay(paramStr); }
  static void AliPay(const std::string& /*userId*/, const std::string& paramStr) { SignedPay(paramStr); }
  static void XiaoMiPay(const std::string& /*userId*/, const std::string& paramStr) { SignedPay(paramStr); }
  static void GoodsPay(const std::string& payType, const std::string& paramStr);  // of an order that the app has placed
  static void SetWXAppId(const std::string& appId);
  static void HuaWeiOrderTraceCallBack(const std::string& msg);  // that store tells each step of an order

  // ---- iOS ----
  static void RegisteOrderInfo(const std::string& deviceCode, const std::string& appCode, const std::string& sourceCode,
                               const std::string& apkVersion, const std::string& failUrl, const std::string& apiUrl,
                               const std::string& testApiUrl);
  static void ApplePay(const std::string& productId,
                       const std::string& orderId);  // "9": paid, "5": bought before, "2", "7", "10"
  static void IOSThirdPay(const std::string& payChannelType, const std::string& sdkParameter);  // "0": paid, "1": not
  static inline Handler<> AppStoreOrderCallBack;  // the host's message: the store sends a parent to the order page
  static inline bool isAppStoreToOrderCallback = false;  // that has happened, so no lock needs to ask for one

  // ---- voice platforms sell a month at their own cashiers ----
  static void ZuvirePay();
  static void ShowAligenieCashier();                       // no reply comes; the app is in front again when it is over
  static inline Signal<bool> OnApplicationFocus{nullptr};  // a cashier has come in front of the app (false), has gone

  // The desktop stands in for the telephone that scans a code. As with that one, only the order system learns the end.
  static void ScanPayCode(const std::string& payURL);

 private:
  static void SignedPay(const std::string& record);
};

struct Pay {
  // The salt of order signs, a setting of the build: the built-in text "Data/pay_salt.txt". It is never logged.
  static const std::string& secretKey();
  static inline const std::vector<std::string> productIds{OrderDataMgr::PRODUCT, OrderDataMgr::PRODUCT_BAS,
                                                          OrderDataMgr::PRODUCT_INC, OrderDataMgr::PRODUCT_ADV};
  static void MallPay(const std::string& parms);  // the reply goes to ThirdPayCallback

  // A reply counts as paid only when that code is there, and 0.
  static bool SaysPaid(const std::string& reply, const char* codeName);
};

}  // namespace app
