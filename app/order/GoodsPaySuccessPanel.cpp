#include "app/order/GoodsPaySuccessPanel.h"

#include "app/core/Log.h"

namespace app {

void GoodsPaySuccessPanel::wake() {
  ClosablePanel::wake();
  UIEventManager::AddOnClickHandler(seeOrderBtn,
                                    [] { UIManager::Instance()->PushPanel(UIPanelType::GiftOrder, true); });
}

void GoodsPaySuccessPanel::OnEnter(const Args& args) {
  ClosablePanel::OnEnter(args);
  // Opened without data, the panel shows realGoods with an empty name.
  const ToDoData bought = args.get<ToDoData>() ? *args.get<ToDoData>() : ToDoData();
  Log::Debug(std::string("isVgoods:") + (bought.isVGoods ? "True" : "False"));
  realGoods->setActive(!bought.isVGoods && !bought.isRehearsal);
  virtGoods->setActive(bought.isVGoods);
  triedGoods->setActive(bought.isRehearsal);
  seeOrderBtn->setActive(!bought.isVGoods);
  // seeOrderBtn is hidden for virtual goods, so closeBtn moves to the middle.
  if (bought.isVGoods) closeBtn->position.x = 0;
  (bought.isVGoods ? virtnameText : realnameText)->text = "恭喜获得" + bought.goodsName;
  triedNameText->text = "“" + bought.goodsName + "”试买成功";
}

COMPONENT(GoodsPaySuccessPanel)

}  // namespace app
