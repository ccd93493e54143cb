/*
 * Opens the app's pages by handing each request to a route, to UIManager or to a script. The order
 * helpers build the source and code texts and end in the one OpenOrderPanel route. Open looks for
 * a page by its type, and whatever finds no way to its page ends in noRouteYet, with a log entry
 * and a notice.
 */
#include "app/ui/PanelMgr.h"

#include "app/core/Log.h"
#include "app/core/Loom.h"
#include "app/core/StageUtility.h"
#include "app/ui/QBPopOfflineVideoPanel.h"
#include "app/ui/QBPopWindowPanel.h"
#include "app/ui/UIManager.h"

namespace app {

void noRouteYet(const std::string& name) {
  Log::Error(name + ": this screen is not there yet", "UI");
  // Without a UIManager there is nothing to show the notice on, so only the log gets it.
  if (UIManager::Instance()) PanelMgr::OpenPopUp("即将开放，敬请期待");
}

void PanelMgr::OpenOrderPanelFromOrderBtn(const std::string& sourcePageCode, const std::string& videoCode) {
  OpenOrderPanel(sourcePageCode, videoCode, false, {});
}
void PanelMgr::OpenOrderPanelFromGame(int unit, int level) {
  OpenOrderPanelFromGame("20191203_orderSource_" + std::to_string(unit) + "_" + std::to_string(level) + "_game", unit,
                         level);
}
void PanelMgr::OpenOrderPanelFromGame(const std::string& sourcePageCode, int unit, int level) {
  OpenOrderPanel(sourcePageCode, StageUtility::GetGameCode(unit, level), false, {});
}
void PanelMgr::OpenOrderPanelFromUnit(int unit) {
  const std::string number = std::to_string(unit);
  // The code pads the unit to two digits and the source does not: unit 7 gives "unit_07" in the
  // one and "unit7" in the other.
  OpenOrderPanel("20191203_orderSource_unit" + number + "_album", "unit_" + std::string(unit < 10, '0') + number, false,
                 {});
}

void PanelMgr::InnerOpenGame(int unit, int level) {
  if (unit < 401) OpenMapGame(unit, level);
  else OpenChallengeGame(unit, level, true, true);
}

static void push(UIPanelType type, bool isDestroyPrevious = false, Args args = {}) {
  UIManager::Instance()->PushPanel(type, isDestroyPrevious, std::move(args));
}
void PanelMgr::OpenMapPrimaryFromHome() { push(UIPanelType::MapPrimary, true); }
void PanelMgr::OpenDaydayUp() { Open(UIPanelType::QBDayDayUp); }
void PanelMgr::OpenIndie() { Open(UIPanelType::QBIndieList); }
void PanelMgr::OpenLogin() { push(UIPanelType::Login); }
void PanelMgr::OpenStudyReport() { Open(UIPanelType::PersonalCenter, {"MyScorePanel"}); }
void PanelMgr::OpenOfflinePanel(bool isClose, UIPanelType sourcePanel) {
  push(UIPanelType::QBPopOfflineVideo, false, {QBPopOfflineVideoPanel::Param{isClose, sourcePanel}});
}
bool PanelMgr::OpenPanel(const std::string& name) {
  using enum UIPanelType;
  if (name != "ParentClass") return false;
  // The caller gets true once this is queued, which does not wait for the page to open.
  Loom::QueueOnMainThread([] {
    UIManager& ui = *UIManager::Instance();
    // The web pages are popped only when UIManager itself has ParentClass; if a script or the
    // notice answers instead, they stay.
    if (ui.Has(ParentClass))
      for (const UIPanelType page : {PreOrder, Web, Webview})
        if (ui.GetPanel(page)) ui.PopPanel(page, true);
    Open(ParentClass, {true});
  });
  return true;
}
void PanelMgr::Open(UIPanelType panel, Args args) {
  if (UIManager::Instance()->Has(panel)) return push(panel, false, std::move(args));
  bool opened = false;
  // The script answers through opened; if that stays false, the child gets the notice.
  UIManager::openInScript(panel, args, opened);
  if (!opened) noRouteYet(nameOf(panel));
}
// This pushes directly, since noRouteYet calls it and Open could lead back there.
void PanelMgr::OpenPopUp(const std::string& content) { push(UIPanelType::PopWindow, false, {content}); }
void PanelMgr::OpenPopUpQB(const std::string& content, Handler<> complete, int width) {
  QBPopWindowPanel::Param param = QBPopWindowPanel::Param::Create(content, std::move(complete));
  param.width = width;
  push(UIPanelType::QBPopWindow, false, {param});
}

}  // namespace app
