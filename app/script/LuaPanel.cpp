#include "app/script/LuaPanel.h"

#include <utility>

#include "app/account/PlatformCallBack.h"
#include "app/script/QBLuaEnv.h"
#include "app/ui/UIEventManager.h"
#include "app/ui/UIManager.h"

namespace app {

static void close() { UIManager::Instance()->PopPanel(true); }

// A page that fails to open, or to go on, would stay as it is.
template <class... A> static void callOrClose(const char* name, const A&... arguments) {
  const ScriptValue function = QBLua::Find(name);
  if (!function || function(arguments...)) return;
  close();
  PlatformCallBack::Toast("页面出了点问题，请稍后再试");
}

void LuaPanel::Open(const std::string& panelName, const ScriptValue& argument, bool hearsOfPause) {
  const auto enter = [=] {
    if (!QBLua::Find("App.OpenPanel")) return close();
    if (argument) callOrClose("App.OpenPanel", panelName, argument);
    else callOrClose("App.OpenPanel", panelName);
  };
  Param actions{enter, [] { callOrClose("App.ResumePanel"); }, [] { QBLua::Call("App", "PausePanel"); }};
  if (!hearsOfPause) actions.luaPauseAction = {};
  UIManager::Instance()->PushPanel(UIPanelType::Lua, false, {actions});
}

void LuaPanel::wake() {
  BasePanel::wake();
  UIEventManager::AddOnClickHandler(wayOut, {this, &LuaPanel::OnBackHandler});
}
void LuaPanel::OnEnter(const Args& args) {
  BasePanel::OnEnter(args);
  errorsBefore = ScriptState::errors;
  if (wayOut) wayOut->setActive(false);
  if (args.size() > 0) m_param = args.get<Param>() ? *args.get<Param>() : Param();
  RunOrClose(m_param.luaEnterAction);
}
void LuaPanel::OnResume() {
  BasePanel::OnResume();
  RunOrClose(m_param.luaResumeAction);
}
void LuaPanel::OnPause() {
  BasePanel::OnPause();
  m_param.luaPauseAction();
}
void LuaPanel::OnExit() {
  BasePanel::OnExit();
  for (const Ref<Node>& panel : std::exchange(hiddenBelow, {}))
    if (panel) panel->setActive(true);
}
void LuaPanel::RunOrClose(const Handler<>& action) {
  if (action) action();
  else close();
}

void LuaPanel::HidePanelsBelow() {
  for (const auto& [type, panel] : UIManager::Instance()->PeekAllPanel()) {
    if (!panel || panel.get() == this || !panel->node().active()) continue;
    panel->node().setActive(false);
    hiddenBelow.push_back(panel->node());
  }
}

// A script that has failed may have taken the page's own way out with it.
void LuaPanel::update() {
  if (ScriptState::errors == errorsBefore) return;
  if (wayOut) wayOut->setActive(true);
  BasePanel::update();
}
void LuaPanel::OnBackHandler() {
  after(frames(2), [this] {  // the page may hear the same press, and close by itself
    if (inThisPanel) close();
  });
}

COMPONENT(LuaPanel)

}  // namespace app
