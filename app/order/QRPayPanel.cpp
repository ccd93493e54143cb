#include "app/order/QRPayPanel.h"

#include "app/account/PlatformCallBack.h"
#include "app/core/Log.h"
#include "app/data/WhileAlive.h"
#include "app/net/WebMgr.h"
#include "app/order/ConfirmOrderPanel.h"
#include "app/ui/ForParents.h"

namespace app {

void QRPayPanel::wake() {
  ClosablePanel::wake();
  UIEventManager::AddOnClickHandler(scanBtn, [this] { PlatformCallBack::ScanPayCode(orderData.payURL); });
}

void QRPayPanel::OnEnter(const Args& args) {
  ClosablePanel::OnEnter(args);
  if (const ToDoData* given = args.get<ToDoData>()) orderData = *given;
  goodsName->text = orderData.goodsName;
  polling.stop();
  if (qrImage->Show(orderData.payURL)) polling = Poll();
  else GiveUp("没有拿到付款码，请重新下单");
}

// A parent who has just paid and does not wait for the next round must not be left to order again.
void QRPayPanel::Close() {
  const auto take = [bought = Goods(), page = ConfirmOrderPanel::Instance](const GetOrderStateResponse& reply) {
    if (reply.status == "paid" && page && page->inThisPanel) ConfirmOrderPanel::ShowSuccess(bought);
  };
  if (polling.running()) WebMgr::GetOrderState.Quietly({{}, orderData.orderNo}, take);
  ClosablePanel::Close();
}

void QRPayPanel::GiveUp(const std::string& why) {
  polling.stop();
  state->text = why;
  qrImage->node().setActive(false);
  scanBtn->setActive(false);
}

// One request at a time: a slow answer is waited for in steps of the same period.
Routine QRPayPanel::Poll() {
  constexpr double period = 3;
  while (true) {
    const auto isAnswered = std::make_shared<bool>(false);
    const auto take = [=, this](const GetOrderStateResponse& reply) {
      *isAnswered = true;
      if (reply.code) Log::Warn(std::to_string(reply.code));
      else if (reply.status == "paid") ShowPaid();
      else if (reply.status == "closed") GiveUp("订单已关闭，没有扣款");
    };
    WebMgr::GetOrderState.Quietly({{}, orderData.orderNo}, whileAlive(this, take));
    do co_await seconds(period);
    while (!*isAnswered);
  }
}

// What lies on top of this page meanwhile is none of its business.
Routine QRPayPanel::ShowPaid() {
  polling.stop();
  while (!inThisPanel || PlatformCallBack::IsPaying()) co_await nextFrame();
  const GoodsPaySuccessPanel::ToDoData bought = Goods();
  ClosablePanel::Close();
  ConfirmOrderPanel::ShowSuccess(bought);
}

FOR_PARENTS(QRPayPanel)

}  // namespace app
