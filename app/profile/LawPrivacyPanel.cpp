/*
 * Runs the privacy centre as a set of windows of which one is active, and keeps the screen upright
 * while the centre is on top. The panel passes the back key and the return of focus to the window
 * being shown; the windows in turn call EnterWindow to change places. The first window leads to
 * the others, to the documents and to the invoice page, and its way back closes the panel.
 */
#include "app/profile/LawPrivacyPanel.h"

#include "app/account/PlatformCallBack.h"
#include "app/core/GlobalConfig.h"
#include "app/core/StringHelper.h"
#include "app/data/WhileAlive.h"
#include "app/net/ID.h"
#include "app/net/PathUtility.h"
#include "app/profile/Documents.h"
#include "app/ui/ForParents.h"
#include "app/ui/UIEventManager.h"
#include "engine/screen.h"

namespace app {

using Orientation = PlatformCallBack::Orientation;

void LawPrivacyPanel::wake() {
  BasePanel::wake();
  UIEventManager::AddOnClickHandler(node("BackBtn"), {this, &LawPrivacyPanel::OnBackHandler});
  // Each window gets its panel before it is first shown, since its handlers use privacyPanel
  // without testing it.
  for (Node* window : node("Window").children()) window->has<PrivacyBaseWindow>()->Init(*this);
  Screen::focused.add({this, &LawPrivacyPanel::OnFocus});
  PlatformCallBack::SetOrientation(Orientation::Portrait);
}
// Paired with wake rather than OnExit, so the handler stays for as long as the panel exists.
void LawPrivacyPanel::destroyed() { Screen::focused.remove({this, &LawPrivacyPanel::OnFocus}); }

void LawPrivacyPanel::OnEnter(const Args& args) {
  BasePanel::OnEnter(args);
  EnterWindow(PrivacyWndName::MainWindow);
}
void LawPrivacyPanel::OnResume() {
  BasePanel::OnResume();
  // A page opened over the centre may have turned the screen, so upright is asked for again on the
  // way back.
  PlatformCallBack::SetOrientation(Orientation::Portrait);
}
void LawPrivacyPanel::OnExit() {
  BasePanel::OnExit();
  PlatformCallBack::SetOrientation(Orientation::LandscapeLeft);
}

void LawPrivacyPanel::OnBackHandler() {
  if (curShowWnd) curShowWnd->OnBack();
}
void LawPrivacyPanel::OnFocus() {
  if (curShowWnd) curShowWnd->Refresh();
}

// An unknown name leaves the present window as it is. The old window is hidden before the new one
// is shown, so that entering the same window again does not end with it hidden. curShowWnd is set
// before the window becomes active and its own code runs.
void LawPrivacyPanel::EnterWindow(const std::string& windowName) {
  const Ref<Node> window = node().find("Window/" + windowName);
  if (!window) return;
  if (curShowWnd) curShowWnd->node().setActive(false);
  curShowWnd = window->has<PrivacyBaseWindow>();
  window->setActive(true);
}

// Hands over the host's answer already parsed, so that the windows need not deal with its text.
void LawPrivacyPanel::GetStatusJsonData(Handler<const Value&> complete) {
  PlatformCallBack::GetPermissionStatus(
      whileAlive(this, [complete](const std::string& status) { complete(jsonOf(status)); }));
}
FOR_PARENTS(LawPrivacyPanel)

void PrivacyBaseWindow::wake() {
  // A window without this node simply has no menu. The node names of the buttons become the
  // argument of ItemClick, so renaming one in the layout cuts it off without an error.
  const Ref<Node> menu = node().find("MenuItems");
  if (!menu) return;
  for (Node* item : menu->children())
    if (item->has<Button>()) UIEventManager::AddOnClickHandler(item, [this, name = item->name()] { ItemClick(name); });
}
void PrivacyBaseWindow::OnClick(const char* button, Handler<> click) {
  UIEventManager::AddOnClickHandler(node(button), click);
}

// ---- the first window ----

static void openInvoice() {
  // Needs an invoice entry in the config, as the result is dereferenced; the first window shows
  // its menu item only if there is one.
  std::string url = QB::Config->GetH5Config(QEMBOH5Type::Invoice)->url;
  url = StringExtention::AppendUrlParam(url, "appCode", GlobalConfig::Instance()->appCode());
  url = StringExtention::AppendUrlParam(url, "userId", ID::usrId);
  url = StringExtention::AppendUrlParam(url, "apiUrl", Base64Code::Encode(PathUtility::h5ApiUrl));
  url = StringExtention::AppendUrlParam(url, "openByView", "true");
  openPortraitPage(url, QEMBOH5Type::Invoice);
}

struct PrivacyMainWindow : PrivacyBaseWindow {
  void shown() override {
    // Decided at each showing, so that the item follows the config of that moment.
    node("Invoice").setActive(QB::Config->GetH5Config(QEMBOH5Type::Invoice));
    UIEventManager::SetAsDefault(node("PersonalInfoMgr"));
  }
  void ItemClick(const std::string& name) override {
    if (name == "PersonalInfoMgr") Enter(PrivacyWndName::PersonalInfoMgrWindow);
    else if (name == "AuthMgr") Enter(PrivacyWndName::AuthMgrWindow);
    else if (name == "PersonalInfoPolicy") privacyPolicy.OpenPage(true);
    else if (name == "UserServiceAggrement") serviceAgreement.OpenPage(true);
    else if (name == "ChildPrivacy") childrenPrivacy.OpenPage(true);
    else if (name == "Invoice") openInvoice();
  }
  void OnBack() override { privacyPanel->OnCloseButtonClick(); }
};
FOR_PARENTS(PrivacyMainWindow)

}  // namespace app
