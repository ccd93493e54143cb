// Tells why a play cannot begin, and offers the way on.
#include "app/activity/TaskPanel.h"
#include "app/net/WebMgr.h"
#include "app/tower/TowerPages.h"

namespace app {
using namespace parts;

// Explains a refused play in one of several views and leads to the order page, the lottery, the
// tasks or back to the tower. The flags in the parameter and the player's membership choose the
// view on entering. The view for a retry that cannot be paid also acts as state: while it is
// active, the close button is hidden and back does nothing.
class QBDayUpTipsPanel : public ClosablePage {
 public:
  void wake() override {
    ClosablePage::wake();
    onClick(node("TimsOutView").child("OrderBtn"), [this] { OpenOrder("TTXSfreenumber"); });
    onClick(node("OrderCoinView").child("OrderBtn"), [this] { OpenOrder("TTXSfreebroke"); });
    onClick(node("ToZhuanPan"), [] { GoOn("QB_TTXSgoturntable_button", UIPanelType::Lottery); });
    onClick(node("ToTask"), [] {
      using enum UIPanelType;
      GoOn("QB_TTXSgotask_button", Task, {TaskPanel::Param{QBDayDayUp}});
    });
    onClick(node("CheckBtn"), [] {
      // The page of the ended game goes first, so that it does not stay open behind the tower.
      UIManager::Instance()->RemovePanel(UIPanelType::QBLoadingDayUpGame);
      GoOn("QB_TTXSgoHome_button", UIPanelType::QBDayDayUp);
    });
  }

  void OnEnter(const Args& args) override {
    BasePanel::OnEnter(args);
    if (const DayUpTipsParam* given = args.get<DayUpTipsParam>()) param = *given;
    node("Bg").scale = {0.5f, 0.5f, 1};
    tween(node("Bg"), 0.3).scaleTo(1).ease(Ease::OutBack).unscaled();
    const DayDayUpPanelConfig& config = param.panelConfig;
    // The configuration holds one offer for members and one for guests. A guest short of coins
    // whose type is OrderPop sees OrderCoinView; with another type it is TaskCoinView.
    const CoinNotEnoughPopType offer = membership().isPayOrder() ? config.orderUserPopType : config.freeUserPopType;
    if (param.isTimesOut) Show("TimsOutView", "OrderBtn", "QB_TTXSfreenumber_column");
    else if (param.isCoinNotEnough && offer == CoinNotEnoughPopType::OrderPop)
      Show("OrderCoinView", "OrderBtn", "QB_TTXSfreebroke_column");
    else if (param.isCoinNotEnough) Show("TaskCoinView", "ToTask", "QB_TTXSVIPbroke_column");
    else if (param.isCoinNotEnoughPop) Show("CoinPopView", "CheckBtn", {});
    // Has to follow the choice of view, because IsInGame looks at which view is active.
    node("closeBtn").setActive(!IsInGame());
  }

  void OnResume() override {
    BasePanel::OnResume();
    // Coming back from the order page as a member removes the reason for this page, so it closes.
    // Without a purchase it stays and the choices remain.
    if (isEnterOrderPanel && membership().isPayOrder()) OnCloseButtonClick();
  }

  void OnBackHandler() override {
    if (!IsInGame()) OnCloseButtonClick();
  }

 private:
  bool IsInGame() const { return node("CoinPopView").active(); }  // the game is over: the one way on is to the tower

  void Show(const std::string& view, const char* button, const std::string& log) {
    node("views").showOnly(view);
    UIEventManager::SetAsDefault(node(view).child(button));
    if (!log.empty()) WebMgr::AddAccessLog(log);
  }

  void OpenOrder(const std::string& videoCode) {
    logClick("QB_" + videoCode + "_button");
    isEnterOrderPanel = true;
    PanelMgr::OpenOrderPanel("QB_VORA_column", videoCode, false, {});
  }

  static void GoOn(const char* click, UIPanelType page, Args args = {}) {
    logClick(click);
    UIManager::Instance()->PushPanel(page, true, args);
  }

  DayUpTipsParam param;
  bool isEnterOrderPanel = false;
};

COMPONENT(QBDayUpTipsPanel)

}  // namespace app
