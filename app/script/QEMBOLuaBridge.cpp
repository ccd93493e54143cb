// The calls between the app and its scripts that belong to no class of the app.
#include <algorithm>

#include "app/account/AccountManager.h"
#include "app/account/AuthManager.h"
#include "app/account/PlatformCallBack.h"
#include "app/content/MapManager.h"
#include "app/core/GlobalConfig.h"
#include "app/core/QEMBOCS2LuaBridge.h"
#include "app/core/StringHelper.h"
#include "app/data/GradeTool.h"
#include "app/data/Numbers.h"
#include "app/net/ID.h"
#include "app/net/WebConnector.h"
#include "app/res/LogManager.h"
#include "app/script/LuaPanel.h"
#include "app/script/Offer.h"
#include "app/script/PageWatch.h"
#include "app/script/PanelArguments.h"
#include "app/script/QBLuaMgr.h"
#include "app/script/Reach.h"
#include "app/ui/LockPanel.h"
#include "app/ui/PanelMgr.h"
#include "app/ui/UIManager.h"

namespace app {

// ---- what scripts call ----

struct WebViewWatcher : MonoSingleton<WebViewWatcher> {
  // Functions of the scripts, run in the order they were added whenever a web view closes.
  std::vector<ScriptValue> actions;
  void OnSingletonInit() override { PlatformCallBack::WebViewClosed.add({this, &WebViewWatcher::Closed}); }
  void Closed() {
    // Runs over a copy, because an action may add or remove entries through SetCloseWebViewAction
    // while the loop goes on.
    for (const ScriptValue& action : std::vector(actions)) action();
  }
};

// The functions that scripts call by name, once OFFER below has announced them. Panel types and
// arguments arrive as text and are turned into the app's own types here.
struct QEMBOLuaBridge {
  static void PushPanel(const std::string& panelType, bool isDestroyPrevious, const std::string& param) {
    Log::Info(" ---- PushPanel " + panelType + (isDestroyPrevious ? " True " : " False ") + LogManager::Masked(param));
    const Value given = jsonOf(param);
    // The parameter is JSON with a className and a param, which is itself JSON text for an object
    // of that class. Without a className the panel gets no arguments.
    const std::string& className = given["className"].text();
    const Args args = className.empty() ? Args() : Args{PanelArguments::JsonToObj(className, given["param"].text())};
    // The panel type may be a number or the name of an enum value; a name that is unknown becomes
    // Null. Zero, negative numbers and those from countOf upwards also end as Null and open
    // nothing.
    const int number = numberOr(panelType, int(parseEnum(panelType, UIPanelType::Null)));
    const UIPanelType type = number > 0 && number < countOf<UIPanelType>() ? UIPanelType(number) : UIPanelType::Null;
    if (type == UIPanelType::Null) Log::Warn("PushPanel: UIPanelType has no " + panelType, "Lua");
    else if (type == UIPanelType::LawPrivacy) OpenForParents(type, isDestroyPrevious);
    else UIManager::Instance()->PushPanel(type, isDestroyPrevious, args);
  }
  // The settings, which lead there, ask first, too.
  static void OpenForParents(UIPanelType type, bool isDestroyPrevious) {
    // The lock panel carries the real push as its argument. That push destroys the lock panel,
    // while the caller's isDestroyPrevious decides about the page that the script came from.
    const LockPanel::ToDoData then([=] { UIManager::Instance()->PushPanel(type, true); });
    UIManager::Instance()->PushPanel(UIPanelType::Lock, isDestroyPrevious, {then});
  }
  static void PopPanel(bool isDestroy) {
    // Closing waits a frame, so the script that asked has returned before its page can go. MayTurn
    // is asked only then, with the state of that moment.
    QB::Timer->doFrameOnce(1, [=] {
      if (PageWatch::MayTurn("close a page")) UIManager::Instance()->PopPanel(isDestroy);
    });
  }
  static void OpenOrderPanel(const std::string& orderSource, const std::string& videoCode, bool isDestroyPrevious,
                             PanelMgr::Paid callBack) {
    PanelMgr::OpenOrderPanel(orderSource, videoCode, isDestroyPrevious, callBack);
  }

  static void HttpRequest(const std::string& url, const std::string& request, Handler<const std::string&> func) {
    HttpRequestWithError(url, request, func, {});
  }
  static void HttpRequestWithError(const std::string& url, const std::string& request, Handler<const std::string&> func,
                                   Handler<> errFunc) {
    Log::Debug("HttpRequest " + LogManager::Masked(url) + " request " + WebConnector::Masked(request));
    // This and the next check throw when the address or something in the request is not the app's
    // own, so nothing has been sent by then.
    ownAddress(url);
    ownRequest(jsonOf(request));
    WebConnector::HttpSendServer<std::string>(url, request, func, [errFunc] { errFunc(); });
  }

  // Works on the Lua stack directly: the first argument is a table or an object of the app, the
  // second the name of a field. The returned count tells Lua how many results there are.
  static int GetValueOf(lua_State* lua, const crossing::Target&) {
    const std::string name = crossing::textAt(lua, 2);
    if (!lua_istable(lua, 1) && !crossing::heldAt(lua, 1)) return 0;
    const ScriptValue value = ScriptValue(lua, 1)[name];
    value.Push(lua);
    // Functions are held back: with a count of 0 Lua discards the pushed value, and the script
    // gets nothing.
    return lua_isfunction(lua, -1) ? 0 : 1;
  }

