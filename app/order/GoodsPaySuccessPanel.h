// The end of every payment for goods.
#pragma once
#include "app/order/ClosablePanel.h"

namespace app {

class GoodsPaySuccessPanel : public ClosablePanel {
 public:
  struct ToDoData {
    std::string goodsName;
    bool isVGoods = false;  // nothing is sent by post
  };
  Ref<Node> realGoods, virtGoods, seeOrderBtn;
  Ref<Text> realnameText, virtnameText;
  FIELDS(ClosablePanel, realGoods, virtGoods, seeOrderBtn, realnameText, virtnameText)

  void wake() override;
  void OnEnter(const Args& args) override;
  std::string TrailName() const override { return "QB_paySuccess_column"; }
};

}  // namespace app
