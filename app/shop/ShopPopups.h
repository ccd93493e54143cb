// The small windows around a purchase by points: the question, the day's limit, the success.
#pragma once
#include "app/account/IntegralData.h"
#include "app/order/ClosablePanel.h"
#include "engine/ui.h"

namespace app {

// It stays open after a yes: the handler puts a success in its place, or a message over it.
class PopIntegralShopCostIntegralPanel : public ClosablePanel {
 public:
  using ToDoData = PointsQuestion;
  Ref<Node> btn_no, btn_yes;
  Ref<Text> txt_title, txt_num;
  FIELDS(ClosablePanel, btn_no, btn_yes, txt_title, txt_num)

  void wake() override;
  void OnEnter(const Args& args) override;
  void OnBackHandler() override;

 private:
  void Confirm();
  ToDoData todoData;
};

class PopIntegralShopUseupDayCountPanel : public ClosablePanel {
 public:
  struct ToDoData {};
  Ref<Node> btn_order;
  FIELDS(ClosablePanel, btn_order)
  void wake() override;
};

class PopUnlockedSuccessPanel : public BasePanel {
 public:
  struct ToDoData {
    std::string txt_title;
    int cost_integral = 0;
    float autoCloseSeconds = 3;
  };
  Ref<Text> txt_title, txt_num;
  FIELDS(BasePanel, txt_title, txt_num)

  void OnEnter(const Args& args) override;
  void OnExit() override;

 private:
  void AutoClose();
};

}  // namespace app
