/*
 * Finds the page where a task can be done and wraps the way there in a small object.
 * GetJumpPanelBase asks the task table for the page, jumpTo picks the matching type, and the
 * caller then runs JumpUIPanel. The flag isDestroy travels from the table through the object to
 * the call that opens the page, where that call takes it.
 */
#include "app/activity/JumpPanelFactory.h"

#include "app/account/AuthManager.h"
#include "app/content/DayTaskPanel.h"
#include "app/content/StageManager.h"
#include "app/data/BuiltinTables.h"
#include "app/gameshell/GameMgr.h"
#include "app/pk/PKHomePanel.h"
#include "app/shop/ShoppingPanel.h"
#include "app/ui/PanelMgr.h"
#include "app/ui/UIManager.h"

namespace app {

// Pages that UIManager has get isDestroy; the way through PanelMgr passes the arguments alone.
static void open(UIPanelType page, bool isDestroy, Args args = {}) {
  UIManager& ui = *UIManager::Instance();
  if (ui.Has(page)) ui.PushPanelAsync(page, isDestroy, args);
  else PanelMgr::Open(page, args);  // a script's, or it is promised
}

// Serves the pages that need no arguments or choices of their own, so a new one of this kind takes
// an alias and a case in jumpTo.
template <UIPanelType page> struct JumpTo : JumpPanelBase {
  void JumpUIPanel() const override { open(page, isDestroy); }
};
using JumpToHomePage = JumpTo<UIPanelType::HomePage>;
using JumpToIntegralShop = JumpTo<UIPanelType::Shopping>;
using JumpToSignShare = JumpTo<UIPanelType::SignShare>;
using JumpToSeason = JumpTo<UIPanelType::Season>;
using JumpToPersonalCenter = JumpTo<UIPanelType::PersonalCenter>;
using JumpToDayDayUp = JumpTo<UIPanelType::QBDayDayUp>;

struct JumpToMapPrimary : JumpPanelBase {
  // The map gets the flag twice: for the push and as its own argument.
  void JumpUIPanel() const override { open(UIPanelType::MapPrimary, isDestroy, {isDestroy}); }
};
struct JumpToDayTask : JumpPanelBase {
  void JumpUIPanel() const override {
    // Members go to the unit of their current stage, other users to today's course.
    if (userIsMember()) PanelMgr::EnterDayTaskPanel(QB::Stage->GetCurrentTaskUnit(), false);
    else DayTaskPanel::OpenToday();
  }
};
struct JumpToShop : JumpPanelBase {
  void JumpUIPanel() const override {
    // The same page as in JumpToIntegralShop, but with a parameter that picks the props.
    open(UIPanelType::Shopping, isDestroy, {ShoppingPanel::Param::Create(ShopMenuType::Prop)});
  }
};
struct JumpToPKHome : JumpPanelBase {
  void JumpUIPanel() const override { GameMgr::PushPkHome({PKHomePanel::Param::Create(-1)}, isDestroy); }
};
struct JumpToPreOrder : JumpPanelBase {
  // The order page is opened without isDestroy, so the table's flag has no effect here.
  void JumpUIPanel() const override { PanelMgr::OpenOrderPanel("QB_task_column", "order_task", false, {}); }
};

static std::unique_ptr<JumpPanelBase> jumpTo(UIPanelType page) {
  switch (page) {
    case UIPanelType::MapPrimary: return std::make_unique<JumpToMapPrimary>();
    case UIPanelType::DayTask: return std::make_unique<JumpToDayTask>();
    case UIPanelType::Shop: return std::make_unique<JumpToShop>();
    case UIPanelType::PKHome: return std::make_unique<JumpToPKHome>();
    case UIPanelType::Order:
    // Both names lead to the same order page.
    case UIPanelType::PreOrder: return std::make_unique<JumpToPreOrder>();
    case UIPanelType::HomePage: return std::make_unique<JumpToHomePage>();
    case UIPanelType::IntegralShop: return std::make_unique<JumpToIntegralShop>();
    case UIPanelType::SignShare: return std::make_unique<JumpToSignShare>();
    case UIPanelType::Season: return std::make_unique<JumpToSeason>();
    case UIPanelType::PersonalCenter: return std::make_unique<JumpToPersonalCenter>();
    case UIPanelType::QBDayDayUp: return std::make_unique<JumpToDayDayUp>();
    // A page without a case here gives null, which GetJumpPanelBase hands on, so its callers must
    // check before they jump.
    default: return nullptr;
  }
}

std::unique_ptr<JumpPanelBase> JumpPanelFactory::GetJumpPanelBase(const std::string& taskCode) {
  bool isDestroy = false;
  // GetJumpUI also fills in isDestroy, so the flag can be copied into the object only after this
  // call.
  std::unique_ptr<JumpPanelBase> jump = jumpTo(TaskJsonMgr::Instance()->GetJumpUI(taskCode, isDestroy));
  if (jump) jump->isDestroy = isDestroy;
  return jump;
}

}  // namespace app