  static int GetRemainOrderDays() { return MapManager::RemainingDays(); }
  static bool IsAutoMonthOrder() { return membership().Holds(QEMBOVipType::AutoMonth); }
  static int GetLoginCount() { return QB::Account->GetUserInfo().loginCount; }
  static void OpenApplet() { Log::Error(" --- QEMBOLuaBridge OpenApplet --- "); }
  static int64_t GetVersionCode() {  // "2.3.0" gives 20300
    // For "2.3.0" the code goes 2, 203, 20300. Each part has two digits, so 2.10.1 gives 21001 and
    // stays above 2.9.9 with 20909; the order holds while the later parts are below 100. A part
    // that is no number counts as 0.
    int64_t code = 0;
    for (const std::string& part : StringHelper::Split(GlobalConfig::Instance()->VersionCode(), '.'))
      code = code * 100 + numberOr(part, 0);
    return code;
  }

  static void SetCloseWebViewAction(const ScriptValue& action, bool isAdd) {
    std::vector<ScriptValue>& actions = WebViewWatcher::Instance()->actions;
    // An action added twice runs twice, and one removal takes away only the first of them.
    // Removing an unknown action does nothing.
    if (isAdd) actions.push_back(action);
    else if (const auto known = std::ranges::find(actions, action); known != actions.end()) actions.erase(known);
  }
  static void DOAction(Handler<> act) { act(); }
};

ANNOUNCE(fromScripts) {
  // GetValueOf is offered raw, since it reads its arguments from the Lua stack by itself.
  OFFER(QEMBOLuaBridge, PushPanel, PopPanel, OpenOrderPanel, HttpRequest, HttpRequestWithError, GetRemainOrderDays,
        IsAutoMonthOrder, GetLoginCount, OpenApplet, GetVersionCode, SetCloseWebViewAction, DOAction)
      .Raw("GetValueOf", {0, QEMBOLuaBridge::GetValueOf})
      .Getter("globalConfig", &GlobalConfig::Instance);
}

// ---- what the app calls ----

// A package may tell by App.HasPage which pages it has; one that does not is trusted to have them all.
static bool hasPage(const std::string& name) {
  const PageWatch::Question question;
  const ScriptValue answer = QBLua::Find("App.HasPage");
  // App.OpenPanel must exist in any case, for without it no page can be opened, whatever HasPage
  // answers.
  return QBLua::Find("App.OpenPanel") && (!answer || QBLua::IsYes(answer(name)));
}
// False means that nothing was opened, which leaves the caller free to do something else.
static bool openLuaPanel(const std::string& panelName, const ScriptValue& argument, bool hearsOfPause = true) {
  if (!hasPage(panelName)) return false;
  LuaPanel::Open(panelName, argument, hearsOfPause);
  return true;
}

static void luaPopUpInit(Handler<> complete) {
  // The script gets a copy of once, and both copies share this handler. The first call empties it,
  // so complete does not run a second time if the script calls back and then fails.
  const auto pending = std::make_shared<Handler<>>(std::move(complete));
  const Handler<> once = [pending] { std::exchange(*pending, {})(); };
  if (!QBLua::Call("App", "PopUpInit", once)) once();  // nobody waits for a script that is absent or has failed
}

// Travels to the scripts as JSON under these field names.
struct ChallengeParam {
  std::string gameCode;
  bool isFree = false, fromHome = false;
  FIELDS(Record, gameCode, isFree, fromHome)
};
static void openChallenge(const Args& args) {
  if (!openLuaPanel("QBChallenge", crossing::made(PanelArguments::ForScripts(args)))) noRouteYet("QBChallenge");
}

// Fills the hooks through which the rest of the app reaches the scripts.
ANNOUNCE(toScripts) {
  // What the page gets depends on the call: the two names listed get nothing, an opener is passed
  // on as text, and otherwise an empty list goes along. Only in the last case does the page hear
  // of pauses.
  QEMBOCS2LuaBridge::openPanel = [](const std::string& panelName, const std::string& opener) {
    const bool isNameAlone = panelName == "QBExpMain" || panelName == "Develop";
    if (isNameAlone) return openLuaPanel(panelName, {}, false);
    if (!opener.empty()) return openLuaPanel(panelName, crossing::made(Value(opener)), false);
    return openLuaPanel(panelName, crossing::made(Value::list()));
  };
  QEMBOCS2LuaBridge::IsShowLuaPopUp = [] { return QBLua::IsYes(QBLua::Call("App", "IsShowPopUp")); };
  QEMBOCS2LuaBridge::LuaPopUpInit = [](Handler<> complete) { luaPopUpInit(std::move(complete)); };
  QEMBOCS2LuaBridge::ScriptVersion = [] { return QBLuaResMgr::ResVer().ToString(); };
  QEMBOCS2LuaBridge::SetBgMute = [](const std::string& group, bool isMute) {
    QBLua::Call("QB.Sound", "SetBgMute", group, isMute);
  };

  PanelMgr::OpenChallengeFromHome = [] { openChallenge({}); };
  PanelMgr::OpenChallengeGame = [](int unit, int level, bool isFree, bool isFromHome) {
    // Unit and level become a game grade, and its number as text is the key for the game code.
    const std::string grade = std::to_string(GradeTool::ToGameGrade(unit, level));
    openChallenge({toJson(ChallengeParam{GradeTool::ToGameCode(grade), isFree, isFromHome})});
  };
}

}  // namespace app
