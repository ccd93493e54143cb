/*
 * Runs the windows of a purchase by points. The question keeps the data it was entered with and,
 * on a yes, hands an offer to PointsPurchase, whose outcome goes back to the handler in that data.
 * The day's limit leads on to the order panel, and the success shows the cost and closes itself
 * after a delay. Buttons are wired in wake, texts are filled in OnEnter.
 */
#include "app/shop/ShopPopups.h"

#include "app/core/Log.h"
#include "app/ui/PanelMgr.h"

namespace app {

// ---- the question ----

void PopIntegralShopCostIntegralPanel::wake() {
  ClosablePanel::wake();
  UIEventManager::AddOnClickHandler(btn_no, {this, &PopIntegralShopCostIntegralPanel::Close});
  UIEventManager::AddOnClickHandler(btn_yes, {this, &PopIntegralShopCostIntegralPanel::Confirm});
}

void PopIntegralShopCostIntegralPanel::OnEnter(const Args& args) {
  ClosablePanel::OnEnter(args);
  // Without arguments of this type the former question stays and is shown again.
  if (const ToDoData* given = args.get<ToDoData>()) todoData = *given;
  txt_title->text = todoData.txt_title;
  txt_num->text = std::to_string(todoData.cost_integral);
  Input::focus = btn_no;  // a press of OK by chance buys nothing
}

// Confirm turns input off, and back must not close the window during the payment either.
void PopIntegralShopCostIntegralPanel::OnBackHandler() {
  if (node().interactable) Close();
}

// It takes no input until the window that tells the outcome has closed over it.
void PopIntegralShopCostIntegralPanel::Confirm() {
  SetPanelInteractable(false);
  const PointsPurchase::Offer offer{.price = todoData.cost_integral,
                                    .description = todoData.cost_description,
                                    .isSpent = todoData.enableCostIntegral};
  PointsPurchase::Instance()->Buy(offer, [handler = todoData.costIntegralHander](PointsPurchase::Outcome outcome) {
    if (outcome != PointsPurchase::Stopped) handler(outcome == PointsPurchase::Paid);
  });
}

// ---- the day's limit ----

void PopIntegralShopUseupDayCountPanel::wake() {
  ClosablePanel::wake();
  UIEventManager::AddOnClickHandler(
      btn_order, [] { PanelMgr::OpenOrderPanel("QB_orderSourcePointsStore_column", "order_Level", false, {}); });
}

// ---- the success ----

void PopUnlockedSuccessPanel::OnEnter(const Args& args) {
  BasePanel::OnEnter(args);
  const ToDoData toDoData = args.get<ToDoData>() ? *args.get<ToDoData>() : ToDoData();
  txt_title->text = toDoData.txt_title;
  // The sign of the cost does not matter: 300 and -300 both show as -300.
  txt_num->text = "积分：-" + std::to_string(std::abs(toDoData.cost_integral));
  Log::Debug("PopUnlockedSuccessPanelDEBUG-============标题：" + toDoData.txt_title);
  after(seconds(toDoData.autoCloseSeconds), {this, &PopUnlockedSuccessPanel::AutoClose});
}

void PopUnlockedSuccessPanel::OnExit() {
  BasePanel::OnExit();
  // After an early close, a timer left running could shut a later showing of this window.
  cancel({this, &PopUnlockedSuccessPanel::AutoClose});
}

void PopUnlockedSuccessPanel::AutoClose() {
  if (inThisPanel) OnCloseButtonClick();
  else UIManager::Instance()->RemovePanel(UIPanelType::PopUnlockedSuccess);
}

COMPONENT(PopIntegralShopCostIntegralPanel)
COMPONENT(PopIntegralShopUseupDayCountPanel)
COMPONENT(PopUnlockedSuccessPanel)

}  // namespace app
