/*
 * Opens a web page outside the app and shows a sheet that says whether that worked. OnEnter takes
 * the address from either kind of argument, Open can be repeated by a button, and both ways back
 * lead through a renewed check of what the family has bought before the panel is popped.
 */
#include "app/account/WebPanel.h"

#include "app/account/OrderDataMgr.h"
#include "app/core/Announce.h"
#include "app/ui/PanelMgr.h"
#include "app/ui/UIEventManager.h"
#include "app/ui/UIManager.h"
#include "engine/ui.h"

namespace app {

WebPanel::Param WebPanel::Param::CreateFromParam(const std::string& typeName) {
  // A name that is no enumerator is looked up as UnKnown.
  const QEMBOH5Config* page = QB::Config->GetH5Config(parseEnum(typeName, QEMBOH5Type::UnKnown));
  return page ? Param{page->url, page->name, page->type} : Param();
}

void WebPanel::start() {
  for (const Ref<Node>& wayBack : {closeBtn, backBtn})
    UIEventManager::AddOnClickHandler(wayBack, {this, &WebPanel::OnBackHandler});
  UIEventManager::AddOnClickHandler(againBtn, {this, &WebPanel::Open});
}
void WebPanel::OnEnter(const Args& args) {
  BasePanel::OnEnter(args);
  if (const Param* given = args.get<Param>()) param = *given;
  // An Intent replaces only the address; with neither kind of argument the earlier param stays.
  if (const auto* page = args.get<WebviewPanel::Intent>()) param.url = page->url;
  Open();
}
void WebPanel::Open() {
  const bool isOpen = PlatformCallBack::ShowWebUrl(param.url);
  sheet->showOnly(isOpen ? "opened" : "failed");
  UIEventManager::SetAsDefault(isOpen ? closeBtn : backBtn);
}
// Something may have been bought out there: the page below learns of it before it shows again.
void WebPanel::OnBackHandler() {
  // A second tap during the check would otherwise start another one and pop a panel twice.
  if (loading && loading->active()) return;  // it is on its way back
  ShowLoading(true);
  // The result is ignored, so a failed check does not keep the family here. The same class serves
  // two panel types, and the pop must name the one that is open.
  OrderDataMgr::Instance()->Authen([panel = isWebview ? UIPanelType::Webview : UIPanelType::Web](bool) {
    UIManager::Instance()->PopPanel(panel, true);
    PlatformCallBack::CloseWebView();
  });
}

std::string H5PayHelp::h5OrderMain() {
  const QEMBOH5Config* page = QB::Config->GetH5Config(QEMBOH5Type::H5Order);
  return page ? page->url : "";
}

ANNOUNCE(routes) {
  PanelMgr::OpenH5FromHome = [](std::string path) {
    UIManager::Instance()->PushPanel(UIPanelType::Web, false,
                                     {WebPanel::Param::Create(path, "", QEMBOH5Type::UnKnown)});
  };
}

COMPONENT(WebPanel)

}  // namespace app
