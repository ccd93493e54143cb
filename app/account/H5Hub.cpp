/*
 * Routes JSON messages from a web page to the handler registered for their type, and sends the
 * answers back. The host's text arrives in receive, which hands the handler the data and an Answer
 * that puts the question's type on the reply. The handlers share one map, filled through
 * H5Hub::On, and the announcement at the end enters three of them.
 */
#include "app/account/H5Hub.h"

#include <map>

#include "app/account/OrderDataMgr.h"
#include "app/account/WebPanel.h"
#include "app/baselib/Digest.h"
#include "app/core/Announce.h"
#include "app/core/Log.h"
#include "app/core/SettingKey.h"
#include "app/data/SettingManager.h"
#include "app/ui/PanelMgr.h"
#include "app/ui/UIManager.h"

namespace app {

// A static inside a function, so the map exists by the first On, whichever file registers first.
static auto& handlers() {
  static std::map<std::string, Handler<const Value&, H5Hub::Answer>> all;
  return all;
}
void H5Hub::On(const std::string& type, Handler<const Value&, Answer> handler) { handlers()[type] = handler; }

static void receive(const std::string& text) {
  const Value message = jsonOf(text);
  const std::string type = message["type"].text();
  if (!handlers().contains(type)) return Log::Warn("a web page asks for \"" + type + "\", which the app does not know");
  // The type is captured by value, because a handler may answer after receive has returned.
  handlers()[type](message["data"], [type](const Value& data) {
    Value answer = Value::map();
    answer.add("type", type);
    answer.add("data", data);
    PlatformCallBack::SendToH5(toJson(answer));
  });
}

void H5Hub::ClosePages() {
  PlatformCallBack::CloseWebView();
  UIManager& ui = *UIManager::Instance();
  // Without the first test, a missing page would equal a missing current panel, and PopPanel would
  // run for nothing.
  for (const UIPanelType page : {UIPanelType::PreOrder, UIPanelType::Web, UIPanelType::Webview})
    if (ui.GetPanel(page) && ui.GetPanel(page) == ui.Current()) ui.PopPanel(true);
}

static void CloseWebView(const Value&, H5Hub::Answer) {
  OrderDataMgr::Instance()->Authen([](bool) { H5Hub::ClosePages(); });  // something may have been bought there
}

// The answer goes out before the web view closes. An unknown name is answered with false and
// leaves the page open.
static void OpenPanel(const Value& data, H5Hub::Answer answer) {
  const bool isKnown = PanelMgr::OpenPanel(data["name"].text());
  answer(isKnown);
  if (isKnown) PlatformCallBack::CloseWebView();
}

static void getAgreement(const Value&, H5Hub::Answer answer) {
  const QEMBOH5Config* page = QB::Config->GetH5Config(QEMBOH5Type::PrivacyProtocolVersion);
  const std::string version = page ? page->version : "";
  const std::string agreed = QB::Setting->GetString(SettingKey::AggrementVersion);
  Value agreement = Value::map();
  agreement.add("version", version);
  agreement.add("isAgreed", Version::ParseFrom(agreed) >= Version::ParseFrom(version));
  answer(agreement);
}

ANNOUNCE(h5Hub) {
  PlatformCallBack::H5MessageCallBack = receive;
  H5Hub::On("closeWebView", CloseWebView);
  H5Hub::On("openPanel", OpenPanel);
  H5Hub::On("getAgreement", getAgreement);
}

}  // namespace app
