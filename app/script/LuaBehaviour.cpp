// The components and helpers by which scripts drive their pages.
#include <utility>

#include "app/core/Log.h"
#include "app/res/LogManager.h"
#include "app/script/Offer.h"
#include "app/script/QBLuaMgr.h"
#include "app/ui/UIEventManager.h"
#include "engine/lists.h"

namespace app {

// Tells the script module that bears its node's name of that node's life and clicks.
class LuaBehaviour : public Component {
 public:
  std::string data;  // from the scene, for the script
  FIELDS(Component, data)
  OPERATIONS(Component, OnClick)

  void wake() override { Tell("Awake", node()); }
  void start() override { Tell("Start"); }
  void OnClick() { Tell("OnClick"); }
  void OnClickEvent(Ref<Node> go) { Tell("OnClick", go); }
  void destroyed() override {
    Tell("Destroy");
    ClearClick();
    while (!pointUpButtons.empty()) RemovePointUp(pointUpButtons.begin()->first);
    QBLua::ClearMemory();
    Log::Info("~" + node().name() + " was destroy!");
  }

  void AddClick(Ref<Node> go, Handler<Ref<Node>> luafunc) {
    if (go && luafunc && buttons.insert(go).second) UIEventManager::AddOnClickHandler(go, luafunc);
  }
  void RemoveClick(Ref<Node> go) {
    if (buttons.erase(go) && go) UIEventManager::RemoveClickHandler(go);
  }
  void RemoveAllClick() {
    while (!buttons.empty()) RemoveClick(*buttons.begin());
  }
  void ClearClick() { RemoveAllClick(); }  // the click holds the function, so one goes with the other

  void AddPointUp(Ref<Node> go, Handler<Ref<Node>> luafunc) {
    if (!go || !luafunc || pointUpButtons.contains(go)) return;
    UIEventManager::TouchOf(go).up.add(pointUpButtons[go] = [=] { luafunc(go); });
  }
  void RemovePointUp(Ref<Node> go) {
    const auto known = pointUpButtons.extract(go);
    if (known && go) UIEventManager::TouchOf(go).up.remove(known.mapped());
  }

 private:
  template <class... A> void Tell(const char* func, const A&... args) { QBLua::Call(node().name(), func, args...); }
  std::set<Ref<Node>> buttons;
  std::map<Ref<Node>, Handler<>> pointUpButtons;
};
COMPONENT(LuaBehaviour)

struct ListBehaviour : Component {
  std::vector<Ref<Node>> list;
  FIELDS(Component, list)
};
COMPONENT(ListBehaviour)
ANNOUNCE(listForScripts) { OFFER_MEMBERS(ListBehaviour, list); }

class ScriptTimerManager : public MonoSingleton<ScriptTimerManager> {  // calls functions of the scripts in every frame
 public:
  void AddUpdateLisener(const ScriptValue& func) {
    if (func && !Listens(func)) updateActions.push_back(func);
  }
  void RemoveUpdateLisener(const ScriptValue& func) { std::erase(updateActions, func); }
  void update() override {
    for (const ScriptValue& func : std::vector(updateActions))
      if (Listens(func) && !func(Time::delta)) RemoveUpdateLisener(func);  // it would fail in every frame
  }

 private:
  bool Listens(const ScriptValue& func) const { return isAmong(updateActions, func); }
  std::vector<ScriptValue> updateActions;
};

// `assetNames` is a name or a list, of which only the first counts. `func` gets a list of one, or an empty one.
class ResourceManager : public MonoSingleton<ResourceManager> {
 public:
  void LoadTemplate(const std::string& abName, const Value& assetNames, const ScriptValue& func) {
    const std::string name = First(assetNames);
    if (!IsDebug())
      QBLuaMgr::Instance()->LoadTemplate(abName, name, [=](auto found) { Give(abName, name, found, func); });
  }
  void LoadAudio(const std::string& abName, const Value& audioNames, const ScriptValue& func) {
    const std::string name = First(audioNames);
    if (!IsDebug()) QBLuaMgr::Instance()->LoadSound(abName, name, [=](auto found) { Give(abName, name, found, func); });
  }

 private:
  static bool IsDebug() { return QBLuaMgr::Instance()->Config().DebugMode; }
  static std::string First(const Value& names) { return (names.kind() == Value::List ? names[0] : names).text(); }
  template <class T>
  static void Give(const std::string& abName, const std::string& name, const T& found, const ScriptValue& func) {
    Log::Info(abName + "  " + name + " " + (found ? name : ""));
    func(std::vector{found});
  }
};

ANNOUNCE(helpersOfScripts) {
  const auto ignored = [] {};  // the focus is the engine's matter, and nothing registers drags
  Offer behaviour = OFFER(LuaBehaviour, AddClick, RemoveClick, RemoveAllClick, ClearClick, AddPointUp, RemovePointUp);
  for (const char* name : {"RemoveDrag", "AddSelect", "AddUnSelect", "SetAsDefault", "SetDefaultSelectHandler",
                           "ResetDefaultSelectHandler", "SetDefaultUnSelectHandler", "ResetDefaultUnSelectHandler"})
    behaviour.Function(name, ignored);
  OFFER(ResourceManager, LoadTemplate, LoadAudio)
      .Function("LoadTemplateEditor", ignored)
      .Function("LoadAudioEditor", ignored);
  OFFER(ScriptTimerManager, AddUpdateLisener, RemoveUpdateLisener);
  Offer("LuaHelper")
      .Function("GetResManager", &ResourceManager::Instance)
      .Function("GetLogManager", &LogManager::Instance)
      .Function("GetTimerManager", &ScriptTimerManager::Instance);
}

}  // namespace app
