// The page of one good: its pictures, what it costs, and the way to its order.
#pragma once
#include "app/net/records/Orders.h"
#include "app/order/ClosablePanel.h"
#include "engine/ui.h"

namespace app {

class GiftDetailsPanel : public ClosablePanel {
 public:
  struct ToDoData {
    std::string giftCode;  // of a product, or of a gift
  };
  Ref<Node> details, rehearsal, giftImg, buyBtn, good_img_item, board_totop, srollViewContent;
  Ref<Text> giftName, description, price, integral;
  FIELDS(ClosablePanel, details, rehearsal, giftImg, buyBtn, good_img_item, board_totop, srollViewContent, giftName,
         description, price, integral)

  void wake() override;
  void OnEnter(const Args& args) override;
  void OnResume() override;

 private:
  static void AddLogByGiftCode(const std::string& gCode);
  void InitUI();
  void Show(const GetProductByCodeResponse& reply);
  void LoadDesImg();
  void OnUp2Top();
  void Buy();
  ToDoData giftData;
  GetProductByCodeResponseProduct productOrderData;
};

}  // namespace app
