// The order of goods: what they are, where they go, how many points count, and what is left to pay. The panel opens
// with the product, a GetProductByCodeResponseProduct.
#pragma once
#include "app/net/records/Orders.h"
#include "app/order/GoodsPaySuccessPanel.h"

namespace app {

struct ContactInfoData;

class ConfirmOrderPanel : public ClosablePanel {
 public:
  Ref<Node> form, cover, addressTrans, addAdressBtn, rehearsal, reviseBtn, orderBtn, channelBtn, openCoinBtn,
      closeCoinBtn;
  Ref<Text> giftName, description, price, currentCoin, dikouText, actualyPayNumText, realNameText, addressText,
      phoneText;
  Ref<Picture> giftImg;
  FIELDS(ClosablePanel, form, cover, addressTrans, addAdressBtn, rehearsal, reviseBtn, orderBtn, channelBtn,
         openCoinBtn, closeCoinBtn, giftName, description, price, currentCoin, dikouText, actualyPayNumText,
         realNameText, addressText, phoneText, giftImg)

  static inline Ref<ConfirmOrderPanel> Instance;
  void updateAddressState();
  static int UsablePoints(int balance, int deductible);
  // The result takes the place of this page and of the one that led to it, if they are what is on the screen.
  static void ShowSuccess(const GoodsPaySuccessPanel::ToDoData& bought);

  void wake() override;
  void OnEnter(const Args& args) override;
  void OnBackHandler() override;
  void destroyed() override;
  std::string AccessName() const override { return "QB_mallPayment_column"; }

 private:
  const ProductSkuListData& Sku() const { return productOrderData.skuList.front(); }
  GoodsPaySuccessPanel::ToDoData Goods() const;
  void ShowAddress(const ContactInfoData* address);
  void ShowGoal();  // where the goods go
  bool NeedsAddress() const { return !productOrderData.rehearsal; }
  void ReadBalance();
  void UsePoints(bool isOn);
  void ShowAmount();
  int LeftToPay() const;  // fen

  bool MayOrder();
  void OnOrderBtnClick();
  void ChooseChannel();
  void Fill(UF_PlaceOrderRequest& order, const std::string& payChannelType) const;
  void OrderWithPoints();
  void OrderThroughHost();
  void PlaceOrder(int channel);
  bool IsPlaced(const UF_PlaceOrderResponseAndroid& reply);
  void PayOnAndroid(int channel, const std::string& payType, const std::string& sdkParameter);
  void PayOnIOS(const std::string& payType, const std::string& sdkParameter);
  void AwaitHost(const char* codeName, const std::string& failure);
  void ShowCover(bool isShown);
  void Failed(const std::string& word);
  Routine Succeed();

  GetProductByCodeResponseProduct productOrderData;
  bool isHasAdress = false, useCoin = true;
  int usablePoints = 0;
};

}  // namespace app
