// Without WeChat on this device a parent pays by scanning a code with another one. The page asks the order system every
// few seconds whether that has happened.
#pragma once
#include "app/order/GoodsPaySuccessPanel.h"
#include "app/ui/QRCode.h"

namespace app {

class QRPayPanel : public ClosablePanel {
 public:
  struct ToDoData {
    std::string payURL, orderNo;
    bool isVirtual = false;
    std::string goodsName;
    bool isRehearsal = false;
  };
  Ref<QRPicture> qrImage;
  Ref<Node> scanBtn;
  Ref<Text> goodsName, state;
  FIELDS(ClosablePanel, qrImage, scanBtn, goodsName, state)

  void wake() override;
  void OnEnter(const Args& args) override;
  void Close() override;
  void OnBackHandler() override {}  // a child's key must not take the code from under the parent's camera

 private:
  Routine Poll();
  Routine ShowPaid();
  void GiveUp(const std::string& why);
  GoodsPaySuccessPanel::ToDoData Goods() const {
    return {orderData.goodsName, orderData.isVirtual, orderData.isRehearsal};
  }
  ToDoData orderData;
  Routine polling;
};

}  // namespace app
