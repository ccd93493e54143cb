#include "app/script/LuaPanel.h"

#include <utility>

#include "app/account/PlatformCallBack.h"
#include "app/script/PageWatch.h"
#include "app/script/QBLuaManager.h"
#include "app/script/Reach.h"
#include "app/ui/InputMgr.h"
#include "app/ui/UIEventManager.h"
#include "app/ui/UIManager.h"

namespace app {

// All that can be read and seen there, wherever it stands: a figure that breathes shows nothing else.
static std::string contentOf(const Node& part) {
  if (!part.active()) return "";
  std::string content = part.name() + '\n';
  if (const Ref<Text> text = part.has<Text>()) content += text->text;
  if (const Ref<Picture> picture = part.has<Picture>()) content += picture->image;
  for (const Node* below : part.children()) content += contentOf(*below);
  return content;
}

static void close() { UIManager::Instance()->PopPanel(true); }

// A page that fails to open, or to go on, would stay as it is.
template <class... A> static void callOrClose(const char* name, const A&... arguments) {
  const PageWatch::Question question;
  const ScriptValue function = QBLua::Find(name);
  if (!function || function(arguments...)) return;
  close();
  PlatformCallBack::Toast("页面出了点问题，请稍后再试");
}

void LuaPanel::Open(const std::string& panelName, const ScriptValue& argument, bool hearsOfPause, Handler<> appsOwn) {
  const auto enter = [=] {
    if (!QBLua::Find("App.OpenPanel")) return close();
    if (argument) callOrClose("App.OpenPanel", panelName, argument);
    else callOrClose("App.OpenPanel", panelName);
  };
  const auto pause = [] {
    const PageWatch::Question question;
    QBLua::Call("App", "PausePanel");
  };
  Param actions{enter, [] { callOrClose("App.ResumePanel"); }, pause, appsOwn};
  if (!hearsOfPause) actions.luaPauseAction = {};
  UIManager::Instance()->PushPanel(UIPanelType::Lua, false, {actions});
}

void LuaPanel::wake() {
  BasePanel::wake();
  UIEventManager::AddOnClickHandler(wayOut, {this, &LuaPanel::OnBackHandler});
  Input::beforePress().add({this, &LuaPanel::OnPress});
}
void LuaPanel::OnPress(bool&) {
  if (!inThisPanel || !ScriptPackage::IsForeign()) return;
  ScriptPackage::PageShows(true);  // at once, for what the press calls may hang
  ++newPresses;
  shown = contentOf(*root);
  seen.insert(shown);
}
void LuaPanel::destroyed() { Input::beforePress().remove({this, &LuaPanel::OnPress}); }
void LuaPanel::OnEnter(const Args& args) {
  BasePanel::OnEnter(args);
  errorsBefore = ScriptState::errors;
  if (args.size() > 0) m_param = args.get<Param>() ? *args.get<Param>() : Param();
  if (QB::Lua->HasChildJustLeft()) close();  // it was on its way
  else RunOrClose(m_param.luaEnterAction);
  if (inThisPanel) ScriptPackage::PageShows(false);
}
void LuaPanel::OnResume() {
  BasePanel::OnResume();
  Input::enterClicks = enterClicks;
  Input::arrowsMoveFocus = arrowsMoveFocus;
  RunOrClose(m_param.luaResumeAction);
}
void LuaPanel::OnPause() {
  BasePanel::OnPause();
  if (PageWatch::HasPressed()) ScriptPackage::PageHasObeyed();
  enterClicks = std::exchange(Input::enterClicks, true);
  arrowsMoveFocus = std::exchange(Input::arrowsMoveFocus, true);
  m_param.luaPauseAction();
}
void LuaPanel::OnExit() {
  BasePanel::OnExit();
  if (PageWatch::HasPressed()) ScriptPackage::PageHasObeyed();
  Input::enterClicks = Input::arrowsMoveFocus = true;
  presses = asked = 0;
  seen.clear();
  for (const Ref<Node>& panel : std::exchange(hiddenBelow, {}))
    if (panel) panel->setActive(true);
}
void LuaPanel::RunOrClose(const Handler<>& action) {
  if (action) action();
  else close();
}

// What is drawn later lies above. Another page may have come up while this one was loading.
static std::pair<int, int> layerOf(const Node& page) { return {page.parent()->index(), page.index()}; }
void LuaPanel::HidePanelsBelow() {
  for (const auto& [type, panel] : UIManager::Instance()->PeekAllPanel()) {
    if (!panel || layerOf(panel->node()) >= layerOf(node()) || !panel->node().active()) continue;
    panel->node().setActive(false);
    hiddenBelow.push_back(panel->node());
  }
}

// ---- the way out ----

bool LuaPanel::HasOwnThere() {
  wayOut->touchable = false;
  const Node* there = Input::hit(wayOut->worldPosition() * World::unit);
  for (; there && isOwn(*there); there = there->parent())
    if (const Ref<Touch> touch = Input::touchOf(*there)) return touch->usable();
  return false;
}
bool LuaPanel::IsPressedThere() const {  // in this frame
  for (int number = 0; number < Input::mostFingers; ++number) {
    const Pointer* finger = Input::finger(number);
    if (finger && finger->since == Time::realNow && wayOut->contains(finger->began * (1 / World::unit))) return true;
  }
  return InputMgr::GetKeyDown(KeyCodeInput::Esc);
}
void LuaPanel::update() {
  constexpr int most = 2;  // presses; the page may have been on its way
  if (const int pressed = std::exchange(newPresses, 0)) {
    presses += pressed;
    asked = IsPressedThere() ? asked + 1 : 0;
    if (!asked) seen.clear();
  }
  const bool hasFailed = ScriptState::errors != errorsBefore;
  wayOut->setActive(hasFailed || presses > most);
  const bool isAlone = presses > most && !asked && !HasOwnThere();  // and no question has come up there
  wayOut->touchable = hasFailed || asked >= most || isAlone;
  if (hasFailed || asked > most) BasePanel::update();  // it obeys the back key
}
// A press after which the page shows what it has not shown since somebody began to press there has been obeyed: its "‹"
// may turn back a page. What changes in each frame tells nothing.
void LuaPanel::late() {
  if (!asked) return;
  const bool isTold = ScriptState::latestClick == Time::realNow || InputMgr::GetKeyDown(KeyCodeInput::Esc);
  const std::string before = std::exchange(shown, contentOf(*root));
  const bool hasRested = std::exchange(rests, shown == before);
  if (isTold && !rests && hasRested && !seen.contains(shown)) asked = 0;
}
void LuaPanel::OnBackHandler() {
  after(frames(2), [this] {  // the page may hear the same press, and close by itself
    if (!inThisPanel) return;
    QB::Lua->ChildHasLeft();
    if (m_param.appsOwn) m_param.appsOwn();
    else close();
  });
}

COMPONENT(LuaPanel)

}  // namespace app
