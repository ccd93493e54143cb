// The app's own page for memberships. An Android host sells them through the order manager, iOS through its store;
// OrderPanelChannels.cpp has the direct ways to WeChat, Alipay and Xiaomi.
#pragma once
#include <optional>

#include "app/order/OrderConfig.h"
#include "app/order/PreOrderPanel.h"

namespace app {

struct GoodsData {  // one product of the page
  std::string price, dsCode, orderType, productId;
  std::string sku;                                  // on iOS
  std::optional<QEMBOProductConfig> productConfig;  // on Android
};

// Logs the end of a payment through a channel, and tells the parent when it failed. `callBack` hears of success.
void payComplete(const GoodsData& data, const std::string& res, Handler<std::string> callBack);

class OrderPanel : public BasePanel {
 public:
  Ref<Node> closeBtn, popUpObj, offer, notice, retryBtn, orderTipBtn, serviceTipBtn, privateTipBtn, btn_describe,
      btn_myOrder, btn_letter;
  Ref<Picture> bg;
  Ref<Text> status, conditions, noticeText;
  Ref<Lock> lockUI;
  std::vector<Ref<Node>> btnLocations;
  std::vector<std::string> orderTypeImgs;  // year, quarter, month, month that renews itself
  FIELDS(BasePanel, closeBtn, popUpObj, offer, notice, retryBtn, orderTipBtn, serviceTipBtn, privateTipBtn,
         btn_describe, btn_myOrder, btn_letter, bg, status, conditions, noticeText, lockUI, btnLocations, orderTypeImgs)

  static inline Ref<OrderPanel> Instance;
  int BtnIndex = 0;  // of the place pressed last
  std::vector<GoodsData> goodsList;
  const GoodsData* GetGoodsData() const;  // null: that place is empty

  void RefreshPage();
  void OnBuyClick(int index);

  // ---- pay channels, and pages that a column lays out with prices of its own ----
  void selectChannelComplete(int channel);
  void XiaoMiPay();  // after signing in there
  static std::string CreateSign(const std::string& ds, const std::string& userid);
  static std::string ChannelPayRecord(const GoodsData& goods, const std::string& payChannelType);
  void InitPage(const std::string& pageCode, Handler<> complete);
  void QueryAuthList();  // shows the products, and which of them the user holds

  void wake() override;
  void start() override;
  void destroyed() override;
  void OnEnter(const Args& args) override;
  void OnResume() override;
  void OnExit() override;
  void OnBackHandler() override;

  // ---- for others: nothing in the app calls these ----
  void InitBg(const std::string& pageCode, Handler<> complete);

 private:
  void Close();
  void RaiseLock();
  void Arrive();
  void InitAndroidPage(Handler<> complete);
  void InitIOSPage(Handler<> complete);
  void ReadColumn(const std::string& pageCode, Handler<const UnitColumnGroup&> take, Handler<> complete);
  void ShowBackground(const std::string& path);
  void ShowGoods(Node& place, const GoodsData& goods);
  void ShowNotice(const std::string& text, bool canRetry);
  void ShowStatus();
  std::string Status() const;
  static std::string Conditions();
  Routine PlaySoundPayHelp();

  void ShowCover(bool isShown);
  bool IsBuying() const { return popUpObj->active(); }
  void BuyByAndroid(const QEMBOProductConfig& product);
  void BuyByIOS(const GoodsData& goods);
  void PayInStore(const GoodsData& goods, const UF_PlaceOrderResponse& placed);
  void StoreAnswered(const GoodsData& goods, const std::string& result);
  void AwaitChannel(const GoodsData& goods);
  void Bought();
  void Failed(const std::string& word);

  PreOrderPanel::Param m_param;
  std::string defaultBg;
  std::string reason;  // why it opened in place of a game that is free at other times
  bool hasSpoken = false;
};

}  // namespace app
