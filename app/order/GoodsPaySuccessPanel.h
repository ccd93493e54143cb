// The end of every payment for goods.
#pragma once
#include "app/order/ClosablePanel.h"

namespace app {

class GoodsPaySuccessPanel : public ClosablePanel {
 public:
  struct ToDoData {
    std::string goodsName;
    bool isVGoods = false;     // nothing is sent by post
    bool isRehearsal = false;  // nothing is sent at all
  };
  Ref<Node> realGoods, virtGoods, triedGoods, seeOrderBtn;
  Ref<Text> realnameText, virtnameText, triedNameText;
  FIELDS(ClosablePanel, realGoods, virtGoods, triedGoods, seeOrderBtn, realnameText, virtnameText, triedNameText)

  void wake() override;
  void OnEnter(const Args& args) override;
  std::string AccessName() const override { return "QB_paySuccess_column"; }
};

}  // namespace app
