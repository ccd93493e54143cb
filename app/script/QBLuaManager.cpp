/*
 * Finds out where the scripts and the page bundles are to be had, starts the scripts, and decides
 * for each page whether a script or the app shows it. FindAddresses asks for both addresses, each
 * within longestColumnWait; Initialize waits for them, hands the Lua address to QBLuaMgr and calls
 * App.OnInit once that is ready. The routes set by RoutePanels ask the script whether it has a
 * page, and page bundles not yet on the device are fetched one at a time.
 */
#include "app/script/QBLuaManager.h"

#include <algorithm>
#include <utility>

#include "app/account/AccountManager.h"
#include "app/account/AuthManager.h"
#include "app/account/ScriptStart.h"
#include "app/account/StartStep.h"
#include "app/core/Announce.h"
#include "app/core/Clips.h"
#include "app/core/GlobalConfig.h"
#include "app/core/Log.h"
#include "app/core/StringHelper.h"
#include "app/net/QEMBOParseHelper.h"
#include "app/net/WebMgr.h"
#include "app/script/Crossing.h"
#include "app/script/LoadingABPanel.h"
#include "app/script/LuaPanel.h"
#include "app/script/PageWatch.h"
#include "app/script/PanelArguments.h"
#include "app/script/Reach.h"
#include "app/ui/ForParents.h"
#include "app/ui/ScriptPanels.h"
#include "app/ui/UIManager.h"

