#include "app/script/LuaPanel.h"

#include <utility>

#include "app/account/PlatformCallBack.h"
#include "app/script/QBLuaEnv.h"
#include "app/ui/UIManager.h"

namespace app {

static void close() { UIManager::Instance()->PopPanel(true); }

void LuaPanel::Open(const std::string& panelName, const ScriptValue& argument, bool hearsOfPause) {
  const auto enter = [=] {
    if (!QBLua::Find("App.OpenPanel")) return close();
    if (argument) QBLua::Call("App", "OpenPanel", panelName, argument);
    else QBLua::Call("App", "OpenPanel", panelName);
  };
  Param actions{enter, [] { QBLua::Call("App", "ResumePanel"); }, [] { QBLua::Call("App", "PausePanel"); }};
  if (!hearsOfPause) actions.luaPauseAction = {};
  UIManager::Instance()->PushPanel(UIPanelType::Lua, false, {actions});
}

void LuaPanel::OnEnter(const Args& args) {
  BasePanel::OnEnter(args);
  errorsBefore = ScriptState::errors;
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

// A page whose script has failed may have lost its way out, so the child is led back.
void LuaPanel::update() {
  if (!inThisPanel || std::exchange(errorsBefore, ScriptState::errors) == ScriptState::errors) return;
  close();
  PlatformCallBack::Toast("页面出了点问题，请稍后再试");
}

COMPONENT(LuaPanel)

}  // namespace app