namespace app {

APP_PART(QBLuaManager)

// ---- where the scripts are ----

static void askColumn(const char* code, Handler<const PageDetailResponseData&> complete) {
  const PageDetailsRequest request{.code = code};
  const std::string url = addressOf(WebMgr::GetPageDetails.server, WebMgr::GetPageDetails.path);
  if (!QBLuaConfig::IsTrusted(url)) return complete({});  // whoever may not send scripts may not say where they are
  const auto fill = [request](HttpRequest& to) {
    WebConnector::SetJson(to, toJson(request));
    to.timeout = QBLuaManager::longestColumnWait;  // after that the login needs its connection
  };
  const Handler<const PageDetailsResponse&> take = [=](const PageDetailsResponse& reply) {
    complete(reply.code ? PageDetailResponseData() : reply.data);
  };
  WebConnector::Send({.url = url, .fill = fill, .done = WebConnector::Finish(url, take, {}), .isQuiet = true});
}

static Value addressIn(const std::vector<PageDetailResponseMaterial>& materials) {
  if (materials.empty()) return {};
  const bool isApple = isChannel(ChannelEnum::apple_mobile);
  return jsonOf(materials.front().extra)[isApple ? "iOSUrl" : "AndroidUrl"];
}
static std::string extraOf(const PageDetailResponseGroup& group, const char* key) {
  return jsonOf(group.extra)[key].text();
}

// `complete` comes once: with the answer, or with what is known when the time is over.
QBLuaManager::Address QBLuaManager::WithinTime(Address complete, std::shared_ptr<std::string> soFar) {
  const auto pending = std::make_shared<Address>(std::move(complete));
  // The reply and the clock share one handler. exchange takes it out before calling it, so
  // whichever comes second reaches an empty one, and nothing is called once the manager is gone.
  const Address once = [pending, self = Ref(this)](const std::string& url) {
    if (self) std::exchange(*pending, {})(url);
  };
  after(realSeconds(longestColumnWait), [=] { once(*soFar); });
  return once;
}

void QBLuaManager::UpdateResUrl(Address complete) {
  askColumn("QB_Res_Column", [found = WithinTime(complete)](const PageDetailResponseData& column) {
    found(addressIn(QEMBOParseHelper::MaterialsOf(column)).text());
  });
}

void QBLuaManager::TakeResUrl(const std::string& url) {
  PanelResUrl = url;
  if (url.empty() || url == Preferences::text("PanelResUrl"))
    return;  // without an address nothing could be fetched anew
  // The bundles on the device belong to the old address; without them LoadPanelFromAB fetches each
  // again when its page is asked for. The address is stored last, so a run cut short in between
  // removes them again next time.
  for (const auto& [type, row] : panelABDic()) Files::remove(QBLuaConfig::BundlePath(row.ab));
  Preferences::set("PanelResUrl", url);
}

QBLuaManager::Groups QBLuaManager::FindTargetGroups(const Groups& groups) {
  Groups own, common;
  for (const PageDetailResponseGroup& group : groups) {
    const std::string channel = extraOf(group, "channel");
    if (channel == GlobalConfig::Instance()->channelStr()) own.push_back(group);
    // Both tests apply to each group: where the app's own channel is mobile_qembo, such a group
    // joins both lists and `own` wins, which leaves out the groups without a channel.
    if (channel.empty() || channel == nameOf(ChannelEnum::mobile_qembo)) common.push_back(group);
  }
  return own.empty() ? common : own;
}

void QBLuaManager::GroupIsOK(const PageDetailResponseGroup& group, Handler<bool> complete) {
  const Version app = Version::ParseFrom(GlobalConfig::Instance()->VersionCode());
  // The version is tested first, so even a release is refused by an app older than it asks for. A
  // group in another status is decided by the device list.
  if (app < Version::ParseFrom(extraOf(group, "version"))) return complete(false);
  if (extraOf(group, "status") == "release") return complete(true);
  QB::Account->GetDeviceId([complete, list = extraOf(group, "group")](const std::string& device) {
    QB::Auth->CheckWhite(device, list, complete);
  });
}

void QBLuaManager::UpdateLuaUrl(Address complete) {
  const auto url = std::make_shared<std::string>();
  const auto current =
      std::make_shared<Version>(Version::ParseFrom(GlobalConfig::Instance()->RuntimeConfig.luaVersionCode));
  const auto consider = [=](const PageDetailResponseGroup& group) {
    const Version offered = Version::ParseFrom(extraOf(group, "resVersion"));
    // Each accepted offer raises the bar: starting from 1.2, an offer of 1.4 is taken and 1.3
    // after it is passed over. The order of the answers matters for equal versions alone, where
    // the later one counts.
    if (offered < *current) return;
    *current = offered;
    if (const Value address = addressIn(group.materials)) *url = address.text();
  };
  // The clock starts as this handler is made, before the request goes out, so it spans the column
  // and the device checks together. When it runs out, the best address found so far is the answer.
  askColumn("QB_Lua_Column", [=, found = WithinTime(complete, url)](const PageDetailResponseData& column) {
    const Groups groups = FindTargetGroups(column.groups);
    if (groups.empty()) return found({});
    const Handler<> answered = afterAll(int(groups.size()), [=] { found(*url); });
    for (const PageDetailResponseGroup& group : groups)
      GroupIsOK(group, [=](bool qualifies) {
        // An offer must be considered before it is counted, for the last `answered` calls found,
        // which reads the address at once.
        if (qualifies) consider(group);
        answered();
      });
  });
}

void QBLuaManager::FindAddresses(Handler<> complete) {
  // The work is created before the questions go out, because askColumn may answer at once. It
  // stays set, so a later caller, such as Initialize after the start step below, joins it instead
  // of asking again.
  if (!finding) {
    const Handler<> found = afterAll(2, [work = finding.emplace()] { work.End(); });
    UpdateResUrl([=, this](const std::string& url) {
      TakeResUrl(url);
      found();
    });
    UpdateLuaUrl([=, this](const std::string& url) {
      luaUrl = url;
      found();
    });
  }
  finding->Then([=](const QBWork::Error&) { complete(); });
}

// ---- starting ----

void QBLuaManager::Initialize(Handler<const QBLuaResProgress&> progress, Handler<> complete) {
  const Ref<QBLuaMgr> host = QBLuaMgr::Instance();
  host->OnInitProgress = progress;
  host->OnInitComplete = [=] {
    OnGameInitComplete();
    complete();
  };
  Clips::loadFromPackage = {host.get(), &QBLuaMgr::LoadSoundAsset};
  FindAddresses([=, this] {
    Log::Info("UpdateLuaUrl " + luaUrl);
    host->Init({GlobalConfig::Instance()->RuntimeConfig.LuaDebug, luaUrl});
  });
}

void QBLuaManager::OnGameInitComplete() {
  if (!QBLuaMgr::Instance()->LuaEnv().loader.ReadFile("App.lua")) return Log::Warn("there is no script App", "Lua");
  if (QBLua::Require("App")) CallMethod("App", "OnInit");
}

static void showState(const ScriptStart::Progress& show, const QBLuaResProgress& state) {
  struct Stretch {  // of the bar
    const char* text;
    float from, to;
  };
  static constexpr Stretch stretches[] = {{"正在准备…", 0, 0},
                                          {"正在拷贝资源…", 0, 0.3f},
                                          {"正在检查更新…", 0.3f, 0.3f},
                                          {"正在更新资源…", 0.3f, 0.95f},
                                          {"正在解压资源…", 1, 1}};
  // The status is the row number, so the rows must follow the order of the enum. Row 3 at progress
  // 50 gives 0.3 + 0.65 * 0.5 = 0.625 of the bar and the text " 50%"; a row whose ends are equal
  // shows no percentage.
  const auto& [text, from, to] = stretches[size_t(state.status)];
  const std::string percent = from < to ? " " + std::to_string(state.progress) + "%" : "";
  show(text + percent, from + (to - from) * float(state.progress) / 100);
}

static const StartStep addresses("addresses of the scripts", StartStep::Data,
                                 [](Handler<> done) { QB::Lua->FindAddresses(done); });

// ---- panels ----

void QBLuaManager::LoadPanelFromAB(UIPanelType panelType, QBAssetBundleLoader::Loaded complete) {
  const auto found = panelABDic().find(panelType);
  if (found == panelABDic().end()) return complete(nullptr);
  const ABInfo& row = found->second;
  const Handler<> load = [=] { QBLuaMgr::Instance()->LoadTemplate(row.ab, row.templateName, complete); };
  if (Files::exists(QBLuaConfig::BundlePath(row.ab))) return load();
  if (!QBLuaConfig::IsTrusted(PanelResUrl)) return complete(nullptr);
  fetches.push_back({PanelResUrl + "res/" + StringHelper::Lower(row.ab) + QBLuaConfig::ExtName, load});
  // If the queue had entries already, a fetch is running and will come to this one by itself.
  if (fetches.size() == 1) FetchFirst();
}
void QBLuaManager::FetchFirst() {
  const Handler<> fetched = [this] {
    // The handler is copied because pop_front destroys the entry. It is called last, when the
    // queue is in order again, since it may ask for another page and so add to it.
    const Handler<> load = fetches.front().load;
    fetches.pop_front();
    if (!fetches.empty()) FetchFirst();
    load();
  };
  const LoadingABPanel::Param file{{fetches.front().url}, {}, fetched};
  UIManager::Instance()->PushPanel(UIPanelType::LoadingAB, false, {file});
}

void QBLuaManager::ChildHasLeft() {
  childLeft = Time::realNow;
  // Minus infinity lies before every clock reading, so the press counts as infinitely long ago.
  ScriptState::latestClick = -HUGE_VAL;  // that press asked for nothing else
}
bool QBLuaManager::HasChildJustLeft() const { return Time::realNow - childLeft < 0.3; }

static bool existsInScript(UIPanelType type) {
  if (type == UIPanelType::Lua || ForParents::Is(nameOf(type) + "Panel")) return false;
  if (QB::Lua && QB::Lua->takenBack.contains(type)) return false;
  const PageWatch::Question question;
  return QBLua::IsYes(QBLua::Find("App.ExistPanel")(nameOf(type)));
}

static Node* pageOfPackage(UIPanelType type, Bundle& bundle) {
  try {
    // The scene is checked before make() builds nodes from it. One that is refused makes the page
    // absent and does not end the app.
    ownScene(bundle.scene(), nameOf(type) + "Panel");
  } catch (const std::exception& error) {
    Log::Error("a page of the package is not shown: " + std::string(error.what()), "Lua");
    return nullptr;
  }
  Node* page = bundle.make();
  if (page)
    for (Node* part : page->children()) part->add<ScriptsOwn>();
  return page;
}

void QBLuaManager::RoutePanels() {
  ScriptPanels::exists = existsInScript;
  UIManager::openInScript = [](UIPanelType type, const Args& args, bool& opened) {
    // A refusal counts as opened, so the caller has nothing left to show, though no panel appears.
    const bool isRefused = ScriptState::IsAsking() && !PageWatch::MayOpen(type);
    opened = isRefused || existsInScript(type);
    if (!opened || isRefused) return;
    const Handler<> appsOwn = [=] {
      // The page is marked before it is pushed, so existsInScript already answers no while it
      // opens and it does not go round to the script again.
      QB::Lua->takenBack.insert(type);
      UIManager::Instance()->PushPanel(type, true, args);
    };
    LuaPanel::Open(nameOf(type), crossing::made(PanelArguments::ForScripts(args)), true,
                   UIManager::Instance()->IsBuiltIn(type) ? appsOwn : Handler<>());
  };
  UIManager::loadFromPackage = [](UIPanelType type, Handler<Node*> complete) {
    if (!QB::Lua) return complete(nullptr);
    QB::Lua->LoadPanelFromAB(
        type, [=](std::shared_ptr<Bundle> bundle) { complete(bundle ? pageOfPackage(type, *bundle) : nullptr); });
  };
}

ANNOUNCE(scripts) {
  QBLuaManager::RoutePanels();
  ScriptStart::run = [](ScriptStart::Progress show, Handler<> complete) {
    QB::Lua->Initialize([show](const QBLuaResProgress& state) { showState(show, state); }, complete);
  };
  ScriptStart::appHasEnded = [] { ScriptPackage::EndTrial(); };
}

}  // namespace app
